#pragma once

#include <cstdint>
#include <optional>
#include <string>

// Named counters in the settings. Resetting or restoring the database does not change them.
namespace utilsCounters {
std::int64_t getGlobalCounter(const std::string& name);  // 0 if there is none
void setGlobalCounter(const std::string& name, std::int64_t value);
std::int64_t incrementGlobalCounter(const std::string& name);  // the new count
std::int64_t decrementGlobalCounter(const std::string& name, std::optional<std::int64_t> min = {});
}  // namespace utilsCounters
