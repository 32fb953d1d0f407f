/*
 * Shows a panel of animals on its own and checks that its icon opens a closer view, while a press
 * on the name reports the animal to selectCallback, which the fixture collects in a string.
 */
#include "equipment/animals/XDTabPanelAnimals.h"

#include <gmock/gmock.h>

#include "model/targets/XLogicAnimal.h"
#include "support/OnScreen.h"

namespace {

struct AnimalsInHand : testing::Test, OnScreen {
    AnimalsInHand() {
        const auto note = [this](const Ptr<XLogicAnimal>& animal) { chosen += animal->imageName + " "; };
        auto list = XLogicAnimal::fetchAllAnimalsForManufacturer("Generic");
        // With fewer than twelve animals, resize would fill the list up with null pointers.
        list.resize(12);
        show<XDTabPanelAnimals>({.maxWidth = 300,
                                 .maxHeight = 400,
                                 .id = "Generic",
                                 .name = "Generic",
                                 .animalList = list,
                                 .selectCallback = note},
                                {.x = 10, .y = 10})
            ->show();
        settle();
    }
    std::string chosen;
};

TEST_F(AnimalsInHand, ATapOnTheIconShowsTheAnimalAndChoosesNothing) {
    press("#ANIMAL");
    EXPECT_THAT(where().popups, testing::SizeIs(1));
    // This point lies outside the panel, which starts at 10, 10. Such a tap closes the view, as
    // the back key does below.
    tapAt({5, 5}, 2);
    settle();
    EXPECT_THAT(where().popups, testing::IsEmpty());
    press("#ANIMAL");
    back();
    EXPECT_THAT(where().popups, testing::IsEmpty());
    EXPECT_EQ(where().scene, "paper");
    EXPECT_EQ(chosen, "");

    press("Antelope");
    EXPECT_EQ(chosen, "antelope ");
}

}  // namespace
