// The tables of equipment, round definitions, tournaments and reports in version 1.6.

#include "data/migrations/change.h"
#include "data/migrations/steps.h"

using namespace data;

// clang-format off

void dbMigration1600::alterShaftTable() {
    // The column arrowDiameter is not in the new list, so its presence tells the old shape from
    // the new one. The third entry of a column names its source: `diameter` takes its values from
    // arrowDiameter.
    rebuild("shaft", whileColumn("arrowDiameter"), {
        {"uuid",      "TEXT NOT NULL PRIMARY KEY"},
        {"isDeleted", "INTEGER"},
        {"diameter",  "REAL", "arrowDiameter"},
        {"category",  "TEXT"},
        {"name",      "TEXT COLLATE NOCASE"},
        {"langKey",   "TEXT"}});
}

// Whoever changes this list must keep arrowsPerEnd out of it, because the condition takes that
// name as the sign of the old shape.
void dbMigration1600::alterRoundSetTable() {
    // Only shotsPerEnd has a source under another name. The defaults matter to later inserts that
    // leave out ownerUUID or setInRound, since both columns refuse NULL.
    rebuild("roundSet", whileColumn("arrowsPerEnd"), {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",           "TEXT NOT NULL DEFAULT ''"},
        {"roundTypeUUID",       "TEXT NOT NULL REFERENCES roundType (uuid)"},
        {"faceUUID",            "TEXT"},
        {"distanceUUID",        "TEXT"},
        {"shotsPerEnd",         "INTEGER", "arrowsPerEnd"},
        {"endsInSet",           "INTEGER"},
        {"name",                "TEXT COLLATE NOCASE"},
        {"secondsPerEnd",       "INTEGER"},
        {"setInRound",          "INTEGER NOT NULL DEFAULT 0"},
        {"langKey",             "TEXT"},
        {"serverUpdateSeconds", "INTEGER"}},
        {.word = "ROUNDSET"});
}

// Refers to `roundSet` by uuid, which is the primary key there, as SQLite demands a unique parent
// column for a foreign key.
void dbMigration1600::alterRoundEndTable() {
    // The condition uses the same column name as for `roundSet`, but it is about this table alone,
    // so one of the two can be done while the other is not. Unlike in `roundSet`, faceUUID must
    // not be NULL here.
    rebuild("roundEnd", whileColumn("arrowsPerEnd"), {
        {"uuid",                 "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",            "TEXT NOT NULL DEFAULT ''"},
        {"roundSetUUID",         "TEXT NOT NULL REFERENCES roundSet (uuid)"},
        {"faceUUID",             "TEXT NOT NULL"},
        {"distanceUUID",         "TEXT"},
        {"shotsPerEnd",          "INTEGER", "arrowsPerEnd"},
        {"secondsPerEnd",        "INTEGER"},
        {"name",                 "TEXT"},
        {"shotSequenceTypeUUID", "TEXT NOT NULL"},
        {"sequenceTypeEnum",     "TEXT NOT NULL DEFAULT 'FIXED'"},
        {"animalUUID",           "TEXT"},
        {"stationNumber",        "INTEGER"},
        {"serverUpdateSeconds",  "INTEGER"}},
        {.word = "ROUNDEND"});
}

