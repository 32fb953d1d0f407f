// Adds 3D archery and the journal, and replaces references to small tables by words.

#include <array>

#include "base/edition.h"
#include "base/time/Clock.h"
#include "data/XLogicDatabase.h"
#include "data/catalogue/rounds.h"
#include "data/constants/databaseConstants.h"
#include "data/migrations/change.h"
#include "data/migrations/steps.h"
#include "data/migrations/steps/1.5/animals.h"
#include "data/migrations/uniquifier.h"

using namespace data;
using namespace catalogue;
using namespace databaseConstants;
using std::string, std::string_view;

namespace {

// Brings the database to 1.5 in one fixed run: migration(), at the end, calls the helpers one
// after another, and they share nothing but the database. The first steps put words beside old
// type identifiers and flags, the middle ones enter faces, styles and rounds that build on those
// columns, and the last one fills a new journal from old notes and changes. The order matters
// because later rows name earlier ones: a round refers to faces, a style, a category and a
// distance that must have been entered before it.
constexpr string_view modsFailure = "unable to insert mods for 1.5 DB: {code}";
constexpr string_view facesFailure = "unable to update face aspects: {code}";

// In databases whose first quivers got new identifiers before version 1.4 added this one.
void rekeyMicroQuiver() {
    // The identifier alone decides. A database that already has a row with it is left as it is.
    if (!doesRowExist("quiver", initialQuiver_Skinny)) uniquifier::uniquifyMicroQuiverUUID();
}

// A coach needs no first locations. Those of the coached archers have the same names, but events refer to
// them.
void changeLocations() {
    // Only this edition loses the four locations, and a row that an event refers to stays there
    // even if its name matches.
    if (edition() == Edition::Coach)
        db().run(R"(
            DELETE FROM location
            WHERE name IN ('Archery Range', 'Backyard Range', 'Tournament Range', 'Generic Field Range')
              AND uuid NOT IN (SELECT locationUUID FROM event))",
                 {}, "unable to update locations for DorvaneCoach V 1.5 update: {code}");
    // This insert stands outside the condition, so it runs in each edition. The owner is the
    // system, not an archer.
    insertRows("location", "uuid, noteUUID, ownerUUID, name, isDeleted",
               {{locationUnspecifiedUUID, "deprecated", systemOwnerUUID, "Unspecified", 0}},
               "unable to assert unspecified location into DB: {message}");
}

// Gives each set its own entry type, found by the path from endSet through round to event. Sets
// under 'scores' become 'CARD', and the rest keep the default 'TARGET'. The last choice remembered
// in keyvalue is put into the same words, so that 'target' reads 'TARGET' there and 'scores' reads
// 'CARD'.
void moveEntryTypeToEndSets() {
    // SQLite adds a NOT NULL column to a table only with a default that is not NULL. The default
    // also does half of the work, since the update below has to touch only the other sets.
    column("endSet", "entryTypeEnum", "TEXT NOT NULL DEFAULT 'TARGET'");
    db().run(R"(
        UPDATE endSet SET entryTypeEnum = 'CARD' WHERE roundUUID IN (
            SELECT round.uuid FROM round JOIN event ON event.uuid = round.eventUUID WHERE entryType = 'scores');
        UPDATE keyvalue SET value = 'TARGET' WHERE "key" = 'lastEntryType' AND value = 'target';
        UPDATE keyvalue SET value = 'CARD' WHERE "key" = 'lastEntryType' AND value = 'scores')",
             {}, "unable to update entryType update: {code}");
}

// clang-format off
void addCategories() {
    // The last of these is the category that bigGame gives to its rounds, so it has to be entered
    // before addRounds runs.
    insertRows("roundCategory", "uuid, name, langKey", {
        {roundCategoryCustom3D,  "Custom 3D",  "db_roundCategory_custom3D"},
        {roundCategoryOneTime3D, "OneTime 3d", "db_roundCategory_onetime3D"},
        {roundCategoryNFASField, "NFAS Field", "db_roundCategory_custom3D"},
    }, modsFailure);
}

