/*
 * Tests how the shots of one end are divided among the members of a team. The fixture saves a
 * team, join() adds archers to it, and round() builds a round in an event of that team. Tests then
 * open the round on the scoring screen, or work directly on its ends and sets. Members have to
 * join before the round is opened or scored, because the slots depend on them.
 */
#include "data/constants/roundConstants.h"
#include "display/quickTabs/XDQuickTabHolder.h"
#include "model/matches/XLogicTeam.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/TeamEnd.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/events/utilsEvent.h"
#include "model/scoring/shots/XLogicShot.h"
#include "model/targets/XLogicFace.h"
#include "scoring/ScoringScreen.h"
#include "support/samples/people.h"

using namespace databaseConstants;

namespace {

struct TeamEnds : ScoringScreen {
    // Makes an archer and writes the membership straight into teamMap, then returns the archer's
    // UUID for comparison with the owners of shots.
    Uuid join(const std::string& name) const {
        const Uuid archer = people::meet({name})->uuid;
        db().run(
            "INSERT INTO teamMap (uuid, ownerUUID, archerUUID, teamUUID) VALUES (:id, :me, :archer, :team)",
            {{"id", utilsUUID::getUUID()},
             {"me", db().currentUserUUID},
             {"archer", archer},
             {"team", team->uuid}});
        return archer;
    }
    Ptr<XLogicRound> round(const Uuid& type) const {
        const auto event = XLogicEvent::createEvent({.categoryTypeEnum = XEnumCategoryType::TARGET,
                                                     .archerUUID = db().currentUserUUID,
                                                     .teamUUID = team->uuid});
        return utilsEvent::buildNewRound(*event, XLogicRoundType::fetchRoundType(type));
    }

    // Saved during construction, so that the rows written by join() and the events made by round()
    // can refer to its UUID.
    const Ptr<XLogicTeam> team = [] {
        const auto made = create<XLogicTeam>();
        made->name = "Indoor";
        made->save();
        return made;
    }();
};

TEST_F(TeamEnds, AnEndIsScoredInTheMembersOwnSlots) {
    // Ann joins before Bob, and the order matters: slots 1 and 2 become hers, 3 and 4 his.
    const Uuid ann = join("Ann"), bob = join("Bob");
    const auto set = open(round(roundTypeUUID_WA18MixedTeamRecurveEliminationRound));
    EXPECT_TRUE(shows("Ann") && shows("Bob"));
    // Bob's name stands between the two groups, so slot 2 lies to its left and slot 3 to its
    // right.
    EXPECT_LT(middleOf("#slot2").x, middleOf("Bob").x);
    EXPECT_GT(middleOf("#slot3").x, middleOf("Bob").x);
    // Slot 3 is filled before slot 1 to show that an arrow stays in the slot it was placed in, and
    // does not move up to the first free one.
    place(3);
    place(1);
    EXPECT_EQ(stored(), "1:X 3:X");
    std::vector<Uuid> archers;
    for (const auto& shot : set->ends().front()->shots()) archers.push_back(shot->archerUUID);
    EXPECT_THAT(archers, ElementsAre(ann, ann, bob, bob));
}

TEST_F(TeamEnds, WhereOneArrowCountsForAllTheLastOneStays) {
    join("Ann"), join("Bob");
    const auto shootOff = round(roundTypeUUID_WA18MixedTeamRecurveEliminationRound);
    // With one shot per end there is still a slot for each of the two members. This is saved
    // before the round is opened, as the slots are laid out from it.
    shootOff->endSets()[0]->shotsPerEnd = 1;
    shootOff->endSets()[0]->save();
    open(shootOff);
    place(1);
    EXPECT_EQ(stored(), "1:X");
    // The arrow in slot 2 replaces the one in slot 1, since the end counts a single arrow.
    place(2);
    EXPECT_EQ(stored(), "2:X");
}

TEST_F(TeamEnds, WithoutItsMembersATeamRoundKeepsTheTargetTray) {
    // A mixed team needs two members. With one, no names are shown and the four slots appear in
    // the ordinary tray.
    join("Ann");
    open(round(roundTypeUUID_WA18MixedTeamRecurveEliminationRound));
    EXPECT_FALSE(shows("Ann"));
    EXPECT_TRUE(find("#slot4"));
}

TEST_F(TeamEnds, TheSlotsAreSharedOutInTurn) {
    join("Ann");
    join("Bob");
    struct Case {
        int shots, slotsEach;
        std::size_t made;
    };
    const auto end = round(roundTypeUUID_WA18MixedTeamRecurveEliminationRound)->endSets()[0]->ends()[0];
    // Slots per member are the shots divided by two, rounded up: 3 shots give 2 slots each. The
    // shots made are the larger of the shots per end and the number of members, so 1 shot still
    // makes 2, while 3 make 3 and 6 make 6.
    for (const Case& c : {Case{1, 1, 2}, Case{2, 1, 2}, Case{3, 2, 3}, Case{6, 3, 6}}) {
        end->set()->shotsPerEnd = c.shots;
        end->beginScoring();
        EXPECT_EQ(TeamEnd::of(*end).slotsEach, c.slotsEach) << c.shots;
        EXPECT_EQ(end->shots().size(), c.made) << c.shots;
    }
}

TEST_F(TeamEnds, ItsFaceIsChangedToAnotherOfItsKind) {
    const auto set = round(roundTypeUUID_WA18MixedTeamRecurveEliminationRound)->endSets()[0];
    const auto before = set->faceUUID;
    int changes = 0;
    gQuickTabs().assertTeamScoringConfigTab({.endSet = set->uuid, .changeFaceCallback = [&] { ++changes; }});
    // Confirming without choosing another face must not call the callback.
    press({"#TEAMSCORINGCONFIG", "#TARGETSIZE", "OK"});
    EXPECT_EQ(changes, 0);
    const auto faces =
        XLogicFace::fetchFacesInEquivalencyGroup(XLogicFace::fetchFace(*before)->equivalencyGroup);
    const auto other = std::ranges::find_if(faces, [&](auto& face) { return face->uuid != before; });
    // An assertion and not an expectation, because the iterator is dereferenced next and that is
    // undefined at the end of the range.
    ASSERT_NE(other, faces.end());
    press({"#TARGETSIZE", (*other)->getDisplayString(), "OK"});
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(XLogicSet::fetchSetIfExists(set->uuid)->faceUUID, (*other)->uuid);
}

}  // namespace
