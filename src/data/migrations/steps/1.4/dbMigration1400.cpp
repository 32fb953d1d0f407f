// Adds coaches, all built-in distances, and keys for the names of round sets.

#include "base/edition.h"
#include "base/log.h"
#include "data/XLogicDatabase.h"
#include "data/catalogue/rounds.h"
#include "data/constants/databaseConstants.h"
#include "data/constants/roundConstants.h"
#include "data/migrations/change.h"
#include "data/migrations/steps.h"
#include "data/migrations/uniquifier.h"

using namespace data;
using namespace catalogue;
using namespace databaseConstants;
using std::string, std::string_view;

namespace {

constexpr string_view roundTypeFailure = "unable to update roundTypes for 1.4: {code}";

void clearRetiredColumns() {
    db().run(R"(
        UPDATE roundType SET description = 'deprecated';
        UPDATE scoringStyle SET description = 'deprecated';
        UPDATE analysis SET scoringStyleRowid = 0, faceGroupRowid = 0, ownerUUID = archerUUID)");
}

// clang-format off
void addColumns() {
    column("analysis",  "serverUpdateSeconds", "INTEGER");
    column("round",     "useInsideOut",        "INTEGER NOT NULL DEFAULT 0");
    column("analysis",  "scoredInsideOut",     "INTEGER NOT NULL DEFAULT 0");
    column("event",     "xCount",              "INTEGER");
    column("round",     "xCount",              "INTEGER");
    column("endSet",    "xCount",              "INTEGER");
    column("changeLog", "precidence",          "INTEGER");
}

void addRelationsAndMessages() {
    createIfMissing("userRelation", {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"coachUUID",           "TEXT NOT NULL"},
        {"archerUUID",          "TEXT NOT NULL"},
        {"type",                "TEXT NOT NULL DEFAULT 'VOID'"},
        {"serverUpdateSeconds", "INTEGER NOT NULL DEFAULT 0"},
    });
    createIfMissing("archerGroup", {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"name",                "TEXT NOT NULL"},
        {"iconTypeEnum",        "TEXT NOT NULL DEFAULT 'CIRCLE'"},
        {"iconColorEnum",       "TEXT NOT NULL DEFAULT 'WHITE'"},
        {"serverUpdateSeconds", "INTEGER NOT NULL DEFAULT 0"},
    });
    createIfMissing("archerGroupMap", {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"userRelationUUID",    "TEXT NOT NULL"},
        {"archerGroupUUID",     "TEXT NOT NULL"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"serverUpdateSeconds", "INTEGER NOT NULL DEFAULT 0"},
    });
    createIfMissing("message", {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"content",             "TEXT NOT NULL"},
        {"toUUID",              "TEXT NOT NULL"},
        {"fromUUID",            "TEXT NOT NULL"},
        {"imageUUID",           "TEXT"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"isRead",              "INTEGER NOT NULL DEFAULT 0"},
        {"serverUpdateSeconds", "INTEGER NOT NULL DEFAULT 0"},
    });
}

// In the coach edition the coach takes the place of the archers.
void addCoaches() {
    if (edition() == Edition::Coach)
        db().run("DELETE FROM user; DELETE FROM archer; DELETE FROM archerPreference", {},
                 "unable to delete prior archers from the DB: {code}");

    if (doesTableExist("coach")) return;
    createIfMissing("coach", {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"syncState",           "TEXT NOT NULL DEFAULT 'UNKNOWN'"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"serverUpdateSeconds", "INTEGER"},
    });
    if (edition() != Edition::Coach) return;
    insertRows("user", "uuid, ownerUUID, type", {{initialCoachUUID, initialCoachUUID, "COACH"}},
               "unable to assert the initial Coach User into the DB: {code}");
    insertRows("coach", "uuid, ownerUUID", {{initialCoachUUID, initialCoachUUID}},
               "unable to assert the initial Coach into the DB: {code}");
}
// clang-format on

