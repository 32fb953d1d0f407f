/*
 * Checks the file functions of utilsFile on a real folder that comes with the PlainRun of each
 * test. A File pairs a path with the Folder it starts from, and document builds one for Documents.
 * What cannot be done is answered with false, nothing or an empty list, save for a copy without a
 * source, which throws. Calls that return nothing are judged by what is on the disk afterwards.
 */
#include "base/storage/files.h"

#include <gmock/gmock.h>
#include <sys/resource.h>

#include <chrono>
#include <csignal>
#include <fstream>

#include "support/PlainRun.h"

using namespace utilsFile;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Optional;

struct FilesTest : testing::Test {
    PlainRun run;

    static File document(const std::string& path) { return {path, Folder::Documents}; }
};

TEST_F(FilesTest, NeverLeaveTheirFolder) {
    std::ofstream(run.folder->path / "secret") << "secret";
    ASSERT_TRUE(createFolder(document("pictures")));
    ASSERT_TRUE(overwriteFile(document("kept"), "kept"));
    const std::string absolute = run.folder->path / "secret";
    // These climb out directly, climb out through a folder that exists, start at the root, name
    // Documents itself, or hide a null byte at which a C function would stop and see secret. The
    // length of 11 keeps that byte in the string.
    for (const std::string& hostile :
         {std::string("../secret"), std::string("pictures/../../secret"), absolute,
          std::string("pictures/.."), std::string("secret\0.jpg", 11)}) {
        EXPECT_THAT(path(document(hostile)), IsEmpty()) << hostile;
        EXPECT_FALSE(fileExists(document(hostile))) << hostile;
        EXPECT_EQ(readFile(document(hostile)), std::nullopt) << hostile;
        EXPECT_FALSE(overwriteFile(document(hostile), "x")) << hostile;
        EXPECT_FALSE(rename(document("kept"), hostile)) << hostile;
        EXPECT_FALSE(copyFile(document("kept"), document(hostile))) << hostile;
        EXPECT_FALSE(createFolder(document(hostile + "/new"))) << hostile;
        EXPECT_FALSE(deleteVolume(document(hostile))) << hostile;
        fileRemove(document(hostile));
    }
    // The empty path is Documents itself, which can be listed but not deleted.
    EXPECT_FALSE(deleteVolume(document("")));
    EXPECT_FALSE(overwriteFile({"shipped", Folder::Resources}, "x"));
    EXPECT_TRUE(fileExists(document("kept")));
    EXPECT_TRUE(std::filesystem::exists(absolute));
}

TEST_F(FilesTest, KeepTheOldContentWhenTheNewOneCannotBeWritten) {
    const std::string old = "the archer's shots", larger(10'000, 'x');
    ASSERT_TRUE(overwriteFile(document("db"), old));
    ASSERT_TRUE(overwriteFile(document("larger"), larger));
    // A write past the limit sends this signal, which ends the process by default. When it is
    // ignored, the write fails with an error instead, much as on a full disk.
    signal(SIGXFSZ, SIG_IGN);
    rlimit usual;
    getrlimit(RLIMIT_FSIZE, &usual);
    // Lets the 18 old bytes through but stops the 10,000 new ones halfway. The hard limit stays,
    // since an ordinary process could not raise it again.
    const rlimit full{5'000, usual.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    EXPECT_FALSE(overwriteFile(document("db"), larger));
    EXPECT_FALSE(copyFile(document("larger"), document("db")));
    setrlimit(RLIMIT_FSIZE, &usual);
    EXPECT_THAT(readFile(document("db")), Optional(old));
    // Nothing else may lie in the folder, such as a half-written temporary file.
    EXPECT_THAT(list(document("")), ElementsAre("db", "larger"));

    EXPECT_TRUE(copyFile(document("larger"), document("db")));
    EXPECT_THAT(readFile(document("db")), Optional(larger));
}

TEST_F(FilesTest, AnswerNothingForWhatIsMissing) {
    const File missing = document("none/missing");
    EXPECT_FALSE(fileExists(missing));
    EXPECT_FALSE(folderExists(missing));
    EXPECT_EQ(fileSize(missing), std::nullopt);
    EXPECT_EQ(fileModifyDate(missing), std::nullopt);
    EXPECT_EQ(readFile(missing), std::nullopt);
    EXPECT_EQ(readFileLines(missing), std::nullopt);
    EXPECT_EQ(imageFileToString(missing), std::nullopt);
    EXPECT_FALSE(rename(missing, "other"));
    EXPECT_FALSE(deleteVolume(missing));
    EXPECT_FALSE(overwriteFile(missing, "x"));
    EXPECT_THAT(list(missing), IsEmpty());
    fileRemove(missing);
    touch(missing);
    EXPECT_FALSE(fileExists(missing));
    // A missing source throws, while a target that cannot be written only gives false.
    EXPECT_THROW(copyFile(missing, document("copy")), Error);
}

TEST_F(FilesTest, AreWrittenMovedAndDeleted) {
    const File picture = document("pictures/deep/a.jpg");
    ASSERT_TRUE(createFolder(document("pictures")));
    ASSERT_TRUE(createFolder(document("pictures")));
    EXPECT_FALSE(createFolder(document("other/deep")));
    ASSERT_TRUE(createFolder(document("pictures/deep")));
    const std::string bytes("\0\xFF\n\x80", 4);
    ASSERT_TRUE(overwriteFile(picture, bytes));
    EXPECT_THAT(fileSize(picture), Optional(4));
    const auto base64 = imageFileToString(picture);
    EXPECT_THAT(base64, Optional(std::string("AP8KgA==")));
    ASSERT_TRUE(stringToImageFile(*base64, document("b.jpg")));
    EXPECT_THAT(readFile(document("b.jpg")), Optional(bytes));

    using namespace std::chrono_literals;
    // Set back an hour, as the clock of the file system may be too coarse to tell two writes in a
    // row apart.
    std::filesystem::last_write_time(path(picture), std::filesystem::file_time_type::clock::now() - 1h);
    const auto old = fileModifyDate(picture);
    touch(picture);
    EXPECT_GT(fileModifyDate(picture), old);

    ASSERT_TRUE(rename(document("b.jpg"), "pictures/b.jpg"));
    EXPECT_THAT(list(document("pictures")), ElementsAre("b.jpg", "deep"));
    EXPECT_TRUE(deleteVolume(document("pictures")));
    EXPECT_FALSE(folderExists(document("pictures")));
}

TEST_F(FilesTest, AreReadByLines) {
    ASSERT_TRUE(overwriteFile(document("lines"), "one\n\nthree"));
    EXPECT_THAT(readFileLines(document("lines")), Optional(ElementsAre("one", "", "three")));
    // A newline at the end closes the last line and does not begin an empty one.
    ASSERT_TRUE(overwriteFile(document("lines"), "one\n"));
    EXPECT_THAT(readFileLines(document("lines")), Optional(ElementsAre("one")));
}
