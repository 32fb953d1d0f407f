/*
 * Rebuilds a round from a server record and shows it in a body that is replaced whole after each
 * successful fetch, so no part of an older round stays on display.
 */
#include "rounds/summaries/XDWidgetSummaryRound.h"

#include "base/Notices.h"
#include "base/tr.h"
#include "model/scoring/XLogicRound.h"
#include "reports/cloud/XLogicReportMgrCloud.h"
#include "rounds/summaries/XDisplaySummaryRound.h"

XDWidgetSummaryRound::XDWidgetSummaryRound(const Uuid& archer, const Json& serverRecord, ui::Size room)
    : archer_(archer), room_(room), round_(XLogicRound::populateFauxRound(serverRecord)) {
    if (round_)
        updateScores();
    else
        notices().transientWarning(tr("summary_noRound"));
}

void XDWidgetSummaryRound::updateScores() {
    if (body_) body_->remove();
    body_ = appendItem<XDisplaySummaryRound>(
        {.archer = archer_, .round = round_, .maxWidth = room_.w, .maxHeight = room_.h});
}

void XDWidgetSummaryRound::refreshScores() {
    // Without a first round there is no uuid to ask for, so a record that could not be read is not
    // fetched again.
    if (!round_) return;
    const auto show = [this](const Ptr<XLogicRound>& round) {
        round_ = round;
        updateScores();
    };
    // A failed fetch only warns: round_ and the body keep what they showed before.
    const auto tell = [] { notices().transientWarning(tr("newAnalysis_roundNotFound")); };
    XLogicReportMgrCloud().fetchRoundDetails(round_->uuid, {scope_, {.ok = show, .failed = tell}});
}
