/*
 * Checks how rows and columns measure themselves, place their items and react when an item fades.
 * The tests append items to a shown layout and compare its measured size with the places the items
 * really got. Padding, gaps and group positions are chosen so that each adds a different,
 * recognisable amount.
 */
#include <gmock/gmock.h>

#include "base/Error.h"
#include "display/XDisplayItem.h"
#include "display/items/XDisplayItemText.h"
#include "display/layouts/XDisplayLayoutHorizontal.h"
#include "display/layouts/XDisplayLayoutVertical.h"
#include "support/OnScreen.h"

namespace {

using Row = XDisplayLayoutHorizontal;
using Column = XDisplayLayoutVertical;
struct DisplayLayouts : testing::Test, OnScreen {};

}  // namespace

TEST_F(DisplayLayouts, ColumnIsMeasuredWiderThanItsBox) {
    const auto column = show<Column>({.box = {.padLeft = 4, .padRight = 4, .padTop = 4, .padBottom = 4},
                                      .maxWidth = 300,
                                      .borderBox = {.createBorderBox = true},
                                      .yItemGap = 2,
                                      .alignmentHorizontally = Column::justifyLeft});
    // An empty column has its padding of 4 + 4 and no gap.
    EXPECT_EQ(column->measure().h, 8);
    const auto indented = column->appendItem<XDisplayItem>({.box = {.fixedHeight = 20, .padLeft = 6}});
    column->appendItem(block(10, 30));
    advance(400);
    // The padding comes on top of maxWidth when measuring, 300 + 4 + 4 = 308, but size() stays at
    // 300. The height is 4 + 20 + 2 + 30 + 4 = 60.
    EXPECT_THAT(column->measure(), testing::FieldsAre(308, 60));
    EXPECT_THAT(column->size(), testing::FieldsAre(300, 60));
    EXPECT_EQ(xOf(indented), 10);
}

TEST_F(DisplayLayouts, FarGroupsEndAtTheMargin) {
    const auto column =
        show<Column>({.box = {.maxHeight = 100}, .maxWidth = 300, .style = Column::topBottomGroups});
    column->appendItem<XDisplayItemText>({.text = "Foot"}, {Position::Bottom});
    const auto row = column->appendItem<Row>(
        {.box = {.padRight = 2}, .maxWidth = 300, .style = Row::leftRightGroups}, {Position::Top});
    row->appendItem<XDisplayItemText>({.text = "Right", .align = ui::Align::Right}, {Position::Right});

    EXPECT_NEAR(find("Foot")->y + find("Foot")->h, 100, .01);
    // The row's right padding is taken off its width: 300 - 2 = 298.
    EXPECT_NEAR(find("Right")->x + find("Right")->w, 298, .01);
    EXPECT_THROW(column->measure(), Error);
}

TEST_F(DisplayLayouts, FadesLeaveTheNeighboursWhereTheyAre) {
    const auto row = show<Row>({.xItemGap = 2});
    const auto fading = row->appendItem<XDisplayItem>({});
    fading->add(block(26, 10));
    const auto next = row->appendItem(block(40, 10));
    // This is 26 + 2 + 40 + 2: a row also counts a gap after its last item, unlike the column
    // above.
    EXPECT_EQ(row->measure().w, 70);

    int done = 0;
    fading->hideDisplayItem(100, 0, [&] { ++done; });
    advance(1000);
    EXPECT_FALSE(fading->visible());
    // The hidden item keeps its room, so the neighbour stays at 26 + 2.
    EXPECT_EQ(xOf(next), 28);

    fading->showDisplayItem(100);
    // This hide is overtaken by the show after it, so its callback must not run and done stays at
    // 1.
    fading->hideDisplayItem(100, 0, [&] { ++done; });
    fading->showDisplayItem(100);
    advance(1000);
    EXPECT_TRUE(fading->visible());
    EXPECT_EQ(fading->get(ui::Prop::Alpha), 1);
    EXPECT_EQ(done, 1);
}
