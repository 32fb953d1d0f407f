/*
 * Checks that the row of a picture, its image file and its icon file stay together: when the
 * archer or the service deletes something, when a file is lost, and when a picture arrives broken,
 * too large or with no room on the disk. takePicture sets up all three, and sent is a record as
 * the service would deliver it, which the tests alter as needed. A text such as "640x480" passes
 * for the content of an image here.
 */
#include "model/journal/XLogicMedia.h"

#include "base/appConstants.h"
#include "base/text/utilsBase64.h"
#include "data/signals.h"
#include "data/sql/DatabaseError.h"
#include "data/sync/ServerLink.h"
#include "data/sync/serverDeletions.h"
#include "data/sync/serverRecords.h"
#include "data/sync/uploadRow.h"
#include "data/sync/utilsCloudState.h"
#include "model/ModelTest.h"
#include "model/journal/XLogicLogEntry.h"
#include "model/people/XLogicUser.h"

using namespace data;
using testing::ElementsAre, testing::EndsWith, testing::HasSubstr, testing::IsEmpty;

namespace {

struct Media : ModelTest {
    // The hook is static and would outlive the test, drawing pictures in later ones.
    ~Media() override { XLogicMedia::drawMissingPicture = nullptr; }

    // The image file has to be there before saveImageIcon, which makes the icon from it. The size
    // must be that of the file, 7 bytes for "640x480", because an upload takes a file of another
    // size for missing.
    Ptr<XLogicMedia> takePicture(const Uuid& of) const {
        const auto media = XLogicMedia::createNewMediaPicture(archer, XEnumMediaSubjectType::PROFILE, of);
        utilsFile::overwriteFile(media->getPath(), "640x480");
        media->size = 7;
        media->saveImageIcon();
        media->save();
        return media;
    }
    static Lines files() { return utilsFile::list({"pictures", Folder::Documents}); }

