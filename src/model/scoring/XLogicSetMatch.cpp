// The members of `XLogicSet` for elimination matches.

#include "base/Error.h"
#include "model/matches/matchRules.h"
#include "model/matches/utilsSimulatedOpponent.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"

using namespace model;

namespace {

void drawCloserArrow(XLogicSet& set, int shootOff) {
    const auto isCloser = utilsSimulatedOpponent::isCloserValue(
        set.round()->matchOpponentTypeEnum.value_or(XEnumMatchOpponentType::MANUAL));
    if (!isCloser.has_value()) return;  // against a real opponent, the archer says whose arrow is closer
    const auto end = set.endNumbered(shootOff);
    // The shoot-off is level, so the archer's own score also serves as the opponent's. The end
    // exists, as its number was taken from this set's own ends.
    end->setMatchMetrics({end->fetchScore().score, isCloser});
}

std::string pairOf(const std::string& label, int own, int opponent) {
    return tr("labelAndValue", label, std::to_string(own) + " / " + std::to_string(opponent));
}

}  // namespace

bool XLogicSet::isMatch() const {
    return matchRule(round()->roundType->matchTypeEnum) != nullptr;
}

bool XLogicSet::isIndividualMatch() const {
    const MatchRule* rule = matchRule(round()->roundType->matchTypeEnum);
    return rule && rule->isIndividual;
}

Verdict XLogicSet::fetchMatchSummary() const {
    const MatchRule* rule = matchRule(round()->roundType->matchTypeEnum);
    // Callers ask isMatch() first, as isComplete() and settleMatch() do.
    if (!rule) throw Error("Unsupported matchSummery situation encountered");
    std::vector<EndResult> results;
    for (const auto& end : ends()) {
        // An end without metrics is judged as one whose opponent score is still unknown, not as a
        // score of 0.
        const MatchMetrics metrics = end->matchMetrics.value_or(MatchMetrics{});
        results.push_back({.number = end->endOfSet,
                           .own = end->fetchScore().score,
                           .opponent = metrics.opponentScore,
                           .isCloser = metrics.isCloser,
                           .isAllShot = end->haveArrowsBeenShot()});
    }
    // ends() promises no order, but the verdict depends on which end came first.
    std::ranges::stable_sort(results, {}, &EndResult::number);
    return judge(*rule, results);
}

bool XLogicSet::isMatchComplete() const {
    return fetchMatchSummary().isDecided();
}

void XLogicSet::settleMatch() {
    // The test for a match must come first, because fetchMatchSummary() throws for other rounds.
    if (!isMatch() || isLocked()) return;
    if (const auto shootOff = fetchMatchSummary().awaitingCloser) drawCloserArrow(*this, *shootOff);
}

std::string XLogicSet::fetchMatchSummaryEndString(const XLogicEnd& end) const {
    const Verdict verdict = fetchMatchSummary();
    // Only an end with arrows gets this notice; an empty end after the decision goes on to the
    // checks below.
    if (verdict.wasOverBefore(end.endOfSet) && end.shotsTakenCount() > 0)
        return tr("sceneEditEnd_matchComplete");
    const auto counted = verdict.lines.find(end.endOfSet);
    // No text for an end that the verdict has no line for, or that has no metrics yet.
    if (counted == verdict.lines.end() || !end.matchMetrics) return "";
    const EndLine& line = counted->second;
    // Scores of 28 and 27 are shown as "28 / 27"; an opponent score that is not entered yet
    // appears as 0. With set points, the points of the end follow before the running total.
    const std::string scores = pairOf(verdict.isBySetPoints ? tr("score") : tr("endScore"),
                                      end.fetchScore().score, end.matchMetrics->opponentScore.value_or(0)) +
                               "   ";
    const std::string total = pairOf(tr("total"), line.runningFor, line.runningAgainst);
    if (verdict.isBySetPoints)
        return scores + pairOf(tr("endstring"), line.pointsFor, line.pointsAgainst) + " " + total;
    // The "::" is needed because the member getDisplayString() would hide the free function. The
    // result appears only on a line that has one.
    return scores + total +
           (line.result ? "  " + tr("labelAndValue", tr("shootoff"), ::getDisplayString(*line.result)) : "");
}
