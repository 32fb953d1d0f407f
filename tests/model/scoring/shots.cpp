/*
 * Enters, places, corrects and takes back single arrows, and checks that each change reaches the
 * totals of the levels above and the analysis row of the shot. A score comes either from the card,
 * by enter or shoot, or from the face, by place, which adds a position; recallShot or the entry
 * "-" empties the shot again. Totals are compared as strings of score, arrows, X count and hits,
 * the first two with their maximum. The user's current setup is shared state: takeUpSetup replaces
 * it, and what a shot records depends on which one was current.
 */
#include "ScoringTest.h"
#include "base/time/Clock.h"
#include "data/settings/keys.h"
#include "model/equipment/XLogicArrow.h"
#include "model/equipment/XLogicBow.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/equipment/XLogicQuiver.h"
#include "model/equipment/XLogicShaft.h"
#include "model/people/XLogicUser.h"
#include "model/scoring/shots/PlottedShot.h"
#include "model/scoring/shots/XLogicShotMetric.h"
#include "model/targets/XLogicDistance.h"

using model::ShotOrder;

namespace {

struct Shots : ScoringTest {
    // Makes a new bow, quiver and setup on each call and leaves the setup as the current one. Bow
    // and quiver are saved first, so the setup refers to rows that exist; fresh identifiers serve
    // as names that do not clash.
    Ptr<XLogicEquipConfig> takeUpSetup(int arrows) {
        const auto bow = XLogicBow::newFor(archer);
        const auto quiver = XLogicQuiver::newFor(archer);
        bow->name = quiver->name = newId();
        quiver->arrowCount = arrows;
        bow->save();
        quiver->save();
        const auto setup = create<XLogicEquipConfig>();
        setup->bowUUID = bow->uuid;
        setup->quiverUUID = quiver->uuid;
        setup->save();
        fetchCurrentUser()->setCurrentEquipConfig(*setup);
        return setup;
    }

    static std::vector<int> slotsOf(const std::vector<Ptr<XLogicShot>>& shots) {
        std::vector<int> slots;
        for (const auto& shot : shots) slots.push_back(shot->shotInEnd);
        return slots;
    }
    const Hit nine{.score = 9, .scoreString = "9", .distance = 1.5, .angle = 90, .scoringSpot = 2};
};

}  // namespace

TEST_F(Shots, EveryLevelFollowsMissesCorrectionsAndClearedArrows) {
    auto round = newRound("Vegas 300");
    expectStored(*round, "0/300 0/30 X0 H0");
    shoot(*round, "X 10 M");
    expectStored(*round, "20/300 3/30 X1 H2");
    shoot(*round, "X X 7");
    expectStored(*round, "47/300 6/30 X3 H5");

    const auto first = endOf(round, 1)->shots();
    // From 47 points, turning X into 10 costs only an X, turning M into 9 adds 9 points and a hit,
    // "-" removes the 10 and recallShot the 9. That leaves 37 points from four arrows.
    first[0]->enter("10");
    expectStored(*round, "47/300 6/30 X2 H5");
    first[2]->place(nine);
    expectStored(*round, "56/300 6/30 X2 H6");
    first[1]->enter("-");
    expectStored(*round, "46/300 5/30 X2 H5");
    first[2]->recallShot();
    expectStored(*round, "37/300 4/30 X2 H4");
    EXPECT_THAT([&] { first[1]->enter("11"); }, Throws<Error>());

    round = reloaded(round);
    EXPECT_EQ(round->fetchScore(), round->totals);
    // Once the end is reopened, the 8 lands in one of its gaps, so erasing the end takes away 10 +
    // 8 = 18 points and two arrows. The maximum loses 30, and the second end moves up to number 1.
    endOf(round, 1)->setIsComplete(false);
    shoot(*round, "8");
    expectStored(*round, "45/300 5/30 X2 H5");
    endOf(round, 1)->erase();
    expectStored(*round, "27/270 3/27 X2 H3");
    EXPECT_EQ(endOf(round, 1)->endOfSet, 1);
    EXPECT_THAT(run.errors, IsEmpty());
}

// A miss from the card is stored as "0" while one from the face is given as "M"; fetchScoreString
// shows both as "M", and a recalled shot as an empty string.
TEST_F(Shots, AMissIsShownAlikeHoweverItWasEntered) {
    const auto shot = endOf(newRound("Vegas 300"), 1)->shoot("M");
    EXPECT_EQ(shot->fetchScoreString(), "M");
    EXPECT_EQ(shot->scoreString, "0") << "as stored";
    shot->place({.score = 0, .scoreString = "M", .distance = 11, .angle = 40});
    EXPECT_EQ(shot->fetchScoreString(), "M");
    shot->recallShot();
    EXPECT_EQ(shot->fetchScoreString(), "");
}

