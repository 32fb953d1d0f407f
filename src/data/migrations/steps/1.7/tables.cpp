/*
 * Brings a group of tables to their 1.7 layout by handing a complete column list to rebuild or
 * recreate, together with a guard that decides whether the work is due. Most guards name a column
 * that only one of the two layouts has, so a table that is already converted is left alone when
 * the step runs again. A third text beside a column is the SQL that fills it from the old row, and
 * its named parameters come from the options at the end of the call. The functions share no state
 * except the database.
 */
#include "base/time/Clock.h"
#include "data/constants/databaseConstants.h"
#include "data/migrations/change.h"
#include "data/migrations/steps/1.7/dbMigration1700.h"

using namespace data;
using namespace databaseConstants;

// clang-format off

namespace {

// Holds the one column list of roundEnd for two callers, alterRoundEndTable and
// makeRoundEndFaceOptional, which differ only in the guard they pass. A change of the list
// therefore reaches both paths.
void rebuildRoundEnd(ColumnGuard guard) {
    rebuild("roundEnd", guard, {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"roundSetUUID",        "TEXT NOT NULL REFERENCES roundSet(uuid)"},
        {"faceUUID",            "TEXT"},
        {"distanceUUID",        "TEXT"},
        {"animalUUID",          "TEXT"},
        {"shotsPerEnd",         "INTEGER"},
        {"secondsPerEnd",       "INTEGER"},
        {"name",                "TEXT"},
        {"sequenceTypeEnum",    "TEXT NOT NULL DEFAULT 'FIXED'"},
        {"stationNumber",       "INTEGER"},
        {"serverUpdateSeconds", "INTEGER"}});
}

}  // namespace

namespace dbMigration1700 {

// The new layout has creationTimeStamp, so the guard stops a second conversion. Both expressions
// exist because their columns are NOT NULL: an old NULL in reversed becomes 0, and a mark without
// created_at gets the current time. That time is read once and bound as :now, so all such marks
// share the same value.
void alterMarksTable() {
    rebuild("mark", unlessColumn("creationTimeStamp"), {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",           "TEXT NOT NULL DEFAULT ''"},
        {"sightingUUID",        "TEXT NOT NULL"},
        {"vPosition",           "REAL"},
        {"hPosition",           "TEXT"},
        {"clickerPosition",     "REAL"},
        {"extensionNotch",      "REAL"},
        {"reversed",            "INTEGER NOT NULL", "COALESCE(reversed, 0)"},
        {"creationTimeStamp",   "INTEGER NOT NULL", "COALESCE(created_at, :now)"},
        {"serverUpdateSeconds", "INTEGER"}},
        {.params = {{"now", Clock::epoch()}}});
}

void alterAnalysisTable() {
    // Derives the new shaftUUID from the stored diameter. The branches are tried in order and the
    // limits are exclusive: 0.25 gives micro, 0.26 already skinny, 0.60 midsize and 0.71
    // lineBuster. A NULL diameter fails every comparison and would end in the ELSE branch as well.
    constexpr std::string_view shaftOfDiameter = R"(
        CASE WHEN shaftDiameter < 0.26 THEN :micro
             WHEN shaftDiameter < 0.56 THEN :skinny
             WHEN shaftDiameter < 0.71 THEN :midsize
             ELSE :lineBuster END)";