// Works in three stages that can't be swapped: add the word columns, derive the words from the
// identifiers, then overwrite the identifiers. A distance with distanceTypeVariableUUID first gets
// 'VARIABLE', and only after that does its distanceTypeUUID become 'deprecated'. If the
// identifiers went first, nothing would be left to derive the words from.
void spellOutDistanceAndSequenceTypes() {
    constexpr string_view failure = "unable to update distance and roundEnd mods for 1.5 DB: {code}";
    column("distance", "distanceTypeEnum", "TEXT NOT NULL DEFAULT 'FIXED'");
    column("roundEnd", "sequenceTypeEnum", "TEXT NOT NULL DEFAULT 'FIXED'");
    // This column and the next have no default, so the ends that exist already hold NULL in both.
    column("roundEnd", "animalUUID",       "TEXT");
    column("roundEnd", "stationNumber",    "INTEGER");

    // The first column named is the key to look up, the second is the one to set. A distance whose
    // identifier is not listed keeps the default 'FIXED'.
    setByKey("distance", "distanceTypeUUID, distanceTypeEnum", {
        {distanceTypeFixedUUID,    "FIXED"},
        {distanceTypeVariableUUID, "VARIABLE"},
        {distanceTypeUnknownUUID,  "UNKNOWN"},
    }, failure);
    // 'FIXED' is also the default of the new column, so in practice only walk-up and fan ends
    // change here.
    setByKey("roundEnd", "shotSequenceTypeUUID, sequenceTypeEnum", {
        {shotSequenceTypeSinglePositionUUID, "FIXED"},
        {shotSequenceTypeWalkupUUID,         "WALKUP"},
        {shotSequenceTypeFanUUID,            "FAN"},
    }, failure);
    // From here on no row holds one of the identifiers listed above, so the same lookup would find
    // nothing and leave the words alone.
    db().run(R"(
        UPDATE distance SET distanceTypeUUID = 'deprecated';
        UPDATE roundEnd SET shotSequenceTypeUUID = 'deprecated')", {}, failure);
    // Two distances without a length, for ends whose distance is still open or is not told to the
    // archer. They are entered after the overwriting and so carry 'deprecated' themselves. The
    // stations of bigGame refer to the second one.
    insertRows("distance", "uuid, unitCount, unitType, distanceTypeUUID, distanceTypeEnum, ownerUUID", {
        {distanceTBDUUID,     0, "", "deprecated", "TBD",     systemOwnerUUID},
        {distanceUNKNOWNUUID, 0, "", "deprecated", "UNKNOWN", systemOwnerUUID},
    }, failure);
}

// Until now the three 3D faces looked left, or right when they were flipped.
void turnFlipsIntoAspects() {
    // An end and an analysis may have no aspect at all, so these two columns allow NULL, and NULL
    // also marks the rows still to be filled below.
    column("end",       "faceAspect",     "TEXT");
    column("analysis",  "faceAspect",     "TEXT");
    column("faceGroup", "hasFaceAspects", "INTEGER NOT NULL DEFAULT 0");
    // An end knows its face only through its set, while an analysis names the face itself, hence
    // the two different conditions. A flip of 0 gives 'LEFT' and 1 gives 'RIGHT'; with no ELSE,
    // another value leaves NULL. Rows that already have an aspect are passed over. The name "end"
    // needs its quotes because END is a keyword of SQL.
    db().run(R"(
        UPDATE "end" SET faceAspect = CASE isFaceFlipped WHEN 0 THEN 'LEFT' WHEN 1 THEN 'RIGHT' END
        WHERE faceAspect IS NULL AND setUUID IN (SELECT uuid FROM endSet WHERE faceUUID IN (:ibo, :asa, :asa14));
        UPDATE analysis SET faceAspect = CASE isFaceFlipped WHEN 0 THEN 'LEFT' WHEN 1 THEN 'RIGHT' END
        WHERE faceAspect IS NULL AND faceUUID IN (:ibo, :asa, :asa14);
        UPDATE faceGroup SET hasFaceAspects = canFlip)",
             {{"ibo", face3DIBO_LARGE_UUID}, {"asa", face3DASA_LARGE_UUID}, {"asa14", face3DASA14_LARGE_UUID}},
             facesFailure);
}

