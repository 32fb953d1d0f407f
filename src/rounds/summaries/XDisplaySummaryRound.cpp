#include "rounds/summaries/XDisplaySummaryRound.h"

#include "XDCommon/tabs/scrollingArea.h"
#include "app/behindIndicator.h"
#include "base/tr.h"
#include "model/grids/utilsScoreCard.h"

using rounds::SummaryPage;

XDisplaySummaryRound::XDisplaySummaryRound(const Options& options)
    : subject_(*options.round, options.archer),
      width_(options.maxWidth),
      coveredWidth_(options.coveredWidth),
      pixelDiameter_(options.pixelDiameter) {
    area_ = add(scrollingArea({0, 0, width_, options.maxHeight}));
    add(ui::box({.at = {0, 0, ui::Left}, .size = {width_, 2}, .fill = "ORANGE"}));
    createSummaryGroup();
}

void XDisplaySummaryRound::createSummaryGroup() {
    behindIndicator(scope_, [this] {
        const auto round = subject_.round();
        const auto page = std::make_shared<SummaryPage>(subject_, width_, coveredWidth_);
        page->addGap(10);
        page->addHeading(tr("sceneSummaryRoundSummary"), 22);
        page->addGrid(utilsScoreCard::roundToSetTable(*round, width_ - 10));
        if (subject_.canPlot())
            page->addPlot({.diameter = pixelDiameter_, .switched = [this] { createSummaryGroup(); }});
        for (const auto& endSet : round->sortSets(SortOrder::Increasing)) page->addEndSet(*endSet);
        if (const auto before = std::exchange(page_, area_->content().add(page))) before->remove();
    });
}
