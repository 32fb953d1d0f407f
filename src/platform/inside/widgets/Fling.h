#pragma once

#include <array>
#include <cstddef>

namespace ui {

// Where a finger has been in its last moments, along one line.
class Trail {
public:
    void clear() { count_ = 0; }
    void add(double place, double ms);
    double speed(double now) const;  // units a millisecond; 0 when it came to rest before it left

private:
    struct Step {
        double place, ms;
    };
    std::array<Step, 32> steps_;
    std::size_t count_ = 0;
};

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
