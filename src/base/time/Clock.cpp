/*
 * Tells the time since the start of the run and the time of day. With a stepped clock `ms` returns
 * the stored value; with a set `epoch` the time of day follows `ms`, otherwise the system clock.
 */
#include "base/time/Clock.h"

#include <chrono>
#include <cmath>
#include <ctime>

#include "base/inside/RunInside.h"

// Not `std::chrono::steady_clock`, which stands still while the device sleeps, except on Apple's systems.
double msSinceBoot() {
#ifdef CLOCK_BOOTTIME
    constexpr clockid_t clock = CLOCK_BOOTTIME;
#else
    constexpr clockid_t clock = CLOCK_MONOTONIC;
#endif
    timespec now{};
    clock_gettime(clock, &now);
    return double(now.tv_sec) * 1e3 + double(now.tv_nsec) / 1e6;
}

double Clock::ms() {
    const Run::Inside& run = Run::Inside::get();
    if (run.options.steppedClock) return run.stepped;
    return msSinceBoot() - run.start;
}

std::int64_t Clock::epoch() {
    // Whole seconds are added, rounded down: 2500 ms gives the start plus 2.
    if (const auto start = Run::Inside::get().options.epoch)
        return *start + std::int64_t(std::floor(ms() / 1000));
    return std::chrono::system_clock::to_time_t(std::chrono::system_clock::now());
}
