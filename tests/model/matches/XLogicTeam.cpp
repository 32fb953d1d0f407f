/*
 * Creates teams through createTeam() and follows the rows of team and teamMap, with the entries
 * waiting for them, as a team is renamed, erased or refused for its size.
 */
#include "model/matches/XLogicTeam.h"

#include "base/Error.h"
#include "model/ModelTest.h"

using testing::ElementsAre;

namespace {

using Teams = ModelTest;

TEST_F(Teams, ATeamComesAndGoesWithItsMemberships) {
    const Uuid kim = id(newId()), abe = id(newId());
    const auto team = XLogicTeam::createTeam("Robins", {archer, kim, abe});
    EXPECT_EQ(team->teamTypeEnum, XEnumTeamType::ARCHER_3);
    EXPECT_THAT(team->memberUUIDs(), ElementsAre(archer, kim, abe));
    EXPECT_THAT(entries(), ElementsAre("insert team PENDING", "insert teamMap PENDING",
                                       "insert teamMap PENDING", "insert teamMap PENDING"));
    const auto pair = XLogicTeam::createTeam("Pair", {kim, abe});
    EXPECT_EQ(pair->teamTypeEnum, XEnumTeamType::ARCHER_2);

    team->name = "Wrens";
    team->save();
    EXPECT_EQ(rowOf(*team)["name"], "Wrens");

    // Five memberships exist here, three for Robins and two for Pair. Erasing must take just its
    // own three, although kim and abe are in both teams.
    team->erase();
    EXPECT_EQ(count("team"), 1);
    EXPECT_THAT(pair->memberUUIDs(), ElementsAre(kim, abe));
    EXPECT_EQ(count("teamMap"), 2);
}

TEST_F(Teams, HaveTwoOrThreeArchers) {
    EXPECT_THROW(XLogicTeam::createTeam("Alone", {archer}), Error);
    EXPECT_THROW(XLogicTeam::createTeam("Crowd", std::vector(4, archer)), Error);
    // Neither refusal may leave a team row behind.
    EXPECT_EQ(count("team"), 0);
}

}  // namespace