// A mini face has the print name of the small one.
constexpr struct {
    // The rows are filled by position, so the order of these fields must match them. The size is
    // given twice, and cm must equal inches times 2.54: 13 gives 33.02 and 17.5 gives 44.45. The
    // large IBO, ASA and ASA 14 faces are absent because addFaces updates their existing rows
    // instead.
    Uuid uuid; string_view langKey, type; double inches; string_view printname; double cm; Uuid group;
} newFaces[] = {
    {face3DIBO_XLARGE_UUID,     "db_face_3DIBO_xlarge",     "3D IBO",     30,   "3D IBO XLarge",     76.2,  faceGroup3DIBOUUID},
    {face3DIBO_MEDIUM_UUID,     "db_face_3DIBO_medium",     "3D IBO",     13,   "3D IBO Medium",     33.02, faceGroup3DIBOUUID},
    {face3DIBO_SMALL_UUID,      "db_face_3DIBO_small",      "3D IBO",     8,    "3D IBO Small",      20.32, faceGroup3DIBOUUID},
    {face3DIBO_MINI_UUID,       "db_face_3DIBO_mini",       "3D IBO",     5,    "3D IBO Small",      12.7,  faceGroup3DIBOUUID},
    {face3DASA_XLARGE_UUID,     "db_face_3DASA_xlarge",     "3D ASA",     30,   "3D ASA XLarge",     76.2,  faceGroup3DASAUUID},
    {face3DASA_MEDIUM_UUID,     "db_face_3DASA_medium",     "3D ASA",     13,   "3D ASA Medium",     33.02, faceGroup3DASAUUID},
    {face3DASA_SMALL_UUID,      "db_face_3DASA_small",      "3D ASA",     8,    "3D ASA Small",      20.32, faceGroup3DASAUUID},
    {face3DASA_MINI_UUID,       "db_face_3DASA_mini",       "3D ASA",     5,    "3D ASA Small",      12.7,  faceGroup3DASAUUID},
    {face3DASA14_XLARGE_UUID,   "db_face_3DASA14_xlarge",   "3D ASA 14",  30,   "3D ASA 14 XLarge",  76.2,  faceGroup3DASA14UUID},
    {face3DASA14_MEDIUM_UUID,   "db_face_3DASA14_medium",   "3D ASA 14",  13,   "3D ASA 14 Medium",  33.02, faceGroup3DASA14UUID},
    {face3DASA14_SMALL_UUID,    "db_face_3DASA14_small",    "3D ASA 14",  8,    "3D ASA 14 Small",   20.32, faceGroup3DASA14UUID},
    {face3DASA14_MINI_UUID,     "db_face_3DASA14_mini",     "3D ASA 14",  5,    "3D ASA 14 Small",   12.7,  faceGroup3DASA14UUID},
    {face3DNFAS_XLARGE_UUID,    "db_face_3DNFAS_xlarge",    "3D NFAS",    30,   "3D NFAS XLarge",    76.2,  faceGroupNFAS3D_UUID},
    {face3DNFAS_LARGE_UUID,     "db_face_3DNFAS_large",     "3D NFAS",    20,   "3D NFAS Large",     50.8,  faceGroupNFAS3D_UUID},
    {face3DNFAS_MEDIUM_UUID,    "db_face_3DNFAS_medium",    "3D NFAS",    13,   "3D NFAS Medium",    33.02, faceGroupNFAS3D_UUID},
    {face3DNFAS_SMALL_UUID,     "db_face_3DNFAS_small",     "3D NFAS",    8,    "3D NFAS Small",     20.32, faceGroupNFAS3D_UUID},
    {face3DNFAS_MINI_UUID,      "db_face_3DNFAS_mini",      "3D NFAS",    5,    "3D NFAS Small",     12.7,  faceGroupNFAS3D_UUID},
    {faceNFASField_XLARGE_UUID, "db_face_NFASField_xlarge", "NFAS Field", 17.5, "NFAS Field XLarge", 44.45, faceGroupNFASField_UUID},
    {faceNFASField_LARGE_UUID,  "db_face_NFASField_large",  "NFAS Field", 13.5, "NFAS Field Large",  34.29, faceGroupNFASField_UUID},
    {faceNFASField_MEDIUM_UUID, "db_face_NFASField_medium", "NFAS Field", 8.5,  "NFAS Field Medium", 21.59, faceGroupNFASField_UUID},
    {faceNFASField_SMALL_UUID,  "db_face_NFASField_small",  "NFAS Field", 4,    "NFAS Field Small",  10.16, faceGroupNFASField_UUID},
};

