#include "base/Loop.h"

#include <thread>

#include "Timed.h"
#include "base/Scope.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

struct LoopTest : Timed {
    Scope scope;
};

TEST_F(LoopTest, RunsTimersAtTheirMomentsAndEqualOnesInOrderOfMaking) {
    scope.after(20, note("b"));
    scope.after(10, note("a"));
    scope.after(20, note("c"));
    scope.after(10, [this] { scope.after(10, note("d")); });
    EXPECT_THAT(heard, IsEmpty());
    run.advance(19);
    EXPECT_THAT(heard, ElementsAre("a at 10"));
    run.advance(1);
    EXPECT_THAT(heard, ElementsAre("a at 10", "b at 20", "c at 20", "d at 20"));
    EXPECT_EQ(loop().next(), INFINITY);
}

TEST_F(LoopTest, PaintsAChangeBeforeTheTimerThatWasArmedAfterIt) {
    loop().paint = note("paint");
    scope.after(5, note("armed before"));
    loop().changed();
    scope.after(5, note("armed after"));
    loop().suspend();  // a handler that takes long: all is due at once when it returns
    run.advance(50);
    loop().resume();
    run.advance(0);
    EXPECT_THAT(heard, ElementsAre("paint at 50", "armed before at 50", "armed after at 50"));

    heard.clear();
    scope.after(1, [this] {
        loop().changed();
        scope.after(1, note("soon"));
    });
    run.advance(100);
    EXPECT_THAT(heard, ElementsAre("paint at 52", "soon at 52"));
}

TEST_F(LoopTest, PaintsOnceAFrameAndNeverWithoutAChange) {
    loop().paint = note("paint");
    for (int ms = 1; ms <= 30; ++ms) scope.after(ms, [] { loop().changed(); });
    run.advance(1000);
    EXPECT_THAT(heard, ElementsAre("paint at 17", "paint at 33"));
    EXPECT_EQ(loop().next(), INFINITY);
}

TEST_F(LoopTest, GoesOnAfterAnError) {
    scope.after(1, [] { throw Error("first"); });
    scope.after(1, [] { throw 2; });
    scope.after(1, note("next"));
    run.advance(1);
    EXPECT_THAT(heard, ElementsAre("next at 1"));
    EXPECT_THAT(run.errors, ElementsAre("first", HasSubstr("unknown")));

    loop().error = {};
    EXPECT_FALSE(loop().attempt([] { throw Error("for the log"); }));
    EXPECT_THAT(run.log, ElementsAre(HasSubstr("for the log")));
}

TEST_F(LoopTest, TakesWorkFromOtherThreads) {
    int woken = 0;
    loop().wake = [&] { ++woken; };
    std::thread([this] { loop().post(note("posted")); }).join();
    EXPECT_EQ(woken, 1);
    EXPECT_THAT(heard, IsEmpty());
    run.advance(0);
    EXPECT_THAT(heard, ElementsAre("posted at 0"));
}
