#pragma once

#include <array>
#include <cstddef>

namespace ui {

// The last moments of a finger's way, along one line.
class Trail {
public:
    void clear() { count_ = 0; }
    void add(double place, double ms);
    double speed(double now) const;  // units per millisecond; 0 if the finger came to rest before it lifted

private:
    struct Step {
        double place, ms;
    };
    std::array<Step, 32> steps_;
    std::size_t count_ = 0;
};

}  // namespace ui
