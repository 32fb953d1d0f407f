#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>

// The totals of an end, an end-set, a round or an event.
struct Totals {
    Totals& operator+=(const Totals&);
    bool operator==(const Totals&) const = default;

    int score = 0, maxScore = 0;
    int shotsTaken = 0, maxShots = 0;
    int hitCount = 0;
    std::optional<int> xCount{};  // none: no scoring style with an X
};

namespace model {

struct ArrowValue {
    std::optional<int> score;  // none: not shot yet
    std::string_view label;
};

struct EndRule {
    int shotsPerEnd;  // 0: as many as the archer likes
    int maxPerArrow;
    bool canScoreX;
};
Totals endTotals(std::span<const ArrowValue>, const EndRule&);

// The statistics beneath a printed score card. An X is only counted as an X, not as a 10.
struct SetStatistics {
    std::string maxString, maxLessOneString;  // the two highest values: "10", "9"
    int maxCount = 0, maxLessOneCount = 0;
    std::optional<int> xCount{};
    int hitCount = 0;
    int shotCount = 0;
    double avg = 0;  // points per arrow that was shot, with two decimals, rounded down
};
SetStatistics statisticsOf(std::span<const ArrowValue>, std::span<const int> valuesUpwards, bool canScoreX);

}  // namespace model
