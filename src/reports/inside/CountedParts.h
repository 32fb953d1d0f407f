#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "reports/inside/ShotConditions.h"

namespace reports {

// What a report counts in a part of the table. That holds until a row of the part changes.
struct ShotSums {
    enum Total { Possible, PossibleInCompetition, Chosen, ChosenNumbered, ChosenInCompetition, ChosenOnFace };
    std::array<int, 6> totals{};
    enum OfItem { Offered, OfferedNumbered, InScope, InScopeNumbered };
    using Items = std::vector<std::pair<std::string, std::array<int, 4>>>;  // by identifier; "": none
    std::array<Items, dimensions.size()> items{};
    std::int64_t earliest = std::numeric_limits<std::int64_t>::max(), latest = 0;  // shot

    ShotSums& operator+=(const ShotSums&);
    std::array<int, 4>& of(Dimension, std::string_view item);
};

// What a report has counted, part by part, for the next time: most parts are then as they were. It is stored
// with the counts.
struct CountedParts {
    struct Part {
        ShotConditions::Part place;
        ShotSums sums{};
        bool isCounted = false;
    };

    std::string question{};                   // they answer no other
    std::int64_t since = 0;                   // from this moment on, changes may be missing
    std::int64_t lastRow = 0, tableRows = 0;  // of the whole table by then
    std::int64_t windowBegin = 0;             // of the time that the report is about
    std::vector<Part> parts{};                // by their place

    ShotSums sum() const;
    void join();  // neighbours become one. The latest stay small: what is changed was mostly shot lately

    std::string text() const;
    static std::optional<CountedParts> from(const std::string& text);
};

}  // namespace reports
