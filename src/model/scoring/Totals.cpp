/*
 * Computes totals and statistics from plain arrow values, without touching records or the
 * database. `endTotals` counts one end, `+=` adds ends up to larger totals, and `statisticsOf`
 * builds on `endTotals` for a whole list of arrows.
 */
#include "model/scoring/Totals.h"

#include <algorithm>

using namespace model;

namespace {

int countLabel(std::span<const ArrowValue> arrows, std::string_view label) {
    return int(
        std::ranges::count_if(arrows, [label](auto& arrow) { return arrow.score && arrow.label == label; }));
}

}  // namespace

Totals& Totals::operator+=(const Totals& other) {
    score += other.score;
    maxScore += other.maxScore;
    shotsTaken += other.shotsTaken;
    maxShots += other.maxShots;
    hitCount += other.hitCount;
    // The count stays absent only if both sides lack it: none and 2 give 2.
    if (other.xCount) xCount = xCount.value_or(0) + *other.xCount;
    return *this;
}

Totals model::endTotals(std::span<const ArrowValue> arrows, const EndRule& rule) {
    Totals totals;
    for (const ArrowValue& arrow : arrows) {
        totals.score += arrow.score.value_or(0);
        totals.shotsTaken += arrow.score.has_value();
        // An empty score compares as less than 0, so an arrow not yet shot is no hit.
        totals.hitCount += arrow.score > 0;
    }
    // With 6 shots per end and 10 per arrow the maximum is 60, even after 4 arrows. In an open end
    // those 4 arrows make it 40.
    totals.maxShots = rule.shotsPerEnd == 0 ? totals.shotsTaken : rule.shotsPerEnd;
    totals.maxScore = totals.maxShots * rule.maxPerArrow;
    if (rule.canScoreX) totals.xCount = countLabel(arrows, "X");
    return totals;
}

SetStatistics model::statisticsOf(std::span<const ArrowValue> arrows, std::span<const int> valuesUpwards,
                                  bool canScoreX) {
    const Totals totals = endTotals(arrows, {.shotsPerEnd = 0, .maxPerArrow = 0, .canScoreX = canScoreX});
    SetStatistics statistics;
    // With fewer than two values there is no second highest, so both labels stay empty and both
    // counts 0.
    if (valuesUpwards.size() >= 2) {
        statistics.maxString = std::to_string(valuesUpwards.back());
        statistics.maxLessOneString = std::to_string(valuesUpwards[valuesUpwards.size() - 2]);
        statistics.maxCount = countLabel(arrows, statistics.maxString);
        statistics.maxLessOneCount = countLabel(arrows, statistics.maxLessOneString);
    }
    statistics.xCount = totals.xCount;
    statistics.hitCount = totals.hitCount;
    statistics.shotCount = totals.shotsTaken;
    // The integer division cuts off after two decimals: 26 points with 3 arrows give 2600 / 3 =
    // 866, then 8.66.
    if (totals.shotsTaken > 0) statistics.avg = 100 * totals.score / totals.shotsTaken / 100.0;
    return statistics;
}
