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
    bool rise(double ms);  // with each frame, as a finger that rests sends nothing; false: it has risen
    void lift(double ms);  // if the finger slips while it lifts, the arrow stays where it had rested

    ui::Point finger() const { return now_.finger; }  // on the stage
    ui::Point facePoint() const { return now_.facePoint; }
    const ShotPosition& draft() const { return now_.draft; }

private:
    struct State {
        ui::Point finger, facePoint;
        ShotPosition draft;
    };
    struct Rest {
        State state;
        double leftMs;
    };
    void follow(ui::Point finger);

    const XDisplayFace& face_;
    Options options_;
    State now_;
    double risen_ = 0;  // above the finger
    std::optional<double> movedMs_;
    std::optional<Rest> rest_;
};

}  // namespace scoring
