/*
 * Brings an existing local database to 1.7 with migration() and to 1.711 with migration1711().
 * Both are plain sequences of steps, whose longer parts are defined in other files of the
 * namespace. The steps share no state but the database itself, so their order matters wherever one
 * reads a column or row that another has made. Several look for a column first and skip their work
 * if it is there. deleteUnshotPracticeShots belongs to neither sequence and is called on its own.
 */
#include "data/migrations/steps/1.7/dbMigration1700.h"

#include "data/XLogicDatabase.h"
#include "data/catalogue/rounds.h"
#include "data/constants/databaseConstants.h"
#include "data/constants/roundConstants.h"
#include "data/migrations/change.h"
#include "data/migrations/referenceRows.h"
#include "data/migrations/steps.h"
#include "data/migrations/uniquifier.h"

using namespace data;
using namespace catalogue;
using namespace databaseConstants;
using std::string;

namespace {

// Shots at these stations whose position no longer exists get the last position of the station.
void giveShotsTheLastRoundArrow(const string& stations, Params params, std::string_view error) {
    // SQLite takes the bare column uuid from the row that holds max(rowid), so `last` has one
    // position for each station, the one inserted last. `stations` becomes part of the statement
    // and must be a query of one column, with its values bound through `params`. Shots that have a
    // position are left alone.
    db().run(R"(UPDATE shot SET roundArrowUUID = last.uuid
                FROM "end" JOIN (SELECT roundEndUUID, uuid, max(rowid) FROM roundArrow
                                 WHERE roundEndUUID IN ()" +
                 stations + R"() GROUP BY roundEndUUID) AS last USING (roundEndUUID)
                WHERE shot.endUUID = "end".uuid AND shot.roundArrowUUID IS NULL)",
             params, error);
}

void fixFieldRoundIssue() {
    constexpr Uuid nfaaAnimal280 = 0x0251_id;
    // Starts from the ends that were shot in such rounds. A station may come up many times, which
    // makes no difference inside IN.
    giveShotsTheLastRoundArrow(R"(SELECT "end".roundEndUUID FROM "end"
                                  JOIN endSet ON endSet.uuid = "end".setUUID
                                  JOIN round ON round.uuid = endSet.roundUUID
                                  WHERE round.roundTypeUUID = :animal280)",
                               {{"animal280", nfaaAnimal280}},
                               "unable to update animal 280 shots: {code}  Reason: {message}");
}

void fixBrokenFieldDistanceReferences() {
    // A station counts as soon as one of its positions has a distance.
    giveShotsTheLastRoundArrow("SELECT roundEndUUID FROM roundArrow WHERE distanceUUID NOTNULL", {},
                               "Fixing broken roundArrowUUID references in shots: {code}  Reason: {message}");
}

// `hits` selects a `parent` and its `total`.
void countHits(const string& table, const string& hits) {
    // The column is the mark that the table has been counted, so a second run does not count
    // again.
    if (doesTableHaveColumn(table, "hitCount")) return;
    // The default matters for rows without any hit: `hits` has no line for them, so the UPDATE
    // passes them by and they stay at 0.
    column(table, "hitCount", "INTEGER NOT NULL DEFAULT 0");
    // The grouping is appended here, so `hits` must end where a GROUP BY can follow.
    db().run(
        "UPDATE " + table + " SET hitCount = total FROM (" + hits + " GROUP BY parent) WHERE uuid = parent",
        {}, "unable to UPDATE report " + table + ".hitCount: {code}  Reason: {message}");
}

void addHitCount() {
    // The event table is the last of the three to get its column. This test must therefore come
    // before the counting.
    if (!doesTableHaveColumn("event", "hitCount"))  // the counts from the service do not include hits
        db().run("UPDATE report SET serverCounts = NULL", {},
                 "unable to UPDATE report.serverCounts: {code}  Reason: {message}");
    // Each level sums the one below, so the order is sets, rounds, events. Scores of 5, 0, NULL
    // and 4 make two hits, as neither a miss nor an unshot arrow is above 0. Two sets with 28 and
    // 25 hits then give their round 53.
    countHits("endSet", R"(SELECT setUUID AS parent, count(*) AS total
                           FROM shot JOIN "end" ON "end".uuid = endUUID WHERE score > 0)");
    countHits("round", "SELECT roundUUID AS parent, sum(hitCount) AS total FROM endSet");
    countHits("event", "SELECT eventUUID AS parent, sum(hitCount) AS total FROM round");
}

