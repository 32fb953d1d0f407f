// The tables of version 1.0, with which every new database begins before the migration steps change them.

#include "base/log.h"
#include "data/XLogicDatabase.h"
#include "data/migrations/schema.h"
#include "data/migrations/steps.h"

using data::DateColumns;
using data::TableColumn;

namespace {

// One table as plain data: datedTables() builds the whole list and assertTables() turns each entry
// into a createTable call. The entries are brace lists filled by position, so the name must stay
// the first field and the columns the second. Later changes belong in a migration step, not in the
// list. For example, `bow` has no noteUUID here because step 1.1 adds that column; if it were
// listed here too, that step would ask a new database for a column it already has.
struct Table {
    // A view, not a copy, so the characters must outlive the Table. That holds for the string
    // literals in datedTables(), which last as long as the program; a name put together at run
    // time in a temporary string would dangle. Migration steps refer to tables by the same text,
    // as 1.1 does with "bow" and "roundType", so renaming an entry breaks them.
    std::string_view name;
    // Each entry pairs a column name with its SQL declaration. No declaration has a REFERENCES
    // clause: columns such as roundTypeUUID link rows by value only, so the declarations neither
    // refuse a missing parent nor force an order on the tables. A `rowid` declared INTEGER PRIMARY
    // KEY is SQLite's own row number, filled in when an insert omits it. AUTOINCREMENT also stops
    // reuse: with rows 1, 2 and 3, after deleting 3 the next scoringStyle gets 4, but the next
    // faceGroup gets 3 again. This matters because `analysis` stores both numbers beside the
    // UUIDs.
    std::vector<TableColumn> columns;
};

// clang-format off
std::vector<Table> datedTables() { return {
    {"bowType", {
        {"uuid", "TEXT NOT NULL PRIMARY KEY"},
        {"name", "TEXT COLLATE NOCASE"}}},
    {"skillLevel", {
        {"uuid", "TEXT NOT NULL PRIMARY KEY"},
        {"name", "TEXT COLLATE NOCASE"}}},
    {"faceGroup", {
        {"rowid",   "INTEGER NOT NULL PRIMARY KEY"},
        {"uuid",    "TEXT NOT NULL UNIQUE"},
        {"name",    "TEXT NOT NULL"},
        {"canFlip", "INTEGER NOT NULL"}}},
    {"scoringStyle", {
        {"rowid",                "INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT"},
        {"uuid",                 "TEXT NOT NULL UNIQUE"},
        {"name",                 "TEXT NOT NULL"},
        {"description",          "TEXT NOT NULL"},
        {"isScoreStylePerArrow", "INTEGER NOT NULL"}}},
    // Updates always fail, because the trigger needs a column `uuid`. Delete and insert instead.
    {"faceGroupToScoreStyle", {
        {"faceGroupUUID",    "TEXT NOT NULL"},
        {"scoringStyleUUID", "TEXT NOT NULL"}}},
    {"face", {
        {"uuid",                 "TEXT NOT NULL PRIMARY KEY"},
        {"type",                 "TEXT NOT NULL"},
        {"size",                 "REAL NOT NULL"},
        {"units",                "TEXT NOT NULL"},
        {"printname",            "TEXT NOT NULL"},
        {"cmDiameter",           "REAL NOT NULL"},
        {"faceGroupUUID",        "TEXT NOT NULL"},
        {"faceGroupScaleFactor", "REAL NOT NULL"},
        {"spotCount",            "INTEGER NOT NULL"},
        {"equivalencyGroup",     "TEXT"}}},
    {"eventType", {
        {"uuid", "TEXT NOT NULL PRIMARY KEY"},
        {"name", "TEXT NOT NULL"}}},
    {"distanceType", {
        {"uuid", "TEXT NOT NULL PRIMARY KEY"},
        {"name", "TEXT COLLATE NOCASE"}}},
    {"eventCategory", {
        {"uuid", "TEXT NOT NULL PRIMARY KEY"},
        {"name", "TEXT COLLATE NOCASE"}}},
    {"roundCategory", {
        {"uuid", "TEXT NOT NULL PRIMARY KEY"},
        {"name", "TEXT COLLATE NOCASE"}}},
    {"shotSequenceType", {
        {"uuid", "TEXT NOT NULL PRIMARY KEY"},
        {"name", "TEXT COLLATE NOCASE"}}},
    {"shotType", {
        {"uuid", "TEXT NOT NULL PRIMARY KEY"},
        {"name", "TEXT COLLATE NOCASE"}}},
    {"noteType", {
        {"uuid", "TEXT NOT NULL PRIMARY KEY"},
        {"name", "TEXT COLLATE NOCASE"}}},
    {"distance", {
        {"uuid",             "TEXT NOT NULL PRIMARY KEY"},
        {"unitCount",        "INTEGER NOT NULL"},
        {"unitCountHigh",    "INTEGER"},
        {"unitCountLow",     "INTEGER"},
        {"unitType",         "TEXT NOT NULL"},
        {"distanceTypeUUID", "TEXT NOT NULL"}}},
    {"shaft", {
        {"uuid",          "TEXT NOT NULL PRIMARY KEY"},
        {"name",          "TEXT COLLATE NOCASE"},
        {"arrowDiameter", "REAL"},
        {"isDeleted",     "INTEGER"},
        {"category",      "TEXT"}}},
    {"roundType", {
        {"uuid",                    "TEXT NOT NULL PRIMARY KEY"},
        {"name",                    "TEXT COLLATE NOCASE"},
        {"description",             "TEXT"},
        {"roundCategoryUUID",       "TEXT NOT NULL"},
        {"useCount",                "INTEGER"},
        {"faceGroupUUID",           "TEXT NOT NULL"},
        {"defaultScoringStyleUUID", "TEXT"}}},
    {"roundSet", {
        {"uuid",          "TEXT NOT NULL PRIMARY KEY"},
        {"name",          "TEXT COLLATE NOCASE"},
        {"roundTypeUUID", "TEXT NOT NULL"},
        {"distanceUUID",  "TEXT"},
        {"faceUUID",      "TEXT"},
        {"arrowsPerEnd",  "INTEGER"},
        {"endsInSet",     "INTEGER"},
        {"secondsPerEnd", "INTEGER"}}},
    {"roundEnd", {
        {"uuid",                 "TEXT NOT NULL PRIMARY KEY"},
        {"name",                 "TEXT"},
        {"roundSetUUID",         "TEXT NOT NULL"},
        {"distanceUUID",         "TEXT"},
        {"faceUUID",             "TEXT NOT NULL"},
        {"arrowsPerEnd",         "INTEGER"},
        {"secondsPerEnd",        "INTEGER"},
        {"shotSequenceTypeUUID", "TEXT NOT NULL"}}},
    {"roundArrow", {
        {"uuid",         "TEXT NOT NULL PRIMARY KEY"},
        {"shotCount",    "INTEGER NOT NULL"},
        {"roundEndUUID", "TEXT NOT NULL"},
        {"distanceUUID", "TEXT"},
        {"shotTypeUUID", "TEXT NOT NULL"}}},
    {"location", {
        {"uuid",      "TEXT NOT NULL PRIMARY KEY"},
        {"name",      "TEXT COLLATE NOCASE"},
        {"isOutdoor", "INTEGER"},
        {"noteUUID",  "TEXT"},
        {"isDeleted", "INTEGER"}}},
    {"note", {
        {"uuid",         "TEXT NOT NULL PRIMARY KEY"},
        {"noteTypeUUID", "TEXT NOT NULL"},
        {"noteText",     "TEXT"}}},
    {"archer", {
        {"uuid",           "TEXT NOT NULL PRIMARY KEY"},
        {"name",           "TEXT COLLATE NOCASE"},
        {"dateOfBirth",    "INTEGER"},
        {"gender",         "TEXT COLLATE NOCASE"},
        {"skillLevelUUID", "TEXT"},
        {"email",          "TEXT COLLATE NOCASE"}}},
    {"sighting", {
        {"uuid",         "TEXT NOT NULL PRIMARY KEY"},
        {"archerUUID",   "TEXT NOT NULL"},
        {"bowUUID",      "TEXT"},
        {"quiverUUID",   "TEXT"},
        {"distanceUUID", "TEXT"}}},
    {"mark", {
        {"uuid",            "TEXT NOT NULL PRIMARY KEY"},
        {"sightingUUID",    "TEXT NOT NULL"},
        {"vPosition",       "REAL"},
        {"hPosition",       "TEXT"},
        {"clickerPosition", "REAL"},
        {"extensionNotch",  "REAL"},
        {"reversed",        "INTEGER"}}},
    // A change of the archer's form or equipment.
    {"change", {
        {"uuid",       "TEXT NOT NULL PRIMARY KEY"},
        {"name",       "TEXT COLLATE NOCASE"},
        {"date",       "INTEGER"},
        {"comment",    "TEXT"},
        {"isSample",   "INTEGER"},
        {"archerUUID", "TEXT NOT NULL"}}},
    {"archerPreference", {
        {"uuid",       "TEXT NOT NULL PRIMARY KEY"},
        {"archerUUID", "TEXT NOT NULL"},
        {"key",        "TEXT COLLATE NOCASE"},
        {"value",      "TEXT"}}},
    {"quiver", {
        {"uuid",       "TEXT NOT NULL PRIMARY KEY"},
        {"name",       "TEXT COLLATE NOCASE"},
        {"archerUUID", "TEXT NOT NULL"},
        {"shaftUUID",  "TEXT NOT NULL"},
        {"isDeleted",  "INTEGER"},
        {"isSample",   "INTEGER"}}},
    {"bow", {
        {"uuid",        "TEXT NOT NULL PRIMARY KEY"},
        {"name",        "TEXT COLLATE NOCASE"},
        {"archerUUID",  "TEXT NOT NULL"},
        {"bowTypeUUID", "TEXT NOT NULL"},
        {"isDeleted",   "INTEGER"},
        {"isSample",    "INTEGER"}}},
    {"event", {
        {"rowid",             "INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT"},
        {"uuid",              "TEXT NOT NULL UNIQUE"},
        {"name",              "TEXT COLLATE NOCASE"},
        {"date",              "INTEGER"},
        {"eventCategoryUUID", "TEXT NOT NULL"},
        {"locationUUID",      "TEXT NOT NULL"},
        {"entryType",         "TEXT"},
        {"eventTypeUUID",     "TEXT NOT NULL"},
        {"noteUUID",          "TEXT"},
        {"score",             "INTEGER"},
        {"maxScore",          "INTEGER"},
        {"arrowsScored",      "INTEGER"},
        {"maxArrows",         "INTEGER"},
        {"hasPicts",          "INTEGER"},
        {"isSample",          "INTEGER"}}},
    {"round", {
        {"rowid",            "INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT"},
        {"uuid",             "TEXT NOT NULL UNIQUE"},
        {"roundTypeUUID",    "TEXT NOT NULL"},
        {"eventUUID",        "TEXT NOT NULL"},
        {"faceGroupUUID",    "TEXT NOT NULL"},
        {"scoringStyleUUID", "TEXT"},
        {"score",            "INTEGER"},
        {"maxScore",         "INTEGER"},
        {"arrowsScored",     "INTEGER"},
        {"maxArrows",        "INTEGER"},
        {"minDate",          "INTEGER"},
        {"maxDate",          "INTEGER"},
        {"hasPicts",         "INTEGER"}}},
    {"endSet", {
        {"rowid",          "INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT"},
        {"uuid",           "TEXT NOT NULL UNIQUE"},
        {"roundUUID",      "TEXT NOT NULL"},
        {"roundSetUUID",   "TEXT"},
        {"name",           "TEXT"},
        {"date",           "INTEGER"},
        {"distanceUUID",   "TEXT"},
        {"endsInSet",      "INTEGER"},
        {"arrowsPerEnd",   "INTEGER"},
        {"faceUUID",       "TEXT"},
        {"secondsPerEnd",  "INTEGER"},
        {"numberedArrows", "INTEGER NOT NULL"}}},
    // Shots. Version 1.6 renames the table to `shot`, and uses this name for the arrows in a quiver.
    {"arrow", {
        {"uuid",           "TEXT NOT NULL PRIMARY KEY"},
        {"endUUID",        "TEXT NOT NULL"},
        {"roundArrowUUID", "TEXT"},
        {"angle",          "REAL"},
        {"distance",       "REAL"},
        {"score",          "INTEGER"},
        {"scoreString",    "TEXT"},
        {"scoringSpot",    "INTEGER"},
        {"date",           "INTEGER"},
        {"arrowNumber",    "INTEGER"},
        {"sequenceNumber", "INTEGER"}}},
    {"end", {
        {"rowid",              "INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT"},
        {"uuid",               "TEXT NOT NULL UNIQUE"},
        {"setUUID",            "TEXT NOT NULL"},
        {"roundEndUUID",       "TEXT"},
        {"archerUUID",         "TEXT NOT NULL"},
        {"endOfSet",           "INTEGER"},
        {"timerState",         "TEXT"},
        {"startTime",          "INTEGER"},
        {"deltaSeconds",       "INTEGER"},
        {"firstPlacementTime", "INTEGER"},
        {"imageUUID",          "TEXT"},
        {"isComplete",         "INTEGER"},
        {"isFaceFlipped",      "INTEGER NOT NULL"}}},
    {"image", {
        {"uuid",          "TEXT NOT NULL PRIMARY KEY"},
        {"archerUUID",    "INTEGER NOT NULL"},
        {"width",         "INTEGER NOT NULL"},
        {"height",        "INTEGER NOT NULL"},
        {"date",          "INTEGER NOT NULL"},
        {"wasTweeted",    "INTEGER NOT NULL"},
        {"wasFacebooked", "INTEGER NOT NULL"}}},
    // A row for each scored arrow, with everything that reports need.
    {"analysis", {
        {"rowid",                "INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT"},
        {"uuid",                 "TEXT NOT NULL"},
        {"arrowUUID",            "TEXT NOT NULL"},
        {"archerUUID",           "TEXT NOT NULL"},
        {"angle",                "REAL"},
        {"distance",             "REAL"},
        {"score",                "INTEGER NOT NULL"},
        {"scoreString",          "TEXT NOT NULL"},
        {"scoringSpot",          "INTEGER"},
        {"arrowNumber",          "INTEGER"},
        {"sequenceNumber",       "INTEGER"},
        {"date",                 "INTEGER"},
        {"faceCmDiameter",       "REAL NOT NULL"},
        {"arrowDiameter",        "REAL NOT NULL"},
        {"endOfSet",             "INTEGER NOT NULL"},
        {"distanceUUID",         "TEXT NOT NULL"},
        {"locationUUID",         "TEXT NOT NULL"},
        {"bowUUID",              "TEXT NOT NULL"},
        {"quiverUUID",           "TEXT NOT NULL"},
        {"eventUUID",            "TEXT NOT NULL"},
        {"eventTypeUUID",        "TEXT NOT NULL"},
        {"roundUUID",            "TEXT NOT NULL"},
        {"roundTypeUUID",        "TEXT NOT NULL"},
        {"setUUID",              "TEXT NOT NULL"},
        {"faceUUID",             "TEXT NOT NULL"},
        {"isFaceFlipped",        "INTEGER NOT NULL"},
        {"faceGroupRowid",       "INTEGER NOT NULL"},
        {"faceGroupUUID",        "TEXT NOT NULL"},
        {"faceGroupScaleFactor", "REAL NOT NULL"},
        {"scoringStyleRowid",    "INTEGER NOT NULL"},
        {"scoringStyleUUID",     "TEXT NOT NULL"},
        {"isSample",             "INTEGER"}}},
    {"keyvalue", {
        {"uuid",  "TEXT NOT NULL"},
        {"key",   "TEXT NOT NULL PRIMARY KEY"},
        {"value", "TEXT COLLATE NOCASE"}}},
};}
// clang-format on

void createUndatedTables() {
    // These tables are written out as SQL instead of going through createTable, so they have just
    // the columns named in the statement. The key is the pair of table name and row id, which
    // leaves room for one entry per changed row: after an entry for ('bow', 'a'), a second plain
    // insert for ('bow', 'a') conflicts, while ('quiver', 'a') is accepted. Code that logs a
    // repeated change therefore has to replace or update the entry. "action" is an SQL keyword and
    // is quoted so that it is read as a name.
    db().run(R"(CREATE TABLE changeLog (tablename TEXT, idOfRow TEXT, "action" TEXT, time_of INTEGER,
                                        json TEXT, PRIMARY KEY (tablename, idOfRow)))",
             {}, "Unable to create changeLogCreate table");
    // With setUUID as the key, a set has at most one row, and changing its state means updating or
    // replacing that row. isEnabled is TEXT and may be NULL: SQLite turns a number stored in it
    // into text, so an integer 1 is read back as '1'. Readers have to compare with text and must
    // also handle both a NULL and a set that has no row.
    db().run("CREATE TABLE setClusterEnabled (setUUID TEXT NOT NULL PRIMARY KEY, isEnabled TEXT)", {},
             "Unable to create setClusterEnabled table");
    // The same layout keyed by round, so the state of a round is stored apart from the state of
    // its sets. Neither table refers to the other, and a change in one leaves the other as it was.
    db().run("CREATE TABLE roundClusterEnabled (roundUUID TEXT NOT NULL PRIMARY KEY, isEnabled TEXT)", {},
             "Unable to create roundClusterAnalysisTableCreate table");
    db().run("CREATE TABLE eventClusterEnabled (eventUUID TEXT NOT NULL, isEnabled TEXT)", {},
             "Unable to create eventClusterEnabled table");
}

}  // namespace

