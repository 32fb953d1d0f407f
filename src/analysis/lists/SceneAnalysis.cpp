/*
 * Lays out two tabs of reports and passes visits, record changes and new reports on to them.
 * open() makes a manager and hands it with the archer to both panels; when a report record
 * changes, the watcher has refresh() do so again. A new report is chosen through the ReportKind of
 * the selected tab, then named, then given to that tab. archer_ and manager_ are set in open(), so
 * it must run before refresh() or doNewReport().
 */
#include "analysis/lists/SceneAnalysis.h"

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/tabs/XDTabBar.h"
#include "analysis/lists/XDTabPanelReports.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "display/dialogs/text/utilsEdit.h"
#include "display/quickTabs/XDQuickTabHolder.h"
#include "platform/press.h"
#include "reports/cloud/XLogicReportMgrCloud.h"

using analysis::ReportKind;

SceneAnalysis::SceneAnalysis()
    : PaperScene({.title = tr("analysis"), .profileCallback = XDProfileButton::DEFAULT}) {
    constexpr double buttonSize = 32, tabsTop = contentTop + buttonSize + 4;
    const auto addReport = [this] { doNewReport(); };
    page->appendItem(XDButton::getButton("PLUS", addReport), {.x = 4, .y = contentTop});
    const auto caption = page->appendItem<XDText>({.text = tr("sceneAnalysisTwo_newReport"),
                                                   .font = BoldFontName,
                                                   .fontSize = 16,
                                                   .scalingToWidthX = width - 52},
                                                  {.x = 42, .y = contentTop + 6});
    ui::onRelease(*caption, addReport, {.keys = ui::Press::Nothing});

    // tabsTop is contentTop + 32 + 4, so both panels begin at contentTop + 68 and reach down to
    // the end of the page.
    const double panelsTop = tabsTop + 32;
    const auto panelOf = [&](const ReportKind& kind) {
        return page->appendItem<XDTabPanelReports>(
            {.maxWidth = width, .maxHeight = height - panelsTop, .kind = &kind}, {.y = panelsTop});
    };
    byFaceGroup_ = panelOf(analysis::faceGroupReports);
    byRoundType_ = panelOf(analysis::roundTypeReports);
    tabBar_ = page->appendItem<XDTabBar>(
        {.maxWidth = width, .uniqueNameForTabBar = "reportTabBar", .tapPanels = {byFaceGroup_, byRoundType_}},
        {.y = tabsTop});
}

void SceneAnalysis::open(const route::SceneAnalysis& route) {
    archer_ = route.archer;
    manager_ = reports::newReportManager();
    header->tellWhose(archer_);
    // The report about a given round or end set goes to the first panel, so its tab is opened
    // whichever tab was selected before.
    if (route.round || route.endSet) tabBar_->selectTab(byFaceGroup_->getId(), true);
    byFaceGroup_->initializeState(archer_, manager_, {route.round, route.endSet});
    byRoundType_->initializeState(archer_, manager_);
    watcher_.emplace(RecordWatcher::Options{
        .concerns = [](const RecordChange& change) { return change.is<XLogicReport>(); },
        .changed = [this](bool) { refresh(); },
        .isBusy = [] { return nav().isPopupOpen(); }});
}

void SceneAnalysis::didShow() {
    scope_.keep(gQuickTabs().hide());
}

void SceneAnalysis::willHide() {
    watcher_.reset();
    byFaceGroup_->suspend();
    byRoundType_->suspend();
}

// Passes no round or end set, unlike open(), so a reload does not request a report about it again.
void SceneAnalysis::refresh() {
    byFaceGroup_->initializeState(archer_, manager_);
    byRoundType_->initializeState(archer_, manager_);
}

void SceneAnalysis::doNewReport() {
    // Asked first, so that the archer does not answer questions about a report that the manager
    // would refuse.
    if (const char* why = manager_->whyNot()) return refuse(tr(why));
    const bool isAboutRounds = tabBar_->getSelectedTabId() == byRoundType_->getId();
    const ReportKind& kind = isAboutRounds ? analysis::roundTypeReports : analysis::faceGroupReports;
    XDTabPanelReports& tab = isAboutRounds ? *byRoundType_ : *byFaceGroup_;
    const auto tell = [] { notices().transientWarning(tr("communication_unableToCommunicateWithDatabase")); };
    kind.chooseNew({*manager_, scope_, archer_, tell},
                   [this, &tab](const Ptr<XLogicReport>& report) { askForName(report, tab); });
}

void SceneAnalysis::askForName(const Ptr<XLogicReport>& report, XDTabPanelReports& tab) {
    // The tab gets the report only here, once it has a name. The reference to the tab outlives
    // this method because the screen holds both panels.
    const auto store = [report, &tab](const std::string& name) {
        report->name = name;
        tab.assertReport(report);
    };
    utilsEdit::editField(scope_, {.value = report->name,
                                  .title = tr("sceneAnalysisTwo_enterReportName"),
                                  .isProposal = true,
                                  .callback = store,
                                  .emptyKey = "pleaseEnterAValue"});
}
