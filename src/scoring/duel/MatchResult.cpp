/*
 * Prefills and opens the dialog for the opponent's score of an end, then checks and stores what
 * the archer confirms. ask() turns down a locked end, has a simulated opponent's score drawn, and
 * hands the dialog a callback. That callback runs accept() inside withFreshRecords_, and
 * whenStored follows in the same run only if the result was accepted.
 */
#include "scoring/duel/MatchResult.h"

#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "data/settings/Setting.h"
#include "model/matches/utilsSimulatedOpponent.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicRound.h"
#include "scoring/duel/XDisplayBlockingDialogMatchData.h"

namespace scoring {

namespace {

// The opponent's score that was last confirmed in a round of this type.
Setting<int> usualScore(const XLogicEnd& end) {
    return {"defaultOpponentMatchPoints_" + std::string(end.set()->round()->roundTypeUUID.text())};
}

}  // namespace

void MatchResult::ask(Scope& owner, std::function<void()> whenStored) {
    if (const auto reason = focus_.setEnd->whyLocked()) return refuse(*reason);
    // Comes before matchMetrics is read, so that a score drawn just now is the one the dialog
    // shows.
    letOpponentShoot();
    const XLogicEnd& end = *focus_.setEnd;
    const MatchMetrics known = end.matchMetrics.value_or(MatchMetrics{});
    const auto confirmed = [this, whenStored](const MatchMetrics& entered) {
        // Becomes false only when accept() refuses, which tells the dialog that nothing was
        // stored.
        bool isAccepted = true;
        withFreshRecords_([&] {
            isAccepted = accept(entered);
            if (isAccepted) whenStored();
        });
        return isAccepted;
    };
    nav().popup<XDisplayBlockingDialogMatchData>(
        owner, {.title = tr("xdTeamMatch_endResults"),
                .setEnd = focus_.setEnd,
                .initialValue = known.opponentScore ? *known.opponentScore : usualScore(end).get(),
                .isCloser = known.isCloser,
                .callOnOk = confirmed});
}

// Later ends are kept, even if this score decides the match: the archer has yet to confirm it.
void MatchResult::letOpponentShoot() {
    XLogicEnd& end = *focus_.setEnd;
    const XLogicRound& round = *end.set()->round();
    const auto opponent = round.matchOpponentTypeEnum.value_or(XEnumMatchOpponentType::MANUAL);
    if (opponent == XEnumMatchOpponentType::MANUAL) return;
    // A score once stored is not drawn again, however often the dialog is opened.
    if (end.matchMetrics.value_or(MatchMetrics{}).opponentScore) return;
    end.setMatchMetrics({utilsSimulatedOpponent::fetchSimulatedScore(opponent, round.roundType->matchTypeEnum,
                                                                     end.fetchMaxEndScore())});
}

bool MatchResult::accept(const MatchMetrics& entered) {
    XLogicEnd& end = *focus_.setEnd;
    const auto result = resultOf(duelEndOf(end), entered.opponentScore.value(), entered.isCloser);
    if (!result) {
        refuse(tr("shootOff_selectWinner"));
        return false;
    }
    // Follows the refusal above, so that only an accepted score becomes the next suggestion for
    // this round type.
    usualScore(end).set(*result->opponentScore);
    // The end's result and the settled match are committed together, and settleMatch() runs once
    // the end has its new score.
    Transaction transaction;
    end.setMatchMetrics(*result);
    end.set()->settleMatch();
    transaction.commit();
    return true;
}

}  // namespace scoring
