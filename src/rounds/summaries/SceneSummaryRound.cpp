#include "rounds/summaries/SceneSummaryRound.h"

#include "base/tr.h"
#include "data/XLogicDatabase.h"
#include "display/quickTabs/XDQuickTab.h"
#include "rounds/summaries/XDisplaySummaryRound.h"

SceneSummaryRound::SceneSummaryRound() : PaperScene({.title = tr("summary")}) {}

void SceneSummaryRound::open(const Route& route) {
    if (body_) body_->remove();
    body_ = page->appendItem<XDisplaySummaryRound>({.archer = db().currentUserUUID,
                                                    .round = route.round,
                                                    .maxWidth = width - 4,
                                                    .maxHeight = height - contentTop,
                                                    .pixelDiameter = 300,
                                                    .coveredWidth = XDQuickTab::width},
                                                   {.x = 2, .y = contentTop});
}

void SceneSummaryRound::willHide() {
    if (body_) std::exchange(body_, nullptr)->remove();
}
