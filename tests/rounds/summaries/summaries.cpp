/*
 * Opens the summaries of a round and of its end set as overlay, scene, quick tab and bare panel,
 * and checks what they show for arrows placed on the face and arrows entered on the score card.
 * Tests share a fresh Vegas 300 through round and endSet, add arrows with placeEnds or shoot, then
 * open a summary and read its texts. Several come back to a summary to see which choices and
 * scores have lasted.
 */
#include <gmock/gmock.h>

#include "app/routes/rounds.h"
#include "base/storage/Store.h"
#include "data/constants/roundConstants.h"
#include "display/quickTabs/XDQuickTabHolder.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/changeEntryType.h"
#include "reports/XLogicReportMgrLocal.h"
#include "rounds/summaries/OverlaySummary.h"
#include "rounds/summaries/XDWidgetSummaryRound.h"
#include "support/OnScreen.h"
#include "support/samples/placedShots.h"

using namespace shooting;
using testing::Contains, testing::IsEmpty, testing::IsSupersetOf;

namespace {

struct Summaries : testing::Test, OnScreen {
    void open(std::variant<Ptr<XLogicRound>, Ptr<XLogicSet>> record) {
        nav().overlay(nav().showing(), route::OverlaySummary{.archer = db().currentUserUUID, .of = record});
        advance(100);
    }
    // Scrolls in steps of 100 points until the text is found, at most 40 times, and then 40 points
    // further to bring it in from the edge. The caller still has to check that it was found.
    void scrollTo(const std::string& what) {
        for (int i = 0; i < 40 && !find(what); ++i) drag({4, 400}, {4, 300}, 2000);
        drag({4, 400}, {4, 360}, 2000);
        advance(1000);
    }
    bool takesTouches() {  // no indicator is left over the paper
        const int before = gotThrough;
        tapAt({100, 300});
        return gotThrough > before;
    }

