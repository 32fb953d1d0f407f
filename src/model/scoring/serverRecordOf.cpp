/*
 * Builds nested JSON from the database rows of a round and all beneath it. The values are those
 * last stored, except `isComplete`, which is worked out from the end in memory.
 */
#include "model/scoring/serverRecordOf.h"

#include <nlohmann/json.hpp>

#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/shots/XLogicShot.h"

Json serverRecordOf(const XLogicRound& round) {
    const auto rowOf = [](const Record& record) { return db().row(record.table(), record.uuid); };
    Json whole = rowOf(round);
    Json& sets = whole["endSets"] = Json::array();
    for (const auto& set : round.endSets()) {
        Json& ends = sets.emplace_back(rowOf(*set))["ends"] = Json::array();
        for (const auto& end : set->ends()) {
            Json& row = ends.emplace_back(rowOf(*end));
            // Overwrites the stored value, which may still say that the end is open.
            row["isComplete"] = end->isComplete || end->haveArrowsBeenShot();
            Json& shots = row["shots"] = Json::array();
            for (const auto& shot : end->shots()) shots.push_back(rowOf(*shot));
        }
    }
    return whole;
}
