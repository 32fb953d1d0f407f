/*
 * Drives the scrolling arithmetic without a screen: cards of known height go in, presses, drags
 * and time steps follow, and the offset and the starts of the cards come out. Times are passed in
 * as plain numbers, so no clock is involved. A gesture is press, then drag, then release with
 * rising times; after it, advance() has to be called until isMoving() is false.
 */
#include "XDCommon/lists/ScrollModel.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using toolkit::ScrollModel;

namespace {

// Cards of 46 that start at 4, 54, 104, … in a window of 300.
ScrollModel listOf(int count) {
    ScrollModel list({.window = 300, .lead = 4, .gap = 4});
    for (int card = 0; card < count; ++card) list.insert(card, 46);
    return list;
}

void comeToRest(ScrollModel& list, double frameMs = 1000. / 60) {
    // The limit of 2000 frames turns a list that never rests into a failure instead of an endless
    // loop.
    for (int frame = 0; frame < 2000 && list.isMoving(); ++frame) list.advance(frameMs);
    ASSERT_FALSE(list.isMoving());
}

// The finger moves for 100 ms at that speed, towards later cards, and then rests.
void swipe(ScrollModel& list, double speed, double restMs = 0) {
    list.press(250, 0);
    for (int ms = 10; ms <= 100; ms += 10) list.drag(250 - speed * ms, ms);
    EXPECT_FALSE(list.release(250 - speed * 100, 100 + restMs));
}

}  // namespace

TEST(ScrollModel, TheWindowStopsAtBothEnds) {
    struct Case {
        int cards;
        double wanted, offset;
    };
    // Twenty cards end at 1000. The largest offset of 803 puts that end at 197 in the window, so
    // the last card can be brought well above the lower edge. Lists that fit, and an empty one,
    // stay at 0.
    for (const Case& c : {Case{20, -10, 0}, {20, 300, 300}, {20, 5000, 803}, {3, 100, 0}, {0, 100, 0}}) {
        ScrollModel jumping = listOf(c.cards), sliding = listOf(c.cards);
        jumping.jumpTo(c.wanted);
        sliding.slideTo(c.wanted);
        comeToRest(sliding);
        EXPECT_EQ(jumping.offset(), c.offset) << c.cards << " cards, to " << c.wanted;
        EXPECT_EQ(sliding.offset(), c.offset) << c.cards << " cards, to " << c.wanted;
    }
}

TEST(ScrollModel, ATapFindsItsCard) {
    struct Case {
        const char* what;
        double offset, down, up;
        std::optional<int> card;
    };
    // A gap belongs to the card above it, and the room below the last card belongs to that card.
    // In the trembling case the finger goes down at 500 + 52 = 552, in the gap after card 10, and
    // that card is meant although 556 is already card 11. Four units still make a tap, five make a
    // drag.
    for (const Case& c : {Case{"on a card", 0, 60, 60, 1},
                          {"in the gap after it", 0, 102, 102, 1},
                          {"above the first", 0, 2, 2, {}},
                          {"scrolled", 500, 60, 60, 11},
                          {"below the last", 803, 290, 290, 19},
                          {"trembling", 500, 52, 56, 10},
                          {"a short drag", 500, 60, 65, {}}}) {
        ScrollModel list = listOf(20);
        list.jumpTo(c.offset);
        list.press(c.down, 0);
        list.drag(c.up, 50);
        EXPECT_EQ(list.release(c.up, 60), c.card) << c.what;
    }
}

TEST(ScrollModel, ADragThereAndBackIsNoTap) {
    ScrollModel list = listOf(20);
    list.press(100, 0);
    list.drag(60, 100);
    EXPECT_EQ(list.offset(), 40);
    // The finger is back where it began and the offset is 0 again, but once it has been a drag it
    // must not select on release.
    list.drag(100, 200);
    EXPECT_EQ(list.offset(), 0);
    EXPECT_FALSE(list.release(100, 500));
}

TEST(ScrollModel, AFlingRunsOnAsFarAtEveryFrameRate) {
    struct Case {
        const char* what;
        int cards;
        double speed, restMs, frameMs, runsOn;
    };
    // The distance depends on the speed, not on the frame time. The last drag at speed 2 has
    // covered 200, so 803 - 200 = 603 are left to the end. At speed 20 the run stops at 3237, far
    // below forty times 315, or sooner where the list ends.
    for (const Case& c : {Case{"30 frames", 1000, .5, 0, 33.3, 315},
                          {"120 frames", 1000, .5, 0, 8.3, 315},
                          {"after a rest", 1000, .5, 150, 16, 0},
                          {"into the end", 20, 2, 0, 16, 603},
                          {"too fast for its length", 97, 20, 0, 16, 2653},
                          {"too fast for any list", 9990, 20, 0, 16, 3237}}) {
        ScrollModel list = listOf(c.cards);
        swipe(list, c.speed, c.restMs);
        const double letGoAt = list.offset();
        comeToRest(list, c.frameMs);
        EXPECT_NEAR(list.offset() - letGoAt, c.runsOn, 1) << c.what;
    }
}