    // Members are initialised in the order they stand, so round has to precede endSet, which reads
    // it.
    const Ptr<XLogicRound> round = newRound("Vegas 300");
    const Ptr<XLogicSet> endSet = round->endSets().front();
};

TEST_F(Summaries, AllOpenOnTheTabChosenLast) {
    placeEnds(*round, 2);
    open(endSet);
    EXPECT_TRUE(find("Set summary") && find("#GROUPS"));
    // Plot is already showing, so pressing it makes no sound, while the change to Metrics makes
    // one.
    press("Plot");
    EXPECT_THAT(sounds(), IsEmpty());
    press("Metrics");
    EXPECT_THAT(sounds(), testing::SizeIs(1));
    EXPECT_THAT(texts(), IsSupersetOf({std::string("Score card"), std::to_string(round->totals.score)}));
    EXPECT_FALSE(find("#GROUPS") || find(endSet->getDisplayString()));

    back();
    EXPECT_TRUE(takesTouches());
    // The round opens on Metrics, though that tab was chosen in the summary of the set.
    open(round);
    EXPECT_TRUE(find("Round summary") && find("Ends of 3 at 20 Yards"));
    EXPECT_EQ(std::ranges::count(texts(), "Score card"), 1);
}

TEST_F(Summaries, ARoundAndItsEndSetEachKeepTheirOwnSwitchForGroups) {
    placeEnds(*round, 10);
    open(endSet);
    press("#GROUPS");
    EXPECT_TRUE(endSet->isClusterAnalysisEnabled());
    EXPECT_FALSE(round->isClusterAnalysisEnabled());
    back();
    open(endSet);
    press("Find shot groups");
    EXPECT_FALSE(endSet->isClusterAnalysisEnabled());
}

TEST_F(Summaries, MissesBelowTheFaceKeepClearOfTheSwitch) {
    const auto practice = newPractice()->endSets().front();
    practice->ends().front()->beginScoring();
    // place takes score, label, distance and angle. 90 points straight down, so the three misses
    // spread out below the face.
    for (int number = 1; const double angle : {65., 90., 115.})
        nock(*practice->ends().front(), number++)->place({0, "M", 11.3, angle});
    open(practice);
    EXPECT_TRUE(find("#GROUPS"));
    EXPECT_THAT(flaws(), IsEmpty());
}

TEST_F(Summaries, ArrowsOfTheScoreCardHaveNoPlot) {
    endSet->entryTypeEnum = XEnumEntryType::CARD;
    shoot(*round, "X 9 9");
    // decltype names the variant type, so that the round and the set can stand in one list.
    for (const auto& record : {decltype(route::OverlaySummary::of)(round), {endSet}}) {
        open(record);
        EXPECT_FALSE(find("#GROUPS"));
        EXPECT_TRUE(find("Only arrows that were placed"));
        back();
    }
    nav().go(route::SceneSummaryRound{round});
    advance(100);
    EXPECT_THAT(texts(), IsSupersetOf({"28/300", "Score card"}));
}

TEST_F(Summaries, ArrowsFromTheFaceStayPlottedWhenTheSetGoesOnOnTheScoreCard) {
    placeEnds(*round, 1);
    changeEntryType(*endSet, XEnumEntryType::CARD);
    shoot(*round, "9 9");
    open(endSet);
    EXPECT_TRUE(find("#GROUPS"));
}

TEST_F(Summaries, TheQuickTabShowsWhatIsStoredAfterASuspend) {
    settings().set("lastEndSummaryTabSelected", "metrics");
    gQuickTabs().assertEndSetSummaryTab({.endSet = endSet, .archer = db().currentUserUUID});
    advance(1000);
    suspend();
    resume();
    advance(3000);
    // The arrows go to a round fetched after the resume, so the tab, made with the earlier endSet,
    // shows 10 + 9 + 8 = 27 only if it reads what is stored.
    shoot(*XLogicRound::fetchRound(round->uuid), "X 9 8");

    gQuickTabs().activateTab(QuickTab::ENDSETSUMMARY);
    suspend();
    advance(1000);
    resume();
    advance(3000);
    EXPECT_THAT(texts(), Contains("27"));
}

TEST_F(Summaries, ClosedAtOnceTheyLeaveNoIndicator) {
    // Removal comes before any time passes, so whatever the panel was still waiting for must not
    // leave its indicator behind.
    page->appendItem(nav().panel(route::XDWidgetSummaryEndSet{endSet, db().currentUserUUID}, {300, 400}))
        ->remove();
    advance(100);
    EXPECT_TRUE(takesTouches());
}

TEST_F(Summaries, TheSceneIsBuiltAnewForEachVisitAndStaysInPlaceWhenGroupsAreSwitched) {
    shoot(*round, "X 9 8");
    nav().go(route::SceneSummaryRound{round});
    advance(100);
    EXPECT_TRUE(find("27/300"));
    EXPECT_FALSE(find("Set Name")) << "a table of one row";
    back();
    EXPECT_EQ(nav().currentScene(), "paper");

    placeEnds(*round, 9);
    nav().go(route::SceneSummaryRound{round});
    advance(100);
    // A scene kept from the first visit would still say 27/300.
    EXPECT_FALSE(find("27/300"));
    scrollTo("#GROUPS");
    // Equal heights before and after the switch show that the scene has not jumped back to its
    // top.
    const double before = find("#GROUPS").value().y;
    press("#GROUPS");
    EXPECT_TRUE(round->isClusterAnalysisEnabled());
    EXPECT_EQ(find("#GROUPS").value().y, before);
    press("#HOME");
    EXPECT_EQ(nav().currentScene(), "sceneMenu");
}

TEST_F(Summaries, TheOverlayOfAReportNamesItsRoundAndLeadsHome) {
    nav().overlay(nav().showing(),
                  route::OverlayRoundSummary{.archer = db().currentUserUUID,
                                             .round = round,
                                             .manager = std::make_shared<XLogicReportMgrLocal>()});
    advance(100);
    EXPECT_TRUE(find("Vegas") && find(round->getDateString()) && find("0/300"));
    press("#HOME");
    EXPECT_EQ(nav().currentScene(), "sceneMenu");
    EXPECT_EQ(nav().currentOverlay(), "");
}

TEST_F(Summaries, TheRoundOfAStrangerIsShownAsTheServiceSentIt) {
    const Json shots{{{"score", 9}, {"scoreString", "9"}, {"distance", 1.5}, {"angle", 5}}};
    const Json set{{"shotsPerEnd", 3},
                   {"faceUUID", databaseConstants::faceFita40_UUID.text()},
                   {"ends", {{{"shots", shots}}}}};
    const Json record{{"uuid", round->uuid.text()},  // also stored here, without shots
                      {"roundTypeUUID", round->roundTypeUUID.text()},
                      {"scoringStyleUUID", round->scoringStyleUUID->text()},
                      {"endSets", {set}}};
    // The first argument is the archer; a uuid other than the current user's makes this a
    // stranger's round. The 9 can come only from the record, as the stored round has no arrows.
    page->appendItem(std::make_shared<XDWidgetSummaryRound>(endSet->uuid, record, ui::Size{310, 480}));
    advance(100);
    EXPECT_TRUE(find("9/30"));
    press("#GROUPS");
}

}  // namespace
