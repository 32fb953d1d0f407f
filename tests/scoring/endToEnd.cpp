/*
 * Plays scoring sessions through the real screen: a round is built, opened and shot by dragging
 * arrows or using the score card, and the outcome is read from visible texts, the current scene
 * and the database. The scenarios share the fixture's helpers, while some prepare ends directly
 * through the model to reach a state that the screen would take long to produce. They pin down
 * when an end counts as complete, which end opens on return, how stations are numbered and when a
 * match is decided. Waits belong to the scenarios, since pages, popups and announced changes take
 * effect after a delay.
 */
#include "app/routes/menu.h"
#include "app/routes/rounds.h"
#include "app/routes/scoring.h"
#include "data/settings/sharedSettings.h"
#include "data/signals.h"
#include "model/matches/matchRules.h"
#include "model/rounds/XLogicRoundEnd.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/utilsEvent.h"
#include "model/scoring/shots/XLogicShot.h"
#include "scoring/ScoringScreen.h"

namespace {

using EndToEnd = ScoringScreen;

// Leaving a full end in either direction completes it unasked. An unfinished one asks first: "No"
// stays, "Yes" goes on but leaves the end incomplete, so the count remains at 1 until the third
// end is filled.
TEST_F(EndToEnd, AFullEndIsCompletedAndAnUnfinishedOneAsks) {
    open(newRound("FITA 18 Meter"));
    placeAll(3);
    press("#ARROW_RIGHT");
    EXPECT_TRUE(shows("2 of 20"));
    EXPECT_EQ(completeEnds(), 1);

    press("#checkmarkEmpty");
    EXPECT_TRUE(shows(tr("sceneEditEndNotMarkedYet")));
    press("#ARROW_RIGHT");
    answer("No");
    EXPECT_TRUE(shows("2 of 20"));
    press("#ARROW_RIGHT");
    // The question is open while the app is suspended, and its answer must still work after the
    // resume.
    suspend();
    resume();
    advance(500);
    answer("Yes");
    advance(400);
    EXPECT_TRUE(shows("3 of 20"));
    EXPECT_EQ(completeEnds(), 1);

    placeAll(3);
    press("#ARROW_LEFT");
    EXPECT_TRUE(shows("2 of 20"));
    EXPECT_EQ(completeEnds(), 2);
}

TEST_F(EndToEnd, OnlyANewcomerIsShownWhereTheArrowsGo) {
    open(newPractice());
    const double inTray = middleOf("#beckoning").y;
    advance(800);
    // y grows downwards, so a smaller value means that the hint has moved up out of the tray.
    EXPECT_LT(middleOf("#beckoning").y, inTray - 50);
    place(1);
    EXPECT_FALSE(find("#beckoning"));
    press("#PLUS");
    EXPECT_FALSE(find("#beckoning"));
}

TEST_F(EndToEnd, AFaceIsDescribedOnceARoundAndAStationOnce) {
    const auto round = newRound("FITA 18 Meter");
    for (const bool isFirst : {true, false}) {
        open(round);
        EXPECT_EQ(find("#DESCRIPTION").has_value(), isFirst);
        press("#BACK");
    }
    const auto course = newRound("NFAA/IFAA Field 280: Cub", {}, newEvent(XEnumCategoryType::FIELD));
    open(course);
    chooseRow(4);
    // On a course each station brings its own description: station 4 shows one on the first visit,
    // not on the second, and station 1 shows one again.
    EXPECT_TRUE(find("#DESCRIPTION"));
    EXPECT_THAT(texts(), Not(Contains(testing::HasSubstr(tr("xlEnd_notWhatExpecting")))));
    press("#BACK");
    open(course);
    EXPECT_FALSE(find("#DESCRIPTION"));
    placeAll(4);
    press("#ARROW_RIGHT");
    chooseRow(1);
    EXPECT_TRUE(find("#DESCRIPTION"));
}

TEST_F(EndToEnd, LeavingCompletesAFullEndAndComingBackOpensTheNext) {
    const auto round = newRound("FITA 18 Meter");
    // Without this setting the counter need not contain the hits, which the text "24/600::0X::3H"
    // below relies on.
    sharedSettings::doShowHits.set(true);
    open(round);
    placeAll(3);
    press("#BACK");
    EXPECT_EQ(nav().currentScene(), "paper");
    EXPECT_FALSE(find("#ENDSETCONFIG"));
    open(round);
    EXPECT_THAT(texts(), testing::IsSupersetOf({"2 of 20", "24/600::0X::3H"}));
}

// Leaving has completed the end, which refuses further arrows.
TEST_F(EndToEnd, WhoComesBackToHalfAnEndOfPracticeReadsHowToGoOn) {
    const std::string goOn = tr("sceneEditEndMarkedComplete");
    for (const auto& [entry, usual] :
         {std::pair{XEnumEntryType::TARGET, "xdQuiver_DragAsMany"},
          std::pair{XEnumEntryType::CARD, "sceneEditEndScoreCardPracticeSession"}}) {
        const auto round = newPractice();
        round->endSets().front()->entryTypeEnum = entry;
        // Enters an arrow in the way that the end set is set to: dragged onto the face, or by its
        // row on the card.
        const auto enter = [this, entry](int arrow) {
            entry == XEnumEntryType::TARGET ? place(arrow) : press("#ROW" + std::to_string(arrow));
        };
        open(round);
        enter(1);
        EXPECT_TRUE(shows(trComputed(usual)) && !shows(goOn));
        press("#BACK");
        open(round);
        // An end completed by leaving shows how to reopen it in place of the usual hint.
        EXPECT_TRUE(shows(goOn) && !shows(trComputed(usual)));
        press("#checkmarkFilled", 2);
        EXPECT_TRUE(shows(trComputed(usual)) && !shows(goOn)) << "a double click counts once";
        enter(2);
        // The reopened end accepts a second arrow beside the one from before, so nothing was lost
        // by completing it too early.
        EXPECT_EQ(round->endSets().front()->shotsTakenCount(), 2);
    }
}

TEST_F(EndToEnd, LeavingCompletesAFullEndThatWasShotBeforeACrash) {
    const auto round = newRound("FITA 18 Meter");
    const auto set = round->endSets().front();
    // Shot through the model, which leaves the end full but not marked complete. Leaving must
    // complete it although no arrow was entered during this visit.
    for (int arrow = 0; arrow < 3; ++arrow) shoot(*set->ends().front(), "9");
    open(round);
    press("#BACK");
    EXPECT_EQ(completeEnds(), 1);
}

// Another device may have shot more arrows there.
TEST_F(EndToEnd, WhoOnlyLooksAtAnEndDoesNotFinishIt) {
    const auto round = newPractice();
    const auto set = round->endSets().front();
    shoot(*set->ends().front(), "9");
    shoot(*set->addEnd(), "9");
    // Opens the second of two ends, each holding one arrow, and leaves it without entering
    // anything.
    const auto look = [&](const char* way) {
        nav().go(route::SceneEditEnd{.endSet = set->uuid, .once = {.end = set->endNumbered(2)->uuid}});
        advance(600);
        press(way);
    };
    for (const char* way : {"#ARROW_LEFT", "#BACK"}) {
        look(way);
        EXPECT_EQ(completeEnds(), 0) << way;
        // Two practice ends with twelve shots each make 24 rows, so looking has neither added nor
        // removed an end.
        EXPECT_EQ(number("count(*) FROM shot"), 24) << way;
    }
    for (const auto entry : {XEnumEntryType::TARGET, XEnumEntryType::CARD}) {
        set->entryTypeEnum = entry;
        nav().go(route::SceneEditEnd{.endSet = set->uuid, .once = {.end = set->endNumbered(2)->uuid}});
        advance(600);
        entry == XEnumEntryType::TARGET ? place(2) : press("#ROW3");
        // A change announced for the end being shown must not make the screen forget that an arrow
        // was entered here; leaving still completes it.
        recordChanged({RowAction::Update, "end", set->endNumbered(2)->uuid});
        advance(2500);
        press("#BACK");
        EXPECT_EQ(completeEnds(), 1);
        // Undone so that the second way of entry starts from no complete end again.
        set->endNumbered(2)->setIsComplete(false);
    }
}

TEST_F(EndToEnd, APracticeSessionGrowsByPlusOrASwipe) {
    open(newPractice());
    place(1);
    // The double press must add one end, not two, and must not raise a question about the end just
    // added.
    press("#PLUS", 2);
    EXPECT_FALSE(alert());
    EXPECT_TRUE(shows("2 of 2"));
    place(1);

    struct Swipe {
        ui::Point to;
        const char* counter;
    };
    // Drags start at x 160. Moving 50 to the left is too short and 100 with 25 upwards too
    // slanted; 60 with 5 upwards passes and adds the third end, and 60 to the right returns to the
    // second.
    for (const Swipe& swipe : {Swipe{{110, 370}, "2 of 2"}, Swipe{{60, 345}, "2 of 2"},
                               Swipe{{100, 365}, "3 of 3"}, Swipe{{220, 370}, "2 of 3"}}) {
        drag({160, 370}, swipe.to);
        advance(400);
        EXPECT_TRUE(shows(swipe.counter)) << swipe.to.x;
    }
}

TEST_F(EndToEnd, TheLastEndLeadsToTheNextEndSetOnceAllAreShot) {
    const auto round = newRound("Australian Combined Indoor");
    const auto ends = round->endSets().front()->ends();
    // Fills the second to the ninth end. The first stays empty, so filling the tenth is not enough
    // to finish the end set.
    for (int i = 1; i < 9; ++i) shoot(*ends[i], "9 9 9");
    nav().go(route::SceneEditEnd{.endSet = ends[9]->setUUID, .once = {.end = ends[9]->uuid}});
    advance(600);
    placeAll(3);
    press("#SUBMIT");
    ASSERT_TRUE(alert());
    EXPECT_EQ(alert()->text, tr("sceneEditEndNotDoneYet"));
    answer("OK");

    // With the gap closed the same button goes through, and the ends filled through the model are
    // completed along with the others.
    for (int i = 0; i < 3; ++i) ends[0]->shoot("9");
    press("#SUBMIT");
    advance(500);
    EXPECT_EQ(completeEnds(), 10);
    press("#ARROW_RIGHT");
    EXPECT_THAT(texts(), testing::IsSupersetOf({"1 of 10", "Rnd:"}));
    place(1);
    // The arrow must land in the second end set, which the scene now shows.
    EXPECT_EQ(round->endSets().back()->shotsTakenCount(), 1);
    press("#BACK");
    EXPECT_EQ(nav().currentScene(), "paper");
}

TEST_F(EndToEnd, TheWayBackFromTheReviewIsToTheLastEnd) {
    const auto round = newRound("Australian Combined Indoor");
    const auto sets = round->endSets();
    open(round);
    for (const auto& set : sets) {
        for (int end = 1; end <= 10; ++end) {
            placeAll(3);
            // Pressed twice to show that one end is passed at a time. Skipping one would leave
            // arrows unshot and the total below would not be reached.
            press(end < 10 ? "#ARROW_RIGHT" : "#SUBMIT", 2);
        }
        advance(500);
        press(set == sets.front() ? "#ARROW_RIGHT" : "#SUMMARY");
    }
    EXPECT_EQ(nav().currentScene(), route::SceneSummaryRound::name);
    // Two end sets of ten ends with three arrows make 60 arrows; at 8 points each that is 480.
    EXPECT_TRUE(find("480/600"));
    press("#BACK");
    EXPECT_TRUE(shows("10 of 10"));
}

TEST_F(EndToEnd, TheWayBackIsNotToTheEndThatWasAskedFor) {
    const auto round = newRound("Vegas 300");
    const auto set = round->endSets().front();
    // The end under "once" is a wish for this opening alone. After moving on to the second end,
    // the way back must lead there and not to the first again.
    nav().go(route::SceneEditEnd{.endSet = set->uuid, .once = {.end = set->endNumbered(1)->uuid}});
    advance(600);
    placeAll(3);
    press("#ARROW_RIGHT");
    nav().go(route::SceneSummaryRound{.round = round});
    settle();
    back();
    EXPECT_TRUE(shows("2 of 10"));
}

TEST_F(EndToEnd, ScoringGoesOnWhenTheSceneBehindCannotBeOpened) {
    // Static because a member function of a local class cannot use the automatic variables around
    // it. It is therefore set explicitly before use.
    static bool isBroken;
    struct Behind final : Screen<route::SceneSummaryRound> {
        void open(const Route&) override {
            if (isBroken) throw Mishap("Trouble with the file");
        }
    };
    isBroken = false;
    const auto round = newRound("FITA 18 Meter");
    nav().provide<Behind>();
    nav().go(route::SceneSummaryRound{.round = round});
    open(round);
    place(1);

    isBroken = true;
    back();
    answer("OK");
    // The scene behind throws while opening, so the archer stays on the scoring screen, and the
    // next arrow must still be stored.
    ASSERT_EQ(where().scene, route::SceneEditEnd::name);
    place(2);
    EXPECT_EQ(stored(), "1:X 2:X");
    isBroken = false;
    back();
    EXPECT_EQ(where().scene, route::SceneSummaryRound::name);

    isBroken = true;  // and with nothing to score it turns back by itself, but only once
    // The id of a round names no end set, so the screen finds nothing to score and turns back
    // unasked. That fails too, and a second attempt would bring up a second alert.
    nav().go(route::SceneEditEnd{.endSet = round->uuid});
    settle();
    answer("OK");
    EXPECT_FALSE(alert());
}

TEST_F(EndToEnd, StationsAreNumberedAsTheyAreShot) {
    const auto set = open(newRound("NFAA/IFAA Field 280: Cub", {}, newEvent(XEnumCategoryType::FIELD)));
    // Index 3 is the fourth station in course order, the one chosen first below.
    const auto fourth = set->sortEnds(SortOrder::Increasing)[3];
    chooseRow(4);
    EXPECT_THAT(texts(), testing::IsSupersetOf({std::string("1 of 14"), fourth->roundEnd->getDescription()}));
    placeAll(4);
    press("#ARROW_RIGHT");
    // Backing out of the choice of the next station returns to the one just shot.
    key("back");
    advance(100);
    EXPECT_TRUE(shows("1 of 14"));
    press("#ARROW_RIGHT");
    chooseRow(2);
    EXPECT_TRUE(shows("2 of 14"));
    // The number follows the order of shooting: the fourth station was shot first and keeps
    // endOfSet 1 after another is chosen.
    EXPECT_EQ(fourth->endOfSet, 1);
    EXPECT_EQ(fourth->shotsTakenCount(), 4);
}

TEST_F(EndToEnd, BackingOutOfTheFirstChoiceLeavesTheScreen) {
    for (const char* type : {"NFAA/IFAA Field 280: Cub", "FITA Field Unmarked 12: Red Pegs"}) {
        open(newRound(type, {}, newEvent(XEnumCategoryType::FIELD)));
        // Nothing has been shot yet, so there is no end to fall back to and the whole screen
        // closes.
        key("back");
        advance(100);
        EXPECT_EQ(nav().currentScene(), "paper") << type;
    }
}

TEST_F(EndToEnd, OnAnUnmarkedCourseAnEndKeepsItsTargetOnlyOnceItIsShot) {
    const auto round = newRound("FITA Field Unmarked 12: Red Pegs", {}, newEvent(XEnumCategoryType::FIELD));
    // count() of a column skips nulls, so this gives the number of ends that are tied to a target.
    const auto bound = [] { return number(R"(count(roundEndUUID) FROM "end")"); };
    const auto targets = open(round)->roundSet->roundEnds;
    chooseRow(1);
    press("#BACK");
    // The choice of row 1 was dropped on leaving, as no arrow followed it.
    EXPECT_EQ(bound(), 0);

    open(round);
    chooseRow(3);
    suspend();
    resume();
    advance(1000);
    place(1);
    press("#BACK");
    EXPECT_EQ(bound(), 1);
    // Row 3 is index 2. The choice was made before the suspend and has to be the one stored with
    // the arrow shot after it.
    EXPECT_EQ(XLogicRound::fetchRound(round->uuid)->endSets()[0]->ends()[0]->roundEnd->uuid,
              targets[2]->uuid);
}

TEST_F(EndToEnd, TheWayBackToTheFaceIsClosedByAValueFromTheCard) {
    open(newRound("FITA 720"));
    place(1);
    const auto choose = [this](const char* button) {
        press("#ENDSETCONFIG");
        press(button);
        key("back");
        advance(600);
    };
    choose("#SWITCH_TARGET_TO_SCORECARD");
    EXPECT_FALSE(find("#faceImage"));
    choose("#SWITCH_SCORECARD_TO_TARGET");
    // Switching there and back without entering a value leaves the arrow in the middle of the
    // face, at y 202.
    EXPECT_THAT(middleOf("#arrow1").y, testing::DoubleNear(202, .1));

    choose("#SWITCH_TARGET_TO_SCORECARD");
    press("#ROW1");
    choose("#SWITCH_SCORECARD_TO_TARGET");
    EXPECT_EQ(stored(), "1:5");
    const ui::Point corrected = middleOf("#arrow1");
    // The 5 typed on the card replaces the X, so the arrow moves outwards to fit. A 5 lies between
    // 5 and 6 ring widths from the centre, and 5.51 falls inside that band.
    EXPECT_NEAR(std::hypot(corrected.x - 160, corrected.y - 202), 5.51 * ring, .1);

    choose("#SWITCH_TARGET_TO_SCORECARD");
    press("#ROW2");
    EXPECT_EQ(stored(), "1:5 2:5");
    EXPECT_TRUE(shows("10/60::0X"));
    // The second arrow was entered on the card alone and has no position, so the face stays closed
    // and a message names the end.
    choose("#SWITCH_SCORECARD_TO_TARGET");
    EXPECT_FALSE(find("#faceImage"));
    EXPECT_THAT(texts(), Contains(tr("sceneEditEnd_cannotSwitchToTarget", "End #1", 2)));
}

TEST_F(EndToEnd, KeysOnTheScoreCardChangeNoArrowThatIsStored) {
    const auto round = newRound("Vegas 300");
    round->endSets().front()->entryTypeEnum = XEnumEntryType::CARD;
    open(round);
    type("987");
    press("#ARROW_RIGHT");
    type("987");
    // Moves about the card without a value; the six stored arrows must stay as they were.
    for (const char* arrow : {"right", "right", "left", "down"}) key(arrow);
    EXPECT_EQ(stored(), "1:9 2:8 3:7 1:9 2:8 3:7");

    press("#ARROW_RIGHT");
    key("down");  // frames the button that was just used
    type("987");
    EXPECT_EQ(stored(), "1:9 2:8 3:7 1:9 2:8 3:7 1:9 2:8 3:7");
}

TEST_F(EndToEnd, TheNextDistanceIsEnteredLikeTheLast) {
    const auto round = newRound("FITA Combined");
    open(round);
    press({"#ENDSETCONFIG", "#SWITCH_TARGET_TO_SCORECARD"});
    back();
    press("#ROW1");
    // The second end set has had no choice of its own and takes over the card from the first.
    thumb::openScoring(*this, round, 1);
    EXPECT_FALSE(find("#faceImage"));

    press({"#ENDSETCONFIG", "#SWITCH_SCORECARD_TO_TARGET"});
    back();
    EXPECT_TRUE(find("#faceImage"));
    open(round);
    EXPECT_FALSE(find("#faceImage")) << "its arrows have no place on the face";
}

TEST_F(EndToEnd, AChangeFromTheServerShowsOnceTheFingerHasLifted) {
    // The sixth arrow is changed from outside while the finger carries the first, so both must end
    // up in the total.
    const auto shot = open(newRound("FITA 720"))->ends()[0]->shots()[5];
    carry(1, {});
    // Written past the model, which is why the cache has to be emptied before the change is
    // announced.
    db().run("UPDATE shot SET score=7, scoreString='7', distance=3.5, angle=0 WHERE uuid=:it",
             {{"it", shot->uuid}});
    db().uncacheAll();
    recordChanged({RowAction::Update, "shot", shot->uuid});
    advance(5000);
    // Five seconds on, the zoomed face still stands: the update waits for the finger and does not
    // break off the drag.
    EXPECT_TRUE(find("#zoomFace"));
    up();
    advance(2500);
    // The X of the dropped arrow counts 10, and the 7 from outside makes 17.
    EXPECT_TRUE(shows("17/60::1X"));
    EXPECT_EQ(number("score FROM event"), 17);

    // With its end gone, the screen has nothing left to show and goes to the menu.
    recordChanged({RowAction::Delete, "end", shot->endUUID});
    advance(2100);
    EXPECT_EQ(nav().currentScene(), route::SceneMenu::name);
}

TEST_F(EndToEnd, AnEndThatWasDeletedElsewhereIsNotCompletedOnLeaving) {
    const auto end = open(newRound("FITA 18 Meter"))->ends()[0];
    placeAll(3);
    db().run(R"(DELETE FROM "end" WHERE uuid=:it)", {{"it", end->uuid}});
    db().uncacheAll();
    // SQLite counts here the rows changed over this connection. An equal number after leaving
    // proves that nothing was written for the deleted end.
    const int changes = number("total_changes()");
    press("#BACK");
    EXPECT_EQ(number("total_changes()"), changes);
}

TEST_F(EndToEnd, AResumeBringsBackTheRingsAndTheTabs) {
    open(newRound("FITA 720"));
    place(2, {40, 0});
    press("#slot2");
    suspend();
    resume();
    advance(2000);
    // The arrow was placed 40 to the right of the centre at x 160, so its rings are expected
    // around 200. Pressing the slot again removes them.
    EXPECT_NEAR(middleOf("#rings").x, 200, 1);
    EXPECT_TRUE(find("#ENDSETSUMMARY"));
    press("#slot2");
    advance(3000);
    EXPECT_FALSE(find("#rings"));
}

TEST_F(EndToEnd, TheSummaryTabKnowsTheArrowsShotAfterAResume) {
    open(newRound("FITA 720"));
    place(1);
    suspend();
    resume();
    advance(1000);
    // One and a half ring widths from the centre is a 9, which with the X from before the suspend
    // makes the 19 looked for below.
    place(2, {1.5 * ring, 0});
    press("#ENDSETSUMMARY");
    advance(1000);
    tap("Metrics");
    advance(1000);
    EXPECT_THAT(texts(), Contains("19"));
}

TEST_F(EndToEnd, ATeamRoundWithoutATeamHasThePlainTray) {
    open(newRound("WA Team Recurve Elimination @70M"));
    placeAll(6);
    EXPECT_EQ(number("shotsTaken FROM event"), 6);
}

TEST_F(EndToEnd, A3DStationWithoutAnAnimalOpensTheEndList) {
    const auto round = utilsEvent::buildNewRound(*newEvent(XEnumCategoryType::FIELD), saveCourse(3));
    open(round);
    EXPECT_EQ(nav().currentOverlay(), route::OverlayEndList::name);
    back();
    // Backing out of the list closes the overlay and the scoring scene together, since no station
    // has been opened yet.
    EXPECT_EQ(nav().currentOverlay(), "");
    EXPECT_EQ(nav().currentScene(), "paper");

    open(round);
    // Two steps with one confirmation each: first the station, then its animal.
    press({"1: ", "#SUBMIT", "Bear", "#SUBMIT"});
    place(1);
    press("#ARROW_RIGHT");
    EXPECT_EQ(nav().currentOverlay(), route::OverlayEndList::name);
    back();
    EXPECT_TRUE(shows("1 of 3")) << "the archer still stands there";
}

// A course of four stations whose animals are not yet known, with a way to choose them and to read
// back what was stored.
struct Course3D : ScoringScreen {
    void choose(const std::string& station, const std::string& animal) {
        press({station + ": ", "#SUBMIT", animal, "#SUBMIT"});
    }
    static std::string stationsAsShot() {
        // Gives station and animal in the order shot, such as "3:Bear 4:Boar". The inner query
        // sorts before the names are joined, and ends with endOfSet of 9999 or more are left out.
        return *db().first<std::string>(
            "SELECT group_concat(stationNumber||':'||name, ' ') FROM (SELECT * FROM \"end\" "
            "JOIN roundEnd ON roundEnd.uuid=roundEndUUID WHERE endOfSet<9999 ORDER BY endOfSet)");
    }

