#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "reports/inside/ShotConditions.h"

namespace reports {

// The counts of a report in one part of the table `analysis`. They hold until a row of that part changes.
struct ShotSums {
    enum Total { Possible, PossibleInCompetition, Chosen, ChosenNumbered, ChosenInCompetition, ChosenOnFace };
    std::array<int, 6> totals{};
    enum OfItem { Offered, OfferedNumbered, InScope, InScopeNumbered };
    using Items = std::vector<std::pair<std::string, std::array<int, 4>>>;  // by identifier; "": none
    std::array<Items, dimensions.size()> items{};
    std::int64_t earliest = std::numeric_limits<std::int64_t>::max(), latest = 0;  // dates of shots

    ShotSums& operator+=(const ShotSums&);
    std::array<int, 4>& of(Dimension, std::string_view item);
};

// The counts of a report, part by part. They are stored with it, so that the next count reads only the parts
// that have changed.
struct CountedParts {
    struct Part {
        ShotConditions::Part place;
        ShotSums sums{};
    };

    std::string question{};                   // `ShotConditions::question`: the counts answer no other
    std::int64_t since = 0;                   // from this moment on, changes may be missing
    std::int64_t lastRow = 0, tableRows = 0;  // of the whole table at that time
    std::int64_t windowBegin = 0;             // of the time that the report is about
    std::vector<Part> parts{};                // in the order of their rows

    ShotSums sum() const;
    // Merges neighbouring parts. The newest stay small, as their shots change most.
    void join();

    std::string text() const;
    static std::optional<CountedParts> from(const std::string& text);
};

}  // namespace reports
