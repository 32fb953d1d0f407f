// Upgrades whole databases of old versions.

#include <gmock/gmock.h>
#include <sqlite3.h>

#include <span>

#include "data/migrations/layout.h"
#include "data/settings/keys.h"
#include "support/OldArcher.h"

using data::migrationChain;
using data::MigrationStep;
using std::string;
using testing::Each, testing::ElementsAre, testing::IsEmpty, testing::Not, testing::StartsWith,
    testing::UnorderedElementsAre;

namespace {

using Lines = std::vector<string>;

// Runs a query with one column and gives its values as text. Both parameters are handed to every
// query, whether or not it uses :me or :system.
Lines all(const string& sql) {
    return db().all<string>(sql,
                            {{"me", db().currentUserUUID}, {"system", databaseConstants::systemOwnerUUID}});
}

// Repeats a text rather than a char, because letters such as "é" take more than one byte in UTF-8:
// times(2, "é") is "éé". The count must not be negative, or the recursion would not reach 0.
string times(int count, const string& letter) {
    return count == 0 ? "" : letter + times(count - 1, letter);
}

// Describes each shot by the facts that OldArcher also notes down, sorted by that text. A shot
// that has lost its end or its set drops out of the joins, so the comparison with shotsTold
// notices it.
Lines shots() {
    return all(string("SELECT ") + OldArcher::shotFacts + R"( FROM (
        SELECT shot.*, roundUUID FROM shot JOIN "end" ON "end".uuid = endUUID JOIN endSet ON endSet.uuid = setUUID)
        ORDER BY 1)");
}

// A column such as `bowUUID` must refer to a row of the table `bow`. Old tables that nothing reads are left
// out.
Lines danglingReferences() {
    // Lists the columns whose name, without "UUID", is not simply the name of the table they refer
    // to. The values are put into the query after FROM, so a subquery in brackets serves as well
    // as a table.
    const std::map<string, string> otherwise{
        {"owner", "(SELECT :me AS uuid UNION SELECT :system)"},
        {"archer", "user"},
        {"set", "endSet"},
        {"currentBow", "bow"},
        {"currentQuiver", "quiver"},
        {"currentEquipConfig", "equipConfig"},
        {"defaultScoringStyle", "scoringStyle"},
        {"owningRecord", "\"end\""},
        {"record", "(SELECT uuid FROM event UNION SELECT uuid FROM location UNION SELECT uuid FROM bow)"}};
    Lines dangling;
    // GLOB heeds upper and lower case and asks for at least one character before "UUID", so the
    // column uuid itself is not taken for a reference.
    for (Query column(
             R"(SELECT tab.name, col.name FROM sqlite_master AS tab, pragma_table_info(tab.name) AS col
                         WHERE tab.type = 'table' AND col.name GLOB '?*UUID'
                           AND tab.name NOT IN ('note', 'image', 'changeLog'))");
         column.next();) {
        const auto table = column[0].as<string>(), name = column[1].as<string>();
        // Cuts off the four letters of "UUID": "sightingUUID" becomes "sighting". If neither the
        // map nor the database knows that name, the column is passed over.
        const string kind = name.substr(0, name.size() - 4);
        if (!otherwise.contains(kind) && !doesTableExist(kind)) continue;
        const string parent = otherwise.contains(kind) ? otherwise.at(kind) : quotedName(kind);
        // A reference that is NULL passes, because NOT IN yields NULL for it, and so does the text
        // 'deprecated'. What remains is reported once per column and value, as "mark.sightingUUID"
        // and the lost identifier.
        for (const string& value :
             all("SELECT DISTINCT " + name + " FROM " + quotedName(table) + " WHERE " + name +
                 " NOT IN (SELECT uuid FROM " + parent + ") AND " + name + " <> 'deprecated'"))
            dangling.push_back(table + '.' + name + ' ' + value);
    }
    return dangling;
}

// Row counts are ignored because the archer's own rows come on top of the built-in ones. Surplus
// indexes on any table and missing ones on analysis are tolerated; regex_match() compares the
// whole line, so other differences stay in the list.
Lines layoutDifferences() {
    Lines differences = differencesFromLayout(RowCounts::Ignored);
    const std::regex ofTheOpening("surplus \\w+: INDEX .*|missing analysis: INDEX .*");
    std::erase_if(differences, [&](const string& line) { return std::regex_match(line, ofTheOpening); });
    return differences;
}

