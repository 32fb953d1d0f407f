/*
 * Tries the opening of the database as whole starts of the app, on real files in a folder of their
 * own. A test usually prepares that folder, often with leaveWith, which itself opens, changes and
 * closes a database, then runs setUp and reads the outcome. Where a refusal is expected,
 * documents() is taken before and after to show that the files are unchanged, and then the
 * obstacle is removed and the same app must open. Calling start without advance stops at the point
 * where the opening waits, so that a test can step in between.
 */
#include <linux/capability.h>
#include <sqlite3.h>
#include <sys/resource.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <nlohmann/json.hpp>
#include <thread>

#include "ClosedDatabase.h"
#include "base/storage/Store.h"
#include "data/migrations/layout.h"
#include "data/migrations/schema.h"
#include "data/settings/keys.h"
#include "data/signals.h"
#include "support/OldArcher.h"

using data::DateColumns;
using data::MigrationStep;

namespace fs = std::filesystem;
using testing::ElementsAre, testing::HasSubstr, testing::IsEmpty, testing::StartsWith,
    testing::UnorderedElementsAre;

namespace {

constexpr Uuid connectedUser = "00000000-0000-0000-0000-0000000000C0";

// Resources with the texts, but without a first database.
struct BareResources : TemporaryFolder {
    // The target must be absolute, because a relative one would be looked up from the folder of
    // the link. The "archer" folder begins empty, and a test can put a seed there later.
    BareResources() {
        fs::create_directory_symlink(fs::absolute("resources/Translations"), path / "Translations");
        fs::create_directory(path / "archer");
    }
};

// Takes the right to write everywhere from root, who may run the tests.
class BoundByPermissions {
public:
    // Root passes over the permission bits by these two capabilities, so both are cleared. Their
    // numbers are 1 and 2, beneath 32, which puts them in the first of the two structs. Only the
    // effective set changes: the permitted set keeps them, and that is what lets the destructor
    // raise them again.
    BoundByPermissions() {
        syscall(SYS_capget, &header_, before_.data());
        auto bound = before_;
        bound[0].effective &= ~(CAP_TO_MASK(CAP_DAC_OVERRIDE) | CAP_TO_MASK(CAP_DAC_READ_SEARCH));
        syscall(SYS_capset, &header_, bound.data());
    }
    ~BoundByPermissions() { syscall(SYS_capset, &header_, before_.data()); }

private:
    // This version of the call reads and writes two structs of 32 bits per set, so the array must
    // have two elements. The 0 means the calling thread.
    __user_cap_header_struct header_{_LINUX_CAPABILITY_VERSION_3, 0};
    std::array<__user_cap_data_struct, 2> before_{};
};

}  // namespace

TEST(Opening, TheFirstStartCopiesTheSeedAndTheNextHasNothingToWaitFor) {
    std::shared_ptr<TemporaryFolder> folder;
    Uuid user;
    {
        // The block ends this run of the app before the next begins. The shared pointer to the
        // folder keeps the files for it.
        ClosedDatabase first;
        EXPECT_EQ(first.setUp(), "open");
        EXPECT_THAT(first.notices.said, ElementsAre("splash: " + tr("xlDatabase_uniquify")));
        folder = first.folder;
        user = db().currentUserUUID;
        EXPECT_NE(user, databaseConstants::initialArcherUUID);
        // Below the range checked at the end, so a value of at least 1 there proves that the
        // second start drew a new one.
        keys::randomValue.set(-1);
    }
    ClosedDatabase next({.seed = 2}, folder);
    // Sets the file's date back by an hour. Were the date read only after the opening had touched
    // the file, it would differ clearly from `modified`, rather than perhaps falling on the same
    // tick.
    fs::last_write_time(next.path(), fs::last_write_time(next.path()) - std::chrono::hours(1));
    const auto modified = utilsFile::fileModifyDate(db().dbFile);
    std::vector<std::string> order;
    Scope listener;
    databaseOpened.connect(listener, [&] { order.push_back("signal"); });

    // No advance() follows, so the callback has to come from within this call. The listener also
    // writes to `order`, which shows that the signal precedes the callback.
    db().setupDB(
        [&](bool success, const std::string&) { order.push_back(success && db().isOpen() ? "open" : "no"); });

    EXPECT_THAT(order, ElementsAre("signal", "open"));
    EXPECT_THAT(next.notices.said, IsEmpty());
    EXPECT_EQ(db().currentUserUUID, user);
    EXPECT_EQ(db().dbVersion, currentVersion());
    EXPECT_EQ(db().databaseModifyDateLocal, modified);
    EXPECT_GE(keys::randomValue.get(), 1);
    EXPECT_TRUE(doesQueryHaveResult("SELECT 1 FROM pragma_index_list('changeLog')"));
    // Origin 'c' picks the indexes made by CREATE INDEX and leaves out those that SQLite makes for
    // UNIQUE and PRIMARY KEY. The list is exact, so an additional index fails here, since it would
    // have to be updated with each row written.
    EXPECT_THAT(db().all<std::string>("SELECT name FROM pragma_index_list('analysis') WHERE origin='c'"),
                UnorderedElementsAre("faceGroupIndex", "roundTypeIndex", "faceGroupCountIndex",
                                     "analysisChangeIndex"))
        << "each costs every arrow";
}

