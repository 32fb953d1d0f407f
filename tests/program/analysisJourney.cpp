/*
 * Walks through the analysis pages over a sample season of three days. One test opens the analysis
 * from the card of a round and of one distance, the other makes the first reports, narrows,
 * compares and redraws them, and then shoots one more arrow. Both read the "Shots: n / m" line, so
 * the counts depend on the season's data and on the filters that earlier steps have left set.
 */
#include <gmock/gmock.h>

#include "app/Navigation.h"
#include "app/routes/events.h"
#include "app/routes/rounds.h"
#include "base/time/utilsDate.h"
#include "model/scoring/events/XLogicEvent.h"
#include "reports/AnalysisType.h"
#include "reports/limits.h"
#include "support/Journey.h"
#include "support/Scoring.h"
#include "support/samples/season.h"

namespace {

// The days give 30, 72 and 12 shots, 114 in all. The first number is how many days ago it was: a
// limit of 30 days drops the first and leaves 72 + 12 = 84.
constexpr SeasonDay threeDays[] = {{200, "Vegas 300", 10}, {20, "Half Metric I", 12}, {3, nullptr, 2}};

struct AnalysisJourney : Journey {
    AnalysisJourney() : Journey({.window = {390, 844}}) {}

    // The tray must be open already, since the button pressed first is on it. The choices are
    // pressed in order, and the closing OK is added here.
    void choose(const char* tab, std::initializer_list<std::string> choices) {
        press({"#CONFIGURE", tr(tab)});
        for (const std::string& choice : choices) press(choice);
        press("OK");
    }
    void seeResults() {
        press("#ANALYSIS");
        EXPECT_EQ(where().overlay, "sceneAnalysisResults");
        EXPECT_FALSE(shows(tr("xdAnalysisGraphicNoData")));
    }
};

TEST_F(AnalysisJourney, OfOneRoundAndOfOneOfItsDistancesFromTheirCards) {
    const Season season{threeDays};
    const XLogicRound& round = *season.rounds.at(1);
    const Uuid me = db().currentUserUUID;
    nav().go(route::SceneBrowserEvent{.archer = me, .once = {round.event()->uuid, round.uuid}});
    settle();
    press({"#TRAY", "#ANALYSIS"});
    EXPECT_TRUE(shows("Shots: 72 / 72"));
    back();
    press({"Half Metric I", "Ends of 6 at 70", "#TRAY", "#ANALYSIS"});
    EXPECT_TRUE(shows("Shots: 18 / 18"));
    back();
    EXPECT_EQ(where().scene, "sceneBrowserEvent");
}

// Two whole rounds with numbered arrows, with a change of setup between them, and some practice.
TEST_F(AnalysisJourney, FromTheFirstReportsToOneRoundAndBackAfterOneMoreArrow) {
    const Season season{threeDays};
    press({"#ANALYSIS", tr("newAnalysis_createInitialReports")});
    EXPECT_TRUE(shows("Shots: 114 / 114"));
    seeResults();
    back();

    press("#TRAY");
    choose("constrain", {tr("newAnalysis_distancesIncluded"), "#SELECTALLNOT", "70 Meters"});
    EXPECT_TRUE(shows("Shots: 18 / 114"));
    press("#TRAY");
    // Selects all distances again, or the date limit would count only shots at 70 meters.
    choose("constrain", {"#SELECTALL"});
    press("#TRAY");
    choose("limit", {"#" + tr("appConstantsScopeDateRange")});
    EXPECT_TRUE(shows("Shots: 84 / 114")) << "those of the past 30 days";
    press("#TRAY");
    // Lifts the date limit, so that the comparisons draw on the whole season.
    choose("limit", {reports::findLimit("all")->name()});

    press("#TRAY");
    choose("compare", {"Two setups"});
    seeResults();
    back();
    press("#TRAY");
    choose("compare",
           {"Before and after a change", "#DELTA", ": " + season.change->getDisplayString(), "OK"});
    seeResults();
    back();

    press("#analysisType");
    // The list of types is scrolled before the wanted one is pressed.
    wheel({160, 400}, 5000);
    settle();
    press({reports::findAnalysisType("shotByArrowNumberFacePlot")->name(), "OK"});
    seeResults();
    back();

    press({tr("newAnalysis_viewByRoundType"), tr("newAnalysis_createInitialReports"), "#LISTING"});
    press({utilsDate::formatted(season.rounds.at(1)->minDate, utilsDate::dayPattern), "#TRAY", "#SUMMARY"});
    EXPECT_EQ(where().overlay, route::OverlayRoundSummary::name);
    back();

    press("#HOME");
    thumb::openScoring(*this, season.rounds.back());
    press("#PLUS");
    thumb::place(*this, 1, {0, 0});
    press({"#HOME", "#ANALYSIS", tr("newAnalysis_viewByShot")});
    // The arrow just placed joins the 114 of the season.
    EXPECT_TRUE(find("/ 115"));
}

}  // namespace
