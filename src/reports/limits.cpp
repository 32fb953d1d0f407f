/*
 * Holds the fixed table of time windows for reports, with lookup by id and translated names.
 */
#include "reports/limits.h"

#include <algorithm>

#include "base/time/Clock.h"
#include "base/time/utilsDate.h"
#include "base/tr.h"

namespace reports {

namespace {

constexpr Limit windows[] = {
    {"all", "all"},
    {"past24Hours", "appConstantsScopePast24Hours"},
    {"past7Days", "appConstantsScopePast7Days"},
    {"past30Days", "appConstantsScopePast30Days"},
    {"past60Days", "appConstantsScopePast60Days"},
    {"past90Days", "appConstantsScopePast90Days"},
    {"past180Days", "appConstantsScopePast180Days"},
    {"past365Days", "appConstantsScopePast365Days"},
    {"dateRange", "appConstantsScopeDateRange"},
};

}  // namespace

// Translated at each call, since the table holds only keys.
std::string Limit::name() const {
    return tr(key);
}

std::span<const Limit> limits() {
    return windows;
}

// The result points into the static table, so nobody has to free it; an unknown id gives null.
const Limit* findLimit(std::string_view id) {
    const auto found = std::ranges::find(windows, id, &Limit::id);
    return found == std::end(windows) ? nullptr : found;
}

// Both ends are computed at the call, so a range that is kept does not move on with time.
utilsLimits::LimitData usualDateRange() {
    return {"dateRange", utilsDate::localMoment({.days = 30, .hour = 0, .minute = 0, .second = 0}),
            Clock::epoch()};
}

}  // namespace reports