TEST(Opening, AMissingIndexIsMadeOnceTheSplashIsPainted) {
    ClosedDatabase app;
    app.leaveWith("DROP INDEX shotScoredIndex");
    app.start();
    // With an index to make, start() returns before the work is done, and advance(0) runs it. An
    // outcome of "open" here would mean that the user had waited without a painted splash.
    EXPECT_EQ(app.outcome, "waiting");
    app.advance(0);
    EXPECT_EQ(app.outcome, "open");
    EXPECT_TRUE(doesQueryHaveResult("SELECT 1 FROM pragma_index_list('shot') WHERE name='shotScoredIndex'"));
}

TEST(Opening, ClosingEndsAnOpeningThatWaits) {
    ClosedDatabase app;
    app.start();
    db().close();
    // The callback of the abandoned opening must not come at all, neither as success nor as
    // failure, so the outcome keeps the value that start() gave it.
    app.advance(1000);
    EXPECT_EQ(app.outcome, "waiting");
    EXPECT_THAT(app.errors, IsEmpty());
    EXPECT_EQ(app.setUp(), "open");
    // The closed opening was a first start, so its remaining work has to be done by the second
    // one.
    EXPECT_TRUE(keys::isUserUniquified.get());
}

TEST(Opening, ADamagedFileIsRefusedAndLeftAsItIs) {
    using Damage = std::function<void(ClosedDatabase&)>;
    const auto content = [](std::string bytes) -> Damage {
        return [bytes](auto&) { utilsFile::overwriteFile(db().dbFile, bytes); };
    };
    // Replaces the app's file by one with a valid SQLite header but foreign tables. The journal
    // mode is set back to SQLite's default, so that nothing but the tables tells it apart. The
    // statement is captured by value, because the lambda outlives this call.
    const auto foreign = [](std::string sql) -> Damage {
        return [sql](ClosedDatabase& app) {
            fs::remove(app.path());
            db().open(db().dbFile, {.create = true});
            db().run("PRAGMA journal_mode = DELETE;" + sql);
            db().close();
        };
    };
    // A look at the header would not find all of these. SQLite takes an empty file for a new
    // database, and the file cut in half still has its first page. "another program's keys" has a
    // table of the right name without the columns, and the last two are sound files that lack a
    // needed row.
    const std::map<std::string, Damage> damages{
        {"garbage", content(std::string(9000, 'x'))},
        {"empty", content("")},
        {"cut off", [](auto& app) { fs::resize_file(app.path(), fs::file_size(app.path()) / 2); }},
        {"another program's", foreign("CREATE TABLE recipe (name)")},
        {"another program's keys", foreign("CREATE TABLE keyvalue (name)")},
        {"no version", [](auto& app) { app.leaveWith("DELETE FROM keyvalue"); }},
        {"no user", [](auto& app) { app.leaveWith("DELETE FROM user"); }},
    };
    for (const auto& [name, damage] : damages) {
        SCOPED_TRACE(name);
        ClosedDatabase app;
        app.leaveWith("");
        // Read after close(), when the file is complete without its journals.
        const std::string sound = *utilsFile::readFile(db().dbFile);
        damage(app);
        const auto before = app.documents();

        EXPECT_EQ(app.setUp(), tr("xlDatabase_damaged", utilsFile::path(db().dbFile)));
        EXPECT_FALSE(db().isOpen());
        EXPECT_EQ(app.documents(), before);

        // The sound bytes open only if the refusal left nothing beside the file, or in the app,
        // that hinders the next start.
        utilsFile::overwriteFile(db().dbFile, sound);
        EXPECT_EQ(app.setUp(), "open");
    }
}

