/*
 * Drives the overlay that lists the ends of a set and checks what it reports back. The fixture
 * opens it over the current scene with two callbacks, one collecting the chosen ends and one
 * counting cancellations. The tests tap rows and buttons, let time pass, and compare these records
 * with the texts, sounds and settings. Time has to be advanced between steps, since the overlay
 * and its messages take a while to come and go.
 */
#include <gmock/gmock.h>

#include "app/routes/rounds.h"
#include "base/storage/Store.h"
#include "base/tr.h"
#include "data/signals.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "support/OnScreen.h"
#include "support/shooting.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct EndList : testing::Test, OnScreen {
    // Keeps the first set of the round, so that tests can name its ends. The callbacks capture the
    // fixture and append to its records, so a second open in the same test adds to the earlier
    // answers.
    void open(const Ptr<XLogicRound>& round) {
        set = round->endSets()[0];
        nav().overlay(nav().showing(),
                      route::OverlayEndList{.archer = db().currentUserUUID,
                                            .endSet = set->uuid,
                                            .chosen = [this](Uuid end) { chosen.push_back(end); },
                                            .cancelled = [this] { ++cancellations; }});
        advance(1000);
    }
    void tapAndWait(const std::string& what, int count = 1) {
        tap(what, count);
        advance(1000);
    }

    Ptr<XLogicSet> set;
    std::vector<Uuid> chosen;
    int cancellations = 0;
};

TEST_F(EndList, ShowsEachEndAndGivesTheChosenOneOnce) {
    const auto round = shooting::newRound("Vegas 300");
    shooting::shoot(*round, "X 9 9");
    open(round);
    // An X counts 10, so 10 + 9 + 9 gives 28 of 30, and 28 / 3 is shown as 9.33.
    EXPECT_TRUE(find("Score: 28 / 30 :: 1X"));
    EXPECT_TRUE(find("3 of 3 shots :: Avg/Arrow: 9.33"));
    EXPECT_TRUE(find("#icons/checkmarkFilled.png"));

    tapAndWait("#SUBMIT");
    EXPECT_EQ(sounds().back(), "badMove");
    advance(2000);  // until what was said about it has faded
    // The first tap selects the row and the second chooses it. One entry in chosen also proves
    // that the refused submit before gave no answer.
    tapAndWait("End #2");
    tapAndWait("End #2");
    EXPECT_THAT(chosen, ElementsAre(set->ends()[1]->uuid));
    EXPECT_EQ(nav().currentOverlay(), "");

    open(round);  // with the same one selected
    tapAndWait("#SUBMIT");
    EXPECT_THAT(chosen, ElementsAre(set->ends()[1]->uuid, set->ends()[1]->uuid));
    EXPECT_EQ(cancellations, 0);
}

TEST_F(EndList, OpensWhereTheEndOfLastTimeIsInView) {
    const auto round = shooting::newRound("Vegas 300");
    settings().set("lastSelectedEndUUID", round->endSets()[0]->ends().back()->uuid.text());
    open(round);
    EXPECT_TRUE(find("End #10"));
}

TEST_F(EndList, ReversesItsOwnOrderAlone) {
    open(shooting::newRound("Vegas 300"));
    tapAndWait("#REORDER");
    // A smaller y is higher on the screen, so End #10 now stands above End #9.
    EXPECT_LT(find("End #10")->y, find("End #9")->y);
    EXPECT_EQ(settings().get("endSortOrder"), "decreasing");
    key("back");
    EXPECT_EQ(cancellations, 1);
    // The set is shared with the rest of the model, so the overlay must leave the order of its
    // ends alone.
    EXPECT_EQ(set->ends().front()->endOfSet, 1);
}

TEST_F(EndList, RefusesAnEndAfterTheMatchWasDecided) {
    const auto match = shooting::newRound("WA Recurve Elimination @70M");
    // Each end is 27 against 20 and earns 2 set points. After three ends that makes 6, which
    // decides the match, so the fourth end is locked.
    for (int end = 1; end <= 3; ++end) shooting::shootMatchEnd(*match, "9 9 9", {20});
    open(match);
    EXPECT_TRUE(find(set->fetchMatchSummaryEndString(*set->ends()[2])));
    tapAndWait(set->ends()[3]->getDisplayString());
    tap("#SUBMIT");
    advance(200);
    EXPECT_TRUE(find(tr("xdEndCard_locked")));
    EXPECT_THAT(chosen, IsEmpty());
}

TEST_F(EndList, GivesAStationItsAnimalBeforeItIsChosen) {
    shooting::saveCourse(3);
    open(shooting::newRound("Woods"));
    // Submitting a station without an animal leads to the choice of one. Going back from there
    // must not count as choosing the station.
    press({"2: ", "#SUBMIT"});
    back();
    EXPECT_THAT(chosen, IsEmpty());
    press({"#SUBMIT", "Bear", "#SUBMIT"});
    EXPECT_THAT(chosen, ElementsAre(set->ends()[1]->uuid));
    EXPECT_EQ(nav().currentOverlay(), "");
}

TEST_F(EndList, AsksBeforeAStationGetsAnotherAnimal) {
    settings().set("cardEvent", "open");  // the tray of its cards
    shooting::saveCourse(2);
    open(shooting::newRound("Woods"));
    press({"1: ", "#EDIT", "Bear", "#SUBMIT"});
    EXPECT_TRUE(shows("#1: Bear"));

    press({"#TRAY", "#EDIT"});
    answer("No");
    EXPECT_FALSE(nav().isPopupOpen());
    press({"#TRAY", "#EDIT"});
    answer("Yes");
    settle();
    // The change arrives while the animals are on offer, and the choice must survive it for Boar
    // to be found.
    recordChanged({RowAction::Update, "end", set->ends()[0]->uuid});
    advance(5000);
    press({"Boar", "#SUBMIT"});
    EXPECT_TRUE(shows("#1: Boar"));
    EXPECT_THAT(chosen, IsEmpty());
}

TEST_F(EndList, OffersNoEditOfOtherEnds) {
    settings().set("cardEvent", "open");
    open(shooting::newRound("Vegas 300"));
    press("End #1");
    EXPECT_FALSE(find("#EDIT"));
}

TEST_F(EndList, FollowsTheServerAndLeavesAfterADeletion) {
    open(shooting::newRound("Vegas 300"));
    // The shot goes straight into the model, past the overlay, which has to show it after the
    // change is announced.
    shooting::shoot(*set->ends()[0], "7");
    suspend();
    resume();
    advance(1000);
    recordChanged({RowAction::Update, "end", set->ends()[0]->uuid});
    advance(3000);
    EXPECT_TRUE(find("Score: 7 / 30"));

    recordChanged({RowAction::Delete, "round", set->roundUUID});
    advance(3000);
    EXPECT_EQ(nav().currentOverlay(), "");
    EXPECT_EQ(nav().currentScene(), "sceneMenu");
}

}  // namespace
