/*
 * Checks the summary page of an event and the dialog that asks for a category. The rounds get
 * placed shots, so there is something to plot and to group. The summary is reached from the tray
 * of an event card or directly by its route, and the result is read from the screen and from the
 * event object.
 */
#include "events/Browsing.h"
#include "support/samples/placedShots.h"

using namespace shooting;

namespace {

TEST_F(Browsing, SumsUpAnEventOverAllItsRounds) {
    const auto league = event("League");
    // Both rounds have the same face, so their shots can be summed up and plotted together.
    const auto first = newRound("Vegas 300", {}, league), second = newRound("Vegas 300", {}, league);
    placeEnds(*first, 10);
    placeEnds(*second, 1);
    const auto outOf = [](const Totals& totals) {
        return std::to_string(totals.score) + "/" + std::to_string(totals.maxScore);
    };
    browse();
    press("League");
    fromTray("SUMMARY");
    // The list has to contain the totals of a single round as well as those of the event over
    // both.
    EXPECT_THAT(texts(), testing::IsSupersetOf({std::string("Event summary"), std::string("League"),
                                                outOf(second->totals), outOf(league->totals)}));
    press("#GROUPS");
    back();
    // Opening the summary again shows that the setting was stored with the event and did not go
    // away with the page. The next press turns it off.
    fromTray("SUMMARY");
    EXPECT_TRUE(league->isClusterAnalysisEnabled());
    press("#GROUPS");
    EXPECT_FALSE(league->isClusterAnalysisEnabled());
}

TEST_F(Browsing, ScrollsBesideTheFaceOfASummary) {
    const auto league = event("League");
    placeEnds(*newRound("Vegas 300", {}, league), 2);
    nav().go(route::SceneSummaryEvent{.event = league->uuid});
    settle();
    EXPECT_TRUE(find("Vegas 300") && find("/300"));
    EXPECT_FALSE(find("End-Set")) << "a table of one row";
    press("#GROUPS");  // the list of groups makes the page longer than the screen
    // The face lies above the groups button, so its middle is reckoned from there, and both drags
    // use the same height.
    const double before = topOf("Event summary"), middleOfFace = topOf("#GROUPS") - 125;
    // At x = 20 the finger is beside the face and scrolls the page. At x = 160 it is on the face,
    // where the same movement must leave the page exactly where it was.
    drag({20, middleOfFace}, {20, middleOfFace - 40}, 1000);
    settle();
    const double scrolled = topOf("Event summary");
    EXPECT_LT(scrolled, before);
    drag({160, middleOfFace}, {160, middleOfFace - 40}, 1000);
    settle();
    EXPECT_EQ(topOf("Event summary"), scrolled) << "a finger on the face magnifies it";
}

TEST_F(Browsing, PlotsNothingOfAnEventOnSeveralKindsOfFaceNorOfAnEmptyOne) {
    // Shots on two different faces have no common picture. The event without rounds has nothing to
    // plot either, so both keep the table but lack the groups button.
    const auto mixed = event("Mixed");
    placeEnds(*newRound("Vegas 300", {}, mixed), 1);
    placeEnds(*newRound("Imperial: Worcester", {}, mixed), 1);
    event("Tuesday", 1);
    browse();
    for (const char* name : {"Mixed", "Tuesday"}) {
        press({name, "#TRAY", "#SUMMARY"});
        EXPECT_TRUE(find("End-Set") && !find("#GROUPS")) << name;
        back();
    }
}

TEST_F(Browsing, AsksForACategoryAndAnswersOnce) {
    std::vector<XEnumCategoryType> chosen;
    const auto ask = [&] {
        nav().overlay(nav().showing(), route::OverlayCategorySelect{.chosen = [&](XEnumCategoryType type) {
                          chosen.push_back(type);
                      }});
        settle();
    };
    ask();
    back();
    EXPECT_THAT(chosen, IsEmpty());
    ask();
    // `tap` doesn't wait, so the second choice arrives before the dialog has settled. The callback
    // must still run just once, with the first choice.
    tap("Field");
    tap("3D");
    settle();
    EXPECT_THAT(chosen, ElementsAre(XEnumCategoryType::FIELD));
}

}  // namespace
