/*
 * Tests the report lists of the analysis scene from the stored reports to the texts on the page.
 * The fixture shoots a small season, opens the scene for the current archer, presses buttons by
 * text or name, and reads back names, order and shot counts. A second group puts the list on the
 * page by itself and gives it a report manager whose count updates wait in a queue, so that a test
 * decides when each arrives. Changes to the data reach the list after a delay, hence the calls of
 * advance() before a list is read or opened again.
 */
#include <gmock/gmock.h>

#include "XDCommon/lists/XDPickerVertical.h"
#include "analysis/details/XDPickerItemReportRoundDetails.h"
#include "analysis/lists/XDTabPanelReports.h"
#include "app/routes/analysis.h"
#include "base/time/utilsDate.h"
#include "data/signals.h"
#include "data/sync/utilsCloudState.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/targets/XLogicFaceGroup.h"
#include "model/targets/XLogicScoringStyle.h"
#include "reports/XLogicReportMgrLocal.h"
#include "support/OnScreen.h"
#include "support/samples/season.h"

namespace {

using analysis::faceGroupReports;
using testing::ElementsAre, testing::IsEmpty, testing::SizeIs;

// The expected counts rest on these rounds: 10 ends of 3 arrows twice and 2 ends of 6 make 30 + 30
// + 12 = 72 shots. Just the first two are of the type Vegas 300, hence "Rounds shot: 2".
constexpr SeasonDay shortSeason[] = {{40, "Vegas 300", 10}, {20, "Vegas 300", 10}, {3, nullptr, 2}};

struct ReportLists : testing::Test, OnScreen {
    explicit ReportLists(const StartOptions& options = {}) : OnScreen(options) {}
    // Without arguments this opens the lists; with a round or an end set, the report about that
    // one alone.
    void open(const Ptr<XLogicRound>& round = {}, const Ptr<XLogicSet>& endSet = {}) {
        nav().go(route::SceneAnalysis{.archer = archer(), .round = round, .endSet = endSet});
        settle();
    }
    void openWithReports() {
        for (const char* name : {"A", "B", "C"}) {
            const auto report = XLogicReport::about(*season.rounds.front()->faceGroup, archer(), name);
            // Rising indexes make the list read A, B, C, the order from which the tests on moving
            // start.
            report->setIndex(int(stored().size()) + 1);
        }
        open();
    }
    static Uuid archer() { return db().currentUserUUID; }
    static std::vector<Ptr<XLogicReport>> stored() {
        return XLogicReport::fetchAllFaceGroupReportsForArcher(archer());
    }
    static std::vector<std::string> names() {
        std::vector<std::string> names;
        for (const auto& report : stored()) names.push_back(report->name);
        return names;
    }