// Overwriting a score keeps the setup the arrow was shot with, while clearing it and entering it
// anew takes the current one. Thirteen hours later even that changes nothing. An event dated a
// week back must behave alike, so the event's own date does not decide.
TEST_F(Shots, AnArrowKeepsItsSetupUnlessItIsTakenBackSoon) {
    for (const bool isPast : {false, true}) {
        SCOPED_TRACE(isPast);
        const auto forgotten = takeUpSetup(6);
        const auto round = newRound("Vegas 300");
        round->event()->isHistorical = isPast;
        if (isPast) round->event()->date -= 7 * 24 * 3600;
        round->event()->save();
        const auto shot = endOf(round, 1)->shoot("9");
        // An analysis row has the same UUID as its shot, so one key finds both.
        const auto expectSetup = [&](const Ptr<XLogicEquipConfig>& setup) {
            for (const char* table : {"shot", "analysis"})
                EXPECT_EQ(db().row(table, shot->uuid)["equipConfigUUID"], text(setup->uuid)) << table;
        };
        const auto right = takeUpSetup(6);
        shot->enter("8");
        expectSetup(forgotten);
        shot->enter("-");
        shot->enter("8");
        expectSetup(right);

        run.advance(13 * 3'600'000.);
        takeUpSetup(6);
        shot->enter("7");
        expectSetup(right);
        shot->recallShot();
        shot->place(nine);
        expectSetup(right);
    }
}