TEST(ScrollModel, ATouchStopsItAndSelectsOnlyFromASlowList) {
    // The touch that catches a fast list is meant to stop it; on a slow one it is also taken as a
    // choice.
    for (const auto& [speed, selects] : {std::pair{1., false}, {.15, true}}) {
        ScrollModel list = listOf(100);
        swipe(list, speed);
        list.advance(16);
        list.press(100, 200);
        EXPECT_FALSE(list.isMoving());
        EXPECT_EQ(list.release(100, 250).has_value(), selects) << speed;
        EXPECT_FALSE(list.isMoving());
    }
}

TEST(ScrollModel, APauseDoesNotThrowTheListToItsEnd) {
    ScrollModel list = listOf(100);
    swipe(list, 1);
    // One step of a minute must count as a short one: the swipe made 100, and less than 100 more
    // may follow.
    list.advance(60'000);
    EXPECT_LT(list.offset(), 200);
    EXPECT_TRUE(list.isFast());
}

TEST(ScrollModel, ACardIsInViewEnoughWithFiftyUnitsToSpare) {
    ScrollModel list = listOf(20);
    list.jumpTo(110);
    // The window covers 110 to 410. Card 2 ends 40 below its top and card 8 starts 6 above its
    // bottom, so both are in view but short of the 50. Cards 3 and 7 have 90 and 56.
    EXPECT_THAT(list.inView(), ElementsAre(2, 3, 4, 5, 6, 7, 8));
    for (int card = 0; card < 20; ++card)
        EXPECT_EQ(list.isInViewEnough(card), card >= 3 && card <= 7) << card;
    list.insert(4, 200);
    // The new card pushes this one from 254 to 458. It is still seen on the way, but "enough" goes
    // by where it will end.
    EXPECT_TRUE(list.isInView(6));
    EXPECT_FALSE(list.isInViewEnough(6)) << "it is on its way out";
    // Start of the card plus half its height, less .4 of the window: the card's middle comes to
    // rest at 120.
    EXPECT_EQ(list.offsetFor(4), 204 + 100 - 120);
}

TEST(ScrollModel, CardsGlideWhereItCanBeSeenAndJumpElsewhere) {
    struct Case {
        const char* what;
        std::function<void(ScrollModel&)> change;
        int card;
        double halfWay, end;
    };
    const auto insert = [](ScrollModel& list) { list.insert(0, 96); };
    const auto erase = [](ScrollModel& list) { list.erase(1); };
    const auto swap = [](ScrollModel& list) { list.reorder({1, 0, 2, 3, 4, 5, 6, 7, 8, 9}); };
    // A glide is half done after 87.5 ms, so a card seen moving is exactly between its old and new
    // start: from 104 to 54 it is at 79. A new card stands in its place at once, and one that
    // starts and ends below the window jumps.
    for (const Case& c : {Case{"the new one", insert, 0, 4, 4},
                          {"pushed down", insert, 1, 54, 104},
                          {"pushed far below", insert, 10, 554, 554},
                          {"closing up", erase, 1, 79, 54},
                          {"coming in from below", erase, 5, 279, 254},
                          {"after one that grew", [](ScrollModel& list) { list.resize(0, 58); }, 1, 60, 66},
                          {"swapped up", swap, 0, 29, 4},
                          {"swapped down", swap, 1, 29, 54}}) {
        ScrollModel list = listOf(10);
        c.change(list);
        list.advance(87.5);
        // Only the halfway point needs a tolerance; at rest the start has to be exact.
        EXPECT_NEAR(list.start(c.card), c.halfWay, 1e-6) << c.what;
        comeToRest(list);
        EXPECT_EQ(list.start(c.card), c.end) << c.what;
    }
}

TEST(ScrollModel, TheWindowFollowsAListThatShrinks) {
    ScrollModel list = listOf(40);
    list.jumpTo(1800);
    // Erasing from the end keeps the remaining indexes valid. The two cards left fit the window,
    // so the offset must come back to 0 by itself.
    for (int card = 39; card >= 2; --card) list.erase(card);
    list.advance(100);
    list.advance(100);
    EXPECT_EQ(list.offset(), 0);
    EXPECT_THAT(list.inView(), ElementsAre(0, 1));
}
