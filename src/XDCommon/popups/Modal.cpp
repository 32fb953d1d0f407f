/*
 * Covers the screen with a scrim that consumes touches and taps and passes them to the virtual
 * background handlers.
 */
#include "XDCommon/popups/Modal.h"

#include "app/look/covers.h"
#include "platform/transitions.h"
#include "platform/widgets.h"

Modal::Modal(Box box, ui::Paint scrim) : XD(std::move(box)) {
    ui::clearFocus();
    scrim_ = add(screenCover(scrim));
    scrim_->onTouch([this](const ui::Touch& touch) {
        if (touch.phase == ui::Phase::Ended && touch.beganHere) backgroundTouchEnded();
        return true;
    });
    scrim_->onTap([this](const ui::Tap&) {
        backgroundTapped();
        return true;
    });
}

void Modal::slideUp(double units) {
    constexpr double ms = 200;
    ui::to(scope_, *this, {.y = -units, .ms = ms});
    // The scrim is a child of the window that moves up, so it moves down by the same distance and
    // stays in place.
    ui::to(scope_, *scrim_, {.y = screenCentre().y + units, .ms = ms});
}
