// Version 1.2: six-ring and dot faces, historical events, favourite rounds, and the number of arrows in a
// quiver.

#include "base/log.h"
#include "data/XLogicDatabase.h"
#include "data/constants/databaseConstants.h"
#include "data/migrations/change.h"
#include "data/migrations/steps.h"
#include "data/migrations/steps/1.1/dbMigration1100.h"

using data::ReplaceErrors;
using data::replaceRows;
using data::setByKey;

namespace {

using namespace databaseConstants;

constexpr std::string_view error = "unable to update 1.2 changes into the DB: {code}";
// The first text is for a failed deletion, the second for a failed insertion.
constexpr ReplaceErrors errors{"unable to remove 1.2 changes into the DB ... testing only issue: {code}",
                               error};

// The rows of addSixRingFaces and addDotFaces list their values in this order, so a column added
// or moved here has to be added or moved in both.
constexpr std::string_view faceColumns =
    "uuid, printname, type, size, units, cmDiameter, faceGroupUUID, faceGroupScaleFactor, "
    "spotCount, equivalencyGroup";

// None of the columns has a default, so existing rows get NULL. The arrowCount update in
// migration() looks for just that, and needs the column to be there first.
void addColumns() {
    addColumnToTable("event", "isHistorical", "INTEGER",
                     "unable to add isHistorical column to event the DB: {code}");
    addColumnToTable("quiver", "arrowCount", "INTEGER",
                     "unable to add arrowCount column to quiver the DB: {code}");
    addColumnToTable("round", "isFavorite", "INTEGER",
                     "unable to add isFavorite column to round the DB: {code}");
}

// clang-format off

void correctFitaFaces() {
    // The first column finds the row, the second is set. Six rings take up 0.6 of the full face,
    // hence 0.6 * 80 = 48.
    setByKey("face", "uuid, cmDiameter", {
        {"5189BBA4-0050-CCD4-DDAD-83343B6D20C3", 48},  // FITA 6 Ring 80cm
    }, error);
    // Faces taken from the same full size share a group: the 5 ring face and the full face of 122
    // cm both get "FITA 122".
    setByKey("face", "uuid, equivalencyGroup", {
        {"5189BBA4-0100-84B4-29A4-CAD207E25BB3", "FITA 122"},  // FITA 5 Ring 122cm
        {"5189BBA4-0040-A2E4-A1BA-B4F73381AD48", "FITA 122"},  // FITA Full 122cm
        {"5189BBA4-0070-EA24-F57F-E49936D4138B", "FITA 60"},   // FITA 5 Ring 60cm
        {"5189BBA4-0010-3794-019A-C7587B2011A2", "FITA 60"},   // FITA Full 60cm
    }, error);
}

void addSixRingFaces() {
    // Size and diameter are those of the six rings, while the group names the full face: 0.6 * 40
    // = 24 belongs to "FITA 40", and 0.6 * 92 = 55.2 to "FITA 92". The 80 cm face is not listed,
    // as correctFitaFaces updates its existing row.
    replaceRows("face", faceColumns, {
        {"5189BBA4-0048-CCD4-DDAD-83343B6D20C3", "FITA 6 Ring 40cm",  "Fita 6 Ring", 24,   "cm", 24,   faceGroupFitaUUID, 0.6, 1, "FITA 40"},
        {"5189BBA4-0049-CCD4-DDAD-83343B6D20C3", "FITA 6 Ring 60cm",  "Fita 6 Ring", 36,   "cm", 36,   faceGroupFitaUUID, 0.6, 1, "FITA 60"},
        {"5189BBA4-0051-CCD4-DDAD-83343B6D20C3", "FITA 6 Ring 92cm",  "Fita 6 Ring", 55.2, "cm", 55.2, faceGroupFitaUUID, 0.6, 1, "FITA 92"},
        {"5189BBA4-0052-CCD4-DDAD-83343B6D20C3", "FITA 6 Ring 122cm", "Fita 6 Ring", 73.2, "cm", 73.2, faceGroupFitaUUID, 0.6, 1, "FITA 122"},
    }, errors);
}

// The size of a face is that of its dot; the face is four times as wide.
void addDotFaces() {
    // The group and the style come first, then the row that links them, then the faces that name
    // the group, so each identifier is there before it is used.
    replaceRows("faceGroup", "uuid, name, canFlip", {{faceGroupDot, "Dots", 0}}, errors);
    replaceRows("scoringStyle", "uuid, name, isScoreStylePerArrow, description", {
        {scoreStyleZeroToFourUUID, "Zero to Four Dot Scoring", 0,
         "Shots are scored 0 for miss and 4 if they touch the Dot. "
         "Score of 1, 2 and 3 available for surrounding area."},
    }, errors);
    replaceRows("faceGroupToScoreStyle", "faceGroupUUID, scoringStyleUUID", {
        {faceGroupDot, scoreStyleZeroToFourUUID},
    }, errors);
    // The diameter is size * 2.54 * 4: a dot of 1.5 in gives 1.5 * 2.54 * 4 = 15.24 cm. A simple
    // and a grid dot of the same size share an equivalency group.
    replaceRows("face", faceColumns, {
        {faceSimpleDotOneInch_UUID,        "Simple Dot (1 in)",   "Simple Dot", 1,   "in", 10.16, faceGroupDot, 1, 1, "Dot 1 inch"},
        {faceSimpleDotOneOneHalfInch_UUID, "Simple Dot (1.5 in)", "Simple Dot", 1.5, "in", 15.24, faceGroupDot, 1, 1, "Dot 1.5 inch"},
        {faceSimpleDotTwoInch_UUID,        "Simple Dot (2 in)",   "Simple Dot", 2,   "in", 20.32, faceGroupDot, 1, 1, "Dot 2 inch"},
        {faceSimpleDotThreeInch_UUID,      "Simple Dot (3 in)",   "Simple Dot", 3,   "in", 30.48, faceGroupDot, 1, 1, "Dot 3 inch"},
        {faceSimpleDotFourInch_UUID,       "Simple Dot (4 in)",   "Simple Dot", 4,   "in", 40.64, faceGroupDot, 1, 1, "Dot 4 inch"},
        {faceGridDotOneInch_UUID,          "Grid Dot (1 in)",     "Grid Dot",   1,   "in", 10.16, faceGroupDot, 1, 1, "Dot 1 inch"},
        {faceGridDotOneOneHalfInch_UUID,   "Grid Dot (1.5 in)",   "Grid Dot",   1.5, "in", 15.24, faceGroupDot, 1, 1, "Dot 1.5 inch"},
        {faceGridDotTwoInch_UUID,          "Grid Dot (2 in)",     "Grid Dot",   2,   "in", 20.32, faceGroupDot, 1, 1, "Dot 2 inch"},
        {faceGridDotThreeInch_UUID,        "Grid Dot (3 in)",     "Grid Dot",   3,   "in", 30.48, faceGroupDot, 1, 1, "Dot 3 inch"},
        {faceGridDotFourInch_UUID,         "Grid Dot (4 in)",     "Grid Dot",   4,   "in", 40.64, faceGroupDot, 1, 1, "Dot 4 inch"},
    }, errors);
}

// clang-format on

}  // namespace

void dbMigration1200::migration() {
    logit("Applying 1.2 changes to DB");
    addColumns();
    dbMigration1100::fileFieldRoundsByAge("unable to update 1.2 changes to roundTypes into the DB: {code}");
    correctFitaFaces();
    addSixRingFaces();
    // Both statements give the same result when run again: the correct name is matched too and
    // written unchanged, and only quivers without a count get 12, so a count already entered
    // stays.
    db().run(R"(UPDATE roundType SET name = 'Imperial: Portsmouth'
                    WHERE name IN ('Imperial: Portsmith', 'Imperial: Portsmouth');
                UPDATE quiver SET arrowCount = 12 WHERE arrowCount IS NULL)",
             {}, error);
    addDotFaces();
}
