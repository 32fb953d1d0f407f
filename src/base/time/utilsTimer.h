#pragma once

#include <string_view>

// A stopwatch for debug runs; it writes whole seconds to the log.
namespace utilsTimer {
void timerStart(std::string_view name);
void timerEnd(std::string_view name);  // logs the time so far; the stopwatch goes on
}  // namespace utilsTimer
