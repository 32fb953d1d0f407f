/*
 * Draws random results for a simulated opponent: the score of an end, and whose arrow is closer. A
 * score is the highest possible one less the points that an archer of that strength loses on
 * average, spread by a normally distributed number.
 */
#include "model/matches/utilsSimulatedOpponent.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "base/Random.h"
#include "model/matches/matchRules.h"

using model::MatchRule;
using enum XEnumMatchOpponentType;

namespace {

struct Form {
    double dropped, deviation;  // points lost in an end: average and standard deviation
};
struct Level {
    XEnumMatchOpponentType opponent;
    Form recurve, compound;
};

// clang-format off
constexpr Level levels[] = {
    {BEGINNER,     {8.5, 3},   {5.5, 2.5}},
    {INTERMEDIATE, {6,   2.5}, {3.5, 2}},
    {ADVANCED,     {4,   2},   {1.5, 1.5}},
    {ELITE,        {2,   1.5}, {0,   1}},
};
// clang-format on

double normalDraw() {  // the method of Box and Muller
    // Subtracting from 1 turns a fraction of 0 into log(1), not the infinite log(0).
    const double radius = std::sqrt(-2 * std::log(1 - Random::fraction()));
    return radius * std::cos(2 * std::numbers::pi * Random::fraction());
}

}  // namespace

int utilsSimulatedOpponent::fetchSimulatedScore(XEnumMatchOpponentType opponent, XEnumMatchType match,
                                                int maxEndScore) {
    const Level* level = std::ranges::find(levels, opponent, &Level::opponent);
    // A manual opponent has no row in the table, hence 0.
    if (level == std::end(levels)) return 0;
    const MatchRule* rule = matchRule(match);
    const Form form = rule && rule->victoryPoints ? level->recurve : level->compound;
    // For an intermediate recurve opponent, a maximum of 30 and a draw of 1 give 30 - 6 + 2.5 =
    // 26.5, rounded to 27. A draw of 3 gives 31.5, rounded to 32, which the next line cuts to 30.
    const int score = int(std::lround(maxEndScore - form.dropped + normalDraw() * form.deviation));
    return std::max(0, std::min(score, maxEndScore));
}

std::optional<bool> utilsSimulatedOpponent::isCloserValue(XEnumMatchOpponentType opponent) {
    if (opponent == MANUAL) return {};
    return Random::fraction() > 0.5;
}