// Builds the starting schema without first looking at what the database holds, so it is meant for
// an empty one: the CREATE TABLE statements for the undated tables have no IF NOT EXISTS, and the
// version row is a plain insert. On a database that already has them, SQLite reports an error for
// each. The method opens no transaction itself, so whether a failure halfway leaves earlier tables
// in place depends on the caller and on how db() handles errors.
void dbMigration1000::assertTables() {
    logit("Creating a new DB");
    // Every table in the list gets the same DateColumns::With, so a table that must do without
    // date columns belongs in createUndatedTables() instead. The vector returned by datedTables()
    // is a temporary, but the range-for keeps it alive until the loop ends, so the reference to
    // each entry stays valid. Tables are created in list order, with `keyvalue` last.
    for (const Table& table : datedTables()) createTable(table.name, table.columns, DateColumns::With);
    // Has to follow the loop, which creates `keyvalue`. The key of that table is "key", not uuid,
    // so there can be only one dbVersion row, and a later version has to update or replace it,
    // since a fresh uuid would not avoid the conflict. The version is stored as the text '1.0',
    // not as a number. The insert names three columns, so whatever date columns the table has must
    // accept being left out. "key" is quoted because it is an SQL keyword.
    db().run(R"(INSERT INTO keyvalue (uuid, "key", value) VALUES (:uuid, 'dbVersion', '1.0'))",
             {{"uuid", utilsUUID::getUUID()}}, "unable to assert an initial database version: {code}");
    // Does not depend on the steps above: these tables take nothing from `keyvalue` or the dated
    // tables, and no foreign key ties them together.
    createUndatedTables();
}