void addFaces() {
    // Faces that were the only size of their group now become the large one among several. 20
    // inches times 2.54 gives 50.8 cm. The identifiers stay, so whatever was shot on them still
    // finds its face.
    setByKey("face", "uuid, langKey, size, cmDiameter", {
        {face3DIBO_LARGE_UUID,   "db_face_3DIBO_large",   20, 50.8},
        {face3DASA_LARGE_UUID,   "db_face_3DASA_large",   20, 50.8},
        {face3DASA14_LARGE_UUID, "db_face_3DASA14_large", 20, 50.8},
    }, facesFailure);
    // Unit, scale factor and spot count are the same for each new face, so they are written here
    // and not in the table.
    for (const auto& f : newFaces)
        insertRows("face", "uuid, langKey, type, size, units, printname, cmDiameter, faceGroupUUID, "
                           "faceGroupScaleFactor, spotCount",
                   {{f.uuid, f.langKey, f.type, f.inches, "in", f.printname, f.cm, f.group, 1, 1}}, facesFailure);
    // The first group has aspects although it can't be flipped. From here on the two flags are
    // independent, and one can't be derived from the other.
    insertRows("faceGroup", "uuid, langKey, name, canFlip, hasFaceAspects", {
        {faceGroupNFAS3D_UUID,    "db_faceGroup_NFAS3D",    "nfas3D",    0, 1},
        {faceGroupNFASField_UUID, "db_faceGroup_NFASField", "nfasField", 0, 0},
    }, facesFailure);
    insertRows("scoringStyle", "uuid, langKey, name, description, isScoreStylePerArrow", {
        {scoringStyleNFAS_UUID, "db_scoringStyle_NFAS", "style NFAS", "deprecated", 1},
    }, facesFailure);
    // A face group can be scored in a style only through a row here. The third row links a group
    // that this method does not create.
    insertRows("faceGroupToScoreStyle", "faceGroupUUID, scoringStyleUUID", {
        {faceGroupNFAS3D_UUID,    scoringStyleNFAS_UUID},
        {faceGroupNFASField_UUID, scoringStyleNFAS_UUID},
        {faceGroupNfaaIndoorUUID, scoreStyle123456_UUID},
    }, facesFailure);
}

// One arrow at each of `targets`. At each, the archer chooses the station by the size of the face.
RoundRow bigGame(int targets, Uuid round, Uuid set, const std::array<Uuid, 4>& stations) {
    // For 36 targets the key is "NFASField_bigGame_36", which gives
    // "db_roundType_NFASField_bigGame_36" for the round and "db_roundSet_NFASField_bigGame_36" for
    // its set.
    const string key = "NFASField_bigGame_" + std::to_string(targets);
    // The second and third field of the set are empty, where the Stafford round below has a
    // distance and a face, because here each station brings its own. The order of `stations`
    // therefore counts: the first identifier goes to the small face, the last to the XLarge one.
    return {.uuid = round, .name = "deprecated", .langKey = "db_roundType_" + key, .description = "deprecated",
            .category = roundCategoryNFASField, .style = scoringStyleNFAS_UUID, .sets = {
        {set, {}, {}, 1, targets, 120, "deprecated", "db_roundSet_" + key, {
            {stations[0], "Unmarked Distance; Small Face",  distanceUNKNOWNUUID, faceNFASField_SMALL_UUID},
            {stations[1], "Unmarked Distance; Medium Face", distanceUNKNOWNUUID, faceNFASField_MEDIUM_UUID},
            {stations[2], "Unmarked Distance; Large Face",  distanceUNKNOWNUUID, faceNFASField_LARGE_UUID},
            {stations[3], "Unmarked Distance; XLarge Face", distanceUNKNOWNUUID, faceNFASField_XLARGE_UUID}}}}};
}

// The identifiers are written out, not generated, so the same round has the same identifier in
// each database. The Stafford round has 24 ends of 3 arrows, 72 in all.
void addRounds() {
    insertRounds({
        bigGame(36, "5304EDDD-A423-0AA4-9923-CEC2D1DEF6BF", "5304EDDD-C757-3864-55FA-96698E39CC33",
                   {"5304EDDD-E05A-5134-390E-8DF1759C3EDD", "5304EDDD-8443-7324-49B9-FC1998E54956",
                    "5304EDDD-5E8D-B7B4-05A5-A8B32CAE4539", "5304EDDD-7BF5-1574-75C8-C42C66698925"}),
        bigGame(40, "53051ECD-390E-D4E4-0D92-AA851E3F4FE6", "53051ECD-6CFA-AB84-3163-CC34B97D2E62",
                   {"530517B4-1C24-82E4-E9C3-9D7146A2E870", "530517B4-CD1B-BFC4-3945-8D72AEFE40A5",
                    "530517B4-79AA-C1C4-3D25-C634A6176A3F", "530517B4-F8F5-BB94-6D78-D2628E9BA5CA"}),

        {.uuid = "531707AB-34FB-4C44-0D85-DBABC6294125", .name = "deprecated",
         .langKey = "db_roundType_Metric_stafford", .description = "deprecated",
         .category = roundCategoryIndoor, .style = scoreStyleZeroToTenXUUID, .sets = {
            {"531707AB-1ED2-8E04-BDF3-F16F09EEC58B", 30_m, "FITA Full 80cm", 3, 24, 120, "deprecated",
             "db_roundSet_simple"}}},
    });
}