TEST_F(Shots, AnAnalysisRowTellsAllThatIsAroundItsShot) {
    const auto setup = takeUpSetup(6);
    const auto round = newRound("Vegas 300", {.useInsideOut = true, .numberedArrows = true});
    const auto end = endOf(round, 2);
    const auto shot = end->getUnshotShot(5);
    shot->arrowUUID = setup->quiver()->arrow(5)->uuid;
    run.advance(60'000);
    shot->place(nine, Aspect::LEFT);
    const auto placed = Clock::epoch();
    // The arrow is moved a minute later, without naming a spot or an aspect. Distance and angle
    // follow the new hit, while the date, spot 2 and LEFT stay from the first placing.
    run.advance(60'000);
    shot->place({.score = 9, .scoreString = "9", .distance = 1.25, .angle = 45});

    const Json expected{{"score", 9},
                        {"distance", 1.25},
                        {"angle", 45},
                        {"scoringSpot", 2},
                        {"date", placed},
                        {"arrowNumber", 5},
                        {"endOfSet", 2},
                        {"faceAspect", "LEFT"},
                        {"faceCmDiameter", 20},
                        {"scoredInsideOut", 1},
                        {"equipConfigUUID", text(setup->uuid)},
                        {"archerUUID", me},
                        {"shaftDiameter", shot->shaft()->diameter},
                        {"roundUUID", text(round->uuid)},
                        {"faceGroupUUID", text(faceGroupFitaUUID)},
                        {"setUUID", text(end->setUUID)},
                        {"distanceUUID", text(end->getDistance()->uuid)}};
    const Json stored = db().row("analysis", shot->uuid);
    for (const auto& [column, value] : expected.items())
        EXPECT_EQ(stored.value(column, Json()), value) << column;

    // Arrow 5 already has its shot and gets it back; arrow 1 has none and is offered the next free
    // slot. Columns go by arrow number here, so 5 is filled and 1 is empty.
    EXPECT_EQ(end->getUnshotShot(5), shot);
    EXPECT_EQ(end->getUnshotShot(1), end->shots()[1]);
    EXPECT_EQ(end->getArrowForDisplayColumn(5), shot);
    EXPECT_EQ(end->getArrowForDisplayColumn(1), nullptr);
}

TEST_F(Shots, MovingOneWithinItsRingLeavesTheTotalsAlone) {
    const auto shot = endOf(newRound("Vegas 300"), 1)->getUnshotShot(1);
    changeLog().purgeChangeLog();
    shot->place(nine);
    EXPECT_THAT(entries(), testing::UnorderedElementsAre("update shot PENDING", "update endSet PENDING",
                                                         "update round PENDING", "update event PENDING",
                                                         "update end PENDING"));
    // Purging separates the two steps. A first score changes the totals up to the event, but a new
    // angle leaves the score as it was, so only the shot is written.
    changeLog().purgeChangeLog();
    shot->angle = 10;
    shot->save();
    EXPECT_THAT(entries(), ElementsAre("update shot PENDING"));
    EXPECT_EQ(strayAnalysisRows(), 0);
}

TEST_F(Shots, OneThatCannotBeStoredLeavesNoTrace) {
    const auto round = newRound("Vegas 300");
    shoot(*round, "10");
    auto second = endOf(round, 1)->shots()[1];
    // A score and its analysis row stand or fall together: when the row is refused, the shot in
    // memory goes back to having no score and the totals stay at 10.
    refuse("INSERT ON analysis");
    EXPECT_THAT([&] { second->enter("9"); }, Throws<Error>());
    EXPECT_EQ(second->score, std::nullopt);
    expectStored(*round, "10/300 1/30 X0 H1");

    db().run("DROP TRIGGER refusal");
    second = endOf(reloaded(round), 1)->shots()[1];
    second->enter("9");
    expectStored(*round, "19/300 2/30 X0 H2");

    // With the database closed, the entry has no effect and raises no exception; the shot keeps
    // the 9 that was stored last.
    db().close();
    second->enter("8");
    EXPECT_EQ(second->score, 9);
}

TEST_F(Shots, AShotAloneKeepsItsEventAliveEvenWhenItsEndIsErased) {
    // Only the shot is held here. End, set, round and event are reached through it, even after the
    // cache has been emptied.
    const auto shot = endOf(newRound("Vegas 300"), 1)->shoot("9");
    shot->enter("X");
    expectStored(*shot->setEnd()->set()->round(), "10/300 1/30 X1 H1");
    shot->setEnd()->erase();
    EXPECT_EQ(shot->setEnd()->set()->ends().size(), 9);
    EXPECT_THAT([&] { shot->enter("8"); }, ThrowsMessage<Error>(HasSubstr("after it has been deleted")));
    db().uncacheAll();
    EXPECT_EQ(shot->setEnd()->set()->round()->event()->totals.maxScore, 270);

    // Conversely, an event that only the cache holds must go away with it, so nothing below it may
    // keep it alive in a circle.
    const std::weak_ptr event = newRound("Vegas 300")->event();
    db().uncacheAll();
    EXPECT_TRUE(event.expired());
}

TEST_F(Shots, APracticeEndKeepsWhatWasShotAndFillsUpWhenItIsOpenedAgain) {
    takeUpSetup(8);
    const auto round = newPractice();
    const auto end = endOf(round, 1);
    shoot(*end, "7 X 9 M 10");
    end->shots()[2]->recallShot();
    // Completing the end drops slots without an arrow, so the recalled 9 leaves 1, 2, 4 and 5. By
    // score, X goes before 10. The maximum of a practice session grows with the arrows shot, here
    // 4 x 10.
    end->setIsComplete(true);
    end->beginScoring();
    EXPECT_THAT(slotsOf(end->shots()), ElementsAre(1, 2, 4, 5));
    EXPECT_THAT(slotsOf(end->sortArrows(ShotOrder::ByScore)), ElementsAre(2, 5, 1, 4));
    expectStored(*round, "27/40 4/4 X1 H3");

    // Reopening fills the end up to 8 slots, the size of the quiver. Columns cover just the four
    // arrows shot, so the fifth is empty although slot 5 is in use.
    end->setIsComplete(false);
    EXPECT_THAT(slotsOf(endOf(reloaded(round), 1)->shots()), ElementsAre(1, 2, 3, 4, 5, 6, 7, 8));
    EXPECT_EQ(end->getUnshotShot(3)->score, std::nullopt);
    EXPECT_EQ(end->getArrowForDisplayColumn(2)->score, 10);
    EXPECT_EQ(end->getArrowForDisplayColumn(5), nullptr);
    EXPECT_EQ(end->maxshotInEndShot(), 5);

    const auto set = reloaded(round)->endSets().front();
    shoot(*set->addEnd(), "5");
    expectStored(*round, "32/50 5/5 X1 H4");
    EXPECT_FALSE(set->endNumbered(2)->isFinalEnd());
    // The miss counts in the average: 32 points over 5 arrows.
    EXPECT_EQ(set->fetchStatistics().avg, 6.4);
    EXPECT_EQ(set->displayColumnCount(8), 4);
}

TEST_F(Shots, RecallingOneDropsItsMetricsAndClosesTheGapInTheSequence) {
    using enum XEnumMetricType;
    auto round = newRound("Vegas 300", {.useShotMetrics = true});
    shoot(*round, "9 9 9");
    auto shots = endOf(round, 1)->shots();
    // The third arrow is numbered 1, the first 2 and the second 3. Recalling the first leaves a
    // gap at 2, so the second moves from 3 to 2.
    for (int place = 0; const int slot : {2, 0, 1}) shots[slot]->setShotSequence(++place);
    shots[1]->createOrUpdateShotMetric(DURATION_WHOLE_SHOT, {.floatMetric = 7.5});
    shots[1]->createOrUpdateShotMetric(SHOT_QUALITY_ARCHER, {.intMetric = 2});
    shots[1]->createOrUpdateShotMetric(SHOT_QUALITY_ARCHER, {.intMetric = 4});
    shots[0]->recallShot();

    shots = endOf(reloaded(round), 1)->shots();
    Lines values;
    for (const auto& metric : shots[1]->shotMetrics()) values.push_back(metric->getValueString());
    // The place in the sequence is itself a metric, and the second quality has replaced the first.
    // These three and the sequence of the third arrow make the 4 rows counted below.
    EXPECT_THAT(values, ElementsAre("2", "7.5 seconds", "4 of 5"));
    EXPECT_FALSE(shots[0]->hasMetrics());
    EXPECT_EQ(shots[2]->getShotSequence(), 1);
    EXPECT_EQ(count("shotMetric"), 4);
}

TEST_F(Shots, RebuiltAnalysisRowsNameTheSetupThatEachWasShotWith) {
    connectToCloud(utilsCloudState::cloudDeviceRole_Master);
    const auto old = takeUpSetup(6);
    shoot(*newRound("Vegas 300"), "X 9 M 8");
    shoot(*newRound("Imperial: York"), "9 7");
    EXPECT_EQ(count("analysis"), 0);

    // No analysis rows were written while the device was connected, so they are rebuilt after
    // disconnecting. By then another setup is current, yet the rows must name the old one.
    takeUpSetup(12);
    utilsCloudState::setCloudDeviceState(utilsCloudState::cloudDeviceState_Disconnected);
    std::vector<int> progress;
    XLogicEvent::restoreAnalysisData(
        scope, [&](int shots) { progress.push_back(shots); }, [&] { progress.push_back(-1); });
    run.advance(1000);
    EXPECT_THAT(progress, ElementsAre(4, 2, -1));
    EXPECT_EQ(strayAnalysisRows(), 0);
    EXPECT_THAT(db().all<Uuid>("SELECT DISTINCT equipConfigUUID FROM analysis"), ElementsAre(old->uuid));
}

TEST_F(Shots, AFaceOfAnotherGroupCostsNoArrow) {
    const auto round = newRound("Vegas 300");
    // The face changes only on the object. The arrow still counts, but a face of a foreign group
    // must not be remembered as the last one used for this group.
    round->endSets().front()->faceUUID = faceNfaaIndoor5Spot_UUID;
    shoot(*round, "9");
    expectStored(*round, "9/300 1/30 X0 H1");
    EXPECT_NE(keys::lastFitaFaceUUID.get(), faceNfaaIndoor5Spot_UUID);
    EXPECT_EQ(keys::lastArrowsPerEnd.get(), 3);
}

TEST_F(Shots, OnlyPlacedOnesArePlottedButForTheEndSet) {
    const auto round = newRound("Vegas 300");
    const auto event = round->event();
    // An arrow from the card has no position, so there is nothing to plot until one is placed. The
    // end set later lists both arrows, the event only the placed one.
    shoot(*round, "8");
    EXPECT_FALSE(event->canShowFace());
    endOf(round, 1)->shots()[1]->place(nine);
    EXPECT_TRUE(event->canShowFace());
    db().run("DELETE FROM analysis");  // as on a device that is in an account
    EXPECT_TRUE(event->canShowFace());
    EXPECT_EQ(round->endSets().front()->getShotArrows().size(), 2);
    EXPECT_EQ(round->endSets().front()->shotsTakenViaScoreCard(), 1);
    ASSERT_EQ(event->getShotArrows().size(), 1);
    EXPECT_EQ(event->getShotArrows().front().faceCmDiameter, 20);

    // A round on a different face in the same event rules the picture out, although the placed
    // arrow is still there.
    shoot(*newPractice({.faceUUID = faceNfaaIndoor5Spot_UUID}, event), "5");
    EXPECT_FALSE(event->canShowFace());
}
