/*
 * Checks that the animal of a target can be looked at while scoring without getting in the way of
 * it. Ends are given an animal, the screen is opened, and found rectangles, popups and stored
 * shots show whether the buttons, the end list and the score card still work beside the
 * description.
 */
#include "app/routes/rounds.h"
#include "model/rounds/XLogicRoundEnd.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/targets/XLogicAnimal.h"
#include "model/targets/XLogicDistance.h"
#include "scoring/ScoringScreen.h"

namespace {

using AnimalStation = ScoringScreen;

TEST_F(AnimalStation, ATapOnItsIconShowsTheAnimalAndDoesNothingElse) {
    saveCourse(2);
    const auto round = newRound("Woods");
    // Every end gets the same animal, so the name does not depend on which end is showing.
    for (const auto& end : round->endSets()[0]->ends()) {
        end->roundEnd->animalUUID = XLogicAnimal::fetchAllAnimalsForManufacturer("Rinehart").back()->uuid;
        end->roundEnd->save();
    }
    open(round);
    const auto showsAndCloses = [&] {
        press("#ANIMAL");
        EXPECT_TRUE(shows("Wolf"));
        EXPECT_THAT(where().popups, testing::SizeIs(1));
        back();
        EXPECT_THAT(where().popups, IsEmpty());
    };
    showsAndCloses();
    EXPECT_TRUE(shows("1 of 2"));

    // The same tap is repeated with the end list lying on top. Its callback fails the test if the
    // tap also chooses an end.
    nav().overlay(nav().showing(), route::OverlayEndList{.archer = db().currentUserUUID,
                                                         .endSet = round->endSets()[0]->uuid,
                                                         .chosen = [](Uuid) { FAIL(); }});
    advance(1000);
    showsAndCloses();
    EXPECT_EQ(nav().currentOverlay(), route::OverlayEndList::name);
}

TEST_F(AnimalStation, ItsDescriptionLeavesTheButtonsOfTheFaceInReach) {
    saveCourse(1);
    const auto round = newRound("Woods");
    const auto end = round->endSets()[0]->ends()[0];
    end->setAnimal(*XLogicAnimal::fetchAllAnimalsForManufacturer("Generic").front(),
                   XLogicDistance::fetchFixedDistance(30, "Yards"));
    open(round);
    // y grows downwards: the description must start below the icon and finish above the flip
    // button.
    const auto description = find("#DESCRIPTION").value(), flip = find("#FLIP").value();
    EXPECT_LE(description.y + description.h, flip.y);
    EXPECT_GE(description.y, find("#ANIMAL")->y + find("#ANIMAL")->h);
}

TEST_F(AnimalStation, ItsDescriptionLeavesTheScoreCardInReach) {
    const auto round = newRound("IFAA Animal 300");
    const auto set = round->endSets()[0];
    set->entryTypeEnum = XEnumEntryType::CARD;
    set->save();
    nav().go(route::SceneEditEnd{.endSet = set->uuid, .once = {.end = set->ends()[0]->uuid}});
    advance(600);
    EXPECT_TRUE(find("#DESCRIPTION"));
    // The first value entered on the card is stored and makes the description give way.
    press("#ROW1");
    EXPECT_THAT(stored(), Not(IsEmpty()));
    EXPECT_FALSE(find("#DESCRIPTION"));
}

}  // namespace
