/*
 * Turns the finger's path into a point on the face and a draft score. Both move and rise end in
 * follow, while lift may bring back an earlier state.
 */
#include "scoring/panel/ArrowDrag.h"

#include <cmath>

namespace scoring {

namespace {

constexpr double fingerDeltaY = 70, riseMs = 500;
constexpr double restMs = 400, slipMs = 150;
constexpr double farthestSlip = 10;  // units: a longer way is meant

}  // namespace

void ArrowDrag::move(ui::Point finger, double ms) {
    // Comes before follow, while now_ still holds the place of the rest.
    if (movedMs_ && ms - *movedMs_ > restMs) rest_ = {now_, ms};
    movedMs_ = ms;
    follow(finger);
}

bool ArrowDrag::rise(double ms) {
    const double part = std::min(1., (ms - options_.startMs) / riseMs);
    risen_ = fingerDeltaY * part;
    follow(now_.finger);
    return part < 1;
}

// After a rest that ended at 1000 ms, a lift at 1100 restores it, one at 1150 does not.
void ArrowDrag::lift(double ms) {
    if (!rest_ || ms - rest_->leftMs >= slipMs) return;
    const ui::Point from = rest_->state.finger;
    if (std::hypot(now_.finger.x - from.x, now_.finger.y - from.y) < farthestSlip) now_ = rest_->state;
}

void ArrowDrag::follow(ui::Point finger) {
    const ui::Point limited = face_.limitArrowMovement(finger, risen_);
    now_.finger = finger;
    now_.facePoint = face_.faceImage->fromStage({limited.x, limited.y - risen_});
    now_.draft = face_.scoreArrowOnFace(now_.facePoint, options_.shaftRadiusCm, options_.useInsideOut,
                                        options_.placeInGroup);
}

}  // namespace scoring
