#pragma once

#include <vector>

#include "data/enums.h"
#include "model/scoring/ScoredRecord.h"
#include "model/scoring/Totals.h"
#include "model/scoring/events/EventLock.h"

class XLogicEvent;

// What the card of an event shows. For a whole list it is read without loading any event.
struct EventCardData {
    static std::vector<EventCardData> fetchAll(SortOrder byDate, std::optional<int> newest = {});
    static EventCardData fromEvent(const XLogicEvent&);

    struct Tournament {
        std::string name;
        Uuid ownerUUID;
        bool isCoachEvent;
        bool operator==(const Tournament&) const = default;
    };
    bool operator==(const EventCardData&) const = default;
    EventLock lock() const { return lockOfEvent(ownerUUID, lockedToDeviceUUID); }

    Uuid uuid, ownerUUID, locationUUID;
    std::optional<Uuid> archerUUID;  // who shot there: not the owner, if a coach has scored
    std::optional<std::string> lockedToDeviceUUID;
    std::optional<XEnumCategoryType> categoryType;  // none: one of a later version
    std::string name;
    std::int64_t date = 0;
    Totals totals;
    bool isCompetition = false, hasPicts = false, isHistorical = false;
    int roundCount = 0, logEntryCount = 0;
    int messageCount = 0, unreadMessageCount = 0;  // to the matches of its rounds
    std::optional<Tournament> tournament{};
};
