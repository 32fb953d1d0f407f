// The two repairs at the end of version 1.6: rows without a parent are deleted, and shots that version 1.618
// lost are restored from their rows of `analysis`.

#include <algorithm>
#include <map>

#include "base/log.h"
#include "data/XLogicDatabase.h"
#include "data/constants/databaseConstants.h"
#include "data/migrations/steps.h"
#include "data/sql/DatabaseError.h"

using namespace databaseConstants;
using std::optional, std::string;

namespace {

// What a row of `analysis` knows about its shot. Identifiers are texts, because old ones may be malformed.
struct LostShot {
    // Lets restore() copy the remaining columns straight from the row, so this struct only holds
    // what must be looked up or computed.
    std::int64_t analysisRow;
    string endSet;
    // Counted from 1: the value 3 means the third end that endsOf() returns, at index 2.
    int endOfSet;
    optional<int> arrowNumber;
    // Empty if the shot has no number, but also if its quiver has no arrow with that number. Only
    // the second case is logged by restore().
    optional<string> arrow;
    // In centimeters, as diameterToShaftUUID() expects.
    double shaftDiameter;
    int score;
    string animalStyle;  // the scoring style; empty unless it was an animal round
};

// If a shot has two rows, the later one counts.
std::vector<LostShot> lostShots() {
    // A shot counts as lost if it is missing from `shot` or has no score there. The LEFT JOIN
    // keeps shots without a known arrow, and grouping the arrows by quiver and number keeps a
    // repeated number from returning a shot twice. The order by rowid decides which shot gets the
    // lower free place in its end.
    std::vector<LostShot> lost;
    for (Query row(R"(
            SELECT analysis.rowid, setUUID, endOfSet, arrowNumber, arrow.uuid, shaftDiameter, score,
                   iif(roundTypeUUID <> :practice AND faceGroupUUID IN (:ifaa, :nfaa), scoringStyleUUID, '')
            FROM analysis
            LEFT JOIN (SELECT uuid, quiverUUID, number FROM arrow GROUP BY quiverUUID, number) arrow
                ON arrow.quiverUUID = analysis.quiverUUID AND number = arrowNumber
            WHERE analysis.rowid IN (SELECT max(rowid) FROM analysis GROUP BY uuid)
                AND analysis.uuid NOT IN (SELECT uuid FROM shot WHERE score IS NOT NULL)
            ORDER BY analysis.rowid)",
                   {{"practice", genericRoundTypeUUID},
                    {"ifaa", faceGroupAnimalIfaaUUID},
                    {"nfaa", faceGroupAnimalNfaaUUID}});
         row.next();)
        lost.push_back({row[0].as<std::int64_t>(), row[1].as<string>(), row[2].as<int>(),
                        row[3].as<optional<int>>(), row[4].as<optional<string>>(), row[5].as<double>(),
                        row[6].as<int>(), row[7].as<string>()});
    return lost;
}

Uuid diameterToShaftUUID(double centimeters) {
    // The limits are inclusive and must be tested in rising order: 0.26 is still micro, 0.27 is
    // skinny, 0.71 is midsize and 0.72 is a line buster.
    if (centimeters <= 0.26) return shaftMicroUUID;
    if (centimeters <= 0.56) return shaftSkinnyUUID;
    if (centimeters <= 0.71) return shaftMidsizeUUID;
    return shaftLineBusterUUID;
}

// On an animal face the score tells which of the three arrows hit.
optional<int> clusterShotNumber(const LostShot& shot) {
    // Scores 21 and 17 count only for NFAA: 17 gives 2 there, but 3 for IFAA. Any other score,
    // also 0, gives 3. Other scoring styles have no such number and return nullopt.
    const bool isNfaa = shot.animalStyle == scoringStyleAnimalNfaa_UUID.text();
    if (!isNfaa && shot.animalStyle != scoringStyleAnimalIfaa_UUID.text()) return std::nullopt;
    if (shot.score == 20 || shot.score == 18 || (isNfaa && shot.score == 21)) return 1;
    if (shot.score == 16 || shot.score == 14 || (isNfaa && shot.score == 17)) return 2;
    return 3;
}

// Makes room in an end for its lost shots: deletes shots without a score, and leaves the others in place.
class DamagedEnd {
public:
    // Creating an object already changes the database. The cleanup comes before the places are
    // read, and if it fails, that is logged and the repair goes on.
    explicit DamagedEnd(string id) : uuid(std::move(id)) {
        try {
            db().run("DELETE FROM shot WHERE endUUID = :end AND score IS NULL", {{"end", uuid}},
                     "Unable to cleanup shots from end with Damaged data: {code} reason: {message}");
        } catch (const DatabaseError& failure) {
            logAlways(failure.what());
        }
        taken_ = db().all<int>("SELECT shotInEnd FROM shot WHERE endUUID = :end AND score IS NOT NULL",
                               {{"end", uuid}});
    }

    // Skips places held by scored shots: if 1 and 3 are taken, the calls return 2, 4 and 5. Each
    // call uses up a place, so call it once per shot.
    int getNextShotNumber() {
        while (std::ranges::count(taken_, ++last_) > 0) {
        }
        return last_;
    }

    const string uuid;

private:
    // Read once in the constructor. Restored shots are not added, because last_ has already moved
    // past them.
    std::vector<int> taken_;
    int last_ = 0;
};

