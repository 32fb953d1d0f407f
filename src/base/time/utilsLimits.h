#pragma once

#include <cstdint>
#include <optional>
#include <string>

// The time windows of the reports. Times are seconds since 1970.
namespace utilsLimits {

struct LimitData {
    std::string id;  // "past7Days"
    // The first and the last day of a "dateRange", in either order and at any time of day.
    std::optional<std::int64_t> startTimeStamp{}, endTimeStamp{};
};
// Only shots between these times count, not those at exactly these times. No bound means no limit.
struct Bounds {
    std::optional<std::int64_t> timeLowerBound{}, timeUpperBound{};
    std::optional<int> shotLimit{};
};
Bounds fetchLimits(const LimitData&);

}  // namespace utilsLimits
