// Deletes field rounds with an end that cannot be scored, since it has neither a station nor a number of
// arrows. Their shots are deleted later, with other orphans.

#include "data/XLogicDatabase.h"
#include "data/constants/databaseConstants.h"
#include "data/migrations/steps.h"

void dbMigration1310::migration() {
    db().run(R"(
        CREATE TEMP TABLE damagedRound AS SELECT DISTINCT round.uuid
        FROM "end" JOIN endSet ON endSet.uuid = "end".setUUID JOIN round ON round.uuid = endSet.roundUUID
        JOIN event ON event.uuid = round.eventUUID
        WHERE event.eventCategoryUUID = :field AND endSet.arrowsPerEnd IS NULL AND "end".roundEndUUID IS NULL)",
             {{"field", databaseConstants::eventCategoryFieldUUID}});
    db().run(
        R"(DELETE FROM "end" WHERE setUUID IN (SELECT uuid FROM endSet WHERE roundUUID IN damagedRound))", {},
        "Could not delete Ends: {code}  Reason: {message}");
    db().run("DELETE FROM endSet WHERE roundUUID IN damagedRound", {},
             "Could not delete endSet: {code}  Reason: {message}");
    db().run("DELETE FROM round WHERE uuid IN damagedRound", {},
             "Could not delete round: {code}  Reason: {message}");
    db().run("DROP TABLE damagedRound");
}
