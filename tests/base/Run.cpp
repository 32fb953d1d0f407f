#include "base/Run.h"

#include <gmock/gmock.h>

#include "base/Clock.h"
#include "support/PlainRun.h"

using testing::HasSubstr;

TEST(Run, MovesBothClocks) {
    PlainRun run({.epoch = 1000});
    run.advance(2500);
    EXPECT_EQ(Clock::ms(), 2500);
    EXPECT_EQ(Clock::epoch(), 1002);
}

TEST(Run, RefusesAFolderThatCannotBeWritten) {
    const TemporaryFolder folder;
    const std::string file = folder.path / "file";
    fclose(fopen(file.c_str(), "w"));
    try {
        const ::Run run({.documents = file + "/documents"});
        FAIL() << "the run began";
    } catch (const Error& error) {
        EXPECT_THAT(error.what(), HasSubstr(file + "/documents"));
    }
    const ::Run next({.documents = folder.path / "documents"});
    EXPECT_TRUE(std::filesystem::is_directory(folder.path / "documents"));
}

TEST(Error, TellsWhereItWasMade) {
    EXPECT_THAT(Error("x").trace, HasSubstr("TellsWhereItWasMade"));
}
