/*
 * Keeps the stored totals of sets, rounds and events in step with what lies beneath them. A change
 * below reaches `updateScoreMetrics`, which recomputes this record, writes it and goes on to its
 * parent. `correctTotals` instead repairs a single record without asking for locks. The switch for
 * shot groups lives in tables of its own, apart from the totals.
 */
#include "model/scoring/TotalledRecord.h"

#include "base/Notices.h"
#include "data/sql/DatabaseError.h"

namespace {

// An "endSet" uses the table "setClusterEnabled" and its column "setUUID"; a "round" uses
// "roundClusterEnabled" and "roundUUID".
struct ClusterSwitch {
    explicit ClusterSwitch(std::string_view of) {
        const std::string level(of == "endSet" ? "set" : of);
        table = level + "ClusterEnabled";
        column = level + "UUID";
    }
    std::string table, column;
};

}  // namespace

void TotalledRecord::baseColumns(Columns& column) {
    ScoredRecord::baseColumns(column);
    column("score", totals.score);
    column("maxScore", totals.maxScore);
    column("shotsTaken", totals.shotsTaken);
    column("maxShots", totals.maxShots);
    column("hitCount", totals.hitCount);
    column("xCount", totals.xCount);
}

Totals TotalledRecord::fetchScore() const {
    Totals sum;
    for (const TotalledRecord& part : each<TotalledRecord>()) sum += part.fetchScore();
    return sum;
}

void TotalledRecord::updateScoreMetrics() {
    if (isReadOnly || isErased()) return;
    demandUnlocked();
    Transaction transaction;
    updateFromParts();
    writeRow();
    // Climbs until a record has no parent, inside this transaction, so the levels do not get
    // stored with differing totals.
    if (const auto above = parent<TotalledRecord>()) above->updateScoreMetrics();
    transaction.commit();
}

void TotalledRecord::correctTotals() {
    const Totals sum = fetchScore();
    // `exchange` puts the new sum in place and returns the old one for the comparison. If they are
    // equal, nothing is written.
    if (sum == std::exchange(totals, sum)) return;
    store(Origin::Service);
}

bool TotalledRecord::canShowFace() const {
    return std::ranges::any_of(each<TotalledRecord>(), &TotalledRecord::canShowFace);
}

bool TotalledRecord::isClusterAnalysisEnabled() const {
    const auto [switches, column] = ClusterSwitch(table());
    // Without a row the result is empty and compares unequal, so the switch is off until it is
    // set.
    return db().first<std::string>("SELECT isEnabled FROM " + switches + " WHERE " + column + "=:uuid",
                                   {{"uuid", uuid}}) == "true";
}

void TotalledRecord::setClusterAnalysisEnabled(bool isEnabled) try {
    const auto [switches, column] = ClusterSwitch(table());
    const Params row{{"uuid", uuid}, {"value", isEnabled ? "true" : "false"}};
    if (db().run("UPDATE " + switches + " SET isEnabled=:value WHERE " + column + "=:uuid", row,
                 "Unable to execute the update setClusterAnalysisEnabled ... result code: {code}") > 0)
        return;
    // Reached only if the update changed no row, that is, when the switch is set for the first
    // time.
    db().run("INSERT INTO " + switches + " (" + column + ", isEnabled) VALUES (:uuid, :value)", row,
             "Unable to execute the insert into " + switches + " ... result code: {code}");
} catch (const DatabaseError& refusal) {
    notices().warningMessage(refusal.what());
}
