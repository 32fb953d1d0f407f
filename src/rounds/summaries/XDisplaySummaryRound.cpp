#include "rounds/summaries/XDisplaySummaryRound.h"

#include "base/tr.h"
#include "model/grids/utilsScoreCard.h"

XDisplaySummaryRound::XDisplaySummaryRound(const Options& options)
    : ScrollingSummary({*options.round, options.archer},
                       {options.maxWidth, options.maxHeight, options.coveredWidth}),
      pixelDiameter_(options.pixelDiameter) {}

void XDisplaySummaryRound::fill(rounds::SummaryPage& page) {
    const auto round = subject_.round();
    page.addGap(10);
    page.addHeading(tr("sceneSummaryRoundSummary"), 22);
    page.addGrid(utilsScoreCard::roundToSetTable(*round, room_.width - 10));
    addPlot(page, pixelDiameter_);
    for (const auto& endSet : round->sortSets(SortOrder::Increasing)) page.addEndSet(*endSet);
}
