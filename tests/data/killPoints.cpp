// The process ends at a flush, a renaming or a deletion: each leaves files that no other moment does.

#include <dlfcn.h>
#include <sqlite3.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <random>

#include "ClosedDatabase.h"
#include "support/OldArcher.h"

namespace fs = std::filesystem;
using testing::AnyOf, testing::Each, testing::EndsWith, testing::StartsWith;

namespace {

int pointsLeft = 0;  // until this process is killed; 0: it is not

void passPoint() {
    if (pointsLeft > 0 && --pointsLeft == 0) raise(SIGKILL);
}

template <class... Paths>
int pass(const char* call, Paths... paths) {
    passPoint();
    return reinterpret_cast<int (*)(Paths...)>(dlsym(RTLD_NEXT, call))(paths...);
}

}  // namespace

// They take the place of the C library's, for SQLite too. What is written outlasts a kill without being
// flushed, so these tests need not wait for the disk.
extern "C" {
int fsync(int) {
    return passPoint(), 0;
}
int fdatasync(int) {
    return passPoint(), 0;
}
int rename(const char* from, const char* to) noexcept {
    return pass("rename", from, to);
}
int remove(const char* path) noexcept {
    return pass("remove", path);
}
int unlink(const char* path) noexcept {
    return pass("unlink", path);
}
}

