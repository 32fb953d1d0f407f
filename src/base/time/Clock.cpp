#include "base/time/Clock.h"

#include <cmath>

#include "base/inside/RunInside.h"

double Clock::ms() {
    const Run::Inside& run = Run::Inside::get();
    if (run.options.steppedClock) return run.stepped;
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - run.start).count();
}

std::int64_t Clock::epoch() {
    if (const auto start = Run::Inside::get().options.epoch)
        return *start + std::int64_t(std::floor(ms() / 1000));
    return std::chrono::system_clock::to_time_t(std::chrono::system_clock::now());
}
