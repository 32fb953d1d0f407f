/*
 * Exercises the ends of a round and the sets that hold them: numbering, sorting, stepping,
 * completion, statistics, timers and texts. The tests build a round, change it through its ends or
 * sets, and compare objects, stored rows or wording. Ends get their numbers while shooting goes
 * on, so the order of the calls in a test decides what is expected.
 */
#include "ScoringTest.h"
#include "base/storage/Store.h"
#include "base/time/Clock.h"
#include "base/time/utilsDate.h"
#include "model/rounds/XLogicRoundArrow.h"
#include "model/rounds/XLogicRoundEnd.h"
#include "model/targets/XLogicDistance.h"

using model::SetStatistics;

namespace {

struct Ends : ScoringTest {
    static std::vector<int> storedNumbers() {  // in the order of the course
        // An end without a place yet is stored as 9999 and read here as 0. Ordering by rowid keeps
        // the positions in the list fixed while the numbers change.
        return db().all<int>(R"(SELECT iif(endOfSet=9999, 0, endOfSet) FROM "end" ORDER BY rowid LIMIT 7)");
    }
};

}  // namespace

TEST_F(Ends, StationsAreNumberedInTheOrderInWhichTheyAreShot) {
    const auto round = newRound("NFAA/IFAA Field 280: Cub");
    const auto set = round->endSets().front();
    const auto course = set->ends();
    EXPECT_THAT(storedNumbers(), ElementsAre(0, 0, 0, 0, 0, 0, 0));

    shoot(*course[4], "X 5 4 M");
    // X, 5, 4 and M make 5+5+4+0 = 14. The miss counts as an arrow but not as a hit, hence 4
    // arrows and H3.
    expectStored(*round, "14/280 4/56 X1 H3");
    EXPECT_EQ(set->indexOfEnd(*course[4]), 1);
    EXPECT_THROW(course[4]->setRoundEnd(nullptr), Error) << "its arrows would go with the target";
    course[5]->beginScoring();  // opened, but not shot
    EXPECT_THAT(storedNumbers(), ElementsAre(0, 0, 0, 0, 1, 2, 0));
    // course[5] got number 2 when it was opened, but as it has no arrows the next station that is
    // shot takes the 2, and course[5] goes back to 0.
    shoot(*course[6], "5 5");
    shoot(*course[0], "3 3 3 3");
    course[2]->setIsComplete(true);  // closed without shooting
    EXPECT_THAT(storedNumbers(), ElementsAre(3, 0, 4, 0, 1, 0, 2));
    expectStored(*round, "36/280 10/56 X1 H9");

    EXPECT_EQ(endOf(reloaded(round), 2)->uuid, course[6]->uuid);
    // These go by the order of shooting, not of the course. course[6] is second and has two of its
    // four arrows; course[2] is fourth but without arrows, so the highest with shots is course[0].
    EXPECT_EQ(set->fetchFirstIncompleteEnd(), course[6]);
    EXPECT_EQ(set->fetchHighestEndWithShots(), course[0]);
    EXPECT_EQ(set->nextEnd(*course[4]), course[6]);
    EXPECT_EQ(set->ends(), course) << "asking has reordered them";
    XLogicEnd::fetchEndIfExists(course[6]->uuid)->erase();
    // The later numbers close up, 3 to 2 and 4 to 3. The last 0 belongs to the eighth station,
    // which has moved into the seven rows that are read.
    EXPECT_THAT(storedNumbers(), ElementsAre(2, 0, 3, 0, 1, 0, 0));
    expectStored(*round, "26/260 8/52 X1 H7");
}

TEST_F(Ends, StationsThatAreNotShotYetGoByTheNumbersInTheirNames) {
    const auto set = newRound("NFAA/IFAA Field 280: Cub")->endSets().front();
    // Numbers inside the names compare by value: 5 before 45 and 2 before 10, where plain text
    // order would reverse both.
    const Lines names{"Bunny",        "Peg 5 yd",      "Peg 45 yd", "Peg 50 yd",
                      "Peg 50 yd, 2", "Peg 50 yd, 10", "Walk-up"};
    // Gives the names out backwards, so that the order of the course cannot pass for the sorted
    // one. The stations called Z sort last and are cut off below.
    for (std::size_t place = 0; const auto& end : set->ends())
        end->roundEnd->name = ++place <= names.size() ? names[names.size() - place] : "Z";
    Lines sorted;
    for (const auto& end : set->sortEnds(SortOrder::Increasing)) sorted.push_back(end->getDisplayString());
    sorted.resize(names.size());
    EXPECT_EQ(sorted, names);
}

