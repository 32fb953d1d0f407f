/*
 * Restores a copy of the database in place of the one in use and checks which of the two is open
 * afterwards. The fixture makes both from one database and gives them different names for the
 * archer, "copied" and "own", which archer() reads back. A restore is asked for through the
 * restored option of setUp(), which returns "open" or the reason for failing; db().replaced names
 * the file that leads back to the old database. Spoiled copies, an interruption, a killed process
 * and a lack of room must each leave one whole database.
 */
#include <sqlite3.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <thread>

#include "ClosedDatabase.h"
#include "data/settings/keys.h"
#include "support/OldArcher.h"

using testing::HasSubstr;

namespace {

const File copyFile{"copy.db", Folder::Documents};

std::string archer() {  // tells the two databases apart
    return db().first<std::string>("SELECT name FROM user ORDER BY rowid LIMIT 1").value_or("none");
}

// Renames every user, so that archer() sees the new name whichever row comes first.
void nameArcher(const std::string& name) {
    db().run("UPDATE user SET name=:name", {{"name", name}});
}

struct Restoring : testing::Test, ClosedDatabase {
    explicit Restoring(RunOptions options = {}) : ClosedDatabase(std::move(options)) {
        EXPECT_EQ(setUp(), "open");
        // The copy has to be made between the two renamings, as the name is the one thing that
        // tells it from the original.
        nameArcher("copied");
        db().copyTo(copyFile);
        nameArcher("own");
    }
    // Works on the file through a connection of its own, apart from db(). The text may hold
    // several statements separated by semicolons.
    void changeCopy(const std::string& sql) {
        sqlite3* copy = nullptr;
        sqlite3_open(utilsFile::path(copyFile).c_str(), &copy);
        ASSERT_EQ(sqlite3_exec(copy, sql.c_str(), nullptr, nullptr, nullptr), SQLITE_OK);
        sqlite3_close(copy);
    }
};

TEST_F(Restoring, PutsTheCopyInPlaceAndKeepsTheOld) {
    // The function beside the file adapts the restored database; its setting must be there once
    // the start is done.
    EXPECT_EQ(setUp({.restored = {{copyFile, [] { keys::lastEndsInSet.set(77); }}}}), "open");
    EXPECT_EQ(archer(), "copied");
    EXPECT_EQ(keys::lastEndsInSet.get(), 77);
    EXPECT_EQ(setUp(), "open");
    EXPECT_EQ(archer(), "copied") << "at the next start";

    EXPECT_EQ(setUp({.restored = {{db().replaced}}}), "open");
    EXPECT_EQ(archer(), "own");
}

TEST_F(Restoring, DropsForeignTriggers) {
    const auto triggers = [] {
        return db().all<std::string>("SELECT sql FROM sqlite_master WHERE type='trigger' ORDER BY name");
    };
    const auto own = triggers();
    // One trigger is foreign by name, the other hides a foreign body behind a name the app uses.
    // Hence the comparison of the full SQL and not of names.
    changeCopy(R"(CREATE TRIGGER extra AFTER UPDATE ON user BEGIN DELETE FROM user; END;
                  DROP TRIGGER bow_update_trigger;
                  CREATE TRIGGER bow_update_trigger AFTER UPDATE ON bow BEGIN DELETE FROM user; END)");
    EXPECT_EQ(setUp({.restored = {{copyFile}}}), "open");
    EXPECT_EQ(triggers(), own);
    // If the extra trigger were still there, this update would delete the users and archer() would
    // return "none".
    nameArcher("still here");
    EXPECT_EQ(archer(), "still here");
}

TEST_F(Restoring, LeavesTheCacheLarge) {
    // The constructor of the fixture has already called copyTo(), so this is the size after a
    // copy.
    EXPECT_EQ(db().first<int>("PRAGMA cache_size"), 10'000) << "after a copy";
    db().vacuumDatabase();
    EXPECT_EQ(db().first<int>("PRAGMA main.cache_size"), 10'000) << "after a vacuum";
}

TEST_F(Restoring, TwiceInARowStillLeadsBackToTheOwn) {
    // In the second round the database in use is itself the restored copy. It must not take the
    // place of the own one as the way back.
    for (int start = 0; start < 2; ++start) {
        EXPECT_EQ(setUp({.restored = {{copyFile, [] { keys::lastEndsInSet.set(77); }}}}), "open");
        db().close();
        EXPECT_EQ(setUp(), "open");
        EXPECT_EQ(archer(), "copied");
    }
    EXPECT_EQ(setUp({.restored = {{db().replaced}}}), "open");
    EXPECT_EQ(archer(), "own");

    EXPECT_EQ(setUp({.restored = {{copyFile}}}), "open");
    advance(1000);
    // Now the restored copy has been changed before it is replaced in turn, so this time it is
    // what the way back must lead to.
    nameArcher("changed");
    EXPECT_EQ(setUp({.restored = {{copyFile}}}), "open");
    EXPECT_EQ(setUp({.restored = {{db().replaced}}}), "open");
    EXPECT_EQ(archer(), "changed");
}

TEST_F(Restoring, ACopyThatDoesNotOpenLeavesTheOldOpen) {
    // The intact bytes of the copy are kept, since every case spoils the file and the next one
    // needs it whole again.
    const std::string sound = *utilsFile::readFile(copyFile), unusable = tr("xlDatabase_copyUnusable");
    struct Case {
        const char* what;
        std::function<void()> spoil;
        std::string reason = tr("xlDatabase_copyUnusable");
        std::function<void()> adapt{};
    };
    // The inner function captures the text by value, because it runs long after the argument of
    // sql() is gone.
    const auto sql = [this](const std::string& change) { return [=, this] { changeCopy(change); }; };
    const Case cases[] = {
        {"missing", [] { utilsFile::fileRemove(copyFile); }},
        {"noise", [] { utilsFile::overwriteFile(copyFile, "<html>Log in</html>"); }},
        {"empty", [] { utilsFile::overwriteFile(copyFile, ""); }},
        {"cut", [&] { utilsFile::overwriteFile(copyFile, sound.substr(0, sound.size() / 2)); }},
        {"a view", sql("CREATE VIEW extra AS SELECT 1")},
        {"no version", sql("DELETE FROM keyvalue")},
        {"no user", sql("DELETE FROM user")},
        {"without a table", sql("DROP TABLE sighting")},
        {"without a column", sql("DROP TABLE sighting; CREATE TABLE sighting (uuid TEXT)")},
        {"newer", sql("UPDATE keyvalue SET value='99' WHERE \"key\"='dbVersion'"),
         tr("xlDatabase_wrongVersion")},
        {"not to be converted", sql("DROP TABLE shot; UPDATE keyvalue SET value='1.816' WHERE "
                                    "\"key\"='dbVersion'; DROP TABLE media")},
        {"not to be adapted", [] {}, unusable, [] { throw Error("no"); }},
    };
    // Whether the copy fails on being read, checked, converted or adapted, the outcome is the
    // same: a reason is returned, the own database is open, no replaced file is left and no error
    // is reported besides.
    for (const Case& c : cases) {
        SCOPED_TRACE(c.what);
        utilsFile::overwriteFile(copyFile, sound);
        c.spoil();
        EXPECT_THAT(setUp({.restored = {{copyFile, c.adapt}}}), HasSubstr(c.reason));
        ASSERT_TRUE(db().isOpen());
        EXPECT_EQ(archer(), "own");
        EXPECT_FALSE(utilsFile::fileExists(db().replaced));
        EXPECT_THAT(errors, testing::IsEmpty());
    }
}

TEST_F(Restoring, TheOldComesBackWhenTheAppSleepsMeanwhile) {
    // The older version keeps the start from finishing at once, so that the database can be closed
    // in the middle of it.
    changeCopy("UPDATE keyvalue SET value='1.816' WHERE \"key\"='dbVersion'");
    start({.restored = {{copyFile}}});
    EXPECT_EQ(outcome, "waiting");
    db().close();
    EXPECT_EQ(setUp(), tr("xlDatabase_copyInterrupted"));
    ASSERT_TRUE(db().isOpen());
    EXPECT_EQ(archer(), "own");
}

TEST_F(Restoring, LeavesTheOldOrTheNewWhenKilled) {
    changeCopy("UPDATE keyvalue SET value='1.816' WHERE \"key\"='dbVersion'");  // so that it takes its time
    // An SQLite connection must not be carried over a fork, so the parent closes its own before
    // each round.
    db().close();
    std::map<std::string, int> found;
    for (int kill = 0; kill < 20; ++kill) {
        const pid_t app = fork();
        if (app == 0) {
            setUp();
            // An earlier round may have left the copy in place; without this name the result of
            // the present round could not be told.
            nameArcher("own");
            setUp({.restored = {{copyFile}}});
            // The child must not return into the test runner, so it waits here for its end.
            pause();
        }
        // The kill comes after 0, 4, 8 and so on up to 76 ms, to hit different steps of the start
        // and the restore.
        std::this_thread::sleep_for(std::chrono::milliseconds(kill * 4));
        ::kill(app, SIGKILL);
        // The child has to be gone, and its file locks with it, before the parent opens the same
        // database.
        waitpid(app, nullptr, 0);
        ASSERT_EQ(setUp(), "open");
        EXPECT_EQ(db().first<std::string>("PRAGMA integrity_check"), "ok");
        ++found[archer()];
        db().close();
    }
    // No third name may turn up. How the 20 are shared out depends on the speed of the machine and
    // is left open.
    EXPECT_EQ(found["own"] + found["copied"], 20);
}

// Each file may grow to so many bytes. Where the old one cannot be opened either, the next start has it.
TEST_F(Restoring, LeavesTheOldOrTheNewWhenThereIsNoRoom) {
    const auto size = *utilsFile::fileSize(copyFile);
    // With the signal ignored, a write beyond the limit fails with an error instead of ending the
    // process.
    std::signal(SIGXFSZ, SIG_IGN);
    rlimit usual;
    getrlimit(RLIMIT_FSIZE, &usual);
    std::map<std::string, int> found;
    for (int part = 0; part <= 16; ++part) {
        nameArcher("own");
        // The limit goes from 0 to 16/12 of the copy's size; part 6 allows half of it, part 12
        // exactly all. Just the soft limit is lowered, so that it can be raised again.
        const rlimit little{.rlim_cur = rlim_t(size * part / 12), .rlim_max = usual.rlim_max};
        setrlimit(RLIMIT_FSIZE, &little);
        const std::string said = setUp({.restored = {{copyFile}}});
        setrlimit(RLIMIT_FSIZE, &usual);
        SCOPED_TRACE(std::to_string(part) + ": " + said);
        if (db().isOpen()) {
            EXPECT_EQ(archer(), said == "open" ? "copied" : "own");
        }
        db().close();
        // With the usual limit back, the next start must find the same database that the answer of
        // the restore promised.
        ASSERT_EQ(setUp(), "open");
        EXPECT_EQ(archer(), said == "open" ? "copied" : "own");
        EXPECT_EQ(db().first<std::string>("PRAGMA integrity_check"), "ok");
        ++found[archer()];
    }
    // Both outcomes have to occur, or the limits would not have reached from failure to success.
    EXPECT_GT(found["own"], 0);
    EXPECT_GT(found["copied"], 0);
}

TEST(RestoringABackup, OfAnOlderVersionUpgradesIt) {
    for (const char* version : OldArcher::versions) {
        SCOPED_TRACE(version);
        const auto folder = OldArcher(version).folder;
        ClosedDatabase app({.seed = 2}, folder);
        // The old database becomes the copy, which leaves its place empty, so that the app first
        // starts without it.
        utilsFile::rename(db().dbFile, copyFile.path);
        ASSERT_EQ(app.setUp(), "open");
        // Some versions make the start wait for an answer to a notice; it is given here, and
        // advance(0) lets the start go on.
        if (app.setUp({.restored = {{copyFile}}}) == "waiting" && app.notices.answer) {
            app.notices.answer(1);
            app.advance(0);
        }
        EXPECT_EQ(app.outcome, "open");
        EXPECT_GT(db().first<int>("SELECT count(*) FROM shot WHERE score IS NOT NULL"), 0);
    }
}

TEST(LastChange, IsRememberedOverOpeningAndClosing) {
    ClosedDatabase app;
    app.leaveWith("");
    // The file is dated back five hours, so that a mere opening or closing that counted as a
    // change would show.
    const auto before = std::filesystem::last_write_time(app.path()) - std::chrono::hours(5);
    std::filesystem::last_write_time(app.path(), before);
    const auto date = *utilsFile::fileModifyDate(db().dbFile);
    for (int start = 0; start < 2; ++start) {
        EXPECT_EQ(app.setUp(), "open");
        EXPECT_EQ(db().lastChange(), date);
        db().close();
    }
    EXPECT_EQ(app.setUp(), "open");
    keys::lastEndsInSet.set(5);
    const auto changed = db().lastChange();
    // The change is made now, five hours after the date set above; one hour is left as a margin.
    EXPECT_GT(changed, date + 4 * 3600);
    db().close();
    EXPECT_EQ(app.setUp(), "open");
    EXPECT_EQ(db().lastChange(), changed);
}

}  // namespace