    // The guard column sequenceNumber is not in the new list, so the rebuild happens once. The old
    // table has no source for arrowUUID, hence the literal NULL, which leaves it empty in the
    // copied rows. The four parameters must keep the names that shaftOfDiameter uses.
    rebuild("analysis", whileColumn("sequenceNumber"), {
        {"uuid",                 "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",            "TEXT NOT NULL"},
        {"setUUID",              "TEXT NOT NULL"},
        {"roundUUID",            "TEXT NOT NULL"},
        {"eventUUID",            "TEXT NOT NULL"},
        {"archerUUID",           "TEXT NOT NULL"},
        {"quiverUUID",           "TEXT NOT NULL"},
        {"distanceUUID",         "TEXT NOT NULL"},
        {"bowUUID",              "TEXT NOT NULL"},
        {"faceGroupUUID",        "TEXT NOT NULL"},
        {"faceUUID",             "TEXT NOT NULL"},
        {"scoringStyleUUID",     "TEXT NOT NULL"},
        {"roundTypeUUID",        "TEXT NOT NULL"},
        {"locationUUID",         "TEXT NOT NULL"},
        {"shaftUUID",            "TEXT NOT NULL", shaftOfDiameter},
        {"eventType",            "TEXT NOT NULL"},
        {"angle",                "REAL"},
        {"distance",             "REAL"},
        {"score",                "INTEGER NOT NULL"},
        {"scoreString",          "TEXT NOT NULL"},
        {"scoringSpot",          "INTEGER"},
        {"shaftDiameter",        "REAL NOT NULL"},
        {"arrowNumber",          "INTEGER"},
        {"arrowUUID",            "TEXT", "NULL"},
        {"faceCmDiameter",       "REAL NOT NULL"},
        {"faceGroupScaleFactor", "REAL NOT NULL"},
        {"endOfSet",             "INTEGER NOT NULL"},
        {"date",                 "INTEGER"},
        {"isSample",             "INTEGER"},
        {"scoredInsideOut",      "INTEGER NOT NULL DEFAULT 0"},
        {"faceAspect",           "TEXT"},
        {"serverUpdateSeconds",  "INTEGER"}},
        {.indexes = {{"eventTypeIndex",    "eventType"},
                     {"faceGroupIndex",    "faceGroupUUID"},
                     {"roundTypeIndex",    "roundTypeUUID"},
                     {"scoringStyleIndex", "scoringStyleUUID"},
                     {"faceIndex",         "faceUUID"},
                     {"distanceIndex",     "distanceUUID"},
                     {"bowIndex",          "bowUUID"},
                     {"quiverIndex",       "quiverUUID"},
                     {"shaftIndex",        "shaftUUID"}},
         .params = {{"micro", shaftMicroUUID}, {"skinny", shaftSkinnyUUID}, {"midsize", shaftMidsizeUUID},
                    {"lineBuster", shaftLineBusterUUID}},
         .laterRowWins = true});
}

// The column shotSequenceTypeUUID is gone from the new list, where sequenceTypeEnum with its
// default 'FIXED' stands, so its presence marks a table that still has to be converted.
void alterRoundEndTable() {
    rebuildRoundEnd(whileColumn("shotSequenceTypeUUID"));
}

// A guard by column name cannot help here, because the layouts differ only in whether faceUUID may
// be NULL. The condition is therefore tested first and the rebuild is then unconditional. The
// shared list declares faceUUID as plain TEXT, which accepts NULL.
void makeRoundEndFaceOptional() {
    if (isRowNotNull("roundEnd", "faceUUID")) rebuildRoundEnd(always);
}

// Replaces the reference shotTypeUUID by a word in shotType. Only the identifier bound as :normal
// becomes 'NORMAL'; every other value, and NULL too, becomes 'FIRST_OF_3', since iif takes its
// last argument unless the comparison is true. The DEFAULT serves later inserts that omit the
// column, not the copied rows.
void alterRoundArrowTable() {
    rebuild("roundArrow", whileColumn("shotTypeUUID"), {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"roundEndUUID",        "TEXT NOT NULL REFERENCES roundEnd(uuid)"},
        {"distanceUUID",        "TEXT"},
        {"shotCount",           "INTEGER NOT NULL"},
        {"shotType",            "TEXT NOT NULL DEFAULT 'NORMAL'",
                                "iif(shotTypeUUID = :normal, 'NORMAL', 'FIRST_OF_3')"},
        {"serverUpdateSeconds", "INTEGER"}},
        {.params = {{"normal", shotTypeNormalUUID}}});
}

// With the guard always, the table is rebuilt on every call, whatever columns it has. The options
// text is required, and uniquifySeededRows later searches it for the identifiers of locations.
void alterFavoriteTable() {
    rebuild("favorite", always, {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"archerUUID",          "TEXT NOT NULL"},
        {"roundTypeUUID",       "TEXT NOT NULL"},
        {"name",                "TEXT DEFAULT NULL"},
        {"options",             "TEXT NOT NULL"},
        {"serverUpdateSeconds", "INTEGER"}});
}

