/*
 * Checks the arithmetic of columns, rows, plain layouts, title boxes and layers: where an item
 * lands, how large its parent becomes and how a change of size is shown. The tests build a layout,
 * add blocks of known size, and compare measured sizes, positions or scales. measure() gives the
 * size that the content asks for, while size() on a framed column follows the glide.
 */
#include <gmock/gmock.h>

#include "XDCommon/layouts/XDLayers.h"
#include "XDCommon/layouts/XDLayoutHorizontal.h"
#include "XDCommon/layouts/XDWidgetTitleBox.h"
#include "base/Error.h"
#include "support/OnScreen.h"

using testing::FieldsAre;

namespace {

using Row = XDLayoutHorizontal;
using Column = XDLayoutVertical;
struct Layouts : testing::Test, OnScreen {};

}  // namespace

TEST_F(Layouts, ColumnAlignsInsideItsPaddings) {
    // The titleBox frame pads by 8. Left is 8 + 6 of inset = 14, centre is (200 - 100) / 2 = 50,
    // right is 200 - 8 - 100 = 92 without the inset, and manual keeps the item's own x of 3.
    for (const auto& [alignment, x] : {std::pair{Column::manual, 3},
                                       {Column::justifyLeft, 14},
                                       {Column::center, 50},
                                       {Column::justifyRight, 92}}) {
        const auto column = show<Column>(
            {.maxWidth = 200, .frameStyle = styles::titleBox, .alignmentHorizontally = alignment});
        const auto item = column->appendItem(block(100, 20), {.xInset = 6, .x = 3});
        EXPECT_THAT(column->measure(), FieldsAre(200, 36));
        EXPECT_EQ(xOf(item), x) << alignment;
    }
}

TEST_F(Layouts, FrameBoxGlidesToTheNewSize) {
    const auto column = show<Column>({.box = {.padTop = 2}, .maxWidth = 200, .frameStyle = styles::titleBox});
    // Even an empty column has its paddings, 2 above and 8 below. With the item of 100 it is to
    // reach 110, so it is near 60 halfway.
    EXPECT_THAT(column->size(), FieldsAre(200, 10));
    column->appendItem<XD>({.box = {.fixedHeight = 100}});
    advance(167);
    EXPECT_NEAR(column->size().h, 60, 8);
    advance(200);
    EXPECT_EQ(column->size().h, 110);
}

TEST_F(Layouts, ColumnIsSqueezedWhileItIsTooTall) {
    const auto column = show<Column>({.box = {.maxHeight = 100, .squeeze = true}, .maxWidth = 50});
    column->appendItem(block(10, 90));
    const auto extra = column->appendItem(block(10, 35));
    nextFrame();
    // The content is 90 + 35 = 125 high in a room of 100, so the scale is 100 / 125 = .8. Once it
    // fits, the scale must go back to 1.
    EXPECT_EQ(column->get(ui::Prop::YScale), .8);
    extra->visible(false);
    nextFrame();
    EXPECT_EQ(column->get(ui::Prop::YScale), 1);
}

TEST_F(Layouts, ColumnOfGroupsFillsItsRoomOrTellsHowFarItRunsOver) {
    const auto column = show<Column>(
        {.box = {.maxHeight = 100}, .maxWidth = 50, .layoutStyle = Column::topBottomGroups, .yItemGap = 2});
    const auto foot = column->appendItem(block(10, 20), {Position::Bottom});
    // This item names no group but brings its own y, so it stays there and takes no part in the
    // stacking.
    const auto free = column->appendItem<XD>({}, {.y = 7});
    EXPECT_EQ(column->measure().h, 100);
    EXPECT_EQ(yOf(foot), 80);
    EXPECT_EQ(yOf(free), 7);
    column->appendItem(block(10, 120), {Position::Top});
    // 120 for the top item and a gap of 2: the result may exceed maxHeight, which shows the caller
    // that the content runs over.
    EXPECT_EQ(column->measure().h, 122);
    // With neither a group nor a y there is no place for this one, so measuring throws.
    column->appendItem(block(10, 10));
    EXPECT_THROW(column->measure(), Error);
}

