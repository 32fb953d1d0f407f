/*
 * Simulated touches drag arrows between the tray and the face, and the tests compare what the
 * screen shows with what the database holds. In the Dragging tests the face is centred at (160,
 * 202), offsets given to place and carry count from there, and a fully risen arrow is 70 above the
 * finger. After carry the arrow is still in the hand, so that a move, a release or an interruption
 * can follow, while place also lets go. Where a test drops the cache and opens the round again,
 * the screen has to rebuild itself from the stored rows.
 */
#include "base/Notices.h"
#include "base/storage/Store.h"
#include "data/signals.h"
#include "data/sync/utilsCloudState.h"
#include "model/equipment/XLogicArrow.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/equipment/XLogicQuiver.h"
#include "model/people/XLogicUser.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/shots/XLogicShot.h"
#include "model/targets/XLogicFace.h"
#include "scoring/ScoringScreen.h"
#include "support/samples/gear.h"

namespace {

using Dragging = ScoringScreen;

// Compares by straight-line distance, leaving a tenth of a point for rounding, and prints the
// actual position for a failed match.
MATCHER_P2(IsAt, x, y, "") {
    *result_listener << arg.x << ", " << arg.y;
    return std::hypot(arg.x - x, arg.y - y) < .1;
}

TEST_F(Dragging, AnArrowIsStoredWhenItIsLetGoAndNotBefore) {
    open(newRound("FITA 720"));
    // SQLite's total_changes() counts the rows written on this connection, so an equal number
    // after the carry means that nothing was saved while the 8 was on show.
    const int changes = number("total_changes()");
    carry(2, {2.5 * ring, 0});
    EXPECT_TRUE(shows("8"));
    EXPECT_EQ(number("total_changes()"), changes);

    // The finger goes 70 below the wanted spot. The arrow itself is then 1.5 rings from the centre
    // and scores 9, not the 8 it showed at 2.5 rings.
    move({160, 202 + 70 + 1.5 * ring});
    up();
    EXPECT_EQ(stored(), "2:9");
    EXPECT_EQ(number("score FROM event"), 9);
    EXPECT_THAT(texts(), testing::IsSupersetOf({"9/60::0X", "9/720::0X", "9"}));
    EXPECT_THAT(middleOf("#arrow2"), IsAt(160, 202 + 1.5 * ring));
    EXPECT_THAT(sounds().back(), testing::StartsWith("arrowRelease"));
}

TEST_F(Dragging, AnArrowIsCorrectedFoundAgainAndTakenBack) {
    const auto round = newRound("FITA 720");
    open(round);
    place(1, {3.5 * ring, 0});
    // The second drop must replace the first score, not add another shot.
    place(1);
    EXPECT_EQ(stored(), "1:X");

    press("#HOME");
    db().uncacheAll();
    open(round);
    EXPECT_THAT(middleOf("#arrow1"), IsAt(160, 202));
    // One tap on the slot leaves the shot alone; two in a row take it back.
    press("#slot1");
    EXPECT_EQ(stored(), "1:X");
    press("#slot1", 2);
    EXPECT_EQ(stored(), "");
    EXPECT_TRUE(shows("0/720::0X"));
    EXPECT_THAT(middleOf("#arrow1"), IsAt(middleOf("#slot1").x, middleOf("#slot1").y));
}

TEST_F(Dragging, TheTrayAsksForArrowsUntilAllArePlaced) {
    open(newRound("Vegas 300"));
    const std::string request = tr("xdQuiver_DragAll");
    placeAll(2);
    EXPECT_TRUE(find(request));
    place(3);
    EXPECT_FALSE(find(request));
    press("#slot1", 2);
    EXPECT_TRUE(find(request));
}

TEST_F(Dragging, TheArrowRisesAboveTheFingerAndStaysNearTheFace) {
    open(newRound("FITA 720"));
    down(middleOf("#arrow1"));
    move({100, 300});
    // Half of the 500 ms rise is over, so the arrow is 70 * 250 / 500 = 35 above the finger. The
    // later 300 ms complete the rise.
    advance(250);
    move({100, 250});
    EXPECT_THAT(middleOf("#arrow1"), IsAt(100, 250 - 35));
    advance(300);
    // However far down the finger goes, the arrow is held 150 below the centre of the face, and
    // letting go there is a miss.
    move({160, 2000});
    up();
    advance(600);
    EXPECT_THAT(middleOf("#arrow1"), IsAt(160, 202 + 150));
    EXPECT_EQ(stored(), "1:M");
}

// A mouse that rests sends nothing, and moves by a pixel as its button comes up.
TEST_F(Dragging, TheArrowRisesWhileTheHandRestsAndStaysWhereItIsSeen) {
    open(newRound("FITA 720"));
    for (const double rest : {100., 300., 900.}) {
        const ui::Point from = middleOf("#arrow1"), to{160, 202 + 25};
        down(from);
        for (const double part : {.3, .6, 1.}) {
            move({from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part});
            advance(60);
        }
        advance(rest);
        const ui::Point seen = middleOf("#arrow1");
        // The three moves take 180 ms before the rest begins. A rest of 100 gives 70 * 280 / 500 =
        // 39.2, one of 300 gives 67.2, and one of 900 is cut off at the full 70.
        EXPECT_NEAR(seen.y, to.y - 70 * std::min(1., (180 + rest) / 500), 3) << rest;
        move({to.x + .7, to.y});
        up();
        advance(600);
        const ui::Point put = middleOf("#arrow1");
        EXPECT_LT(std::hypot(put.x - seen.x, put.y - seen.y), 1) << rest;
    }
}

TEST_F(Dragging, ASmallSlipAtLiftingIsForgivenAfterARest) {
    open(newRound("FITA 720"));
    struct Case {
        double rest, slip, ms;
        bool isForgiven;
    };
    // Each of the last four cases breaks one condition of the first. The limits thus lie between
    // 350 and 450 ms of rest, 8 and 12 points of slip, and 100 and 200 ms from the slip to the
    // release.
    for (const Case& c : {Case{450, 8, 100, true}, Case{450, 8, 200, false}, Case{350, 8, 100, false},
                          Case{450, 12, 100, false}, Case{450, 40, 100, false}}) {
        carry(1, {});
        advance(c.rest);
        move({160 + c.slip, 202 + 70});
        advance(c.ms);
        up();
        advance(600);
        EXPECT_THAT(middleOf("#arrow1"), IsAt(160 + (c.isForgiven ? 0 : c.slip), 202))
            << c.rest << ' ' << c.slip << ' ' << c.ms;
    }
}

TEST_F(Dragging, ASecondFingerTakesNoArrow) {
    open(newRound("FITA 720"));
    const ui::Point other = middleOf("#arrow2");
    carry(1, {});
    // Arrow 1 is still in the hand here. The move and the release that follow must go on belonging
    // to it, and arrow 2 must stay unscored.
    down(other);
    move({160, 202 + 70});
    up();
    EXPECT_EQ(stored(), "1:X");
}

TEST_F(Dragging, ADragThatIsCutShortLeavesTheShotAsItWas) {
    const auto round = newRound("FITA 720");
    open(round);
    place(1, {1.5 * ring, 0});
    // Slot 1 interrupts the correction of a scored arrow, slot 2 the first placing of a new one.
    // Both are held 5.5 rings out, so a drop by mistake would change the stored 9 or add to it.
    for (const int slot : {1, 2}) {
        carry(slot, {0, 5.5 * ring});
        suspend();
        resume();
        advance(1000);
        EXPECT_EQ(stored(), "1:9");
        EXPECT_FALSE(find("#zoomFace"));
        EXPECT_THAT(middleOf("#arrow1"), IsAt(160 + 1.5 * ring, 202));
    }
    place(2);
    EXPECT_EQ(number("score FROM event"), 19);

    carry(3, {});
    key("back");
    advance(100);
    EXPECT_EQ(stored(), "1:9 2:X");
}

TEST_F(Dragging, AnArrowThatCannotBeStoredGoesBackToItsSlot) {
    open(newRound("FITA 720"));
    place(1);
    // Stands for a full disk.
    db().run("PRAGMA max_page_count=1");
    db().run(
        "CREATE TEMP TRIGGER grow AFTER UPDATE ON shot BEGIN UPDATE event SET name=zeroblob(9000000); END");
    place(2, {50, 0});
    if (alert()) answer("OK");
    EXPECT_EQ(stored(), "1:X");
    EXPECT_THAT(middleOf("#arrow2"), IsAt(middleOf("#slot2").x, middleOf("#slot2").y));

    db().run("DROP TRIGGER grow");
    // The same arrow can be placed once writing works again. The X counts 10, so the total is 10 +
    // 9 = 19, with nothing left over from the failed try.
    place(2, {1.5 * ring, 0});
    EXPECT_TRUE(shows("19/60::1X"));
    EXPECT_EQ(number("score FROM event"), 19);
}

TEST_F(Dragging, ACompleteEndIsChangedOnlyWhenReopened) {
    open(newPractice());
    place(3);
    press("#checkmarkEmpty");
    // Slot 3 would move a scored arrow and slot 4 would add one. The completed end refuses both,
    // and also the double tap that would take arrow 3 back.
    for (const int slot : {3, 4}) place(slot, {50, 0});
    EXPECT_TRUE(shows(tr("sceneEditEndMarkedComplete")));
    press("#slot3", 2);
    EXPECT_EQ(stored(), "3:X");

    press("#checkmarkFilled");
    place(4, {1.5 * ring, 0});
    EXPECT_EQ(stored(), "3:X 4:9");
}

TEST_F(Dragging, SomeoneElsesEventIsOnlyLookedAt) {
    const auto round = newRound("NFAA/IFAA Field 280: Cub", {}, newEvent(XEnumCategoryType::FIELD));
    open(round);
    chooseRow(3);
    place(1);
    press("#HOME");
    giveAway(round);
    // Taken after the event was given away, so that earlier writes do not count, and before the
    // round is opened, so that opening it may not write either.
    const int changes = number("total_changes()");

    open(round);
    place(1, {60, 0});
    EXPECT_TRUE(shows(tr("xdCardEvent_locked")));
    press("#slot1", 2);
    press("#checkmarkEmpty");
    press("#ARROW_RIGHT");
    EXPECT_TRUE(shows(tr("sceneEditEnd_mirrorCannotMoveToUnshotEnds")));
    press("#BACK");
    EXPECT_EQ(number("total_changes()"), changes);
}

TEST_F(Dragging, AnArrowOfAnEventOnAnotherDeviceStaysForThatReason) {
    const auto round = newRound("FITA 18 Meter");
    open(round);
    place(1);
    press("#HOME");
    utilsCloudState::setCloudDeviceRole(utilsCloudState::cloudDeviceRole_TBD);
    utilsCloudState::setCloudDeviceState(utilsCloudState::cloudDeviceState_Authoring);
    // The event was not given away this time. It is the lock naming another device that refuses
    // the change, and the message has to say so.
    round->event()->setDeviceLock("another device");

    open(round);
    press("#slot1", 2);
    EXPECT_TRUE(shows(tr("xdCardEvent_lockedToAnotherDevice")));
    EXPECT_EQ(stored(), "1:X");
}

TEST_F(Dragging, ScoringGoesOnAfterTroubleWithTheFile) {
    open(newRound("FITA 18 Meter"));
    place(1);
    db().run("PRAGMA query_only = 1");
    place(2);
    answer("OK");
    db().run("PRAGMA query_only = 0");
    place(3, {1.5 * ring, 0});
    EXPECT_EQ(stored(), "1:X 3:9");
    EXPECT_EQ(number("score FROM event"), 19);
}

TEST_F(Dragging, NumberedArrowsAreChosenFromTheWholeQuiver) {
    const auto end = open(newRound("FITA 18 Meter", {.numberedArrows = true}))->ends().front();
    // An end takes three arrows here, so arrow 1 is refused as the fourth. After arrow 5 is taken
    // back, arrow 1 fills the freed second place, which is why the numbers read 12, 1, 9 and not
    // 12, 9, 1.
    for (const int slot : {12, 5, 9, 1}) place(slot, {8. * slot - 50, 0});
    EXPECT_TRUE(shows(tr("sceneEditEndMaxArrowsPlaced")));
    press("#slot5", 2);
    place(1);
    std::vector<int> numbers;
    for (const auto& shot : end->shots()) numbers.push_back(shot->arrow()->number);
    EXPECT_THAT(numbers, ElementsAre(12, 1, 9));
}

TEST_F(Dragging, NumberedArrowsWaitForASetup) {
    open(newRound("FITA 18 Meter", {.numberedArrows = true}));
    fetchCurrentUser()->currentEquipConfigUUID.reset();
    for (const int slot : {5, 3, 1}) place(slot);
    EXPECT_TRUE(shows(tr("xdScoreCard_needsQuiver")));
    EXPECT_EQ(stored(), "") << "they would push each other out of their slots";
}

TEST_F(Dragging, UntilASetupHasComeArrowsAreAsThickAsTheLatestOnes) {
    const auto quiver = gear::current()->quiver();
    quiver->shaftUUID = *db().first<Uuid>("SELECT uuid FROM shaft ORDER BY diameter DESC");
    quiver->save();
    open(newRound("FITA 18 Meter"));
    // The user now points to a setup that has no row yet, so no quiver can be reached through it.
    // The shot must get the shaft of the quiver saved above; being the thickest one, it shows up a
    // fallback to a thinner shaft.
    fetchCurrentUser()->currentEquipConfigUUID = utilsUUID::getUUID();
    place(1);
    EXPECT_EQ(db().first<Uuid>("SELECT shaftUUID FROM shot WHERE score IS NOT NULL"), quiver->shaftUUID);
}

TEST_F(Dragging, AScoredArrowKeepsASlotWhateverBecameOfTheQuiver) {
    const auto round = newPractice({.numberedArrows = true});
    open(round);
    place(12, {1.5 * ring, 0});
    place(3, {-2.5 * ring, 0});
    // Arrow 12 now lies beyond the quiver's count of 6, and arrow 3 has lost its row. Arrow 12
    // keeps a slot under its own number, while the shot of arrow 3 is shown as arrow 1.
    db().run("UPDATE quiver SET arrowCount=6");
    db().run("DELETE FROM arrow WHERE number=3");
    db().uncacheAll();
    open(round);
    EXPECT_EQ(stored(), "1:9 2:8");
    EXPECT_THAT(middleOf("#arrow12"), IsAt(160 + 1.5 * ring, 202));
    EXPECT_THAT(middleOf("#arrow1"), IsAt(160 - 2.5 * ring, 202));
    // The slot added for arrow 12 must not push the tray under the button beside it.
    EXPECT_LE(find("#slot12")->x + find("#slot12")->w, find("#ENDSETCONFIG")->x);
}

TEST_F(Dragging, WithoutASetupThereAreTwelveArrows) {
    const auto round = newPractice();
    db().run("DELETE FROM equipConfig");
    db().uncacheAll();
    open(round);
    place(12);
    EXPECT_EQ(stored(), "12:X");
}

TEST_F(Dragging, AnotherQuiverShowsAtOnce) {
    open(newPractice());
    const auto quiver = fetchCurrentUser()->fetchCurrentEquipConfig()->quiver();
    quiver->arrowCount = 14;
    quiver->save();
    // The screen is already open and has built its tray. Slot 14 can be dragged from only if this
    // signal makes the tray follow the new count.
    setupChanged();
    advance(600);
    place(14);
    EXPECT_EQ(stored(), "14:X");
}

TEST_F(Dragging, AnOldArrowThatIsTakenBackKeepsItsShaft) {
    const auto round = newRound("FITA 720");
    const Uuid thin = gear::current()->quiver()->shaftUUID;
    open(round);
    place(1);
    press("#HOME");
    round->endSets()[0]->ends()[0]->shots()[1]->enter("9");  // the score card needs no shaft
    db().run(R"(UPDATE "end" SET firstPlacementTime=1)");
    const auto hall = gear::setup("Hall");
    hall->quiver()->shaftUUID = *db().first<Uuid>("SELECT uuid FROM shaft ORDER BY diameter DESC");
    hall->quiver()->save();
    gear::use(hall);
    db().uncacheAll();

    const auto old = XLogicRound::fetchRound(round->uuid);
    old->endSets()[0]->ends()[0]->shots()[1]->recallShot();
    open(old);
    press("#slot1", 2);
    EXPECT_EQ(stored(), "");
    // Shots 1 and 2 were scored before Hall became the current setup, so they return to the thin
    // shaft although both are empty by now. Shot 3 is scored for the first time and takes the
    // shaft of Hall.
    for (const int slot : {1, 2, 3}) place(slot);
    EXPECT_EQ(stored(), "1:X 2:X 3:X");
    EXPECT_THAT(db().all<Uuid>("SELECT shaftUUID FROM shot WHERE score IS NOT NULL ORDER BY shotInEnd"),
                ElementsAre(thin, thin, hall->quiver()->shaftUUID));
}

TEST_F(Dragging, OnATripleFaceEachArrowStaysOnItsSpot) {
    const auto round = newRound("FITA 3 Spot");
    open(round);
    // The offsets are -97, 0 and 97, one arrow for each spot from top to bottom. Arrow 1 then
    // moves to the lowest spot, 14 beside its centre, where it scores 9.
    for (const int slot : {1, 2, 3}) place(slot, {0, 97. * (slot - 2)});
    place(1, {14, 97});
    db().uncacheAll();
    open(round);
    press("#ARROW_LEFT");
    EXPECT_EQ(stored(), "1:9 2:X 3:X");
    // The joined spots are 3, 2 and 3, and adding 0 turns that text into the number 323.
    EXPECT_EQ(number("group_concat(scoringSpot, '') + 0 FROM shot"), 323);
    EXPECT_THAT(middleOf("#arrow1"), IsAt(160 + 14, 202 + 97));
}

TEST_F(Dragging, OfThreeTriesAtAnAnimalOneCounts) {
    open(newRound("IFAA Animal 280", {}, newEvent(XEnumCategoryType::FIELD)));
    chooseRow(1);
    EXPECT_THAT(texts(), testing::IsSupersetOf({"1", "2", "3"}));
    place(1);
    EXPECT_EQ(stored(), "1:20");
    // The alert interrupts the third arrow in mid-drag, which must not cost the first one its 20.
    carry(3, {});
    notices().infoMessage("An alert takes the touch.");
    answer("OK");
    EXPECT_TRUE(shows("20"));
    // Only one try scores, so the second arrow at the centre replaces the 20 with its own 16
    // instead of adding to it.
    place(2);
    EXPECT_EQ(stored(), "1:16");
    EXPECT_EQ(number("max(clusterShotNumber) FROM shot"), 2);
    EXPECT_FALSE(shows("20"));
}

TEST_F(Dragging, ALookAtTheFaceEndsWithATouchOfAnArrow) {
    open(newRound("FITA 720"));
    place(1);
    hold({120, 150}, 100);
    EXPECT_TRUE(find("#zoomFace"));
    EXPECT_FALSE(find("#arrow1"));
    // This touch is used up by closing the enlarged face; arrow 2 must not be scored by it.
    press("#arrow2");
    EXPECT_FALSE(find("#zoomFace"));
    EXPECT_TRUE(find("#arrow1"));
    EXPECT_EQ(stored(), "1:X");
}

TEST_F(Dragging, TheFaceStaysAsPaleAsItWasMade) {
    open(newRound("FITA 720"));
    drag({5, 111}, {5, 200});
    EXPECT_NEAR(settings().get("faceAlpha").get<double>(), 50, 3);
}

TEST_F(Dragging, AnArrowThatNeverLeavesItsSlotGoesBack) {
    open(newRound("FITA 720"));
    const ui::Point slot = middleOf("#slot3");
    drag(slot, {slot.x + 4, slot.y}, 60);
    advance(1100);
    EXPECT_EQ(stored(), "");
    EXPECT_THAT(middleOf("#arrow3"), IsAt(slot.x, slot.y));

    carry(3, {});  // whoever aims at the lowest ring has the finger over the tray again
    // The finger is back at the slot, but this time the arrow has been out on the face. It hangs
    // 70 above the finger, on the lowest ring, and so it scores 1 instead of going back.
    move({slot.x, slot.y - 4});
    up();
    EXPECT_EQ(stored(), "3:1");
}

TEST_F(Dragging, AnArrowThatIsPutBackWasNotShot) {
    open(newRound("FITA 18 Meter"));
    const ui::Point slot = middleOf("#slot1");
    // The arrow is put on its slot, 30 below it, and near the left edge at the same height. Each
    // must clear the score, not store a miss.
    for (const ui::Point put : {slot, ui::Point{slot.x, slot.y + 30}, ui::Point{20, slot.y}}) {
        place(1);
        ASSERT_NE(stored(), "");
        down(middleOf("#arrow1"));
        for (const double y : {250., 350., put.y}) {
            move({put.x, y});
            advance(300);
        }
        up();
        advance(100);
        EXPECT_EQ(stored(), "") << put.x << ' ' << put.y;
        EXPECT_THAT(middleOf("#arrow1"), IsAt(slot.x, slot.y));
    }
}

// While the finger aims at the lowest rings, it is over the slots.
struct LowHits : testing::TestWithParam<ui::Size>, OnScreen {
    LowHits() : OnScreen({.window = GetParam()}) {}

