// End-sets store their totals. End-sets, arrows and the sets of round types store their numbers.

#include "base/log.h"
#include "data/XLogicDatabase.h"
#include "data/constants/databaseConstants.h"
#include "data/migrations/change.h"
#include "data/migrations/steps.h"

using data::column;
using data::numberRows;
using namespace databaseConstants;

namespace {

constexpr std::string_view counter = "INTEGER NOT NULL DEFAULT 0";

// The highest score of an arrow in each scoring style of this version.
// clang-format off
constexpr std::pair<Uuid, int> bestArrows[] = {
    {scoreStyleZeroToTenXUUID,    10},
    {scoreStyleZeroToInner10UUID, 10},
    {scoreStyleZeroToElevenUUID,  11},
    {scoreStyleImperialUUID,       9},
    {scoreStyleZeroToFiveXUUID,    5},
    {scoreStyleZero345XUUID,       5},
    {scoreStyleZero3456_UUID,      6},
    {scoreStyle123456_UUID,        6},
    {scoreStyleZeroToFourUUID,     4},
    {scoreStyleWorcesterUUID,      5},
    {scoreStyleHitOrMissUUID,      1},
    {scoringStyle3DIBO_UUID,      11},
    {scoringStyle3DASA_UUID,      12},
    {scoringStyle3DASA14_UUID,    14},
    {scoringStyleAnimalIfaa_UUID, 20},
    {scoringStyleAnimalNfaa_UUID, 21},
};
// clang-format on

// An end without a fixed number of arrows counts those that were scored.
void storeTotals() {
    db().run(R"(
        WITH scored AS (SELECT endUUID, sum(score) AS score, count(score) AS arrows FROM arrow GROUP BY endUUID),
        positions AS (SELECT roundEndUUID, sum(shotCount) AS arrows FROM roundArrow GROUP BY roundEndUUID),
        ends AS (
            SELECT e.setUUID, COALESCE(scored.score, 0) AS score, COALESCE(scored.arrows, 0) AS scored,
                   COALESCE(s.arrowsPerEnd, positions.arrows, roundEnd.arrowsPerEnd, roundSet.arrowsPerEnd) AS due
            FROM "end" AS e JOIN endSet AS s ON s.uuid = e.setUUID
            LEFT JOIN scored ON scored.endUUID = e.uuid
            LEFT JOIN positions ON positions.roundEndUUID = e.roundEndUUID
            LEFT JOIN roundEnd ON roundEnd.uuid = e.roundEndUUID
            LEFT JOIN roundSet ON roundSet.uuid = COALESCE(roundEnd.roundSetUUID, s.roundSetUUID))
        UPDATE endSet SET score = total.score, arrowsScored = total.scored, maxArrows = total.due
        FROM (SELECT setUUID, sum(score) AS score, sum(scored) AS scored, sum(iif(due, due, scored)) AS due
              FROM ends GROUP BY setUUID) AS total
        WHERE total.setUUID = endSet.uuid)");
    for (const auto& [style, best] : bestArrows)
        db().run(R"(
            UPDATE endSet SET maxScore = maxArrows * :best WHERE roundUUID IN (
                SELECT round.uuid FROM round LEFT JOIN roundType ON roundType.uuid = round.roundTypeUUID
                WHERE COALESCE(scoringStyleUUID, defaultScoringStyleUUID) = :style))",
                 {{"style", style}, {"best", best}});
}

}  // namespace

void dbMigration1302::migration() {
    logit("Applying 1.302 changes to DB");
    if (!doesTableHaveColumn("endSet", "maxScore")) {
        for (const auto name : {"maxScore", "score", "arrowsScored", "maxArrows", "setInRound"})
            column("endSet", name, counter);
        column("arrow", "arrowInEnd", counter);
        storeTotals();

        constexpr auto failure = "Update end and arrow in Item counts: {code}  Reason: {message}";
        numberRows("endSet", "setInRound", {.within = "roundUUID"}, failure);
        numberRows("arrow", "arrowInEnd", {.within = "endUUID"}, failure);
    }
    if (!doesTableHaveColumn("roundSet", "setInRound")) {
        column("roundSet", "setInRound", counter);
        numberRows("roundSet", "setInRound", {.within = "roundTypeUUID"},
                   "unable to update setInRow for roundSet: {code}  Reason: {message}");
    }
}
