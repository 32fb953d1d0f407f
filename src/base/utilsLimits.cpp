/*
 * Turns the id of a time window into bounds on time or on the number of shots. Past windows are
 * worked out from now in local time; a date range passes on its two time stamps as given.
 */
#include "base/utilsLimits.h"

#include <ctime>
#include <string_view>

#include "base/Clock.h"
#include "base/Error.h"

namespace {

struct PastDays {
    std::string_view id;
    int days;
    bool isFromMidnight;  // else from the start of the hour
};
constexpr PastDays windows[] = {
    {"past24Hours", 1, false},  {"past7Days", 7, true},   {"past30Days", 30, true},
    {"past60Days", 60, true},   {"past90Days", 90, true}, {"past180Days", 180, true},
    {"past365Days", 365, true},
};

std::int64_t start(const PastDays& window) {
    const std::time_t now = Clock::epoch();
    std::tm local{};
    localtime_r(&now, &local);
    // This may fall to zero or below; `mktime` carries it into earlier months: 3 March less 7 days
    // is day -4, which is 24 February in a common year.
    local.tm_mday -= window.days;
    if (window.isFromMidnight) local.tm_hour = 0;
    local.tm_min = local.tm_sec = 0;
    local.tm_isdst = -1;  // summer time may have come or gone since
    return mktime(&local);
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
