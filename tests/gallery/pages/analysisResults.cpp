/*
 * Pictures the results screen for analyses of a sample season, of no shots at all, and of digests
 * like those of the cloud service. A SeasonReport holds a report with its local manager:
 * countShots() stores the counts in the report and open() shows it in an overlay. A page that
 * needs shots creates the Season first. Pages with several analyses hide each overlay before the
 * next one opens.
 */
#include "analysis/results/SceneAnalysisResults.h"
#include "data/constants/databaseConstants.h"
#include "data/sync/utilsCloudState.h"
#include "gallery/Sheet.h"
#include "model/targets/XLogicFaceGroup.h"
#include "reports/XLogicReport.h"
#include "reports/XLogicReportMgrLocal.h"
#include "reports/cloud/XLogicReportMgrCloud.h"
#include "support/samples/manyShots.h"
#include "support/samples/season.h"
#include "support/serviceDigest.h"

namespace {

struct SeasonReport {
    explicit SeasonReport(std::string_view analysis) {
        // The id must be that of a known analysis, as the result is dereferenced at once.
        report->setAnalysisType(*reports::findAnalysisType(analysis));
        report->save();
    }

    void countShots() {
        // showSeason() goes on as soon as this returns, so it counts on the answer arriving within
        // the call.
        Scope scope;
        mgr->updateReportCounts(archer, *report, {scope, {.ok = [&](const auto& counts, const auto& space) {
                                                      report->setCounts(counts, 1);
                                                      // Without a new space the report keeps the one it
                                                      // has.
                                                      if (space) report->setConstraintSpace(space);
                                                  }}});
    }
    void open(Sheet& sheet, const Ptr<reports::ReportManager>& other = nullptr) {
        nav().overlay(nav().showing(),
                      route::SceneAnalysisResults{
                          .archerUUID = archer, .reportItem = report, .reportMgr = other ? other : mgr});
        // Gives the overlay time to open before a picture is taken.
        sheet.advance(1500);
    }

    // Must stay above `report`: members are initialized in the order of their declaration, and the
    // report is made for this archer.
    const Uuid archer = db().currentUserUUID;
    const Ptr<XLogicReport> report = XLogicReport::about(
        *XLogicFaceGroup::fetchFaceGroup(databaseConstants::faceGroupFitaUUID), archer, "Season");
    const Ptr<XLogicReportMgrLocal> mgr = std::make_shared<XLogicReportMgrLocal>();
};

using Comparison = XLogicReport::Comparison;

constexpr double wholePage = 1500;

void showSeason(Sheet& sheet, std::string_view analysis, Comparison comparison = Comparison::NONE) {
    const Season season;
    SeasonReport shown(analysis);
    shown.countShots();
    shown.report->selectComparison(comparison);
    if (comparison == Comparison::CHANGE_BEFORE_AFTER)
        shown.report->setComparisonChangeBeforeAfter({season.change, 200, 200});
    // Counts again because the first count could not take account of the comparison chosen since.
    shown.countShots();
    shown.open(sheet);
}

const Page resultScores("resultsScores", [](Sheet& sheet) {
    const Season season;
    for (const char* analysis :
         {"shotScoreVsEnd", "shotScoreVsArrowNumber", "shotScoreVsSpotNumber", "shotScoreVsDistance",
          "percentByShotScore", "shotScoreVsTime", "roundScoreByTime"}) {
        // The temporary is gone after this statement, but the route holds shared pointers to its
        // report and manager, so the overlay can go on using them.
        SeasonReport(analysis).open(sheet);
        sheet.snap(analysis);
        nav().hideOverlay();
        sheet.advance(600);
    }
});
// This page and the others that go through showSeason() call no snap(), so Sheet::finish() takes
// their one picture after a further second.
const Page resultBars(
    "resultsBars", [](Sheet& sheet) { showSeason(sheet, "shotScoreVsEnd"); }, wholePage);
const Page resultOfSetups(
    "resultsTwoSetups",
    [](Sheet& sheet) { showSeason(sheet, "shotScoreVsArrowNumber", Comparison::EQUIPCONFIG); }, wholePage);
const Page resultOfChange(
    "resultsChange", [](Sheet& sheet) { showSeason(sheet, "shotFacePlot", Comparison::CHANGE_BEFORE_AFTER); },
    wholePage);
const Page resultByArrow("resultsByArrow", [](Sheet& sheet) {
    showSeason(sheet, "shotByArrowNumberFacePlot", Comparison::PRACTICE_VS_COMPETITION);
});
const Page resultByEnd("resultsByEndOnFace", [](Sheet& sheet) { showSeason(sheet, "shotByEndFacePlot"); });
// No Season is created here, so the analyses find no shots.
const Page resultOfNothing("resultsEmpty", [](Sheet& sheet) {
    for (const char* analysis : {"shotScoreVsEnd", "shotFacePlot"}) {
        SeasonReport(analysis).open(sheet);
        sheet.snap(analysis);
        nav().hideOverlay();
        sheet.advance(600);
    }
});
const Page resultOfNewest(
    "resultsOfTooMany",
    [](Sheet& sheet) {
        const Season season;
        // A quarter more than a series may hold, 1250 for a limit of 1000, so that the limit is
        // still passed when shots without a position don't count.
        repeatShots(reports::mostShotsInSeries * 5 / 4);  // some of them have no position
        SeasonReport("shotFacePlot").open(sheet);
    },
    wholePage);
const Page resultRefused("resultsForCloudUsers",
                         [](Sheet& sheet) { SeasonReport("shotScoreVsTiller").open(sheet); });

// The analyses that only the cloud service computes.
const Page resultsOfCloud("resultsOfTheCloud", [](Sheet& sheet) {
    Season().measure();
    // Holds for the whole loop and is set back after it, so that it doesn't outlast this page.
    utilsCloudState::setCloudDeviceState(utilsCloudState::cloudDeviceState_Authoring);
    for (const auto& analysis : reports::analysisTypes()) {
        if (!analysis.needs.isCloudOnly) continue;
        SeasonReport shown(analysis.id);
        shown.report->selectComparison(Comparison::PRACTICE_VS_COMPETITION);
        Scope scope;
        // The page has no service to ask. The local manager therefore fetches the shots, from
        // which a digest is made and put into the report before the overlay opens with the cloud
        // manager.
        shown.mgr->fetchShotData(
            shown.archer, *shown.report,
            {scope, {.ok = [&](const auto& shots) {
                 shown.report->setDigest(
                     std::make_shared<reports::ReportDigest>(serviceDigest::of(analysis, *shots)), false);
             }}});
        shown.open(sheet, std::make_shared<XLogicReportMgrCloud>());
        sheet.snap(std::string(analysis.id));
        nav().hideOverlay();
        sheet.advance(600);
    }
    utilsCloudState::setCloudDeviceState(utilsCloudState::cloudDeviceState_Disconnected);
});

}  // namespace
