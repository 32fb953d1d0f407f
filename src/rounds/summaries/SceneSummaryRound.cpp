/*
 * Fills the scene's body with the send buttons and, below them, the round's summary, both for the
 * current user. The body itself lives as long as the scene; its contents are made on opening and
 * dropped on hiding.
 */
#include "rounds/summaries/SceneSummaryRound.h"

#include "base/tr.h"
#include "data/XLogicDatabase.h"
#include "display/quickTabs/XDQuickTab.h"
#include "rounds/summaries/XDisplaySummaryRound.h"
#include "rounds/summaries/sendButtons.h"

SceneSummaryRound::SceneSummaryRound() : PaperScene({.title = tr("summary")}) {}

void SceneSummaryRound::open(const Route& route) {
    constexpr double rowHeight = 33;  // for the buttons
    const Uuid& archer = db().currentUserUUID;
    // Emptied first, so that opening the scene twice without hiding it does not stack two
    // summaries.
    body_->purgeContainedItems();
    body_->appendItem(rounds::sendButtons({*route.round, archer}), {.x = width - SendButtons::width - 4});
    // The summary gets the height left under the button row, and is told how much the quick tab
    // covers at the right.
    body_->appendItem<XDisplaySummaryRound>({.archer = archer,
                                             .round = route.round,
                                             .maxWidth = width - 4,
                                             .maxHeight = height - contentTop - rowHeight,
                                             .coveredWidth = XDQuickTab::width},
                                            {.x = 2, .y = rowHeight});
}

void SceneSummaryRound::willHide() {
    body_->purgeContainedItems();
}
