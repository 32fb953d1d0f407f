#pragma once

#include <vector>

#include "data/enums.h"
#include "model/scoring/ScoredRecord.h"
#include "model/scoring/Totals.h"
#include "model/scoring/events/EventLock.h"

// An event in a list, which may have thousands. The rest is read when its card comes into view.
struct ListedEvent {
    static std::vector<ListedEvent> fetchAll(SortOrder byDate, std::optional<int> newest = {});

    Uuid uuid;
    std::int64_t date = 0;
};

// What the card of an event shows. Only an event with a match is loaded for it.
struct EventCardData {
    static std::optional<EventCardData> fetch(const Uuid& event);  // none: it no longer exists

    struct Tournament {
        std::string name;
        Uuid ownerUUID;
        bool isCoachEvent;
    };
    EventLock lock() const { return lockOfEvent(ownerUUID, archerUUID, lockedToDeviceUUID); }

    Uuid uuid, ownerUUID, locationUUID;
    std::optional<Uuid> archerUUID;  // who has shot; if a coach has scored, this is not the owner
    std::optional<std::string> lockedToDeviceUUID;
    std::optional<XEnumCategoryType> categoryType;  // none: unknown to this version
    std::string name;
    std::int64_t date = 0;
    Totals totals;
    bool isComplete = false, isCompetition = false, hasPicts = false, isHistorical = false;
    int roundCount = 0, logEntryCount = 0;
    int messageCount = 0, unreadMessageCount = 0;  // in the matches of its rounds
    std::optional<Tournament> tournament{};
};
