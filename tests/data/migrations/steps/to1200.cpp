/*
 * Takes databases of the first versions through the steps to 1.03, 1.1 and 1.2 and checks the rows
 * that these add or change. Whole contents are compared before and after to show that a step can
 * run again, restores what is missing and leaves nothing behind when it fails. Other tests look at
 * single rounds, or at rows an archer has added or changed, which the steps must tell apart from
 * the built-in ones.
 */
#include "base/Error.h"
#include "data/OldDatabase.h"
#include "data/constants/databaseConstants.h"
#include "data/migrations/steps.h"
#include "data/settings/keys.h"

using namespace databaseConstants;
using testing::ElementsAre, testing::HasSubstr, testing::ThrowsMessage;

namespace {

using Texts = std::vector<std::string>;

// All rows of all tables, without their dates and row numbers.
std::map<std::string, Texts> contents() {
    // A row that was deleted and restored has a new date and row number, so these would differ
    // even where the content is the same.
    std::map<std::string, Texts> tables;
    for (const std::string& table : OldDatabase::rows(
             "SELECT name FROM sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite%'")) {
        // Gives a single row with the quoted names, such as "uuid","name", ready to be put into a
        // SELECT.
        const Texts columns =
            OldDatabase::rows(R"(SELECT group_concat('"' || name || '"') FROM pragma_table_info(:table)
                                 WHERE name NOT IN ('rowid', 'created_at', 'updated_at'))",
                              {{"table", table}});
        tables[table] = OldDatabase::rows("SELECT " + columns.front() + " FROM " + quotedName(table));
        // Restored rows come back at another place, so the order is made independent of it.
        std::ranges::sort(tables[table]);
    }
    return tables;
}

// Takes the first 13 characters of a set's identifier and appends the rest, which these sets have
// in common. The ends come in the order in which they were inserted. One whose distance or face
// does not exist is dropped by the joins and so missing from the result.
Texts stationsOf(std::string_view set) {
    return OldDatabase::rows(R"(
        SELECT substr(roundEnd.uuid, 1, 13), name, unitCount, size FROM roundEnd
        JOIN distance ON distance.uuid = distanceUUID JOIN face ON face.uuid = faceUUID
        WHERE roundSetUUID = :set || '-8BD4-B1B6-B62A68750E2C' ORDER BY roundEnd.rowid)",
                             {{"set", set}});
}

// The identifier keeps the first name, so the row can still be found after a step has renamed it.
void addOwnRoundType(std::string_view name) {
    db().run(
        "INSERT INTO roundType (uuid, name, roundCategoryUUID, faceGroupUUID) VALUES ('own ' || :name, "
        ":name, :custom, :fita)",
        {{"name", name}, {"custom", roundCategoryCustomTarget}, {"fita", faceGroupFitaUUID}});
}

}  // namespace

TEST(EarlySteps, AddTheirBuiltInRows) {
    struct Case {
        std::string table;
        std::vector<int> added;  // by 1.03, 1.1 and 1.2
    };
    const Case cases[] = {{"scoringStyle", {1, 1, 1}},   {"faceGroupToScoreStyle", {1, 1, 1}},
                          {"faceGroup", {0, 0, 1}},      {"face", {0, 0, 14}},
                          {"roundCategory", {0, 10, 0}}, {"distance", {0, 9, 0}},
                          {"noteType", {0, 1, 0}},       {"roundType", {0, 15, 0}},
                          {"roundSet", {0, 24, 0}},      {"roundEnd", {0, 192, 0}},
                          {"roundArrow", {0, 0, 0}}};

    OldDatabase old(1);
    std::map<std::string, std::vector<int>> added;
    for (const double version : {1.03, 1.1, 1.2}) {
        // The count before a step is entered as a negative number and the count after it is added,
        // which leaves the difference. For `distance` at 1.1 that is -71 + 80 = 9.
        for (const Case& c : cases) added[c.table].push_back(-old.count(c.table));
        old.upTo(version);
        for (const Case& c : cases) added[c.table].back() += old.count(c.table);
    }
    for (const Case& c : cases) EXPECT_EQ(added[c.table], c.added) << c.table;
}

TEST(EarlySteps, RestoreMissingRowsAndAddNoneTwice) {
    OldDatabase old(1.1);
    // Something of the archer's own, which running the step again must not reset.
    db().run("UPDATE bow SET noteUUID = 'kept'");
    const auto at1100 = contents();
    // Two kinds of damage: sets and ends that are gone, and distances that are there with a wrong
    // value. The step must add the former and correct the latter, without doubling the rows that
    // are intact.
    db().run(R"(DELETE FROM roundSet WHERE uuid LIKE '518D3441-0401-%';
                DELETE FROM roundEnd WHERE uuid LIKE '518D3442-%';
                UPDATE distance SET unitCount = 0 WHERE uuid LIKE '518D3441-%')");
    dbMigration1100::dbSchemeVersion1100();
    EXPECT_EQ(contents(), at1100);

    old.upTo(1.2);
    const auto at1200 = contents();
    // The same for the step to 1.2, with some of the faces gone.
    db().run("DELETE FROM face WHERE type = 'Grid Dot'");
    dbMigration1200::migration();
    EXPECT_EQ(contents(), at1200);
}

