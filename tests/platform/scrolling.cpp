/*
 * Drives a scroll view and a table with a simulated finger and wheel and checks how far they have
 * scrolled, who hears the touch and when movement ends. Scrolling lays content 1000 high into a
 * view of 200; the handlers put on by listens write into the fixture's heard, which news() hands
 * over and empties. TableTest notes which of its 5000 rows get drawn. Time passes through
 * run.advance, so a pause before the finger is lifted decides whether the content runs on.
 */
#include "StageTest.h"
#include "platform/widgets.h"

using namespace ui;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr double tremor = 8;  // the way before a finger scrolls

struct Scrolling : StageTest {
    std::shared_ptr<ScrollView> view = scene.add(scrollView({.at = {0, 100, TopLeft}, .size = {200, 200}}));
    NodeRef content = view->content().add(box({.at = {0, 0, TopLeft}, .size = {200, 1000}}));
    // The furthest offset, 850: the content's 1000 and the room of 50 below it, less the 200 in
    // view.
    static constexpr double end = 1000 + 50 - 200;

    NodeRef listens(NodeRef node, bool takesFocus = false) {
        // The handler holds a plain pointer, since a NodeRef kept in the node's own handler would
        // keep the node alive for good.
        node->onTouch([this, takesFocus, node = node.get()](const Touch& touch) {
            heard.push_back(nameOf(touch.phase));
            if (takesFocus) node->takeFocus();
            return takesFocus;
        });
        node->onTap([this](const Tap&) {
            heard.push_back("tap");
            return true;
        });
        return node;
    }
};

TEST_F(Scrolling, TheContentStaysUnderTheFinger) {
    finger.down({100, 250});
    finger.move({100, 243});
    EXPECT_EQ(view->offset(), 0);
    finger.move({100, 150});
    EXPECT_EQ(view->offset(), 100 - tremor);
    finger.move({100, 400});  // far past the top, and back to the same place
    EXPECT_EQ(view->offset(), 0);
    // The offset is reckoned from where the drag began, not summed up from steps cut off at the
    // top: back at 150 it is 250 - 150 - 8 = 92 again.
    finger.move({100, 150});
    EXPECT_EQ(view->offset(), 100 - tremor);
    // Resting before the finger is lifted takes the speed away; otherwise the content would run on
    // and the offset would not stay at 92.
    run.advance(300);
    finger.up({100, 150});
    run.advance(3000);
    EXPECT_EQ(view->offset(), 100 - tremor) << "it had come to rest";
}

TEST_F(Scrolling, TheTouchBelowIsLostToADragButTapsArrive) {
    listens(content);
    tap({100, 200});
    EXPECT_THAT(news(), ElementsAre("began", "ended", "tap"));
    push({100, 200}, {100, 100});
    finger.up({100, 100});
    EXPECT_THAT(news(), ElementsAre("began", "moved", "cancelled"));
}

TEST_F(Scrolling, AButtonThatTookTheFocusKeepsItsTouch) {
    listens(view->content().add(box({.at = {100, 100}, .size = {50, 50}})), true);
    // The way of 20 is longer than the 8 that start a scroll, so the view would stand at 12 had
    // the focus not been taken.
    drag({100, 200}, {100, 180}, 20);
    EXPECT_THAT(news(), ElementsAre("began", "moved", "moved", "moved", "moved", "moved", "moved", "moved",
                                    "moved", "moved", "ended"));
    EXPECT_EQ(view->offset(), 0);
}

TEST_F(Scrolling, AtItsEndAnInnerViewLeavesTheDragToTheOuterOne) {
    const auto inner =
        view->content().add(scrollView({.at = {0, 100, TopLeft}, .size = {200, 100}, .room = 0}));
    inner->content().add(box({.at = {0, 0, TopLeft}, .size = {200, 150}}));
    const auto pull = [this](double from, double to) {
        push({100, from}, {100, to});
        finger.cancel();
    };
    // The inner view has 150 - 100 = 50 to scroll. This pull is worth 100 - 8 = 92, yet what is
    // left over at the inner end is not handed on within the same drag.
    pull(290, 190);
    EXPECT_EQ(inner->offset(), 50);
    EXPECT_EQ(view->offset(), 0);
    // A new touch finds the inner view at its end already, so the outer one takes the drag from
    // its start: 40 - 8 = 32.
    pull(290, 250);
    EXPECT_EQ(view->offset(), 40 - tremor);
}

