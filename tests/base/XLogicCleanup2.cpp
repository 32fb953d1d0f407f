#include "base/XLogicCleanup2.h"

#include <gmock/gmock.h>

#include "base/Error.h"

using testing::ElementsAre;

struct CleanupTest : testing::Test {
    XLogicCleanup2 cleanUp;
    std::vector<std::string> done;
    std::function<void()> note(const std::string& what) {
        return [this, what] { done.push_back(what); };
    }
};

TEST_F(CleanupTest, RunsTheLastOfANameOnce) {
    cleanUp.assertOnExit("header", note("old"));
    cleanUp.assertOnExit("header", [this] {
        done.push_back("new");
        cleanUp.assertOnExit("header", note("next time"));
    });
    cleanUp.doOnExit();
    EXPECT_THAT(done, ElementsAre("new"));
    cleanUp.doOnExit();
    EXPECT_THAT(done, ElementsAre("new", "next time"));
}

TEST_F(CleanupTest, KeepsAllWhenOneFails) {
    bool fails = true;
    cleanUp.assertOnDestroy("a", note("a"));
    cleanUp.assertOnDestroy("b", [&] {
        if (fails) throw Error("b");
    });
    cleanUp.assertOnDestroy("c", note("c"));
    EXPECT_THROW(cleanUp.doOnDestroy(), Error);
    fails = false;
    done.clear();
    cleanUp.assertOnExit("exit", note("exit"));
    cleanUp.clean();
    EXPECT_THAT(done, ElementsAre("exit", "a", "c"));
    cleanUp.clean();
    EXPECT_EQ(done.size(), 3u);
}

TEST_F(CleanupTest, RefusesWhatIsMissing) {
    EXPECT_THROW(cleanUp.assertOnExit("", [] {}), Error);
    EXPECT_THROW(cleanUp.assertOnDestroy("name", {}), Error);
}