// The journals of a crash lie where the link leads.
TEST(Opening, AMailedCopyIsSafeFromOldJournalsBehindALink) {
    ClosedDatabase app;
    app.leaveWith("UPDATE user SET name = 'copied'");
    const fs::path file = app.folder->path / "kept.db", left = app.folder->path / "left";
    const File copy{"copy.db", Folder::Documents};
    fs::rename(app.path(), file);
    fs::create_symlink(file, app.path());
    ASSERT_EQ(app.setUp(), "open");
    db().copyToSend(copy);
    db().run("UPDATE user SET name = 'own'");
    // Closing the last connection moves the log into the database and deletes it. So it is copied
    // while the database is open and put back after closing, as a crash would have left it.
    fs::copy_file(file.string() + "-wal", left);
    db().close();
    fs::rename(left, file.string() + "-wal");
    // Overwrites the real file, not the link. The log beside it now belongs to the earlier
    // contents and holds the name 'own'. If it were applied to the copy, the check below would
    // find 'own' instead of 'copied'.
    fs::copy_file(utilsFile::path(copy), file, fs::copy_options::overwrite_existing);

    EXPECT_EQ(app.setUp(), "open");
    EXPECT_EQ(db().first<std::string>("SELECT name FROM user"), "copied");
}

TEST(Opening, ScoresOnADriveThatIsNotPluggedInOpenWhenItIs) {
    ClosedDatabase app;
    app.leaveWith("UPDATE user SET name = 'own'");
    const fs::path drive = app.folder->path / "drive", away = app.folder->path / "away";
    fs::create_directory(away);
    fs::rename(app.path(), away / "kept.db");
    // The link exists but its target does not. If this passed for a missing file, the app would
    // begin with a new database. The name 'own' at the end shows that the old one was opened.
    fs::create_symlink(drive / "kept.db", app.path());

    EXPECT_EQ(app.setUp(),
              tr("xlDatabase_linkLeadsNowhere", utilsFile::path(db().dbFile), (drive / "kept.db").string()));
    EXPECT_FALSE(db().isOpen());
    fs::rename(away, drive);
    EXPECT_EQ(app.setUp(), "open");
    EXPECT_EQ(db().first<std::string>("SELECT name FROM user"), "own");
}

TEST(Opening, ALockedFileOpensWhenTheOtherProgramHasGone) {
    // The first lock keeps out only writers. In WAL mode BEGIN EXCLUSIVE does no more than that,
    // so the second also needs the exclusive locking mode to keep out readers.
    for (const char* lock : {"BEGIN IMMEDIATE", "PRAGMA locking_mode = EXCLUSIVE; BEGIN EXCLUSIVE"}) {
        ClosedDatabase app;
        app.leaveWith("");
        const auto before = app.documents();
        sqlite3* other = nullptr;
        sqlite3_open(app.path().c_str(), &other);
        ASSERT_EQ(sqlite3_exec(other, lock, nullptr, nullptr, nullptr), SQLITE_OK);

        EXPECT_THAT(app.setUp(), StartsWith(tr("xlDatabase_locked"))) << lock;
        EXPECT_FALSE(db().isOpen());
        // Closing rolls back the open transaction. The files are compared only afterwards, because
        // the other connection may have journals of its own in the folder.
        sqlite3_close(other);
        EXPECT_EQ(app.documents(), before);
        EXPECT_EQ(app.setUp(), "open");
    }
}

TEST(Opening, WaitsUntilABackupHasReadTheFile) {
    ClosedDatabase app;
    app.leaveWith("");
    sqlite3* other = nullptr;
    sqlite3_open(app.path().c_str(), &other);
    // BEGIN alone takes no lock. The SELECT does, and the transaction holds it until the
    // connection is closed, 1.5 seconds later.
    ASSERT_EQ(sqlite3_exec(other, "BEGIN; SELECT count(*) FROM user", nullptr, nullptr, nullptr), SQLITE_OK);
    // Joined at the end of the test before `app` is destroyed, because it is declared later.
    const std::jthread backup([other] {
        std::this_thread::sleep_for(std::chrono::milliseconds(1500));
        sqlite3_close(other);
    });
    EXPECT_EQ(app.setUp(), "open");
}