// Of the 158 shots, 118 have an analysis. That is also the sum of the shots taken in the five
// rounds below: 60 + 29 + 5 + 12 + 12.
void expectScores(const OldArcher& archer) {
    EXPECT_EQ(archer.shotsTold.size(), 158u);
    EXPECT_EQ(shots(), archer.shotsTold);
    // USING compares all five columns, and a NULL equals nothing, so a pair with a missing setup
    // would not be counted. Together with the plain count that follows, it shows that every
    // analysis agrees with its shot.
    EXPECT_THAT(
        all(R"(SELECT count(*) FROM analysis JOIN shot USING (uuid, score, bowUUID, quiverUUID, equipConfigUUID))"),
        ElementsAre("118"));
    EXPECT_THAT(all("SELECT count(*) FROM analysis"), ElementsAre("118"));
    EXPECT_THAT(all(R"(SELECT count(*) FROM shot JOIN arrow ON arrow.uuid = arrowUUID
                       WHERE number = shotInEnd AND arrow.quiverUUID = shot.quiverUUID AND roundArrowUUID ISNULL)"),
                ElementsAre("60"));
    // The join asks that the arrow of the round belongs to the same round end as the shot's own
    // end. A link to a wrong station would lower the count.
    EXPECT_THAT(
        all(R"(SELECT count(DISTINCT endUUID) || ' stations, tries ' || sum(clusterShotNumber) FROM shot
                       JOIN roundArrow ON roundArrow.uuid = roundArrowUUID
                       JOIN "end" ON "end".uuid = endUUID AND "end".roundEndUUID = roundArrow.roundEndUUID)"),
        ElementsAre("14 stations, tries 10"));

    const string totals =
        "SELECT printf('%d/%d with %d/%d, %d hit', score, maxScore, shotsTaken, maxShots, hitCount)";
    // The events must add up from these rounds. The first has 315 + 159 = 474 points with 60 + 29
    // = 89 shots, the second 80 + 65 = 145 with 5 + 12 = 17, and the third is the last round
    // alone.
    const Lines ofRounds{"315/600 with 60/60, 55 hit", "159/600 with 29/60, 27 hit",
                         "80/294 with 5/14, 5 hit", "65/120 with 12/12, 11 hit", "65/120 with 12/12, 11 hit"};
    EXPECT_EQ(all(totals + " FROM endSet ORDER BY uuid"), ofRounds);
    EXPECT_EQ(all(totals + " FROM round ORDER BY updated_at, uuid DESC"),
              ofRounds);  // the order of "shot lately"
    EXPECT_THAT(all(totals + " FROM event ORDER BY date"),
                ElementsAre("474/1200 with 89/120, 82 hit", "145/414 with 17/26, 16 hit", ofRounds[4]));
}

void expectNamesAndNotes() {
    // The quotes and the SQL inside the name must come through each step as plain text. The other
    // name has 34 characters but 63 bytes in UTF-8, so a step that counted or cut bytes would
    // spoil it.
    const string cup = "Coupe d'été'); DROP TABLE \"end\"; --", wood = "Bois " + times(29, "é");
    EXPECT_THAT(all("SELECT name || ', ' || skillLevel FROM user"),
                ElementsAre("Zoë O'Brien-Ñandú, INTERMEDIATE"));
    EXPECT_THAT(
        all(R"(SELECT ifnull(event.name, '') || ' at ' || location.name
                       FROM event JOIN location ON location.uuid = locationUUID ORDER BY date)"),
        ElementsAre(cup + " at Backyard Range", " at " + wood, "G" + times(21, "弓") + " at Backyard Range"));
    // The LEFT JOIN keeps entries that refer to no record; printf() writes their missing name as
    // nothing, as in "TEXT : Blank bale". An event that exists without a name shows "?" instead,
    // which tells the two cases apart.
    EXPECT_THAT(all(R"(SELECT printf('%s %s: %s', logEntryType, name, comment) FROM logEntry LEFT JOIN (
                           SELECT uuid, ifnull(name, '?') AS name FROM event UNION SELECT uuid, name FROM location
                           UNION SELECT uuid, name FROM bow) AS subject ON subject.uuid = recordUUID)"),
                UnorderedElementsAre("EVENT " + cup + ": Vent à 3 h; l'œil \"fermé\"", "EVENT ?: Rain",
                                     "LOCATION " + wood + ": Gate code 50%",
                                     "BOW_COMMENT L'arc \"d'été\": New string", "TEXT : Blank bale",
                                     "CHANGE : Higher anchor"));
    // The location of a favorite is inside the JSON of its options, where the search for dangling
    // references does not look. This join covers it.
    EXPECT_THAT(all(R"(SELECT roundType.name || ' at ' || location.name FROM favorite
                       JOIN roundType ON roundType.uuid = roundTypeUUID
                       JOIN location ON location.uuid = options ->> 'locationUUID')"),
                ElementsAre("FITA 18 Meter at Backyard Range"));
}