// Each case makes a different statement of a step fail, by a unique index on a column where the
// new rows repeat a value. The 19 in the messages is SQLite's code for a violated constraint.
TEST(EarlySteps, AFailingStepChangesNothingAndWorksOnceItsCauseIsGone) {
    struct Case {
        double from, to;
        std::string_view table, column;  // two rows cannot have the same value there
        std::string message;
    };
    const Case cases[] = {
        {1, 1.03, "faceGroupToScoreStyle", "faceGroupUUID",
         "unable to insert 1.03 changes into the DB: 19 reason: UNIQUE"},
        {1.03, 1.1, "roundCategory", "name", "unable to assert an new 1.1 records into  DB: 19"},
        {1.03, 1.1, "roundSet", "name", "unable to assert an initial setInsert into the DB: 19"},
        {1.03, 1.1, "roundEnd", "name", "unable to assert an initial endsInsert into the DB: 19"},
        {1.1, 1.2, "face", "type", "unable to update 1.2 changes into the DB: 19"}};
    for (const Case& c : cases) {
        SCOPED_TRACE(c.message);
        OldDatabase old(c.from);
        const std::string table(c.table), column(c.column);
        // The index cannot be made while values are repeated, so only the first row with each
        // value is kept.
        db().run("DELETE FROM " + table + " WHERE rowid NOT IN (SELECT min(rowid) FROM " + table +
                 " GROUP BY " + column + ");" + "CREATE UNIQUE INDEX obstacle ON " + table + " (" + column +
                 ")");
        // Taken after the rows were removed, so that it shows just what the step itself changes.
        const auto before = contents();
        EXPECT_THAT([&] { old.upTo(c.to); }, ThrowsMessage<Error>(HasSubstr(c.message)));
        EXPECT_EQ(contents(), before);

        // The same database goes on from where it was, so the failure must not have left it
        // unusable.
        db().run("DROP INDEX obstacle");
        old.upTo(c.to);
        EXPECT_EQ(keys::getDatabaseVersion(), c.to);
    }
}

TEST(PegRounds, ListTheirTargetsInShootingOrder) {
    const OldDatabase old(1.1);
    const Texts secondMarkedYellow = stationsOf("518D3443-0601");
    ASSERT_EQ(secondMarkedYellow.size(), 12);
    // The identifiers count on in hexadecimal from 0602: station 0 has 0602, station 3 has 0605
    // and station 11 has 060D.
    EXPECT_EQ(secondMarkedYellow[0], "518D3443-0602|Marked 5 Meter @ 20cm Face|5|20");
    EXPECT_EQ(secondMarkedYellow[3], "518D3443-0605|Marked 10 Meter @ 40cm Face|10|40");
    EXPECT_EQ(secondMarkedYellow[11], "518D3443-060D|Marked 45 Meter @ 80cm Face|45|80");
    // A range is stored with its middle, without the fraction: 5 to 10 metres gives 7, and below
    // 10 to 15 gives 12 and 20 to 35 gives 27.
    EXPECT_EQ(stationsOf("518D3442-1201").at(0), "518D3442-0206|Unmarked 5-10 Meter @ 20cm Face|7|20");
}

TEST(PegRounds, AMixedOneHasTheRedRangesAndCountsItsMarkedEnds) {
    const OldDatabase old(1.1);
    EXPECT_THAT(stationsOf("518D3444-0501"),
                ElementsAre("518D3444-0202|Unmarked 10-15 Meter @ 20cm Face|12|20",
                            "518D3444-0203|Unmarked 15-25 Meter @ 40cm Face|20|40",
                            "518D3444-0204|Unmarked 20-35 Meter @ 60cm Face|27|60",
                            "518D3444-0205|Unmarked 35-55 Meter @ 80cm Face|45|80"));
    // Four sets share this name, and only the last one, the mixed round, has its number of ends
    // filled in.
    EXPECT_THAT(
        old.rows(R"(SELECT substr(uuid, 1, 13), endsInSet FROM roundSet
                            WHERE name = '12 FITA Field: Marked Blue' ORDER BY rowid)"),
        ElementsAre("518D3441-0501|NULL", "518D3442-0501|NULL", "518D3443-0501|NULL", "518D3445-0501|12"));
}

