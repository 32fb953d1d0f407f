/*
 * Checks that opening a first database gives its seeded records new identifiers and that
 * references to them follow. Each test starts from a copy of the sample database, adds rows that
 * refer to the seeded ones, and then lets setUp() do the replacing. The proof is a map from each
 * identifier to the cells that hold it, taken before and after: the old key must be gone, and some
 * new key must have the very same cells. The last test leaves setUp() out and calls single
 * functions on a reduced database.
 */
#include "data/migrations/uniquifier.h"

#include <nlohmann/json.hpp>
#include <set>

#include "data/ClosedDatabase.h"
#include "data/constants/databaseConstants.h"
#include "data/migrations/schema.h"

using namespace databaseConstants;
using testing::ElementsAre, testing::HasSubstr;

namespace {

using Row = std::map<std::string, std::string>;

// The first database before it is opened. Tests add rows that a real one may have.
struct Uniquifier : testing::Test, ClosedDatabase {
    Uniquifier() {
        db().replace(db().dbFile, {"archer/archerySample.db"});
        db().open(db().dbFile, {});
    }

    // Columns that must not be NULL are 0, and the owner is the first archer.
    void add(const std::string& table, Row row) {
        // Values given by the test win: the identifier is set only if it is missing, and emplace()
        // leaves an existing entry as it is. The owner must come before the zeros below, or a
        // required ownerUUID would become "0".
        if (!row.contains("uuid")) row["uuid"] = utilsUUID::getUUID().text();
        for (const char* column : {"ownerUUID", "archerUUID"})
            if (doesTableHaveColumn(table, column)) row.emplace(column, archer);
        // The quotes around notnull are needed because SQLite also knows NOTNULL as an operator.
        for (const auto& column :
             db().all<std::string>("SELECT name FROM pragma_table_info(:table) WHERE \"notnull\" AND NOT pk",
                                   {{"table", table}}))
            row.emplace(column, "0");
        std::string names, values;
        // Each name and value brings a comma in front, and substr(1) cuts off the first. The row
        // has at least its uuid, so there is something to cut. Values are put between single
        // quotes as they are and must not hold such a quote themselves.
        for (const auto& [name, value] : row) {
            names += "," + quotedName(name);
            values += ",'" + value + "'";
        }
        db().run("INSERT INTO " + quotedName(table) + " (" + names.substr(1) + ") VALUES (" +
                 values.substr(1) + ")");
    }

    // For each identifier, the cells that hold it: "shot 1 bowUUID".
    static std::map<std::string, std::set<std::string>> cellsByIdentifier() {
        std::map<std::string, std::set<std::string>> cells;
        // A cell is named by table, rowid and column. The rowid stays when an identifier is
        // updated, so the names from before and after can be compared. It is selected as "place"
        // and, being a number, does not count as an identifier itself.
        for (const auto& table : db().all<std::string>("SELECT name FROM sqlite_master WHERE type = 'table'"))
            for (Query rows("SELECT rowid AS place, * FROM " + quotedName(table)); rows.next();) {
                const Json row = rows.row();
                for (const auto& [column, value] : row.items())
                    if (value.is_string() && Uuid::parse(value.get<std::string>()))
                        cells[value].insert(table + " " + row["place"].dump() + " " + column);
            }
        return cells;
    }

    // Opens the database, and expects a new identifier in place of each, in all of its cells and no others.
    void expectReplaced(const std::vector<std::string>& identifiers) {
        // Each identifier must be in the database by now, since before.at() throws for one that is
        // not.
        const auto before = cellsByIdentifier();
        ASSERT_EQ(setUp(), "open") << testing::PrintToString(errors);
        const auto after = cellsByIdentifier();
        for (const std::string& old : identifiers) {
            // The message is evaluated only if the check fails, and in that case after.at() finds
            // the key.
            EXPECT_FALSE(after.contains(old)) << testing::PrintToString(after.at(old));
            // Looks for some identifier with exactly the old set of cells. If one reference were
            // missed, or another record got the same new identifier, the sets would differ.
            EXPECT_THAT(after, testing::Contains(testing::Pair(testing::_, before.at(old))));
        }
    }

    static std::string any() { return std::string(utilsUUID::getUUID().text()); }
    const std::string archer{initialArcherUUID.text()};
};

}  // namespace

// The setup's identifier is put together from the first 18 characters of the bow's and the rest of
// the quiver's, so it has to change along with both. The micro quiver has a random identifier here
// and can be recognized by its langKey.
TEST_F(Uniquifier, SeededRowsGetTheirOwnIdentifiersAndAllReferencesFollow) {
    const std::string bow(initialBow_MyRecurve.text()), quiver(initialQuiver_Skinny.text()),
        range(initialLocation_BackyardRangeUUID.text()), setup = bow.substr(0, 18) + quiver.substr(18),
                                                         entry = "533EAFB4-81DE-4BA4-19C8-C5A1CD348738",
                                                         micro = any(), arrow = any(), preference = any();
    const Row equipment{{"bowUUID", bow}, {"quiverUUID", quiver}, {"equipConfigUUID", setup}};
    for (const char* table : {"shot", "analysis", "sighting"}) add(table, equipment);
    for (const char* table : {"event", "analysis", "tournament"}) add(table, {{"locationUUID", range}});
    for (const auto& record : {bow, quiver, range}) {
        add("logEntry", {{"recordUUID", record}});
        add("media", {{"owningRecordUUID", record}});
    }
    add("keyvalue", {{"key", "lastLocationUUID"}, {"value", range}});
    add("quiver", {{"uuid", micro}, {"langKey", "db_quiver_myMicro"}});
    add("arrow", {{"uuid", arrow}, {"quiverUUID", micro}});
    add("shot", {{"arrowUUID", arrow}, {"quiverUUID", micro}});
    add("archerPreference", {{"uuid", preference}, {"value", bow}});
    add("archerPreference", {{"value", quiver}});
    add("logEntry", {{"uuid", entry}});
    // The location must have a row of its own, and a second one with the same identifier must not
    // be added if the sample already has it.
    if (!doesRowExist("location", initialLocation_BackyardRangeUUID)) add("location", {{"uuid", range}});

    expectReplaced({archer, bow, quiver, setup, range, entry, micro, arrow, preference});
    // C++ counts characters from 0 and SQL from 1, so substr(..., 19) matches substr(18) above.
    // The new setup must again be made of its new bow and quiver.
    EXPECT_THAT(
        db().all<bool>("SELECT uuid = substr(bowUUID, 1, 18) || substr(quiverUUID, 19) FROM equipConfig"),
        ElementsAre(true));
    // Replacing identifiers must leave no entries in the change log.
    EXPECT_FALSE(doesQueryHaveResult("SELECT 1 FROM changeLog"));
}

