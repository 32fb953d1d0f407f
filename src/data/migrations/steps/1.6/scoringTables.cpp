// The tables of scores in version 1.6, which calls "shot" what was an "arrow" before.

#include "data/constants/databaseConstants.h"
#include "data/migrations/change.h"
#include "data/migrations/steps.h"

using data::rebuild;
using data::whileColumn;
using namespace databaseConstants;

// clang-format off

void dbMigration1600::alterEventTable() {
    // The presence of eventTypeUUID marks the old shape, so it must stay out of this list. A third
    // entry is the source of a column, either an old name or an SQL expression. `isHistorical IS
    // 1` yields 0 for NULL, where `=` would yield NULL and break the NOT NULL. The uuid is UNIQUE
    // because `round` refers to it, and SQLite accepts only a unique parent column.
    rebuild("event", whileColumn("eventTypeUUID"), {
        {"rowid",               "INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT"},
        {"uuid",                "TEXT NOT NULL UNIQUE"},
        {"name",                "TEXT COLLATE NOCASE"},
        {"date",                "INTEGER"},
        {"endDate",             "INTEGER"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"archerUUID",          "TEXT"},
        {"teamUUID",            "TEXT"},
        {"locationUUID",        "TEXT NOT NULL"},
        {"eventType",           "TEXT NOT NULL"},
        {"categoryType",        "TEXT NOT NULL"},
        {"score",               "INTEGER NOT NULL DEFAULT 0"},
        {"maxScore",            "INTEGER NOT NULL DEFAULT 0"},
        {"shotsTaken",          "INTEGER NOT NULL DEFAULT 0", "arrowsScored"},
        {"maxShots",            "INTEGER NOT NULL DEFAULT 0", "maxArrows"},
        {"xCount",              "INTEGER"},
        {"hasPicts",            "INTEGER NOT NULL DEFAULT 0"},
        {"isSample",            "INTEGER NOT NULL DEFAULT 0"},
        {"isHistorical",        "INTEGER NOT NULL DEFAULT 0", "isHistorical IS 1"},
        {"tournamentUUID",      "TEXT"},
        {"serverUpdateSeconds", "INTEGER"},
        {"lockedToDeviceUUID",  "TEXT"}},
        {.word = "EVENT"});
}

// The middle of the chain from event to shot: it refers to `event`, and `endSet` refers to its
// uuid, which therefore has to stay UNIQUE.
void dbMigration1600::alterRoundTable() {
    // Here syncState marks the old shape. Only the two counters change their names, from
    // arrowsScored to shotsTaken and from maxArrows to maxShots. The index on eventUUID serves the
    // search for the rounds of an event, which a foreign key alone does not speed up in SQLite.
    rebuild("round", whileColumn("syncState"), {
        {"rowid",               "INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT"},
        {"uuid",                "TEXT NOT NULL UNIQUE"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"eventUUID",           "TEXT NOT NULL REFERENCES event (uuid)"},
        {"scoringStyleUUID",    "TEXT"},
        {"roundTypeUUID",       "TEXT NOT NULL"},
        {"faceGroupUUID",       "TEXT NOT NULL"},
        {"matchUUID",           "TEXT"},
        {"maxDate",             "INTEGER"},
        {"minDate",             "INTEGER"},
        {"hasPicts",            "INTEGER"},
        {"useInsideOut",        "INTEGER NOT NULL DEFAULT 0"},
        {"score",               "INTEGER NOT NULL DEFAULT 0"},
        {"maxScore",            "INTEGER NOT NULL DEFAULT 0"},
        {"shotsTaken",          "INTEGER NOT NULL DEFAULT 0", "arrowsScored"},
        {"maxShots",            "INTEGER NOT NULL DEFAULT 0", "maxArrows"},
        {"xCount",              "INTEGER DEFAULT NULL"},
        {"serverUpdateSeconds", "INTEGER"}},
        {.indexes = {{"roundEventIndex", "eventUUID"}}});
}