TEST(Opening, AMissingOrDamagedSeedLeavesNoFileBehind) {
    const BareResources resources;
    ClosedDatabase app({.resources = resources.path});
    EXPECT_EQ(app.setUp(),
              tr("xlDatabase_noSeed") + "\n\nDB not found in system.  No DB to copy from distribution");
    EXPECT_THAT(app.log, ElementsAre(HasSubstr("DB not found in system.")));
    // Where a certain database is expected, a missing file must not be replaced by a new one, so
    // the reason differs from the one above.
    EXPECT_EQ(app.setUp({.expectedDatabaseState = {{currentVersion(), connectedUser}}}),
              tr("xlDatabase_notExpectingNew"));
    EXPECT_THAT(app.documents(), IsEmpty());

    const fs::path seed = resources.path / "archer/archerySample.db";
    // The seed is found from the place of the running test program, so the working folder does not
    // matter.
    fs::copy_file(fs::read_symlink("/proc/self/exe").replace_filename("resources/archer/archerySample.db"),
                  seed);
    EXPECT_EQ(app.setUp(), "open");

    db().close();
    fs::remove(app.path());
    // The seed still begins like a database but is incomplete, so the copy has to be checked and
    // removed again.
    fs::resize_file(seed, 5000);
    EXPECT_THAT(app.setUp(), StartsWith(tr("xlDatabase_noSeed")));
    EXPECT_THAT(app.documents(), IsEmpty());
}

TEST(Opening, AFolderOrFileThatCannotBeWrittenOpensWhenItCan) {
    const BoundByPermissions evenRoot;
    ClosedDatabase app;
    const auto expectRefused = [&](const fs::path& path, fs::perms allowed) {
        SCOPED_TRACE(testing::Message() << path << std::oct << int(allowed));
        const auto before = app.documents();
        fs::permissions(path, allowed);
        EXPECT_THAT(app.setUp(), StartsWith(tr("xlDatabase_unwritable")));
        EXPECT_FALSE(db().isOpen());
        // Given back before documents() reads the files and leaveWith() opens them.
        fs::permissions(path, fs::perms::owner_all);
        EXPECT_EQ(app.documents(), before);
        // Leaves a closed database for the next call. Thus the first call meets an empty folder,
        // and the later ones a folder with a database.
        app.leaveWith("");
    };
    // A folder needs the right to execute for the files in it to be reached, so only writing is
    // forbidden.
    const auto readOnly = fs::perms::owner_read | fs::perms::owner_exec;
    expectRefused(app.path().parent_path(), readOnly);  // at the first start
    expectRefused(app.path().parent_path(), readOnly);
    expectRefused(app.path(), readOnly);
    expectRefused(app.path(), fs::perms::none);
}

TEST(Opening, AFullDiskAtTheFirstStartLeavesNoFileBehind) {
    ClosedDatabase app;
    // Writing to /dev/full fails with the error of a full disk.
    fs::create_symlink("/dev/full", app.path(".new"));  // the first database is copied to this path
    EXPECT_EQ(app.setUp(), tr("xlDatabase_noRoomToOpen"));
    EXPECT_THAT(app.documents(), IsEmpty());

    app.start();
    // SQLite does not set this limit beneath the present size, so the file stays readable but
    // cannot grow. Set between start() and advance(), it lets the copying succeed and makes the
    // later work fail.
    db().run("PRAGMA max_page_count = 1");
    app.advance(0);
    EXPECT_EQ(app.outcome, tr("xlDatabase_noRoomToOpen"));
    EXPECT_THAT(app.documents(), IsEmpty());

    EXPECT_EQ(app.setUp(), "open");
}