// Afterwards there is a built-in fixed distance for each number from 1 to 200 in each unit, which the pickers
// need. Identifiers are made of unit and number, except for two older ones.
void assertNewDistances() {
    db().run(R"(
        WITH RECURSIVE counts(n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM counts WHERE n < 200),
        units(digit, unit) AS (VALUES (1, 'Feet'), (2, 'Meters'), (3, 'Yards'))
        INSERT INTO distance (uuid, unitCount, unitType, distanceTypeUUID, ownerUUID, created_at, updated_at)
        SELECT CASE n || ' ' || unit WHEN '1 Feet' THEN '52A0D7E0-3259-7F74-35AB-E15B430F931C'
                                     WHEN '42 Feet' THEN '52A0D7E0-460C-F444-C13D-EA601865F851'
                                     ELSE printf('52A0D7E0-%d%03d-7F74-35AB-E15B430F931C', digit, n) END,
               n, unit, :fixed, :system, 1386263027, 1386263027
        FROM units, counts
        WHERE (n, unit) NOT IN (
            SELECT unitCount, unitType FROM distance WHERE distanceTypeUUID = :fixed AND ownerUUID = :system)
        ORDER BY digit, n)",
             {{"fixed", distanceTypeFixedUUID}, {"system", systemOwnerUUID}},
             "unable to new distances into DB: {message}");
}

// Replaces an archer's own fixed distances up to 100 by the built-in ones.
void foldCustomDistances() {
    constexpr string_view failure =
        "unable to remove custom distances from the DB replacing them with system distance values: {code} "
        "reason: {message}";
    db().run(R"(
        CREATE TEMP TABLE folded (custom TEXT PRIMARY KEY, twin TEXT);
        INSERT OR IGNORE INTO folded SELECT own.uuid, twin.uuid
        FROM distance AS own JOIN distance AS twin USING (unitCount, unitType, distanceTypeUUID)
        WHERE own.ownerUUID <> :system AND twin.ownerUUID = :system AND distanceTypeUUID = :fixed
          AND unitCount BETWEEN 1 AND 100
        ORDER BY twin.rowid)",
             {{"fixed", distanceTypeFixedUUID}, {"system", systemOwnerUUID}}, failure);
    for (const string table : {"analysis", "roundArrow", "roundEnd", "roundSet", "endSet", "sighting"})
        db().run("UPDATE " + table + " SET distanceUUID = twin FROM folded WHERE custom = distanceUUID", {},
                 failure);
    db().run(R"(
        UPDATE keyvalue SET value = twin FROM folded WHERE custom = value;
        DELETE FROM distance WHERE uuid IN (SELECT custom FROM folded);
        DROP TABLE folded)",
             {}, failure);
}

void addOtherTargetsAndMicroShaft() {
    const auto user = db().first<string>("SELECT uuid FROM user ORDER BY rowid LIMIT 1");
    if (!user) return;
    constexpr string_view failure = "unable to insert mods for 1.4 DB: {code}";
    insertRows("roundCategory", "uuid, name, langKey",
               {{roundCategoryOtherTarget, "Other Target", "db_roundCategory_other"}}, failure);
    insertRows("shaft", "uuid, name, langKey, arrowDiameter, isDeleted, category, created_at, updated_at",
               {{shaftMicroUUID, "Micro Shaft", "db_shaft_genericMicro", 0.25, 0, "aaa_generic", 1, 1}},
               failure);

    if (edition() == Edition::Coach) return;
    // Added with the name of the skinny quiver, which version 1.6 corrects.
    insertRows("quiver",
               "uuid, name, langKey, archerUUID, ownerUUID, shaftUUID, isDeleted, isSample, arrowCount",
               {{initialQuiver_Micro, "My Skinny Outdoor Arrows", "db_quiver_myMicro", user, user,
                 shaftMicroUUID, 0, 0, 12}},
               "unable to insert quiver for 1.4: {code}");
}

// clang-format off
void addRounds() {
    constexpr string_view full80 = "FITA Full 80cm", full122 = "FITA Full 122cm";
    insertRounds({
        {.uuid = roundTypeUUID_T2S900, .name = "T2S 900", .langKey = "db_roundType_T2S900",
         .category = roundCategoryOtherTarget, .sets = {
            {roundSetUUID_T2S900_35Meters,      35_m, full122, 5, 6, 240},
            {roundSetUUID_T2S900_30Meters,      30_m, full122, 5, 6, 240},
            {roundSetUUID_T2S900_25Meters,      25_m, full122, 5, 6, 240}}},

        {.uuid = roundTypeUUID_CANADIAN900, .name = "Canadian 900", .langKey = "db_roundType_CANADIAN900",
         .category = roundCategoryOtherTarget, .sets = {
            {roundSetUUID_CANADIAN900_55Meters, 55_m, full80,  5, 6, 240},
            {roundSetUUID_CANADIAN900_45Meters, 45_m, full80,  5, 6, 240},
            {roundSetUUID_CANADIAN900_35Meters, 35_m, full80,  5, 6, 240}}},
    });
}
// clang-format on

