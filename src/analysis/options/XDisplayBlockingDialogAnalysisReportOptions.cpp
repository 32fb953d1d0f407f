/*
 * Lets the user edit the options of a report in three tabs, under a header with the counts of the
 * selected shots. The tabs write into the report itself, so OK only has to save, while cancel puts
 * back the options copied at the start. Each change goes through changed(), which marks the counts
 * as dirty and refreshes the choices a moment later. A local report is then counted at once;
 * otherwise the count waits for the refresh button. New counts come back through fetchCounts to
 * showCounts and showChoices.
 */
#include "analysis/options/XDisplayBlockingDialogAnalysisReportOptions.h"

#include "XDCommon/buttons/XDButton.h"
#include "analysis/options/IncludedShots.h"
#include "analysis/options/XDisplayLimitsSelector.h"
#include "analysis/options/XDisplaySelectorComparison.h"
#include "app/LifeCycle.h"
#include "base/Notices.h"
#include "base/text/shownNumber.h"
#include "base/tr.h"
#include "display/panels/XDisplayTabbedPanels.h"
#include "platform/screen.h"
#include "platform/transitions.h"

using Comparison = reports::Comparison;

namespace {

constexpr double buttonSize = 40, tabsTop = 54, belowTabs = 86, panelPadding = 8;
constexpr char compareTab[] = "COMPARE", constrainTab[] = "CONSTRAIN", limitTab[] = "LIMIT";

constexpr char keepKey[] = "keepReportOptions";  // names the suspend and resume actions

double heightOnScreen() {
    return ui::screen().height - 35;
}

// Gives a label with two counts in brackets, such as (90, 30).
std::string pairOf(const char* key, int one, int other) {
    return tr("labelAndValue", tr(key), "(" + shownCount(one) + ", " + shownCount(other) + ")");
}

}  // namespace

XDisplayBlockingDialogAnalysisReportOptions::XDisplayBlockingDialogAnalysisReportOptions(
    const Options& options)
    : XDisplayBlockingDialog({.title = tr("xdbdAnalysisReportOptions_title"),
                              .boxHeight = heightOnScreen(),
                              .xPadding = wide,
                              .showCancelButton = true,
                              .callOnOk = [this] { return close(); },
                              .callOnCancel = [this] { return cancel(); }}),
      request_(options),
      report_(*options.report),
      before_(report_->options()) {
    // The header must be made before showCounts, which uses total_ and details_ without a check.
    // The tabs may be rendered later, so their members are checked for null wherever they are
    // used.
    const auto content = std::make_shared<XD>();
    appendCounts(*content);
    appendTabs(*content);
    assertContentGroup(content);
    showCounts();
    showChoices();
    keepAtSuspend();
}

void XDisplayBlockingDialogAnalysisReportOptions::appendCounts(XD& content) {
    // With the refresh button, 40 + 8 of the width is kept free for it; a local report has no
    // button and gives up only 4.
    const double width = contentWidth() - (request_.isLocal ? 4 : buttonSize + 8);
    total_ = content.appendItem<XDText>({.font = BoldFontName, .fontSize = 12, .scalingToWidthX = width},
                                        {.x = 4});
    for (std::size_t line = 0; line < details_.size(); ++line)
        details_[line] = content.appendItem<XDText>(
            {.font = ItalicFontName, .fontSize = 10, .scalingToWidthX = width, .leeway = {.height = 12}},
            {.x = 4, .y = 15 + 12. * double(line)});
    // refresh_ stays null from here on, which showChoices checks.
    if (request_.isLocal) return;  // each change is counted at once
    refresh_ = XDButton::getButton("CLOUDRESYNC",
                                   [this] {
                                       notices().playSound("click");
                                       fetchCounts();
                                   },
                                   {.size = buttonSize});
    content.appendItem(refresh_, {.x = contentWidth() - buttonSize, .y = 4});
}

void XDisplayBlockingDialogAnalysisReportOptions::appendTabs(XD& content) {
    const auto tab = [](const char* id, const char* nameKey, auto render) {
        return XDisplayTabbedPanels::TabData{id, tr(nameKey), true, render, {}};
    };
    // On a screen 800 high, heightOnScreen() is 765, and the tabs get 765 - 54 - 86 = 625.
    tabs_ = content.appendItem<XDisplayTabbedPanels>(
        {.maxWidth = contentWidth(),
         .maxHeight = heightOnScreen() - tabsTop - belowTabs,
         .reportId = std::string(report_->uuid.text()),
         .tabData = {tab(compareTab, "compare", [this](auto& column) { appendComparison(column); }),
                     tab(constrainTab, "constrain", [this](auto& column) { appendIncluded(column); }),
                     tab(limitTab, "limit", [this](auto& column) { appendLimits(column); })}},
        {.y = tabsTop});
}

void XDisplayBlockingDialogAnalysisReportOptions::appendComparison(XDisplayLayoutVertical& column) {
    comparison_ = column.appendItem<XDisplaySelectorComparison>(
        {.maxWidth = column.availableContentWidth() - panelPadding,
         .archerUUID = *request_.archer,
         .reportItem = report_,
         .comparisonChangedCallback = [this] { changed(); }});
    // Earlier calls skipped the selector because comparison_ was null, so its state has to be set
    // now. appendLimits does the same for limits_, while IncludedShots sets its own state when it
    // is made.
    showChoices();
}

void XDisplayBlockingDialogAnalysisReportOptions::appendIncluded(XDisplayLayoutVertical& column) {
    included_ =
        column.appendItem<analysis::IncludedShots>({.maxWidth = column.availableContentWidth() - panelPadding,
                                                    .report = report_,
                                                    .doesSupportSampleData = request_.doesSupportSampleData,
                                                    .changed = [this] { changed(); }});
}

