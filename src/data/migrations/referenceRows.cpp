#include "data/migrations/referenceRows.h"

#include "base/Error.h"
#include "data/XLogicDatabase.h"
#include "data/constants/databaseConstants.h"
#include "data/enums.h"

namespace {

Uuid theOnly(const std::vector<Uuid>& found, const std::string& none, const std::string& several) {
    if (found.size() != 1) throw Error(found.empty() ? none : several);
    return found.front();
}

Uuid distance(std::string_view where, int count, int lowCount, std::string_view unitType, Value type) {
    const std::string wanted =
        "unitCount = " + std::to_string(count) + " / unitType = " + std::string(unitType);
    return theOnly(db().all<Uuid>("SELECT uuid FROM distance WHERE unitType=:unit AND " + std::string(where),
                                  {{"count", count}, {"low", lowCount}, {"unit", unitType}, {"type", type}}),
                   "Could not locate the distance for " + wanted, "Distance not unique for " + wanted);
}

}  // namespace

Uuid fetchFaceUUID(std::string_view printname) {
    const std::string wanted = "printname = " + std::string(printname);
    return theOnly(db().all<Uuid>("SELECT uuid FROM face WHERE printname=:name", {{"name", printname}}),
                   "Could not locate the face for " + wanted, "Face not unique for " + wanted);
}

Uuid fetchShaftUUID(std::string_view name) {
    const auto shaft = db().first<Uuid>("SELECT uuid FROM shaft WHERE name=:name", {{"name", name}});
    if (!shaft) throw Error("Could not locate the shaft for name = " + std::string(name));
    return *shaft;
}

Uuid fetchFixedDistanceUUID(int unitCount, std::string_view unitType) {
    return distance("unitCount=:count AND distanceTypeEnum=:type", unitCount, 0, unitType,
                    XEnumDistanceType::FIXED);
}

Uuid fetchVariableDistanceUUIDV2(int unitCountHigh, int unitCountLow, std::string_view unitType) {
    return distance("unitCountHigh=:count AND unitCountLow=:low AND distanceTypeEnum=:type", unitCountHigh,
                    unitCountLow, unitType, XEnumDistanceType::VARIABLE);
}

Uuid fetchDefaultUserUUID() {
    const auto user = db().first<Uuid>("SELECT uuid FROM user ORDER BY rowid LIMIT 1");
    if (!user) throw Error("Could not obtain the UUID of the user.");
    return *user;
}

Uuid fetchFixedDistanceUUID_Deprecated(int unitCount, std::string_view unitType) {
    return distance("unitCount=:count AND distanceTypeUUID=:type", unitCount, 0, unitType,
                    databaseConstants::distanceTypeFixedUUID);
}

Uuid fetchVariableDistanceUUID(int unitCountHigh, int unitCountLow, std::string_view unitType) {
    return distance("unitCountHigh=:count AND unitCountLow=:low AND distanceTypeUUID=:type", unitCountHigh,
                    unitCountLow, unitType, databaseConstants::distanceTypeVariableUUID);
}