TEST(Opening, ARestoredFileGoesToTheConnectedUserUnlessItIsNewer) {
    ClosedDatabase app;
    app.leaveWith("");
    const auto before = app.documents();
    // The file has the current version, which is newer than the expected 1.816, so it is refused
    // before anything in it changes.
    EXPECT_EQ(app.setUp({.expectedDatabaseState = {{1.816, connectedUser}}}), tr("xlDatabase_wrongVersion"));
    EXPECT_EQ(app.documents(), before);

    ASSERT_EQ(app.setUp(), "open");
    const auto bows = db().all<Uuid>("SELECT uuid FROM bow ORDER BY rowid");
    db().run("UPDATE bow SET serverUpdateSeconds=5");
    EXPECT_EQ(app.setUp({.expectedDatabaseState = {{currentVersion(), connectedUser}}}), "open");
    EXPECT_EQ(db().currentUserUUID, connectedUser);
    EXPECT_EQ(db().all<Uuid>("SELECT uuid FROM bow WHERE ownerUUID = :user ORDER BY rowid",
                             {{"user", connectedUser}}),
              bows);
    // count() of a column skips NULL, so 0 means that the 5 set above was cleared in each row.
    EXPECT_EQ(db().first<int>("SELECT count(serverUpdateSeconds) FROM bow"), 0) << "of another account";
}

TEST(Opening, ACoachOnAnArchersSeedBecomesACoachWithoutEquipment) {
    ClosedDatabase app({.edition = Edition::Coach});
    // Puts the archer's seed in place beforehand, so that the coach's edition finds an existing
    // file.
    db().replace(db().dbFile, {"archer/archerySample.db"});
    ASSERT_EQ(app.setUp(), "open");
    // coalesce() is NULL only if all three are, and ElementsAre allows just one such user.
    EXPECT_THAT(
        db().all<std::string>("SELECT type FROM user WHERE uuid = ownerUUID AND "
                              "coalesce(currentBowUUID, currentQuiverUUID, currentEquipConfigUUID) IS NULL"),
        ElementsAre("COACH"));
    EXPECT_NE(db().currentUserUUID, databaseConstants::initialCoachUUID);
    EXPECT_FALSE(
        doesQueryHaveResult("SELECT 1 FROM bow UNION SELECT 1 FROM quiver UNION SELECT 1 FROM equipConfig"));
}

TEST(Opening, ACoachsAppLeavesTheScoresOfAnArcherAlone) {
    for (const char* version : OldArcher::versions) {
        SCOPED_TRACE(version);
        // The temporary OldArcher ends with this statement, while the copied pointer keeps its
        // folder for the coach's app.
        const auto folder = OldArcher(version).folder;
        ClosedDatabase coach({.edition = Edition::Coach}, folder);
        const auto before = coach.documents();
        EXPECT_EQ(coach.setUp(), tr("xlDatabase_scoresOfArcher"));
        // Neither splash nor question: the refusal comes before any migration is announced.
        EXPECT_THAT(coach.notices.said, IsEmpty());
        EXPECT_EQ(coach.documents(), before);
    }
}

TEST(Opening, VacuumsOnceWhenAskedAndRemovesOldCredentials) {
    ClosedDatabase app;
    // Dropping the table leaves its pages in the file as free ones, about 25 if a page has 4096
    // bytes. The start that was not asked to vacuum must keep them.
    app.leaveWith("CREATE TABLE big AS SELECT zeroblob(100000); DROP TABLE big");
    ASSERT_EQ(app.setUp(), "open");
    EXPECT_GT(db().first<int>("PRAGMA freelist_count"), 0);

    settings().set("doVaccuum", true);
    ASSERT_EQ(app.setUp(), "open");
    EXPECT_EQ(db().first<int>("PRAGMA freelist_count"), 0);
    EXPECT_EQ(settings().get("doVaccuum"), false);

    app.leaveWith(
        "INSERT INTO keyvalue (uuid, \"key\", value) SELECT uuid, 'cloudPassword', 'bullseye' FROM user");
    ASSERT_EQ(app.setUp(), "open");
    // The password has moved from the table to the key service, as its only entry.
    EXPECT_THAT(app.machine->secrets, ElementsAre(testing::Pair(testing::_, "bullseye")));
}