void XDisplayBlockingDialogAnalysisReportOptions::appendLimits(XDisplayLayoutVertical& column) {
    limits_ =
        column.appendItem<XDisplayLimitsSelector>({.maxWidth = column.availableContentWidth() - panelPadding,
                                                   .reportItem = report_,
                                                   .limitsChangedCallback = [this] { changed(); }});
    showChoices();
}

void XDisplayBlockingDialogAnalysisReportOptions::changed() {
    isChanged_ = true;
    // Must come before showChoices runs, as the refresh button takes its strength from this mark.
    report_->setCountsDirty();
    scope_.cancel(showsChoices_);  // one press may change many choices
    // Each call replaces the one still waiting: three changes in a row lead to one showChoices
    // and, for a local report, one count.
    showsChoices_ = scope_.after(0, [this] {
        showChoices();
        if (request_.isLocal) fetchCounts();
    });
}

void XDisplayBlockingDialogAnalysisReportOptions::fetchCounts() {
    // The answer can come late and uses members of this dialog, so it is tied to scope_.
    const auto done = scope_.guard([this] {
        showCounts();
        showChoices();
    });
    const auto failed =
        scope_.guard([] { notices().transientWarning(tr("communication_qeCloudNotResponding")); });
    (*request_.fetchNewCounts)(done, failed);
}

void XDisplayBlockingDialogAnalysisReportOptions::showCounts() {
    const auto counted = report_->counts();
    const auto shots = counted ? counted->shotCount : reports::ReportCounts::InScope();
    const std::string total =
        tr("newAnalysis_totalShotsSelected") + " :: " + (counted ? shownCount(shots.totalShots) : "???");
    // The comparison keeps the animation for a total that reads differently. The details are set
    // each time, since they can change while the total stays the same.
    if (total != total_->getText()) {
        total_->setText(total);
        scope_.cancel(totalGrows_);
        // A cancelled animation can stop between 1.5 and 1. The scale is reset first, so that the
        // new one ends at the normal size.
        total_->set(ui::Prop::XScale, 1);
        total_->set(ui::Prop::YScale, 1);
        totalGrows_ =
            ui::from(scope_, *total_, {.xScale = 1.5, .yScale = 1.5, .ms = 500, .ease = ui::Ease::InOutQuad});
    }
    // Unnumbered shots are not counted separately: 120 shots with 90 numbered ones give 90 and 30.
    details_[0]->setText(pairOf("newAnalysis_numberedVsUnnumbered", shots.numberedShots,
                                shots.totalShots - shots.numberedShots));
    details_[1]->setText(
        pairOf("newAnalysis_practiceVsCompetition", shots.practiceShots, shots.competitionShots));
    details_[2]->setText(
        pairOf("newAnalysis_targetFaceVsScoreCard", shots.targetFaceShots, shots.scoreCardShots));
    if (comparison_) comparison_->updateCounts();
    if (included_) included_->updateCounts();
}

// Brings everything that depends on the options in line with the report. It may be called at any
// stage of building, as it skips the parts that are still null.
void XDisplayBlockingDialogAnalysisReportOptions::showChoices() {
    const bool isOfOneRound = report_->fetchSelectedRoundOrEndSetDisplayString().has_value();
    const bool hasOwnTime = report_->getComparisonSelected() == Comparison::CHANGE_BEFORE_AFTER;
    if (comparison_) isOfOneRound ? comparison_->hideComparisons() : comparison_->showComparisons();
    // Limits are hidden in two cases: for a single round or end set, and for a comparison of
    // before and after a change. The comparisons are hidden only in the first case.
    if (limits_) isOfOneRound || hasOwnTime ? limits_->hideLimits() : limits_->showLimits();
    if (included_) included_->updateChoices();

    // This only fades the button when the counts are up to date; a press still fetches.
    if (refresh_) refresh_->set(ui::Prop::Alpha, report_->areCountsDirty() ? 1 : .3);
    if (!tabs_) return;
    const auto warn = [this](const char* tab, bool isValid) {
        isValid ? tabs_->hideIcon(tab) : tabs_->showIcon(tab);
    };
    warn(compareTab, report_->isComparisonsValid());
    warn(constrainTab, report_->isConstraintsValid());
}

void XDisplayBlockingDialogAnalysisReportOptions::keepAtSuspend() {
    // The two actions set each other up: a suspend saves and registers the resume action, and the
    // resume registers the suspend action again. Without that step a later suspend would depend on
    // the first registration still being there.
    lifeCycle().assertSuspendAction(scope_, keepKey, [this] {
        keep();
        lifeCycle().assertResumeAction(scope_, keepKey, [this] { keepAtSuspend(); });
    });
}

void XDisplayBlockingDialogAnalysisReportOptions::keep() {
    // Comes before the check of isChanged_, so that a change reported by finish() is still saved.
    if (comparison_) comparison_->finish();
    // Taking the flag means that a second call without a new change, such as OK after a suspend,
    // does not save again. An erased report is not saved at all.
    if (std::exchange(isChanged_, false) && !report_->isErased()) report_->save();
}

bool XDisplayBlockingDialogAnalysisReportOptions::close() {
    keep();
    // Called after keep(), so the caller finds the options already saved. The callback is
    // optional.
    if (request_.closed) request_.closed();
    return true;
}

bool XDisplayBlockingDialogAnalysisReportOptions::cancel() {
    if (comparison_) comparison_->cancel();
    // before_ was copied in the constructor, before a tab could change the report, so this undoes
    // the choices from all three tabs together.
    if (!report_->isErased()) report_->restoreOptions(before_);
    if (request_.closed) request_.closed();
    return true;
}
