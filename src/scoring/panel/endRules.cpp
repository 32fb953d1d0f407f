#include "scoring/panel/endRules.h"

#include "base/tr.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicRound.h"

namespace scoring {

using std::to_string;

Ptr<XLogicEnd> endToOpen(XLogicSet& set, const Ptr<XLogicEnd>& wanted) {
    if (set.isLocked()) return wanted && wanted->isVisible() ? wanted : set.fetchHighestEndWithShots();
    if (wanted) return wanted;
    const auto open = set.fetchFirstIncompleteEnd();
    if (set.isIndividualMatch() && set.isMatchComplete()) {
        const int deciding = *set.fetchMatchSummary().victoryEnd;
        return open && open->endOfSet < deciding ? open : set.endNumbered(deciding);
    }
    const bool isStationAhead =
        open && open->roundEnd && !open->haveArrowsBeenShot() && !set.round()->roundType->isTargetRound();
    return open && !isStationAhead ? open : set.fetchHighestEndWithShots();
}

EndButtons endButtonsOf(const XLogicEnd& end) {
    using enum EndButtons::Forward;
    const auto set = end.set();
    const auto ends = set->ends();
    const int index = set->indexOfEnd(end), count = int(ends.size());
    EndButtons buttons{.counter = set->round()->roundType->isWAMatchPlay()
                                      ? tr("labelAndValue", tr("endstring"), index)
                                      : tr("sceneEditEnd_counter", index, count),
                       .canGoBack = !isOutOfSight(set->lastEnd(end))};
    if (index < count) {
        buttons.forward = isMatchOverAt(end) ? CheckMark : Next;
        buttons.canGoForward = buttons.forward == CheckMark || !isOutOfSight(set->nextEnd(end));
    } else if (set->endsInSet == 0 || set->endsInSet > index) {
        buttons.forward = set->isLocked() ? None : Plus;
    } else {
        buttons.forward = CheckMark;
    }
    return buttons;
}

bool isMatchOverAt(const XLogicEnd& end) {
    const auto set = end.set();
    if (!matchRule(set->round()->roundType->matchTypeEnum)) return false;
    const Verdict match = set->fetchMatchSummary();
    return match.isDecided() && match.victoryEnd <= end.endOfSet;
}

Ptr<XLogicEnd> endPassedOverBefore(const XLogicEnd& end) {
    for (const auto& earlier : end.set()->sortEnds(SortOrder::Increasing)) {
        if (earlier->endOfSet >= end.endOfSet) break;
        if (!earlier->haveArrowsBeenShot() || !earlier->matchMetrics.value_or(MatchMetrics{}).opponentScore)
            return earlier;
    }
    return nullptr;
}

bool hasStations(const XLogicSet& set) {
    const auto type = set.round()->roundType;
    return !type->isTargetRound() && !type->isTeamRound();
}

bool picksRoundEnds(const XLogicSet& set) {
    return hasStations(set) && set.roundSet && !set.roundSet->roundEnds.empty() && set.roundSet->endsInSet;
}

bool isOutOfSight(const Ptr<XLogicEnd>& end) {
    return !end || (end->isLocked() && !end->isVisible());
}

std::string totalsText(const Totals& totals, bool showHits) {
    std::string text = to_string(totals.score) + '/' + to_string(totals.maxScore);
    if (totals.xCount) text += "::" + to_string(*totals.xCount) + 'X';
    if (showHits) text += "::" + tr("hitsAbbreviation", totals.hitCount);
    return text;
}

std::string matchText(const XLogicEnd& end) {
    const auto set = end.set();
    const Verdict match = set->fetchMatchSummary();
    const std::string points = to_string(match.forUs) + " : " + to_string(match.against);
    const auto opponent = end.matchMetrics.value_or(MatchMetrics{}).opponentScore;
    if (end.endOfSet >= set->round()->roundType->tieBreakingEndNumber())
        return points + (end.matchMetrics ? ' ' + getDisplayString(match.state) : "  ??");
    return points + " :: " + to_string(end.fetchScore().score) + " : " +
           (opponent ? to_string(*opponent) + "  " + getDisplayString(match.state) : "??");
}

}  // namespace scoring
