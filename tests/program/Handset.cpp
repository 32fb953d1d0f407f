/*
 * Tests the test handset itself: errors in timers must fail a test, settling must end, and a
 * restart must keep secrets but not identifiers.
 */
#include <gmock/gmock.h>
#include <gtest/gtest-spi.h>

#include "base/Error.h"
#include "base/Machine.h"
#include "base/Notices.h"
#include "base/Uuid.h"
#include "base/time/Clock.h"
#include "platform/transitions.h"
#include "support/OnScreen.h"

namespace {

struct StartedHandset : testing::Test, OnScreen {
    Scope scope;
};

// The app lives and dies inside this function, so a failure reported by advance or on destruction
// falls within the statement that the macro watches.
void throwFromATimer() {
    OnScreen app;
    Scope scope;
    scope.after(0, [] { throw Error("a broken string"); });
    app.advance(0);
}

TEST(Handset, FailsOnAnErrorThatTheTestHasNotTaken) {
    EXPECT_NONFATAL_FAILURE(throwFromATimer(), "a broken string");
}

TEST_F(StartedHandset, SettlesWhenNothingMovesButAToastAndAfterTenSecondsAtMost) {
    const ui::NodeRef arrow = page->add(block(10, 10));
    ui::to(scope, *arrow, {.x = 100, .ms = 1500});
    notices().transientWarning("Saved", 3000);
    settle();
    // The move takes 1500 ms and the toast 3000, so settle waited for the one and not for the
    // other.
    EXPECT_EQ(xOf(arrow), 100);
    EXPECT_EQ(where().toast, "Saved");

    const double before = Clock::ms();
    ui::to(scope, *arrow, {.x = 0, .ms = 60'000});
    settle();
    EXPECT_NEAR(Clock::ms() - before, 10'000, 1);
}

TEST_F(StartedHandset, RestartsLaterWithItsSecretsAndWithNewIdentifiers) {
    machine().keepSecret("token", "kept");
    machine().keepSecret("password", "forgotten");
    // An empty value removes the secret, as the check for nullopt after the restarts shows.
    machine().keepSecret("password", {});
    advance(60'000);
    const auto before = Clock::epoch();
    restart();
    const Uuid first = utilsUUID::getUUID();
    restart();
    EXPECT_NE(utilsUUID::getUUID(), first);
    EXPECT_GT(Clock::epoch(), before);
    EXPECT_EQ(machine().secret("token"), "kept");
    EXPECT_EQ(machine().secret("password"), std::nullopt);
    EXPECT_EQ(where().scene, "sceneMenu");
}

}  // namespace