void expectPictures() {
    Lines pictures;
    for (Query row(R"(SELECT media.uuid, endOfSet FROM media JOIN "end" ON "end".uuid = owningRecordUUID
                      ORDER BY "end".uuid)");
         row.next();) {
        // The files are named after the media row, so row and files must still agree after an
        // upgrade. A missing picture reads as "none" and shows up in the comparison at the end
        // instead of throwing here.
        const string name = row[0].as<string>() + ".jpg";
        EXPECT_TRUE(utilsFile::fileExists({"pictures/icon" + name, Folder::Documents}));
        pictures.push_back(
            utilsFile::readFile({"pictures/image" + name, Folder::Documents}).value_or("none") + " at end " +
            row[1].as<string>());
    }
    EXPECT_THAT(pictures, ElementsAre("640x480 at end 1", "640x480 at end 2", "300x400 at end 1"));
}

void expectEquipment() {
    // Ends in WHERE, so each use below adds its own condition. Inner joins leave out a setup whose
    // bow or quiver has no row.
    const string setups = R"(SELECT bow.name || ' with ' || quiver.name FROM equipConfig AS setup
                             JOIN bow ON bow.uuid = bowUUID JOIN quiver ON quiver.uuid = quiverUUID WHERE )";
    const string current = "L'arc \"d'été\" with Flèches 100%";
    EXPECT_THAT(
        all(setups + "NOT setup.isDeleted AND setup.uuid = (SELECT currentEquipConfigUUID FROM user)"),
        ElementsAre(current));
    EXPECT_THAT(all(setups + "setup.isDeleted"),
                UnorderedElementsAre("Sold with Broken", "L'arc \"d'été\" with Broken"));
    // Follows one mark, 4.25 at distance 18, up through its sighting to the setup. It must have
    // ended up with the current one and not with a deleted one.
    EXPECT_THAT(all(setups + R"(setup.uuid IN (
                        SELECT equipConfigUUID FROM sighting JOIN mark ON sightingUUID = sighting.uuid
                        JOIN distance ON distance.uuid = distanceUUID WHERE vPosition = 4.25 AND unitCount = 18))"),
                ElementsAre(current));
}

// Holds the checks that are the same for every old version. They compare owners with :me and not
// with a fixed identifier, so they serve both where the archer's identifier was replaced and where
// it was kept.
void expectAllOf(const OldArcher& archer) {
    EXPECT_EQ(keys::getDatabaseVersion(), currentVersion());
    expectScores(archer);
    expectNamesAndNotes();
    expectPictures();
    expectEquipment();
    EXPECT_THAT(danglingReferences(), IsEmpty());
    for (const string table :
         {"event", "round", "endSet", "end", "shot", "analysis", "logEntry", "media", "favorite", "bow",
          "quiver", "arrow", "equipConfig", "sighting", "mark", "user"})
        EXPECT_THAT(all("SELECT uuid FROM " + quotedName(table) + " WHERE ownerUUID <> :me"), IsEmpty())
            << table;
    // Apart from the one round the archer made, there must be exactly as many round types as a new
    // database is seeded with. A round inserted twice or left over from an old version would
    // change the number.
    EXPECT_THAT(all("SELECT iif(ownerUUID = :me, name, 'built in') || ' ' || count(*) FROM roundType GROUP "
                    "BY ownerUUID"),
                UnorderedElementsAre("Garage 12 1", "built in " + std::to_string(seededRows("roundType"))));
    EXPECT_THAT(all("SELECT message FROM syslog"), IsEmpty());
    EXPECT_THAT(archer.notices.said, Each(Not(StartsWith("warning"))));
    EXPECT_THAT(layoutDifferences(), IsEmpty());
}

string bytesOfTheFile() {
    return utilsFile::readFile(db().dbFile).value();
}

// The archer is a member, so each test and each version gets an old database of its own.
struct Upgrade : testing::TestWithParam<const char*> {
    OldArcher archer{GetParam()};
};

}  // namespace

INSTANTIATE_TEST_SUITE_P(From, Upgrade, testing::ValuesIn(OldArcher::versions));

TEST_P(Upgrade, KeepsAllThatTheArcherHad) {
    // With this flag in place the archer keeps the initial identifier, as the check below
    // confirms. The next test leaves it out and expects a new one.
    archer.meanwhile(
        "INSERT INTO keyvalue (uuid, \"key\", value) VALUES (@flag, 'isUserUniquified', 'true')");
    ASSERT_EQ(archer.start(), "open");
    EXPECT_EQ(db().currentUserUUID, databaseConstants::initialArcherUUID);
    expectAllOf(archer);
}

TEST_P(Upgrade, KeepsItAlsoWhereTheFirstRowsStillNeedIdentifiersOfTheirOwn) {
    ASSERT_EQ(archer.start(), "open");
    EXPECT_NE(db().currentUserUUID, databaseConstants::initialArcherUUID);
    expectAllOf(archer);
}

