#include "events/XDisplaySummaryEvent.h"

#include "base/tr.h"
#include "model/grids/utilsScoreCard.h"

XDisplaySummaryEvent::XDisplaySummaryEvent(const Options& options)
    : ScrollingSummary({*options.event, options.archer},
                       {options.maxWidth, options.maxHeight, options.coveredWidth}) {}

void XDisplaySummaryEvent::fill(rounds::SummaryPage& page) {
    constexpr double diameter = 300;
    page.addGap(10);
    page.addHeading(tr("sceneSummaryEventEventSummary"), 22);
    page.addGrid(utilsScoreCard::endSetsToTable(subject_.endSets(), room_.width - 6));
    addPlot(page, diameter);
}
