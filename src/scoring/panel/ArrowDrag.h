#pragma once

#include "FaceLogic/view/XDisplayFace.h"

namespace scoring {

// Follows the finger with an arrow, and knows what the arrow would score. It stores nothing.
class ArrowDrag {
public:
    struct Options {
        Required<double> startMs;
        double shaftRadiusCm = 0;
        bool useInsideOut = false;
        int placeInGroup = 1;
    };
    ArrowDrag(const XDisplayFace& face, Options options) : face_(face), options_(options) {}

    void move(ui::Point finger, double ms);
    void lift(double ms);  // if the finger slips while it lifts, the arrow stays where the finger had rested

    ui::Point finger() const { return finger_; }  // on the stage
    ui::Point facePoint() const { return facePoint_; }
    const ShotPosition& draft() const { return draft_; }

private:
    struct Moment {
        ui::Point finger;
        double ms;
    };
    void follow(ui::Point finger, double ms);

    const XDisplayFace& face_;
    Options options_;
    std::optional<Moment> latest_, rest_;  // `rest_` holds the time at which the finger left it
    ui::Point finger_, facePoint_;
    ShotPosition draft_;
};

}  // namespace scoring
