#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/XLogicSyncable.h"
#include "data/enums.h"

class XLogicMatch;

// An invitation to a match. It comes from the service, and is deleted when the archer has answered.
class XLogicNotification final : public XLogicSyncable {
public:
    // The newest 100 invitations whose match is on this device.
    static std::vector<Ptr<XLogicNotification>> fetchNotifications(const Uuid& toUUID);
    // Deletes those whose match no longer exists. Call it only after a synchronisation: the match may come
    // with it.
    static void deleteStale(const Uuid& toUUID);
    static int unreadNotificationCount(const Uuid& toUUID);

    // Those of the archer of this device. All her devices agree on which is the newest.
    static std::optional<Uuid> newestInvitationTo(const Uuid& match);
    static void eraseInvitationsTo(const Uuid& match);

    const char* table() const override { return "notification"; }

    Ptr<XLogicMatch> fetchMatch() const;  // nullptr: it no longer exists
    std::string getDisplayString() const;

    Uuid toUUID;
    std::optional<Uuid> recordUUID;
    XEnumNotificationType notificationTypeEnum = XEnumNotificationType::MATCH_INVITE;
    bool isRead = false;

protected:
    void columns(Columns&) override;
};
