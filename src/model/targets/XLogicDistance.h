#pragma once

#include "data/enums.h"
#include "model/targets/BuiltInRecord.h"

// How far the target stands: 18 meters, somewhere from 10 to 20 yards, or not known.
class XLogicDistance final : public model::BuiltInRecord {
public:
    static Ptr<XLogicDistance> fetchDistance(const Uuid&);
    static Ptr<XLogicDistance> fetchDistanceIfExists(const std::optional<Uuid>&);
    static Ptr<XLogicDistance> fetchFixedDistance(int unitCount, std::string_view unitType);  // or nullptr
    static bool sortDistancesIncreasing(const Ptr<XLogicDistance>&, const Ptr<XLogicDistance>&);  // by count

    const char* table() const override { return "distance"; }
    std::string getDisplayString() const;
    double toMeters() const;  // of a range: its second bound; 0: not known

    XEnumDistanceType distanceTypeEnum = XEnumDistanceType::FIXED;
    int unitCount = 0;
    std::string unitType;                            // "Meters", "Yards", "Feet"
    std::optional<int> unitCountHigh, unitCountLow;  // a range, in the order in which it is shown

protected:
    void columns(Columns&) override;
    void loaded() override;
};
