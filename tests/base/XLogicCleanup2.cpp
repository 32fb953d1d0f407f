/*
 * Checks the two sets of named actions of XLogicCleanup2, one for exit and one for destruction.
 * Each test registers actions that write to heard, runs them and compares what was heard and in
 * which order.
 */
#include "base/XLogicCleanup2.h"

#include "base/Error.h"
#include "support/Heard.h"

using testing::ElementsAre;

struct CleanupTest : Heard {
    XLogicCleanup2 cleanUp;
};

TEST_F(CleanupTest, RunsOnlyTheLastActionOfANameAndOnlyOnce) {
    cleanUp.assertOnExit("header", says("old"));
    cleanUp.assertOnExit("header", [this] {
        heard.push_back("new");
        // Registers its own name while running; the new action has to wait for the next doOnExit.
        cleanUp.assertOnExit("header", says("next time"));
    });
    cleanUp.doOnExit();
    EXPECT_THAT(heard, ElementsAre("new"));
    cleanUp.doOnExit();
    EXPECT_THAT(heard, ElementsAre("new", "next time"));
}

TEST_F(CleanupTest, KeepsAllWhenOneFails) {
    bool fails = true;
    cleanUp.assertOnDestroy("a", says("a"));
    cleanUp.assertOnDestroy("b", [&] {
        if (fails) throw Error("b");
    });
    cleanUp.assertOnDestroy("c", says("c"));
    EXPECT_THROW(cleanUp.doOnDestroy(), Error);
    fails = false;
    heard.clear();
    cleanUp.assertOnExit("exit", says("exit"));
    // All three are still registered after the failure, and b now passes in silence.
    cleanUp.clean();
    EXPECT_THAT(heard, ElementsAre("exit", "a", "c"));
    cleanUp.clean();
    EXPECT_EQ(heard.size(), 3u);
}

TEST_F(CleanupTest, RefusesWhatIsMissing) {
    EXPECT_THROW(cleanUp.assertOnExit("", [] {}), Error);
    EXPECT_THROW(cleanUp.assertOnDestroy("name", {}), Error);
}