TEST_F(Ends, EachArrowOfAWalkUpHasTheDistanceOfItsStake) {
    auto stations = newRound("NFAA/IFAA Field/Field 560")->endSets().front()->ends();
    std::erase_if(stations, [](auto& end) { return end->roundEnd->roundArrows.size() != 4; });
    shoot(*stations.at(0), "5 5 5 5");
    std::vector<Uuid> stakes;
    for (const auto& stake : stations[0]->roundEnd->roundArrows) stakes.push_back(stake->distanceUUID);
    EXPECT_EQ(db().all<Uuid>("SELECT distanceUUID FROM analysis ORDER BY rowid"), stakes);
}

TEST_F(Ends, HoldTheSameArrowsOnWhicheverDeviceTheyAreShot) {
    const auto arrowsOn = [](const Ptr<XLogicRound>& round) {  // on a device that has not received the shots
        // No commit follows, so the second call finds the round as unshot as the first did. Equal
        // lists then mean that the uuids come from the round and not from chance.
        const Transaction givenUp;
        const auto end = endOf(reloaded(round), 1);
        end->shoot("5");
        std::vector<Uuid> arrows;
        for (const auto& shot : end->shots()) arrows.push_back(shot->uuid);
        return arrows;
    };
    for (const char* type : {"Vegas 300", "NFAA/IFAA Field/Field 560"}) {
        const auto round = newRound(type);
        EXPECT_EQ(arrowsOn(round), arrowsOn(round)) << type;
    }
    const auto practice = newPractice();  // there, arrows that are not shot are deleted
    EXPECT_NE(arrowsOn(practice), arrowsOn(practice));
}

TEST_F(Ends, SteppingDoesNotDependOnHowAScreenHasSortedThem) {
    const auto set = newRound("Vegas 300")->endSets().front();
    settings().set("endSortOrder", "decreasing");
    const auto shown = set->sortEnds();
    EXPECT_EQ(shown.front()->getDisplayString(), "End #10");
    EXPECT_TRUE(shown.front()->isFinalEnd());
    // In decreasing order shown[3] is end 7, so the next is end 8 at shown[2] and the last is end
    // 6 at shown[4].
    EXPECT_EQ(set->nextEnd(*shown[3]), shown[2]);
    EXPECT_EQ(set->lastEnd(*shown[3]), shown[4]);
    EXPECT_EQ(set->nextEnd(*shown.front()), nullptr);
    EXPECT_EQ(set->lastEnd(*shown.back()), nullptr);
}

TEST_F(Ends, ASetIsCompleteWithItsEndsAndLeadsToTheNext) {
    const auto round = newRound("Imperial: York");
    const auto sets = round->endSets();
    for (const auto& end : sets[1]->ends())
        for (int arrow = 0; arrow < 6; ++arrow) end->shoot("7");
    // All 48 arrows of the second set are in, yet it counts as unshot until
    // markEndsCompleteIfPossible has run.
    EXPECT_EQ(round->getNextUnshotEndSet(*sets[0]), sets[1]);
    sets[0]->markEndsCompleteIfPossible();
    sets[1]->markEndsCompleteIfPossible();
    EXPECT_FALSE(sets[0]->isComplete());
    // Only the set right after the given one is considered: the second is now complete, and the
    // third is not offered instead.
    EXPECT_EQ(round->getNextUnshotEndSet(*sets[0]), nullptr);
    EXPECT_EQ(round->getNextUnshotEndSet(*sets[1]), sets[2]);
    EXPECT_EQ(round->getNextUnshotEndSet(*sets[2]), nullptr);
    EXPECT_EQ(storedTotals(*sets[1]), "336/432 48/48 H48");
    EXPECT_EQ(storedTotals(*round), "336/1296 48/144 H48");
    EXPECT_EQ(round->sortSets(SortOrder::Decreasing).front(), sets[2]);
}