    // The time is one minute after the epoch, which the stored row must show as 60
    // serverUpdateSeconds.
    Json sent = filled("media", {{"mediaType", "PICTURE"},
                                 {"cloudStateType", "LOCAL_ONLY"},
                                 {"mediaSubjectType", "UNTAGGED"},
                                 {"updatedAt", "1970-01-01T00:01:00.000Z"}});
};

TEST_F(Media, AnEntryGoesWithItsPictureAndBothFilesOrNothingGoes) {
    const auto entry = XLogicLogEntry::newFor(archer, XEnumLogEntryType::TEXT);
    const auto picture = takePicture(entry->uuid);
    entry->save();
    // Clears what the saves above have logged, so that only the two deletions are listed at the
    // end.
    changeLog().purgeChangeLog();
    EXPECT_EQ(entry->media(), picture);

    // The trigger makes deleting the entry fail, and neither file may be gone then. A removed file
    // does not come back with a rollback as a row does.
    refuse("DELETE ON logEntry");
    EXPECT_THROW(entry->erase(), Error);
    db().run("DROP TRIGGER refusal");
    EXPECT_THAT(files(),
                ElementsAre("icon" + text(picture->uuid) + ".jpg", "image" + text(picture->uuid) + ".jpg"));

    entry->erase();
    EXPECT_THAT(files(), IsEmpty());
    EXPECT_EQ(count("media"), 0);
    EXPECT_THAT(entries(), ElementsAre("delete media PENDING", "delete logEntry PENDING"));
}

TEST_F(Media, TheFilesGoWithWhatTheServiceDeletesEvenOfUnreadableRows) {
    const auto bow = add("bow"), alone = text(takePicture(archer)->uuid);
    takePicture(id(add("logEntry", {{"recordUUID", bow}, {"logEntryType", "BOW_COMMENT"}})));
    takePicture(id(add("logEntry", {{"recordUUID", bow}, {"logEntryType", "DREAM"}})));
    // SQL writes a subject type that the enum does not know. uncacheAll then drops the objects in
    // memory, so the deletion has to cope with the rows as they are.
    db().run("UPDATE media SET mediaSubjectType='ODD' WHERE uuid=:uuid",
             {{"uuid", takePicture(id(bow))->uuid}});
    db().uncacheAll();

    deleteRecord("bow", bow);
    deleteRecord("media", alone);
    EXPECT_THAT(files(), IsEmpty());
    EXPECT_EQ(count("media"), 0);
    EXPECT_EQ(XLogicLogEntry::countEntriesForObject(id(bow)), 0);
}

TEST_F(Media, TheProfileShowsTheNewestPicture) {
    const auto old = takePicture(archer), fresh = takePicture(archer);
    EXPECT_EQ(fetchCurrentUser()->getProfileMediaUUID(), fresh->uuid);
    // Takes away the newest picture alone, and the one before it shows again.
    fetchCurrentUser()->deleteProfileMedia();
    EXPECT_EQ(fetchCurrentUser()->profileMedia(), old);
    old->erase();
    EXPECT_EQ(fetchCurrentUser()->getProfileMediaUUID(), std::nullopt);
}

TEST_F(Media, ARowWithoutItsFilesIsPurgedOnlyWhereThatIsAsked) {
    const auto old = takePicture(archer), lost = takePicture(archer);
    utilsFile::fileRemove(lost->getPath());
    EXPECT_THAT(XLogicMedia::fetchAllMedia(), ElementsAre(old));
    EXPECT_THAT(XLogicMedia::fetchMediaForArcher(archer), ElementsAre(old));
    EXPECT_THAT(XLogicMedia::fetchImagesOwnedByUser(archer, false), ElementsAre(lost, old));

    // This lookup purges: the newest row has no image file, so the row goes, and the answer is
    // null rather than the older picture.
    EXPECT_EQ(XLogicMedia::fetchNewestMediaItemForOwningObject(archer), nullptr);
    EXPECT_THAT(XLogicMedia::fetchImagesOwnedByUser(archer, false), ElementsAre(old));
    utilsFile::fileRemove(old->getPath());
    EXPECT_THAT(XLogicMedia::fetchImagesOwnedByUser(archer, true), IsEmpty());
    EXPECT_EQ(count("media"), 0);
    EXPECT_THAT(files(), IsEmpty());
}

TEST_F(Media, ALostIconIsMadeAgainAndNeverCostsThePicture) {
    const auto media = takePicture(archer);
    utilsFile::fileRemove(media->getIconPath());
    EXPECT_EQ(XLogicMedia::fetchNewestMediaItemForOwningObject(archer), media);
    EXPECT_TRUE(media->isValid());

    utilsFile::fileRemove(media->getIconPath());
    // No icon can be made from this content. The picture is left out of the list, but its row and
    // image file stay.
    utilsFile::overwriteFile(media->getPath(), "gives no icon");
    EXPECT_THAT(XLogicMedia::fetchMediaItemsForOwningObject(archer), IsEmpty());
    EXPECT_EQ(count("media"), 1);
    EXPECT_THAT(files(), ElementsAre(media->getFileName()));
}

// In turn: nothing, no Base64, no image, too large in width and height, and too many bytes. The
// last is "8x6" padded with blanks, 3 bytes over the limit even before Base64 makes it a third
// longer.
const std::string noPictures[] = {
    "", "!!!", utilsBase64::enc("<html>"), utilsBase64::enc("60000x60000"),
    utilsBase64::enc("8x6" + std::string(appConstants::maxImageSerializedSize, ' '))};

TEST_F(Media, WhatIsNoPictureDoesNotReplaceOne) {
    sent["serializedImage"] = utilsBase64::enc("640x480");
    const auto media = XLogicMedia::createOrUpdate(sent);
    for (const std::string& text : noPictures) {
        sent["serializedImage"] = text;
        EXPECT_TRUE(insertOrUpdateRecord("media", sent));
        EXPECT_TRUE(utilsFile::readFile(media->getPath()) == "640x480") << text.substr(0, 20);
        EXPECT_THAT(files(), ElementsAre(media->getIconFileName(), media->getFileName()));
    }
}

TEST_F(Media, OnlyAPictureIsKeptOfWhatWasAskedFor) {
    // Stands in for the service, and signs itself off in the destructor so that no pointer to it
    // remains. fetchImage does not answer: it keeps the handlers, and the test calls ok when the
    // reply is to come.
    struct Service final : ServerLink {
        Service() { server(this); }
        ~Service() override { server(nullptr); }
        bool isAvailable() const override { return true; }
        bool masterPushRowToServer(std::string_view, const Uuid&, const Json&, Replies) override {
            return false;
        }
        bool masterDeleteRowFromServer(std::string_view, const Uuid&, Replies) override { return false; }
        bool withdrawFromTournament(const Uuid&, Replies) override { return false; }
        bool withdrawFromMatch(const Uuid&, Replies) override { return false; }
        bool fetchImage(const Uuid&, Replies to) override {
            replies = std::move(to);
            return true;
        }
        ReplyHandlers replies;
    } service;
    utilsCloudState::setCloudDeviceRole(utilsCloudState::cloudDeviceRole_TBD);
    utilsCloudState::setCloudDeviceState(utilsCloudState::cloudDeviceState_Authoring);
    const Uuid picture = id(newId());
    int arrivals = 0;
    const auto arrives = [&](const std::string& text) {
        // False means that the image is not here yet. A refused answer stores no file and does not
        // run the callback, so arrivals is 1 after six requests.
        EXPECT_FALSE(XLogicMedia::getOrRequestImage(picture, scope, [&](const File&) { ++arrivals; }));
        service.replies.ok({{"image", {{"serializedImage", text}}}});
        return utilsFile::list({"pictures", Folder::Temporary}).size();
    };
    for (const std::string& text : noPictures) ASSERT_EQ(arrives(text), 0) << text.substr(0, 20);
    EXPECT_EQ(arrives(utilsBase64::enc("8x6")), 1);
    EXPECT_EQ(arrivals, 1);
}

TEST_F(Media, ARowWhoseFilesAreOnTheirWayIsKept) {
    const auto restored = takePicture(archer), inTheCloud = takePicture(archer);
    // A time from the service marks this row as one whose files can still be fetched. It therefore
    // outlives expectFiles(false), while the other row is purged.
    inTheCloud->setServerUpdateSeconds(1);
    for (const auto& media : {restored, inTheCloud}) XLogicMedia::deleteMediaFiles(media->uuid);

    XLogicMedia::expectFiles(true);
    EXPECT_THAT(XLogicMedia::fetchMediaItemsForOwningObject(archer), IsEmpty());
    EXPECT_EQ(count("media"), 2);
    XLogicMedia::expectFiles(false);
    EXPECT_THAT(XLogicMedia::fetchMediaItemsForOwningObject(archer), IsEmpty());
    EXPECT_THAT(XLogicMedia::fetchImagesOwnedByUser(archer, false), ElementsAre(inTheCloud));
}

TEST_F(Media, OneOfTheServiceArrivesWithItsPictureAndIsNotSentBack) {
    std::vector<RowAction> heard;
    recordChanged.connect(scope, [&](const RecordChange& change) { heard.push_back(change.action); });
    XLogicMedia::drawMissingPicture = [](const XLogicMedia& media) {
        utilsFile::overwriteFile(media.getPath(), "1x1");
    };
    const File picture = XLogicMedia::pictureFile(id(sent["uuid"]));
    const auto arrives = [&](Json more) {
        // sent wins where both have a key, so more can only add fields.
        more.update(sent);
        EXPECT_TRUE(insertOrUpdateRecord("media", more));
        return utilsFile::readFile(picture);
    };
    // A drawn picture fills the gap, a real one replaces it, and a later record without an image
    // leaves the real one alone.
    EXPECT_EQ(arrives(Json::object()), "1x1");
    EXPECT_EQ(arrives({{"serializedImage", utilsBase64::enc("8x6")}}), "8x6");
    EXPECT_EQ(arrives({{"cloudURL", "there"}}), "8x6");
    EXPECT_THAT(heard, ElementsAre(RowAction::Insert, RowAction::Update, RowAction::Update));
    EXPECT_THAT(entries(), IsEmpty());

    const auto media = fetch<XLogicMedia>(id(sent["uuid"]));
    EXPECT_TRUE(media->isValid());
    EXPECT_EQ(rowOf(*media)["serverUpdateSeconds"], 60);
    EXPECT_EQ(rowOf(*media)["cloudURL"], "there");
    media->save();
    EXPECT_THAT(entries(), ElementsAre("update media PENDING")) << "what the archer changes is sent";
}

TEST_F(Media, AFaultyOneOfTheServiceIsRefusedAndTheBatchGoesOn) {
    Transaction batch;
    for (const Json& fault :
         {Json{{"mediaType", "HOLOGRAM"}}, {{"ownerUUID", nullptr}}, {{"width", "wide"}}}) {
        Json record = sent;
        record.update(fault);
        // Each fault gives false and no exception, which leaves the transaction fit for the good
        // record after it.
        EXPECT_FALSE(insertOrUpdateRecord("media", record)) << fault;
    }
    EXPECT_EQ(count("media"), 0);
    EXPECT_TRUE(insertOrUpdateRecord("media", sent));
    batch.commit();
}

// What is drawn in place of a missing picture would replace the picture itself in the service.
TEST_F(Media, APictureTravelsUnlessItIsTooLargeOrMissing) {
    const auto media = takePicture(archer);
    const auto travels = [&] {
        return uploadRow("media", media->uuid, WithFiles::Always).contains("serializedImage");
    };
    for (const std::size_t over : {0, 1}) {
        const std::size_t bytes = appConstants::maxImageFileSize + over;
        utilsFile::overwriteFile(media->getPath(), std::string(bytes, 'x'));
        // The size in the row follows the file, so that the limit alone decides: 700000 bytes
        // travel, 700001 do not.
        db().run("UPDATE media SET size=:bytes", {{"bytes", std::int64_t(bytes)}});
        EXPECT_EQ(travels(), over == 0);
    }
    // Five bytes against the 700001 in the row: the file counts as not found, though it exists.
    utilsFile::overwriteFile(media->getPath(), "drawn");
    EXPECT_FALSE(travels());
    EXPECT_THAT(XLogicMedia::fetchImagesOwnedByUser(archer, true), IsEmpty()) << "for a backup";
    utilsFile::fileRemove(media->getPath());
    EXPECT_FALSE(travels());
    EXPECT_THAT(systemLog(), ElementsAre(EndsWith(".jpg  size: 700001"), HasSubstr("image file not found"),
                                         HasSubstr("image file not found")));
}

TEST_F(Media, OnlyAFullDiskMakesAPictureComeAgain) {
    sent["serializedImage"] = utilsBase64::enc("640x480");
    const File picture = XLogicMedia::pictureFile(id(sent["uuid"]));
    const auto withoutRoomFor = [&](const char* part) {
        // Every write to /dev/full fails for lack of space, so the link makes writing under this
        // name report a full disk. That has to throw, or the batch could be committed with a row
        // that lacks its picture.
        std::filesystem::create_symlink("/dev/full", utilsFile::path({picture.path + part, picture.in}));
        Transaction batch;
        EXPECT_THROW(insertOrUpdateRecord("media", sent), DiskIsFull) << part;
    };
    withoutRoomFor(".part.new");
    withoutRoomFor(".trial.new");  // the icon
    EXPECT_EQ(count("media"), 0);
    EXPECT_THAT(files(), IsEmpty());

    // A directory in the way fails the write for another reason. Nothing is thrown then, and the
    // row is stored without its picture.
    std::filesystem::create_directory(utilsFile::path({picture.path + ".part.new", picture.in}));
    EXPECT_TRUE(insertOrUpdateRecord("media", sent));
    EXPECT_EQ(count("media"), 1);
    EXPECT_FALSE(utilsFile::fileExists(picture));
}

TEST_F(Media, ATemporaryCopyServesForShowing) {
    const auto media = takePicture(archer);
    const File copy = XLogicMedia::pictureFile(media->uuid, Folder::Temporary);
    utilsFile::overwriteFile(copy, "8x6");
    // The stored file comes before the temporary copy. The copy serves when the file is gone, but
    // does not make the media valid.
    EXPECT_EQ(XLogicMedia::findImage(media->uuid), media->getPath());
    utilsFile::fileRemove(media->getPath());
    EXPECT_EQ(XLogicMedia::findImage(media->uuid), copy);
    EXPECT_FALSE(media->isValid());
}

}  // namespace
