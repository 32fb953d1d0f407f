/*
 * Opens databases of many old versions and checks which migration steps run, in which order, and
 * what the user is told meanwhile. The chain itself is the real one; just the work of its steps is
 * replaced by a note in `done`. A test can hang a function on a step through `during`, to look at
 * the state at that moment or to make the step fail. Nothing works before time is advanced or the
 * question is answered, so the tests drive both by hand.
 */
#include "data/ClosedDatabase.h"
#include "data/migrations/layout.h"
#include "data/migrations/schema.h"
#include "data/settings/keys.h"

using data::MigrationStep;
using testing::Contains, testing::ElementsAre, testing::HasSubstr, testing::Not, testing::StartsWith;

namespace {

// The real steps, but instead of working they note their names.
struct TracedChain : ClosedDatabase {
    explicit TracedChain(const std::string& version, RunOptions options = {})
        : ClosedDatabase(std::move(options)) {
        leaveAt(version);
        // Only `run` is exchanged, so the order and names of the real steps still count. The
        // functions hold `this`, so the object must stay where it was made.
        for (MigrationStep& step : chain.steps)
            for (auto& work : step.work) work.run = [this, name = std::string(work.name)] { does(name); };
    }

    void does(const std::string& name) {
        // The prefix has 11 characters: "dbMigration1800::migration1816" is noted as
        // "1800::migration1816", and a name without the prefix stays whole.
        const std::string part = name.substr(name.starts_with("dbMigration") ? 11 : 0);
        done += (done.empty() ? "" : " ") + part;
        // The name is noted first, so a step whose function throws still appears in `done`.
        if (const auto also = during.find(part); also != during.end()) also->second();
    }
    void answer(int button) {
        notices.answer(button);
        // Runs what is due now without moving the clock on.
        advance(0);
    }
    double storedVersion() {
        // The chain may have ended with the database closed, as after a full disk, so the file is
        // opened again to read its version.
        if (!db().isOpen()) db().open(db().dbFile, {});
        return keys::getDatabaseVersion();
    }

    std::string done;  // "1800::migration1816 1800::migration1820"
    std::map<std::string, std::function<void()>> during;
};

// Each way ends with the one before it in this list. They are initialised from top to bottom, so a
// longer way must stand below the shorter one that it uses.
const std::string
    from1711 = "1800::migration",
    from1622 = "1700::migration 1700::migration1711 1700::deleteUnshotPracticeShots " + from1711,
    from1513 =
        "1600::migration 1600::alterShaftTable 1600::alterEventTable 1600::alterRoundTable "
        "1600::alterSetTable 1600::alterEndTable 1600::alterArrowTable 1600::alterAnalysisTable "
        "1600::alterRoundSetTable 1600::alterRoundEndTable 1600::alterOtherTables "
        "1600::createNewArrowTable 1600::migration1618 " +
        from1622;

// Moves the clock on by one second, because `updated_at` counts whole seconds, and then changes
// the user. A different date shows that the update trigger is at work again. The user is called
// Robin afterwards.
bool isUpdateDated(PlainRun& run) {
    run.advance(1000);
    const auto before = db().first<int>("SELECT updated_at FROM user");
    db().run("UPDATE user SET name = 'Robin'");
    return db().first<int>("SELECT updated_at FROM user") != before;
}

}  // namespace

