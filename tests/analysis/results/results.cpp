/*
 * Checks the screen that shows the result of an analysis, and the legend beside it. A manager that
 * holds its answer back lets a test look at the screen while it waits, then answer, fail or leave
 * first. Closing and reopening uses the same report object, so the number of requests tells
 * whether an answer was kept in it. The legend is shown by itself and judged by the texts it
 * writes.
 */
#include <gmock/gmock.h>

#include "analysis/results/SceneAnalysisResults.h"
#include "analysis/results/XDisplayAnalysisLegend.h"
#include "data/constants/databaseConstants.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/targets/XLogicFaceGroup.h"
#include "reports/XLogicReportMgrLocal.h"
#include "support/OnScreen.h"
#include "support/samples/madeUpDigest.h"
#include "support/samples/season.h"

namespace {

using namespace reports;
using testing::Contains, testing::IsSupersetOf, testing::Not;

// Answers when the test wants it to.
struct SlowManager final : ReportManager {
    // Empty until the screen asks. A later request replaces the one held here, so a test answers
    // the latest, and must have opened the screen before it does.
    std::optional<Answer<Ptr<const ReportDigest>>> waiting;
    int asked = 0;

    // The manager passes for one of the cloud, whose answers take time.
    bool isLocal() const override { return false; }
    // This and the other empty overrides never answer, so a test that needed one of them would
    // wait in vain.
    void fetchFaceGroupCounts(const Uuid&, Answer<FaceGroupCounts>) override {}
    void fetchRoundTypeCounts(const Uuid&, Answer<RoundTypeCounts>) override {}
    void fetchReportRoundTypeCounts(const Uuid&, const XLogicReport&, Answer<RoundTypeStatistics>) override {}
    void updateReportCounts(const Uuid&, const XLogicReport&,
                            Answer<ReportCounts, std::optional<ConstraintSpace>>) override {}
    void fetchShotData(const Uuid&, const XLogicReport&, Answer<Ptr<const ReportShots>>) override {}
    void fetchReportDigest(const Uuid&, const XLogicReport&,
                           Answer<Ptr<const ReportDigest>> answer) override {
        waiting = std::move(answer);
        ++asked;
    }
    void fetchRoundDetails(const Uuid&, Answer<Ptr<XLogicRound>>) override {}
};

struct AnalysisResults : testing::Test, OnScreen {
    void open(const char* analysis, Ptr<ReportManager> manager) {
        report->setAnalysisType(*findAnalysisType(analysis));
        reopen(manager);
    }
    // Lays the results over whatever is showing, with the report as it stands. A digest it got
    // earlier is therefore still there, which open() shares except that it sets the analysis
    // first.
    void reopen(Ptr<ReportManager> manager) {
        nav().overlay(nav().showing(), route::SceneAnalysisResults{
                                           .archerUUID = archer, .reportItem = report, .reportMgr = manager});
        advance(100);
    }

