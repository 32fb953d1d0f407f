#include "platform/inside/widgets/Fling.h"

#include <algorithm>
#include <cmath>

namespace ui {

namespace {

constexpr double memoryMs = 100;
constexpr double slowingMs = 450;                         // in which the speed falls to 1 / e
constexpr double slowest = .05, last = .02, fastest = 6;  // units a millisecond
constexpr double shortestMs = 200;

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
    return now > start.ms ? (end.place - start.place) / (now - start.ms) : 0;
}

Fling::Fling(double speed) {
    if (std::abs(speed) < slowest) return;
    speed = std::clamp(speed, -fastest, fastest);
    decay_ = std::log(std::abs(speed) / last);
    ms_ = decay_ * slowingMs;
    distance_ = std::copysign(std::abs(speed) - last, speed) * slowingMs;
}

void Fling::endAt(double distance) {
    const double stretch = distance_ == 0 ? 0 : distance / distance_;
    ms_ = std::clamp(ms_ * stretch, shortestMs, std::max(2 * ms_, shortestMs));
    distance_ = distance;
}

double Fling::way(double part) const {
    return distance_ * (1 - std::exp(-decay_ * part)) / (1 - std::exp(-decay_));
}

}  // namespace ui
