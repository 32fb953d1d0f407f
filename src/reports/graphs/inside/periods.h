#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace reports {

// Equal parts of the calendar, one after the other, for the bars of a graph by time.
struct Periods {
    std::vector<std::int64_t> ends{};
    std::vector<std::string> names{};  // when each begins
    const char* key;                   // "Each bar is one week."

    std::size_t of(std::int64_t moment) const;
};

// Hours, days, weeks or months, whichever give only a few bars.
Periods periodsFrom(std::int64_t earliest, std::int64_t latest);

}  // namespace reports
