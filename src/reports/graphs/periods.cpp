/*
 * Divides the time between two moments into whole hours, days, weeks or months. periodsFrom picks
 * the step for the length, then works out each boundary from the same start, and Periods::of looks
 * up the bar of a moment among these ends.
 */
#include "reports/graphs/inside/periods.h"

#include <algorithm>

#include "base/time/utilsDate.h"

namespace reports {

namespace {

constexpr std::int64_t hour = 3600, day = 24 * hour, week = 7 * day;

struct Step {
    const char* key;
    int months = 0, days = 0, hours = 0;
};
constexpr Step byMonth{"graph_barIsMonth", 1}, byWeek{"graph_barIsWeek", 0, 7}, byDay{"graph_barIsDay", 0, 1},
    byHour{"graph_barIsHour", 0, 0, 1};

// Counted from the start of the first period: months that begin on the 31st would otherwise drift. Days,
// weeks and months begin at midnight.
std::int64_t after(std::int64_t start, const Step& step, int count) {
    if (step.hours > 0) return start + count * step.hours * hour;  // also when the clocks change
    return utilsDate::beginOfDay(start, count * step.days, count * step.months);
}

// Units are rounded up, so 25 hours count as 2 days. More than nine months give months, else ten
// or more weeks give weeks, two or more days give days, and anything shorter gives hours.
const Step& stepFor(std::int64_t start, std::int64_t end) {
    const auto countOf = [length = end - start](std::int64_t unit) { return (length + unit - 1) / unit; };
    if (after(start, byMonth, 9) < end) return byMonth;
    if (countOf(week) >= 10) return byWeek;
    return countOf(day) >= 2 ? byDay : byHour;
}

std::int64_t hourOf(std::int64_t moment) {
    const utilsDate::LocalTime time = utilsDate::localTime(moment);
    return moment - time.min * 60 - time.sec;
}

}  // namespace

std::size_t Periods::of(std::int64_t moment) const {
    // A moment equal to an end belongs to the next period. From the last end on, the result is
    // ends.size(), which means no bar.
    return std::ranges::upper_bound(ends, moment) - ends.begin();
}

Periods periodsFrom(std::int64_t earliest, std::int64_t latest) {
    // The added hour keeps the latest moment inside, even when both moments are the same.
    const std::int64_t start = hourOf(earliest), end = hourOf(latest) + hour;
    const Step& step = stepFor(start, end);
    const char* const pattern = step.hours > 0 ? " %H:%M %b %d, %Y" : "%b %d, %Y";

    Periods periods{.key = step.key};
    for (std::int64_t from = after(start, step, 0); from < end; from = periods.ends.back()) {
        periods.names.push_back(utilsDate::formatted(from, pattern));
        periods.ends.push_back(after(start, step, int(periods.names.size())));
    }
    return periods;
}

}  // namespace reports