    const Ptr<XLogicRound> round =
        utilsEvent::buildNewRound(*newEvent(XEnumCategoryType::THREE_D), saveCourse(4));
};

TEST_F(Course3D, GoesOnWithTheFirstStationsForWhoBeganAtTheThird) {
    open(round);
    choose("3", "Bear");
    place(1);
    for (const char* animal : {"Boar", "Beaver", "Deer"}) {
        // The station is confirmed as proposed, so this also checks the proposals: 4 after 3, then
        // 1 and 2.
        press({"#ARROW_RIGHT", "#SUBMIT", animal, "#SUBMIT"});
        place(1);
    }
    EXPECT_EQ(stationsAsShot(), "3:Bear 4:Boar 1:Beaver 2:Deer");
    // The counter shows the station here, while the arrows follow the order of shooting 3, 4, 1,
    // 2. From 2 the way left leads to 1 and then 4, and two steps right lead back to 2.
    press("#ARROW_LEFT");
    EXPECT_TRUE(shows("1 of 4"));
    press("#ARROW_LEFT");
    EXPECT_TRUE(shows("4 of 4"));
    press({"#ARROW_RIGHT", "#ARROW_RIGHT"});
    EXPECT_TRUE(shows("2 of 4"));
    press("#SUBMIT");
    EXPECT_TRUE(shows(tr("sceneEditEndEndOfEndSet")));

    // Built on the same round type, which has kept the animals, so no list appears and the
    // stations open in course order.
    open(utilsEvent::buildNewRound(*newEvent(XEnumCategoryType::THREE_D), round->roundType));
    EXPECT_TRUE(shows("1 of 4")) << "its animals are known by now";
    place(1);
    press("#ARROW_RIGHT");
    EXPECT_TRUE(shows("2 of 4"));
}

TEST_F(Course3D, AsksForTheAnimalOnTheWayBackToo) {
    open(round);
    choose("3", "Bear");
    press("#ARROW_LEFT");
    EXPECT_EQ(nav().currentOverlay(), route::OverlayEndList::name);
    press({"#SUBMIT", "Boar", "#SUBMIT"});
    EXPECT_TRUE(shows("2 of 4"));
    place(1);
    // Station 3 was chosen but not shot, so it takes no place in the order.
    EXPECT_EQ(stationsAsShot(), "2:Boar");
}

TEST_F(EndToEnd, AnEndSetThatIsGoneSaysSoAndGoesBack) {
    // A valid id that belongs to a user and not to an end set.
    nav().go(route::SceneEditEnd{.endSet = db().currentUserUUID});
    advance(100);
    EXPECT_TRUE(shows(tr("sceneEditEnd_nothingToScore")));
    EXPECT_EQ(nav().currentScene(), "paper");
}

TEST_F(EndToEnd, AMatchShowsItsStateAndEndsWhereItWasDecided) {
    const auto match = newRound("WA Recurve Elimination @70M");
    // 10 + 9 + 9 = 28 beats 27, so three ends give 6 : 0 and the match is over.
    for (int i = 0; i < 3; ++i) shootMatchEnd(*match, "10 9 9", {.opponentScore = 27});
    open(match);
    EXPECT_THAT(texts(),
                testing::IsSupersetOf({std::string("End: 3"), "Us 6 : 0 Them\n28 : 27  " +
                                                                  getDisplayString(XEnumMatchStatus::WIN)}));
    EXPECT_TRUE(find("#SUBMIT"));
    EXPECT_FALSE(find("#ARROW_RIGHT"));
}

// A match that was won 7 : 3. An arrow of its third end is corrected, which would have decided it there.
struct CorrectedMatch : ScoringScreen {
    CorrectedMatch() {
        // Each end scores 26. Against 20, 20, 26, 30 and 20 that brings 2, 2, 1, 0 and 2 points,
        // hence 7 : 3.
        for (const int opponent : {20, 20, 26, 30, 20}) shootMatchEnd(*match, "9 9 8", {opponent});
        nav().go(route::SceneEditEnd{.endSet = set->uuid, .once = {.end = set->endNumbered(3)->uuid}});
        advance(600);
        // Reopens the completed third end, without which the arrow could not be moved.
        press("#checkmarkFilled");
        // The 8 becomes a 9, so the end is won 27 : 26 instead of shared and the match stands at 6
        // : 0 after it.
        place(3, {0, 1.5 * ring});
    }
    static int arrows() { return number("count(score) FROM shot"); }

