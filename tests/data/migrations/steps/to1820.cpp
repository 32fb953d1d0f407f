/*
 * Starts a database at version 1.711, fills it with rows made for one question, upgrades it to
 * 1.82 and compares what the tables then hold. The rows go in before the upgrade because they must
 * have the old shape, such as a note or a shot that knows its bow and quiver but no setup. Several
 * tests then set the version number back and upgrade again, which shows that steps meeting
 * finished work complete it or leave it alone. Helpers and tests work on the one database behind
 * db(), so the order of the calls in a test is part of what it checks.
 */
#include "data/OldDatabase.h"
#include "data/constants/databaseConstants.h"
#include "data/constants/roundConstants.h"
#include "data/sync/XLogicChangeLog.h"

using namespace databaseConstants;
using std::string;
using testing::ElementsAre;

namespace {

// An identifier of equal digits, so that a setup reads "11111111-1111-1111-AAAA-AAAAAAAAAAAA".
string id(char digit) {
    // The groups have 8, 4, 4, 4 and 12 places, 36 characters with the dashes. Other helpers count
    // on these positions: character 18 ends the third group and character 20 begins the fourth.
    string text = "########-####-####-####-############";
    std::ranges::replace(text, '#', digit);
    return text;
}

struct Version1800 : testing::Test, OldDatabase {
    Version1800() : OldDatabase(1.711) {}

    void upgrade() { upTo(1.82); }
    // Only the version number goes back. Tables and rows stay as the earlier upgrade left them, so
    // the steps run against a layout that is already new.
    void upgradeAgainFrom(double version) {
        db().dbVersion = version;
        upgrade();
    }

    // A blank leaves the column out of the row altogether. The values are taken by copy, so a
    // caller can pass the same constant for several rows.
    static void addPair(std::string_view table, char bow, char quiver, Json values = Json::object()) {
        if (bow != ' ') values["bowUUID"] = id(bow);
        if (quiver != ' ') values["quiverUUID"] = id(quiver);
        add(table, values);
    }
    static std::vector<string> linksOf(const string& table) {  // "1A": the digits of the bow and the quiver
        // A setup's identifier has the bow's digits up to character 18, a dash at 19 and the
        // quiver's digits from 20 on: "11111111-1111-1111-AAAA-..." gives "1A". A row without a
        // setup gives "NULL", since joining text to NULL is NULL in SQL. Ordering by rowid lists
        // the rows as they were added.
        return rows("SELECT substr(equipConfigUUID, 18, 1) || substr(equipConfigUUID, 20, 1) FROM " + table +
                    " ORDER BY rowid");
    }
    // Gives one line for each set of the round, in the order of insertion, with the columns parted
    // by "|". The joins are inner ones, so a set whose distance or face has no row is absent and
    // makes the list too short.
    static std::vector<string> setsOf(const Uuid& round) {
        return rows(
            R"(SELECT roundType.langKey, roundSet.langKey, unitCount, printname, shotsPerEnd, endsInSet
                       FROM roundType JOIN roundSet ON roundTypeUUID = roundType.uuid
                       JOIN distance ON distance.uuid = distanceUUID JOIN face ON face.uuid = faceUUID
                       WHERE roundType.uuid = :round ORDER BY roundSet.rowid)",
            {{"round", round}});
    }
};

}  // namespace