// Changes the catalogue only, to 10 ends of 3, or 30 arrows. Rounds already shot keep their shape,
// because endSet has its own arrowsPerEnd and endsInSet.
void shootBrayInThrees() {
    setByKey("roundSet", "uuid, arrowsPerEnd, endsInSet", {
        {"518D3440-000B-8BD4-B1B6-B62A68750E2C", 3, 10},  // Bray I
        {"518D3440-000D-8BD4-B1B6-B62A68750E2C", 3, 10},  // Bray II
    }, modsFailure);
}

// The columns from comment to subType may be NULL, so an entry fills only what its type needs. The
// import in startJournal gives no serverUpdateSeconds, so its entries begin with 0.
void addJournalTable() {
    createIfMissing("logEntry", {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"archerUUID",          "TEXT NOT NULL"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"logEntryTypeEnum",    "TEXT NOT NULL"},
        {"serverUpdateSeconds", "INTEGER NOT NULL DEFAULT 0"},
        {"date",                "INTEGER NOT NULL"},
        {"comment",             "TEXT"},
        {"imageUUID",           "TEXT"},
        {"intValue",            "INTEGER"},
        {"floatValue",          "REAL"},
        {"subType",             "TEXT"},
    });
}
// clang-format on

void startJournal() {
    // The table itself is the mark that the import is done. Each imported entry gets a fresh
    // identifier, so a second import could not recognise the first and would enter each note
    // again.
    if (doesTableExist("logEntry")) return;
    addJournalTable();

    // Training notes had no date. They get one a few hours ago, each a second later, to keep their order.
    const auto trainingNotes = R"(
        SELECT ownerUUID, :now - 10001 + row_number() OVER (ORDER BY rowid), noteText FROM note
        WHERE noteTypeEnum = 'TRAININGLOG' ORDER BY rowid)";
    // Takes the date of the change, or else the time it was created, or else now, because
    // logEntry.date must not be NULL.
    const auto changes =
        R"(SELECT ownerUUID, COALESCE(date, created_at, :now), name FROM "change" ORDER BY rowid)";
    // The entry of a change only has room for its name, so its comment becomes another entry.
    const auto remarksOnChanges = R"(
        SELECT ownerUUID, COALESCE(date, created_at, :now), comment FROM "change"
        WHERE comment <> '' AND isSample IS NOT 1 ORDER BY rowid)";
    // The three queries return owner, time and text in the same order, so one loop serves them
    // all, with the owner as archer too. If now is 1000000, the first training note gets 990000
    // and the second 990001. A remark gets the same time as its change. The test for an empty
    // comment also drops NULL, while IS NOT 1 keeps changes whose isSample is NULL.
    for (const auto& [type, rows] :
         {std::pair{"TEXT", trainingNotes}, {"CHANGE", changes}, {"TEXT", remarksOnChanges}})
        for (Query old(rows, {{"now", Clock::epoch()}}); old.next();)
            insertRows(
                "logEntry", "uuid, archerUUID, ownerUUID, logEntryTypeEnum, date, comment",
                {{utilsUUID::getUUID(), old[0], old[0], type, old[1], old[2]}},
                "Unable to execute the insert into logEntry from Note ... result code: {code} -- {message}");
}

}  // namespace

void dbMigration1500::migration() {
    rekeyMicroQuiver();
    changeLocations();
    moveEntryTypeToEndSets();
    addCategories();
    spellOutDistanceAndSequenceTypes();
    turnFlipsIntoAspects();
    // Has to follow turnFlipsIntoAspects, which adds hasFaceAspects and copies canFlip into it for
    // each group. Run the other way round, that copy would set the flag of the NFAS 3D group back
    // to 0.
    addFaces();
    // Has to follow the steps that enter the NFAS category, the unknown distance, the NFAS faces
    // and their style, since the new rounds refer to all of these.
    addRounds();
    shootBrayInThrees();
    addAnimals();
    startJournal();
}
