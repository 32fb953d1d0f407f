#include "rounds/summaries/XDisplaySummaryRound.h"

#include "app/behindIndicator.h"
#include "app/look/appColors.h"
#include "base/tr.h"
#include "model/grids/utilsScoreCard.h"

XDisplaySummaryRound::XDisplaySummaryRound(const Options& options)
    : subject_(*options.round, options.archer),
      width_(options.maxWidth),
      pixelDiameter_(options.pixelDiameter) {
    area_ = add(ui::scrollView({.at = {0, 0, ui::TopLeft},
                                .size = {width_, options.maxHeight},
                                .background = appColors::SCROLLVIEW_BACKGROUND,
                                .bar = appColors::SCROLLVIEW_SCROLLBAR,
                                .barStays = options.barStays}));
    add(ui::box({.at = {0, 0, ui::Left}, .size = {width_, 2}, .fill = "ORANGE"}));
    createSummaryGroup();
}

void XDisplaySummaryRound::createSummaryGroup() {
    behindIndicator(scope_, [this] {
        const auto round = subject_.round();
        const auto page = std::make_shared<SummaryPage>(subject_, width_);
        page->addGap(10);
        page->addHeading(tr("sceneSummaryRoundSummary"), 22);
        page->addGrid(utilsScoreCard::roundToSetTable(*round, width_ - 10));
        if (subject_.canPlot())
            page->addPlot({.diameter = pixelDiameter_, .switched = [this] { createSummaryGroup(); }});
        for (const auto& endSet : round->sortSets(SortOrder::Increasing)) page->addEndSet(*endSet);
        if (const auto before = std::exchange(page_, area_->content().add(page))) before->remove();
    });
}
