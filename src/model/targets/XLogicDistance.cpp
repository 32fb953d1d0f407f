/*
 * Looks up distances and turns them into text and meters. loaded() settles which fields count:
 * only a variable distance keeps its two bounds, and it must have both. The methods for text and
 * meters rely on that and do not check again.
 */
#include "model/targets/XLogicDistance.h"

#include "base/Notices.h"

using enum XEnumDistanceType;

namespace {

struct Unit {
    std::string_view word;  // also the key of its text
    double meters;
};
constexpr Unit units[] = {{"Meters", 1}, {"Yards", 0.9144}, {"Feet", 0.3048}};

const Unit& unitOf(const XLogicDistance& distance) {
    const Unit* unit = std::ranges::find(units, distance.unitType, &Unit::word);
    if (unit == std::end(units)) throw Error("Unknown unitType: " + distance.unitType);
    return *unit;
}

}  // namespace

Ptr<XLogicDistance> XLogicDistance::fetchDistance(const Uuid& id) {
    return demand<XLogicDistance>(id, "distance");
}

Ptr<XLogicDistance> XLogicDistance::fetchDistanceIfExists(const std::optional<Uuid>& id) {
    return find<XLogicDistance>(id);
}

Ptr<XLogicDistance> XLogicDistance::fetchFixedDistance(int unitCount, std::string_view unitType) {
    const auto found = findAll<XLogicDistance>(
        "SELECT uuid FROM distance WHERE unitCount=:count AND unitType=:unit AND distanceTypeEnum=:type",
        {{"count", unitCount}, {"unit", unitType}, {"type", FIXED}});
    if (found.size() > 1)
        notices().warningMessage("More than one distance with unitCount: " + std::to_string(unitCount) +
                                 " and unitType: " + std::string(unitType));
    return found.empty() ? nullptr : found.back();
}

// Counts are compared without their units, so the order has a meaning only among distances in one
// unit.
bool XLogicDistance::sortDistancesIncreasing(const Ptr<XLogicDistance>& a, const Ptr<XLogicDistance>& b) {
    return a->unitCount < b->unitCount;
}

void XLogicDistance::columns(Columns& column) {
    column("distanceTypeEnum", distanceTypeEnum);
    column("unitCount", unitCount);
    column("unitType", unitType);
    column("unitCountHigh", unitCountHigh);
    column("unitCountLow", unitCountLow);
}

void XLogicDistance::loaded() {
    // Without this, a bound stored with a fixed distance would replace unitCount in toMeters().
    if (distanceTypeEnum != VARIABLE) {
        unitCountHigh = unitCountLow = std::nullopt;
        return;
    }
    if (!unitCountLow) throw Error("Variable distances must provide the unitCountLow");
    if (!unitCountHigh) throw Error("Variable distances must provide the unitCountHigh");
}

std::string XLogicDistance::getDisplayString() const {
    // These types return before unitOf() is called, so their unitType may be empty. The :: is
    // needed, as the member function hides the free one of the same name.
    if (distanceTypeEnum == TBD || distanceTypeEnum == UNKNOWN) return ::getDisplayString(distanceTypeEnum);
    const std::string count = distanceTypeEnum == FIXED
                                  ? std::to_string(unitCount)
                                  : std::to_string(*unitCountHigh) + " - " + std::to_string(*unitCountLow);
    return count + " " + tr(unitOf(*this).word);
}

double XLogicDistance::toMeters() const {
    if (distanceTypeEnum == TBD || distanceTypeEnum == UNKNOWN) return 0;
    // A fixed 20 yards gives 20 * 0.9144 = 18.288. So does a range in yards with unitCountHigh 10
    // and unitCountLow 20, which is shown as 10 - 20.
    return unitCountLow.value_or(unitCount) * unitOf(*this).meters;
}
