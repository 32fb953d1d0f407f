/*
 * Checks that a saved arrow stays whole when the process is killed or when the disk or database
 * file fails. The tests store arrows with scoreAnArrow, collect the uuids of those whose commit
 * returned, and pass them to expectWhole, which compares the shots, the total and the change log
 * of the open database. For the kills, a ScoringProcess does the scoring in a forked child and
 * sends each uuid through a pipe. The other tests provoke failures inside loop().attempt, which
 * gives false for an arrow that was not saved, and then look at the notices shown.
 */
#include <gmock/gmock.h>
#include <sqlite3.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <random>
#include <thread>

#include "base/text/numbers.h"
#include "base/tr.h"
#include "data/sync/XLogicChangeLog.h"
#include "support/DatabaseRun.h"
#include "support/ScoredShot.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// A record of endSet with just the columns needed here. Its score is the running total that has to
// agree with the sum of the shots.
class Totals final : public XLogicSyncable {
public:
    const char* table() const override { return "endSet"; }

    Uuid roundUUID = db().currentUserUUID;
    std::string entryType = "TARGET";
    int setInRound = 1, score = 0;

protected:
    void columns(Columns& column) override {
        column("roundUUID", roundUUID, Once);
        column("entryType", entryType, Once);
        column("setInRound", setInRound, Once);
        column("score", score);
    }
};

// Stores what the app stores for an arrow: the shot, a total, and an entry in the change log for each.
Uuid scoreAnArrow() {
    Transaction transaction;
    ScoredShot shot;
    shot.save();
    // The first arrow in a new database finds no total and creates one. Later arrows add to that
    // same row, so expectWhole can count on a single endSet record.
    const auto known = load<Totals>("1", {}, Sharing::Shared);
    const auto totals = known.empty() ? create<Totals>() : known.front();
    totals->score += *shot.score;
    totals->save();
    // The shot and the total are saved in one transaction, so a failure between the two saves
    // leaves neither. The uuid is returned only after the commit, which is why a caller may treat
    // it as proof that the arrow is stored.
    transaction.commit();
    return shot.uuid;
}

// `more`: how many arrows may have been saved but not reported before the kill.
void expectWhole(const std::vector<Uuid>& reported, int more) {
    // Without shots there is no endSet row and sum(score) is NULL. Both become 0 here and so
    // agree.
    const auto number = [](const char* sql) { return db().first<int>(sql).value_or(0); };
    EXPECT_EQ(db().first<std::string>("PRAGMA integrity_check"), "ok");

    const std::vector<Uuid> shots = db().all<Uuid>("SELECT uuid FROM shot ORDER BY uuid");
    // The binary search needs the order of the query to be the order in which Uuid compares.
    const auto isLost = [&](const Uuid& shot) { return !std::ranges::binary_search(shots, shot); };
    EXPECT_EQ(std::ranges::count_if(reported, isLost), 0);
    EXPECT_LE(shots.size(), reported.size() + more);

    // Comparing the sorted lists finds a missing entry, a surplus one and a duplicate alike.
    EXPECT_TRUE(db().all<Uuid>("SELECT recordUUID FROM changeLog WHERE tablename='shot' ORDER BY 1") ==
                shots);
    EXPECT_EQ(number("SELECT score FROM endSet"), number("SELECT sum(score) FROM shot"));
    // Each shot has its own entry, while all changes of the total share one. Three shots give 3 +
    // 1 = 4 pending records, and an empty database gives 0 + 0.
    EXPECT_EQ(changeLog().getPendingRecordCount(), int(shots.size()) + !shots.empty());
}

// The app in another process: starts, scores arrows until it is killed, and reports each one that was saved.
class ScoringProcess {
public:
    ScoringProcess(const std::shared_ptr<TemporaryFolder>& folder, unsigned seed) {
        int ends[2];
        if (pipe(ends) != 0 || (process_ = fork()) < 0) throw Error("no second process");
        // The child closes the reading end and the parent the writing end. If the parent kept its
        // writing end open, hear would wait forever once the child is dead.
        close(ends[process_ == 0 ? 0 : 1]);
        // score never returns, so only the parent goes on to the next line.
        if (process_ == 0) score(folder, seed, ends[1]);
        reports_ = ends[0];
    }

    bool hear(std::vector<Uuid>& reported) const {  // waits for the next report; false: there are no more
        Uuid shot;
        // A report is the raw bytes of one Uuid, which both processes lay out alike. At the end of
        // the pipe read gives 0, which counts as no more reports.
        if (read(reports_, &shot, sizeof shot) != sizeof shot) return false;
        reported.push_back(shot);
        return true;
    }

