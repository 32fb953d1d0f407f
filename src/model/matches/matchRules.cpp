/*
 * Judges a match by going through its ends in order and adding each one to a verdict. The rule for
 * the match type selects one of two ways: set points, where the first to reach a mark wins, or
 * totals, which are compared after the last regular end. Both settle a level match by the
 * shoot-off. An end that does not count gets no line, and the totals use the number of lines to
 * notice such a gap.
 */
#include "model/matches/matchRules.h"

#include <algorithm>

using model::EndLine;
using model::EndResult;
using model::MatchRule;
using enum XEnumMatchStatus;

namespace {

// clang-format off
constexpr MatchRule rules[] = {
    {XEnumMatchType::WA_RECURVE_ELIMINATION,       6,  6, true},
    {XEnumMatchType::WA_TEAM_RECURVE_ELIMINATION,  5,  5, false},
    {XEnumMatchType::WA_COMPOUND_ELIMINATION,      {}, 6, true},
    {XEnumMatchType::WA_TEAM_COMPOUND_ELIMINATION, {}, 5, false},
};
// clang-format on

XEnumMatchStatus outcome(int own, int opponent) {
    // Level scores leave the match open; they are not a result of their own.
    return own == opponent ? IN_PROGRESS : own > opponent ? WIN : LOSS;
}

// The score decides first, then the closer arrow. If both leave it open, the verdict notes which
// end waits for that answer. The opponent's score must be present, which judge() ensures.
XEnumMatchStatus shootOff(const EndResult& end, Verdict& verdict) {
    if (end.own != end.opponent) return outcome(end.own, *end.opponent);
    if (end.isCloser.has_value()) return *end.isCloser ? WIN : LOSS;
    verdict.awaitingCloser = end.number;
    return IN_PROGRESS;
}

// An end is worth two points, which are shared if it is level. The shoot-off is worth one.
EndLine addSetPoints(const MatchRule& rule, const EndResult& end, Verdict& verdict) {
    const bool isShootOff = end.number >= rule.shootOffEnd;
    const XEnumMatchStatus result = isShootOff ? shootOff(end, verdict) : outcome(end.own, *end.opponent);
    // A regular end gives 2:0 or 1:1, a shoot-off 1:0, or 0:0 while it is open. From 5:5 a won
    // shoot-off therefore makes 6:5, which reaches the mark of 6.
    const int share = !isShootOff;
    const EndLine line{.pointsFor = result == LOSS ? 0 : share + (result == WIN),
                       .pointsAgainst = result == WIN ? 0 : share + (result == LOSS)};
    verdict.forUs += line.pointsFor;
    verdict.against += line.pointsAgainst;

    const bool hasWon = verdict.forUs >= rule.victoryPoints, hasLost = verdict.against >= rule.victoryPoints;
    if (hasWon || hasLost) {
        verdict.victoryEnd = end.number;
        verdict.state = hasWon && hasLost ? INVALID : hasWon ? WIN : LOSS;
    }
    return line;
}

// Totals decide nothing while an earlier end is incomplete, for example because an arrow is being corrected.
EndLine addToTotals(const MatchRule& rule, const EndResult& end, Verdict& verdict) {
    // Each end that counted has left one line, so end 3 needs two lines before it. If end 2 was
    // skipped there is only one, and the match stays open.
    const bool hasAllBefore = std::ssize(verdict.lines) == end.number - 1;
    if (end.number >= rule.shootOffEnd) {
        const XEnumMatchStatus result = shootOff(end, verdict);
        if (hasAllBefore) {
            verdict.state = result;
            verdict.victoryEnd = rule.shootOffEnd;
        }
        // The shoot-off is not added to the totals. Its result stands in the line, even while a
        // gap keeps the match itself open.
        return {.result = result};
    }
    verdict.forUs += end.own;
    verdict.against += *end.opponent;
    // With a shoot-off at end 6 this is end 5. Level totals stay in progress, so that the next end
    // can decide.
    if (hasAllBefore && end.number == rule.shootOffEnd - 1) {
        verdict.state = outcome(verdict.forUs, verdict.against);
        if (verdict.isDecided()) verdict.victoryEnd = end.number;
    }
    return {};
}

}  // namespace

const MatchRule* matchRule(XEnumMatchType type) {
    const MatchRule* rule = std::ranges::find(rules, type, &MatchRule::type);
    return rule == std::end(rules) ? nullptr : rule;
}

Verdict model::judge(const MatchRule& rule, std::span<const EndResult> ends) {
    Verdict verdict;
    verdict.isBySetPoints = rule.victoryPoints.has_value();
    for (const EndResult& end : ends) {
        // Once the match is over, later ends are not counted and get no line.
        if (verdict.victoryEnd) break;
        if (!end.isAllShot || !end.opponent) continue;
        EndLine line = (verdict.isBySetPoints ? addSetPoints : addToTotals)(rule, end, verdict);
        line.runningFor = verdict.forUs;
        line.runningAgainst = verdict.against;
        verdict.lines[end.number] = line;
    }
    return verdict;
}
