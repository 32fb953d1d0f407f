/*
 * Turns the id of a time window into exclusive time bounds or a cap on the shots. Fixed windows
 * reach back from now by the table, while a date range is widened to whole local days.
 */
#include "base/time/utilsLimits.h"

#include <string_view>
#include <utility>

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
    // Without an hour `localMoment` keeps that of now: at 14:35, "past24Hours" begins yesterday at
    // 14:00.
    const auto hour = window.isFromMidnight ? std::optional(0) : std::nullopt;
    return utilsDate::localMoment({.days = window.days, .hour = hour, .minute = 0, .second = 0});
}

}  // namespace

utilsLimits::Bounds utilsLimits::fetchLimits(const LimitData& limit) {
    if (limit.id == "all") return {};
    if (limit.id == "past30Shots") return {.shotLimit = 30};
    if (limit.id == "dateRange") {
        auto first = limit.startTimeStamp, last = limit.endTimeStamp;
        if (first && last && *first > *last) std::swap(first, last);
        Bounds bounds;
        // The bounds are exclusive, so one second less lets a shot at the first second of the day
        // count.
        if (first) bounds.timeLowerBound = utilsDate::beginOfDay(*first) - 1;
        // The first second of the next day, itself excluded, keeps the whole last day in.
        if (last) bounds.timeUpperBound = utilsDate::beginOfDay(*last, 1);
        return bounds;
    }
    for (const PastDays& window : windows)
        if (window.id == limit.id) return {.timeLowerBound = start(window)};
    throw Error("No such time window: \"" + limit.id + '"');
}
