/*
 * Lays a veil over a card and answers true to taps and touches, so that they count as handled; the
 * refusal comes once, when the finger lifts.
 */
#include "XDCommon/Shield.h"

#include <utility>

#include "base/Notices.h"
#include "platform/shapes.h"
#include "platform/widgets.h"

Shield::Shield(ui::Size size, double corner) {
    overlapsOnPurpose = true;
    veil_ = add(ui::box({.at = {0, 0, ui::TopLeft}, .size = size, .corner = corner, .fill = {"WHITE", .6}}));
    onTap([](const ui::Tap&) { return true; });
    onTouch([](const ui::Touch& touch) {
        if (touch.phase == ui::Phase::Ended) refuse();
        return true;
    });
}

void Shield::startSpinner() {
    if (!spinner_) spinner_ = add(ui::spinner({veil_->size().w / 2, veil_->size().h / 2}));
}

Shield& Shield::Holder::raise(ui::Group& card, ui::Size size, double corner) {
    // While a shield is up, another `raise` keeps its first size and corner.
    if (!shield_) shield_ = std::make_shared<Shield>(size, corner);
    return *card.add(shield_);
}

void Shield::Holder::lower() {
    // The holder is emptied before `remove()` runs, so lowering twice does nothing.
    if (shield_) std::exchange(shield_, nullptr)->remove();
}
