#include "base/edition.h"
#include "data/XLogicDatabase.h"
#include "data/migrations/change.h"
#include "data/migrations/referenceRows.h"
#include "data/migrations/steps/1.8/dbMigration1800.h"

using data::column;
using data::createIfMissing;
using std::string;

namespace {

// SQL for the identifier of a setup, which is one bow with one quiver: the first half of the bow's and the
// second half of the quiver's, so that all devices of an archer compute the same. NULL if one of them is
// missing.
string setupOf(const string& bow = "bowUUID", const string& quiver = "quiverUUID") {
    return "substr(" + bow + ", 1, 18) || substr(" + quiver + ", 19, 18)";
}

// `pairs` selects `ownerUUID`, `bowUUID` and `quiverUUID`.
void addMissingSetups(const string& pairs, Params params, std::string_view error) {
    db().run("INSERT OR IGNORE INTO equipConfig (uuid, ownerUUID, bowUUID, quiverUUID) SELECT " + setupOf() +
                 ", ownerUUID, bowUUID, quiverUUID FROM (" + pairs + ") WHERE " + setupOf() + " NOTNULL",
             params, error);
}

void linkToSetups(const string& table, std::string_view error) {
    db().run("UPDATE " + table + " SET equipConfigUUID = " + setupOf() + " WHERE " + setupOf() +
                 " IN (SELECT uuid FROM equipConfig)",
             {}, error);
}

void makeSetupsOfShots(const Uuid& user) {
    constexpr auto error = "unable to update shot.equipConfigUUID: {code} reason: {message}";
    addMissingSetups(R"(SELECT DISTINCT :user AS ownerUUID, bowUUID, quiverUUID FROM shot
                        WHERE score NOTNULL AND bowUUID IN (SELECT uuid FROM bow)
                                            AND quiverUUID IN (SELECT uuid FROM quiver))",
                     {{"user", user}}, error);
    linkToSetups("shot", error);
    linkToSetups("analysis", error);
}

void makeCurrentSetup(const Uuid& user) {
    constexpr auto error = "unable to update user.currentEquipConfigUUID: {code} reason: {message}";
    addMissingSetups(R"(SELECT uuid AS ownerUUID, currentBowUUID AS bowUUID, currentQuiverUUID AS quiverUUID
                        FROM user WHERE uuid = :user)",
                     {{"user", user}}, error);
    db().run("UPDATE user SET currentEquipConfigUUID = " + setupOf("currentBowUUID", "currentQuiverUUID") +
                 " WHERE uuid = :user",
             {{"user", user}}, error);
}

// Also marks setups as deleted whose bow or quiver no longer exists.
void retireSetupsOfDeletedEquipment() {
    db().run(R"(UPDATE equipConfig SET isDeleted =
                       bowUUID    NOT IN (SELECT uuid FROM bow    WHERE NOT COALESCE(isDeleted, 0))
                    OR quiverUUID NOT IN (SELECT uuid FROM quiver WHERE NOT COALESCE(isDeleted, 0)))",
             {}, "unable to update equipConfig.isDeleted: {code} reason: {message}");
}

}  // namespace

void dbMigration1800::makeSetupsOfSightings() {
    constexpr auto error = "unable to update sighting.equipConfigUUID: {code} reason: {message}";
    addMissingSetups("SELECT ownerUUID, bowUUID, quiverUUID FROM sighting ORDER BY rowid", {}, error);
    linkToSetups("sighting", error);
}

void dbMigration1800::doEquipConfigUpgrade() {
    column("user", "currentEquipConfigUUID", "TEXT");
    if (doesTableExist("equipConfig")) return;

    // clang-format off
    createIfMissing("equipConfig", {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"bowUUID",             "TEXT NOT NULL"},
        {"quiverUUID",          "TEXT NOT NULL"},
        {"serverUpdateSeconds", "INTEGER"},
        {"name",                "TEXT"},
        {"isDeleted",           "INTEGER NOT NULL DEFAULT 0"}});
    // clang-format on
    for (const char* table : {"shot", "analysis", "sighting"}) column(table, "equipConfigUUID", "TEXT");

    const Uuid user = fetchDefaultUserUUID();
    makeSetupsOfShots(user);  // first, so that only the shots of these setups are linked
    if (edition() == Edition::Archer) makeCurrentSetup(user);
    makeSetupsOfSightings();
    retireSetupsOfDeletedEquipment();
    db().run("UPDATE report SET serverCounts = NULL, serverConstraintSpace = NULL, serverGraphData = NULL",
             {}, "unable to clear the server's data of the reports: {code} reason: {message}");
}
