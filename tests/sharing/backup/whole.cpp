/*
 * Breaks a backup or a restore at a chosen request and checks that the phone and the host each
 * hold one archer's data, and that the message fits. BackedUp first puts the data of "older" on
 * the host; most tests then start a second phone against the same host. The helpers tell the two
 * sets apart by the archer's name, and check the pictures separately, because these travel after
 * the database and may be missing. The other tests cover undoing a restore, a full host or device,
 * and pictures that are missing or replaced.
 */
#include <sqlite3.h>

#include <fstream>

#include "base/tr.h"
#include "model/people/XLogicUser.h"
#include "model/scoring/events/XLogicEvent.h"
#include "support/ArchersPhone.h"
#include "support/TemporaryFolder.h"
#include "support/samples/storedMedia.h"
#include "support/shooting.h"

namespace fs = std::filesystem;

namespace {

// The name marks whose data these are. The one picture makes a backup three requests long: the
// database, the picture and its icon.
void live(const std::string& name) {
    const auto user = fetchCurrentUser();
    user->name = name;
    user->save();
    storedMedia(32, 24)->save();
}

struct State {
    std::string archer;
    bool hasPictures;
};

// Reads the app's open database, so a phone must be running, and it tells of that one.
State stateOfPhone() {
    const auto media = XLogicMedia::fetchImagesOwnedByUser(db().currentUserUUID, false);
    const bool hasAll = std::ranges::all_of(media, [](const auto& one) { return one->isValid(); });
    // all_of is true for an empty list, so a phone without pictures needs the second check to
    // count as lacking them.
    return {fetchCurrentUser()->name.value_or(""), hasAll && !media.empty()};
}

// Looks into the backup as it lies on the host, without the app. SQLite opens a path, so the
// content is first written to a folder that is deleted on return.
State stateOfBackup(const HostedFiles& files) {
    const TemporaryFolder folder;
    const std::string path = folder.path / "copy.db";
    std::ofstream(path, std::ios::binary) << files.service.files.at("uploads/archery.db").content;
    sqlite3* copy = nullptr;
    sqlite3_open(path.c_str(), &copy);
    std::vector<std::string> found;
    // SQLite takes a plain function, so the lambda captures nothing and gets the vector through
    // the untyped pointer. Returning 0 lets the query go on.
    const auto read = [](void* into, int, char** values, char**) {
        static_cast<std::vector<std::string>*>(into)->push_back(values[0]);
        return 0;
    };
    sqlite3_exec(copy, "SELECT name FROM user", read, &found, nullptr);
    // Starts as true and falls with the first file that is missing: each media row needs
    // "uploads/image<uuid>.jpg" and "uploads/icon<uuid>.jpg". Without any rows it stays true,
    // unlike in stateOfPhone().
    State state{found.empty() ? "" : found.front(), true};
    found.clear();
    sqlite3_exec(copy, "SELECT uuid FROM media", read, &found, nullptr);
    sqlite3_close(copy);
    for (const std::string& uuid : found)
        for (const char* kind : {"image", "icon"})
            state.hasPictures &= files.service.files.contains("uploads/" + (kind + uuid) + ".jpg");
    return state;
}

// What happens at one of the requests after the archer's "yes".
enum Event { Lost, Unheard, Unauthorized, Full, Noise, Suspended, Killed };

// For example, #RESTORE with request 2 lost: the database has already arrived, so the phone holds
// "older", and the message says that pictures are lacking. With Unheard at request 1 of #BACKUP
// the host has stored the file, so the backup is "own" although the archer reads that it failed. A
// killed app shows no message, hence nullptr there.
struct Case {
    const char* button;
    int request;  // from 1
    Event event;
    const char *archer, *backup;  // whose data are on the phone and in the backup afterwards
    const char* word;             // the message that the archer gets
};
// GoogleTest prints the parameter of a failed test with this; the event appears as its number, 0
// for Lost.
std::ostream& operator<<(std::ostream& out, const Case& c) {
    return out << c.button << ", request " << c.request << ", event " << c.event;
}

// Keys of the messages, looked up by tr(). A backup takes three requests here, so trouble at a
// fourth doesn't touch it and the row expects the message of success.
constexpr char notFetched[] = "xdSetupDropbox_ErrorPerformingBackup",
               notSent[] = "xdSetupDropbox_ErrorBackup", hostIsFull[] = "backup_hostFull",
               lacksPictures[] = "xdSetupDropbox_ErrorDownloadingImages",
               unusable[] = "xlDatabase_copyUnusable", sent[] = "xdSetupDropbox_BackupComplete";

// The database is sent and fetched first, then the picture and its icon.
// clang-format off
const Case cases[] = {
    {"#BACKUP",  1, Lost,         "own",   "older", notSent},
    {"#BACKUP",  1, Full,         "own",   "older", hostIsFull},
    {"#BACKUP",  1, Unheard,      "own",   "own",   notSent},
    {"#BACKUP",  1, Suspended,    "own",   "own",   notSent},
    {"#BACKUP",  2, Full,         "own",   "own",   hostIsFull},
    {"#BACKUP",  2, Unauthorized, "own",   "own",   notSent},
    {"#BACKUP",  2, Killed,       "own",   "own",   nullptr},
    {"#BACKUP",  3, Suspended,    "own",   "own",   notSent},
    {"#BACKUP",  3, Killed,       "own",   "own",   nullptr},
    {"#BACKUP",  4, Lost,         "own",   "own",   sent},
    {"#RESTORE", 1, Lost,         "own",   "older", notFetched},
    {"#RESTORE", 1, Unauthorized, "own",   "older", notFetched},
    {"#RESTORE", 1, Full,         "own",   "older", notFetched},
    {"#RESTORE", 1, Noise,        "own",   "older", unusable},
    {"#RESTORE", 1, Suspended,    "own",   "older", notFetched},
    {"#RESTORE", 1, Killed,       "own",   "older", nullptr},
    {"#RESTORE", 2, Lost,         "older", "older", lacksPictures},
    {"#RESTORE", 2, Unauthorized, "older", "older", lacksPictures},
    {"#RESTORE", 2, Killed,       "older", "older", nullptr},
    {"#RESTORE", 3, Suspended,    "older", "older", lacksPictures},
};
// clang-format on

void copyWithDates(const fs::path& from, const fs::path& to) {
    fs::copy(from, to, fs::copy_options::recursive);
    // A copied file gets the time of copying. The dates are carried over because the panel later
    // compares them with the backup's.
    for (const auto& entry : fs::recursive_directory_iterator(from))
        fs::last_write_time(to / fs::relative(entry.path(), from), entry.last_write_time());
}

struct BackedUp : testing::Test {
    // This phone and its folder are gone when the constructor returns; only the host's files stay
    // for the test. The button reads "Back up" because there is nothing to replace yet.
    BackedUp() {
        const TemporaryFolder older;
        ArchersPhone phone(files, older.path, {.seed = 5});
        live("older");
        phone.openPanel();
        phone.connect(files);
        phone.press("#BACKUP");
        phone.confirm("Back up");
    }
    // Takes the host's running number of the request, not one counted from the start of the
    // transfer. Suspended and Killed happen to the phone, so there the host just stops answering.
    // The other events are cast by their number, so they must stand in the same order as in
    // FileHosting::Trouble.
    void plan(Event event, int request) {
        if (event == Suspended || event == Killed)
            files.silentFrom = request;
        else
            files.service.troubles[request] = standIn::FileHosting::Trouble(event);
    }
    HostedFiles files;
};
struct WhateverBreaks : BackedUp, testing::WithParamInterface<Case> {};

// Goes through three stages: the transfer breaks, the host recovers and the app must come to rest,
// and then a new start on the same data must clean up and be able to finish the job.
TEST_P(WhateverBreaks, TheArcherHasTheOldDataOrTheNewAndKnowsWhich) {
    const Case& c = GetParam();
    const TemporaryFolder folder, killed;
    {
        ArchersPhone phone(files, folder.path);
        live("own");
        phone.openPanel();
        phone.connect(files);
        phone.press(c.button);
        // Set between the button and the answer: the requests made up to here are already counted,
        // and the transfer starts with "Replace".
        plan(c.event, files.service.requests + c.request);
        phone.answer("Replace");
        phone.advance(1000);
        // The host is still silent after the return to the app, so the app has to give up by
        // itself before the message is checked.
        if (c.event == Suspended) {
            phone.suspend();
            phone.resume();
            phone.advance(61'000);
        }
        // Takes the folder as it is in the middle of the transfer, which is what a killed app
        // would leave behind. The running phone goes on and finishes; the next one starts from the
        // copy.
        if (c.event == Killed)
            copyWithDates(folder.path, killed.path);
        else
            EXPECT_THAT(phone.where().toast, testing::HasSubstr(tr(c.word)));
        files.silentFrom = 0;
        files.service.troubles.clear();
        phone.advance(61'000);
        EXPECT_FALSE(phone.where().isBusy);
        EXPECT_EQ(stateOfPhone().archer, c.archer);
    }
    EXPECT_EQ(stateOfBackup(files).archer, c.backup);

    // The first phone has ended with its block, so no two apps work on one folder. The start
    // itself must remove what a broken transfer left behind.
    ArchersPhone next(files, c.event == Killed ? killed.path : folder.path, {.seed = 7});
    for (const Folder in : {Folder::Documents, Folder::Temporary})
        EXPECT_THAT(utilsFile::list({"", in}),
                    testing::Not(testing::Contains(testing::HasSubstr("Restore"))));
    EXPECT_THAT(utilsFile::list({"", Folder::Temporary}),
                testing::Not(testing::Contains("archeryBackup.db")));
    EXPECT_EQ(stateOfPhone().archer, c.archer);
    // The database was sent but not all its pictures, so the panel must call the phone newer and a
    // second backup must fill the gap.
    if (!stateOfBackup(files).hasPictures) {
        next.openPanel();
        EXPECT_TRUE(next.shows(tr("xdSetupDropbox_LocalMoreRecent")));
        next.press("#BACKUP");
        next.confirm("Replace");
        EXPECT_TRUE(stateOfBackup(files).hasPictures);
        EXPECT_TRUE(next.shows(tr("xdSetupDropbox_SameDate")));
    }
    // From here on it concerns restores that broke after the database had arrived.
    if (stateOfPhone().hasPictures) return;
    EXPECT_STREQ(c.archer, "older");
    // The records of missing pictures must survive, as the second restore finds by them what to
    // fetch.
    XLogicMedia::fetchImagesOwnedByUser(db().currentUserUUID, true);  // this must purge nothing
    next.openPanel();
    next.press("#RESTORE");
    next.confirm("Replace");
    EXPECT_EQ(next.alert()->text, tr("xdSetupDropbox_RestartRequiredWarning"));
    EXPECT_TRUE(stateOfPhone().hasPictures);

    next.confirm("OK");
    next.restart();
    next.openPanel();
    next.press("#UNDO");
    next.confirm("Restore");
    // Two restores ran, and the undo must lead back to the data from before the first, not to the
    // incomplete "older" that the second one replaced.
    EXPECT_EQ(stateOfPhone().archer, "own") << "also after the second restore";
}

TEST_F(BackedUp, TheEventsAreThoseOfTheDatabaseThatAnUndoBringsBack) {
    const TemporaryFolder folder;
    ArchersPhone phone(files, folder.path);
    phone.openPanel();
    phone.connect(files);
    phone.press("#BACKUP");
    phone.confirm("Replace");
    // Made after the backup, so the restore takes it away and only the undo can bring it back. The
    // scene must list the events of the database now in use, not those it listed before.
    const auto event = shooting::newEvent();
    event->name = "Club night";
    event->save();
    phone.press("#RESTORE");
    phone.confirm("Replace");
    phone.confirm("OK");
    phone.restart();
    phone.press("#SHOOT");
    EXPECT_FALSE(phone.shows("Club night"));
    phone.press("#HOME");
    phone.openPanel();
    phone.press("#UNDO");
    phone.confirm("Restore");
    phone.back();
    phone.back();
    phone.press("#SHOOT");
    EXPECT_TRUE(phone.shows("Club night"));
}

// The small file that tells the service's clock can't be replaced, and has the date of the last backup.
TEST_F(BackedUp, AFullHostGivesBackWhatItHas) {
    // Both dates go back by the same amount, so to the phone the backup would seem just made if it
    // took the small file's date for the present.
    for (const char* name : {"currentTime.txt", "uploads/archery.db"})
        files.service.files.at(name).modified -= 100'000;
    const TemporaryFolder folder;
    ArchersPhone phone(files, folder.path);
    shooting::shoot(*shooting::newRound("Vegas 300"), "X");
    phone.openPanel();
    // Hits the first request of the connection, with which the phone would renew that small file.
    plan(Full, files.service.requests + 1);
    phone.connect(files);
    EXPECT_TRUE(phone.shows(tr("xdSetupDropbox_LocalMoreRecent")));
    phone.press("#RESTORE");
    phone.confirm("Replace");
    EXPECT_EQ(stateOfPhone().archer, "older");
    EXPECT_TRUE(stateOfPhone().hasPictures);
}

TEST_F(BackedUp, AFullDeviceIsNamedWhileItIsFetched) {
    const TemporaryFolder folder;
    ArchersPhone phone(files, folder.path);
    phone.openPanel();
    phone.connect(files);
    phone.press("#RESTORE");
    // Set after the alert has opened and before it is answered, so that the device is full just
    // when the download begins.
    files.isDeviceFull = true;
    phone.answer("Replace");
    phone.advance(1000);
    EXPECT_EQ(phone.where().toast, tr("backup_noRoom"));
}

TEST_F(BackedUp, APictureThatTheBackupLacksKeepsNoOtherAway) {
    const TemporaryFolder folder;
    ArchersPhone phone(files, folder.path);
    phone.openPanel();
    phone.connect(files);
    // The names are sorted, so this finds the first that begins with "uploads/icon", the only icon
    // there is. The picture itself must still arrive.
    files.service.files.erase(files.service.files.lower_bound("uploads/icon"));
    phone.press("#RESTORE");
    phone.confirm("Replace");
    EXPECT_EQ(phone.alert()->text, tr("xdSetupDropbox_PicturesNotInBackup"));
    const auto media = XLogicMedia::fetchImagesOwnedByUser(db().currentUserUUID, false);
    ASSERT_EQ(media.size(), 1);
    EXPECT_TRUE(utilsFile::fileExists(media.front()->getPath()));
}

TEST_F(BackedUp, APictureTakesThePlaceOfTheNoteThatItIsMissing) {
    const TemporaryFolder folder;
    ArchersPhone phone(files, folder.path);
    phone.openPanel();
    phone.connect(files);
    const std::string name = files.service.files.lower_bound("uploads/image")->first;
    // "uploads/" has 8 characters and "image" has 5, so the UUID starts at 13; its text is 36
    // long.
    const File picture = XLogicMedia::pictureFile(*Uuid::parse(name.substr(13, 36)));
    // A file already lies where the picture belongs. The restore must not take it for the picture
    // and skip the download.
    utilsFile::overwriteFile(picture, "drawn");
    phone.press("#RESTORE");
    phone.confirm("Replace");
    EXPECT_EQ(utilsFile::readFile(picture), files.service.files.at(name).content);
}

INSTANTIATE_TEST_SUITE_P(, WhateverBreaks, testing::ValuesIn(cases));

}  // namespace
