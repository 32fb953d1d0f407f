/*
 * Fills a scrolling page with a heading, the scores of an event and the plot of its arrows.
 */
#include "events/XDisplaySummaryEvent.h"

#include "base/tr.h"
#include "model/grids/utilsScoreCard.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"

XDisplaySummaryEvent::XDisplaySummaryEvent(const Options& options)
    : ScrollingSummary({*options.event, options.archer},
                       {options.maxWidth, options.maxHeight, options.coveredWidth}) {}

void XDisplaySummaryEvent::fill(rounds::SummaryPage& page) {
    const auto endSets = subject_.endSets();
    page.addGap(10);
    page.addHeading(tr("sceneSummaryEventEventSummary"), 22);
    // A single end-set is shown in full under the name of its round. Several become a table with 6
    // left free of the width, and so does an empty list, for which front() would be undefined.
    if (endSets.size() == 1) {
        page.addHeading(endSets.front()->round()->getDisplayString(), 16);
        page.addScore(*endSets.front());
    } else {
        page.addGrid(utilsScoreCard::endSetsToTable(endSets, room_.width - 6));
    }
    addPlot(page);
}
