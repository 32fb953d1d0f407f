/*
 * Checks that a radio group keeps a single tile selected and reports a change however it came
 * about: by a tap, by identifier or by a touch handed to the group.
 */
#include "display/items/XLogicRadioGroup.h"

#include <gmock/gmock.h>

#include "display/items/XDisplayUserProfileMedia.h"
#include "support/OnScreen.h"

namespace {

TEST(RadioGroup, KeepsOneSelectedAndTellsOnlyOfAChange) {
    using Tile = XDisplayUserProfileMedia;
    OnScreen app;
    std::vector<std::string> told;
    XLogicRadioGroup<Tile> group([&](Tile& tile) { told.push_back(tile.box().id); });
    const auto robin = app.show<Tile>({.box = {.id = "Robin"}, .isSelectable = true});
    const auto marian = app.show<Tile>({.box = {.id = "Marian"}, .isSelectable = true}, {.x = 100});
    for (const auto& tile : {robin, marian}) group.assertMember(tile);
    EXPECT_EQ(group.getSelectedMember(), nullptr);

    app.tapAt({125, 25}, 2);
    // No member has this identifier, so Marian stays selected and nothing is told.
    group.selectItemWithId("Tuck");
    EXPECT_EQ(group.getSelectedMember(), marian);
    group.selectItemWithId("Robin");
    EXPECT_FALSE(marian->isSelected());
    marian->onTouch([&](const ui::Touch& touch) { return group.touch(touch); });
    // The touch starts on Marian and ends far below, yet it still selects her, which gives the
    // third entry.
    app.drag({125, 25}, {125, 300});
    EXPECT_THAT(told, testing::ElementsAre("Marian", "Robin", "Marian"));
    group.clean();
    EXPECT_FALSE(robin->onStage());
}

}  // namespace
