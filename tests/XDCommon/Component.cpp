/*
 * Lays out real items in a column and checks when positions are worked out, which moves glide and
 * what becomes of an item that is removed, moved or added in the middle of a frame. Each test
 * fills the column or the page, lets frames run where it needs them, and then reads positions,
 * sizes or the number of layout passes. The expected numbers follow from the block heights and the
 * column's gap of 5.
 */
#include <gmock/gmock.h>

#include <cmath>

#include "XDCommon/layouts/XDLayoutVertical.h"
#include "XDCommon/texts/XDText.h"
#include "base/Loop.h"
#include "support/OnScreen.h"

namespace {

// Counts the layout passes, because one collected pass and fifty separate ones would end in the
// same positions.
struct Counting final : XDLayoutVertical {
    using XDLayoutVertical::XDLayoutVertical;
    void updatePositions(bool animate) override {
        ++passes;
        XDLayoutVertical::updatePositions(animate);
    }
    int passes = 0;
};

struct Components : testing::Test, OnScreen {
    const Ptr<Counting> column = page->appendItem<Counting>({.maxWidth = 200, .yItemGap = 5});
};

}  // namespace

TEST_F(Components, AppearInPlaceAndThenGlide) {
    const auto first = column->appendItem(block(10, 20));
    const auto second = column->appendItem(block(10, 30));
    const auto still = column->appendItem<XD>({.box = {.neverAnimate = true}});
    nextFrame();
    EXPECT_EQ(yOf(second), 25);

    // The newcomer takes 95 and a gap of 5, so `second` is bound for 25 + 95 + 5 = 125 and `still`
    // for 125 + 30 + 5 = 160. After 167 ms `second` is about halfway, near 75, while `still` has
    // jumped.
    const auto newcomer = column->appendItem(block(10, 95), {.at = 1});
    advance(167);
    EXPECT_EQ(yOf(newcomer), 25);
    EXPECT_EQ(yOf(still), 160);
    EXPECT_NEAR(yOf(second), 75, 8);
    advance(200);
    EXPECT_EQ(yOf(second), 125);

    first->visible(false);
    // No time passes before the next line, so live() itself has to put `second` at 95 + 5 = 100,
    // without a glide.
    column->live();
    EXPECT_EQ(yOf(second), 100);
}

TEST_F(Components, CollectChangesIntoOnePassAndThenRest) {
    const auto untouched = column->appendItem<Counting>({.maxWidth = 100});
    const auto label = column->appendItem<XDText>({.text = "a"});
    for (int i = 0; i < 50; ++i) column->appendItem(block(10, 5));
    nextFrame();
    EXPECT_EQ(column->passes, 1);

    // Two changes before the next frame cost one pass together, and the nested column, which did
    // not change, is not laid out again.
    for (const char* text : {"b", "c"}) label->setText(text);
    advance(1000);
    EXPECT_EQ(column->passes, 2);
    EXPECT_EQ(untouched->passes, 1);

    // The label already says "c", so nothing is marked as changed. An infinite next() means that
    // the loop has nothing left to wait for.
    label->setText("c");
    column->measure();
    EXPECT_TRUE(std::isinf(loop().next()));
    EXPECT_EQ(column->passes, 2);
}

TEST_F(Components, KnowTheirSizeBeforeTheFrame) {
    const auto holder = ui::group();
    const auto inner = holder->add(std::make_shared<XD>())->appendItem<XDLayoutVertical>({.maxWidth = 50});
    inner->appendItem(block(10, 20));
    EXPECT_EQ(holder->size().h, 20);
    inner->appendItem(block(10, 30));
    EXPECT_EQ(holder->size().h, 50);
}

TEST_F(Components, MadeDuringAFrameAreLaidOutInIt) {
    Scope scope;
    ui::NodeRef second;
    Timer frames = scope.eachFrame([&](double) {
        column->appendItem(block(10, 20));
        second = column->appendItem(block(10, 20));
        // Cancelling from inside the callback keeps it to one run. The loop below stops as soon as
        // `second` is set, so its position must come from that same frame.
        scope.cancel(frames);
    });
    while (!second) advance(1);
    EXPECT_EQ(yOf(second), 25);
}

TEST_F(Components, CloseTheGapBehindAPlainOneThatShrank) {
    const auto inner = column->appendItem<XD>({})->appendItem<XDLayoutVertical>({.maxWidth = 50});
    const auto leaving = inner->appendItem(block(10, 20));
    const auto staying = inner->appendItem(block(10, 20));
    inner->appendItem(block(10, 20));
    const auto below = column->appendItem(block(10, 10));
    nextFrame();
    // The plain XD in between has to pass the smaller height on: `below` moves from 60 + 5 = 65 to
    // 40 + 5 = 45.
    staying->remove();
    advance(1000);
    EXPECT_EQ(yOf(below), 45);
}

TEST_F(Components, LeaveTheirParentFromInsideTheirOwnHandler) {
    {
        // The pointer ends with this block and the handler holds a bare reference, so the test
        // does not keep the card alive itself. The card must still last until its handler returns,
        // as it is used after remove().
        const auto card = column->appendItem<XD>({});
        card->appendItem<XDText>({.text = "Delete"})->onTap([&card = *card](const ui::Tap&) {
            card.remove();
            card.changed();
            return true;
        });
    }
    const auto next = column->appendItem(block(10, 10));
    tap("Delete");
    advance(400);
    EXPECT_EQ(column->getContainedItemsCount(), 1);
    EXPECT_EQ(yOf(next), 0);
}

TEST_F(Components, StayItemsInFrontButNotInAnotherParent) {
    const auto moved = column->appendItem(block(10, 20)), raised = column->appendItem(block(10, 20));
    const auto last = column->appendItem(block(10, 20));
    // Coming to the front changes what is drawn on top, not the order in which the column stacks
    // its items.
    raised->toFront();
    page->appendItem(moved);
    EXPECT_THAT(column->getContainedItems(), testing::ElementsAre(raised, last));
    column->purgeContainedItems();
    EXPECT_EQ(column->measure().h, 0);
}

TEST_F(Components, OfferTheBackKeyUntilOneTakesIt) {
    struct Asked final : XD {
        bool handleBackKeyReleased() override { return ++count, takes; }
        bool takes = false;
        int count = 0;
    };
    std::vector<Ptr<Asked>> asked;
    for (int i = 0; i < 3; ++i) asked.push_back(column->appendItem(std::make_shared<Asked>()));
    asked[1]->takes = true;
    key("back");
    EXPECT_THAT((std::array{asked[0]->count, asked[1]->count, asked[2]->count}),
                testing::ElementsAre(1, 1, 0));
}

TEST_F(Components, ThatCannotBeLaidOutLeaveTheScreenAliveForTheReport) {
    page->appendItem<XDLayoutVertical>(
            {.box = {.maxHeight = 50}, .maxWidth = 50, .layoutStyle = XDLayoutVertical::topBottomGroups})
        ->appendItem(block(10, 10));
    int painted = 0;
    // The capture copies the old paint function before the assignment replaces it, so the wrapper
    // calls the old one and not itself.
    loop().paint = [&, paint = loop().paint] {
        paint();
        ++painted;
    };
    advance(100);
    // A column of groups needs a position for the block. The failure is reported once, although
    // 100 ms hold several frames, and painting goes on.
    EXPECT_THAT(takeErrors(), testing::ElementsAre(testing::HasSubstr("stylePosition")));
    EXPECT_GT(painted, 0);
}
