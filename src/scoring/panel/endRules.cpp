/*
 * Turns an end, its set and its round into what the scoring panel shows: the state of the buttons,
 * the counter, the texts for totals and match, and whether the face can be used. The functions
 * keep nothing between calls, so their answers have to be fetched again after a record has
 * changed.
 */
#include "scoring/panel/endRules.h"

#include "base/tr.h"
#include "model/matches/matchRules.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/shots/XLogicShot.h"
#include "scoring/quiver/trays.h"

namespace scoring {

using std::to_string;

EndButtons endButtonsOf(const XLogicEnd& end) {
    using enum EndButtons::Forward;
    const auto set = end.set();
    const int index = set->indexOfEnd(end);
    EndButtons buttons{.counter = set->round()->roundType->isWAMatchPlay()
                                      ? tr("labelAndValue", tr("endstring"), index)
                                      : tr("sceneEditEnd_counter", index, int(set->ends().size())),
                       .canGoBack = !isOutOfSight(set->lastEnd(end))};
    // The order decides: the final end gets the check mark even if another one follows, and Plus
    // needs both a missing next end and an unlocked set.
    if (end.isFinalEnd()) {
        buttons.forward = CheckMark;
    } else if (const auto next = set->nextEnd(end)) {
        buttons.forward = Next;
        buttons.canGoForward = !isOutOfSight(next);
    } else {
        buttons.forward = set->isLocked() ? None : Plus;
    }
    return buttons;
}

bool isOutOfSight(const Ptr<XLogicEnd>& end) {
    return !end || (end->isLocked() && !end->isVisible());
}

bool canBeReopened(const XLogicEnd& end) {
    return end.isComplete && !end.isLocked();
}

std::string whyNotOnFace(const XLogicSet& set) {
    // Going through the ends in increasing order makes the named arrow the earliest one. An empty
    // result means that no scored arrow stands in the way.
    for (const auto& end : set.sortEnds(SortOrder::Increasing))
        for (const auto& shot : end->shots())
            if (shot->score && !shot->canShowFace())
                return tr("sceneEditEnd_cannotSwitchToTarget", end->getDisplayString(), rowOnCard(*shot));
    return {};
}

std::string totalsText(const Totals& totals, bool showHits) {
    std::string text = to_string(totals.score) + '/' + to_string(totals.maxScore);
    // A count of 0 still gives "0X"; only a missing count drops this part.
    if (totals.xCount) text += "::" + to_string(*totals.xCount) + 'X';
    if (showHits) text += "::" + tr("hitsAbbreviation", totals.hitCount);
    return text;
}

std::string matchText(const XLogicEnd& end) {
    const auto set = end.set();
    const Verdict match = set->fetchMatchSummary();
    const std::string points =
        tr("sceneEditEnd_matchPoints", to_string(match.forUs) + " : " + to_string(match.against));
    const auto opponent = end.matchMetrics.value_or(MatchMetrics{}).opponentScore;
    const bool isShootOff = end.endOfSet >= set->round()->roundType->tieBreakingEndNumber();
    if (isShootOff ? !end.matchMetrics : !opponent) return points;
    // A shoot-off leaves out the pair of scores, so the opponent's score is read only where the
    // check above has made sure of it.
    return points + '\n' +
           (isShootOff ? "" : to_string(end.fetchScore().score) + " : " + to_string(*opponent) + "  ") +
           getDisplayString(match.state);
}

}  // namespace scoring