    const Uuid archer = db().currentUserUUID;
    const Ptr<XLogicReport> report = XLogicReport::about(
        *XLogicFaceGroup::fetchFaceGroup(databaseConstants::faceGroupFitaUUID), archer, "Season");
    Scope scope;
    const Ptr<SlowManager> slow = std::make_shared<SlowManager>();
};

TEST_F(AnalysisResults, WaitOnlyUntilAnAnswerOrAFailure) {
    open("shotScoreVsEnd", slow);
    EXPECT_TRUE(where().isBusy);
    slow->waiting->failed();
    advance(100);
    EXPECT_FALSE(where().isBusy);
    EXPECT_TRUE(shows(tr("newAnalysis_resultFailed")));

    // A failure leaves nothing in the report, so reopening asks again. That makes two requests;
    // the third opening adds none.
    back();
    reopen(slow);
    slow->waiting->ok(madeUpDigest(3, false, "End #"));
    advance(100);
    EXPECT_FALSE(where().isBusy);
    EXPECT_TRUE(shows("End #3 (40)"));

    back();
    reopen(slow);
    EXPECT_TRUE(shows("End #3 (40)"));
    EXPECT_EQ(slow->asked, 2);  // the report knows its bars now
}

TEST_F(AnalysisResults, TellHowLongABarByTimeIs) {
    open("shotScoreVsTime", slow);
    // The digest is copied so that its period can be set before it is handed over as const.
    const auto digest = std::make_shared<ReportDigest>(*madeUpDigest(3, false, "Jun "));
    digest->periodKey = "graph_barIsWeek";
    slow->waiting->ok(digest);
    advance(100);
    EXPECT_THAT(texts(), Contains(testing::HasSubstr("changes over time. Each bar is one week.")));
}

TEST_F(AnalysisResults, MayBeLeftBeforeTheAnswer) {
    open("shotScoreVsEnd", slow);
    // Suspending and resuming while the answer is outstanding must not keep the screen from being
    // left.
    suspend();
    resume();
    advance(100);
    key("back");
    advance(100);
    EXPECT_EQ(where().overlay, "");
    EXPECT_FALSE(where().isBusy);
    // The late answer must do no harm and is not kept in the report either, as the second request
    // after reopening shows.
    slow->waiting->ok(madeUpDigest(3, false, "End #"));  // the screen that asked is gone
    reopen(slow);
    EXPECT_EQ(slow->asked, 2);
}

TEST_F(AnalysisResults, RefuseWhatOnlyTheCloudComputes) {
    // The local manager can't compute this analysis, so the screen has to say so at once and not
    // wait.
    open("shotScoreVsTiller", std::make_shared<XLogicReportMgrLocal>());
    EXPECT_TRUE(shows(tr("newAnalysis_reportForCloudUsersOnly")));
    EXPECT_FALSE(where().isBusy);
}

// The database has no shots here, and graphs and face plots alike must say so.
TEST_F(AnalysisResults, SayThatNothingWasShot) {
    const auto local = std::make_shared<XLogicReportMgrLocal>();
    for (const char* analysis : {"shotScoreVsTime", "shotFacePlot", "shotByEndFacePlot"}) {
        open(analysis, local);
        EXPECT_TRUE(shows(tr("xdAnalysisGraphicNoData"))) << analysis;
        back();
    }
}

struct AnalysisLegend : AnalysisResults {
    // The second series has 56 shots, a number to look for when checking whether both series are
    // listed. The texts are read before the legend is removed, and it is removed so that the next
    // call finds no others.
    std::vector<std::string> legendOf(const Ptr<XLogicReport>& of, int count = 1234,
                                      const char* fullKey = "utilsAnalysisNewestOnly") {
        const auto legend = show<XDisplayAnalysisLegend>({.maxWidth = 320,
                                                          .reportItem = of,
                                                          .shotCounts = std::array{count, 56},
                                                          .shotStyles = std::array<ShotStyle, 2>{},
                                                          .fullKey = fullKey});
        const auto written = texts();
        legend->remove();
        return written;
    }
};

TEST_F(AnalysisLegend, TellsWhatIsComparedAndLetIn) {
    const Season season;
    // The answer comes before this statement ends, and the lines below rely on that. Counts and
    // constraint space are set as the app would have them, because the legend tells from them what
    // is let in.
    XLogicReportMgrLocal().updateReportCounts(archer, *report,
                                              {scope, {.ok = [&](const auto& counts, const auto& space) {
                                                   report->setCounts(counts, 1);
                                                   report->setConstraintSpace(space);
                                               }}});
    EXPECT_THAT(legendOf(report), IsSupersetOf(std::vector<std::string>{
                                      "1,234", tr("noLimits"), tr("newAnalysis_equipConfigsIncluded"),
                                      tr("newAnalysis_distancesIncluded")}));
    EXPECT_THAT(legendOf(report), Not(Contains("56")));
    const std::string newestOnly = tr("utilsAnalysisNewestOnly", "20,000");
    EXPECT_THAT(legendOf(report), Not(Contains(newestOnly)));
    // The notice depends on the count: 1,234 shots are too few for it, mostShotsInSeries is
    // enough. Without a key it is left out even then.
    EXPECT_THAT(legendOf(report, mostShotsInSeries), Contains(newestOnly));
    EXPECT_THAT(legendOf(report, mostShotsInSeries, nullptr), Not(Contains(newestOnly)));

    report->selectComparison(Comparison::EQUIPCONFIG);
    // The later bound is given first: 86,400 * 365 seconds is the first day of 1971, and 0 that of
    // 1970. The legend must still write the earlier date first.
    report->setLimitData({"dateRange", 86'400 * 365, 0});
    const auto compared = legendOf(report);
    EXPECT_THAT(compared,
                IsSupersetOf(std::vector<std::string>{
                    season.before->getDisplayString(), season.after->getDisplayString(), std::string("56"),
                    tr("appConstantsScopeDateRange"), std::string("Thu Jan 01, 1970")}));
    EXPECT_LT(std::ranges::find(compared, "Thu Jan 01, 1970"),
              std::ranges::find(compared, "Fri Jan 01, 1971"));
    // Setups that are compared are named as series, so the line about included setups goes.
    EXPECT_THAT(compared, Not(Contains(tr("newAnalysis_equipConfigsIncluded"))));
}

TEST_F(AnalysisLegend, OfRoundsHasNoFilters) {
    // A report about a round type has no filter by distance, so its legend must not mention one.
    const auto rounds = XLogicReport::about(*XLogicRoundType::findRoundTypeGivenName("Vegas 300"), archer);
    EXPECT_THAT(legendOf(rounds), Not(Contains(tr("newAnalysis_distancesIncluded"))));
}

}  // namespace
