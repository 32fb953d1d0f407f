/*
 * Builds a message box and starts its fading at once, in the constructor. A touch and the end of
 * the fade both lead to `remove()`. The place near the top is only a first guess: `arrangeSoon()`
 * asks for `arrange()`, which moves the box to where there is room.
 */
#include "app/Toast.h"

#include <algorithm>

#include "app/look/fonts.h"
#include "base/tr.h"
#include "platform/press.h"
#include "platform/screen.h"
#include "platform/transitions.h"

namespace app {

namespace {

constexpr double width = 280, padding = 6;
constexpr double belowScreenTop = 30;
constexpr double aboveText = 12.5, belowText = 5.5;  // the hint stands above
constexpr double fadeMs = 2000;

}  // namespace

// The group's origin is the middle of the box's upper edge, so x is the middle of the screen and
// the parts inside are placed from there.
Toast::Toast(const Options& options) {
    const ui::Area screen = ui::screen();
    set(ui::Prop::X, screen.left + screen.width / 2);
    set(ui::Prop::Y, screen.top + belowScreenTop);
    name = "TOAST";
    overlapsOnPurpose = true;
    // The text is made before the box, as its wrapped height decides how tall the box must be.
    const auto message = ui::text({.text = options.message,
                                   .at = {0, aboveText, ui::Top},
                                   .font = NormalFontName,
                                   .fontSize = 11,
                                   .width = width - 2 * padding,
                                   .color = "WHITE"});
    add(ui::box({.at = {0, 0, ui::Top},
                 .size = {width, aboveText + message->size().h + belowText},
                 .corner = 3,
                 .fill = options.isWarning ? "RED_DARK" : ui::Color("GRAY_DARK"),
                 .line = "BLACK",
                 .lineWidth = 2}));
    add(message);
    add(ui::text({.text = tr("tapToDismiss"),
                  .at = {width / 2 - 4, 2, ui::TopRight},
                  .font = ItalicFontName,
                  .fontSize = 9,
                  .color = "GRAY"}));

    ui::onRelease(*this, [this] { remove(); }, {ui::Press::OnIt});
    constexpr double msPerLetter = 50;  // it can be read until half of it has faded
    // A message of 100 bytes gives 50 * 100 - 1000 = 4000 ms before the fade begins. One of 20
    // gives 0, so the delay from the options counts instead.
    const double untilRead = msPerLetter * double(options.message.size()) - fadeMs / 2;
    ui::to(scope_, *this,
           {.alpha = 0,
            .ms = fadeMs,
            .delay = std::max(double(options.delay), untilRead),
            .done = [this] { remove(); }});
    arrangeSoon();
}

// Only y is taken from the free place, so the toast stays centred, and nothing is set when it
// already stands well.
void Toast::arrange() {
    const ui::Rect now = stageBounds();
    if (const double y = ui::clearPlaceFor(now).y; y != now.y) set(ui::Prop::Y, y);
}

}  // namespace app