    // From each slot, and all along the lower edge of the face. Beside it, an arrow may go back to the tray.
    void tryAll(const Ptr<XLogicRound>& round) {
        int hits = 0;
        const auto end = thumb::openScoring(*this, round)->ends().front();
        // The tray sets the number of rounds: the loop ends at the first number that has no slot.
        // Each slot gets 15 drops, five across by three down.
        for (int slot = 1; find("#slot" + std::to_string(slot)); ++slot)
            for (const double x : {-145., -87., 0., 87., 145.})
                for (const double y : {100., 120., 135.}) {
                    thumb::carry(*this, slot, {x, y});
                    // Read while the arrow is still held, because the release can change the
                    // texts.
                    const auto shown = texts();
                    up();
                    // "3:1" gives "1". An empty label has no colon; npos + 1 wraps to 0, and the
                    // value is empty as well.
                    const std::string label = ScoringScreen::stored(),
                                      value = label.substr(label.find(':') + 1);
                    // A stored value must have been on show before the release. If nothing was
                    // stored, no M may have been promised.
                    EXPECT_EQ(std::ranges::count(shown, label.empty() ? "M" : value) > 0, !label.empty())
                        << slot << ": " << x << ", " << y;
                    if (!label.empty() && value != "M") ++hits;
                    // Empties the end, so that the next label describes a single shot.
                    for (const auto& shot : end->shots()) shot->recallShot();
                }
        // Without this, a run in which every drop missed or went back to the tray would pass.
        EXPECT_GT(hits, 30);
    }
};

TEST_P(LowHits, AreStoredAsTheyAreShown) {
    const auto faces = XLogicFace::fetchAllFacesSorted();
    for (const char* type : {"Fita Full", "Fita Vertical 3-Spot", "NFAA Indoor 5-Spot"}) {
        SCOPED_TRACE(type);
        tryAll(newPractice({.faceUUID = (*std::ranges::find(faces, type, &XLogicFace::type))->uuid}));
    }
}
INSTANTIATE_TEST_SUITE_P(OnPhones, LowHits, testing::Values(ui::Size{320, 480}, ui::Size{390, 844}));

TEST_F(Dragging, AMissUnderAnEndButtonCanBePickedUp) {
    open(newRound("FITA 720"));
    for (const double side : {-1, 1}) {
        // The miss lies 142 to the side and 135 above the centre, under a button at that corner.
        // The next place has to take hold of the arrow there, not press the button.
        place(1, {side * 142, -135});
        EXPECT_EQ(stored(), "1:M");
        place(1);
        EXPECT_EQ(stored(), "1:X") << side;
    }
}

TEST_F(Dragging, AMissUnderAQuickTabCanBePickedUp) {
    open(newRound("FITA 720"));
    place(1, {149, 140});
    EXPECT_EQ(stored(), "1:M");
    place(1);
    EXPECT_EQ(stored(), "1:X");
}

TEST_F(Dragging, AMissBesideTheFaceLeavesTheButtonForGroupsInReach) {
    open(newRound("FITA 18 Meter"));
    place(1, {-130, 135});
    place(2);
    EXPECT_EQ(stored(), "1:M 2:X");
    // The miss lies close to this button. The click shows that the button got the touch, and the
    // next place shows that the arrow can still be picked up.
    press("#CLUSTERING");
    EXPECT_THAT(sounds().back(), "click");
    place(1);
    EXPECT_EQ(stored(), "1:X 2:X");
}

TEST_F(Dragging, TheEndButtonsCoverNoRingOfTheFiveSpotFace) {
    open(newPractice({.faceUUID = databaseConstants::faceNfaaIndoor5Spot_UUID}));
    const ui::Point centre = thumb::centreOfFace(*this);
    const ui::Rect left = *find("#ARROW_LEFT"), right = *find("#PLUS");
    // Each arrow goes to the lower inner corner of its button, given as an offset from the centre
    // of the face. A miss at both corners means that no ring reaches under them.
    place(1, {left.x + left.w - centre.x, left.y + left.h - centre.y});
    place(2, {right.x - centre.x, right.y + right.h - centre.y});
    EXPECT_EQ(stored(), "1:M 2:M");
}

}  // namespace
