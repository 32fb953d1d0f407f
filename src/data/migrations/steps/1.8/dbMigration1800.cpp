/*
 * Runs the database steps of 1.8 in a fixed order, partly with helpers from the neighbouring
 * sources. A full run goes through migration(), while migration1806() does a shorter one, and both
 * end with migration1816() and then migration1820(). The cleanup comes last because it compares
 * favorites with the rounds that the earlier steps insert.
 */
#include "data/migrations/steps/1.8/dbMigration1800.h"

#include "data/XLogicDatabase.h"
#include "data/catalogue/rounds.h"
#include "data/constants/roundConstants.h"
#include "data/migrations/change.h"
#include "data/migrations/steps.h"

using data::column;
using data::createIfMissing;
using data::setByKey;
using namespace catalogue;
using namespace databaseConstants;

namespace {

// Changes only the round type. Rounds that were shot keep their distances.
void fixLongMetricIII() {
    // In each pair the first value selects the roundSet row and the second is the distanceUUID to
    // store in it.
    setByKey("roundSet", "uuid, distanceUUID",
             {{0x00EC_id, "518A57FB-ED2C-2034-096D-B603401CBF14"},   // 50 meters
              {0x00ED_id, "518A57FB-1B49-8D54-D5A9-EB7BA204A790"}},  // 40 meters
             "unable to update the distances of Long Metric III: {code}  reason: {message}");
}

// clang-format off
void addTablesForMatches() {
    createIfMissing("matchToArcherMap", {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"status",              "TEXT NOT NULL"},
        {"archerUUID",          "TEXT NOT NULL"},
        {"matchUUID",           "TEXT NOT NULL"}});
    createIfMissing("notification", {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"toUUID",              "TEXT NOT NULL"},
        {"recordUUID",          "TEXT"},
        {"notificationType",    "TEXT NOT NULL"},
        {"isRead",              "INTEGER NOT NULL"},
        {"date",                "INTEGER NOT NULL"},
        {"serverUpdateSeconds", "INTEGER"}});
    // SQLite adds a NOT NULL column to an existing table only with a default other than NULL.
    // Messages that are already stored thus read 'VOID'.
    column("message", "messageType", "TEXT NOT NULL DEFAULT 'VOID'");
}
// clang-format on

}  // namespace

void dbMigration1800::migration() {
    alterLogEntryTable();
    fixLongMetricIII();
    buildNewPracticeRounds();
    addTablesForMatches();
    doEquipConfigUpgrade();
    createDAIRRound();
    migration1816();
    migration1820();
}

// Calls makeSetupsOfSightings directly, without doEquipConfigUpgrade, so the equipConfig table and
// the column sighting.equipConfigUUID must exist beforehand.
void dbMigration1800::migration1806() {
    makeSetupsOfSightings();
    migration1816();
    migration1820();
}

// Running these statements again changes nothing further. NOT IN is true for every row when the
// subquery is empty, so roundType and sighting must be filled before this runs, or all favorites
// and marks would go.
void dbMigration1800::migration1820() {
    db().run(R"(
        UPDATE roundSet SET faceUUID = :full122 WHERE roundTypeUUID = :canadian900;
        UPDATE roundSet SET shotsPerEnd = 3, endsInSet = 10 WHERE uuid = :at35Meters;
        DELETE FROM changeLog WHERE tablename = 'analysis';
        DELETE FROM favorite WHERE roundTypeUUID NOT IN (SELECT uuid FROM roundType);
        DELETE FROM mark WHERE sightingUUID NOT IN (SELECT uuid FROM sighting))",
             {{"full122", "5189BBA4-0040-A2E4-A1BA-B4F73381AD48"},
              {"canadian900", roundTypeUUID_CANADIAN900},
              {"at35Meters", roundSetUUID_CANADIAN900_35Meters}},
             "unable update canadian 900 round issues: {code}   reason: {message}");
}
