/*
 * Checks the tree of objects: where they stand, how groups measure and order their children, and
 * what happens when objects are removed or outlive their group. The tests build small trees in the
 * scene, change properties and compare at once, without time passing, except where a timer must be
 * shown to have ended. The matchers allow for rounding, and the PrintTo functions make a failed
 * comparison readable. One test builds stages of its own to see how the canvas fits into windows.
 */
#include "StageTest.h"

using namespace ui;
using testing::ElementsAre;

namespace {

using Tree = StageTest;

// Turning and scaling leave tiny rounding errors, so sizes and places are compared to within 1e-9
// instead of exactly.
MATCHER_P2(Measures, w, h, "") {
    return std::abs(arg.w - w) < 1e-9 && std::abs(arg.h - h) < 1e-9;
}
MATCHER_P4(Covers, x, y, w, h, "") {
    return std::abs(arg.x - x) < 1e-9 && std::abs(arg.y - y) < 1e-9 && std::abs(arg.w - w) < 1e-9 &&
           std::abs(arg.h - h) < 1e-9;
}
MATCHER_P2(IsAt, x, y, "") {
    return std::abs(arg.x - x) < 1e-9 && std::abs(arg.y - y) < 1e-9;
}

}  // namespace

namespace ui {
// GoogleTest finds these through the namespace of the argument, so they have to stand in ui beside
// the types and not in the unnamed namespace above.
void PrintTo(const Size& s, std::ostream* out) {
    *out << s.w << " x " << s.h;
}
void PrintTo(const Point& p, std::ostream* out) {
    *out << p.x << ", " << p.y;
}
void PrintTo(const Rect& r, std::ostream* out) {
    *out << r.x << ", " << r.y << ", " << r.w << " x " << r.h;
}
}  // namespace ui

TEST_F(Tree, ObjectsStandTurnAndGrowAboutTheirAnchor) {
    struct Case {
        Anchor anchor;
        double xScale, rotation;
        Rect bounds;
    };
    // The box is 40 by 20 with its anchor at 100, 100. Turned clockwise about its top left corner,
    // its height of 20 reaches to the left and its width of 40 downwards: 80 to 100 across and 100
    // to 140 down. Mirrored, it covers 60 to 100.
    for (const Case& c : {Case{Centre, 1, 0, {80, 90, 40, 20}}, Case{TopLeft, 1, 0, {100, 100, 40, 20}},
                          Case{{3, 1}, 1, 0, {60, 80, 40, 20}},  // above 1 counts as 1
                          Case{Centre, 2, 0, {60, 90, 80, 20}}, Case{TopLeft, -1, 0, {60, 100, 40, 20}},
                          Case{TopLeft, 1, 90, {80, 100, 20, 40}},  // clockwise
                          Case{Centre, 2, 90, {90, 60, 20, 80}}}) {
        auto object = scene.add(box({.at = {100, 100, c.anchor}, .size = {40, 20}}));
        object->set(Prop::XScale, c.xScale);
        object->set(Prop::Rotation, c.rotation);
        EXPECT_THAT(object->stageBounds(), Covers(c.bounds.x, c.bounds.y, c.bounds.w, c.bounds.h));
        // The size is the object's own, before scaling and turning; the extent is that of the
        // upright rectangle around the result.
        EXPECT_THAT(object->size(), Measures(40, 20));
        EXPECT_THAT(object->extent(), Measures(c.bounds.w, c.bounds.h));
        EXPECT_THAT(object->fromStage(object->toStage({7, 8})), IsAt(7, 8));
    }
}

TEST_F(Tree, AGroupMeasuresWhatIsVisibleInItAtOnce) {
    auto outer = scene.add(group({.x = 10, .y = 10}));
    auto inner = outer->add(group({.x = 5}));
    EXPECT_THAT(outer->size(), Measures(0, 0));
    // The line of 9 adds nothing to the size, nor does the inner group's place at 5.
    auto first = inner->add(box({.at = {0, 0, TopLeft}, .size = {20, 10}, .line = Rgba{}, .lineWidth = 9}));
    EXPECT_THAT(outer->size(), Measures(20, 10));
    auto second = inner->add(box({.at = {30, 0, TopLeft}, .size = {20, 10}}));
    EXPECT_THAT(outer->size(), Measures(50, 10));
    second->set(Prop::YScale, 3);
    EXPECT_THAT(outer->size(), Measures(50, 30));
    // An object with no alpha still takes its room; one that is not visible does not.
    second->set(Prop::Alpha, 0);
    EXPECT_THAT(outer->size(), Measures(50, 30));
    second->visible(false);
    EXPECT_THAT(outer->size(), Measures(20, 10));
    second->set(Prop::X, 80);
    second->visible(true);
    EXPECT_THAT(outer->size(), Measures(100, 30));
    // The inner scale halves 100 to 50 for the outer group, while the inner group still measures
    // its own children at 100.
    inner->set(Prop::XScale, .5);
    EXPECT_THAT(outer->size(), Measures(50, 30));
    EXPECT_THAT(inner->size(), Measures(100, 30));
    second->remove();
    EXPECT_THAT(outer->size(), Measures(10, 10));

    auto window = outer->add(group({.clip = Size{30, 40}}));
    // A clipped group counts with its clip, not with the 500 inside it, and setting its height
    // changes the clip.
    window->add(box({.size = {500, 500}}));
    EXPECT_THAT(outer->size(), Measures(30, 40));
    window->set(Prop::Height, 50);
    EXPECT_THAT(outer->size(), Measures(30, 50));
}

