#pragma once

namespace ui {

// How a thing runs on that a finger has let go.
class Fling {
public:
    explicit Fling(double speed);
    void endAt(double distance);  // starts as fast as before, as far as that can be

    double distance() const { return distance_; }
    double ms() const { return ms_; }
    double way(double part) const;  // done after a part of the time, from 0 to 1

private:
    double distance_ = 0, ms_ = 0;
    double decay_ = 1;  // how often the speed falls to 1 / e on the way
};

}  // namespace ui