    // Base classes are constructed before members, so the screen is up when the season is shot.
    const Season season{shortSeason};
};
// The same season and helpers, but started with services, for what depends on an account.
struct ReportListsBesideACloud : ReportLists {
    ReportListsBesideACloud() : ReportLists({.services = allServices}) {}
};

TEST_F(ReportLists, AnArcherWithoutReportsIsOfferedTheFirstOnes) {
    open();
    press(tr("newAnalysis_createInitialReports"));
    ASSERT_THAT(stored(), SizeIs(1));
    EXPECT_FALSE(shows(tr("newAnalysis_createInitialReports")));
    EXPECT_TRUE(shows("Shots: 72 / 72"));

    press({tr("newAnalysis_viewByRoundType"), tr("newAnalysis_createInitialReports")});
    EXPECT_TRUE(shows("Vegas 300 rounds"));
    EXPECT_TRUE(shows("Rounds shot: 2"));
}

TEST_F(ReportLists, ANewReportComesFirstAndIsNamed) {
    openWithReports();
    press({"#PLUS", "OK"});
    EXPECT_TRUE(shows(tr("pleaseMakeAChoice"))) << "nothing was chosen";
    // The first OK confirms the choice, the second the name as it was proposed.
    press({season.rounds.front()->faceGroup->getDisplayString(), "OK", "OK"});
    EXPECT_THAT(stored(), SizeIs(4));
    EXPECT_EQ(names().front(), tr("faces", season.rounds.front()->faceGroup->getDisplayString()));
}

TEST_F(ReportLists, ANewReportCanBeAboutARoundType) {
    open();
    press({tr("newAnalysis_viewByRoundType"), "#PLUS", "OK"});
    EXPECT_TRUE(shows(tr("pleaseMakeAChoice")));
    press({"Vegas 300", "OK", "OK"});
    EXPECT_TRUE(shows("Vegas 300 rounds") && shows("Rounds shot: 2"));
}

TEST_F(ReportLists, RoundsOfOneTypeAreToldApartByTheirScoringStyle) {
    const auto styles = season.rounds.front()->faceGroup->scoringStyles;
    const auto other = std::ranges::find_if(
        styles, [&](const auto& style) { return style != season.rounds.front()->scoringStyle; });
    // Relies on the face group offering at least two scoring styles. The new round has the same
    // type as the season's and differs from it in style alone.
    const auto round = shooting::newRound("Vegas 300", {.scoringStyleUUID = (*other)->uuid});
    for (int end = 1; end <= 10; ++end) shooting::shoot(*round, "9 9 9");
    open();
    press({tr("newAnalysis_viewByRoundType"), tr("newAnalysis_createInitialReports")});
    // Several buttons are called #ANALYSIS, so a press by name could meet the wrong one. The first
    // below this heading is taken by its position instead.
    const double top = find("Scoring styles")->y;
    // Kept in a variable because graph points into it.
    const auto all = controls();
    const auto graph = std::ranges::find_if(
        all, [&](const test::Control& each) { return each.name == "#ANALYSIS" && each.at.y > top; });
    ASSERT_NE(graph, all.end());
    tapAt({graph->at.x + 5, graph->at.y + 5});
    settle();
    EXPECT_EQ(nav().currentOverlay(), "sceneAnalysisResults");
}

TEST_F(ReportLists, WhereMatchesAreListedOneReadsWhichAreMissing) {
    const auto bySets = shooting::newRound("WA Recurve Elimination @18M");
    const auto byTotal = shooting::newRound("WA Individual Compound Elimination @18");
    // Both matches get the same five ends, so the difference in the note comes from the way they
    // are scored.
    for (const auto& match : {bySets, byTotal})
        for (int end = 1; end <= 5; ++end) shooting::shoot(*match, "9 9 9");
    open();
    press({tr("newAnalysis_viewByRoundType"), tr("newAnalysis_createInitialReports")});
    for (const auto& [type, areSomeMissing] : {std::pair(bySets->roundType, true),
                                               {byTotal->roundType, false},
                                               {season.rounds.front()->roundType, false}}) {
        press({tr("newAnalysis_roundsOf", type->getDisplayString()), "#LISTING"});
        EXPECT_EQ(shows(tr("newAnalysis_withoutDecidedMatches")), areSomeMissing);
        // Returns to the list, where the next type has to be found.
        back();
    }
}

TEST_F(ReportLists, ShowAReportThatComesFromAnotherDevice) {
    openWithReports();
    const auto report = XLogicReport::about(*season.rounds.front()->faceGroup, archer(), "Spring");
    report->setIndex(4);
    // Storing the report does not tell the list; this notice does. The list takes it up after a
    // while and not at once, so "Spring" is missing right after it and there within 3 s.
    recordChanged({RowAction::Insert, report->table(), report->uuid});
    EXPECT_FALSE(shows("Spring"));
    advance(3000);
    EXPECT_TRUE(shows("Spring"));
}

TEST_F(ReportLists, KeepTheOrderThatTheArcherGives) {
    openWithReports();
    // B goes from the second place to the first. The next #MOVE_UP finds it at the top, gives the
    // sound of a refused move and leaves the order alone.
    press({"B", "#TRAY", "#MOVE_UP"});
    EXPECT_THAT(names(), ElementsAre("B", "A", "C"));
    press("#MOVE_UP");
    EXPECT_EQ(sounds().back(), "badMove");
    press("#DELETE");
    answer("No");
    EXPECT_THAT(stored(), SizeIs(3));
    press("#TRAY");
    press("#DELETE");
    answer("Yes");
    settle();
    EXPECT_THAT(names(), ElementsAre("A", "C"));
    // The indexes close up after a deletion: with B gone from the first place, A and C become 1
    // and 2, without a gap.
    EXPECT_EQ(stored().front()->index, 1);
    EXPECT_EQ(stored().back()->index, 2);
}

TEST_F(ReportLists, ARoundOrEndSetGetsOneReportOfItsOwnAtATime) {
    open(season.rounds.front());
    EXPECT_TRUE(shows("Shots: 30 / 30"));
    open(season.rounds.at(1));
    // The report about the second round has replaced the one about the first, so one name is left.
    EXPECT_THAT(names(), ElementsAre(tr("appConstantsScopeSelectedRound")));
    open({}, season.rounds.back()->endSets().front());
    EXPECT_THAT(stored(), SizeIs(2)) << "that of the round stays";
    EXPECT_TRUE(shows("Shots: 12 / 12"));
}

TEST_F(ReportLists, CountAgainWhatWasShotSince) {
    openWithReports();
    EXPECT_TRUE(shows("Shots: 72 / 72"));
    // Six more shots turn 72 into 78, which the list must count when it is opened again.
    shooting::place(*season.rounds.back()->endSets().front()->addEnd(), 6);
    advance(1000);
    open();
    EXPECT_TRUE(shows("Shots: 78 / 78"));
}

TEST_F(ReportLists, LeaveOutADistanceThatIsNewBesideAChoiceOfThem) {
    openWithReports();
    // Names every distance known so far as an explicit choice. Nothing is left out yet, so the
    // count stays at 72 of 72.
    Json chosen = Json::array();
    for (const auto& distance : stored().front()->availableItems(reports::Dimension::Distance))
        chosen.push_back(distance.uuid.text());
    // json() makes SQLite store the bound text as an array; without it the option would be one
    // string.
    db().run("UPDATE report SET options=json_set(options, '$.DISTANCES_INCLUDED', json(:chosen))",
             {{"chosen", chosen.dump()}});
    // The statement goes past the objects in memory, so they are dropped and read again with the
    // new option.
    db().uncacheAll();
    open();
    EXPECT_TRUE(shows("Shots: 72 / 72"));
    // Its distance is not among the chosen ones, so its 6 shots raise the total to 78 but not the
    // included 72.
    shooting::shoot(*shooting::newRound("FITA 720"), "9 9 9 9 9 9");
    advance(1000);
    open();
    EXPECT_TRUE(shows("Shots: 72 / 78"));
    EXPECT_TRUE(shows("#btns2/edit/distance.png"));
}

TEST_F(ReportLists, ARoundOfAReportOpensItsSummaryAndItsOwnReport) {
    open();
    press({tr("newAnalysis_viewByRoundType"), tr("newAnalysis_createInitialReports"), "#LISTING"});
    // The listing names a round by its day, so the same pattern is needed here to find its row.
    const std::string day = utilsDate::formatted(season.rounds.front()->minDate, utilsDate::dayPattern);
    press({day, "#TRAY", "#SUMMARY"});
    EXPECT_EQ(nav().currentOverlay(), "overlayRoundSummary");
    key("back");
    settle();
    press({"#TRAY", "#ANALYSIS"});
    EXPECT_EQ(nav().currentScene(), "sceneAnalysis");
    EXPECT_TRUE(shows("Shots: 30 / 30"));
    key("back");
    settle();
    // The way back from the round's own report leads to the listing it was opened from, not to the
    // start of the analysis.
    EXPECT_EQ(nav().currentScene(), "sceneAnalysisRoundTypeDetails");
}

TEST_F(ReportLists, OutliveASuspendAndADoubleTap) {
    openWithReports();
    press("B");
    // A double tap must open one overlay; with two, the single back key below would leave one
    // lying over the list.
    press("#ANALYSIS", 2);
    EXPECT_EQ(nav().currentOverlay(), "sceneAnalysisResults");
    pause();
    key("back");
    settle();
    press({"#TRAY", "#EDIT"});
    // The suspends come at different depths: over the results, in the open editor, in the list and
    // in the listing. After each one the test goes on from where it was.
    pause();
    press("OK");
    press({"#TRAY", "#MOVE_UP"});
    EXPECT_THAT(names(), ElementsAre("B", "A", "C"));
    press({"#analysisType", reports::findAnalysisType("percentByShotScore")->name(), "OK"});
    EXPECT_TRUE(shows(reports::findAnalysisType("percentByShotScore")->buttonText()));
    pause();
    press({tr("newAnalysis_viewByRoundType"), tr("newAnalysis_createInitialReports"), "#LISTING"});
    pause();
    key("back");
    settle();
    EXPECT_TRUE(shows("Rounds shot: 2"));
}

TEST_F(ReportLists, AReportMovesOnWithEachQuickClick) {
    openWithReports();
    press({"A", "#TRAY"});
    // The button's place is read once, so the second tap comes 150 ms later at the same point,
    // while the list may still be moving. Both must count: A B C, then B A C, then B C A.
    const ui::Rect down = find("#MOVE_DOWN").value();
    for (const double pause : {150., 1000.}) {
        tapAt({down.x + down.w / 2, down.y + down.h / 2});
        advance(pause);
    }
    EXPECT_THAT(names(), ElementsAre("B", "C", "A"));
}

// The device has an account, but still computes its reports itself.
TEST_F(ReportListsBesideACloud, RefuseWhatOnlyTheCloudComputesWhileTheAccountAwaitsItsCode) {
    const auto& endTotals = *reports::findAnalysisType("endScoreVsEnd");
    utilsCloudState::setCloudDeviceState("SYNCHRONIZING");
    // Makes sure of the state that the refusals below depend on.
    ASSERT_EQ(utilsCloudState::standing(), utilsCloudState::Standing::AwaitingCode);
    openWithReports();
    // The refusal comes at two points: here when the type is chosen, and further down when a
    // report that already has it is opened.
    press({"B", "#analysisType", endTotals.name(), "OK"});
    EXPECT_TRUE(shows(tr("cloudAccountOnlyFeature")));
    press("Cancel");

    stored().front()->setAnalysisType(endTotals);  // chosen while this device was synchronised
    press({"A", "#ANALYSIS"});
    EXPECT_TRUE(shows(tr("newAnalysis_reportForCloudUsersOnly")));
}

TEST_F(ReportLists, ARoundTellsOfEndSetsThatThisDeviceDoesNotKnow) {
    reports::RoundTypeStatistics::RoundScore round{.score = 510, .maxScore = 600};
    // Fresh ids match no stored end set, so the row has to make do with the scores given here:
    // twice 255 of 300, together 510 of 600.
    round.endSets = {{utilsUUID::getUUID(), 255, 300}, {utilsUUID::getUUID(), 255, 300}};
    const auto ignore = [](const auto&) {};
    show<XDPickerVertical>(
        {.maxWidth = 320,
         .maxHeight = 300,
         .pickerList = {std::make_shared<XDPickerItemReportRoundDetails>(
             XDPickerItemReportRoundDetails::Options{.roundValues = round,
                                                     .maxWidth = 160,  // the names need two lines
                                                     .onSummaryCallback = ignore,
                                                     .onAnalysisCallback = ignore})}});
    settle();
    EXPECT_THAT(flaws(), IsEmpty());
    EXPECT_TRUE(shows(tr("xlSet_ofSeveral", tr("error_notPresentLocally"), 2)) && shows("255 / 300") &&
                shows("510 / 600"));
}

// A cloud service, or a device with very many shots, that answers when the test wants it to.
struct Remote final : reports::ReportManager {
    template <class... Results>
    using Answer = reports::Answer<Results...>;
    bool isLocal() const override { return isDevice; }
    void fetchFaceGroupCounts(const Uuid& archer, Answer<reports::FaceGroupCounts> answer) override {
        // Counts each question, whether it is answered or fails.
        ++asked;
        isThere ? local.fetchFaceGroupCounts(archer, answer) : answer.failed();
    }
    void updateReportCounts(
        const Uuid& archer, const XLogicReport& report,
        Answer<reports::ReportCounts, std::optional<reports::ConstraintSpace>> answer) override {
        // Copies the archer and the answer but refers to the report, so the report must live until
        // the entry is run. Entries stay in the list after that, so an index always means the same
        // question.
        waiting.push_back([=, this, &report] { local.updateReportCounts(archer, report, answer); });
    }
    // Leaves the question without an answer, as the other empty methods do.
    void fetchRoundTypeCounts(const Uuid&, Answer<reports::RoundTypeCounts>) override {}
    void fetchReportRoundTypeCounts(const Uuid&, const XLogicReport&,
                                    Answer<reports::RoundTypeStatistics>) override {}
    void fetchShotData(const Uuid&, const XLogicReport&, Answer<Ptr<const reports::ReportShots>>) override {}
    void fetchReportDigest(const Uuid&, const XLogicReport&,
                           Answer<Ptr<const reports::ReportDigest>>) override {}
    void fetchRoundDetails(const Uuid&, Answer<Ptr<XLogicRound>>) override {}