    // Initialized before the constructor's body runs, and ahead of the set below, which is taken
    // from it.
    const Ptr<XLogicRound> match = newRound("WA Recurve Elimination @70M");
    const Ptr<XLogicSet> set = match->endSets().front();
};

TEST_F(CorrectedMatch, KeepsItsLaterEndsWhenItIsClosedOrLeft) {
    EXPECT_EQ(set->fetchMatchSummary().victoryEnd, 3);
    for (const char* way : {"#checkmarkEmpty", "#BACK"}) {
        press(way);
        // Five ends of three arrows stay stored, while the event counts the nine up to the
        // deciding end. A slip can so be taken back without loss.
        EXPECT_EQ(arrows(), 15) << way;
        EXPECT_EQ(number("shotsTaken FROM event"), 9) << way;
    }
}

TEST_F(CorrectedMatch, CountsThemAgainWhenTheSlipIsUndone) {
    // Two and a half ring widths is an 8 again: the third end is shared, the match runs to its
    // fifth end and the 15 arrows count.
    place(3, {0, 2.5 * ring});
    press("#ARROW_RIGHT");
    press("#BACK");
    EXPECT_EQ(number("shotsTaken FROM event"), 15);
    EXPECT_EQ(set->fetchMatchSummary().forUs, 7);
}

TEST_F(EndToEnd, AMatchGoesOnWithTheEndThatWasBeingCorrectedWhenTheAppEnded) {
    const auto match = newRound("WA Recurve Elimination @70M");
    for (const int opponent : {20, 26, 20, 30, 20}) shootMatchEnd(*match, "9 9 8", {opponent});
    const auto corrected = match->endSets().front()->endNumbered(2);
    // Recreates the state in which the app ended: the second end is open and its last arrow
    // raised, while later ends exist.
    corrected->setIsComplete(false);
    corrected->shots().back()->enter("9");
    open(match);
    EXPECT_TRUE(shows("End: 2"));
    EXPECT_EQ(number("count(score) FROM shot"), 15);
}

TEST_F(EndToEnd, AMatchGoesOnWithTheEndThatStillLacksTheOpponentsResult) {
    const auto match = newRound("WA Recurve Elimination @70M");
    shootMatchEnd(*match, "9 9 8", {.opponentScore = 27});
    open(match);
    placeAll(3);
    // The arrows of the second end are in but the opponent's result is not, so it remains the one
    // to go on with although the first was visited last.
    press({"#ARROW_LEFT", "#BACK"});
    open(match);
    EXPECT_TRUE(shows("End: 2"));
}

TEST_F(EndToEnd, TheCardScrollsByFingerAndStaysThereFromEndToEnd) {
    const auto round = newPractice();
    round->endSets()[0]->entryTypeEnum = XEnumEntryType::CARD;
    open(round);
    EXPECT_FALSE(find("#DESCRIPTION")) << "it would take the first tap on a row";
    for (const double x : {295, 150}) {  // beside the rows, and on one
        const ui::Point row = middleOf("#ROW6");
        drag({x, row.y}, {x + 3, row.y - 60}, 1000);
        advance(1000);
        // The row has to follow most of the 60 the finger moved upwards.
        EXPECT_LT(middleOf("#ROW6").y, row.y - 45) << x;
    }
    // One of the drags began on a row, and it must not have been taken for a tap that enters a
    // value.
    EXPECT_EQ(stored(), "");
    const ui::Point last = middleOf("#ROW12");
    tapAt(last);
    EXPECT_EQ(stored(), "12:5");

    press("#checkmarkEmpty");
    press("#PLUS");
    EXPECT_EQ(number(R"(count(*) FROM "end")"), 2);
    // Compared exactly: the new end opens with the card scrolled as far as before.
    EXPECT_EQ(middleOf("#ROW12").y, last.y);
}

TEST_F(EndToEnd, AResumeLeavesAllAsItWas) {
    open(newRound("NFAA Animal 280", {}, newEvent(XEnumCategoryType::FIELD)));
    chooseRow(3);
    press("#DESCRIPTION");
    press("#ENDSETSUMMARY");
    advance(1000);
    const auto before = texts();
    suspend();
    resume();
    advance(2000);
    // Station, open description and summary tab have to come back together, so the whole list of
    // texts is compared.
    EXPECT_EQ(texts(), before);

    key("back");
    advance(1000);
    EXPECT_FALSE(find("#DESCRIPTION"));
    place(1);
    // Station 3 was the first to be shot, so its end is number 1 even after the resume.
    EXPECT_EQ(number(R"(endOfSet FROM "end" WHERE uuid=(SELECT endUUID FROM shot WHERE score > 0))"), 1);
}

}  // namespace
