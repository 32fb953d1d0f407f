/*
 * Adds rounds to the catalogue: practice rounds, double 720 rounds and the DAIR round with its
 * face and scoring styles. The two constant tables hold only what differs between rounds, and
 * roundOf expands a row into a full RoundRow with names, language keys and sets. That goes to
 * insertMissingRounds, or to relabel where the round exists under other keys. Categories, faces
 * and styles are written before the rounds that refer to them.
 */
#include "data/catalogue/rounds.h"
#include "data/constants/databaseConstants.h"
#include "data/constants/roundConstants.h"
#include "data/migrations/change.h"
#include "data/migrations/steps.h"
#include "data/migrations/steps/1.8/dbMigration1800.h"

// "db_rount…" is misspelt, but stored so in every database.

using namespace catalogue;
using namespace databaseConstants;
using data::insertRows;
using data::rowsIfMissing;
using data::setByKey;
using std::string, std::to_string;

namespace {

// One round with a single set; everything else about it is the same for all rows and stands in
// roundOf.
struct Practice {
    int meters, faceCm;
    Uuid round, set;
};

// The order of the two sets matters, because roundOf numbers their language keys by position.
struct Double720 {
    int meters, faceCm;
    Uuid round, sets[2];
};

// clang-format off
constexpr Practice practices[] = {
    {18,  40, roundTypeUUID_practice36At18M, roundSetUUID_practice36At18M},
    {30,  80, roundTypeUUID_practice36At30M, roundSetUUID_practice36At30M},
    {40,  80, roundTypeUUID_practice36At40M, roundSetUUID_practice36At40M},
    {50,  80, roundTypeUUID_practice36At50M, roundSetUUID_practice36At50M},
    {60, 122, roundTypeUUID_practice36At60M, roundSetUUID_practice36At60M},
    {70, 122, roundTypeUUID_practice36At70M, roundSetUUID_practice36At70M},
    {90, 122, roundTypeUUID_practice36At90M, roundSetUUID_practice36At90M},
};

// Distances of 50 and 40 meters occur with two face sizes, so only distance and face together
// identify a row. migration1816Patch picks out rows by a distance of 30 meters; a further row at
// 30 would be inserted there too, not relabelled.
constexpr Double720 doubles[] = {
    {70, 122, roundTypeUUID_double720At70M122CM, {roundSetUUID_double720At70M122CM_1,
                                                  roundSetUUID_double720At70M122CM_2}},
    {60, 122, roundTypeUUID_double720At60M122CM, {roundSetUUID_double720At60M122CM_1,
                                                  roundSetUUID_double720At60M122CM_2}},
    {50, 122, roundTypeUUID_double720At50M122CM, {roundSetUUID_double720At50M122CM_1,
                                                  roundSetUUID_double720At50M122CM_2}},
    {40, 122, roundTypeUUID_double720At40M122CM, {roundSetUUID_double720At40M122CM_1,
                                                  roundSetUUID_double720At40M122CM_2}},
    {50,  80, roundTypeUUID_double720At50M80CM,  {roundSetUUID_double720At50M80CM_1,
                                                  roundSetUUID_double720At50M80CM_2}},
    {40,  80, roundTypeUUID_double720At40M80CM,  {roundSetUUID_double720At40M80CM_1,
                                                  roundSetUUID_double720At40M80CM_2}},
    {30,  80, roundTypeUUID_double720At30M80CM,  {roundSetUUID_double720At30M80CM_1,
                                                  roundSetUUID_double720At30M80CM_2}},
};
// clang-format on

Face fullFace(int cm) {
    // Faces are referred to by text, so the spelling counts: 80 gives "FITA Full 80cm".
    return "FITA Full " + to_string(cm) + "cm";
}

// The row for 18 meters yields the name "Practice 36 @ 18Meters" and the key
// "db_rountType_practice36_18Meters". Its only set has the round's name and 6 times 6 arrows,
// which makes the 36.
RoundRow roundOf(const Practice& row) {
    const string at = to_string(row.meters) + "Meters", name = "Practice 36 @ " + at;
    return {.uuid = row.round,
            .name = name,
            .langKey = "db_rountType_practice36_" + at,
            .category = roundCategoryPracticeMetricUUID,
            .style = scoreStyleZeroToTenXUUID,
            .sets = {{row.set, meters(row.meters), fullFace(row.faceCm), 6, 6, 240, name,
                      "db_rountSet_practice36_" + at}}};
}

// For 70 meters and 122 cm the suffix is "70Meters122CM", which ends the name and all keys.
// Without the face size the two rounds at 50 meters would get equal names.
RoundRow roundOf(const Double720& row) {
    const string at = to_string(row.meters) + "Meters" + to_string(row.faceCm) + "CM";
    RoundRow round{.uuid = row.round,
                   .name = "WA Double 720 @ " + at,
                   .langKey = "db_rountType_double720_" + at,
                   .category = roundCategoryFita,
                   .style = scoreStyleZeroToTenXUUID};
    // The number in the key is taken before the set is appended: the list has size 0 at first,
    // giving "db_rountSet1_double720_…", then 1, giving "db_rountSet2_double720_…". Each set has 6
    // times 12, or 72, arrows, so the round has 144.
    for (const Uuid& set : row.sets)
        round.sets.push_back({set, meters(row.meters), fullFace(row.faceCm), 6, 12, 240, round.name,
                              "db_rountSet" + to_string(round.sets.size() + 1) + "_double720_" + at});
    return round;
}

// Writes only langKey, in the round's row and in those of its sets, found by uuid. Names and all
// other columns stay as they are stored.
void relabel(const RoundRow& round) {
    constexpr auto error = "unable update roundType and roundSet names: {code}   reason: {message}";
    setByKey("roundType", "uuid, langKey", {{round.uuid, round.langKey}}, error);
    for (const SetRow& set : round.sets)
        setByKey("roundSet", "uuid, langKey", {{set.uuid, set.langKey}}, error);
}

void doNewFaces() {
    constexpr Uuid group = faceGroupDAIR_UUID;
    constexpr auto error = "unable create new faces: {code}   reason: {message}";
    // The group stands for everything below. Where it exists nothing is added, so a face or style
    // added to these lists later would not reach such a database.
    if (doesRowExist("faceGroup", group)) return;

    // clang-format off
    insertRows("faceGroup", "uuid, langKey, name, canFlip, hasFaceAspects", {
        {group, "db_faceGroup_DAIR", "DAIR", 0, 1}}, error);
    // The size is given twice: 13.5 inches times 2.54 is 34.29 cm. The printname "DAIR Large" is
    // the text by which createDAIRRound names its face, so both must change together.
    insertRows("face", "uuid, langKey, type, size, units, printname, cmDiameter, faceGroupUUID, "
                       "faceGroupScaleFactor, spotCount", {
        {faceDAIR_LARGE_UUID, "db_face_DAIR_large", "DAIR", 13.5, "in", "DAIR Large", 34.29, group, 1, 1}},
        error);
    insertRows("scoringStyle", "uuid, langKey, name, description, isScoreStylePerArrow", {
        {scoringStyleDAIR11_UUID,   "db_scoringStyle_DAIR11",   "style DAIR11",   "deprecated", 0},
        {scoringStyleDAIR10_UUID,   "db_scoringStyle_DAIR10",   "style DAIR10",   "deprecated", 0},
        {scoringStyleDAIR1114_UUID, "db_scoringStyle_DAIR1114", "style DAIR1114", "deprecated", 0},
        {scoringStyleDAIR1014_UUID, "db_scoringStyle_DAIR1014", "style DAIR1014", "deprecated", 0}}, error);
    // All four styles are offered for the group; createDAIRRound gives its round
    // scoringStyleDAIR1014_UUID.
    insertRows("faceGroupToScoreStyle", "faceGroupUUID, scoringStyleUUID", {
        {group, scoringStyleDAIR11_UUID},
        {group, scoringStyleDAIR1114_UUID},
        {group, scoringStyleDAIR10_UUID},
        {group, scoringStyleDAIR1014_UUID}}, error);
    // clang-format on
}

}  // namespace

