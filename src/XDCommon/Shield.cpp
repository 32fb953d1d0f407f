#include "XDCommon/Shield.h"

#include "base/Notices.h"
#include "platform/shapes.h"
#include "platform/widgets.h"

Shield::Shield(ui::Size size, double corner) {
    veil_ = add(ui::box({.at = {0, 0, ui::TopLeft}, .size = size, .corner = corner, .fill = {"WHITE", .6}}));
    onTap([](const ui::Tap&) { return true; });
    onTouch([](const ui::Touch& touch) {
        if (touch.phase == ui::Phase::Ended) notices().playSound("badMove");
        return true;
    });
}

void Shield::startSpinner() {
    if (!spinner_) spinner_ = add(ui::spinner({veil_->size().w / 2, veil_->size().h / 2}));
}
