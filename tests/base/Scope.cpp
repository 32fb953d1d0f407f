#include "base/Scope.h"

#include "Timed.h"
#include "base/Signal.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

struct ScopeTest : Timed {
    std::unique_ptr<Scope> scope = std::make_unique<Scope>();
    Scope other;
};

TEST_F(ScopeTest, EndsInItsOwnHandlerWithAllThatItStarted) {
    const auto end = [this](std::string what) {
        return [this, what, alive = std::make_shared<std::string>("alive")] {
            scope.reset();
            heard.push_back(what + ' ' + *alive);
        };
    };
    const auto startAll = [&] {
        scope = std::make_unique<Scope>();
        for (int i = 0; i < 2; ++i) {
            scope->after(30, note("timer"));
            scope->run(
                30, [](double) {}, note("done"));
            scope->eachFrame([](double) {});
        }
    };
    startAll();
    scope->after(10, end("timer"));
    run.advance(100);
    startAll();
    scope->eachFrame([call = end("frame")](double) { call(); });
    run.advance(100);
    startAll();
    scope->run(
        10, [call = end("step")](double) { call(); }, note("done"));
    run.advance(100);
    EXPECT_THAT(heard, ElementsAre("timer alive", "frame alive", "step alive"));
    EXPECT_EQ(loop().next(), INFINITY);
}

TEST_F(ScopeTest, EndsWhenTheHandlerThatOwnsItIsLetGo) {
    struct Screen {
        Scope scope;
    };
    auto screen = std::make_shared<Screen>();
    screen->scope.after(10, [screen] {});
    screen->scope.keep(screen);
    Scope& held = screen->scope;
    screen.reset();
    held.clear();
    EXPECT_EQ(loop().next(), INFINITY);
}

TEST_F(ScopeTest, CancelsOnlyItsOwn) {
    Timer timer = scope->after(10, note("timer"));
    const Timer kept = timer;
    other.cancel(timer);
    other.pause(timer);
    EXPECT_EQ(timer, kept);
    run.advance(10);
    EXPECT_THAT(heard, ElementsAre("timer at 10"));
    scope->cancel(timer);
    EXPECT_EQ(timer, Timer::None);

    timer = scope->run(
        50, [](double) {}, note("done"));
    run.advance(30);
    scope->cancel(timer);
    run.advance(100);
    EXPECT_THAT(heard, SizeIs(1));
}

TEST_F(ScopeTest, KeepsTheRestOfTheTimeWhilePaused) {
    const Timer timer = scope->after(100, note("timer"));
    double part = 0;
    const Timer running = scope->run(
        100, [&](double now) { part = now; }, note("run"));
    run.advance(50);
    scope->pause(timer);
    scope->pause(running);
    run.advance(1000);
    EXPECT_NEAR(part, .5, 1e-6);
    scope->resume(timer);
    scope->resume(running);
    run.advance(50);
    EXPECT_THAT(heard, ElementsAre("run at 1100", "timer at 1100"));
}

TEST_F(ScopeTest, RunsExactlyToTheEndOnTheGridOfFrames) {
    std::vector<double> parts, moments;
    run.advance(5);
    scope->run(
        40,
        [&](double part) {
            parts.push_back(part);
            moments.push_back(Clock::ms() * 60 / 1000);
        },
        note("done"));
    run.advance(1000);
    EXPECT_THAT(moments, ElementsAre(testing::DoubleNear(1, 1e-9), testing::DoubleNear(2, 1e-9),
                                     testing::DoubleNear(3, 1e-9)));
    EXPECT_NEAR(parts[0], (1000 / 60. - 5) / 40, 1e-9);
    EXPECT_EQ(parts.back(), 1);
    EXPECT_THAT(heard, ElementsAre("done at 50"));

    double passed = 0;
    scope->eachFrame([&](double ms) { passed += ms; });
    run.advance(500);
    EXPECT_NEAR(passed, 500, 1000 / 60.);
    scope->clear();
    EXPECT_EQ(loop().next(), INFINITY);
}

