#include <gtest/gtest.h>

#include "display/XDisplayItem.h"
#include "display/layouts/XDisplayLayoutHorizontal.h"
#include "support/OnScreen.h"

namespace {

using Row = XDisplayLayoutHorizontal;
struct DisplayLayouts : testing::Test, OnScreen {};

}  // namespace

TEST_F(DisplayLayouts, FadesLeaveTheNeighboursWhereTheyAre) {
    const auto row = show<Row>({.xItemGap = 2});
    const auto fading = row->appendItem<XDisplayItem>({});
    fading->add(block(26, 10));
    const auto next = row->appendItem(block(40, 10));
    EXPECT_EQ(row->measure().w, 70);

    int done = 0;
    fading->hideDisplayItem(100, 0, [&] { ++done; });
    advance(1000);
    EXPECT_FALSE(fading->visible());
    EXPECT_EQ(xOf(next), 28);

    fading->showDisplayItem(100);
    fading->hideDisplayItem(100, 0, [&] { ++done; });
    fading->showDisplayItem(100);
    advance(1000);
    EXPECT_TRUE(fading->visible());
    EXPECT_EQ(fading->get(ui::Prop::Alpha), 1);
    EXPECT_EQ(done, 1);
}
