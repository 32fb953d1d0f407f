/*
 * Makes the strip that passes a tap on a title on to its switch.
 */
#include "XDCommon/rows/switchTitle.h"

#include "platform/press.h"
#include "platform/shapes.h"

ui::NodeRef switchTitleArea(const Ptr<ui::Switch>& toggle, const ui::SwitchOptions& options,
                            ui::Point topLeft, double width) {
    const ui::NodeRef area = ui::box({.at = {topLeft.x, topLeft.y, ui::TopLeft},
                                      .size = {width, toggle->size().h},
                                      .fill = "TRANSPARENT"});
    const auto press = [toggle, options] {
        // A radio can only be turned on by a tap, while a check box flips. The state changes
        // before `onPress`, so the callback already reads the new one.
        toggle->on(options.radio || !toggle->on());
        if (options.onPress) options.onPress();
    };
    ui::onRelease(*area, press, {.keys = ui::Press::Nothing});
    return area;
}
