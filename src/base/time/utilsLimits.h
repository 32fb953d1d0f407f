#pragma once

#include <cstdint>
#include <optional>
#include <string>

// The time windows of the reports. Moments are seconds since 1970.
namespace utilsLimits {

struct LimitData {
    std::string id;                                                // "past7Days"
    std::optional<std::int64_t> startTimeStamp{}, endTimeStamp{};  // of a "dateRange"
};
struct Bounds {  // what is absent does not bound; the moments themselves lie outside
    std::optional<std::int64_t> timeLowerBound{}, timeUpperBound{};
    std::optional<int> shotLimit{};
};
Bounds fetchLimits(const LimitData&);

}  // namespace utilsLimits
