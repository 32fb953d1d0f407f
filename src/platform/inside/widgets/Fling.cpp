/*
 * Computes a run-on that slows down exponentially: the constructor derives time and distance from
 * the speed, endAt() stretches both alike to keep the starting speed, and way() gives the share
 * covered.
 */
#include "platform/inside/widgets/Fling.h"

#include <algorithm>
#include <cmath>

namespace ui {

namespace {

constexpr double slowingMs = 450;                         // in which the speed falls to 1 / e
constexpr double slowest = .05, last = .02, fastest = 6;  // units a millisecond
constexpr double shortestMs = 200;

}  // namespace

Fling::Fling(double speed) {
    if (std::abs(speed) < slowest) return;
    speed = std::clamp(speed, -fastest, fastest);
    // At 1 unit a millisecond, decay_ is ln(1 / .02), about 3.9, which makes about 1760 ms and .98
    // * 450 = 441 units.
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
