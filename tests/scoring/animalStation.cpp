#include "app/routes/rounds.h"
#include "model/targets/XLogicAnimal.h"
#include "scoring/ScoringScreen.h"

namespace {

using AnimalStation = ScoringScreen;

TEST_F(AnimalStation, ATapOnItsIconShowsTheAnimalAndDoesNothingElse) {
    saveCourse(2);
    const auto round = newRound("Woods");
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

    nav().overlay(nav().showing(), route::OverlayEndList{.archer = db().currentUserUUID,
                                                         .endSet = round->endSets()[0]->uuid,
                                                         .chosen = [](Uuid) { FAIL(); }});
    advance(1000);
    showsAndCloses();
    EXPECT_EQ(nav().currentOverlay(), route::OverlayEndList::name);
}

}  // namespace
