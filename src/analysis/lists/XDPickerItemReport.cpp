/*
 * Shows a report as a card and carries out the archer's actions on it. content() combines what the
 * ReportKind supplies with the name and the buttons; selecting the card adds a tray of actions
 * and, if the report has statistics, a row for each scoring style found. Actions that affect the
 * counts lead to refreshReportCounts(), which has the kind count a dirty report, then redraws the
 * card and calls back. Whether the manager is local decides on the buttons and on how counts run
 * while options are changed. Moving and deleting are left to the host, because they concern the
 * whole list.
 */
#include "analysis/lists/XDPickerItemReport.h"

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/layouts/XDLayoutVertical.h"
#include "XDCommon/texts/XDTextTimeSince.h"
#include "analysis/details/SceneAnalysisRoundTypeDetails.h"
#include "analysis/lists/XDReportScoringStyle.h"
#include "analysis/options/XDisplayBlockingDialogAnalysisReportOptions.h"
#include "analysis/results/SceneAnalysisResults.h"
#include "analysis/types/XDisplayBlockingDialogAnalysisPicker.h"
#include "analysis/types/XDisplayGraphButton.h"
#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "data/queries.h"
#include "display/cards/XDisplayActionTray.h"
#include "display/dialogs/text/utilsEdit.h"
#include "model/targets/XLogicScoringStyle.h"
#include "platform/press.h"
#include "platform/sys.h"

namespace {

constexpr double closedHeight = 80;

void sayNoAnswer() {
    notices().transientWarning(tr("communication_qeCloudNotResponding"));
}

}  // namespace

XDPickerItemReport::XDPickerItemReport(Ptr<XLogicReport> report, double width, Ptr<const Host> host)
    : ContentCard({.maxWidth = width,
                   .maxHeight = closedHeight,
                   .style = styles::grayCard,
                   .styleWarning = styles::grayCardWarning}),
      report_(std::move(report)),
      host_(std::move(host)) {}

void XDPickerItemReport::refreshReportCounts(std::function<void()> done, std::function<void()> failed) {
    // Success and failure both end here. The flag is cleared before the redraw and the callback,
    // so that both find the count finished.
    const auto finish = [this](const std::function<void()>& next) {
        isCounting_ = false;
        unbusy();
        refresh();
        if (isSelected() && state() == State::Rendered) showStyles();
        if (next) next();
    };
    // With clean counts the callback runs before this method returns, so callers can pass their
    // next step without checking first.
    if (!report_->areCountsDirty()) return finish(done);
    isCounting_ = true;
    host_->kind->count({**host_->manager, scope_, host_->archer, [=] { finish(failed); }}, report_,
                       latestChange(), [=] { finish(done); });
    // The count may already have called back, and then finish() has run. Calling busy() regardless
    // would leave the card busy with nothing to end it.
    if (isCounting_) busy();
}

// A face group without shots never changes. A round type without rounds is counted again each time.
std::optional<std::int64_t> XDPickerItemReport::latestChange() const {
    // The face group goes first. One of the two must be set, as the result is dereferenced at
    // once.
    const auto& subject = report_->faceGroupUUID ? report_->faceGroupUUID : report_->roundTypeUUID;
    const auto found = host_->changes.find(*subject);
    if (found != host_->changes.end()) return found->second;
    return report_->faceGroupUUID ? std::optional<std::int64_t>(0) : std::nullopt;
}

CardContent XDPickerItemReport::content() {
    CardContent content = host_->kind->content(*report_);
    content.heading = {
        {report_->name, 16, BoldFontName, report_->isValid() ? "BLACK" : ui::Color("RED_MEDIUM")}};
    content.side = {analysisButton()};
    content.picture = reportButtons();
    return content;
}

void XDPickerItemReport::updateValues() {
    report_->isValid() ? unwarning() : warning();
    ContentCard::updateValues();
}

// On a card that is not selected, a touch on this button selects the card.
CardContent::Part XDPickerItemReport::analysisButton() {
    // The button is drawn at .7 of its size, so the part has to state the scaled side for the
    // layout to fit.
    constexpr double scale = .7, side = XDisplayGraphButton::side * scale;
    const auto& type = report_->getAnalysisType();
    const auto make = [this, &type] {
        const auto button =
            std::make_shared<XDisplayGraphButton>(XDisplayGraphButton::Options{.type = &type});
        button->name = "analysisType";
        button->setSelected(isSelected());
        button->set(ui::Prop::XScale, scale);
        button->set(ui::Prop::YScale, scale);
        ui::onRelease(*button, [this] { isSelected() ? changeAnalysis() : myPicker()->selectItem(*this); });
        return button;
    };
    // The id holds both things the button depends on, the type and the selection: a type with the
    // id "a" gives "a+" on a selected card and "a" on others.
    return {std::string(type.id) + (isSelected() ? "+" : ""), {side, side}, make};
}

