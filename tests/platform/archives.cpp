/*
 * Packs and unpacks archives in a temporary home and checks what lands on the disk. Tests either
 * let the program zip a file or build an archive entry by entry with libzip, where names and kinds
 * can be chosen freely, and then unzip it into one fixed folder. The world runs jobs at once, but
 * answers are expected only after the run gets its next turn.
 */
#include <gmock/gmock.h>
#include <sys/stat.h>
#include <zip.h>

#include "OutsideTest.h"
#include "platform/inside/sys/archives.h"

using testing::ElementsAre, testing::IsEmpty, testing::Optional, testing::SizeIs;

namespace {

constexpr File archive{"pack.zip", Folder::Temporary}, folder{"animals", Folder::Documents};

struct Entry {
    std::string name, content;
    mode_t kind = S_IFREG;
};

struct Archives : OutsideTest {
    // Returns nothing because the ASSERT macros leave the function by a plain return.
    static void write(const std::vector<Entry>& entries) {
        zip_t* zip = zip_open(utilsFile::path(archive).c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
        for (const Entry& entry : entries) {
            // libzip doesn't copy the bytes, and the final 0 leaves them to the caller. They have
            // to live until zip_close(), which does the writing.
            zip_source_t* content = zip_source_buffer(zip, entry.content.data(), entry.content.size(), 0);
            const auto index = zip_file_add(zip, entry.name.c_str(), content, ZIP_FL_ENC_RAW);
            ASSERT_GE(index, 0) << entry.name;
            // For Unix the upper 16 bits hold the file's mode, so S_IFLNK turns an entry into a
            // symbolic link whose content is its target.
            zip_file_set_external_attributes(zip, index, 0, ZIP_OPSYS_UNIX, (entry.kind | 0644u) << 16);
        }
        ASSERT_EQ(zip_close(zip), 0);
    }

    std::optional<std::vector<std::string>> unzip() {
        // Stays empty when unzipping fails, which differs from a list without names.
        std::optional<std::vector<std::string>> result;
        bool isAnswered = false;
        sys::unzip(appScope(), archive, folder, [&](bool ok, std::vector<std::string> names) {
            if (ok) result = std::move(names);
            isAnswered = true;
        });
        EXPECT_FALSE(isAnswered) << "answered inside the call";
        run.advance(0);
        EXPECT_TRUE(isAnswered);
        return result;
    }
};

}  // namespace

TEST_F(Archives, ComeBackAsTheyWere) {
    const File source{"archery.db", Folder::Documents};
    // The length 3 is needed: without it the string would end at the leading zero byte.
    const std::string content = std::string(1'000'000, 'a') + std::string("\0\r\n", 3);
    utilsFile::overwriteFile(source, content);
    utilsFile::overwriteFile(archive, "the last one");
    bool isZipped = false;
    sys::zip(appScope(), source, archive, [&](bool ok) { isZipped = ok; });
    run.advance(0);
    ASSERT_TRUE(isZipped);
    EXPECT_LT(utilsFile::fileSize(archive), 10'000);
    EXPECT_THAT(unzip(), Optional(ElementsAre("archery.db")));
    EXPECT_EQ(utilsFile::readFile({"animals/archery.db", Folder::Documents}), content);
}

TEST_F(Archives, NothingHostileGetsOut) {
    write({{"../outside", "x"},
           {"/tmp/archer-outside", "x"},
           {"deer/../../outside", "x"},
           {"link", "/etc", S_IFLNK},
           {"link/outside", "x"},
           {"deer/", ""},
           {"deer/1.jpg", "deer"}});
    // Entries that climb out, start at the root or are links are left out, and the others still
    // come. As the link isn't made, "link/outside" becomes a plain file in a folder of that name.
    // The entry "deer/" is not listed.
    EXPECT_THAT(unzip(), Optional(ElementsAre("link/outside", "deer/1.jpg")));
    EXPECT_EQ(utilsFile::readFile({"animals/deer/1.jpg", Folder::Documents}), "deer");
    EXPECT_THAT(utilsFile::list({"", Folder::Documents}), ElementsAre("animals"));
}

TEST_F(Archives, AFaultLeavesNothingBehind) {
    const auto expectNothing = [this](const char* what) {
        EXPECT_EQ(unzip(), std::nullopt) << what;
        EXPECT_THAT(utilsFile::list({"", Folder::Documents}), IsEmpty()) << what;
    };
    expectNothing("no archive");
    utilsFile::overwriteFile(archive, "<html>not found</html>");
    expectNothing("another file");

    write({{"1.jpg", "first"}, {"2.jpg", std::string(1000, '2')}});
    std::string damaged = *utilsFile::readFile(archive);
    // Makes "first" into "furst" without changing any length, so only the checksum can tell. The
    // search relies on these few bytes standing uncompressed in the archive.
    damaged[damaged.find("first") + 1] = 'u';
    utilsFile::overwriteFile(archive, damaged);
    expectNothing("a wrong checksum");
}

TEST_F(Archives, CountWhatTheyReallyHold) {
    write({{"1.jpg", std::string(600'000, 0)}, {"2.jpg", std::string(400'000, 0)}});
    ASSERT_LT(utilsFile::fileSize(archive), 10'000);
    const std::string from = utilsFile::path(archive), to = utilsFile::path(folder);
    // 600,000 + 400,000 bytes are one more than this limit allows, though the archive itself is
    // tiny. A limit of exactly 1,000,000 is enough.
    EXPECT_EQ(sys::unzipInto(to, from, 999'999), std::nullopt);
    EXPECT_THAT(utilsFile::list({"", Folder::Documents}), IsEmpty());
    EXPECT_THAT(sys::unzipInto(to, from, 1'000'000), Optional(SizeIs(2)));
}

TEST_F(Archives, AFolderThatExistsIsLeftAlone) {
    utilsFile::createFolder(folder);
    write({{"1.jpg", "new"}});
    // Even an empty folder makes it fail, and nothing is written into it.
    EXPECT_EQ(unzip(), std::nullopt);
    EXPECT_THAT(utilsFile::list(folder), IsEmpty());
}
