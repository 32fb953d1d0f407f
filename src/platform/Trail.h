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

}  // namespace ui