void addingSupportFor420Round() {
    constexpr Uuid style = scoreStyleZero1234567_UUID;
    constexpr auto error = "unable to add new scoring Style: {code}  reason: {message}";
    // Existing styles get 1 by default, while the new one below sets 0. The column has to be there
    // before that row can name it.
    column("scoringStyle", "canInsideOut", "INTEGER NOT NULL DEFAULT 1");
    rowsIfMissing("scoringStyle", "uuid, langKey, name, description, isScoreStylePerArrow, canInsideOut",
                  {{style, "db_scoringStyle_01234567", "7,6,5,4,3,2,1 scoring", "deprecated", 0, 0}}, error);
    rowsIfMissing("faceGroupToScoreStyle", "faceGroupUUID, scoringStyleUUID",
                  {{faceGroupNfaaIndoorUUID, style}}, error);
    // Comes after the style it refers to. 12 ends of 5 arrows at 7 points each make the 420.
    insertMissingRounds({{.uuid = roundTypeUUID_nfaaIndoor420Round,
                          .name = "NFAA 420 12 ends of 5 with 7,6,5...",
                          .langKey = "db_rountType_nfaaIndoor420Round",
                          .category = roundCategoryIndoor,
                          .style = style,
                          .useCount = 3,
                          .sets = {{roundSetUUID_nfaaIndoor420Round, 18_m, "NFAA Indoor 5-Spot", 5, 12, 240,
                                    "NFAA 420 EndSet", "db_rountSet_nfaaIndoor420Set"}}}});
}

// A shot's row of `analysis` has the shot's identifier.
void alterShotTable() {
    if (doesTableHaveColumn("shot", "quiverUUID")) return;
    column("shot", "quiverUUID", "TEXT");
    column("shot", "bowUUID", "TEXT");
    // Runs once, right after the columns are made, so a later change to a shot is not overwritten.
    // Shots without an analysis keep NULL in both.
    db().run(R"(UPDATE shot SET quiverUUID = analysis.quiverUUID, bowUUID = analysis.bowUUID
                FROM analysis WHERE analysis.uuid = shot.uuid)",
             {}, "unable to ALTER shot TABLE: {code}  Reason: {message}");
}

void uniquifyMicroShaftQuiverIfNeeded() {
    setByKey("quiver", "uuid, archerUUID", {{initialQuiver_Micro, fetchDefaultUserUUID()}});
    uniquifier::uniquifyMicroQuiverWithItsArrows();
}

// Otherwise these shots would get no setup, and be missing in the reports about it.
void giveLostQuiversShotsToTheMicroQuiver() {
    // Looked up by its language key, so it is found whatever its identifier is. If there are
    // several, the oldest row wins.
    const auto micro =
        db().first<string>("SELECT uuid FROM quiver WHERE langKey = 'db_quiver_myMicro' ORDER BY rowid");
    if (!micro) return;
    const string lost = "SELECT uuid FROM shot WHERE quiverUUID NOT IN (SELECT uuid FROM quiver)";
    // The order of the tables matters. `lost` looks at the shots, and once these have the new
    // quiver it finds nothing, so `analysis` must be updated first.
    for (const string table : {"analysis", "shot"})
        db().run("UPDATE " + table + " SET quiverUUID = :micro WHERE uuid IN (" + lost + ")",
                 {{"micro", micro}}, "Update " + table + ".quiverUUID: {code}  Reason: {message}");
}

}  // namespace

void dbMigration1700::migration() {
    rowsIfMissing("faceGroup", "uuid, langKey, name, canFlip, hasFaceAspects",
                  {{faceGroupGenericDummyUUID, "db_faceGroup_DUMMY", "practice", 0, 0}},
                  "unable to insert Dummy Facegroup: {code}  Reason: {message}");
    fixFieldRoundIssue();
    alterMarksTable();
    alterAnalysisTable();
    alterRoundEndTable();
    drop({"shotType"});
    alterRoundArrowTable();
    alterFavoriteTable();
    recreateTablesOfTheCloud();
    addEliminationRounds();
    addAnimal560Rounds();
    alterReportTable();
    buildMediaTable();  // before the journal loses its references to pictures
    alterTableLogEntry();
    addHitCount();
    column("round", "matchOpponentType", "TEXT");
    addingSupportFor420Round();
    alterSysLog();
    alterChangeLog();
    // Copies from `analysis`, so it stays behind alterAnalysisTable.
    alterShotTable();
    fixBrokenFieldDistanceReferences();
    uniquifyMicroShaftQuiverIfNeeded();
    column("message", "mediaUUID", "TEXT");
    drop({"bowType", "distanceType", "eventCategory", "eventType", "shotSequenceType", "skillLevel",
          "noteType", "coach", "archer"});
}

// Deletes the shots without a score in complete ends.
void dbMigration1700::deleteUnshotPracticeShots() {
    // The condition on isComplete spares the open ends, whose arrows without a score may still be
    // shot.
    db().run(R"(
        DELETE FROM shot WHERE score IS NULL AND endUUID IN (
            SELECT "end".uuid FROM "end"
            JOIN endSet ON endSet.uuid = setUUID
            JOIN round ON round.uuid = roundUUID
            WHERE isComplete = 1 AND roundTypeUUID = :practice))",
             {{"practice", genericRoundTypeUUID}}, "Could not purgeUnshotShots from the Local DB: {code}");
}

void dbMigration1700::migration1711() {
    // Must come first, as the next step sets the face of many ends to NULL.
    makeRoundEndFaceOptional();
    leaveEliminationFacesToTheSets();
    db().run(R"(UPDATE "end" SET deltaSeconds = 0 WHERE deltaSeconds IS NULL)", {},
             "Cannot set delta Seconds to 0 where it is currently null: {code}  Reason: {message}");
    giveLostQuiversShotsToTheMicroQuiver();
}
