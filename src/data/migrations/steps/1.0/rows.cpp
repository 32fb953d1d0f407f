// The first rows of a database of version 1.0. Never correct one here: later steps and other devices find
// them by identifier and by name.

#include "base/edition.h"
#include "data/catalogue/catalogue.h"
#include "data/constants/databaseConstants.h"
#include "data/migrations/change.h"
#include "data/migrations/steps.h"

using data::insertRows;

namespace {

using namespace databaseConstants;
// Stands for SQL NULL in a row: the bounds of a fixed distance, or a face that belongs to no
// equivalency group.
constexpr auto null = std::nullopt;

// clang-format off

void insertKinds() {
    // insertRows splits the list into names and matches values to them by position, so each row
    // needs exactly as many values as there are names, or it throws. Here "uuid, name" becomes
    // INSERT INTO "bowType" ("uuid", "name") SELECT ?1, ?2, run six times with one row each. The
    // first two rows are needed again for the bows of insertArcherWithEquipment.
    insertRows("bowType", "uuid, name", {
        {bowTypeRecurveUUID,    "Recurve"},
        {bowTypeCompoundUUID,   "Compound"},
        {bowTypeLongbowUUID,    "Longbow"},
        {bowTypeHistoricalUUID, "Historical Bow"},
        {bowTypeFlatbowUUID,    "Flatbow"},
        {bowTypeCrossbowUUID,   "Crossbow"},
    }, "unable to assert an initial bowType into the DB: {code}");

    insertRows("skillLevel", "uuid, name", {
        {skillLevelBeginnerUUID,     "Beginner"},
        {skillLevelIntermediateUUID, "Intermediate"},
        {skillLevelExpertUUID,       "Expert"},
    }, "unable to assert an initial skillLevel: {code}");

    // insertDistances uses the first two. fetchFixedDistanceUUID and fetchVariableDistanceUUID
    // also compare with these identifiers as long as the distance table has no distanceTypeEnum
    // column, so another value in the distances would make them throw in later steps. The names
    // play no part in that search.
    insertRows("distanceType", "uuid, name", {
        {distanceTypeFixedUUID,    "Fixed Distance"},
        {distanceTypeVariableUUID, "Variable Distance"},
        {distanceTypeUnknownUUID,  "Unknown Distance"},
    }, "unable to assert an initial distanceType: {code}");

    // Both names come from constants and not from literals. A change to such a constant alters
    // what new databases receive, while existing ones keep the old text.
    insertRows("eventType", "uuid, name", {
        {eventTypeCompetitionUUID, eventTypeCompetition},
        {eventTypePracticeUUID,    eventTypePractice},
    }, "unable to assert an initial eventType into the DB: {code}");

    insertRows("eventCategory", "uuid, name", {
        {eventCategoryTargetUUID, "Target Archery"},
        {eventCategoryFieldUUID,  "Field Archery"},
        {eventCategory3DUUID,     "3D Archery"},
        {eventCategoryMixedUUID,  "Mixed Discipline Archery"},
    }, "unable to assert an initial eventCategory data into the DB: {code}");

    // These constants do not have UUID in their names, yet they fill the uuid column like the
    // others.
    insertRows("roundCategory", "uuid, name", {
        {roundCategoryHidden,       "Hidden"},
        {roundCategoryIndoor,       "Indoor"},
        {roundCategoryFita,         "FITA"},
        {roundCategoryImperial,     "Imperial"},
        {roundCategoryMetric,       "Metric"},
        {roundCategoryAussie,       "Aussie"},
        {roundCategoryNfaaTarget,   "Nfaa Target"},
        {roundCategoryCustomTarget, "Custom Target"},
        {roundCategoryField,        "Field"},
        {roundCategoryFieldAnimal,  "Field Animal"},
    }, "unable to assert an initial roundCategory data into the DB: {code}");

    insertRows("shotSequenceType", "uuid, name", {
        {shotSequenceTypeSinglePositionUUID, "Single Position"},
        {shotSequenceTypeWalkupUUID,         "Walk Up"},
        {shotSequenceTypeFanUUID,            "Multi-Position Fan"},
    }, "unable to assert an initial shotSequenceType data into the DB: {code}");

    insertRows("shotType", "uuid, name", {
        {shotTypeNormalUUID, "Each shots counts on its own"},
        {shotType123UUID,    "First to score of 3 shots"},
    }, "unable to assert an initial shotType data into the DB: {code}");

    insertRows("noteType", "uuid, name", {
        {noteTypeEventUUID,    "Event Notes"},
        {noteTypeLocationUUID, "Location Notes"},
    }, "unable to assert an initial noteType data into the DB: {code}");
}

// Fills both sides of a many-to-many relation and then the table between them. The order matters:
// the pairs at the end name groups and styles by the identifiers inserted just before. The groups
// are also needed by insertFaces, where each face names one of them. A new group needs at least
// one pair as well, or no style is linked to its faces.
void insertFaceGroupsAndTheirStyles() {
    // Only the three 3D groups have canFlip 1. The group named "NFAA Field" serves two kinds of
    // face: insertFaces puts both the field and the hunter faces into it, so a style linked to it
    // applies to both.
    insertRows("faceGroup", "uuid, name, canFlip", {
        {faceGroupFitaUUID,            "FITA Target",       0},
        {faceGroupNfaaIndoorUUID,      "NFAA Indoor",       0},
        {faceGroupWorcesterUUID,       "Worcester",         0},
        {faceGroupFitaFieldUUID,       "FITA Field",        0},
        {faceGroupNfaaFieldHunterUUID, "NFAA Field",        0},
        {faceGroupNfaaExpertFieldUUID, "NFAA Expert Field", 0},
        {faceGroup3DIBOUUID,           "3D IBO",            1},
        {faceGroup3DASAUUID,           "3D ASA",            1},
        {faceGroup3DASA14UUID,         "3D ASA 14",         1},
        {faceGroupAnimalIfaaUUID,      "IFAA Animal",       0},
        {faceGroupAnimalNfaaUUID,      "NFAA Animal",       0},
    }, "unable to assert an initial faceGroup into the DB: {code}");

    // isScoreStylePerArrow is 1 only for the two animal styles, where the value depends on which
    // shot hits. It falls by 4 with each shot: a vital hit in the IFAA style counts 20, 16, then
    // 12, and a bonus hit in the NFAA style 21, 17, then 13. Long descriptions are split into
    // adjacent literals that the compiler joins without a gap, so the first half must end in a
    // space. The style for 3, 4, 5 and 6 is not listed, since dbMigration1030 inserts it and would
    // otherwise add it again.
    insertRows("scoringStyle", "uuid, name, isScoreStylePerArrow, description", {
        {scoreStyleZeroToTenXUUID, "10 Ring Scoring, Mark X for Inner 10", 0,
         "Shots are scored 0 for miss and 1-10 for each ring; the inner 10 is marked X. "
         "A five-ring face scores 0, 6-10 and X."},
        {scoreStyleZeroToInner10UUID, "10 Ring Scoring, Outer 10 Scores 9", 0,
         "Shots are scored 0 for miss and 1-9 for each ring; the outer 10 scores 9 "
         "and the inner 10 scores 10. A five-ring face scores 0 and 6-10."},
        {scoreStyleZeroToElevenUUID, "10 Rings, 11 for Inner 10 Ring", 0,
         "Shots are scored 0 for miss and 1-10 for each ring; the inner 10 scores 11. "
         "A five-ring face scores 0 and 6-11."},
        {scoreStyleImperialUUID, "Imperial 5 Ring Scoring: 9,7,5,3,1", 0,
         "Shots are scored 0 for miss and 1 for White, 3 for Black, 5 for Blue, 7 for Red and 9 for Gold."},
        {scoreStyleZero345XUUID, "3, 4, 5 Scoring, Mark X for Inner 5", 0,
         "Shots are scored 0 for miss and 3, 4 or 5 for each pair of rings; the inner 5 is marked X."},
        {scoreStyleZeroToFiveXUUID, "5 Ring Scoring 5,4,3,2,1: Mark X for Inner 5", 0,
         "Shots are scored 0 for miss and 1-5 for each ring; the inner 5 is marked X."},
        {scoreStyleWorcesterUUID, "5 Ring Scoring, of 5 Ring Target", 0,
         "Shots are scored 0 for miss and 1-5 for each concentric ring."},
        {scoringStyle3DIBO_UUID, "IBO 3D Scoring 5, 8, 10, 11", 0,
         "Shots are scored 5 for the body, 8 for the vitals, 10 for the blue ring "
         "and 11 for the small red ring."},
        {scoringStyle3DASA_UUID, "ASA 3D Scoring 5, 8, 10, 12", 0,
         "Shots are scored 5 for the body, 8 for the vitals, 10 for the blue ring "
         "and 12 for either small yellow ring."},
        {scoringStyle3DASA14_UUID, "ASA 3D Scoring 5, 8, 10, 12, 14", 0,
         "Shots are scored 5 for the body, 8 for the vitals, 10 for the blue ring, "
         "12 for either small yellow ring and 14 for the green ring outside the 10 zone."},
        {scoringStyleAnimalIfaa_UUID, "IFAA Animal Scoring 20/18", 1,
         "Vital or body scores 20/18 on the first shot, 16/14 on the second and 12/10 on the third."},
        {scoringStyleAnimalNfaa_UUID, "NFAA Animal Scoring 21/20/18", 1,
         "Bonus, vital or body scores 21/20/18 on the first shot, 17/16/14 on the second "
         "and 13/12/10 on the third."},
    }, "unable to assert an initial scoringStyle into the DB: {code}");

    // Each row allows one style for one group. The FITA group has five, the other ten groups have
    // one each. A style may be shared: the one for 5 to 1 with X belongs to four groups. There is
    // no uuid column; a row is known by its two values together, which is how doesScoringMapExist
    // asks for it. Since insertRows does not look for duplicates, a pair must not be listed twice.
    insertRows("faceGroupToScoreStyle", "faceGroupUUID, scoringStyleUUID", {
        {faceGroupFitaUUID,            scoreStyleZeroToTenXUUID},
        {faceGroupFitaUUID,            scoreStyleZeroToInner10UUID},
        {faceGroupFitaUUID,            scoreStyleZeroToElevenUUID},
        {faceGroupFitaUUID,            scoreStyleZeroToFiveXUUID},
        {faceGroupFitaUUID,            scoreStyleImperialUUID},
        {faceGroupFitaFieldUUID,       scoreStyleZeroToFiveXUUID},
        {faceGroupNfaaIndoorUUID,      scoreStyleZeroToFiveXUUID},
        {faceGroupNfaaFieldHunterUUID, scoreStyleZero345XUUID},
        {faceGroupNfaaExpertFieldUUID, scoreStyleZeroToFiveXUUID},
        {faceGroupWorcesterUUID,       scoreStyleWorcesterUUID},
        {faceGroup3DIBOUUID,           scoringStyle3DIBO_UUID},
        {faceGroup3DASAUUID,           scoringStyle3DASA_UUID},
        {faceGroup3DASA14UUID,         scoringStyle3DASA14_UUID},
        {faceGroupAnimalIfaaUUID,      scoringStyleAnimalIfaa_UUID},
        {faceGroupAnimalNfaaUUID,      scoringStyleAnimalNfaa_UUID},
    }, "unable to assert an initial faceGroupToScoreStyle into the DB: {code}");
}

// The scale factor is the part of the full face that a face shows. Faces of one equivalency group can replace each
// other. Version 1.2 corrects the diameter of the six-ring face.
void insertFaces() {
    // Apart from the six-ring face, cmDiameter divided by the scale factor gives the full face: 20
    // / 0.5 = 40 for the Vegas 3-Spot, 16 / 0.4 = 40 for the NFAA 5-Spot. Sizes in inches are
    // converted with 2.54, so 16 in becomes 40.64. For the animal faces the size is twice the
    // smaller measure in the name: 7 x 4.5 in gives 9 in and 22.86 cm. fetchFaceUUID searches by
    // printname and throws if two rows share it, so each must stay unique.
    insertRows("face", "uuid, printname, type, size, units, cmDiameter, faceGroupUUID, "
                       "faceGroupScaleFactor, spotCount, equivalencyGroup", {
        {faceFita40_UUID,                        "FITA Full 40cm",                     "Fita Full",            40,   "cm", 40,    faceGroupFitaUUID,            1,   1, "FITA 40"},
        {"5189BBA4-0010-3794-019A-C7587B2011A2", "FITA Full 60cm",                     "Fita Full",            60,   "cm", 60,    faceGroupFitaUUID,            1,   1, null},
        {"5189BBA4-0020-A4E4-55DD-B7C61B97DE0F", "FITA Full 80cm",                     "Fita Full",            80,   "cm", 80,    faceGroupFitaUUID,            1,   1, "FITA 80"},
        {"5189BBA4-0030-5314-1D19-E990FFCE4C71", "FITA Full 92cm",                     "Fita Full",            92,   "cm", 92,    faceGroupFitaUUID,            1,   1, "FITA 92"},
        {"5189BBA4-0040-A2E4-A1BA-B4F73381AD48", "FITA Full 122cm",                    "Fita Full",            122,  "cm", 122,   faceGroupFitaUUID,            1,   1, null},
        {"5189BBA4-0050-CCD4-DDAD-83343B6D20C3", "FITA 6 Ring 80cm",                   "Fita 6 Ring",          48,   "cm", 40,    faceGroupFitaUUID,            0.6, 1, "FITA 80"},
        {"5189BBA4-0060-5DA4-E1F2-CB9F6E3AF5DD", "FITA 5 Ring 40cm",                   "Fita 5 Ring",          20,   "cm", 20,    faceGroupFitaUUID,            0.5, 1, "FITA 40"},
        {"5189BBA4-0070-EA24-F57F-E49936D4138B", "FITA 5 Ring 60cm",                   "Fita 5 Ring",          30,   "cm", 30,    faceGroupFitaUUID,            0.5, 1, null},
        {"5189BBA4-0080-B6C4-FD05-BD3792BC6558", "FITA 5 Ring 80cm",                   "Fita 5 Ring",          40,   "cm", 40,    faceGroupFitaUUID,            0.5, 1, "FITA 80"},
        {"5189BBA4-0090-58A4-7D5A-9C4AD2F1DE32", "FITA 5 Ring 92cm",                   "Fita 5 Ring",          46,   "cm", 46,    faceGroupFitaUUID,            0.5, 1, "FITA 92"},
        {"5189BBA4-0100-84B4-29A4-CAD207E25BB3", "FITA 5 Ring 122cm",                  "Fita 5 Ring",          61,   "cm", 61,    faceGroupFitaUUID,            0.5, 1, null},
        {"5189BBA4-0110-92E4-2D4E-BF3D161EFD4A", "FITA Vegas 3-Spot",                  "Fita Vegas 3-Spot",    20,   "cm", 20,    faceGroupFitaUUID,            0.5, 3, "FITA 40"},
        {"5189BBA4-0120-6364-B54A-95288883B00F", "FITA Vertical 3-Spot",               "Fita Vertical 3-Spot", 20,   "cm", 20,    faceGroupFitaUUID,            0.5, 3, "FITA 40"},
        {faceFitaField20_UUID,                   "FITA Field 20cm",                    "Fita Field",           20,   "cm", 20,    faceGroupFitaFieldUUID,       1,   1, null},
        {"5189BBA4-0210-BC54-E19F-B1162CFD26AD", "FITA Field 40cm",                    "Fita Field",           40,   "cm", 40,    faceGroupFitaFieldUUID,       1,   1, null},
        {"5189BBA4-0220-A064-B5B9-9CB5EBC5D924", "FITA Field 60cm",                    "Fita Field",           60,   "cm", 60,    faceGroupFitaFieldUUID,       1,   1, null},
        {"5189BBA4-0230-4074-19A7-EF1BA5BAC8B7", "FITA Field 80cm",                    "Fita Field",           80,   "cm", 80,    faceGroupFitaFieldUUID,       1,   1, null},
        {faceNfaaIndoor40_UUID,                  "NFAA Indoor 40cm",                   "NFAA Indoor",          40,   "cm", 40,    faceGroupNfaaIndoorUUID,      1,   1, "NFAA40"},
        {faceNfaaIndoor5Spot_UUID,               "NFAA Indoor 5-Spot",                 "NFAA Indoor 5-Spot",   16,   "cm", 16,    faceGroupNfaaIndoorUUID,      0.4, 5, "NFAA40"},
        {faceNfaaField20_UUID,                   "NFAA Field 20cm",                    "NFAA Field",           20,   "cm", 20,    faceGroupNfaaFieldHunterUUID, 1,   1, null},
        {"5189BBA4-0410-C454-8D0B-DD4F62FF742B", "NFAA Field 35cm",                    "NFAA Field",           35,   "cm", 35,    faceGroupNfaaFieldHunterUUID, 1,   1, null},
        {"5189BBA4-0420-2714-0D3A-FBA993BDBBDE", "NFAA Field 50cm",                    "NFAA Field",           50,   "cm", 50,    faceGroupNfaaFieldHunterUUID, 1,   1, null},
        {"5189BBA4-0430-C9C4-7905-B466DAD0767D", "NFAA Field 65cm",                    "NFAA Field",           65,   "cm", 65,    faceGroupNfaaFieldHunterUUID, 1,   1, null},
        {faceNfaaExpertField20_UUID,             "NFAA Expert Field 20cm",             "NFAA Expert Field",    20,   "cm", 20,    faceGroupNfaaExpertFieldUUID, 1,   1, null},
        {"5189BBA4-0550-DE24-2516-EC2BF0663228", "NFAA Expert Field 35cm",             "NFAA Expert Field",    35,   "cm", 35,    faceGroupNfaaExpertFieldUUID, 1,   1, null},
        {"5189BBA4-0560-1934-D1F0-B7C50E5E084C", "NFAA Expert Field 50cm",             "NFAA Expert Field",    50,   "cm", 50,    faceGroupNfaaExpertFieldUUID, 1,   1, null},
        {"5189BBA4-0570-4DB4-7980-D25D1582847C", "NFAA Expert Field 65cm",             "NFAA Expert Field",    65,   "cm", 65,    faceGroupNfaaExpertFieldUUID, 1,   1, null},
        {faceNfaaHunter20_UUID,                  "NFAA Hunter 20cm",                   "NFAA Hunter",          20,   "cm", 20,    faceGroupNfaaFieldHunterUUID, 1,   1, null},
        {"5189BBA4-0610-62E4-F1E8-82DD94411A11", "NFAA Hunter 35cm",                   "NFAA Hunter",          35,   "cm", 35,    faceGroupNfaaFieldHunterUUID, 1,   1, null},
        {"5189BBA4-0620-F234-4521-B5589E3C818B", "NFAA Hunter 50cm",                   "NFAA Hunter",          50,   "cm", 50,    faceGroupNfaaFieldHunterUUID, 1,   1, null},
        {"5189BBA4-0630-E4C4-E98B-ADC9785C9814", "NFAA Hunter 65cm",                   "NFAA Hunter",          65,   "cm", 65,    faceGroupNfaaFieldHunterUUID, 1,   1, null},
        {faceWorcester16_UUID,                   "Worcester 16in",                     "Worcester",            16,   "in", 40.64, faceGroupWorcesterUUID,       1,   1, null},
        {face3DIBO_LARGE_UUID,                   "IBO 3D",                             "3D IBO",               16.5, "in", 41.91, faceGroup3DIBOUUID,           1,   1, null},
        {face3DASA_LARGE_UUID,                   "ASA 3D",                             "3D ASA",               16.5, "in", 41.91, faceGroup3DASAUUID,           1,   1, null},
        {face3DASA14_LARGE_UUID,                 "ASA 3D w/ 14 Zone",                  "3D ASA 14",            16.5, "in", 41.91, faceGroup3DASA14UUID,         1,   1, null},
        {faceAnimalIfaaSmall_UUID,               "IFAA Animal Small 3.625 x 2.5 in",   "IFAA Animal",          5,    "in", 12.7,  faceGroupAnimalIfaaUUID,      1,   1, null},
        {"5189BBA4-0910-43C4-6D4B-B500090D3B27", "IFAA Animal Medium 7 x 4.5 in",      "IFAA Animal",          9,    "in", 22.86, faceGroupAnimalIfaaUUID,      1,   1, null},
        {"5189BBA4-0920-3494-D5E2-F7FAF3ABAF85", "IFAA Animal Large 10.5 x 7 in",      "IFAA Animal",          14,   "in", 35.56, faceGroupAnimalIfaaUUID,      1,   1, null},
        {"5189BBA4-0930-64C4-112F-AF10AA82C637", "IFAA Animal XLarge 14.5 x 9 in",     "IFAA Animal",          18,   "in", 45.72, faceGroupAnimalIfaaUUID,      1,   1, null},
        {faceAnimalNfaaSmall_UUID,               "NFAA Animal Small 3.375 x 2 in",     "NFAA Animal",          4,    "in", 10.16, faceGroupAnimalNfaaUUID,      1,   1, null},
        {"5189BBA4-0960-F954-0122-C73FCB5E51E4", "NFAA Animal Medium 6.75 x 4.25 in",  "NFAA Animal",          8.5,  "in", 21.59, faceGroupAnimalNfaaUUID,      1,   1, null},
        {"5189BBA4-0970-0AE4-C993-D07424A28592", "NFAA Animal Large 10.25 x 6.75 in",  "NFAA Animal",          13.5, "in", 34.29, faceGroupAnimalNfaaUUID,      1,   1, null},
        {"5189BBA4-0980-C4C4-6D6A-98913F9D6D90", "NFAA Animal XLarge 14.25 x 8.75 in", "NFAA Animal",          17.5, "in", 44.45, faceGroupAnimalNfaaUUID,      1,   1, null},
    }, "unable to assert an initial faces into the DB: {code}");
}

// Later steps find these rows through oldestDistance, which compares count, unit and type. The
// unit must therefore be spelled exactly as here: "Meters", "Yards" or "Feet". Among equal
// distances the search takes the one with the lowest rowid, so it matters that these rows go in
// before an archer can add others. No fixed count appears twice for the same unit.
void insertDistances() {
    // Every row ends in one of these two; "Unknown Distance" is given to none.
    const Uuid fixed = distanceTypeFixedUUID, variable = distanceTypeVariableUUID;
    // A fixed distance has only unitCount, and both bounds are NULL. A variable one has both
    // bounds, and its unitCount is the middle rounded down: 45 and 30 give 37.5, stored as 37.
    // fetchVariableDistanceUUID(45, 30, "Yards") finds that row by its bounds and not by the 37; a
    // NULL bound matches no such comparison. The type keeps equal counts apart: 50 yards exists as
    // a fixed distance and as the middle of 40 to 60. The last three rows are fixed again; their
    // place at the end makes no difference to the search.
    insertRows("distance", "uuid, unitCount, unitCountHigh, unitCountLow, unitType, distanceTypeUUID", {
        {"518A57FB-BCE8-5764-F546-A3FB5E15DA86", 10,  null, null, "Meters", fixed},
        {"518A57FB-6923-B754-3902-FF0AB6529470", 15,  null, null, "Meters", fixed},
        {distance18M_UUID,                       18,  null, null, "Meters", fixed},
        {"518A57FB-1D61-E5E4-85A5-FBBB1BBA6410", 20,  null, null, "Meters", fixed},
        {"518A57FB-A8A1-0E94-8DD9-A846B48CDF33", 25,  null, null, "Meters", fixed},
        {"518A57FB-81E7-6CC4-2963-FE01A732658B", 30,  null, null, "Meters", fixed},
        {"518A57FB-CAEE-E594-2173-A19126417159", 35,  null, null, "Meters", fixed},
        {"518A57FB-1B49-8D54-D5A9-EB7BA204A790", 40,  null, null, "Meters", fixed},
        {"518A57FB-FECD-4FD4-459C-90846320772B", 45,  null, null, "Meters", fixed},
        {"518A57FB-ED2C-2034-096D-B603401CBF14", 50,  null, null, "Meters", fixed},
        {"518A57FB-816A-9554-BDD8-DBC5ACD98B5C", 55,  null, null, "Meters", fixed},
        {"518A57FB-33E5-0284-FD1F-B187354A5216", 60,  null, null, "Meters", fixed},
        {"518A57FB-FECF-F154-3D11-B9913637C745", 65,  null, null, "Meters", fixed},
        {"518A57FB-274A-A414-35C5-B63824AF1BA1", 70,  null, null, "Meters", fixed},
        {"518A57FB-FCBC-B0C4-5187-F8213AD69AAB", 75,  null, null, "Meters", fixed},
        {"518A57FB-A592-36D4-B5E6-A7B0F678A8D6", 80,  null, null, "Meters", fixed},
        {"518A57FB-CFE8-9234-0DA8-D0309B7FE79A", 85,  null, null, "Meters", fixed},
        {"518A57FB-5DDA-9F54-39D2-E5961FAFBD2A", 90,  null, null, "Meters", fixed},
        {"518A57FB-9047-28F4-4DEA-9AAF56185040", 95,  null, null, "Meters", fixed},
        {"518A57FB-B74B-B204-CD89-A5625456AD76", 100, null, null, "Meters", fixed},
        {"518A57FB-BEDB-3A74-A15A-E6E25C273AEA", 10,  null, null, "Yards",  fixed},
        {"518A57FB-F55C-A1B4-2963-F9798C37DF18", 11,  null, null, "Yards",  fixed},
        {"518A57FB-2380-CD04-6DED-DF3524F5F3E4", 14,  null, null, "Yards",  fixed},
        {"518A57FB-BC83-7134-F9AC-AFDC1734425D", 15,  null, null, "Yards",  fixed},
        {"518A57FB-39F7-AF44-5113-CFB62C9B7069", 17,  null, null, "Yards",  fixed},
        {"518A57FB-E1CA-C634-5123-9E5A65D8D287", 19,  null, null, "Yards",  fixed},
        {"518A57FB-DA6B-B404-09F6-C5D99B814F7F", 20,  null, null, "Yards",  fixed},
        {"518A57FB-AE6C-57A4-D1DE-E799BF4D8ABE", 23,  null, null, "Yards",  fixed},
        {"518A57FB-DD22-0344-91F5-C65388E634A2", 24,  null, null, "Yards",  fixed},
        {"518A57FB-F53D-9A24-49F3-80023D799CED", 25,  null, null, "Yards",  fixed},
        {"518A57FB-CA6A-1B44-A5C3-C3BF6574C8DE", 28,  null, null, "Yards",  fixed},
        {"518A57FB-123B-0464-4598-FF3FC240C92D", 30,  null, null, "Yards",  fixed},
        {"518A57FB-1A4C-8A24-E514-89E4145AECDB", 32,  null, null, "Yards",  fixed},
        {"518A57FB-717B-5004-5577-DCA14785C51A", 35,  null, null, "Yards",  fixed},
        {"518A57FB-5A20-EC84-C1A0-96E2E15FB5FD", 36,  null, null, "Yards",  fixed},
        {"518A57FB-0381-2C04-6DAB-837F88E59679", 40,  null, null, "Yards",  fixed},
        {"518A57FB-EF63-8C84-2D21-FA27552B23C1", 41,  null, null, "Yards",  fixed},
        {"518A57FB-0999-4394-2D09-818E8B51DB22", 44,  null, null, "Yards",  fixed},
        {"518A57FB-3F81-4A94-31D7-FF37EDA66146", 45,  null, null, "Yards",  fixed},
        {"518A57FB-5596-F574-5905-D9EF7FA05D66", 48,  null, null, "Yards",  fixed},
        {"518A57FB-7797-6AF4-1940-8244F6638C27", 50,  null, null, "Yards",  fixed},
        {"518A57FB-F127-3A94-F1F0-F925FD8690E1", 52,  null, null, "Yards",  fixed},
        {"518A57FB-C5FF-04B4-E529-F97D3711186E", 53,  null, null, "Yards",  fixed},
        {"518A57FB-FD60-B874-FDF7-E419E6EDF753", 55,  null, null, "Yards",  fixed},
        {"518A57FB-C13C-6F74-B54B-BB03064820EB", 58,  null, null, "Yards",  fixed},
        {"518A57FB-CFB3-1294-A143-D23E5E5B678A", 59,  null, null, "Yards",  fixed},
        {"518A57FB-19B8-BE84-71B9-ED901F5D235A", 60,  null, null, "Yards",  fixed},
        {"518A57FB-13DC-E034-55AC-A16B64CF810A", 61,  null, null, "Yards",  fixed},
        {"518A57FB-36E3-A2F4-7D7C-F56EC85190E9", 64,  null, null, "Yards",  fixed},
        {"518A57FB-9101-F834-5D60-A031EE8AEAF2", 65,  null, null, "Yards",  fixed},
        {"518A57FB-A887-6F04-C12D-F004ECA13D3D", 70,  null, null, "Yards",  fixed},
        {"518A57FB-9A7C-4974-7909-A67EF9E5938C", 80,  null, null, "Yards",  fixed},
        {"518A57FB-8B3F-DDC4-1D4C-BB73DD35E769", 100, null, null, "Yards",  fixed},
        {"518A57FB-87C3-3D54-DDF1-C91B92A69672", 10,  null, null, "Feet",   fixed},
        {"518A57FB-2F5F-3E64-9D91-9361C74B842D", 15,  null, null, "Feet",   fixed},
        {"518A57FB-AE9D-ECE4-35AE-A23F892E3072", 20,  null, null, "Feet",   fixed},
        {"518A57FB-205D-C3A4-1D48-C24915131C6E", 25,  null, null, "Feet",   fixed},
        {"518A57FB-D5D9-9C14-2956-FAE7FEC63FCC", 30,  null, null, "Feet",   fixed},
        {"518A57FB-4AA1-B7C4-098C-BF6235221C0E", 35,  null, null, "Feet",   fixed},
        {"518A57FB-42B1-7AA4-2D96-939DDEF87BCE", 40,  null, null, "Feet",   fixed},
        {"518A57FB-D4FC-1504-3571-E2FD31EBDF75", 45,  null, null, "Feet",   fixed},
        {"518A57FB-E441-8294-9DAE-FF3BAD694E15", 50,  null, null, "Feet",   fixed},
        {"518A57FB-D436-44E4-9927-C3527BC62F03", 55,  null, null, "Feet",   fixed},
        {"518A57FB-01F3-2A34-0145-8E51EDD882DE", 60,  null, null, "Feet",   fixed},
        {"518A57FB-CB63-0BA4-E990-C03F43DBDBB7", 50,  60,   40,   "Yards",  variable},
        {"518A57FB-9F89-F084-352F-E2C46D5FA905", 37,  45,   30,   "Yards",  variable},
        {"518A57FB-216D-B484-E98F-8D891DEBABCD", 27,  35,   20,   "Yards",  variable},
        {"518A57FB-3E22-66C4-A9B0-C7CD6FD4843B", 15,  20,   10,   "Yards",  variable},
        {"518A57FB-B0B6-81F4-D54D-AB2FBD87899A", 75,  null, null, "Yards",  fixed},
        {"518A57FB-4641-8F04-A176-B89969F526E6", 85,  null, null, "Yards",  fixed},
        {"518A57FB-5267-EAE4-DD95-B037A8F3AB59", 90,  null, null, "Yards",  fixed},
    }, "unable to assert an initial distances into the DB: {code}");
}

// Must run before insertArcherWithEquipment, whose three quivers each refer to one of these
// shafts. fetchShaftUUID finds a shaft by its exact name and throws if there is none, so the names
// serve as keys as well as labels.
void insertShafts() {
    // Both dates are given as 1, so a default of the columns does not apply. The built-in shafts
    // thus start with the same dates in every new database, whenever it is created, and a present
    // time in seconds is later than theirs.
    insertRows("shaft", "uuid, name, arrowDiameter, isDeleted, category, created_at, updated_at", {
        {shaftSkinnyUUID,     "Skinny Shaft",      0.55, 0, "aaa_generic", 1, 1},
        {shaftMidsizeUUID,    "Midsize Shaft",     0.70, 0, "aaa_generic", 1, 1},
        {shaftLineBusterUUID, "Line-Buster Shaft", 1.0,  0, "aaa_generic", 1, 1},
    }, "unable to assert an initial arrow shafts into the DB: {code}");
}

void insertLocations() {
    // The list has no column for an archer, so both editions get the same four rows. All start
    // with isDeleted 0.
    insertRows("location", "uuid, name, isDeleted", {
        {initialLocation_ArcherRangeUUID,     "Archery Range",       0},
        {initialLocation_BackyardRangeUUID,   "Backyard Range",      0},
        {initialLocation_TournamentRangeUUID, "Tournament Range",    0},
        {initialLocation_FieldRangeUUID,      "Generic Field Range", 0},
    }, "unable to assert an initial location into the DB: {code}");
}

// Gives the Archer edition something to start with: one archer, three quivers, two bows, and a
// preferred bow and quiver. It relies on the bow types of insertKinds and the shafts of
// insertShafts, and the later blocks use identifiers from the earlier ones. Keep that order when
// adding a block.
void insertArcherWithEquipment() {
    const Uuid archer = initialArcherUUID;
    // First, because the blocks below write this identifier into archerUUID.
    insertRows("archer", "uuid, name, gender, email", {
        {archer, "", "", ""},
    }, "unable to assert an initial Archer: {code}");

    // Name and shaft must agree: the indoor arrows get the thickest shaft, with diameter 1.0, and
    // the outdoor arrows the thinnest, with 0.55.
    insertRows("quiver", "uuid, name, archerUUID, shaftUUID, isDeleted, isSample", {
        {initialQuiver_Linebusters, "My Indoor Line Buster Arrows", archer, shaftLineBusterUUID, 0, 0},
        {initialQuiver_Midsized,    "My Midsized Arrows",           archer, shaftMidsizeUUID,    0, 0},
        {initialQuiver_Skinny,      "My Skinny Outdoor Arrows",     archer, shaftSkinnyUUID,     0, 0},
    }, "unable to assert an initial quiver into the DB: {code}");

    // Only two of the six bow types get a bow; the recurve bow becomes the preferred one below.
    insertRows("bow", "uuid, name, archerUUID, bowTypeUUID, isDeleted, isSample", {
        {initialBow_MyRecurve,  "My Recurve Bow",  archer, bowTypeRecurveUUID,  0, 0},
        {initialBow_MyCompound, "My Compound Bow", archer, bowTypeCompoundUUID, 0, 0},
    }, "unable to assert an initial bows into the DB: {code}");

    // Preferences are pairs of key and value, and the key decides what the value refers to: a bow
    // in the first row, a quiver in the second. Both must be among the rows inserted above. The
    // identifiers of the preferences themselves come from utilsUUID::getUUID() at run time and not
    // from constants, so other code has to search for them by archer and key.
    insertRows("archerPreference", "uuid, archerUUID, key, value", {
        {utilsUUID::getUUID(), archer, archerPreferenceKeyBow,    initialBow_MyRecurve},
        {utilsUUID::getUUID(), archer, archerPreferenceKeyQuiver, initialQuiver_Skinny},
    }, "unable to assert an initial archerPreference into the DB: {code}");
}

// The coach is a row of the same archer table under an identifier constant of its own. No bow,
// quiver or preference is inserted with it, so code for this edition cannot count on the rows that
// insertArcherWithEquipment adds.
void insertCoach() {
    insertRows("archer", "uuid, name, gender, email", {
        {initialCoachUUID, "", "", ""},
    }, "unable to assert an initial Coach: {code}");
}

// clang-format on

}  // namespace

// Loads a database whose tables exist already. The order follows the references: the kinds come
// before the distances and bows that name them, the face groups before the faces, the shafts
// before the quivers. insertRows neither skips nor replaces, so this is not meant to run twice on
// the same data. If one insertion throws, the calls after it do not run, and nothing here takes
// back the earlier ones.
void dbMigration1000::dataLoad() {
    insertKinds();
    insertFaceGroupsAndTheirStyles();
    insertFaces();
    insertDistances();
    insertShafts();
    insertLocations();
    // Exactly one of the two runs; an edition other than Archer gets the coach.
    edition() == Edition::Archer ? insertArcherWithEquipment() : insertCoach();
    // Last, when the kinds, faces and distances inserted above are in place.
    loadCatalogue();
}
