#pragma once

#include "data/enums.h"
#include "model/targets/BuiltInRecord.h"

// The distance to the target: fixed, such as 18 meters, a range, such as 10 to 20 yards, or unknown.
class XLogicDistance final : public model::BuiltInRecord {
public:
    static Ptr<XLogicDistance> fetchDistance(const Uuid&);
    static Ptr<XLogicDistance> fetchDistanceIfExists(const std::optional<Uuid>&);
    static Ptr<XLogicDistance> fetchFixedDistance(int unitCount, std::string_view unitType);  // nullptr: none
    static bool sortDistancesIncreasing(const Ptr<XLogicDistance>&, const Ptr<XLogicDistance>&);  // by count

    const char* table() const override { return "distance"; }
    std::string getDisplayString() const;
    double toMeters() const;  // for a range: its second bound; 0: unknown

    XEnumDistanceType distanceTypeEnum = XEnumDistanceType::FIXED;
    int unitCount = 0;
    std::string unitType;                            // "Meters", "Yards", "Feet"
    std::optional<int> unitCountHigh, unitCountLow;  // a range, in the order in which it is shown

protected:
    void columns(Columns&) override;
    void loaded() override;
};
