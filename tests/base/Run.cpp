#include "base/Run.h"

#include <gmock/gmock.h>

#include <chrono>
#include <ctime>
#include <thread>

#include "base/time/Clock.h"
#include "support/PlainRun.h"

using testing::HasSubstr;

TEST(Run, MovesBothClocks) {
    PlainRun run({.epoch = 1000});
    run.advance(2500);
    EXPECT_EQ(Clock::ms(), 2500);
    EXPECT_EQ(Clock::epoch(), 1002);
}

TEST(Run, FollowsTheRealClockUnlessItIsStepped) {
    {
        ::Run run({.epoch = 1000});
        const double before = Clock::ms();
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
        EXPECT_GE(Clock::ms(), before + 2);
        EXPECT_EQ(Clock::epoch(), 1000);
        EXPECT_THROW(run.advance(1), Error);
    }
    const ::Run run({});
    EXPECT_NEAR(double(Clock::epoch()), double(std::time(nullptr)), 1);
}

TEST(Run, NamesAFolderThatCannotBeWritten) {
    const TemporaryFolder folder;
    const std::string file = folder.path / "file";
    fclose(fopen(file.c_str(), "w"));
    {
        const ::Run run({.documents = file + "/documents"});
        EXPECT_EQ(folderTrouble().value().folder, file + "/documents");
    }
    const ::Run next({.documents = folder.path / "documents"});
    EXPECT_TRUE(std::filesystem::is_directory(folder.path / "documents"));
}

TEST(Run, ClosesItsFoldersToOthersAlsoThoseThatExist) {
    const TemporaryFolder folder;
    const std::string old = folder.path / "documents", made = folder.path / "share/settings";
    std::filesystem::create_directory(old);
    std::filesystem::permissions(old, std::filesystem::perms(0755));
    const ::Run run({.documents = old, .settings = made});
    for (const std::string& own : {old, made})
        EXPECT_EQ(int(std::filesystem::status(own).permissions()), 0700) << own;
}

TEST(Error, TellsWhereItWasMade) {
    EXPECT_THAT(Error("x").trace, HasSubstr("TellsWhereItWasMade"));
}