    // Reports already in the pipe outlive the process that wrote them, so they are read to the end
    // before the pipe is closed. Otherwise arrows that had been reported would count as
    // unreported.
    void kill(std::vector<Uuid>& reported) const {
        ::kill(process_, SIGKILL);
        int status = 0;
        // Waiting makes sure the process is gone, with its locks on the file, before the caller
        // opens the same database.
        waitpid(process_, &status, 0);
        EXPECT_TRUE(WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL) << "it had ended by itself";
        while (hear(reported)) continue;
        close(reports_);
    }

private:
    [[noreturn]] static void score(const std::shared_ptr<TemporaryFolder>& folder, unsigned seed,
                                   int reports) {
        try {
            const DatabaseRun run({.seed = seed}, folder);
            changeLog().enableStoreToLog();
            // An arrow is reported after its commit, so a kill between the two leaves at most one
            // that is saved but unreported.
            for (Uuid shot = scoreAnArrow(); write(reports, &shot, sizeof shot) > 0;) shot = scoreAnArrow();
        } catch (const std::exception& failure) {
            std::cerr << failure.what() << '\n';
        }
        // Ends the child without the exit handlers and static destructors it inherited, and keeps
        // it from returning into the test runner. The parent sees an exit that was no signal, and
        // kill fails the test.
        _exit(1);
    }

    pid_t process_ = 0;
    int reports_ = -1;
};