// The buttons keep their room on other cards, so that no lines move.
CardContent::Part XDPickerItemReport::reportButtons() {
    constexpr double edge = 36;
    const bool isLocal = host_->manager->isLocal(), isEnabled = isReportingEnabled();
    const auto make = [=, this]() -> ui::NodeRef {
        const auto group = std::make_shared<XD>();
        // With a manager that is not local, the resync button is at 0, the report button at 36,
        // and the time ends at 72 below them. With a local one, the report button is alone at 0.
        double x = 0;
        if (!isLocal) {
            group
                ->appendItem<XDTextTimeSince>({.prefix = tr("updated"),
                                               .label = {.x = 2 * edge,
                                                         .y = edge,
                                                         .fontSize = 9,
                                                         .align = ui::Align::Right,
                                                         .scalingToWidthX = 2 * edge}})
                ->updateTime(report_->countsUpdateTime());
            if (isSelected())
                group->appendItem(XDButton::getButton("CLOUDRESYNC",
                                                      [this] {
                                                          notices().playSound("click");
                                                          // Without this, clean counts would make
                                                          // refreshReportCounts() return without asking for
                                                          // new ones.
                                                          report_->setCountsDirty();
                                                          refreshReportCounts({}, sayNoAnswer);
                                                      },
                                                      {.size = edge}),
                                  {.x = x});
            x += edge;
        }
        if (!isSelected()) return group;
        const auto button = XDButton::getButton("ANALYSIS", [this] { showReport(); }, {.size = edge});
        if (!isEnabled) button->set(ui::Prop::Alpha, .5);
        group->appendItem(button, {.x = x});
        return group;
    };
    // The id changes with what is drawn. A selected card that can be opened and was updated at 500
    // has "on500" if the manager is not local, and "on" if it is; a card that is not selected has
    // "500" or an empty id.
    std::string id = isSelected() ? (isEnabled ? "on" : "off") : "";
    if (!isLocal) id += std::to_string(report_->countsUpdateTime().value_or(0));
    return {id, isLocal ? ui::Size{edge, edge} : ui::Size{2 * edge, edge + 11}, make};
}

bool XDPickerItemReport::isReportingEnabled() const {
    // A report that has not been counted yet still passes, since hasNothing() needs a finished
    // count.
    return report_->isValid() && !host_->kind->hasNothing(*report_);
}

void XDPickerItemReport::_assertionsForSelected() {
    updateValues();
    const bool isOfAll = !report_->fetchSelectedRoundOrEndSetDisplayString();
    // Copies the host's function into the action and binds it to this card.
    const auto action = [this](auto what) { return ReleaseAction([this, what] { what(*this); }); };
    std::map<std::string, ReleaseAction> actions{{"MOVE_UP", action(host_->moveUp)},
                                                 {"MOVE_DOWN", action(host_->moveDown)},
                                                 {"DELETE", [this] { askToDelete(); }}};
    // A report about a single round or end set cannot be renamed, and one about a round type has
    // no options to configure.
    if (isOfAll) actions["EDIT"] = [this] { rename(); };
    if (report_->faceGroupUUID) actions["CONFIGURE"] = [this] { configure(); };
    tray_ = selectionGroup().appendItem<XDisplayActionTray>(
        {.name = host_->kind->tray, .rowWidth = maxWidth(), .actions = std::move(actions)});
    showStyles();
}

void XDPickerItemReport::_deassertionsForSelected() {
    if (isSelected()) return;  // the card has only left the view
    setFooter(0);
    updateValues();
}

void XDPickerItemReport::openTray() {
    // The card does not own the tray, so it may be gone by now, and then nothing opens.
    if (const auto tray = tray_.lock()) tray->open();
}

void XDPickerItemReport::showStyles() {
    // The rows are built once here just to measure them, and again by the callback when the footer
    // is made. The footer is 6 higher than the rows.
    if (report_->statistics()) setFooter(styleRows()->measure().h + 6, [this] { return styleRows(); });
}

Ptr<XDLayoutVertical> XDPickerItemReport::styleRows() {
    constexpr double inset = 7;
    const auto rows = std::make_shared<XDLayoutVertical>(
        XDLayoutVertical::Options{.box = {.padLeft = inset},
                                  .maxWidth = maxWidth(),
                                  .yItemGap = 4,
                                  .alignmentHorizontally = XDLayoutVertical::justifyLeft});
    rows->appendItem<XDText>({.text = tr("scoringStyles"), .font = BoldFontName});
    const auto& byStyles = report_->statistics()->byStyles;
    for (const auto& [uuid, values] : byStyles) {
        const auto style = XLogicScoringStyle::fetchScoringStyleIfExists(uuid);
        // The statistics can name a style that is no longer found; it gets no row.
        if (!style) continue;
        // Offered from two styles on. With one, the report's own button already shows the same
        // results.
        const auto showGraph = [this, uuid] { showGraphOf(uuid); };
        rows->appendItem<XDReportScoringStyle>(
            {.maxWidth = maxWidth() - 2 * inset,
             .scoringStyle = style,
             .styleValues = &values,
             .showRounds = [this, uuid] { showRoundsOf(uuid); },
             .showGraph = byStyles.size() > 1 ? std::function<void()>(showGraph) : nullptr});
    }
    return rows;
}