namespace {

const File backup{"copy.db", Folder::Documents};

// The next start of the app on a folder, with "yes" to a long conversion.
struct NextStart : ClosedDatabase {
    explicit NextStart(const std::shared_ptr<TemporaryFolder>& folder)
        : ClosedDatabase({.seed = std::random_device()()}, folder) {
        if (setUp() == "waiting" && notices.answer) {
            notices.answer(1);
            advance(0);
        }
    }
    static std::string archer() {
        return db().first<std::string>("SELECT name FROM user ORDER BY rowid").value_or("");
    }
};

std::shared_ptr<TemporaryFolder> copyOf(const TemporaryFolder& folder) {
    const auto copy = std::make_shared<TemporaryFolder>();
    fs::copy(folder.path, copy->path, fs::copy_options::recursive);
    return copy;
}

// Looks at each folder that a kill of `act` leaves; in a short run at some of them. `meanwhile` may change
// the folder before the next start.
void killAtEachPoint(
    const TemporaryFolder& before, const std::function<void(NextStart&)>& act,
    const std::function<void(NextStart&)>& look,
    const std::function<void(const fs::path&)>& meanwhile = [](const fs::path&) {}) {
    const int step = std::getenv("KILLS") ? 1 : 10;  // the shortest start can be killed at 11
    int point = 1 + int(std::random_device()() % step);
    for (; !testing::Test::HasFailure(); point += step) {
        SCOPED_TRACE("killed at " + std::to_string(point));
        const auto folder = copyOf(before);
        const pid_t app = fork();
        if (app == 0) {
            pointsLeft = point;
            NextStart start(folder);
            act(start);
            db().close();
            _exit(0);
        }
        int status = 0;
        waitpid(app, &status, 0);
        if (WIFEXITED(status)) break;
        meanwhile(folder->path);

        NextStart next(folder);
        ASSERT_EQ(next.outcome, "open") << testing::PrintToString(next.errors);
        EXPECT_EQ(db().first<std::string>("PRAGMA integrity_check"), "ok");
        EXPECT_THAT(utilsFile::list({"", Folder::Documents}),
                    Each(AnyOf(StartsWith("archery.db"), "archeryBackup.db", "copy.db", EndsWith(".jpg"),
                               "pictures")));
        EXPECT_FALSE(utilsFile::fileExists({"archery.db.new", Folder::Documents}));
        look(next);
    }
    EXPECT_GT(point, step) << "nothing was killed";
}

void restore(NextStart& app, const File& copy = backup) {
    app.setUp({.restored = {{copy}}});
}

// The archer's own data are there, or one step back.
void expectOwn(NextStart& app) {
    if (app.archer() == "copied") restore(app, db().replaced);
    EXPECT_EQ(app.archer(), "own");
}

struct Killed : testing::Test {
    Killed() {
        NextStart app(folder);
        db().run("UPDATE user SET name = 'copied'");
        db().copyTo(backup);
        db().run("UPDATE user SET name = 'own'; CREATE TABLE later AS SELECT randomblob(100000) AS scores");
        sqlite3* copy = nullptr;
        sqlite3_open(utilsFile::path(backup).c_str(), &copy);
        const char* asOlderVersionsLeftIt =
            "PRAGMA journal_mode = DELETE; UPDATE keyvalue SET value = '1.816' WHERE \"key\" = 'dbVersion'";
        EXPECT_EQ(sqlite3_exec(copy, asOlderVersionsLeftIt, nullptr, nullptr, nullptr), SQLITE_OK);
        sqlite3_close(copy);
    }
    const std::shared_ptr<TemporaryFolder> folder = std::make_shared<TemporaryFolder>();
};

TEST_F(Killed, WhileRestoringAnOldBackupTheArcherKeepsTheScores) {
    killAtEachPoint(
        *folder, [](NextStart& app) { restore(app); }, expectOwn);
}

TEST_F(Killed, WhileRestoringAgainOrGoingBackTheArcherKeepsTheScores) {
    {
        NextStart app(folder);
        restore(app);
        ASSERT_EQ(app.archer(), "copied");
    }
    killAtEachPoint(
        *folder, [](NextStart& app) { restore(app); }, expectOwn);
    killAtEachPoint(
        *folder, [](NextStart& app) { restore(app, db().replaced); }, expectOwn);
}

// The archer puts a mailed copy into the folder in which a crash has left the journals of the file before it.
TEST_F(Killed, WhileStartingWithAMailedCopyTheArcherHasIt) {
    std::shared_ptr<TemporaryFolder> crashed;
    {
        NextStart app(folder);
        db().run("UPDATE user SET name = 'copied'");
        db().copyToSend(backup);
        db().run("UPDATE user SET name = 'own'; INSERT INTO later VALUES (randomblob(100000))");
        crashed = copyOf(*folder);
    }
    const fs::path documents = crashed->path / "documents";
    fs::copy_file(documents / "copy.db", documents / "archery.db", fs::copy_options::overwrite_existing);
    killAtEachPoint(
        *crashed, [](NextStart&) {}, [](NextStart& app) { EXPECT_EQ(app.archer(), "copied"); });
}

// The journals of the killed app would be played into the older file.
TEST_F(Killed, TheArcherCanPutAKeptCopyOfTheFolderBack) {
    const auto name = [](const char* archer) {
        db().run("UPDATE user SET name = :archer; INSERT INTO later VALUES (randomblob(100000))",
                 {{"archer", archer}});
    };
    {
        NextStart app(folder);
        name("kept");
    }
    const auto kept = copyOf(*folder);
    {
        NextStart app(folder);
        name("own");
    }
    killAtEachPoint(
        *folder,
        [&name](NextStart&) {
            for (int change = 0; change < 6; ++change) name("own");
        },
        [](NextStart& app) { EXPECT_EQ(app.archer(), "kept"); },
        [&kept](const fs::path& folder) {
            fs::copy(kept->path, folder, fs::copy_options::recursive | fs::copy_options::overwrite_existing);
        });
}

TEST(KilledUpgrade, GoesOnAtTheNextStart) {
    std::shared_ptr<TemporaryFolder> folder;
    std::vector<std::string> shots;
    {
        OldArcher archer("1.2");
        folder = archer.folder;
        shots = archer.shotsTold;
    }
    killAtEachPoint(
        *folder, [](NextStart&) {},
        [&shots](NextStart&) {
            EXPECT_EQ(db().all<std::string>(std::string("SELECT ") + OldArcher::shotFacts + R"( FROM (
            SELECT shot.*, roundUUID FROM shot JOIN "end" ON "end".uuid = endUUID
            JOIN endSet ON endSet.uuid = setUUID) ORDER BY 1)"),
                      shots);
        });
}

}  // namespace
