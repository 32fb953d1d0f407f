#include "XDCommon/lists/CardShield.h"

#include "base/Notices.h"
#include "platform/widgets.h"

CardShield::CardShield(ui::Size size, double corner) : middle_{size.w / 2, size.h / 2} {
    add(ui::box({.at = {0, 0, ui::TopLeft}, .size = size, .corner = corner, .fill = {"WHITE", .6}}));
    onTap([](const ui::Tap&) { return true; });
    onTouch([](const ui::Touch& touch) {
        if (touch.phase == ui::Phase::Ended) notices().playSound("badMove");
        return true;
    });
}

void CardShield::showSpinner(bool isShown) {
    if (spinner_) spinner_->remove();
    spinner_ = isShown ? add(ui::spinner({middle_.x, middle_.y})) : nullptr;
}