// Entries already in the journal must keep their values in the new column order, and notes must
// become entries. The first row shows the layout change: the second 'robin', the archer, is gone,
// while a NULL stands in the new place for a record and another one after the comment.
TEST_F(Version1800, TheJournalKeepsItsEntriesAndTakesInTheNotes) {
    // clang-format off
    db().run(R"(
        INSERT INTO logEntry (uuid, ownerUUID, archerUUID, logEntryTypeEnum, subType, date, comment, intValue,
                              floatValue, serverUpdateSeconds, created_at, updated_at) VALUES
            ('shots', 'robin', 'robin', 'SHOTS',       'BLANK', 1, 'Tôt', 36,   1.5,  2,    3, 4),
            ('old',   'robin', 'robin', 'TRAININGLOG', NULL,    5, NULL,  NULL, NULL, NULL, 6, 7);
        INSERT INTO note (uuid, ownerUUID, noteTypeUUID, noteTypeEnum, uuidOfTable, noteText, created_at) VALUES
            (:a, 'robin', '', 'BOW',      'bow',     'New string', 11),
            (:b, 'robin', '', 'EVENT',    'event',   'It''s wet',  NULL),
            (:c, 'robin', '', 'LOCATION', 'invalid', NULL,         13),
            (:d, 'robin', '', 'invalid',  'invalid', 'Of what?',   14))",
        {{"a", id('A')}, {"b", id('B')}, {"c", id('C')}, {"d", id('D')}});
    // clang-format on
    changeLog().enableStoreToLog();
    // The log is switched on after the rows went in by hand and before the upgrade, so that it can
    // show which entries the upgrade itself adds.
    upgrade();

    // The length parts the two hand-made entries, with names like 'shots', from the notes, whose
    // identifiers have 36 characters.
    EXPECT_THAT(rows("SELECT * FROM logEntry WHERE length(uuid) < 36 ORDER BY rowid"),
                ElementsAre("shots|robin|SHOTS|NULL|BLANK|1|Tôt|NULL|36|1.5|2|3|4",
                            "old|robin|TEXT|NULL|NULL|5|NULL|NULL|NULL|NULL|NULL|6|7"));
    // An entry takes over the identifier of its note, which is why the two tables can be joined on
    // it. BOW turns into BOW_COMMENT and the unknown type into TEXT, created_at becomes the date,
    // and 'invalid' is dropped as a record.
    EXPECT_THAT(rows(R"(SELECT entry.ownerUUID, logEntryType, recordUUID, date, comment
                        FROM note JOIN logEntry AS entry USING (uuid) ORDER BY entry.rowid)"),
                ElementsAre("robin|BOW_COMMENT|bow|11|New string", "robin|EVENT|event|1700000000|It's wet",
                            "robin|LOCATION|NULL|13|NULL", "robin|TEXT|NULL|14|Of what?"));
    // Just the four notes count as inserted. The two older entries were carried over and must not
    // be logged as new.
    EXPECT_THAT(rows("SELECT recordUUID FROM changeLog WHERE tablename = 'logEntry' AND action = 'insert'"),
                ElementsAre(id('A'), id('B'), id('C'), id('D')));
}

// A training note is skipped if its owner already has an entry with the same text, and two missing
// texts count as the same. Of the four notes, robin's "Copied" and his empty one are skipped,
// while "Later" and marian's "Copied" are added: 2 entries and 2 notes make 4.
TEST_F(Version1800, ATrainingNoteStandsInTheJournalOnce) {
    for (const Json& text : {Json("Copied"), Json()})
        add("logEntry", {{"ownerUUID", "robin"}, {"logEntryTypeEnum", "TEXT"}, {"comment", text}});
    for (const auto& [owner, text] : std::vector<std::pair<string, Json>>{
             {"robin", "Copied"}, {"robin", nullptr}, {"robin", "Later"}, {"marian", "Copied"}})
        add("note", {{"ownerUUID", owner}, {"noteTypeEnum", "TRAININGLOG"}, {"noteText", text}});
    upgrade();
    EXPECT_THAT(
        rows("SELECT ownerUUID, logEntryType, comment FROM logEntry ORDER BY rowid"),
        ElementsAre("robin|TEXT|Copied", "robin|TEXT|NULL", "robin|TEXT|Later", "marian|TEXT|Copied"));
}