    XLogicReportMgrLocal local;
    // isDevice makes the manager pass for local while its counts still have to be released by the
    // test.
    bool isThere = true, isDevice = false;
    int asked = 0;
    std::vector<std::function<void()>> waiting;
};

struct RemoteReports : ReportLists {
    Ptr<XLogicReport> openWithOne() {
        const auto report = XLogicReport::about(*season.rounds.front()->faceGroup, archer(), "A");
        report->setIndex(1);
        // The manager must be handed over before show(), which starts the first question.
        tab->initializeState(archer(), remote);
        tab->show();
        settle();
        return report;
    }

    const Ptr<Remote> remote = std::make_shared<Remote>();
    const Ptr<XDTabPanelReports> tab =
        page->appendItem<XDTabPanelReports>({.maxWidth = 320, .maxHeight = 400, .kind = &faceGroupReports});
};

TEST_F(RemoteReports, AskAgainLessAndLessOftenUntilTheServiceIsThere) {
    remote->isThere = false;
    tab->initializeState(archer(), remote);
    tab->show();
    EXPECT_EQ(remote->asked, 1);
    // The second question comes within 7.1 s. The third is still out at 20.9 s and has come by
    // 21.2 s, which fits waits of about 7 and 14 s.
    advance(7100);
    EXPECT_EQ(remote->asked, 2);
    advance(13'800);
    EXPECT_EQ(remote->asked, 2);
    EXPECT_TRUE(shows(tr("xdCloudStatus_serverUnavailable")));
    remote->isThere = true;
    advance(300);
    EXPECT_TRUE(shows(tr("newAnalysis_createInitialReports")));
    // Once answered, the list stops asking: a minute later the count is still 3.
    advance(60'000);
    EXPECT_EQ(remote->asked, 3);
}

TEST_F(RemoteReports, CountsOfAReportThatWasDeletedMeanwhileAreDropped) {
    const auto report = openWithOne();
    ASSERT_THAT(remote->waiting, SizeIs(1));
    report->erase();
    // The answer now meets an erased report and must not store it again.
    remote->waiting.front()();
    advance(500);
    EXPECT_THAT(stored(), IsEmpty());
}

TEST_F(RemoteReports, OptionsCanBeChosenWhileThisDeviceStillCounts) {
    remote->isDevice = true;
    const auto report = openWithOne();
    ASSERT_THAT(remote->waiting, SizeIs(1));
    remote->waiting[0]();
    // Each of the two options asks for a new count, which makes three questions with the first.
    // Entry 1 belongs to the choice of numbered arrows alone and entry 2 to both, so just the last
    // may clear the dirty mark.
    press({"A", "#TRAY", "#CONFIGURE", "Include", "Only numbered arrows", "Only complete rounds"});
    ASSERT_THAT(remote->waiting, SizeIs(3));
    remote->waiting[1]();
    EXPECT_TRUE(report->areCountsDirty()) << "this answer belongs to the first choice alone";
    remote->waiting[2]();
    EXPECT_FALSE(report->areCountsDirty());
}

}  // namespace