TEST_F(Ends, StatisticsCountOnlyArrowsThatWereShot) {
    const auto round = newRound("Vegas 300");
    shoot(*round, "X 10 9  9 M 8  10");
    const SetStatistics counted = round->endSets().front()->fetchStatistics();
    // The X is counted apart, which leaves two plain tens.
    EXPECT_EQ(
        std::tie(counted.maxString, counted.maxCount, counted.maxLessOneString, counted.maxLessOneCount),
        std::tuple("10", 2, "9", 2));
    // The average is (10+10+9+9+0+8+10)/7 = 56/7 = 8: the miss is a shot, while the 23 arrows
    // still to come are left out.
    EXPECT_EQ(std::tie(counted.xCount, counted.hitCount, counted.shotCount, counted.avg),
              std::tuple(1, 6, 7, 8));
}

TEST_F(Ends, OfEqualSetsAreToldApart) {
    const auto names = [](const char* type) {
        std::vector<std::string> names;
        for (const auto& set : newRound(type)->endSets()) names.push_back(set->getDisplayString());
        return names;
    };
    EXPECT_THAT(names("IFAA/NFAA International 300"),
                ElementsAre("3 Arrows at 10 Stations (#1)", "3 Arrows at 10 Stations (#2)"));
    EXPECT_THAT(names("Imperial: York"), Each(Not(HasSubstr("#"))));
}

TEST_F(Ends, KeepTheirTimer) {
    const auto round = newPractice({.useTimer = true, .secondsPerEnd = 90});
    auto end = endOf(round, 1);
    const auto made = end->startTime;
    EXPECT_EQ(end->timerState, TimerState::INITIALIZED);
    run.advance(5000);
    end->deltaSeconds = 30;
    end->setTimerStatus(TimerState::PAUSED);
    end = endOf(reloaded(round), 1);
    EXPECT_EQ(std::tie(end->timerState, end->deltaSeconds), std::tuple(TimerState::PAUSED, 30));
    end->setTimerStatus(TimerState::CANCELED);
    // Cancelling a paused timer keeps its start time. Going through INITIALIZED again takes the
    // present time, 5000 ms or 5 s later, and clears deltaSeconds.
    EXPECT_EQ(end->startTime, made);
    end->setTimerStatus(TimerState::INITIALIZED);
    end->setTimerStatus(TimerState::CANCELED);
    EXPECT_EQ(std::tie(end->startTime, end->deltaSeconds), std::tuple(made + 5, 0));

    const auto set = end->set();
    for (const auto& [seconds, words] : {std::pair{45, "45 seconds/End"},
                                         {60, "1 minute/End"},
                                         {90, "1 minute 30 seconds/End"},
                                         {120, "2 minutes/End"}}) {
        set->secondsPerEnd = seconds;
        EXPECT_EQ(set->secondsPerEndDisplayString(), words);
    }
    // timerEnabled decides before secondsPerEnd, which still holds 120 here.
    set->timerEnabled = false;
    EXPECT_EQ(set->secondsPerEndDisplayString(), "Untimed");
}

TEST_F(Ends, SayWhatIsShot) {
    const auto practice = endOf(newPractice(), 1);
    EXPECT_THAT(practice->getDescription(),
                HasSubstr("\n   - Shooting: as many as you like\n   - Distance: 18 Meters\n\n\nThis is"));
    practice->shoot("9");
    const std::string when = utilsDate::formatted(Clock::epoch(), "%c");
    run.advance(24 * 3600 * 1000.);
    EXPECT_THAT(practice->getPhotoCaption(),
                testing::AllOf(testing::StartsWith("Distance: 18 Meters\nFace: "), testing::EndsWith(when)));
    EXPECT_THAT(practice->set()->getDisplayString(), testing::StartsWith("18 Meters :: "));

    const auto course = newRound("NFAA/IFAA Field 280: Cub")->endSets().front();
    EXPECT_THAT(
        (Lines{course->getDistanceString(), course->fetchFaceDisplayString(), course->getShotsPerEnd()}),
        ElementsAre("Variable Distances", "Various faces", "4"));
    EXPECT_THAT(said(), IsEmpty());
}