// A setup is marked deleted if its bow or quiver is deleted or, like quiver F, has no row. Bow 9
// has no row either, and its shot and analysis get no setup at all.
TEST_F(Version1800, EachPairThatWasScoredSightedOrChosenBecomesOneSetup) {
    add("bow", {{"uuid", id('1')}, {"isDeleted", nullptr}});
    add("bow", {{"uuid", id('2')}, {"isDeleted", 1}});
    add("quiver", {{"uuid", id('A')}, {"isDeleted", nullptr}});
    add("quiver", {{"uuid", id('B')}, {"isDeleted", 0}});
    add("quiver", {{"uuid", id('C')}, {"isDeleted", 1}});
    const Json scored{{"score", 0}}, marians{{"ownerUUID", "marian"}};
    for (const char bow : {'1', '2', '9'}) {  // the last one does not exist
        addPair("shot", bow, 'A', scored);
        addPair("analysis", bow, 'A');
    }
    // These shots have no score and make no setup. The one with 1A is linked because a scored shot
    // has made that pair; the one with 1B stays NULL, although the user's choice leads to such a
    // setup.
    for (const char quiver : {'A', 'B', ' '}) addPair("shot", '1', quiver);
    // Quiver C comes twice to show that equal pairs share one setup. The pair 1A is already known
    // from the shots, and its setup belongs to the user and not to marian.
    for (const char quiver : {'A', 'C', 'C', 'F', ' '}) addPair("sighting", '1', quiver, marians);
    db().run("UPDATE user SET uuid = :robin, currentBowUUID = :bow, currentQuiverUUID = :quiver",
             {{"robin", id('7')}, {"bow", id('1')}, {"quiver", id('B')}});
    add("report", {{"serverCounts", "{}"}, {"serverConstraintSpace", "{}"}, {"serverGraphData", "{}"}});
    upgrade();

    EXPECT_THAT(rows(R"(SELECT uuid, substr(bowUUID, 1, 1), substr(quiverUUID, 1, 1), substr(ownerUUID, 1, 6),
                               isDeleted FROM equipConfig ORDER BY uuid)"),
                ElementsAre("11111111-1111-1111-AAAA-AAAAAAAAAAAA|1|A|777777|0",
                            "11111111-1111-1111-BBBB-BBBBBBBBBBBB|1|B|777777|0",
                            "11111111-1111-1111-CCCC-CCCCCCCCCCCC|1|C|marian|1",
                            "11111111-1111-1111-FFFF-FFFFFFFFFFFF|1|F|marian|1",
                            "22222222-2222-2222-AAAA-AAAAAAAAAAAA|2|A|777777|1"));
    EXPECT_THAT(linksOf("shot"), ElementsAre("1A", "2A", "NULL", "1A", "NULL", "NULL"));
    EXPECT_THAT(linksOf("analysis"), ElementsAre("1A", "2A", "NULL"));
    EXPECT_THAT(linksOf("sighting"), ElementsAre("1A", "1C", "1C", "1F", "NULL"));
    EXPECT_THAT(rows("SELECT currentEquipConfigUUID FROM user"),
                ElementsAre("11111111-1111-1111-BBBB-BBBBBBBBBBBB"));
    EXPECT_THAT(rows("SELECT serverCounts, serverConstraintSpace, serverGraphData FROM report"),
                ElementsAre("NULL|NULL|NULL"));
}

// The coach has both a bow and a quiver, the archer only a bow; neither may end up with a setup.
// Each pass makes its own database, which goes at the end of the pass.
TEST(Version1800Setups, NeitherACoachNorAnArcherWithoutAQuiverHasACurrentOne) {
    for (const auto& [edition, quiver] :
         {std::pair{Edition::Coach, SqlValue("quiver")}, {Edition::Archer, SqlValue()}}) {
        OldDatabase old(1.711, {.edition = edition});
        db().run("UPDATE user SET currentBowUUID = 'bow', currentQuiverUUID = :quiver", {{"quiver", quiver}});
        old.upTo(1.82);
        EXPECT_THAT(old.rows("SELECT currentEquipConfigUUID FROM user"), ElementsAre("NULL"));
        EXPECT_EQ(old.count("equipConfig"), 0);
    }
}

// The last four fields are distance, face, shots per end and ends in the set. The practice round
// thus has 6 x 6 = 36 arrows, and the double 720 has two sets of 6 x 12 = 72.
TEST_F(Version1800, AddsAndMendsBuiltInRounds) {
    upgrade();
    EXPECT_THAT(
        setsOf(roundTypeUUID_practice36At50M),
        ElementsAre(
            "db_rountType_practice36_50Meters|db_rountSet_practice36_50Meters|50|FITA Full 80cm|6|6"));
    EXPECT_THAT(setsOf(roundTypeUUID_DAIR),
                ElementsAre("db_rountType_DAIR|db_rountSet_DAIR|20|DAIR Large|3|10"));
    EXPECT_THAT(setsOf(roundTypeUUID_double720At70M122CM),
                ElementsAre("db_rountType_double720_70Meters122CM|db_rountSet1_double720_70Meters122CM|70|"
                            "FITA Full 122cm|6|12",
                            "db_rountType_double720_70Meters122CM|db_rountSet2_double720_70Meters122CM|70|"
                            "FITA Full 122cm|6|12"));
    using testing::EndsWith, testing::HasSubstr;
    EXPECT_THAT(setsOf(roundTypeUUID_CANADIAN900),
                ElementsAre(EndsWith("|55|FITA Full 122cm|5|6"), EndsWith("|45|FITA Full 122cm|5|6"),
                            EndsWith("|35|FITA Full 122cm|3|10")));
    const auto longMetricIII =
        db().first<Uuid>("SELECT uuid FROM roundType WHERE name LIKE '%Long Metric III'");
    EXPECT_THAT(setsOf(longMetricIII.value()), ElementsAre(HasSubstr("|50|"), HasSubstr("|40|")));
}

