/*
 * Checks the stations of a saved 3D course: how setAnimal changes a station and what becomes of
 * arrows already shot at it. The animal belongs to the course, so rounds on the same course share
 * it, while aspect, score and analysis rows stay with the end of each round. Every test starts
 * from a course of two stations and the first end of a round on it.
 */
#include <gmock/gmock.h>

#include "ScoringTest.h"
#include "data/constants/databaseConstants.h"
#include "model/rounds/XLogicRoundEnd.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/targets/XLogicAnimal.h"
#include "model/targets/XLogicDistance.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicFaceGroup.h"

using namespace databaseConstants;
using enum Aspect;

namespace {

struct Stations : ScoringTest {
    // Matches the displayed name and throws if there is none, so a test cannot go on with a null
    // animal.
    static Ptr<XLogicAnimal> animal(const std::string& maker, const std::string& name) {
        for (const auto& each : XLogicAnimal::fetchAllAnimalsForFaceGroupGivenManufacturer(
                 *XLogicFaceGroup::fetchFaceGroup(faceGroup3DIBOUUID), maker))
            if (each->getDisplayString() == name) return each;
        throw Error("No such animal: " + name);
    }
    static Uuid yards(int count) { return XLogicDistance::fetchFixedDistance(count, "Yards")->uuid; }

    // Members are initialised in the order of their declaration, so the course must stay above the
    // end, whose round is built from it.
    const Ptr<XLogicRoundType> woods = shooting::saveCourse(2);
    const Ptr<XLogicEnd> end = shooting::newRound("Woods")->endSets()[0]->ends()[0];
};

TEST_F(Stations, ACorrectedOneTakesItsArrowsAlong) {
    EXPECT_TRUE(end->lacksAnimal());
    end->setAnimal(*animal("Generic", "Deer"), XLogicDistance::fetchFixedDistance(30, "Yards"));
    end->beginScoring();
    end->shots()[0]->place({.score = 10, .scoreString = "10", .distance = .5, .angle = 90}, RIGHT);

    // The correction is carried into the analysis row of the arrow already shot, which then names
    // the new face and 35 yards.
    end->setAnimal(*animal("Rinehart", "Wolf"), XLogicDistance::fetchFixedDistance(35, "Yards"));
    EXPECT_EQ(end->faceAspect, RIGHT) << "the arrow was placed on it";
    EXPECT_EQ(end->getDisplayString(), "Wolf");
    EXPECT_EQ(db().first<Uuid>("SELECT distanceUUID FROM analysis"), yards(35));
    EXPECT_EQ(db().first<Uuid>("SELECT faceUUID FROM analysis"), animal("Rinehart", "Wolf")->face->uuid);

    // A null distance leaves the 35 yards in place.
    end->setAnimal(*animal("Rinehart", "Turkey"), nullptr);
    EXPECT_EQ(end->faceAspect, CIRCLE) << "it has no other";
    EXPECT_EQ(end->getDistance()->uuid, yards(35));
}

TEST_F(Stations, ALaterRoundChangesTheAnimalButNotTheArrowsOfAnEarlierOne) {
    end->setAnimal(*animal("Generic", "Deer"), XLogicDistance::fetchFixedDistance(30, "Yards"));
    end->beginScoring();
    end->shots()[0]->place({.score = 10, .scoreString = "10", .distance = .5, .angle = 90}, RIGHT);

    // The later round renames the station for both, but the earlier arrow keeps its score, its
    // aspect and the 30 yards it was shot from.
    const auto later = shooting::newRound("Woods")->endSets()[0]->ends()[0];
    later->setAnimal(*animal("Rinehart", "Turkey"), XLogicDistance::fetchFixedDistance(20, "Yards"));
    db().uncacheAll();
    const auto earlier = XLogicEnd::fetchEndIfExists(end->uuid);
    EXPECT_EQ(earlier->getDisplayString(), "Turkey");
    EXPECT_EQ(earlier->faceAspect, RIGHT);
    EXPECT_EQ(earlier->fetchScore().score, 10);
    EXPECT_EQ(db().first<Uuid>("SELECT distanceUUID FROM analysis"), yards(30));
}

TEST_F(Stations, StandInTheListByTheirNumbersHoweverTheyAreShot) {
    const auto set = end->set();
    const auto second = set->ends()[1];
    end->setAnimal(*animal("Rinehart", "Wolf"), nullptr);
    second->setAnimal(*animal("Generic", "Deer"), nullptr);
    EXPECT_THAT(set->sortEnds(SortOrder::Increasing), ElementsAre(end, second));
    // Shooting the second station first must not move it ahead of the first.
    second->shoot("10");
    EXPECT_THAT(set->sortEnds(SortOrder::Increasing), ElementsAre(end, second));
}

TEST_F(Stations, AnAnimalThatWasChosenInAnotherLanguageIsCalledInThisOne) {
    end->setAnimal(*animal("Generic", "Deer"), nullptr);
    // Replaces the name stored with the station; the display still says Deer, so it does not rely
    // on that text.
    db().run("UPDATE roundEnd SET name='Ciervo' WHERE name='Deer'");
    db().uncacheAll();
    EXPECT_EQ(XLogicEnd::fetchEndIfExists(end->uuid)->getDisplayString(), "Deer");
}

TEST_F(Stations, SomeoneElsesCourseIsShotAsItIs) {
    // The UUID of the course merely serves as an owner other than the archer. Such a station has
    // no animal yet does not report one as lacking, since the archer may not set it.
    db().run("UPDATE roundEnd SET ownerUUID=:other WHERE uuid=:station",
             {{"other", woods->uuid}, {"station", end->roundEnd->uuid}});
    db().uncacheAll();
    const auto foreign = XLogicEnd::fetchEndIfExists(end->uuid);
    EXPECT_TRUE(foreign->is3DStation());
    EXPECT_FALSE(foreign->canSetAnimal() || foreign->lacksAnimal());
    EXPECT_THROW(foreign->setAnimal(*animal("Generic", "Deer"), nullptr), Mishap);
}

}  // namespace