TEST_P(Upgrade, WaitsForAnotherProgramThatHoldsTheFile) {
    const string before = bytesOfTheFile();
    // An exclusive lock keeps others from reading as well, while with an immediate one the file
    // can still be read but not written, at least with a rollback journal. The start must give up
    // with the same message in both cases.
    for (const char* lock : {"BEGIN EXCLUSIVE", "BEGIN IMMEDIATE"}) {
        sqlite3* other = nullptr;
        sqlite3_open(utilsFile::path(db().dbFile).c_str(), &other);
        ASSERT_EQ(sqlite3_exec(other, lock, nullptr, nullptr, nullptr), SQLITE_OK);
        EXPECT_EQ(archer.start(), tr("xlDatabase_locked")) << lock;
        // Closing the connection rolls its transaction back and frees the lock. The bytes are read
        // before the lock and after this point, since on POSIX systems a process loses its locks
        // on a file when it closes any other handle to it.
        sqlite3_close(other);
        // Comparing inside EXPECT_TRUE keeps a failure from printing two whole database files.
        EXPECT_TRUE(bytesOfTheFile() == before) << lock;
    }
    ASSERT_EQ(archer.start(), "open");
    EXPECT_EQ(shots(), archer.shotsTold);
}

TEST_P(Upgrade, LeavesADamagedFileAsItIs) {
    db().open(db().dbFile, {});
    const int size = *db().first<int>("PRAGMA page_size");
    const int page = *db().first<int>("SELECT rootpage FROM sqlite_master WHERE name = 'mark'");
    db().close();
    // SQLite counts pages from 1, so page 5 of 4096 bytes begins at 4 x 4096 = 16384. The root
    // page of mark is filled with question marks; the first page with the header stays whole, so
    // the file still looks like a database.
    const string damaged = bytesOfTheFile().replace((page - 1) * size, size, size, '?');
    utilsFile::overwriteFile(db().dbFile, damaged);

    EXPECT_EQ(archer.start(), tr("xlDatabase_damaged", utilsFile::path(db().dbFile)));
    EXPECT_TRUE(bytesOfTheFile() == damaged);
}

// Each failure happens late in its step, when most of the work is done.
TEST(UpgradeThatFails, LeavesTheFileAsItWasAndWorksOnceTheCauseIsGone) {
    struct Case {
        string version, step, cause, cure;
    };
    const string noMarks = "ALTER TABLE mark RENAME TO aside", marks = "ALTER TABLE aside RENAME TO mark";
    // With this setting, renaming a table does not rewrite views and triggers elsewhere that
    // mention it, so the second renaming restores the old state. It holds for one connection and
    // is therefore given with the cause and again with the cure.
    const string legacy = "PRAGMA legacy_alter_table = ON;";
    // A step fails either because a table it needs is gone or because a name it wants is taken, as
    // by the view team. The second field is the step that the message must name, which can be a
    // part of a version, such as "1.3 Part 1".
    for (const Case& c : {
             Case{"1.2", "1.3 Part 1", noMarks, marks},
             Case{"1.4", "1.5", "ALTER TABLE change RENAME TO aside", "ALTER TABLE aside RENAME TO change"},
             Case{"1.513", "1.6 :: 1/13", "CREATE VIEW team AS SELECT 1", "DROP VIEW team"},
             Case{"1.622", "1.7", "CREATE TABLE tmp_changeLog (x)", "DROP TABLE tmp_changeLog"},
             Case{"1.711", "1.8", noMarks, marks},
             Case{"1.814", "1.816 Patch", noMarks, marks},
         }) {
        SCOPED_TRACE(c.version);
        OldArcher archer(c.version);
        archer.meanwhile(legacy + c.cause);
        // Taken after the cause was put in, so the failed upgrade must lead back to exactly this
        // state, including the work of any steps that ran before the failing one.
        const string before = bytesOfTheFile();
        EXPECT_THAT(archer.start(), StartsWith(tr("xlDatabase_migrationFailed", c.step)));
        EXPECT_TRUE(bytesOfTheFile() == before);

        archer.meanwhile(legacy + c.cure);
        ASSERT_EQ(archer.start(), "open");
        expectAllOf(archer);
    }
}

TEST(UpgradeThatIsCutOff, GoesOnAtTheNextStart) {
    const auto way = migrationChain().stepsFrom(1.4);
    for (const std::size_t done : {2, 8, 13, 15}) {  // the number of steps before the kill
        SCOPED_TRACE(done);
        OldArcher archer("1.4");
        db().open(db().dbFile, {});
        // The steps are run directly and not through start(), so the file is left between two
        // steps. The chain from 1.4 must have at least 15 steps, because first() may not ask for
        // more than there are.
        for (const MigrationStep& step : std::span(way).first(done)) step.run();
        db().close();
        ASSERT_EQ(archer.start(), "open");
        expectAllOf(archer);
    }
}
