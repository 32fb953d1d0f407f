// Version 1.1: field rounds by age class, the FITA field rounds, and notes about bows.

#include "data/migrations/steps/1.1/dbMigration1100.h"

#include "base/log.h"
#include "data/constants/databaseConstants.h"
#include "data/migrations/steps.h"

using data::replaceRows;
using data::setByKey;
using namespace databaseConstants;

namespace dbMigration1100 {
namespace {

// Seven of them have the same name. It is never shown: screens use the keys of version 1.301.
void addCategories() {
    // clang-format off
    replaceRows("roundCategory", "uuid, name", {
        {roundCategoryNfaaFieldAdult,      "Field: Adult"},
        {roundCategoryNfaaFieldYouth,      "Field: Adult"},
        {roundCategoryNfaaFieldCub,        "Field: Adult"},
        {roundCategoryNfaaAnimalAdult,     "Field: Adult"},
        {roundCategoryNfaaAnimalYouth,     "Field: Adult"},
        {roundCategoryNfaaAnimalCub,       "Field: Adult"},
        {roundCategoryNfaaFieldIndoor,     "Field: Adult"},
        {roundCategoryFitaFieldRedPegs,    "FITA Field: Red Pegs"},
        {roundCategoryFitaFieldBluePegs,   "FITA Field: Blue Pegs"},
        {roundCategoryFitaFieldYellowPegs, "FITA Field: Yellow Pegs"},
    }, newRowErrors);
    // clang-format on
}

// Adds the scoring style first and then links it to the FITA field face group, so the link never
// names a style that is not there yet. Both rows use the same UUID constant; a UUID generated on
// the spot would have to be carried from one call to the other.
void addSixRingScoring() {
    // Values follow the column list given here, not the order in the table, where description
    // comes before isScoreStylePerArrow. Swapping only the names or only the values would put the
    // 0 in the description. All three columns besides uuid are NOT NULL, so none can be dropped;
    // rowid is left for SQLite to number.
    replaceRows("scoringStyle", "uuid, name, isScoreStylePerArrow, description",
                {{scoreStyle123456_UUID, "1, 2, 3, 4, 5, 6 Scoring, X scores 6", 0,
                  "Shots are scored 0 for miss and 1, 2, 3, 4, 5 or 6 for the inner most ring."}},
                newRowErrors);
    // The column list of this table declares no key, so the table itself does not stop the same
    // pair from being stored twice.
    replaceRows("faceGroupToScoreStyle", "faceGroupUUID, scoringStyleUUID",
                {{faceGroupFitaFieldUUID, scoreStyle123456_UUID}}, newRowErrors);
}

// A row in `note` must name its type, because noteTypeUUID is NOT NULL there. Bow notes therefore
// need both parts: a type for the note and a column in `bow` that points to it.
void addBowNotes() {
    replaceRows("noteType", "uuid, name", {{noteTypeBowUUID, "Bow Notes"}}, newRowErrors);
    // The column allows NULL, which is what bows already in the database get, meaning no note.
    // SQLite refuses to add a NOT NULL column without a default other than NULL.
    addColumnToTable("bow", "noteUUID", "TEXT", "unable to add noteUUID column to bow the DB: {code}");
}

}  // namespace

// Expects the version 1.0 tables to exist, since it adds rows to several of them and a column to
// `bow`.
void dbSchemeVersion1100() {
    logit("Applying 1.1 changes to DB");
    // Comes before fileFieldRoundsByAge(), which points round types at these categories. No
    // foreign key checks that order, so filing first would leave round types with a category that
    // has no row.
    addCategories();
    addPegDistances();
    addSixRingScoring();
    addBowNotes();
    fileFieldRoundsByAge("unable to update 1.1 changes into the DB: {code}");
    addPegRounds();
}

// Pairs a round type's name with the category it is to have; the first column in the list is the
// key, the second the value to set. Names must match the stored ones, age suffix included: "NFAA
// Animal 280" goes to the adult animal category and "NFAA Animal 280: Cub" to the cub one. The
// suffix does not decide alone, as "Flint Bowman Indoor Round: Cub" goes to the indoor category.
// It stands outside the unnamed namespace and takes the error text as a parameter, so a caller
// elsewhere can report a failure in its own words.
void fileFieldRoundsByAge(std::string_view error) {
    // clang-format off
    setByKey("roundType", "name, roundCategoryUUID", {
        {"NFAA/IFAA Field/Field 560",                 roundCategoryNfaaFieldAdult},
        {"NFAA/IFAA Field/Field 280",                 roundCategoryNfaaFieldAdult},
        {"NFAA/IFAA Hunter/Hunter 560",               roundCategoryNfaaFieldAdult},
        {"NFAA/IFAA Hunter 280",                      roundCategoryNfaaFieldAdult},
        {"NFAA/IFAA Field/Hunter 560",                roundCategoryNfaaFieldAdult},
        {"NFAA/IFAA Expert Field Only 560",           roundCategoryNfaaFieldAdult},
        {"NFAA/IFAA Field 300",                       roundCategoryNfaaFieldAdult},
        {"NFAA/IFAA Hunter 300",                      roundCategoryNfaaFieldAdult},
        {"NFAA/IFAA Expert Field 300",                roundCategoryNfaaFieldAdult},
        {"IFAA/NFAA International 150",               roundCategoryNfaaFieldAdult},
        {"IFAA/NFAA International 300",               roundCategoryNfaaFieldAdult},
        {"NFAA Lake of the Woods",                    roundCategoryNfaaFieldAdult},
        {"NFAA Animal 280",                           roundCategoryNfaaAnimalAdult},
        {"IFAA Animal 280",                           roundCategoryNfaaAnimalAdult},
        {"NFAA Animal 300",                           roundCategoryNfaaAnimalAdult},
        {"IFAA Animal 300",                           roundCategoryNfaaAnimalAdult},
        {"NFAA/IFAA Field/Field 560: Junior/Youth",   roundCategoryNfaaFieldYouth},
        {"NFAA/IFAA Field 280: Junior/Youth",         roundCategoryNfaaFieldYouth},
        {"NFAA/IFAA Hunter/Hunter 560: Junior/Youth", roundCategoryNfaaFieldYouth},
        {"NFAA/IFAA Hunter 280: Junior/Youth",        roundCategoryNfaaFieldYouth},
        {"NFAA/IFAA Field/Hunter 560: Junior/Youth",  roundCategoryNfaaFieldYouth},
        {"NFAA/IFAA Field 300: Junior/Youth",         roundCategoryNfaaFieldYouth},
        {"NFAA/IFAA Hunter 300: Junior/Youth",        roundCategoryNfaaFieldYouth},
        {"IFAA/NFAA International 150: Junior/Youth", roundCategoryNfaaFieldYouth},
        {"IFAA/NFAA International 300: Junior/Youth", roundCategoryNfaaFieldYouth},
        {"NFAA Lake of the Woods: Junior/Youth",      roundCategoryNfaaFieldYouth},
        {"NFAA Animal 280: Junior/Youth",             roundCategoryNfaaAnimalYouth},
        {"IFAA Animal 280: Junior/Youth",             roundCategoryNfaaAnimalYouth},
        {"NFAA Animal 300: Junior/Youth",             roundCategoryNfaaAnimalYouth},
        {"IFAA Animal 300: Junior/Youth",             roundCategoryNfaaAnimalYouth},
        {"NFAA/IFAA Field/Field 560: Cub",            roundCategoryNfaaFieldCub},
        {"NFAA/IFAA Field 280: Cub",                  roundCategoryNfaaFieldCub},
        {"NFAA/IFAA Hunter/Hunter 560: Cub",          roundCategoryNfaaFieldCub},
        {"NFAA/IFAA Hunter 280: Cub",                 roundCategoryNfaaFieldCub},
        {"NFAA/IFAA Field/Hunter 560: Cub",           roundCategoryNfaaFieldCub},
        {"NFAA/IFAA Field 300: Cub",                  roundCategoryNfaaFieldCub},
        {"NFAA/IFAA Hunter 300: Cub",                 roundCategoryNfaaFieldCub},
        {"IFAA/NFAA International 150: Cub",          roundCategoryNfaaFieldCub},
        {"IFAA/NFAA International 300: Cub",          roundCategoryNfaaFieldCub},
        {"NFAA Lake of the Woods: Cub",               roundCategoryNfaaFieldCub},
        {"NFAA Animal 280: Cub",                      roundCategoryNfaaAnimalCub},
        {"IFAA Animal 280: Cub",                      roundCategoryNfaaAnimalCub},
        {"NFAA Animal 300: Cub",                      roundCategoryNfaaAnimalCub},
        {"IFAA Animal 300: Cub",                      roundCategoryNfaaAnimalCub},
        {"Flint Bowman Indoor Round: Adult/Youth",    roundCategoryNfaaFieldIndoor},
        {"Flint Bowman 20 Yard Indoor Round",         roundCategoryNfaaFieldIndoor},
        {"Flint Bowman Indoor Round: Cub",            roundCategoryNfaaFieldIndoor},
    }, error);
    // clang-format on
}

}  // namespace dbMigration1100
