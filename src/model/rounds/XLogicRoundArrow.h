#pragma once

#include "data/XLogicSyncable.h"
#include "data/enums.h"

class XLogicDistance;

// The arrows that are shot from one stake of a station with several stakes.
class XLogicRoundArrow final : public XLogicSyncable {
public:
    const char* table() const override { return "roundArrow"; }
    std::string getDisplayString() const;
    Ptr<XLogicDistance> distance() const;  // nullptr: unknown on this device

    Uuid roundEndUUID, distanceUUID;
    int shotCount = 1;
    XEnumShotType shotTypeEnum = XEnumShotType::NORMAL;

protected:
    void columns(Columns&) override;
};