// KILLS=500 ./test -R Killed
TEST(NeverLoseAnArrow, WhenKilled) {
    const char* wanted = std::getenv("KILLS");
    const auto kills = wholeIn(wanted ? wanted : "20").value();
    std::mt19937 random(std::random_device{}());

    std::shared_ptr<TemporaryFolder> folder;
    std::vector<Uuid> reported;
    for (int kill = 0; kill < kills && !HasFailure(); ++kill) {
        // Every fifth kill happens at a first start, which prepares the new database, the others while
        // scoring.
        const int start = kill % 5;
        if (start == 0) {
            folder = std::make_shared<TemporaryFolder>();
            reported.clear();
        }
        const ScoringProcess process(folder, random());
        // At a first start nothing is awaited, so the kill can fall into the preparation of the
        // database. Otherwise one report shows that scoring is under way.
        EXPECT_TRUE(start == 0 || process.hear(reported));
        std::this_thread::sleep_for(std::chrono::microseconds(random() % 40'000));
        process.kill(reported);

        // This run ends with each pass of the loop, so no database is open in the parent when the
        // next child is forked. An SQLite connection must not be carried across a fork.
        const DatabaseRun nextStart({.seed = random()}, folder);
        SCOPED_TRACE("kill " + std::to_string(kill + 1));
        // Unreported arrows stay in the folder until it is replaced. When kill is 7, start is 2:
        // the kills 5, 6 and 7 have hit this folder and may have left one arrow each, so 3 are
        // allowed.
        expectWhole(reported, start + 1);
    }
}

TEST(NeverLoseAnArrow, WhenTheDiskIsFull) {
    DatabaseRun run;
    changeLog().enableStoreToLog();
    std::vector<Uuid> reported;
    // push_back runs only if scoreAnArrow returns, so a failed arrow never gets into the list.
    const auto tryAnArrow = [&] { return loop().attempt([&] { reported.push_back(scoreAnArrow()); }); };

    // Each time another table or index needs the first page that is missing.
    for (int times = 0; times < 20; ++times) {
        run.notices.said.clear();
        db().run("PRAGMA max_page_count = 1");  // allows no more pages than there are
        // Arrows still fit into the free space of existing pages, so several may succeed before
        // one fails. The bound keeps the loop from running on if the limit has no effect.
        for (int arrows = 0; tryAnArrow(); ++arrows) ASSERT_LT(arrows, 10'000);
        EXPECT_THAT(run.notices.said, ElementsAre("info: " + tr("xlDatabase_diskFull")));
        expectWhole(reported, 0);

        db().run("PRAGMA max_page_count = 1000000");
        // With the limit lifted, the arrow that just failed for want of a page can be stored. The
        // file grows, and the next pass gets stuck at another place.
        EXPECT_TRUE(tryAnArrow());
    }
    expectWhole(reported, 0);
    EXPECT_THAT(run.errors, IsEmpty());
}

TEST(NeverLoseAnArrow, WhenAnotherProgramIsWriting) {
    DatabaseRun run;
    changeLog().enableStoreToLog();
    sqlite3* other = nullptr;
    sqlite3_open(utilsFile::path(db().dbFile).c_str(), &other);
    // BEGIN IMMEDIATE takes the write lock at once, without changing anything.
    ASSERT_EQ(sqlite3_exec(other, "BEGIN IMMEDIATE", nullptr, nullptr, nullptr), SQLITE_OK);
    EXPECT_FALSE(loop().attempt(scoreAnArrow));
    EXPECT_THAT(run.notices.said, ElementsAre("info: " + tr("xlDatabase_lockedMeanwhile")));

    const std::jthread soonDone([other] {
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        // Closing the connection rolls its transaction back and frees the lock about 20 ms later,
        // so the transaction below has to wait for it instead of giving up.
        sqlite3_close(other);
    });
    Transaction transaction;
    expectWhole({}, 0);  // reads first: SQLite does not wait if a transaction has begun by reading
    const Uuid shot = scoreAnArrow();
    transaction.commit();
    expectWhole({shot}, 0);
    EXPECT_THAT(run.errors, IsEmpty());
}

TEST(NeverLoseAnArrow, WhenTheDiskFails) {
    DatabaseRun run;
    changeLog().enableStoreToLog();
    const Uuid first = scoreAnArrow();
    rlimit usual{};
    getrlimit(RLIMIT_FSIZE, &usual);
    const rlimit nothing{0, usual.rlim_max};
    // A write beyond the limit raises SIGXFSZ, which would end the process. While it is ignored,
    // the write fails with an error that SQLite can report.
    const auto handler = std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &nothing);
    const bool isSaved = loop().attempt(scoreAnArrow);
    // The usual limit returns before the expectations, because output of the test that goes to a
    // file would fail under it too.
    setrlimit(RLIMIT_FSIZE, &usual);
    std::signal(SIGXFSZ, handler);

    EXPECT_FALSE(isSaved);
    EXPECT_THAT(run.notices.said, ElementsAre("info: " + tr("xlDatabase_diskFailed")));
    expectWhole({first, scoreAnArrow()}, 0);
    EXPECT_THAT(run.errors, IsEmpty());
}

TEST(NeverLoseAnArrow, WhenAnotherFolderTakesThePlaceOfItsOwn) {
    namespace fs = std::filesystem;
    for (const bool isLink : {false, true}) {
        SCOPED_TRACE(isLink ? "a link leads to it" : "it is renamed");
        DatabaseRun run;
        const fs::path folder = fs::path(utilsFile::path(db().dbFile)).parent_path(),
                       old = folder.string() + "Old";
        std::string outcome;
        const auto open = [&outcome] {
            db().setupDB(
                [&](bool success, const std::string& reason) { outcome = success ? "open" : reason; });
        };
        if (isLink) {
            db().close();
            fs::rename(folder, old);
            fs::create_directory_symlink(old, folder);
            open();
        }
        changeLog().enableStoreToLog();
        const Uuid first = scoreAnArrow();
        db().copyTo({"copy.db", Folder::Documents});
        // Removing a link leaves the folder it leads to alone, so in both cases the open database
        // file is now in the old folder.
        isLink ? void(fs::remove(folder)) : fs::rename(folder, old);
        fs::create_directory(folder);
        // The new folder gets a sound database under the expected name. An arrow written to the
        // file that is still open would be missing from the one found at the next start.
        fs::copy_file(old / "copy.db", folder / "archery.db");

        EXPECT_FALSE(loop().attempt(scoreAnArrow));
        EXPECT_FALSE(loop().attempt([] { db().run("DELETE FROM shot"); }));
        const std::string sentence = "info: " + tr("xlDatabase_movedMeanwhile");
        EXPECT_THAT(run.notices.said, ElementsAre(sentence, sentence));

        open();
        ASSERT_EQ(outcome, "open");
        // The copy was made after the first arrow, so it holds that arrow with its total and log
        // entries.
        expectWhole({first, scoreAnArrow()}, 0);
        EXPECT_THAT(run.errors, IsEmpty());
    }
}

TEST(NeverLoseAnArrow, ADamagedFileIsNotWrittenOnUntilItIsMended) {
    DatabaseRun run;
    changeLog().enableStoreToLog();
    const Uuid first = scoreAnArrow();
    const int pageSize = *db().first<int>("PRAGMA page_size"),
              page = *db().first<int>("SELECT rootpage FROM sqlite_master WHERE name='endSet'");
    const auto reopen = [] {
        std::string outcome;
        db().setupDB([&](bool success, const std::string& reason) { outcome = success ? "open" : reason; });
        return outcome;
    };
    db().close();
    const std::string sound = utilsFile::readFile(db().dbFile).value();
    // Pages are numbered from 1. With pages of 4096 bytes, page 5 would start at byte 4 * 4096 =
    // 16384. Filled with zeros, the root page of endSet is no valid page any more.
    utilsFile::overwriteFile(db().dbFile,
                             std::string(sound).replace((page - 1) * pageSize, pageSize, pageSize, 0));
    // Opening succeeds because the damage shows only when endSet is used.
    ASSERT_EQ(reopen(), "open");

    EXPECT_FALSE(loop().attempt(scoreAnArrow));
    // Once damage was met, saving is refused for sound tables too, while reading still works.
    EXPECT_FALSE(loop().attempt([] { ScoredShot().save(); })) << "its table is sound";
    const std::string sentence = "info: " + tr("xlDatabase_damagedMeanwhile");
    EXPECT_THAT(run.notices.said, ElementsAre(sentence, sentence));
    EXPECT_THAT(db().all<Uuid>("SELECT uuid FROM shot"), ElementsAre(first));
    EXPECT_EQ(reopen(), tr("xlDatabase_damaged", utilsFile::path(db().dbFile)));

    db().close();
    utilsFile::overwriteFile(db().dbFile, sound);
    ASSERT_EQ(reopen(), "open");
    expectWhole({first, scoreAnArrow()}, 0);
    EXPECT_THAT(run.errors, IsEmpty());
}

}  // namespace
