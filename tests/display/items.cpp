/*
 * Shows single display items on a test screen and checks their place, size and answers. Each test
 * gets its item from show(), changes it through its own methods, then compares stage bounds or
 * looks up the drawn text with find().
 */
#include <gmock/gmock.h>

#include "display/items/XDisplayItemImageRect.h"
#include "display/items/XDisplaySortingText.h"
#include "display/rows/XDisplayDescriptorAndValue.h"
#include "display/rows/XDisplayMockTextEntry.h"
#include "support/OnScreen.h"

namespace {

struct Items : testing::Test, OnScreen {};

}  // namespace

TEST_F(Items, ImageIsCentredUntilItIsAnchored) {
    const auto image = show<XDisplayItemImageRect>(
        {.imagePath = "imgs/menuTitle.png", .width = 60, .height = 10}, {.x = 100});
    EXPECT_EQ(image->stageBounds().x, 70);
    // The anchor counts from the image's top left corner: 100 - 60 = 40, while the centred image
    // began at 100 - 60 / 2 = 70.
    image->setAnchor({60, 0});
    EXPECT_THAT(image->stageBounds(), testing::FieldsAre(40, 0, 60, 10));
}

TEST_F(Items, DescriptorIsFollowedByItsValue) {
    show<XDisplayDescriptorAndValue>({.keywordText = "Ends"})->setValue(12);
    EXPECT_NEAR(find("12")->x, find("Ends: ")->w + 5, .01);
}

TEST_F(Items, LongValueOfADescriptorStaysInItsWidth) {
    const std::string name = "The Old Archers' Meeting on the Long Meadow behind the Mill";
    const auto fact = show<XDisplayDescriptorAndValue>(
        {.box = {.maxWidth = 200}, .keywordText = "Name", .valueText = name});
    EXPECT_LE(find(name)->x + find(name)->w, 200);
    EXPECT_GT(fact->measure().h, 2 * find("Name: ")->h);
}

TEST_F(Items, SortingTextStaysAfreshForEachNewOrder) {
    const auto caption = show<XDisplaySortingText>({}, {.x = 300, .y = 20});
    EXPECT_EQ(caption->get(ui::Prop::Alpha), 0);
    caption->updateText("By date");
    advance(900);
    caption->updateText("By a much longer order");
    advance(480);
    // 1380 have passed since the first text, but the second update got its own full time.
    EXPECT_EQ(caption->get(ui::Prop::Alpha), 1);
    EXPECT_NEAR(caption->stageBounds().x, find("longer")->x - 5, .01);
    // The right edge is held at 300 + 5, so a longer caption grows to the left.
    EXPECT_NEAR(caption->stageBounds().x + caption->stageBounds().w, 305, .01);
    advance(1100);
    EXPECT_EQ(caption->get(ui::Prop::Alpha), 0);
}

TEST_F(Items, MockEntryKeepsItsValueInsideAndAnswersANearMiss) {
    int taps = 0;
    const auto entry =
        show<XDisplayMockTextEntry>({.rectWidth = 100, .tapCallback = [&] { ++taps; }}, {.y = 50});
    entry->setText("robin.of.locksley@\nsherwood.example");
    EXPECT_EQ(entry->getText(), "robin.of.locksley@\nsherwood.example");
    // The value is fitted into 88 of the 100 for drawing, while getText() keeps it unchanged, line
    // break included.
    EXPECT_NEAR(find("robin")->w, 88, .01);
    EXPECT_LE(find("robin")->h, 18);
    tapAt({50, 64});
    EXPECT_EQ(taps, 1);
}