void dbMigration1600::alterOtherTables() {
    // The old shape is known by eventCategoryUUID, which the new list lacks. None of these columns
    // has a source entry, so no value is renamed or converted. The dates, maxArchers,
    // participationPolicy and tournamentType have no default, so an insert must supply them.
    recreate("tournament", whileColumn("eventCategoryUUID"), {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"name",                "TEXT"},
        {"description",         "TEXT"},
        {"startDate",           "INTEGER NOT NULL"},
        {"endDate",             "INTEGER NOT NULL"},
        {"entryType",           "TEXT"},
        {"maxArchers",          "INTEGER NOT NULL"},
        {"participationPolicy", "TEXT NOT NULL"},
        {"tournamentType",      "TEXT NOT NULL"},
        {"isPublished",         "INTEGER NOT NULL DEFAULT 0"},
        {"isRegistrationOpen",  "INTEGER NOT NULL DEFAULT 0"},
        {"locationUUID",        "TEXT"},
        {"serverUpdateSeconds", "INTEGER"}});
    // Here endSetDetails marks the old shape. An insert may leave out maxArchers, isPublished and
    // isShootingEnabled, which then become 0, but it must give both dates and the tournament.
    recreate("match", whileColumn("endSetDetails"), {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"tournamentUUID",      "TEXT NOT NULL"},
        {"name",                "TEXT"},
        {"description",         "TEXT"},
        {"maxArchers",          "INTEGER NOT NULL DEFAULT 0"},
        {"options",             "TEXT"},
        {"startDate",           "INTEGER NOT NULL"},
        {"isPublished",         "INTEGER NOT NULL DEFAULT 0"},
        {"roundTypeUUID",       "TEXT"},
        {"endDate",             "INTEGER NOT NULL"},
        {"scoringStyleUUID",    "TEXT"},
        {"serverUpdateSeconds", "INTEGER"},
        {"isShootingEnabled",   "INTEGER NOT NULL DEFAULT 0"}});
    // The mark is bowTypeUUID, which gives way to the word in bowType. That column has neither a
    // default nor a source expression, so nothing in this list derives it from the old identifier.
    rebuild("bow", whileColumn("bowTypeUUID"), {
        {"uuid",                "TEXT NOT NULL UNIQUE"},
        {"archerUUID",          "TEXT NOT NULL"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"isDeleted",           "INTEGER"},
        {"isSample",            "INTEGER"},
        {"name",                "TEXT"},
        {"langKey",             "TEXT"},
        {"handednessType",      "TEXT DEFAULT 'UNKNOWN'"},
        {"serverUpdateSeconds", "INTEGER"},
        {"bowType",             "TEXT NOT NULL"}});

    // These two have `created_at` and `updated_at`, but no trigger.
    constexpr std::string_view madeNow = "INTEGER DEFAULT (strftime('%s', 'now'))";
    // The two date columns are listed by hand, hence DateColumns::Without. Their default is the
    // Unix time in seconds, and SQLite wants such an expression in parentheses. It applies only
    // when an insert leaves the column out; an UPDATE keeps the old updated_at unless it sets a
    // new one. The foreign key uses `shot`, the name that alterArrowTable gives to the table of
    // scores.
    createIfMissing("shotMetric", {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"shotUUID",            "TEXT NOT NULL REFERENCES shot (uuid)"},
        {"metricType",          "TEXT NOT NULL"},
        {"floatMetric",         "FLOAT"},
        {"intMetric",           "FLOAT"},
        {"serverUpdateSeconds", "INTEGER"},
        {"created_at",          madeNow},
        {"updated_at",          madeNow}},
        {.dates = DateColumns::Without});
    // INDEX is a keyword of SQLite, so SQL written by hand must quote the column `index`. As in
    // `shotMetric`, code that changes a row has to set updated_at itself.
    createIfMissing("report", {
        {"uuid",                  "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",             "TEXT NOT NULL"},
        {"archerUUID",            "TEXT NOT NULL"},
        {"name",                  "TEXT NOT NULL"},
        {"index",                 "INTEGER NOT NULL"},
        {"faceGroupUUID",         "TEXT NOT NULL"},
        {"options",               "TEXT NOT NULL"},
        {"serverCounts",          "TEXT"},
        {"serverConstraintSpace", "TEXT"},
        {"serverGraphData",       "TEXT"},
        {"serverUpdateSeconds",   "INTEGER"},
        {"created_at",            madeNow},
        {"updated_at",            madeNow}},
        {.dates = DateColumns::Without});
}

// clang-format on