// The archer's distances have the same measures as built-in ones but identifiers that begin with
// zeros. A step that looked distances up by their measures could pick these, and the ends would
// then depend on the archer's rows.
TEST(PegRounds, UseTheBuiltInDistancesEvenIfTheArcherHasTheSame) {
    OldDatabase old(1.03);
    db().run(
        R"(INSERT INTO distance (uuid, unitCount, unitCountHigh, unitCountLow, unitType, distanceTypeUUID) VALUES
                    (:five, 5, NULL, NULL, 'Meters', :fixed), (:thirty, 30, NULL, NULL, 'Meters', :fixed),
                    (:range, 7, 5, 10, 'Meters', :variable))",
        {{"five", "00000000-0005-4000-8000-000000000000"},
         {"thirty", "00000000-0030-4000-8000-000000000000"},
         {"range", "00000000-0510-4000-8000-000000000000"},
         {"fixed", distanceTypeFixedUUID},
         {"variable", distanceTypeVariableUUID}});
    old.upTo(1.1);
    EXPECT_EQ(db().first<int>("SELECT count(*) FROM roundEnd WHERE distanceUUID LIKE '00000000-%'"), 0);
}

TEST(Version1100, FilesEveryFieldAndAnimalRoundUnderItsAgeClass) {
    const OldDatabase old(1.1);
    std::vector<int> counts;
    for (const Uuid& category :
         {roundCategoryField, roundCategoryNfaaFieldAdult, roundCategoryNfaaFieldYouth,
          roundCategoryNfaaFieldCub, roundCategoryNfaaFieldIndoor, roundCategoryFieldAnimal,
          roundCategoryNfaaAnimalAdult, roundCategoryNfaaAnimalYouth, roundCategoryNfaaAnimalCub})
        counts.push_back(*db().first<int>(
            "SELECT count(*) FROM roundType WHERE roundCategoryUUID = :category", {{"category", category}}));
    // The zeros belong to the two general categories, from which every round has moved to a
    // narrower one.
    EXPECT_THAT(counts, ElementsAre(0, 12, 10, 10, 3, 0, 4, 4, 4));
}

TEST(EarlySteps, FileAndRenameAnArchersRoundTypesByNameInAnyLetterCase) {
    for (const double version : {1.03, 1.1}) {
        OldDatabase old(version);
        // The first differs from a built-in name only in letter case, the second merely begins
        // like one, and the third has the misspelling that is to be corrected.
        for (const auto name : {"nfaa animal 280: CUB", "NFAA Animal 280 at home", "imperial: portsmith"})
            addOwnRoundType(name);
        const auto categoryOf = [](std::string_view name) {
            return db().first<Uuid>("SELECT roundCategoryUUID FROM roundType WHERE uuid = 'own ' || :name",
                                    {{"name", name}});
        };
        // A target slightly above the starting version is enough for the next step to run, so the
        // categories are checked right after it.
        old.upTo(version + 0.01);
        EXPECT_EQ(categoryOf("nfaa animal 280: CUB"), roundCategoryNfaaAnimalCub) << version;
        EXPECT_EQ(categoryOf("NFAA Animal 280 at home"), roundCategoryCustomTarget) << version;
        old.upTo(1.2);
        // LIKE ignores the case of ASCII letters, so a name still written "imperial: portsmith"
        // would be found as well and fail the comparison.
        EXPECT_THAT(old.rows("SELECT name FROM roundType WHERE name LIKE 'Imperial: Portsm%'"),
                    ElementsAre("Imperial: Portsmouth", "Imperial: Portsmouth"));  // the built-in one too
    }
}

TEST(Version1200, AQuiverHoldsADozenArrowsUnlessItWasCounted) {
    OldDatabase old(1.1);
    // The column is added here before the step, which must cope with that and fill in only what is
    // NULL: the second quiver keeps its 8 and the others get 12.
    db().run(
        "ALTER TABLE quiver ADD COLUMN arrowCount INTEGER; UPDATE quiver SET arrowCount = 8 WHERE uuid = "
        ":quiver",
        {{"quiver", initialQuiver_Midsized}});
    old.upTo(1.2);
    EXPECT_THAT(old.rows("SELECT arrowCount FROM quiver ORDER BY rowid"), ElementsAre("12", "8", "12"));
}

TEST(Version1200, EachFitaSizeHasASixRingFaceThatCanStandInForIt) {
    const OldDatabase old(1.2);
    // Faces that can replace each other share an `equivalencyGroup`. The six rings measure 60
    // percent of the whole face, so 40 gives 24 and 122 gives 73.2. That 122 comes last shows that
    // the diameters are sorted as numbers, not as text.
    EXPECT_THAT(
        old.rows(
            R"(SELECT whole.cmDiameter, part.cmDiameter FROM face whole JOIN face part USING (equivalencyGroup)
                            WHERE whole.type = 'Fita Full' AND part.type = 'Fita 6 Ring' ORDER BY 1)"),
        ElementsAre("40|24", "60|36", "80|48", "92|55.2", "122|73.2"));
}
