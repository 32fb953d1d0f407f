#include "base/time/utilsLimits.h"

#include <string_view>

#include "base/Error.h"
#include "base/time/utilsDate.h"

namespace {

struct PastDays {
    std::string_view id;
    int days;
    bool isFromMidnight;  // false: the window begins at a full hour
};
constexpr PastDays windows[] = {
    {"past24Hours", 1, false},  {"past7Days", 7, true},   {"past30Days", 30, true},
    {"past60Days", 60, true},   {"past90Days", 90, true}, {"past180Days", 180, true},
    {"past365Days", 365, true},
};

std::int64_t start(const PastDays& window) {
    const auto hour = window.isFromMidnight ? std::optional(0) : std::nullopt;
    return utilsDate::localMoment({.days = window.days, .hour = hour, .minute = 0, .second = 0});
}

}  // namespace

utilsLimits::Bounds utilsLimits::fetchLimits(const LimitData& limit) {
    if (limit.id == "all") return {};
    if (limit.id == "past30Shots") return {.shotLimit = 30};
    if (limit.id == "dateRange") return {limit.startTimeStamp, limit.endTimeStamp};
    for (const PastDays& window : windows)
        if (window.id == limit.id) return {.timeLowerBound = start(window)};
    throw Error("No such time window: \"" + limit.id + '"');
}
