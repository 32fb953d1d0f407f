/*
 * Fills one scrolling page from the round as a whole down to its parts: scores first, then the
 * plot, then each end-set in increasing order.
 */
#include "rounds/summaries/XDisplaySummaryRound.h"

#include "base/tr.h"
#include "model/grids/utilsScoreCard.h"
#include "model/scoring/XLogicRound.h"

XDisplaySummaryRound::XDisplaySummaryRound(const Options& options)
    : ScrollingSummary({*options.round, options.archer},
                       {options.maxWidth, options.maxHeight, options.coveredWidth}) {}

void XDisplaySummaryRound::fill(rounds::SummaryPage& page) {
    const auto round = subject_.round();
    const auto endSets = round->sortSets(SortOrder::Increasing);
    page.addGap(10);
    page.addHeading(tr("sceneSummaryRoundSummary"), 22);
    // A single end-set needs no table to compare it with others, so its score stands alone.
    if (endSets.size() == 1)
        page.addScore(*endSets.front());
    else
        page.addGrid(utilsScoreCard::roundToSetTable(*round, room_.width - 10));
    addPlot(page);
    for (const auto& endSet : endSets) page.addEndSet(*endSet);
}
