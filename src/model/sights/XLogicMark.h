#pragma once

#include "data/XLogicSyncable.h"
#include "model/sights/SightSetting.h"

// A sight mark in the history of a distance. `XLogicSighting::recordMark` makes it.
class XLogicMark final : public XLogicSyncable {
public:
    const char* table() const override { return "mark"; }
    void save() override;  // shortens `hPosition` if it is too long

    std::string getDisplayString() const;  // the vertical and the horizontal setting
    std::string getDateString() const;
    std::string getTimeString() const;

    Uuid sightingUUID;
    SightSetting setting;
    std::int64_t creationTimeStamp = 0;  // when it was recorded, on whichever device; orders the history

protected:
    void columns(Columns&) override;
};