TEST_F(Tree, SiblingsKeepTheOrderInWhichTheyAreDrawn) {
    const auto names = [&] {
        std::string names;
        for (const NodeRef& child : scene.children()) names += child->name;
        return names;
    };
    std::vector<NodeRef> nodes;
    for (const char* name : {"a", "b", "c"}) nodes.emplace_back(scene.add(box({})))->name = name;
    // Later children are drawn over earlier ones, so the front is the end of the list: abc becomes
    // bca.
    nodes[0]->toFront();
    EXPECT_EQ(names(), "bca");
    nodes[2]->toBack();
    EXPECT_EQ(names(), "cba");
    // Inserting a child that is there already moves it: a goes from place 2 to place 1.
    scene.insert(nodes[0], 1);
    EXPECT_EQ(names(), "cab");
    auto other = scene.add(group());
    // A place beyond the end means the end, and the child leaves its former group by itself.
    other->insert(nodes[1], 99);
    EXPECT_EQ(names(), "ca");
    EXPECT_EQ(nodes[1]->parent(), other.get());
    EXPECT_THROW(other->insert(other), Error);
}

TEST_F(Tree, RemovingEndsAllBelowEvenFromWithin) {
    struct Component : Group {
        std::vector<std::string>& ended;
        explicit Component(std::vector<std::string>& ended) : ended(ended) {}
        void removed() override {
            ended.push_back(name);
            // Each component asks for the removal of its group and its sibling while that removal
            // is already going on; this must neither run for ever nor end anything twice.
            if (Group* above = parent()) above->remove();
            if (sibling) sibling->remove();
        }
        NodeRef sibling;
    };
    std::vector<std::string> ended;
    auto outer = scene.add(std::make_shared<Component>(ended));
    auto first = outer->add(std::make_shared<Component>(ended)),
         second = outer->add(std::make_shared<Component>(ended));
    outer->name = "outer", first->name = "first", second->name = "second";
    second->sibling = first;
    first->sibling = outer;
    outer->remove();
    outer->remove();
    // Children end before their group, beginning with the last one. The second call of remove adds
    // nothing.
    EXPECT_THAT(ended, ElementsAre("second", "first", "outer"));
    EXPECT_TRUE(scene.children().empty());
    EXPECT_FALSE(outer->onStage());
    EXPECT_THROW(scene.add(outer), Error);
}

TEST_F(Tree, RemovingAComponentEndsWhatItHasStarted) {
    struct Card : Group {
        explicit Card(std::vector<std::string>& heard) {
            // The timer belongs to the component's own scope, so it must fall silent with the
            // removal, although the caller still holds the object.
            scope_.after(10, [&heard] { heard.push_back("drawn"); });
        }
    };
    const auto kept = scene.add(std::make_shared<Card>(heard)),
               removed = scene.add(std::make_shared<Card>(heard));
    removed->remove();
    run.advance(20);
    EXPECT_THAT(heard, ElementsAre("drawn"));
}

TEST_F(Tree, ObjectsOutliveTheirGroupAndStage) {
    NodeRef kept;
    {
        auto holder = group();
        // The group is gone at the end of this block, and the box must not keep a pointer to it:
        // its parent becomes null.
        kept = holder->add(box({.size = {5, 5}}));
    }
    EXPECT_EQ(kept->parent(), nullptr);
    kept->set(Prop::X, 5);
    EXPECT_FALSE(kept->onStage());
}

TEST(Screen, TheCanvasIsFittedIntoEveryWindow) {
    PlainRun run;
    struct Case {
        Size window;
        Rect visible;
    };
    // The canvas of 320 by 480 is scaled until it just fits, and what is left is shared by both
    // sides. For 768 by 1024 the height decides: 1024 / 480 gives a width of 360, so 20 more are
    // visible on the left and on the right.
    for (const Case& c :
         {Case{{320, 480}, {0, 0, 320, 480}}, Case{{375, 812}, {0, -106.4533333333, 320, 692.9066666667}},
          Case{{768, 1024}, {-20, 0, 360, 480}}}) {
        const Area area = Stage(c.window, {}).area();
        EXPECT_NEAR(area.left, c.visible.x, 1e-6);
        EXPECT_NEAR(area.top, c.visible.y, 1e-6);
        EXPECT_NEAR(area.width, c.visible.w, 1e-6);
        EXPECT_NEAR(area.height, c.visible.h, 1e-6);
        EXPECT_NEAR(area.pixelsPerUnit, c.window.w / area.width, 1e-6);
    }
}

TEST_F(Tree, WhatAKindLacksIsIgnoredAndToldOnce) {
    auto object = scene.add(group());
    object->name = "card";
    // The second round repeats both mistakes and must add nothing to the log.
    for (int i = 0; i < 2; ++i) {
        object->fill(Rgba{});
        object->set(Prop::X, std::numeric_limits<double>::quiet_NaN());
    }
    EXPECT_EQ(object->get(Prop::X), 0);
    EXPECT_THAT(run.log, ElementsAre("ignored: a fill for ui::Group \"card\"",
                                     "ignored: a value that is no number for ui::Group \"card\""));
}