TEST(MigrationChain, EachOldVersionTakesItsOwnWayToTheCurrentOne) {
    const std::string from1512 = "1500::migration1513 " + from1513,
                      from15 = "1500::migration1512 " + from1512;
    // Each pair is a starting version and the beginning of its way. Versions can share one, as 1.7
    // and 1.71 do, or branch off: 1.814 takes 1800::migration1816Patch where 1.806 takes
    // 1800::migration1816, and both go on to 1800::migration1820.
    const std::pair<std::string, std::string> ways[] = {
        {"1.0",
         "1030::migrate 1100::dbSchemeVersion1100 1200::migration 1301::migration 1302::migration "
         "1310::migration 1400::migration 1500::migration " +
             from15},
        {"1.5", from15},
        {"1.512", from1512},
        {"1.6", "1600::migration1618 " + from1622},
        {"1.618", "1600::migration1622 " + from1622},
        {"1.7", "1700::migration1711 " + from1711},
        {"1.71", "1700::migration1711 " + from1711},
        {"1.8", "1800::migration1806"},
        {"1.806", "1800::migration1816 1800::migration1820"},
        {"1.814", "1800::migration1816Patch 1800::migration1820"},
        {"1.816", "1800::migration1820"},
    };
    for (const auto& [version, way] : ways) {
        TracedChain app(version);
        // Some of the versions stop at the question about the long conversion; button 1 lets them
        // go on.
        if (app.setUp() == "waiting") app.answer(1);
        EXPECT_EQ(app.outcome, "open") << version;
        EXPECT_THAT(app.done, StartsWith(way)) << version;  // later steps may follow
        EXPECT_EQ(app.storedVersion(), currentVersion()) << version;
    }
}

// With no step for 99 nothing is noted, and the version is kept instead of being set to the
// current one.
TEST(MigrationChain, AVersionThatNoStepKnowsOpensAsItIs) {
    TracedChain app("99");
    EXPECT_EQ(app.setUp(), "open");
    EXPECT_EQ(app.done, "");
    EXPECT_EQ(db().dbVersion, 99);
}

TEST(MigrationChain, AStepIsAnnouncedBeforeItWorksAndKnowsWhereItStarts) {
    TracedChain app("1.7");
    std::vector<std::pair<std::string, double>> seen;
    // Both steps get the same function, which notes the latest notice and the version at the time
    // of the work.
    app.during["1700::migration1711"] =
        app.during["1800::migration"] = [&] { seen.emplace_back(app.notices.said.back(), db().dbVersion); };
    app.start();
    // Starting alone does no work yet; the first step waits until time is advanced.
    EXPECT_EQ(app.done, "");
    app.advance(0);

    const auto splash = [](const char* label, const std::string& line) {
        return "splash: " + tr("xlDatabase_migration", label) + "\n" + line;
    };
    // The splash names the version a step leads to, while `dbVersion` is still the one it comes
    // from: 1.711 is announced at 1.7, then 1.8 at 1.711. So the version moves on after each step,
    // not once at the end.
    EXPECT_THAT(seen, ElementsAre(std::pair(splash("1.711", tr("xlDatabase_severalMinutes")), 1.7),
                                  std::pair(splash("1.8", tr("xlDatabase_ManyManyMinutes")), 1.711)));
}

TEST(MigrationChain, TheOldestVersionsAreConvertedBehindTheSplashToo) {
    TracedChain app("1.0");
    app.setUp();
    const std::string question = "question: " + tr("xlDatabase_1600MigrationWarning", 1);
    // Exactly one notice is not a splash, and the next check finds the question in last place, so
    // all the steps before it were announced by splashes.
    EXPECT_THAT(app.notices.said, Contains(Not(StartsWith("splash"))).Times(1));
    EXPECT_EQ(app.notices.said.back(), question);
    app.answer(1);
    EXPECT_EQ(app.outcome, "open");
}

TEST(MigrationChain, TheLongConversionAsksFirstAndNoEndsTheApp) {
    TracedChain app("1.513");
    db().open(db().dbFile, {});
    // The recursion has no end of its own; LIMIT stops it at 50000 rows. With so many analyses the
    // question is given 2, where the small database above gives 1.
    db().run(
        "DROP TABLE analysis; CREATE TABLE analysis AS WITH RECURSIVE n(uuid) AS "
        "(SELECT 1 UNION SELECT uuid + 1 FROM n LIMIT 50000) SELECT uuid FROM n");
    app.setUp();
    app.answer(2);
    // The list is complete: after button 2 the app ends without any splash.
    EXPECT_THAT(app.notices.said,
                ElementsAre("question: " + tr("xlDatabase_1600MigrationWarning", 2), "exit"));
    EXPECT_EQ(app.done, "");
    EXPECT_EQ(app.storedVersion(), 1.513);
}

