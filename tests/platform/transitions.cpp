/*
 * Checks transitions, which move an object's properties over time. The tests start them with to or
 * from on a scope, let time pass with run.advance, and compare the values on the way and the order
 * in which the done handlers are heard. Transitions of the same property compete, and a scope, a
 * timer or the end of the target can stop them.
 */
#include "StageTest.h"

using namespace ui;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct TransitionTest : StageTest {
    Scope scope;
    NodeRef ball = scene.add(box({.size = {10, 10}}));

    double x() const { return ball->get(Prop::X); }
    double y() const { return ball->get(Prop::Y); }
};

TEST_F(TransitionTest, GoesFromThePresentValuesToTheGivenOnes) {
    struct Case {
        Ease ease;
        double quarter, half;
    };
    for (const auto& [ease, quarter, half] :
         {Case{Ease::Linear, 25, 50}, Case{Ease::OutQuad, 43.75, 75}, Case{Ease::InOutQuad, 12.5, 50}}) {
        ball->set(Prop::X, 0);
        to(scope, *ball, {.x = 100, .ms = 400, .ease = ease, .done = says("done")});
        EXPECT_EQ(x(), 0);
        run.advance(100);
        EXPECT_EQ(x(), quarter);
        run.advance(100);
        EXPECT_EQ(x(), half);
        // This is 390 of 400 ms, so done must not be heard yet; the next step goes far beyond the
        // end, and the value still stops at exactly 100.
        run.advance(190);
        EXPECT_THAT(news(), IsEmpty());
        run.advance(510);
        EXPECT_EQ(x(), 100);
        EXPECT_THAT(news(), ElementsAre("done"));
    }
}

TEST_F(TransitionTest, WaitsForItsDelay) {
    to(scope, *ball, {.x = 100, .ms = 100, .delay = 200});
    from(scope, *ball, {.y = 80, .ms = 100, .delay = 200});
    // A from shows its starting value during the delay already, then goes to the value the object
    // had before, here 0.
    EXPECT_EQ(y(), 80);
    run.advance(100);
    // A to reads its start only when the delay is over: from 50, half the time leads to 75.
    ball->set(Prop::X, 50);
    run.advance(100);
    EXPECT_EQ(x(), 50);
    EXPECT_EQ(y(), 80);
    run.advance(50);
    EXPECT_EQ(x(), 75);
    EXPECT_EQ(y(), 40);
    run.advance(50);
    EXPECT_EQ(x(), 100);
    EXPECT_EQ(y(), 0);
}

TEST_F(TransitionTest, WithoutTimeIsThereAtOnceAndDoneInTheNextStep) {
    to(scope, *ball, {.x = 100, .ms = 0, .done = says("done")});
    EXPECT_EQ(x(), 100);
    EXPECT_THAT(news(), IsEmpty());
    // The value is set once, when the transition is made; the step that reports done does not set
    // it again, so 70 stays.
    ball->set(Prop::X, 70);
    run.advance(0);
    EXPECT_EQ(x(), 70);
    EXPECT_THAT(news(), ElementsAre("done"));
}

TEST_F(TransitionTest, YieldsWhatANewerOneNames) {
    to(scope, *ball, {.x = 100, .ms = 400, .done = says("x")});
    to(scope, *ball, {.x = 100, .y = 100, .ms = 400, .done = says("x and y")});
    run.advance(200);
    // This one takes x away at 50, while the second goes on with y. It ends at 300 ms, before the
    // second at 400, and the first, whose x was taken, does not report.
    to(scope, *ball, {.x = 0, .ms = 100, .done = says("back")});
    run.advance(1000);
    EXPECT_EQ(x(), 0);
    EXPECT_EQ(y(), 100);
    EXPECT_THAT(news(), ElementsAre("back", "x and y"));
}

TEST_F(TransitionTest, StopsWhereItIsWhenCancelled) {
    // Removing the object comes last because a removed one cannot return to the scene. Clearing
    // the scope leaves it usable for the round after.
    const std::function<void(Timer)> ways[] = {[&](Timer timer) { scope.cancel(timer); },
                                               [&](Timer) { scope.clear(); }, [&](Timer) { ball->remove(); }};
    for (const auto& stop : ways) {
        ball->set(Prop::X, 0);
        const Timer timer = to(scope, *ball, {.x = 100, .ms = 400, .done = says("done")});
        run.advance(200);
        stop(timer);
        run.advance(1000);
        EXPECT_EQ(x(), 50);
        EXPECT_THAT(news(), IsEmpty());
    }
}

// A value that is no object of the tree.
TEST_F(TransitionTest, EndsWithItsTarget) {
    struct Colour : Movable {
        explicit Colour(int& sets) : sets(sets) {}
        double get(Prop) const override { return 0; }
        void set(Prop, double) override { ++sets; }
        // The count lives outside the object, so it can still be read when the object is gone.
        int& sets;
    };
    int sets = 0;
    auto colour = std::make_unique<Colour>(sets);
    to(scope, *colour, {.x = 1, .ms = 400, .done = says("done")});
    run.advance(200);
    // Reading the count also sets it back to 0, so what is found at the end can only come from
    // after the target's destruction.
    EXPECT_GT(std::exchange(sets, 0), 0);
    colour.reset();
    run.advance(1000);
    EXPECT_EQ(sets, 0);
    EXPECT_THAT(news(), IsEmpty());
}

}  // namespace
