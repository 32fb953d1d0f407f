/*
 * Sends the archer's database and pictures to the Dropbox folder of this edition, and brings them
 * back. backUp(), restore() and undoRestore() each hand Courier::send() a list of steps. A step
 * either calls next() itself or starts a transfer or setupDB(), and the errand goes on when that
 * has ended. The steps for single pictures are known only on the way, so they are put in with
 * insert(). backUp() and restore() work on copies with fixed names, which are deleted before
 * `ended` is called.
 */
#include "sharing/backup/errands.h"

#include "base/Notices.h"
#include "base/edition.h"
#include "base/tr.h"
#include "data/purges.h"
#include "model/journal/XLogicMedia.h"
#include "model/scoring/events/XLogicEvent.h"
#include "sharing/backup/Courier.h"

namespace backup {

namespace {

constexpr char databaseType[] = "application/x-sqlite3", pictureType[] = "image/jpg";  // for videos too
constexpr int resultMs = 4000;
// removeCopies() deletes whatever begins with these names in these folders, so no file that must
// stay may be named like them.
const File sentCopy{"archeryBackup.db", Folder::Temporary},
    receivedCopy{"archeryRestore.db", Folder::Documents};

struct MediaFile {
    std::string name;
    File local;
};

// Gives two entries for each medium, the file itself and then its icon: three media make six
// files. The numbers shown to the archer count these files, not the media.
std::vector<MediaFile> filesOf(const XLogicMedia::List& all) {
    std::vector<MediaFile> files;
    for (const auto& media : all) {
        files.push_back({media->getFileName(), media->getPath()});
        files.push_back({media->getIconFileName(), media->getIconPath()});
    }
    return files;
}

// Serves both directions: sendPictures() uploads the local file to this path, and fetchPictures()
// downloads from the path into the local file.
UtilsDropbox::Transfer transferOf(const MediaFile& file) {
    return {getDropboxDirpath() + file.name, pictureType, file.local};
}

void sendPictures(Courier& courier, const std::set<std::string>& known) {
    const auto files = filesOf(XLogicMedia::fetchImagesOwnedByUser(db().currentUserUUID, true));
    std::deque<Courier::Step> steps;
    for (std::size_t i = 0; i < files.size(); ++i) {
        // Skipped files still count in the numbers. With 6 files of which the first 4 are known,
        // the texts get 5 and 6, then 6 and 6.
        if (known.contains(files[i].name)) continue;
        // The step owns its file and text, because it runs when this function has returned and
        // `files` is gone.
        steps.emplace_back([file = files[i],
                            text = tr("xdSetupDropbox_ImageBackup", i + 1, files.size())](Courier& courier) {
            courier.tell(text);
            courier.upload(transferOf(file));
        });
    }
    // These steps run before sendDatabase(), which is still waiting. If there is nothing to send,
    // next() goes straight on to it.
    courier.insert(std::move(steps));
    courier.next();
}

// The file alone would lack what is still in its journal.
void sendDatabase(Courier& courier) {
    courier.tell(tr("xdSetupDropbox_BackupInProgress2"));
    // The upload still reads this copy after the function has returned, so it has to stay until
    // the errand ends.
    db().copyToSend(sentCopy);
    courier.upload({getDropboxDbPath(), databaseType, sentCopy});
}

void finishBackup(Courier& courier) {
    db().touch();
    notices().transientWarning(tr("xdSetupDropbox_BackupComplete"), resultMs);
    courier.next();
}

// Goes on when the copy has taken the place of the database.
void replaceDatabase(Courier& courier, const XLogicDatabase::SetupOptions& options) {
    // Holds a shared pointer, so that the courier lives until setupDB() reports back.
    const auto done = [self = courier.shared_from_this()](bool success, const std::string& reason) {
        if (success) return self->next();
        self->fail(reason);
        if (!db().isOpen())  // not even the old one: the next start offers to try again
            notices().ask(appScope(), tr("error"), reason, {tr("ok")}, [](int) { notices().doExitApp(); });
    };
    db().setupDB(done, options);
}

// The archer may have another identifier in the copy, and so may this device.
void adaptCopy() {
    XLogicMedia::expectFiles(true);
    purgeSysLog();
    XLogicEvent::setDeviceToThisDevice();
}

// Doesn't wait for the answer: the errand goes on while the dialog is open, and the app exits when
// it is confirmed.
void restartApp(Courier& courier, const char* why) {
    notices().ask(appScope(), tr("warning"), tr(why), {tr("ok")}, [](int) { notices().doExitApp(); });
    courier.next();
}

// One that the backup lacks does not keep the archer from the others, and may still lie on another device.
void fetchPictures(Courier& courier) {
    notices().transientWarning(tr("xdSetupDropbox_RestoreComplete"), resultMs);
    auto files = filesOf(XLogicMedia::fetchImagesOwnedByUser(db().currentUserUUID, false));
    // Done before the steps are numbered, so here only the files to fetch count: of 6 files with 4
    // on the device, the texts get 1 and 2, then 2 and 2.
    std::erase_if(files, [](const MediaFile& file) { return utilsFile::fileExists(file.local); });
    // Shared, because each download step has its own copy of the predicate and the last step reads
    // what they found. A plain bool would be a separate one in each copy.
    const auto isMissing = std::make_shared<bool>(false);
    const auto isNoMatter = [isMissing](const sys::Reply& reply) {
        // Only a 404 that really came from the host means that the file isn't there. After a
        // network error or with another status this is false, and the failure counts.
        const bool isNotThere = !reply.networkError && reply.status == 404;
        *isMissing |= isNotThere;
        return isNotThere;
    };
    std::deque<Courier::Step> steps;
    for (std::size_t i = 0; i < files.size(); ++i)
        steps.emplace_back([file = files[i], text = tr("xdSetupDropbox_ImageRestore", i + 1, files.size()),
                            isNoMatter](Courier& courier) {
            courier.tell(text);
            courier.download(transferOf(file), isNoMatter);
        });
    // Has to come after the downloads, since *isMissing is settled only then. It is added even if
    // there is nothing to fetch, so the restart is asked for in that case too.
    steps.emplace_back([isMissing](Courier& courier) {
        XLogicMedia::expectFiles(*isMissing);
        restartApp(courier, *isMissing ? "xdSetupDropbox_PicturesNotInBackup"
                                       : "xdSetupDropbox_RestartRequiredWarning");
    });
    courier.insert(std::move(steps));
    courier.next();
}

// Clears up first, because `ended` may lead to a new errand that writes files of the same names.
std::function<void()> clearingUpBefore(std::function<void()> ended) {
    return [ended = std::move(ended)] {
        removeCopies();
        ended();
    };
}

}  // namespace

// Ends with a slash, because file names are appended to it as they are.
std::string getDropboxDirpath() {
    return edition() == Edition::Coach ? "coach/" : "uploads/";
}

// Gives "coach/archeryCoach.db" for the Coach edition and otherwise "uploads/archery.db", so
// neither overwrites the other's backup.
std::string getDropboxDbPath() {
    return getDropboxDirpath() + (edition() == Edition::Coach ? "archeryCoach.db" : "archery.db");
}

// With their journals, and with what a transfer that was cut off has written under a name of its own.
void removeCopies() {
    // Compares only the beginning of each name, so archeryBackup.db also takes
    // archeryBackup.db-wal and archeryBackup.db-shm with it.
    for (const File& copy : {sentCopy, receivedCopy})
        for (const std::string& name : utilsFile::list({"", copy.in}))
            if (name.starts_with(copy.path)) utilsFile::fileRemove({name, copy.in});
}

void backUp(std::set<std::string> uploadedImageNames, std::function<void()> ended) {
    const auto pictures = [known = std::move(uploadedImageNames)](Courier& courier) {
        sendPictures(courier, known);
    };
    Courier::send({.splashText = tr("xdSetupDropbox_BackupInProgress"),
                   .failure = tr("xdSetupDropbox_ErrorBackup"),
                   .ended = clearingUpBefore(std::move(ended)),
                   .steps = {pictures, sendDatabase, finishBackup}});
}

void restore(std::optional<XLogicDatabase::DatabaseState> expectedDatabaseState,
             std::function<void()> ended) {
    const auto fetchDatabase = [](Courier& courier) {
        courier.tell(tr("xdSetupDropbox_RestoreInProgress"));
        courier.download({getDropboxDbPath(), databaseType, receivedCopy});
    };
    const auto replace = [expectedDatabaseState](Courier& courier) {
        replaceDatabase(courier, {.restored = {{receivedCopy, adaptCopy}},
                                  .expectedDatabaseState = expectedDatabaseState});
    };
    // The database is already replaced at this point, so a failure from here on must speak of the
    // pictures and not of the whole restore.
    const auto fetchRest = [](Courier& courier) {
        courier.failWith(tr("xdSetupDropbox_ErrorDownloadingImages"));
        fetchPictures(courier);
    };
    Courier::send({.splashText = tr("xdSetupDropbox_RestoreInProgressSplash"),
                   .failure = tr("xdSetupDropbox_ErrorPerformingBackup"),
                   .ended = clearingUpBefore(std::move(ended)),
                   .steps = {fetchDatabase, replace, fetchRest}});
}

// Writes no copies, so `ended` is passed on without any clearing up. It sets no failure text
// either, since replaceDatabase() fails with the reason that setupDB() gives.
void undoRestore(std::function<void()> ended) {
    const auto replace = [](Courier& courier) { replaceDatabase(courier, {.restored = {{db().replaced}}}); };
    const auto tell = [](Courier& courier) {
        notices().transientWarning(tr("xdSetupDropbox_DBRestoreLocalProgress"), resultMs);
        courier.next();
    };
    Courier::send({.splashText = tr("xdSetupDropbox_DBRestoreLocalProgressSplash"),
                   .ended = std::move(ended),
                   .steps = {replace, tell}});
}

}  // namespace backup
