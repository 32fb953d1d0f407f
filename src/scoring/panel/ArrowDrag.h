#pragma once

#include "FaceLogic/view/XDisplayFace.h"

namespace scoring {

// The way of one arrow from its first movement to the lifting of the finger. It stores nothing.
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
    void lift(double ms);  // a finger that rested and slips as it lifts leaves the arrow where it rested

    ui::Point facePoint() const { return facePoint_; }  // of the arrow, which rises above the finger
    const ShotPosition& draft() const { return draft_; }

private:
    struct Moment {
        ui::Point finger;
        double ms;
    };
    void follow(ui::Point finger, double ms);

    const XDisplayFace& face_;
    Options options_;
    std::optional<Moment> latest_, rest_;  // a rest with the time at which the finger left it
    ui::Point facePoint_;
    ShotPosition draft_;
};

}  // namespace scoring