// Uses the same mark as `round`, a column syncState that the new list lacks, but the two tables
// are converted independently.
void dbMigration1600::alterSetTable() {
    // timerEnabled is derived from the old time limit: 240 seconds give 1 and 0 gives 0. A missing
    // limit also gives 1, because IS NOT treats NULL as a value that differs from 0. entryType has
    // no default and takes the value of entryTypeEnum, and setInRound must not be NULL either.
    rebuild("endSet", whileColumn("syncState"), {
        {"rowid",               "INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT"},
        {"uuid",                "TEXT NOT NULL UNIQUE"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"roundUUID",           "TEXT NOT NULL REFERENCES round (uuid)"},
        {"roundSetUUID",        "TEXT"},
        {"distanceUUID",        "TEXT"},
        {"endsInSet",           "INTEGER"},
        {"name",                "TEXT COLLATE NOCASE"},
        {"shotsPerEnd",         "INTEGER",                    "arrowsPerEnd"},
        {"secondsPerEnd",       "INTEGER"},
        {"timerEnabled",        "INTEGER",                    "secondsPerEnd IS NOT 0"},
        {"faceUUID",            "TEXT"},
        {"numberedArrows",      "INTEGER NOT NULL DEFAULT 0"},
        {"shotMetrics",         "INTEGER NOT NULL DEFAULT 0"},
        {"date",                "INTEGER"},
        {"score",               "INTEGER NOT NULL DEFAULT 0"},
        {"maxScore",            "INTEGER NOT NULL DEFAULT 0"},
        {"shotsTaken",          "INTEGER NOT NULL DEFAULT 0", "arrowsScored"},
        {"maxShots",            "INTEGER NOT NULL DEFAULT 0", "maxArrows"},
        {"xCount",              "INTEGER DEFAULT NULL"},
        {"setInRound",          "INTEGER NOT NULL"},
        {"entryType",           "TEXT NOT NULL",              "entryTypeEnum"},
        {"serverUpdateSeconds", "INTEGER"}},
        {.indexes = {{"setRoundIndex", "roundUUID"}}});
}

// END is a keyword of SQL, so statements written by hand have to put the name of this table in
// double quotes, as the foreign key of `shot` does.
void dbMigration1600::alterEndTable() {
    // The new table has no archerUUID, which makes that column the mark of the old shape. No rowid
    // is declared, unlike in `endSet`, but SQLite still keeps a hidden one, and endsOf() sorts by
    // it when two ends have the same endOfSet. The index on setUUID serves the search for the ends
    // of a set.
    rebuild("end", whileColumn("archerUUID"), {
        {"uuid",                "TEXT NOT NULL UNIQUE"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"setUUID",             "TEXT NOT NULL REFERENCES endSet (uuid)"},
        {"roundEndUUID",        "TEXT"},
        {"firstPlacementTime",  "INTEGER"},
        {"startTime",           "INTEGER"},
        {"deltaSeconds",        "INTEGER"},
        {"timerState",          "TEXT"},
        {"endOfSet",            "INTEGER"},
        {"isComplete",          "INTEGER"},
        {"faceAspect",          "TEXT"},
        {"matchMetrics",        "TEXT"},
        {"imageUUID",           "TEXT"},
        {"serverUpdateSeconds", "INTEGER"}},
        {.indexes = {{"endSetIndex", "setUUID"}}, .word = "END"});
}