TEST_F(Scrolling, TheBarGoesWithTheFingerThatDragsIt) {
    drag({195, 150}, {195, 140});
    EXPECT_LT(view->offset(), 10) << "while the bar is hidden, the edge is content like the rest";
    finger.wheel({100, 200}, 40);
    // The wheel has made the bar appear. On it a finger going down scrolls forward, the reverse of
    // dragging the content, and going past the view's edge stops at the end.
    drag({196, 110}, {196, 350});
    EXPECT_EQ(view->offset(), end);
    drag({196, 290}, {196, 50});
    EXPECT_EQ(view->offset(), 0);
}

TEST_F(Scrolling, AFormScrollsUnderItsFieldsAndShortTables) {
    const auto table = tableView({.view = {.size = {200, 100}, .room = 0}, .onTap = [](int) {}});
    // One row of 40 fits into the table's 100 with no room below, so the table has nothing to
    // scroll and the drag is left to the view.
    table->rows({{40, Rgba{}, Rgba{}, Rgba{}}});
    const auto field = input({.size = {200, 40}, .text = "Robin"});
    for (const std::shared_ptr<Group>& part :
         {std::shared_ptr<Group>(table), std::shared_ptr<Group>(field)}) {
        view->content().add(part)->set(Prop::X, 100);
        part->set(Prop::Y, 100);
        const Point at = part->toStage({0, table == part ? -30. : 0});
        push(at, {at.x, at.y - 60});
        EXPECT_EQ(view->offset(), 60 - tremor);
        finger.cancel();
        // Both parts are tried at the same place, so the offset of 52 has to be undone before the
        // next one is put there.
        view->scrollTo(0);
        part->remove();
    }
}

TEST_F(Scrolling, ItRunsOnUntilATouchThatIsNoTap) {
    listens(content);
    drag({100, 290}, {100, 190}, 100);
    const double let = view->offset();
    run.advance(200);
    const double running = view->offset();
    EXPECT_GT(running, let + 50);
    news();

    // A touch on running content stops it and is used up by that: the node below hears neither the
    // touch nor a tap. The same tap on resting content arrives.
    tap({100, 200});
    const double stopped = view->offset();
    run.advance(3000);
    EXPECT_EQ(view->offset(), stopped);
    EXPECT_THAT(news(), IsEmpty());
    tap({100, 200});
    EXPECT_THAT(news(), ElementsAre("began", "ended", "tap"));

    drag({100, 290}, {100, 110}, 30);
    run.advance(5000);
    EXPECT_EQ(view->offset(), end) << "and no further than the room below the content";
}

TEST_F(Scrolling, CodeMayScrollUnderTheFinger) {
    push({100, 250}, {100, 150});
    view->scrollTo(500);
    // The drag is still under way, so no second 8 is taken off, and it goes on from where the code
    // has put the view: 500 + 10.
    push({100, 150}, {100, 140});
    EXPECT_EQ(view->offset(), 510);
}

TEST_F(Scrolling, AtRestNothingRuns) {
    drag({100, 290}, {100, 190}, 100);
    run.advance(6000);
    // Drawing and one more step serve whatever is still waiting; after that, INFINITY says that
    // nothing is due at any time.
    stage.picture();
    run.advance(100);
    EXPECT_EQ(loop().next(), INFINITY);
}

