/*
 * Lists the analysis types that are usable here and reports a new choice through a callback. Taps
 * and keys only move the selection, which selected_ holds, until a second tap or OK asks the
 * dialog to close. Then answer decides whether it may.
 */
#include "analysis/types/XDisplayBlockingDialogAnalysisPicker.h"

#include "XDCommon/tabs/scrollingArea.h"
#include "app/look/covers.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "data/sync/utilsCloudState.h"
#include "platform/press.h"

XDisplayBlockingDialogAnalysisPicker::XDisplayBlockingDialogAnalysisPicker(const Options& options)
    : XDisplayBlockingDialog({.title = tr("xdBlockingDialogAnalysisPicker_title"),
                              .boxHeight = screenSize().h - 80,
                              .xPadding = wide,
                              .showCancelButton = true,
                              .callOnOk = [this, options] { return answer(options); }}) {
    constexpr double left = 4, top = 5, gap = 5;
    const auto frame = ui::group();
    list_ = addFramedScrollingArea(*frame, {0, 0, innerWidth(), screenSize().h - 170});
    double y = top;
    for (const reports::AnalysisType& type : reports::analysisTypes()) {
        if (type.needs.metricTypeRequired && !utilsCloudState::gAllowMetrics()) continue;
        if (type.needs.isCloudOnly && !utilsCloudState::hasService()) continue;
        const auto item = list_->content().add<XDisplayAnalysisItem>(
            {.maxWidth = innerWidth() - 2 * left - 10, .type = &type}, {left, y});
        item->isRow = true;
        item->onTap([this, &item = *item](const ui::Tap& touch) {
            tap(item, touch.count);
            return true;
        });
        // Keys carry no tap count, so pressing one on the row that is already selected stands for
        // a double tap and confirms it.
        ui::onPressKey(*item, [this, &item = *item] { tap(item, selected_ == &item ? 2 : 1); });
        if (&type == *options.currentAnalysis) selected_ = item.get();
        y += XDisplayAnalysisItem::height + gap;
    }
    if (selected_) {
        selected_->select();
        scrollTo(*selected_, 0);
    }
    assertContentGroup(frame);
}

void XDisplayBlockingDialogAnalysisPicker::tap(XDisplayAnalysisItem& item, int count) {
    // The first tap of a double tap has already selected the row, so the second only has to
    // confirm.
    if (count == 2 && selected_) return doOK();
    scrollTo(item, 500);
    if (&item == selected_) return;
    if (selected_) selected_->unselect();
    selected_ = &item;
    item.select();
}

void XDisplayBlockingDialogAnalysisPicker::scrollTo(const XDisplayAnalysisItem& item, double ms) {
    // Leaves 100 above the row, but doesn't scroll beyond the start: a row at 400 scrolls to 300,
    // one at 60 to 0.
    list_->scrollTo(std::max(0., item.get(ui::Prop::Y) - 100), ms);
}

bool XDisplayBlockingDialogAnalysisPicker::answer(const Options& options) const {
    // No selection or an unchanged type closes the dialog without calling chosen.
    if (!selected_ || &selected_->type() == *options.currentAnalysis) return true;
    if (!(*options.reportMgr)->computes(selected_->type())) {
        refuse(tr("cloudAccountOnlyFeature"), 2000);
        return false;
    }
    if (options.chosen) options.chosen(selected_->type());
    return true;
}
