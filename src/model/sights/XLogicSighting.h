#pragma once

#include "model/sights/XLogicMark.h"
#include "model/targets/XLogicDistance.h"

// The sight marks of one setup at one distance. The newest is the current setting, the others are history. A
// sighting reads its marks each time, so a screen may keep it.
class XLogicSighting final : public XLogicSyncable {
public:
    // Nearest first, without those at distances that this version of the app does not know.
    static std::vector<Ptr<XLogicSighting>> fetchSightingsForEquipConfig(const Uuid& archer,
                                                                         const Uuid& setup);
    static Ptr<XLogicSighting> findOrCreate(const Uuid& archer, const Uuid& setup,
                                            const Ptr<XLogicDistance>&);
    static bool doesSightingExist(const Uuid&);
    static bool doesSightingExistForDistance(const Uuid& setup, const XLogicDistance&);  // of any archer
    static bool sortByDistance(const Ptr<XLogicSighting>&, const Ptr<XLogicSighting>&);

    const char* table() const override { return "sighting"; }
    void save() override;   // only once
    void erase() override;  // with all its marks

    std::vector<Ptr<XLogicMark>> marks() const;             // the 50 newest, newest first
    Ptr<XLogicMark> getMostRecentMark() const;              // nullptr: none
    Ptr<XLogicMark> recordMark(const SightSetting&) const;  // stores it

    std::string getDisplayString() const;

    Uuid archerUUID, equipConfigUUID;
    Ptr<XLogicDistance> distance;

protected:
    void columns(Columns&) override;
    void loaded() override;

private:
    std::vector<Ptr<XLogicMark>> newestMarks(int count) const;

    Uuid distanceUUID_;
    std::string syncState_ = "deprecated";
};