// The numbers are exact, so a step that adds or removes built-in rows needs a new number here. Too
// many rows can also mean that a step inserted something twice.
TEST_F(Version1800, HoldsAllBuiltInRows) {
    upgrade();
    // clang-format off
    const std::pair<const char*, int> counts[] = {
        {"roundType", 252}, {"roundSet", 523}, {"roundEnd", 1144}, {"roundArrow", 566}, {"roundCategory", 27},
        {"face", 90}, {"faceGroup", 17}, {"scoringStyle", 23}, {"faceGroupToScoreStyle", 28}, {"equipConfig", 1}};
    // clang-format on
    for (const auto& [table, rows] : counts) EXPECT_EQ(count(table), rows) << table;
}

// A mark needs its sighting and a favorite its round type, so the favorite without a round goes as
// well. In the change log the entry about analysis is dropped and the one about shot is kept.
TEST_F(Version1800, RowsThatPointToNothingGo) {
    add("sighting", {{"uuid", "there"}});
    for (const char* sighting : {"there", "gone"}) add("mark", {{"sightingUUID", sighting}});
    add("favorite", {{"name", "there"}, {"roundTypeUUID", defaultRoundUUID.text()}});
    add("favorite", {{"name", "gone"}});
    for (const char* table : {"analysis", "shot"}) add("changeLog", {{"tablename", table}});
    upgrade();
    EXPECT_THAT(rows("SELECT sightingUUID FROM mark"), ElementsAre("there"));
    EXPECT_THAT(rows("SELECT name FROM favorite"), ElementsAre("there"));
    EXPECT_THAT(rows("SELECT tablename FROM changeLog"), ElementsAre("shot"));
}

// The first upgrade makes setup 1A. Of the sightings added afterwards, one finds 1A and two share
// a new 1B, hence one more setup. The last has a setup but no bow, and keeps its link "55" without
// a row being made for it.
TEST_F(Version1800, TheSightingsOfVersion18FindOrMakeTheirSetups) {
    addPair("sighting", '1', 'A');
    upgrade();
    for (const char quiver : {'A', 'B', 'B'}) addPair("sighting", '1', quiver);
    addPair("sighting", ' ', 'A', {{"equipConfigUUID", id('5')}});
    const int setups = count("equipConfig");
    upgradeAgainFrom(1.8);
    EXPECT_THAT(linksOf("sighting"), ElementsAre("1A", "1A", "1B", "1B", "55"));
    EXPECT_EQ(count("equipConfig"), setups + 1);
}

TEST_F(Version1800, TheDouble720sOfVersions1806And1814AreCompleted) {
    upgrade();
    // Gives a line for each set, ordered by identifier, so that a round put back later, with a
    // higher rowid, still compares equal.
    const auto doubles = [] {
        return rows(R"(SELECT roundType.name, roundType.langKey, roundSet.uuid, roundSet.langKey, distanceUUID
                       FROM roundType JOIN roundSet ON roundTypeUUID = roundType.uuid
                       WHERE roundType.name LIKE 'WA Double 720 @%' ORDER BY roundSet.uuid)");
    };
    const auto remove = [](const Uuid& round) {
        db().run(
            "DELETE FROM roundType WHERE uuid = :round; DELETE FROM roundSet WHERE roundTypeUUID = :round",
            {{"round", round}});
    };
    const auto complete = doubles();
    // Without this check, empty lists would compare equal further down and prove nothing.
    ASSERT_EQ(complete.size(), 14);

    remove(roundTypeUUID_double720At60M122CM);
    upgradeAgainFrom(1.806);
    EXPECT_EQ(doubles(), complete);

    // From 1.814 a step has two things to mend: one round is missing, and the others have outdated
    // language keys. Both must come out as in the complete list.
    remove(roundTypeUUID_double720At30M80CM);
    db().run(R"(UPDATE roundType SET langKey = 'old' WHERE name LIKE 'WA Double 720 @%';
                UPDATE roundSet SET langKey = 'old' WHERE name LIKE 'WA Double 720 @%')");
    upgradeAgainFrom(1.814);
    EXPECT_EQ(doubles(), complete);
}

// The note and the sighting give the first run something to convert. The report is added after it:
// its "{}" must outlast the later runs, although a first upgrade clears such a value. Each pass
// begins with the file that the pass before left.
TEST_F(Version1800, ASecondRunChangesNothing) {
    add("note", {{"noteTypeEnum", "BOW"}});
    addPair("sighting", '1', 'A');
    upgrade();
    add("report", {{"serverCounts", "{}"}});
    const auto once = wholeFile();
    for (const double version : {1.711, 1.8, 1.806, 1.814, 1.816}) {
        upgradeAgainFrom(version);
        EXPECT_EQ(wholeFile(), once) << version;
    }
}