// All simple sets share a key, whose text is composed of arrows, distance and face.
void giveSetsKeysForNames() {
    constexpr string_view failure = "unable to set langKey on roundSets: {code}";
    column("roundSet", "langKey", "TEXT");
    db().run(R"(
        UPDATE roundSet SET name = NULL, langKey = 'db_roundSet_simple'
        WHERE arrowsPerEnd IS NOT NULL AND distanceUUID IS NOT NULL)",
             {}, failure);
    // clang-format off
    setByKey("roundSet", "name, langKey", {
        {"First 14 Field Stations",        "db_roundSet_first14FieldStations"},
        {"Second 14 Field Stations",       "db_roundSet_second14FieldStations"},
        {"14 Field Stations",              "db_roundSet_14FieldStations"},
        {"15 Field Stations",              "db_roundSet_15FieldStations"},
        {"First 14 Hunter Stations",       "db_roundSet_first14HunterStations"},
        {"Second 14 Hunter Stations",      "db_roundSet_second14HunterStations"},
        {"14 Hunter Stations",             "db_roundSet_14HunterStations"},
        {"15 Hunter Stations",             "db_roundSet_15HunterStations"},
        {"14 NFAA Animal Stations",        "db_roundSet_14NFAAAnimal"},
        {"14 IFAA Animal Stations",        "db_roundSet_14IFAAAnimal"},
        {"15 NFAA Animal Stations",        "db_roundSet_15NFAAAnimal"},
        {"15 IFAA Animal Stations",        "db_roundSet_15IFAAAnimal"},
        {"3 Arrows at 10 Positions",       "db_roundSet_3At10"},
        {"4 Arrows at each of 7 Stations", "db_roundSet_4At7"},
        {"12 FITA Field: Unmarked Red",    "db_roundSet_waFieldRed12UM"},
        {"12 FITA Field: Unmarked Blue",   "db_roundSet_waFieldBlue12UM"},
        {"12 FITA Field: Unmarked Yellow", "db_roundSet_waFieldYellow12UM"},
        {"12 FITA Field: Marked Red",      "db_roundSet_waFieldRed12M"},
        {"12 FITA Field: Marked Blue",     "db_roundSet_waFieldBlue12M"},
        {"12 FITA Field: Marked Yellow",   "db_roundSet_waFieldYellow12M"},
        {"15 Expert Field Stations",       "db_roundSet_15ExpertField"},
    }, failure);
    // clang-format on
    db().run("UPDATE roundSet SET name = NULL WHERE langKey IS NOT NULL", {}, failure);
}

// A set without a number of ends is shot station by station, which is right for the marked half of a peg
// round.
void shootMarkedHalvesInOrder() {
    setByKey("roundSet", "uuid, endsInSet",
             {{"518D3445-0401-8BD4-B1B6-B62A68750E2C", std::nullopt},
              {"518D3445-0501-8BD4-B1B6-B62A68750E2C", std::nullopt},
              {"518D3445-0601-8BD4-B1B6-B62A68750E2C", std::nullopt}},
             roundTypeFailure);
}

void deleteWithdrawnRoundType() {
    const Params type = {{"type", withdrawnRoundTypeUUID}};
    if (doesQueryHaveResult("SELECT 1 FROM round WHERE roundTypeUUID = :type", type)) return;
    db().run("DELETE FROM roundType WHERE uuid = :type; DELETE FROM roundSet WHERE roundTypeUUID = :type",
             type, roundTypeFailure);
}

}  // namespace

void dbMigration1400::migration() {
    logit("Applying 1.400 changes to DB");
    uniquifier::uniquifyArcherPreferenceUUID();
    uniquifier::uniquifyChangeUUID();
    clearRetiredColumns();
    addColumns();
    addRelationsAndMessages();
    addCoaches();
    assertNewDistances();
    foldCustomDistances();
    addOtherTargetsAndMicroShaft();
    addRounds();
    giveSetsKeysForNames();
    shootMarkedHalvesInOrder();
    deleteWithdrawnRoundType();
}
