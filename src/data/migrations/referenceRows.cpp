/*
 * Looks up rows that a migration step knows only by name or value and returns their UUIDs. The
 * functions only read, and they turn a missing row into an Error, so a step stops instead of
 * storing a wrong reference. The two distance functions differ in their condition and share
 * oldestDistance.
 */
#include "data/migrations/referenceRows.h"

#include "base/Error.h"
#include "data/XLogicDatabase.h"
#include "data/constants/databaseConstants.h"
#include "data/migrations/schema.h"

using namespace databaseConstants;

namespace {

// Up to version 1.4 the type of a distance was a row of another table.
Uuid oldestDistance(std::string_view where, int count, int lowCount, std::string_view unitType,
                    std::string_view word, const Uuid& row) {
    // The table itself tells which form it has, so no version number is needed. The SQL names just
    // one of :word and :row, and :low only for a variable distance, while all five values are
    // passed each time.
    const std::string ofType = doesTableHaveColumn("distance", "distanceTypeEnum") ? "distanceTypeEnum=:word"
                                                                                   : "distanceTypeUUID=:row";
    const auto found = db().first<Uuid>(
        "SELECT uuid FROM distance WHERE unitType=:unit AND " + std::string(where) + " AND " + ofType +
            " ORDER BY rowid",
        {{"count", count}, {"low", lowCount}, {"unit", unitType}, {"word", word}, {"row", row}});
    if (found) return *found;
    throw Error("Could not locate the distance for unitCount = " + std::to_string(count) +
                " / unitType = " + std::string(unitType));
}

}  // namespace

Uuid fetchFaceUUID(std::string_view printname) {
    // Reads all matches rather than the first, so that two faces with one printname are noticed.
    const auto found = db().all<Uuid>("SELECT uuid FROM face WHERE printname=:name", {{"name", printname}});
    if (found.size() == 1) return found.front();
    throw Error((found.empty() ? "Could not locate the face" : "Face not unique") +
                (" for printname = " + std::string(printname)));
}

Uuid fetchShaftUUID(std::string_view name) {
    const auto shaft = db().first<Uuid>("SELECT uuid FROM shaft WHERE name=:name", {{"name", name}});
    if (!shaft) throw Error("Could not locate the shaft for name = " + std::string(name));
    return *shaft;
}

Uuid fetchFixedDistanceUUID(int unitCount, std::string_view unitType) {
    // The 0 fills the place of lowCount, which this condition does not use.
    return oldestDistance("unitCount=:count", unitCount, 0, unitType, "FIXED", distanceTypeFixedUUID);
}

Uuid fetchVariableDistanceUUID(int unitCountHigh, int unitCountLow, std::string_view unitType) {
    return oldestDistance("unitCountHigh=:count AND unitCountLow=:low", unitCountHigh, unitCountLow, unitType,
                          "VARIABLE", distanceTypeVariableUUID);
}

Uuid fetchDefaultUserUUID() {
    const auto user = db().first<Uuid>("SELECT uuid FROM user ORDER BY rowid LIMIT 1");
    if (!user) throw Error("Could not obtain the UUID of the user.");
    return *user;
}
