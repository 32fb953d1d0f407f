/*
 * Reduces an end to the few values a duel is judged by, decides what may be stored as its result,
 * and converts between points and slider positions.
 */
#include "scoring/duel/duelRules.h"

#include <cmath>

#include "model/matches/matchRules.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"

using model::MatchRule;

namespace scoring {

DuelEnd duelEndOf(const XLogicEnd& end) {
    const MatchRule* rule = matchRule(end.set()->round()->roundType->matchTypeEnum);
    return {.own = end.fetchScore().score,
            .maximum = end.fetchMaxEndScore(),
            .isShootOff = rule && end.endOfSet == rule->shootOffEnd,
            .isAllShot = end.haveArrowsBeenShot()};
}

std::optional<MatchMetrics> resultOf(const DuelEnd& end, int opponent, std::optional<bool> isCloser) {
    // A given isCloser is dropped unless the shoot-off is tied, so 28 to 27 stores the score
    // alone.
    if (!end.isForCloser(opponent)) return MatchMetrics{.opponentScore = opponent};
    if (!isCloser.has_value()) return {};
    return MatchMetrics{opponent, isCloser};
}

int pointsAt(double position, int maximum) {
    return std::clamp(int(std::lround(position / 100 * maximum)), 0, maximum);
}

double positionOf(int points, int maximum) {
    // The 100. keeps the fraction: 7 of 30 is at 23.3, which pointsAt() rounds back to 7.
    return maximum > 0 ? 100. * points / maximum : 0;
}

}  // namespace scoring