TEST_F(Layouts, RowCentresOnItsTallestUnlessItStandsInAGroup) {
    // The tallest item is 40, so the low one is centred at 2 + (40 - 20) / 2 = 12. In a group at
    // the bottom it stays at the top padding of 2.
    for (const auto& [position, y] : {std::pair{Position::Comply, 12}, {Position::Bottom, 2}}) {
        const auto row = show<Row>(
            {.box = {.padLeft = 4, .padTop = 2}, .xItemGap = 4, .alignmentVertically = Row::automatic},
            {position});
        row->appendItem(block(30, 40));
        const auto low = row->appendItem(block(40, 20));
        EXPECT_THAT(row->measure(), FieldsAre(82, 42));
        EXPECT_EQ(yOf(low), y);
    }
    EXPECT_THROW(Row({.layoutStyle = Row::leftRightGroups}), Error);
}

TEST_F(Layouts, PlainLayoutDoesNotGrowByItsOwnBox) {
    const auto layout = show<XDLayout>({.frameStyle = styles::titleBox});
    layout->appendItem(block(20, 10), {.x = 8, .y = 8});
    advance(1000);
    // The second pass finds the frame box already there. If it counted as content, the layout
    // would grow with each pass instead of staying at 8 + 20 + 8 by 8 + 10 + 8.
    layout->changed();
    EXPECT_THAT(layout->measure(), FieldsAre(36, 26));
}

TEST_F(Layouts, TitleStaysInsideItsBox) {
    const std::string title(80, 'W');
    show<XDWidgetTitleBox>({.maxWidth = 200, .titleString = title});
    const ui::Rect shown = find("WW…").value();
    EXPECT_NEAR(shown.x, 5, .01);
    // The upper limit is 200 less 5 on each side; the lower one makes sure that the title is not
    // cut shorter than it needs to be.
    EXPECT_THAT(shown.w, testing::AllOf(testing::Gt(180), testing::Le(190.01)));
}

TEST_F(Layouts, LayersShowOneAndAreAsTallAsIt) {
    const auto tall = block(10, 50), low = block(10, 20);
    const auto layers = show<XDLayers>({.layers = {{"tall", tall}, {"low", low}}});
    EXPECT_EQ(layers->measure().h, 50);
    EXPECT_EQ(layers->showLayer("low"), low);
    EXPECT_EQ(layers->measure().h, 20);
    // Indexes count from 0, so 2 is already out of range for two layers.
    layers->showLayerByIndex(0);
    EXPECT_TRUE(tall->visible() && !low->visible());
    EXPECT_THROW(layers->showLayer("none"), Error);
    EXPECT_THROW(layers->showLayerByIndex(2), Error);
    // Without isMultiLayer one layer is always on show, so hiding it by name is refused.
    EXPECT_THROW(layers->hideLayer("tall"), Error);
}

TEST_F(Layouts, SeveralLayersComeToTheFrontAndFadeTogether) {
    const auto one = block(10, 10), two = block(10, 10);
    const auto layers = show<XDLayers>({.layers = {{"one", one}, {"two", two}}, .isMultiLayer = true});
    layers->hideLayer("one");
    layers->showLayer("one");
    EXPECT_TRUE(one->visible() && two->visible());
    // The last child is drawn on top, so showing a layer again also moves it to the front.
    EXPECT_EQ(layers->children().back(), one);

    layers->hideSelf();
    advance(200);
    // The fade out is turned round halfway. Its end must not hide the layers afterwards, which is
    // why the test waits longer than the fade.
    layers->showSelf();
    advance(400);
    EXPECT_TRUE(layers->visible());
    layers->hideSelf();
    advance(400);
    EXPECT_FALSE(layers->visible());
}
