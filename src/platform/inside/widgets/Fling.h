#pragma once

namespace ui {

// How a list or a wheel runs on after the finger has let go of it.
class Fling {
public:
    explicit Fling(double speed);
    void endAt(double distance);  // sets another goal; as far as possible it still starts at the same speed

    double distance() const { return distance_; }
    double ms() const { return ms_; }
    // How much of the way is done after this part of the time, both from 0 to 1.
    double way(double part) const;

private:
    double distance_ = 0, ms_ = 0;
    double decay_ = 1;  // how often the speed falls to 1 / e on the way
};

}  // namespace ui
