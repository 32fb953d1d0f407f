/*
 * Backs up the database and pictures to Dropbox, restores them, and takes a restore back. Each of
 * these is a Job with a queue of steps, where a step calls next() itself or starts a transfer or
 * setupDB() that leads on when it ends. A backup sends the database, dates it, and then sends the
 * pictures; a restore downloads a copy, replaces the database with it, and only then can ask it
 * which pictures to fetch. The copies have fixed names and are removed before `ended` is called,
 * so two jobs must not overlap.
 */
#include "sharing/backup/jobs.h"

#include "base/Notices.h"
#include "base/edition.h"
#include "base/tr.h"
#include "data/purges.h"
#include "model/journal/XLogicMedia.h"
#include "model/scoring/events/XLogicEvent.h"
#include "sharing/backup/Job.h"

namespace backup {

namespace {

constexpr char databaseType[] = "application/x-sqlite3", pictureType[] = "image/jpg";  // for videos too
constexpr int resultMs = 4000;
// The names are also prefixes for removeCopies(): anything in the same folder that begins with one
// of them is deleted.
const File sentCopy{"archeryBackup.db", Folder::Temporary},
    receivedCopy{"archeryRestore.db", Folder::Documents};

struct MediaFile {
    std::string name;
    File local;
    bool isHere;  // and not only made in place of a missing picture
};

// Lists the picture and the icon of each medium as separate files, so two media give four entries.
// An icon counts as here only together with its picture: if the picture is missing but an icon
// file exists, both get isHere == false and a restore fetches both.
std::vector<MediaFile> filesOf(const XLogicMedia::List& all) {
    std::vector<MediaFile> files;
    for (const auto& media : all) {
        const bool hasPicture = media->hasPicture();
        const File icon = media->getIconPath();
        files.push_back({media->getFileName(), media->getPath(), hasPicture});
        files.push_back({media->getIconFileName(), icon, hasPicture && utilsFile::fileExists(icon)});
    }
    return files;
}

// Used for uploads and downloads alike; the local file is the source in one case and the target in
// the other.
UtilsDropbox::Transfer transferOf(const MediaFile& file) {
    return {getDropboxDirpath() + file.name, pictureType, file.local};
}

// Makes a step for each file that isn't uploaded yet, without running any. The numbers refer to
// the whole list: if the first of 4 files is known, the texts start with 2 and 4.
std::deque<Job::Step> sendingOf(const std::vector<MediaFile>& files, const std::set<std::string>& known) {
    std::deque<Job::Step> steps;
    for (std::size_t i = 0; i < files.size(); ++i) {
        if (known.contains(files[i].name)) continue;
        // File and text are copied into the step, which runs after the list has been destroyed.
        steps.emplace_back(
            [file = files[i], text = tr("xdSetupDropbox_ImageBackup", i + 1, files.size())](Job& job) {
                job.showProgress(text);
                job.upload(transferOf(file));
            });
    }
    return steps;
}

// Sends a copy, because the file itself lacks what is still in its journal.
void sendDatabase(Job& job) {
    job.showProgress(tr("xdSetupDropbox_BackupInProgress2"));
    // A fresh copy is made when the step runs, and it must outlast the upload. clearingUpBefore()
    // removes it at the end of the job.
    db().copyToSend(sentCopy);
    job.upload({getDropboxDbPath(), databaseType, sentCopy});
}

// Sending the pictures may take long, and doesn't make the scores newer than their copy.
void dateAsSent(Job& job) {
    db().touch();
    job.next();
}

// Stays last in the queue, behind the steps that backUp() inserts, so success is announced only
// after the last picture.
void finishBackup(Job& job) {
    notices().transientWarning(tr("xdSetupDropbox_BackupComplete"), resultMs);
    job.next();
}

// Takes the next step when the copy has replaced the database.
void replaceDatabase(Job& job, const XLogicDatabase::SetupOptions& options) {
    // The shared pointer keeps the job alive while setupDB() is at work.
    const auto done = [self = job.shared_from_this()](bool success, const std::string& reason) {
        if (success) return self->next();
        self->fail(reason);
        if (!db().isOpen())  // not even the old one: the next start offers to try again
            notices().ask(appScope(), tr("error"), reason, {tr("ok")}, [](int) { notices().doExitApp(); });
    };
    db().setupDB(done, options);
}

// In the copy, the archer and this device may have other identifiers.
void adaptCopy() {
    XLogicMedia::expectFiles(true);
    purgeSysLog();
    XLogicEvent::setDeviceToThisDevice();
}

// Goes on at once instead of in the dialog's callback, so the job can end while the archer still
// reads the message.
void restartApp(Job& job, const char* why) {
    notices().ask(appScope(), tr("warning"), tr(why), {tr("ok")}, [](int) { notices().doExitApp(); });
    job.next();
}

// A picture that the backup lacks does not stop the others.
void fetchPictures(Job& job) {
    notices().transientWarning(tr("xdSetupDropbox_RestoreComplete"), resultMs);
    auto files = filesOf(XLogicMedia::fetchImagesOwnedByUser(db().currentUserUUID, false));
    // Filters before numbering, so the texts count just the files to fetch. It goes by isHere and
    // not by the file alone, so that an icon without its picture is replaced too.
    std::erase_if(files, std::mem_fn(&MediaFile::isHere));
    // One flag for all steps: the predicate is copied into each download, and the copies must
    // write to the same bool that the last step reads.
    const auto isMissing = std::make_shared<bool>(false);
    const auto isHarmless = [isMissing](const sys::Reply& reply) {
        // Another status, or no connection at all, isn't harmless: the predicate returns false and
        // the download counts as failed.
        const bool isNotThere = !reply.networkError && reply.status == 404;
        *isMissing |= isNotThere;
        return isNotThere;
    };
    std::deque<Job::Step> steps;
    for (std::size_t i = 0; i < files.size(); ++i)
        steps.emplace_back([file = files[i], text = tr("xdSetupDropbox_ImageRestore", i + 1, files.size()),
                            isHarmless](Job& job) {
            job.showProgress(text);
            job.download(transferOf(file), isHarmless);
        });
    // Reads the flag when it runs, not when it is made, and therefore has to stand behind the
    // downloads. Without any downloads the flag is still false, and the plain restart text is
    // shown.
    steps.emplace_back([isMissing](Job& job) {
        XLogicMedia::expectFiles(*isMissing);
        restartApp(
            job, *isMissing ? "xdSetupDropbox_PicturesNotInBackup" : "xdSetupDropbox_RestartRequiredWarning");
    });
    job.insert(std::move(steps));
    job.next();
}

// The copies go before the caller is told, as it may then start another job with the same file
// names.
std::function<void()> clearingUpBefore(std::function<void()> ended) {
    return [ended = std::move(ended)] {
        removeCopies();
        ended();
    };
}

}  // namespace

// The slash at the end is needed, because callers append the file name directly.
std::string getDropboxDirpath() {
    return edition() == Edition::Coach ? "coach/" : "uploads/";
}

// The result is "coach/archeryCoach.db" or "uploads/archery.db", so each edition keeps a backup of
// its own.
std::string getDropboxDbPath() {
    return getDropboxDirpath() + (edition() == Edition::Coach ? "archeryCoach.db" : "archery.db");
}

// Also removes their journals, and what an interrupted transfer has written under a longer name.
void removeCopies() {
    // Works by prefix: archeryRestore.db also matches archeryRestore.db-journal. If there are no
    // copies, nothing happens.
    for (const File& copy : {sentCopy, receivedCopy})
        for (const std::string& name : utilsFile::list({"", copy.in}))
            if (name.starts_with(copy.path)) utilsFile::fileRemove({name, copy.in});
}

// True as soon as one file on this device isn't uploaded, even if it is just the icon of an
// uploaded picture. Files that aren't here don't count, as they couldn't be sent; without pictures
// the answer is false. It passes false to the fetch, since a mere question must not delete rows.
bool lacksPictures(const std::set<std::string>& uploadedImageNames) {
    const auto files = filesOf(XLogicMedia::fetchImagesOwnedByUser(db().currentUserUUID, false));
    return std::ranges::any_of(files, [&uploadedImageNames](const MediaFile& file) {
        return file.isHere && !uploadedImageNames.contains(file.name);
    });
}

void backUp(std::set<std::string> uploadedImageNames, std::function<void()> ended) {
    const auto send = [known = std::move(uploadedImageNames)](Job& job) {
        // Also deletes the rows of pictures whose files are missing, so it must come before the database.
        const auto media = XLogicMedia::fetchImagesOwnedByUser(db().currentUserUUID, true);
        job.insert(sendingOf(filesOf(media), known));
        // Inserted after the pictures so as to stand before them: insert() puts steps at the front
        // of the queue. The order becomes sendDatabase, dateAsSent, the pictures, finishBackup. If
        // a picture fails, the database has been sent and dated already.
        job.insert({sendDatabase, dateAsSent});
        job.next();
    };
    Job::start({.splashText = tr("xdSetupDropbox_BackupInProgress"),
                .failure = tr("xdSetupDropbox_ErrorBackup"),
                .ended = clearingUpBefore(std::move(ended)),
                .steps = {send, finishBackup}});
}

void restore(std::optional<XLogicDatabase::DatabaseState> expectedDatabaseState,
             std::function<void()> ended) {
    const auto fetchDatabase = [](Job& job) {
        job.showProgress(tr("xdSetupDropbox_RestoreInProgress"));
        job.download({getDropboxDbPath(), databaseType, receivedCopy});
    };
    const auto replace = [expectedDatabaseState](Job& job) {
        replaceDatabase(
            job, {.restored = {{receivedCopy, adaptCopy}}, .expectedDatabaseState = expectedDatabaseState});
    };
    // Changes the failure text first, because the database is in place by now and just the
    // pictures can still go wrong.
    const auto fetchRest = [](Job& job) {
        job.failWith(tr("xdSetupDropbox_ErrorDownloadingImages"));
        fetchPictures(job);
    };
    Job::start({.splashText = tr("xdSetupDropbox_RestoreInProgressSplash"),
                .failure = tr("xdSetupDropbox_ErrorPerformingBackup"),
                .ended = clearingUpBefore(std::move(ended)),
                .steps = {fetchDatabase, replace, fetchRest}});
}

// Puts db().replaced back without adaptCopy() and without a download. There are no copies to clear
// up, and a failure shows the reason from setupDB().
void undoRestore(std::function<void()> ended) {
    const auto replace = [](Job& job) { replaceDatabase(job, {.restored = {{db().replaced}}}); };
    const auto tell = [](Job& job) {
        notices().transientWarning(tr("xdSetupDropbox_DBRestoreLocalProgress"), resultMs);
        job.next();
    };
    Job::start({.splashText = tr("xdSetupDropbox_DBRestoreLocalProgressSplash"),
                .ended = std::move(ended),
                .steps = {replace, tell}});
}

}  // namespace backup
