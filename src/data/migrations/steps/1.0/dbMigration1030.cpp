// Version 1.03: on the NFAA field faces the X may score 6.

#include "data/constants/databaseConstants.h"
#include "data/migrations/change.h"
#include "data/migrations/steps.h"

using data::insertRows;
using namespace databaseConstants;

void dbMigration1030::migrate() {
    constexpr std::string_view error = "unable to insert 1.03 changes into the DB: {code} reason: {message}";
    // insertRows does not look for existing rows, so this step is for a single run on a database.
    insertRows("scoringStyle", "uuid, name, isScoreStylePerArrow, description",
               {{scoreStyleZero3456_UUID, "3, 4, 5, 6 Scoring, Score 6 for X", 0,
                 "Shots are scored 0 for miss and 3, 4, 5 or 6 for the inner most ring."}},
               error);
    // Comes second, as it refers to the style inserted above. The group also keeps its first
    // style, 3, 4, 5 with X.
    insertRows("faceGroupToScoreStyle", "faceGroupUUID, scoringStyleUUID",
               {{faceGroupNfaaFieldHunterUUID, scoreStyleZero3456_UUID}}, error);
}
