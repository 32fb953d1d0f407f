/*
 * In debug runs, notes a start time by name in the state that the run shares, and later logs the
 * seconds since then; other runs do nothing.
 */
#include "base/time/utilsTimer.h"

#include "base/inside/RunInside.h"
#include "base/log.h"
#include "base/time/Clock.h"

namespace utilsTimer {

void timerStart(std::string_view name) {
    // Starting a name again replaces its earlier time.
    if (debugEnabled()) Run::Inside::get().stopwatches[std::string(name)] = Clock::epoch();
}

void timerEnd(std::string_view name) {
    if (!debugEnabled()) return;
    const auto& started = Run::Inside::get().stopwatches;
    const auto known = started.find(name);
    if (known == started.end())
        logit("You should call gTimerStart for name: " + std::string(name));
    else
        logit("Delta Seconds: " + std::to_string(Clock::epoch() - known->second) + " -- " +
              std::string(name));
}

}  // namespace utilsTimer