TEST(Opening, WithoutAKeyServiceCopiesStillContainNoCredentials) {
    ClosedDatabase app;
    app.machine->hasKeyService = false;
    app.leaveWith(
        "INSERT INTO keyvalue (uuid, \"key\", value) SELECT uuid, 'cloudPassword', 'bullseye' FROM user");
    ASSERT_EQ(app.setUp(), "open");
    const File copy{"archery.db", Folder::Temporary};
    db().copyToSend(copy);
    // Searches the raw bytes, not the rows, because SQLite can leave deleted text in a page.
    EXPECT_EQ(utilsFile::readFile(copy)->find("bullseye"), std::string::npos);
    // Closing brings the contents of the log into the file, which is then searched directly.
    db().close();
    EXPECT_NE(utilsFile::readFile(db().dbFile)->find("bullseye"), std::string::npos) << "it would be lost";

    db().open(copy, {});
    EXPECT_EQ(db().first<std::string>("PRAGMA integrity_check"), "ok");
    EXPECT_EQ(keys::getDatabaseVersion(), currentVersion());
}

TEST(Opening, WorksWithoutRoomForAVacuum) {
    ClosedDatabase app;
    app.leaveWith("CREATE TABLE big AS SELECT zeroblob(100000); DROP TABLE big");
    settings().set("doVaccuum", true);
    rlimit usual{};
    getrlimit(RLIMIT_FSIZE, &usual);
    const rlimit little{200'000, usual.rlim_max};  // the whole database is larger
    // Writing beyond the limit would end the process with this signal. Ignored, it lets the write
    // fail with an error that SQLite can report. So it is set before the limit and restored after
    // it.
    const auto handler = std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &little);
    const std::string outcome = app.setUp();
    // Only the soft limit was lowered, so it may be raised again. This happens before the checks,
    // so that a failing one cannot leave the limit to other tests.
    setrlimit(RLIMIT_FSIZE, &usual);
    std::signal(SIGXFSZ, handler);
    EXPECT_EQ(outcome, "open");
    EXPECT_GT(db().first<int>("PRAGMA freelist_count"), 0);
    EXPECT_THAT(db().all<std::string>("SELECT message FROM syslog"), testing::Contains(HasSubstr("VACUUM")));
}

TEST(Opening, OnlyADebugRunChoosesAnotherFileOrThrowsItAway) {
    for (const bool debug : {false, true}) {
        auto folder = std::make_shared<TemporaryFolder>();
        {
            // An earlier run that saves its choice of file and ends before the app under test
            // reads the settings.
            const PlainRun earlier({}, folder);
            settings().set("currentDatabaseName", "archeryRobin.db");
            settings().save();
        }
        ClosedDatabase app({.debug = debug}, folder);
        app.leaveWith("CREATE TABLE used (it)");
        EXPECT_THAT(app.documents(), ElementsAre(testing::Key(debug ? "archeryRobin.db" : "archery.db")));
        ASSERT_EQ(app.setUp({.forceFromScratch = true}), "open");
        // Only the debug run obeys forceFromScratch and loses the table. The other opens the same
        // file again and still has it.
        EXPECT_EQ(doesTableExist("used"), !debug);
    }
}

TEST(Opening, ADebugRunWithoutASeedBuildsFromNothingAndLeavesNoFileWhenThatFails) {
    const BareResources resources;
    ClosedDatabase app({.resources = resources.path, .debug = true});
    // Without their work the later steps need no tables, so fromNothing alone decides what is
    // built.
    for (MigrationStep& step : app.chain.steps) step.work.clear();
    // The first statement succeeds and the second fails, so a file with something in it exists
    // when the error comes. It must be gone afterwards, though the error leaves start() as an
    // exception.
    app.chain.fromNothing.work = {{"failing", [] { db().run("CREATE TABLE half (done); nonsense"); }}};
    EXPECT_THROW(app.start(), Error);
    EXPECT_THAT(app.documents(), IsEmpty());

    app.chain.fromNothing.work = {{"keys", [] {
                                       createTable("keyvalue",
                                                   {{"uuid", "TEXT"}, {"key", "TEXT"}, {"value", "TEXT"}},
                                                   DateColumns::With);
                                   }}};
    app.start();
    EXPECT_EQ(keys::getDatabaseVersion(), 1);
    EXPECT_EQ(app.notices.said.back(), "splash: " + tr("xlDatabase_migration", "1.03"));
    EXPECT_THAT(app.notices.said, testing::Each(testing::Not(testing::StartsWith("question"))));
}