// Turns the old table `arrow` into `shot`, which frees the name for the numbered arrows.
// createNewArrowTable depends on this, since it does nothing while a table `arrow` exists.
void dbMigration1600::alterArrowTable() {
    // The old sequence number only had a meaning in animal rounds: which of the three arrows it was.
    constexpr std::string_view placeAtAnimal = R"(iif(endUUID IN (
        SELECT "end".uuid FROM "end" JOIN endSet ON endSet.uuid = setUUID JOIN round ON round.uuid = roundUUID
        JOIN roundType ON roundType.uuid = roundTypeUUID WHERE roundCategoryUUID IN (:adult, :youth, :cub)),
        sequenceNumber, NULL))";

    // The old sequence number moves to clusterShotNumber, and sequenceNumber itself is emptied. A
    // 2 from a round of one of the three animal categories stays 2, and from any other round it
    // becomes NULL. A shot whose end, set, round or round type is missing drops out of the joins
    // and also gets NULL. The names in params must match the placeholders in placeAtAnimal.
    // arrowUUID is filled later, by linkShotsToArrows, for shots that have an arrowNumber.
    rebuild("shot", whileColumn("arrowInEnd"), {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"archerUUID",          "TEXT NOT NULL"},
        {"endUUID",             "TEXT NOT NULL REFERENCES \"end\" (uuid)"},
        {"roundArrowUUID",      "TEXT"},
        {"shaftUUID",           "TEXT NOT NULL"},
        {"arrowNumber",         "INTEGER"},
        {"arrowUUID",           "TEXT"},
        {"sequenceNumber",      "INTEGER",                    "NULL"},
        {"clusterShotNumber",   "INTEGER",                    placeAtAnimal},
        {"shotInEnd",           "INTEGER NOT NULL DEFAULT 0", "arrowInEnd"},
        {"angle",               "REAL"},
        {"distance",            "REAL"},
        {"score",               "INTEGER"},
        {"scoreString",         "TEXT"},
        {"scoringSpot",         "INTEGER"},
        {"date",                "INTEGER"},
        {"serverUpdateSeconds", "INTEGER"}},
        {.indexes = {{"shotEndIndex", "endUUID"}},
         .oldName = "arrow",
         .params = {{"adult", roundCategoryNfaaAnimalAdult}, {"youth", roundCategoryNfaaAnimalYouth},
                    {"cub", roundCategoryNfaaAnimalCub}}});
}

// The meaning of arrowUUID changes here: before, it named the shot, and afterwards it names the
// numbered arrow. Linking the arrows relies on both new columns, shotUUID and arrowUUID.
void dbMigration1600::alterAnalysisTable() {
    // Only the competition identifier gives COMPETITION. Everything else becomes PRACTICE, also
    // NULL, because a comparison with NULL is not true for iif. So the result is never NULL, as
    // the column requires.
    constexpr std::string_view eventTypeWord = "iif(eventTypeUUID = :competition, 'COMPETITION', 'PRACTICE')";

    // The old arrowUUID goes to shotUUID. The new arrowUUID is set to NULL on purpose, so that no
    // identifier of a shot remains in a column that now names an arrow; linkShotsToArrows fills it
    // afterwards. The uuid is not UNIQUE, so a shot may have two rows. AUTOINCREMENT gives a later
    // insert a higher rowid, and lostShots() relies on that when it takes the highest one. The
    // placeholder :competition in eventTypeWord gets its value from params.
    rebuild("analysis", whileColumn("eventTypeUUID"), {
        {"rowid",                "INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT"},
        {"uuid",                 "TEXT NOT NULL"},
        {"ownerUUID",            "TEXT NOT NULL"},
        {"shotUUID",             "TEXT NOT NULL", "arrowUUID"},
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
        {"eventType",            "TEXT NOT NULL", eventTypeWord},
        {"angle",                "REAL"},
        {"distance",             "REAL"},
        {"score",                "INTEGER NOT NULL"},
        {"scoreString",          "TEXT NOT NULL"},
        {"scoringSpot",          "INTEGER"},
        {"shaftDiameter",        "REAL NOT NULL", "arrowDiameter"},
        {"arrowNumber",          "INTEGER"},
        {"arrowUUID",            "TEXT",          "NULL"},
        {"sequenceNumber",       "INTEGER"},
        {"faceCmDiameter",       "REAL NOT NULL"},
        {"faceGroupScaleFactor", "REAL NOT NULL"},
        {"endOfSet",             "INTEGER NOT NULL"},
        {"date",                 "INTEGER"},
        {"isSample",             "INTEGER"},
        {"scoredInsideOut",      "INTEGER NOT NULL DEFAULT 0"},
        {"faceAspect",           "TEXT"},
        {"serverUpdateSeconds",  "INTEGER"}},
        {.indexes = {{"eventTypeIndex", "eventType"},     {"faceGroupIndex", "faceGroupUUID"},
                     {"roundTypeIndex", "roundTypeUUID"}, {"scoringStyleIndex", "scoringStyleUUID"},
                     {"faceIndex", "faceUUID"},           {"distanceIndex", "distanceUUID"},
                     {"bowIndex", "bowUUID"},             {"quiverIndex", "quiverUUID"}},
         .params = {{"competition", eventTypeCompetitionUUID}}});
}

// clang-format on
