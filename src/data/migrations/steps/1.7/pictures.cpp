/*
 * Creates the media table and fills it from the old pictures of ends and log entries. For each
 * record that has a picture but no media yet, the file is copied under a new name, a row is
 * inserted and an icon is made. The file comes before its row, so no row is written for a picture
 * that could not be copied. Records already carried over are skipped, so the step can run again.
 */
#include <cerrno>

#include "base/Error.h"
#include "base/Machine.h"
#include "base/edition.h"
#include "base/log.h"
#include "base/tr.h"
#include "data/XLogicDatabase.h"
#include "data/migrations/change.h"
#include "data/migrations/steps/1.7/dbMigration1700.h"

// The old files stay where they are, so that no picture is lost if the step is rolled back.

using data::createIfMissing;
using data::insertRows;
using std::string;

namespace {

constexpr int iconSide = 60;

struct OldPicture {
    string uuid, ownerUUID, owningRecordUUID;
};

std::vector<OldPicture> picturesWithoutMedia(std::string_view table) {
    std::vector<OldPicture> pictures;
    // The NOTNULL is essential: a single NULL in the list would keep NOT IN from being true for
    // any record, and no picture would be found.
    Query row("SELECT image.uuid, image.ownerUUID, record.uuid FROM " + quotedName(table) + R"( AS record
               JOIN image ON image.uuid = record.imageUUID
               WHERE record.uuid NOT IN (SELECT owningRecordUUID FROM media WHERE owningRecordUUID NOTNULL)
               ORDER BY record.rowid)");
    while (row.next()) pictures.push_back({row[0].as<string>(), row[1].as<string>(), row[2].as<string>()});
    return pictures;
}

// A media record and its file belong to one record. If two share the old picture, the second one gets a copy.
Uuid mediaUUIDFor(const OldPicture& picture) {
    // The old identifier is kept if it can be parsed and no media has it yet. Otherwise a new one
    // is made, which also gives the copy its own file name.
    const auto own = Uuid::parse(picture.uuid);
    return own && !doesRowExist("media", *own) ? *own : utilsUUID::getUUID();
}

File inPictures(const char* kind, const Uuid& media) {
    return {string(gMediaDirectoryPictures) + "/" + kind + string(media.text()) + ".jpg", Folder::Documents};
}

// A full disk stops the whole step. Without that, the picture would be lost.
bool copyPicture(const File& from, const File& to) {
    utilsFile::createFolder({gMediaDirectoryPictures, Folder::Documents});
    if (utilsFile::copyFile(from, to)) return true;
    // errno must be read right after the failed copy, before another call can change it. Other
    // errors cost just this one picture.
    if (errno == ENOSPC || errno == EDQUOT) throw Mishap(tr("xlDatabase_diskFull"));
    return false;
}

void carryOver(const OldPicture& picture, std::string_view subject) {
    const File old{"image" + picture.uuid + ".jpg", Folder::Documents};
    // An image row may have lost its file. The record then gets no media.
    if (!utilsFile::fileExists(old)) return;

    const Uuid uuid = mediaUUIDFor(picture);
    const File copy = inPictures("image", uuid);
    const auto pixels = machine().pictureSize(old);
    // A file without a readable size is not even copied, since width and height are NOT NULL in
    // the table.
    if (!pixels || !copyPicture(old, copy)) return logit("Unable to carry over the picture " + old.path);

    const auto [width, height] = *pixels;
    insertRows("media",
               "uuid, archerUUID, ownerUUID, mediaType, cloudStateType, mediaSubjectType, owningRecordUUID, "
               "width, height, size",
               {{uuid, picture.ownerUUID, picture.ownerUUID, "PICTURE", "LOCAL_ONLY", subject,
                 picture.owningRecordUUID, width, height, utilsFile::fileSize(copy)}},
               "Unable to execute the insert into media ... result code: {code}");
    // A missing icon does not undo the row, as the picture itself is there.
    if (!machine().makeIcon(copy, inPictures("icon", uuid), iconSide))
        logit("Unable to make the icon of " + copy.path);
}

void carryOverPicturesOf(std::string_view table, std::string_view subject) {
    // A table without the column has no old pictures to offer, and the query would fail on it.
    if (!doesTableHaveColumn(table, "imageUUID")) return;
    for (const OldPicture& picture : picturesWithoutMedia(table)) carryOver(picture, subject);
}

}  // namespace

void dbMigration1700::buildMediaTable() {
    // clang-format off
    createIfMissing("media", {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"archerUUID",          "TEXT"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"mediaType",           "TEXT NOT NULL"},
        {"cloudStateType",      "TEXT NOT NULL"},
        {"mediaSubjectType",    "TEXT NOT NULL"},
        {"cloudURL",            "TEXT"},
        {"cloudIconURL",        "TEXT"},
        {"owningRecordUUID",    "TEXT"},
        {"width",               "INTEGER NOT NULL"},
        {"height",              "INTEGER NOT NULL"},
        {"size",                "INTEGER NOT NULL"},
        {"serverUpdateSeconds", "INTEGER"}});
    // clang-format on
    carryOverPicturesOf("end", "END_MEDIA");
    // Comes second, so if an end and a log entry share a picture, the end keeps the old identifier
    // and the entry gets the copy.
    carryOverPicturesOf("logEntry", "LOG_ENTRY");
}
