#pragma once

#include <cstdint>
#include <string>

// Named counters in the settings: a database that is reset or restored leaves them as they are.
namespace utilsCounters {
std::int64_t incrementGlobalCounter(const std::string& name);  // the new count: 1 when the counter is new
}  // namespace utilsCounters
