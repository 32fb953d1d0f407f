#include <sys/wait.h>
#include <unistd.h>

#include <fstream>

#include "app/Navigation.h"
#include "base/tr.h"
#include "support/ArchersPhone.h"
#include "support/Scoring.h"
#include "support/TemporaryFolder.h"

namespace fs = std::filesystem;
using testing::IsEmpty, testing::IsSupersetOf;

namespace {

// What the service keeps, carried from one process to the next.
void writeTo(const fs::path& folder, const HostedFiles& files) {
    for (const auto& [path, file] : files.service.files) {
        fs::create_directories((folder / path).parent_path());
        std::ofstream(folder / path, std::ios::binary) << file.content;
    }
}
void readFrom(const fs::path& folder, HostedFiles& files) {
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        std::stringstream content;
        if (!entry.is_regular_file()) continue;
        content << std::ifstream(entry.path(), std::ios::binary).rdbuf();
        files.service.files[fs::relative(entry.path(), folder)] = {content.str(), std::time(nullptr)};
    }
}

void scoreThree(ArchersPhone& phone, double ringsOut) {
    phone.press({"#SHOOT", "New event", "Target", "OK", "#SCORE_TARGET"});
    for (const int slot : {1, 2, 3}) thumb::place(phone, slot, {0, ringsOut * thumb::ring});
    goHome();
    phone.settle();
}

void backUpFromAPhone(const fs::path& kept) {
    HostedFiles files;
    const TemporaryFolder folder;
    ArchersPhone phone(files, folder.path, {.seed = 11});
    scoreThree(phone, .5);
    phone.press({"#JOURNAL_TAB", "#PLUS", "Note", "#GALLERY", "#COMMENT"});
    phone.type("Anchor lower");
    phone.press("OK");
    phone.back();
    phone.openPanel();
    phone.connect(files);
    phone.press("#BACKUP");
    phone.confirm("Back Up");
    writeTo(kept, files);
}

TEST(BackupJourney, FromOnePhoneToAnotherAndBack) {
    const TemporaryFolder kept, folder;
    const pid_t older = fork();
    if (older == 0) {
        backUpFromAPhone(kept.path);
        _exit(testing::Test::HasFailure());
    }
    int status = 1;
    waitpid(older, &status, 0);
    ASSERT_EQ(status, 0);

    HostedFiles files;
    readFrom(kept.path, files);
    ArchersPhone phone(files, folder.path, {.seed = 22});
    scoreThree(phone, 5.5);
    phone.openPanel();
    phone.connect(files);
    EXPECT_THAT(phone.flaws(), IsEmpty());
    phone.press("#RESTORE");
    phone.confirm("Replace");
    EXPECT_EQ(phone.alert()->text, tr("xdSetupDropbox_RestartRequiredWarning"));
    phone.confirm("OK");
    EXPECT_TRUE(phone.ended());

    phone.restart();
    phone.press("#SHOOT");
    EXPECT_TRUE(phone.find("30 / 30"));
    phone.press({"#HOME", "#GALLERY"});
    EXPECT_TRUE(phone.find("#mediaTypePicture"));
    phone.press("#HOME");

    phone.openPanel();
    phone.press("#UNDO");
    phone.confirm("Restore");
    EXPECT_FALSE(phone.shows("#UNDO"));
    phone.back();
    phone.back();
    EXPECT_TRUE(phone.find("Shots: 3 in all"));
    phone.press("#SHOOT");
    EXPECT_TRUE(phone.find("15 / 30"));
}

}  // namespace