// Sets up the tables for messages, relations, teams and groups. None of the lists carries an
// expression for taking over old values. Apart from message, which is handled only while it still
// has imageUUID, the tables are recreated on every call.
void recreateTablesOfTheCloud() {
    recreate("message", whileColumn("imageUUID"), {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"fromUUID",            "TEXT NOT NULL"},
        {"toUUID",              "TEXT NOT NULL"},
        {"isRead",              "INTEGER NOT NULL DEFAULT 0"},
        {"content",             "TEXT NOT NULL"},
        {"serverUpdateSeconds", "INTEGER"}});
    // A relation has two ends, requesterUUID and receiverUUID, and neither ownerUUID nor
    // archerUUID. The generic pass of uniquifyUserUUID looks for those two column names and so
    // finds nothing to change in this layout.
    recreate("relation", always, {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"requesterUUID",       "TEXT NOT NULL"},
        {"receiverUUID",        "TEXT NOT NULL"},
        {"status",              "TEXT NOT NULL DEFAULT 'VOID'"},
        {"type",                "TEXT NOT NULL DEFAULT 'VOID'"},
        {"serverUpdateSeconds", "INTEGER"}});
    recreate("team", always, {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"teamType",            "TEXT NOT NULL"},
        {"name",                "TEXT"},
        {"serverUpdateSeconds", "INTEGER"}});
    // Only uuid is unique here. The schema itself accepts the same archer twice in one team, and
    // it declares no foreign key to team, so rows may arrive in any order.
    recreate("teamMap", always, {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"archerUUID",          "TEXT NOT NULL"},
        {"teamUUID",            "TEXT NOT NULL"},
        {"serverUpdateSeconds", "INTEGER"}});
    recreate("userGroup", always, {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"name",                "TEXT NOT NULL"},
        {"iconTypeEnum",        "TEXT NOT NULL DEFAULT 'CIRCLE'"},
        {"iconColorEnum",       "TEXT NOT NULL DEFAULT 'WHITE'"},
        {"serverUpdateSeconds", "INTEGER"}});
    // Members are attached through relationUUID, not through an archer's identifier as in teamMap.
    recreate("userGroupMap", always, {
        {"ownerUUID",           "TEXT NOT NULL"},
        {"userGroupUUID",       "TEXT NOT NULL"},
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"relationUUID",        "TEXT NOT NULL"},
        {"serverUpdateSeconds", "INTEGER"}});
}

// The added roundTypeUUID may be NULL, so reports from before need no value for it. The three
// columns serverCounts, serverConstraintSpace and serverGraphData must stay nullable too, because
// doEquipConfigUpgrade clears them with NULL. The name index is an SQL keyword and has to be
// quoted in statements.
void alterReportTable() {
    rebuild("report", unlessColumn("roundTypeUUID"), {
        {"uuid",                  "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",             "TEXT NOT NULL"},
        {"archerUUID",            "TEXT NOT NULL"},
        {"name",                  "TEXT NOT NULL"},
        {"index",                 "INTEGER NOT NULL"},
        {"faceGroupUUID",         "TEXT"},
        {"roundTypeUUID",         "TEXT"},
        {"options",               "TEXT NOT NULL"},
        {"serverCounts",          "TEXT"},
        {"serverConstraintSpace", "TEXT"},
        {"serverGraphData",       "TEXT"},
        {"serverUpdateSeconds",   "INTEGER"}});
}

// Keep the name logEntryTypeEnum in this layout: alterLogEntryTable of the 1.8 step recognises a
// table that it must still convert by exactly this column, and reads the type from it.
void alterTableLogEntry() {
    rebuild("logEntry", whileColumn("imageUUID"), {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"archerUUID",          "TEXT NOT NULL"},
        {"intValue",            "INTEGER"},
        {"floatValue",          "REAL"},
        {"subType",             "TEXT"},
        {"logEntryTypeEnum",    "TEXT NOT NULL"},
        {"date",                "INTEGER NOT NULL"},
        {"comment",             "TEXT"},
        {"serverUpdateSeconds", "INTEGER"}});
}

// The column date is required and has no default, so whoever writes a syslog row must supply it.
// Its presence also tells the guard that the table has the new layout.
void alterSysLog() {
    recreate("syslog", unlessColumn("date"), {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"deviceUUID",          "TEXT NOT NULL"},
        {"logLevel",            "TEXT NOT NULL"},
        {"message",             "TEXT NOT NULL"},
        {"date",                "INTEGER NOT NULL"},
        {"serverUpdateSeconds", "INTEGER"}});
}

// Old rows give their idOfRow to recordUUID and all start as 'PENDING'. AUTOINCREMENT keeps SQLite
// from reusing a rowid after deletions, so a higher rowid means a later insert. The journal step
// of 1.8 writes to the other six columns by name, including the spelling precidence.
void alterChangeLog() {
    rebuild("changeLog", whileColumn("json"), {
        {"rowid",      "INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT"},
        {"tablename",  "TEXT"},
        {"recordUUID", "TEXT", "idOfRow"},
        {"action",     "TEXT"},
        {"time_of",    "INTEGER"},
        {"precidence", "INTEGER"},
        {"state",      "TEXT", "'PENDING'"}},
        {.dates = DateColumns::Without});
}

}  // namespace dbMigration1700

// clang-format on