TEST_F(ScopeTest, WaitsForTheGate) {
    bool isOpen = false;
    int asked = 0;
    gate([&] {
        ++asked;
        return isOpen;
    });
    scope->afterOpen(20, note("second"));
    scope->afterOpen(10, [&] {
        note("first")();
        isOpen = heard.size() > 1;
    });
    scope->after(30, note("plain"));
    run.advance(50);
    EXPECT_THAT(heard, ElementsAre("plain at 30"));
    EXPECT_LT(asked, 10);
    EXPECT_EQ(loop().next(), INFINITY);

    heard.clear();
    scope->after(50, [&] { isOpen = true; });
    run.advance(60);
    EXPECT_THAT(heard, ElementsAre("first at 100"));  // it closed the gate again
    isOpen = true;
    run.advance(0);
    EXPECT_THAT(heard, ElementsAre("first at 100", "second at 110"));
}

TEST_F(ScopeTest, IsSilentWhileTheLoopIsSuspended) {
    run.advance(1);
    scope->after(30, note("later"));
    scope->after(20, note("sooner"));
    scope->after(10, [] { loop().suspend(); });
    scope->after(10, note("beside"));
    scope->eachFrame([&](double) { note("frame")(); });
    run.advance(99);
    loop().post(note("posted"));
    loop().changed();
    EXPECT_EQ(loop().next(), INFINITY);
    run.advance(100);
    EXPECT_THAT(heard, IsEmpty());
    loop().resume();
    run.advance(0);
    EXPECT_THAT(heard, ElementsAre("posted at 200", "frame at 200", "beside at 200", "sooner at 200",
                                   "later at 200"));
}

TEST_F(ScopeTest, CarriesManyTimers) {
    int count = 0;
    for (int i = 0; i < 100'000; ++i) scope->after(i % 1000, [&] { ++count; });
    run.advance(1000);
    EXPECT_EQ(count, 100'000);
}

TEST(Scope, MayOutliveItsRun) {
    struct Owner {
        Scope scope;
        std::shared_ptr<int> kept = std::make_shared<int>();
    };
    Scope late;
    std::weak_ptr<int> posted, armed;
    {
        PlainRun run;
        const auto inPost = std::make_shared<Owner>(), inTimer = std::make_shared<Owner>();
        posted = inPost->kept;
        armed = inTimer->kept;
        for (const auto& owner : {inPost, inTimer}) owner->scope.after(10, [] {});
        loop().post([inPost] {});
        late.after(10, [inTimer] {});
    }
    EXPECT_TRUE(posted.expired());
    EXPECT_TRUE(armed.expired());
    PlainRun next;
    late.clear();
}

TEST(Signal, IsHeardInOrderByWhoeverIsThere) {
    const PlainRun run;
    Signal<int> signal;
    std::vector<std::string> heard;
    auto first = std::make_unique<Scope>();
    auto second = std::make_unique<Scope>();
    Scope third;
    signal.connect(*first, [&](int value) {
        heard.push_back("first " + std::to_string(value));
        signal.connect(third, [&](int again) { heard.push_back("third " + std::to_string(again)); });
        second.reset();
        first.reset();
    });
    signal.connect(*second, [&](int) { heard.push_back("second"); });
    signal(1);
    signal(2);
    EXPECT_THAT(heard, ElementsAre("first 1", "third 2"));
}

TEST(Signal, AFailingListenerHarmsNobodyElse) {
    const PlainRun run;
    Signal<> signal;
    Scope scope;
    int heard = 0;
    signal.connect(scope, [] { throw Error("no such round"); });
    signal.connect(scope, [&] { ++heard; });
    signal();
    EXPECT_EQ(heard, 1);
    EXPECT_THAT(run.errors, ElementsAre("no such round"));
}

TEST_F(ScopeTest, AGuardedHandlerHearsNothingOnceItsScopeIsClearedOrGone) {
    const auto take = [this](const std::string& answer) { return heard.push_back(answer), true; };
    const auto beforeClearing = scope->guard(take);
    EXPECT_TRUE(beforeClearing("in time"));
    scope->clear();
    const auto afterClearing = scope->guard(take);
    EXPECT_FALSE(beforeClearing("stale"));
    EXPECT_TRUE(afterClearing("asked anew"));
    EXPECT_NO_THROW(scope->guard(std::function<void()>())());
    scope.reset();
    EXPECT_FALSE(afterClearing("too late"));
    EXPECT_THAT(heard, ElementsAre("in time", "asked anew"));
}

TEST_F(ScopeTest, RunsTheEndingsThatAreStillHeldOnceAndNewestFirst) {
    const Hold first = scope->atEnd(says("first")), second = scope->atEnd(says("second"));
    scope->atEnd(says("let go")).reset();
    scope->clear();
    scope.reset();
    EXPECT_THAT(heard, ElementsAre("second", "first"));
}
