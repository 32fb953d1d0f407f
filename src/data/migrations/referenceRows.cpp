#include "data/migrations/referenceRows.h"

#include "base/Error.h"
#include "data/XLogicDatabase.h"
#include "data/enums.h"

namespace {

Uuid theOnly(const std::vector<Uuid>& found, const std::string& none, const std::string& several) {
    if (found.size() != 1) throw Error(found.empty() ? none : several);
    return found.front();
}

}  // namespace

Uuid fetchFaceUUID(std::string_view printname) {
    const std::string wanted = "printname = " + std::string(printname);
    return theOnly(db().all<Uuid>("SELECT uuid FROM face WHERE printname=:name", {{"name", printname}}),
                   "Could not locate the face for " + wanted, "Face not unique for " + wanted);
}

Uuid fetchFixedDistanceUUID(int unitCount, std::string_view unitType) {
    const std::string wanted =
        "unitCount = " + std::to_string(unitCount) + " / unitType = " + std::string(unitType);
    return theOnly(
        db().all<Uuid>(
            "SELECT uuid FROM distance WHERE unitCount=:count AND unitType=:unit AND distanceTypeEnum=:type",
            {{"count", unitCount}, {"unit", unitType}, {"type", XEnumDistanceType::FIXED}}),
        "Could not locate the distance for " + wanted, "Distance not unique for " + wanted);
}

Uuid fetchDefaultUserUUID() {
    const auto user = db().first<Uuid>("SELECT uuid FROM user ORDER BY rowid LIMIT 1");
    if (!user) throw Error("Could not obtain the UUID of the user.");
    return *user;
}