// The category goes in first because every practice round refers to it.
void dbMigration1800::buildNewPracticeRounds() {
    rowsIfMissing("roundCategory", "uuid, name, langKey",
                  {{roundCategoryPracticeMetricUUID, "Practice: Metric", "db_roundCategory_practiceMetric"}},
                  "unable to assert an initial roundCategory data into the DB: {code}");
    for (const Practice& row : practices) insertMissingRounds({roundOf(row)});
}

// The face and the style must exist before the round that uses them. One set of 3 times 10 makes
// 30 arrows at 20 yards.
void dbMigration1800::createDAIRRound() {
    doNewFaces();
    insertMissingRounds({{.uuid = roundTypeUUID_DAIR,
                          .name = "Delta ASA Indoor Round",
                          .langKey = "db_rountType_DAIR",
                          .category = roundCategoryIndoor,
                          .style = scoringStyleDAIR1014_UUID,
                          .sets = {{roundSetUUID_DAIR, 20_yd, "DAIR Large", 3, 10, 240, "DAIR End-Set",
                                    "db_rountSet_DAIR"}}}});
}

// Can follow an earlier run, since only rounds that are not there yet are inserted.
void dbMigration1800::migration1816() {
    for (const Double720& row : doubles) insertMissingRounds({roundOf(row)});
}

// Version 1.814 already had all but the round at 30 meters, with other keys.
void dbMigration1800::migration1816Patch() {
    // The round at 30 meters is inserted and the other six get the language keys that roundOf
    // builds now.
    for (const Double720& row : doubles)
        row.meters == 30 ? insertMissingRounds({roundOf(row)}) : relabel(roundOf(row));
}