// Sorted so that the index in the vector is the place in the set minus 1. Building the ends runs
// their cleanup, also for ends that lost nothing.
std::vector<DamagedEnd> endsOf(const string& endSet) {
    std::vector<DamagedEnd> ends;
    for (const string& uuid : db().all<string>(
             R"(SELECT uuid FROM "end" WHERE setUUID = :set ORDER BY endOfSet, rowid)", {{"set", endSet}}))
        ends.emplace_back(uuid);
    return ends;
}

// Replaces a shot with the same identifier and no score, even if that is in another end.
void restore(const LostShot& shot, DamagedEnd& end) {
    if (shot.arrowNumber && !shot.arrow)
        logAlways("Unable to locate the arrowUUID for shot # " + std::to_string(*shot.arrowNumber));
    // Place, shaft, arrow and cluster number are worked out here, and the rest is copied from the
    // row of `analysis`. Unlike in the cleanup, a DatabaseError is not caught.
    db().run(R"(
        REPLACE INTO shot (endUUID, shotInEnd, shaftUUID, arrowUUID, clusterShotNumber,
                           uuid, ownerUUID, archerUUID, date, angle, distance, score, scoreString,
                           scoringSpot)
        SELECT :end, :place, :shaft, :arrow, :cluster,
               uuid, ownerUUID, archerUUID, date, angle, distance, score, scoreString, scoringSpot
        FROM analysis WHERE rowid = :row)",
             {{"end", end.uuid},
              {"place", end.getNextShotNumber()},
              {"shaft", diameterToShaftUUID(shot.shaftDiameter)},
              {"arrow", shot.arrow},
              {"cluster", clusterShotNumber(shot)},
              {"row", shot.analysisRow}},
             "unable to reconstruct DB migration disaster: {code} reason: {message}");
}

void deleteSamples() {
    // Goes from the shots up to the events, because each level finds its samples through the
    // parents above it. If the events went first, the joins would find nothing and the children
    // would stay.
    db().run(R"(
        DELETE FROM shot     WHERE endUUID IN (
            SELECT "end".uuid FROM "end" JOIN endSet ON endSet.uuid = setUUID
            JOIN round ON round.uuid = roundUUID JOIN event ON event.uuid = eventUUID WHERE event.isSample = 1);
        DELETE FROM "end"    WHERE setUUID IN (
            SELECT endSet.uuid FROM endSet JOIN round ON round.uuid = roundUUID
            JOIN event ON event.uuid = eventUUID WHERE event.isSample = 1);
        DELETE FROM endSet   WHERE roundUUID IN (
            SELECT round.uuid FROM round JOIN event ON event.uuid = eventUUID WHERE event.isSample = 1);
        DELETE FROM round    WHERE eventUUID IN (SELECT uuid FROM event WHERE isSample = 1);
        DELETE FROM event    WHERE isSample = 1;
        DELETE FROM analysis WHERE isSample = 1;
        DELETE FROM logEntry WHERE uuid IN ('542D3D15-6D16-CDB4-AD75-C27E0426A551',
                                            '542D3D15-E38D-4104-2119-DA5A6315F554'))",
             {}, "Unable to purge sample Data from DB: {code}   errorMsg: {message}");
}

}  // namespace

void dbMigration1600::migration1618() {
    // Goes from parent to child, so that rows orphaned by one DELETE are caught by the next.
    // `roundType` must be filled before: with an empty table, NOT IN is true for every row, and
    // all rounds would go with everything below them.
    db().run(R"(
        DELETE FROM analysis WHERE roundTypeUUID NOT IN (SELECT uuid FROM roundType);
        DELETE FROM round    WHERE roundTypeUUID NOT IN (SELECT uuid FROM roundType);
        DELETE FROM endSet   WHERE roundUUID     NOT IN (SELECT uuid FROM round);
        DELETE FROM "end"    WHERE setUUID       NOT IN (SELECT uuid FROM endSet);
        DELETE FROM shot     WHERE endUUID       NOT IN (SELECT uuid FROM "end"))",
             {}, "unable to purge inconsistent values: {code} reason: {message}");
}

void dbMigration1600::migration1622() {
    // Must come first, or the sample rows of `analysis` would be taken for lost shots and
    // restored.
    deleteSamples();
    // Keeps the ends of a set from one shot to the next, so the cleanup is not repeated and the
    // count of places goes on.
    std::map<string, std::vector<DamagedEnd>> endSets;
    // The list is complete before the loop starts, so the query is not still reading `shot` while
    // restore() writes to it.
    for (const LostShot& shot : lostShots()) {
        std::vector<DamagedEnd>& ends = endSets[shot.endSet];
        if (ends.empty()) ends = endsOf(shot.endSet);

        // A shot whose end cannot be found is logged and skipped, and the others go on. With three
        // ends, endOfSet 0 or 4 is out of range, while 1 to 3 become the indexes 0 to 2.
        if (ends.empty())
            logAlways("Unable to locate the end data for endSet = " + shot.endSet);
        else if (shot.endOfSet < 1 || shot.endOfSet > std::ssize(ends))
            logAlways("unable to locate endData for end # " + std::to_string(shot.endOfSet));
        else
            restore(shot, ends[shot.endOfSet - 1]);
    }
}