// The rows form a chain from the event down to the shots, and each level must get a new identifier
// together with the links of the level below. An analysis shares the identifier of its shot and
// also points to set, round and event. The event not marked as a sample keeps its identifier.
TEST_F(Uniquifier, ASampleEventIsRekeyedWholeAndItsShotsLieOnTheFace) {
    const std::string event = any(), round = any(), set = any(), end = any(), wide = any(), near = any();
    const Uuid own = utilsUUID::getUUID();
    add("event", {{"uuid", event}, {"isSample", "1"}});
    add("event", {{"uuid", std::string(own.text())}});
    add("round", {{"uuid", round}, {"eventUUID", event}});
    add("endSet", {{"uuid", set}, {"roundUUID", round}});
    add("end", {{"uuid", end}, {"setUUID", set}});
    for (const auto& [shot, distance] : {std::pair(wide, "12.3"), {near, "4.0"}}) {
        add("shot", {{"uuid", shot}, {"endUUID", end}, {"distance", distance}});
        add("analysis", {{"uuid", shot}, {"setUUID", set}, {"roundUUID", round}, {"eventUUID", event}});
    }

    expectReplaced({event, round, set, end, wide, near});
    // A distance of 12.3 is brought down to 10.5 and 4.0 stays, in shot and analysis alike.
    EXPECT_THAT(db().all<double>("SELECT distance FROM shot ORDER BY rowid"), ElementsAre(10.5, 4));
    EXPECT_THAT(db().all<double>("SELECT distance FROM analysis ORDER BY rowid"), ElementsAre(10.5, 4));
    EXPECT_TRUE(doesRowExist("event", own));
}

// Each table with an owner gets a row of the archer, some also a built-in one, and media one of a
// friend. All cells of the archer must change together; if a row of the system or the friend were
// taken along, the set of cells would no longer match.
TEST_F(Uniquifier, TheUserKeepsAllThatIsTheirsAndGetsNothingBuiltInOrForeign) {
    for (const auto& table : db().all<std::string>(
             "SELECT t.name FROM sqlite_master t, pragma_table_info(t.name) c "
             "WHERE t.type = 'table' AND c.name = 'ownerUUID' AND t.name NOT IN ('user', 'animal')"))
        add(table, {});
    for (const char* table : {"distance", "location", "roundArrow", "roundEnd", "roundSet", "roundType"})
        add(table, {{"ownerUUID", std::string(systemOwnerUUID.text())}});
    const std::string friendOfOurs = any();
    add("media", {{"ownerUUID", friendOfOurs}, {"archerUUID", friendOfOurs}});

    expectReplaced({archer});
    EXPECT_EQ(db().first<std::string>("SELECT ownerUUID FROM media ORDER BY rowid DESC"), friendOfOurs);
}

// Comparing the whole map shows that the failure leaves no identifier half replaced, not even in a
// single table.
TEST_F(Uniquifier, WithTwoUsersNoIdentifierChanges) {
    add("user", {});
    const auto before = cellsByIdentifier();
    setUp();
    EXPECT_THAT(errors, ElementsAre(HasSubstr("Uniquifying the primary user's UUID: 19")));
    EXPECT_EQ(cellsByIdentifier(), before);
}

TEST_F(Uniquifier, TheCallsOfOldStepsNeedOnlyOldTablesAndSpareTheArchersRows) {
    // The functions below must manage without these tables, so a statement that touched one of
    // them would fail. In the map that follows, the keys are table names and the values
    // identifiers.
    db().run("DROP TABLE shot; DROP TABLE equipConfig; DROP TABLE media; CREATE TABLE change (uuid)");
    const Row seeded{{"quiver", std::string(initialQuiver_Micro.text())},
                     {"archerPreference", "519A60A8-7A3D-6634-6DF9-E04325D42E4D"},
                     {"change", "519A60AA-5150-6AB4-F96F-990DB840693D"}};
    db().run("DELETE FROM quiver");
    for (const auto& [table, uuid] : seeded) add(table, {{"uuid", uuid}});
    const std::string own = any();
    // The archer's own preference keeps its identifier, but its value names the seeded quiver and
    // has to follow, since no cell may hold the old identifier at the end.
    add("archerPreference", {{"uuid", own}, {"value", seeded.at("quiver")}});

    uniquifier::uniquifyMicroQuiverUUID();
    uniquifier::uniquifyArcherPreferenceUUID();
    uniquifier::uniquifyChangeUUID();

    const auto cells = cellsByIdentifier();
    for (const auto& [table, uuid] : seeded) EXPECT_FALSE(cells.contains(uuid)) << table;
    EXPECT_TRUE(cells.contains(own));
}
