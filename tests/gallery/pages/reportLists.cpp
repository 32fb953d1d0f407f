/*
 * Walks through the list of analysis reports, first with a season of rounds and the reports the
 * app offers to create, then with many reports and a very long name. Season supplies the rounds
 * and must be constructed before the analysis scene opens. The steps depend on the edition,
 * because a coach gets no further than the offer.
 */
#include "analysis/details/SceneAnalysisRoundTypeDetails.h"
#include "app/routes/analysis.h"
#include "base/time/utilsDate.h"
#include "gallery/Sheet.h"
#include "model/targets/XLogicFaceGroup.h"
#include "reports/XLogicReport.h"
#include "support/samples/season.h"

namespace {

void openAnalysis(Sheet& sheet) {
    nav().go(route::SceneAnalysis{.archer = db().currentUserUUID});
    sheet.settle();
}

const Page reportLists("reportLists", [](Sheet& sheet) {
    const Season season;
    openAnalysis(sheet);
    sheet.snap("offer");
    if (edition() == Edition::Coach) return;  // the reports of a coach come from the cloud
    sheet.press(tr("newAnalysis_createInitialReports"));
    sheet.snap("byShot");
    // Goes to the scene again with a round in the route, which narrows the analysis to the first
    // round of the season.
    nav().go(route::SceneAnalysis{.archer = db().currentUserUUID, .round = season.rounds.front()});
    sheet.settle();
    sheet.snap("ofOneRound");
    sheet.press("#TRAY");
    sheet.snap("tray");
    // The view by round type starts with its own offer, so the initial reports are created a
    // second time here.
    sheet.press({tr("newAnalysis_viewByRoundType"), tr("newAnalysis_createInitialReports")});
    sheet.snap("byRound");
    sheet.press("#PLUS");
    sheet.snap("chooseRound");
    sheet.press(tr("cancel"));
    sheet.press("#LISTING");
    sheet.snap("details");
    // The row is found by its formatted day, so the season needs at least eight rounds; at(7)
    // throws otherwise.
    sheet.press(utilsDate::formatted(season.rounds.at(7)->minDate, utilsDate::dayPattern));
    sheet.snap("selectedRound");
});

const Page reportListsOverfull("reportListsOverfull", [](Sheet& sheet) {
    if (edition() == Edition::Coach) return sheet.leaveOut();
    const Season season;
    const auto report =
        XLogicReport::about(*season.rounds.front()->faceGroup, db().currentUserUUID,
                            "Wettkampfbogen mit langen Wurfarmen, Carbonpfeilen & Klickerplus");
    report->setAnalysisType(*reports::findAnalysisType("shotByArrowNumberFacePlot"));
    report->restrict(XLogicReport::Restriction::OnlyCompleteRounds, true);
    report->selectComparison(XLogicReport::Comparison::CHANGE_BEFORE_AFTER);
    report->setComparisonChangeBeforeAfter({season.change, 200, 200});
    // The report with the long name takes index 1 and the loop gives 2 to 19 to the others, 19
    // reports in all.
    report->setIndex(1);
    for (int i = 2; i < 20; ++i)
        XLogicReport::about(*season.rounds.front()->faceGroup, db().currentUserUUID, "Report")->setIndex(i);
    openAnalysis(sheet);
    sheet.press(report->name);
    sheet.snap("longNames");
});

}  // namespace