void XDPickerItemReport::showReport() {
    // Checked before isReportingEnabled(), which also fails for an invalid report and would lead
    // to the message about missing data. The tray is opened because the report can be changed or
    // deleted there.
    if (!report_->isValid()) {
        refuse(tr("xdCardReportTwo_invalidReport"));
        return openTray();
    }
    if (!isReportingEnabled()) return refuse(tr("newAnalysis_noDataAvailable"));
    if (report_->roundTypeUUID) {
        // A round type's results open without waiting for the count. The empty showOnly() lifts
        // the limit to one style that showGraphOf() may have left on the report.
        refreshReportCounts();
        report_->showOnly({});
        return showResults();
    }
    // Results about shots open only after the count succeeds. The callback holds the busy
    // indicator, so it lasts as long as the callback is kept.
    refreshReportCounts([this, indicator = sys::busy()] { showResults(); }, sayNoAnswer);
}

void XDPickerItemReport::showResults() {
    notices().playSound("openOverlayScene");
    nav().overlay(nav().showing(),
                  route::SceneAnalysisResults{
                      .archerUUID = host_->archer, .reportItem = report_, .reportMgr = host_->manager});
}

void XDPickerItemReport::showGraphOf(const Uuid& scoringStyle) {
    refreshReportCounts();
    report_->showOnly(scoringStyle);
    showResults();
}

void XDPickerItemReport::showRoundsOf(const Uuid& scoringStyle) {
    notices().playSound("click");
    nav().go(route::SceneAnalysisRoundTypeDetails{
        .archer = host_->archer, .report = report_, .scoringStyle = scoringStyle, .manager = host_->manager});
}

void XDPickerItemReport::changeAnalysis() {
    const auto take = [this](const reports::AnalysisType& type) {
        report_->setAnalysisType(type);
        report_->clearServerState();
        // Even if the counts are not dirty, this redraws the card, which then shows the button of
        // the new type.
        refreshReportCounts();
    };
    nav().popup<XDisplayBlockingDialogAnalysisPicker>(
        scope_,
        {.currentAnalysis = &report_->getAnalysisType(), .reportMgr = host_->manager, .chosen = take});
}

void XDPickerItemReport::configure() {
    // Options need counted shots: a report without counts, or with a total of 0, is refused.
    if (!report_->counts() || report_->counts()->maxShots.totalShots == 0)
        return refuse(tr("newAnalysis_optionsUnavilable"), 3000);
    const bool isLocal = host_->manager->isLocal();
    const auto count = [this, isLocal](std::function<void()> done, std::function<void()> failed) {
        // A local count leaves the options usable and can be replaced by the next one.
        if (isLocal) return countAnew(std::move(done), std::move(failed));
        const Hold indicator = sys::busy();  // the options must not change while the shots are counted
        // Both callbacks hold the indicator, so it stays until neither is needed, however the
        // count ends.
        refreshReportCounts([done, indicator] { done(); }, [failed, indicator] { failed(); });
    };
    const auto closed = [this] {
        // Drops a count that is still running for the dialog. If that leaves the counts dirty, the
        // next line starts a count that belongs to the card and shows it as busy.
        recount_.clear();
        refreshReportCounts();
    };
    nav().popup<XDisplayBlockingDialogAnalysisReportOptions>(
        scope_, {.archer = host_->archer,
                 .report = report_,
                 .isLocal = isLocal,
                 .doesSupportSampleData = isLocal && hasSampleData(),
                 .fetchNewCounts = count,
                 .closed = closed});
}

// The archer can go on choosing: a count that is still on its way with earlier options is dropped.
void XDPickerItemReport::countAnew(std::function<void()> done, std::function<void()> failed) {
    recount_.clear();
    report_->setCountsDirty();  // it may just have ended
    // Belongs to recount_ and not to scope_, so clearing recount_ drops this count without
    // touching the card's dialogs or other counts. isCounting_ stays as it is, and the card is not
    // shown as busy.
    host_->kind->count({**host_->manager, recount_, host_->archer, std::move(failed)}, report_,
                       latestChange(), std::move(done));
}

void XDPickerItemReport::rename() {
    const auto store = [this](const std::string& name) {
        report_->name = name;
        report_->save();
        // The heading is taken from the report's name, so the card has to be redrawn.
        refresh();
    };
    utilsEdit::editName(scope_, {.value = report_->name,
                                 .title = tr("sceneAnalysisTwo_enterReportName"),
                                 .callback = store,
                                 .emptyKey = "pleaseEnterAValue"});
}

void XDPickerItemReport::askToDelete() {
    // The host removes the card from the picker, so nothing may use the card after this call.
    confirm(scope_, tr("deleteReport", report_->name), [this] { host_->erase(*this); });
}
