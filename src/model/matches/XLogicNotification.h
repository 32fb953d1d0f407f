#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/XLogicSyncable.h"
#include "data/enums.h"

class XLogicMatch;

// The service's word that a match invites somebody. The device makes none, and deletes one that is answered.
class XLogicNotification final : public XLogicSyncable {
public:
    // The newest hundred invitations whose match is on this device.
    static std::vector<Ptr<XLogicNotification>> fetchNotifications(const Uuid& toUUID);
    // Those whose match is gone. Only in step with the service: before, the match may still be on its way.
    static void deleteStale(const Uuid& toUUID);
    static int unreadNotificationCount(const Uuid& toUUID);

    const char* table() const override { return "notification"; }

    Ptr<XLogicMatch> fetchMatch() const;  // nullptr: gone
    std::string getDisplayString() const;

    Uuid toUUID;
    std::optional<Uuid> recordUUID;
    XEnumNotificationType notificationTypeEnum = XEnumNotificationType::MATCH_INVITE;
    bool isRead = false;

protected:
    void columns(Columns&) override;
};