TEST(MigrationChain, AnAnswerToAnEarlierOpeningDoesNothing) {
    TracedChain app("1.513");
    app.setUp();
    // A copy of the first opening's callback, since the second opening asks a question of its own.
    // Used late, it must not start the steps while that second question is still open.
    const auto late = app.notices.answer;
    app.setUp();
    late(1);
    app.advance(0);
    EXPECT_EQ(app.done, "");

    app.answer(1);
    EXPECT_THAT(app.done, StartsWith(from1513));
}

TEST(MigrationChain, AFailingStepIsUndoneAndReportedAndRunsAgainAtTheNextStart) {
    TracedChain app("1.513");
    // The table is made before the nonsense fails, so `half` would remain if the step were not
    // rolled back.
    app.during["1600::alterEndTable"] = [] { db().run("CREATE TABLE half (done); nonsense"); };
    app.setUp();
    app.answer(1);
    // 1600::alterEndTable is the sixth of the thirteen names in `from1513` that begin with 1600.
    EXPECT_THAT(app.outcome, StartsWith(tr("xlDatabase_migrationFailed", "1.6 :: 6/13")));
    EXPECT_THAT(app.outcome, HasSubstr("nonsense"));
    EXPECT_EQ(app.storedVersion(), 1.513);
    EXPECT_FALSE(doesTableExist("half"));
    EXPECT_TRUE(isUpdateDated(app));

    // `done` grows over several openings, so it is emptied to show that the second start begins
    // again with the first step.
    app.during.clear();
    app.done.clear();
    app.setUp();
    app.answer(1);
    EXPECT_THAT(app.done, StartsWith(from1513));
}

TEST(MigrationChain, AFullDiskInAStepLeavesTheFileAsItWas) {
    TracedChain app("1.711");
    const auto before = app.documents();
    app.during["1800::migration"] = [] {
        // SQLite does not go below the present size of the file, so a limit of 1 page means no
        // growth at all, and a blob of a million bytes cannot fit. The name is changed first so
        // that there is something to undo.
        db().run(R"(UPDATE user SET name = 'Robin';
                    PRAGMA max_page_count = 1;
                    CREATE TABLE more AS SELECT zeroblob(1e6))");
    };
    EXPECT_EQ(app.setUp(), tr("xlDatabase_noRoomToOpen"));
    EXPECT_FALSE(db().isOpen());
    EXPECT_EQ(app.documents(), before);

    app.during.clear();
    // The page limit belonged to the closed connection, so the new one has room again.
    EXPECT_EQ(app.setUp(), "open");
}

TEST(MigrationChain, StepsRebuildTablesWithoutTriggersOrFollowingKeys) {
    TracedChain app("1.816");
    // A trigger that fired during the step would now write 1'700'000'005, which the check below
    // would notice.
    app.advance(5000);
    app.during["1800::migration1820"] = [] {
        db().run("UPDATE bow SET name = 'Longbow'; CREATE TABLE child (uuid REFERENCES team(uuid))");
        renameTable("team", "tmp_team");
    };
    ASSERT_EQ(app.setUp(), "open");
    EXPECT_LE(db().first<int>("SELECT max(updated_at) FROM bow"), 1'700'000'000);
    // SQLite normally rewrites references when a table is renamed, which would leave `child`
    // pointing at tmp_team. In a step the reference must stay, so that it fits the rebuilt table
    // that takes the old name.
    EXPECT_EQ(db().first<std::string>("SELECT \"table\" FROM pragma_foreign_key_list('child')"), "team");
    EXPECT_TRUE(isUpdateDated(app));
}

TEST(MigrationChain, AFailedVacuumIsOnlyALineInTheSystemLog) {
    TracedChain app("1.711");
    // Declared outside the function so that the query is still open when the steps are over.
    std::optional<Query> reader;  // a vacuum fails while a query is open
    app.during["1800::migration"] = [&] { reader.emplace("SELECT uuid FROM user").next(); };
    EXPECT_EQ(app.setUp(), "open");
    EXPECT_EQ(app.storedVersion(), currentVersion());
    EXPECT_THAT(db().all<std::string>("SELECT message FROM syslog WHERE logLevel = 'WARN'"),
                Contains(StartsWith("Unable to VACUUM DATABASE")));
}
