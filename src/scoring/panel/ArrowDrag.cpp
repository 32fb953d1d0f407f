#include "scoring/panel/ArrowDrag.h"

namespace scoring {

namespace {

constexpr double fingerDeltaY = 70, riseMs = 500;
constexpr double restMs = 400, slipMs = 150;

}  // namespace

void ArrowDrag::move(ui::Point finger, double ms) {
    follow(finger, ms);
    if (latest_ && ms - latest_->ms > restMs) rest_ = {latest_->finger, ms};
    latest_ = {finger, ms};
}

void ArrowDrag::lift(double ms) {
    if (rest_ && ms - rest_->ms < slipMs) follow(rest_->finger, ms);
}

void ArrowDrag::follow(ui::Point finger, double ms) {
    finger_ = finger;
    const double rise = fingerDeltaY * std::min(1., (ms - options_.startMs) / riseMs);
    const ui::Point limited = face_.limitArrowMovement(finger, rise);
    facePoint_ = face_.faceImage->fromStage({limited.x, limited.y - rise});
    draft_ = face_.scoreArrowOnFace(facePoint_, options_.shaftRadiusCm, options_.useInsideOut,
                                    options_.placeInGroup);
}

}  // namespace scoring