TEST_F(Scrolling, TheHeightIsThatOfThePresentContent) {
    view->scrollTo(5000);
    EXPECT_EQ(view->offset(), end);
    content->set(Prop::Height, 400);
    EXPECT_EQ(view->offset(), 250);
    stage.picture();
    EXPECT_EQ(content->stageBounds().y, 100 - 250) << "and so it is shown";
    content->remove();
    // Without content the sum is 0 + 50 - 200, below zero, and the offset is held at 0.
    EXPECT_EQ(view->offset(), 0);
    drag({100, 290}, {100, 190});
    EXPECT_EQ(view->offset(), 0) << "nothing to scroll";
}

TEST_F(Scrolling, TheWheelScrollsWhatCanBeScrolled) {
    const auto inner = view->content().add(scrollView({.at = {0, 0, TopLeft}, .size = {200, 100}}));
    finger.wheel({100, 150}, 40);
    EXPECT_EQ(view->offset(), 40);
    inner->content().add(box({.at = {0, 0, TopLeft}, .size = {10, 300}}));
    // The outer view has moved by 40, so the inner one now covers 60 to 160 on the stage and is
    // still under the wheel at 150. Having something to scroll, it goes first.
    finger.wheel({100, 150}, 40);
    EXPECT_EQ(view->offset(), 40);
    EXPECT_EQ(inner->offset(), 40);
}

struct TableTest : StageTest {
    std::vector<int> drawn;
    std::shared_ptr<TableView> table =
        scene.add(tableView({.view = {.at = {0, 0, TopLeft}, .size = {200, 100}},
                             .onDraw =
                                 [this](Group& group, int row) {
                                     drawn.push_back(row);
                                     group.add(text({.text = "row " + std::to_string(row)}));
                                 },
                             .onTap = tells<int>("tap")}));
    // Giving the rows draws those in view at once, so a test starts with 0, 1 and 2 in drawn.
    TableTest() { table->rows(std::vector<Row>(5000, {40, Rgba{}, Rgba{}, Rgba{}})); }
};

TEST_F(TableTest, OnlyRowsInViewExist) {
    constexpr std::size_t ground = 1;  // what the rows lie on
    EXPECT_THAT(drawn, ElementsAre(0, 1, 2));
    drawn.clear();

    // The view shows 160020 to 160120. Row 4000 is cut at the top, and row 4003 would begin
    // exactly at the lower edge, so it is not made.
    table->scrollTo(4000 * 40 + 20);
    EXPECT_THAT(drawn, ElementsAre(4000, 4001, 4002));
    EXPECT_EQ(table->content().children().size(), ground + 3);
    drawn.clear();

    table->scrollTo(0);
    EXPECT_THAT(drawn, ElementsAre(0, 1, 2)) << "again";

    table->rows({});
    EXPECT_EQ(table->content().children().size(), ground);
    EXPECT_EQ(table->offset(), 0);
}

TEST_F(TableTest, ARowIsTappedOrScrolled) {
    tap({100, 50}, 200);
    EXPECT_THAT(news(), ElementsAre("tap 1"));
    // The place touched lies in row 2, but the way of 60 makes it a scroll, and the sideways drag
    // after it is no tap either.
    push({100, 90}, {100, 30});
    run.advance(200);
    finger.up({100, 30});
    EXPECT_EQ(table->offset(), 60 - tremor);
    drag({20, 50}, {120, 50});
    EXPECT_THAT(news(), IsEmpty());
}

TEST_F(TableTest, ARowBeingDrawnMayReplaceAllRows) {
    std::shared_ptr<TableView> other;
    // The variable is declared first because the handler reaches the table through it. Replacing
    // the rows while row 2 is drawn must end the drawing under way: the new row 0 follows, and
    // nothing of the former five comes after it.
    other = scene.add(tableView({.view = {.size = {200, 100}}, .onDraw = [&](Group&, int row) {
                                     drawn.push_back(row);
                                     if (row == 2) other->rows({{40, Rgba{}, Rgba{}, Rgba{}}});
                                 }}));
    drawn.clear();
    other->rows(std::vector<Row>(5, {40, Rgba{}, Rgba{}, Rgba{}}));
    EXPECT_THAT(drawn, ElementsAre(0, 1, 2, 0));
}

}  // namespace
