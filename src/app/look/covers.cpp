/*
 * Works out where the screen's middle lies and how large it is, and from these makes the boxes and
 * pictures that cover it whole.
 */
#include "app/look/covers.h"

#include "platform/screen.h"

// The area's left and top count too, as they need not be 0: with a left of -20 and a width of 360
// the middle is at 160.
ui::Place screenCentre() {
    const ui::Area screen = ui::screen();
    return {screen.left + screen.width / 2, screen.top + screen.height / 2};
}

ui::Size screenSize() {
    return {ui::screen().width, ui::screen().height};
}

ui::NodeRef screenCover(ui::Paint fill) {
    return ui::box({.at = screenCentre(), .size = screenSize(), .fill = std::move(fill)});
}

ui::NodeRef screenPicture(const std::string& path) {
    const File file{path};
    return ui::image({.file = file, .at = screenCentre(), .size = screenSize()});
}

// A handler that returns true has used up the event, so both kinds need one here: with the touch
// handler alone, taps would still go on to what lies beneath.
void consumeTouches(ui::Node& node) {
    node.onTouch([](const ui::Touch&) { return true; });
    node.onTap([](const ui::Tap&) { return true; });
}
