#pragma once

#include <span>
#include <string>
#include <string_view>

#include "base/time/utilsLimits.h"

// The time windows that a report can be limited to.
namespace reports {

struct Limit {
    std::string_view id;  // of a `LimitData`
    std::string_view key;

    std::string name() const;
};
std::span<const Limit> limits();  // as they are offered: from "all" to "dateRange"
const Limit* findLimit(std::string_view id);
utilsLimits::LimitData usualDateRange();  // the past 30 days

}  // namespace reports
