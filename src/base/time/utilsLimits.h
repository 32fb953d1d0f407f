#pragma once

#include <cstdint>
#include <optional>
#include <string>

// The time windows of the reports. Moments are seconds since 1970.
namespace utilsLimits {

struct LimitData {
    std::string id;  // "past7Days"
    // Any moments of the first and the last day of a "dateRange".
    std::optional<std::int64_t> startTimeStamp{}, endTimeStamp{};
};
// Only shots between these moments count, those at the moments themselves excluded. An absent bound is no
// limit.
struct Bounds {
    std::optional<std::int64_t> timeLowerBound{}, timeUpperBound{};
    std::optional<int> shotLimit{};
};
Bounds fetchLimits(const LimitData&);

}  // namespace utilsLimits
