/*
 * Keeps the latest steps in a ring and measures speed over those at most 100 ms old.
 */
#include "platform/Trail.h"

#include <algorithm>

namespace ui {

namespace {

constexpr double memoryMs = 100;

}  // namespace

void Trail::add(double place, double ms) {
    steps_[count_++ % steps_.size()] = {place, ms};
}

double Trail::speed(double now) const {
    const std::size_t known = std::min(count_, steps_.size());
    if (known == 0) return 0;
    const Step& end = steps_[(count_ - 1) % steps_.size()];
    Step start = end;
    for (std::size_t back = 1; back <= known; ++back) {
        const Step& step = steps_[(count_ - back) % steps_.size()];
        if (now - step.ms > memoryMs) break;
        start = step;
    }
    // Dividing by the time up to `now` lets a pause lower the speed: 30 units in 50 ms, then 10 ms
    // of rest, give .5.
    return now > start.ms ? (end.place - start.place) / (now - start.ms) : 0;
}

}  // namespace ui
