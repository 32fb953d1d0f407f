/*
 * Makes the end list, the round options and the summary screens known to the navigation by their
 * types, so it has to run before one of them is opened.
 */
#include "rounds/install.h"

#include "rounds/cards/OverlayEndList.h"
#include "rounds/choice/options/OverlayRoundTypeOptions.h"
#include "rounds/summaries/OverlayRoundSummary.h"
#include "rounds/summaries/OverlaySummary.h"
#include "rounds/summaries/SceneSummaryRound.h"
#include "rounds/summaries/XDWidgetSummaryEndSet.h"

void rounds::install() {
    nav().provide<OverlayEndList>();
    nav().provide<OverlayRoundTypeOptions>();
    nav().provide<OverlaySummary>();
    nav().provide<OverlayRoundSummary>();
    nav().provide<SceneSummaryRound>();
    nav().provide<XDWidgetSummaryEndSet>();
}
