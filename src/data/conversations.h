#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "base/Uuid.h"
#include "data/enums.h"

namespace data {

// A message as a conversation shows it.
struct MessageRow {
    Uuid uuid, fromUUID;
    std::string content;
    std::optional<std::int64_t> serverUpdateSeconds{};  // none: the service has yet to get it
    std::optional<Uuid> mediaUUID{};                    // its picture, which may not be on this device
    bool isRead = true;
};

}  // namespace data

// To fetch a message is to read it: it comes as it was, and is marked as read. The other party of a
// conversation is a user or a match.
std::optional<data::MessageRow> fetchMessageDAO(const Uuid& message);
// Oldest first, unsent ones last.
std::vector<data::MessageRow> fetchMessagesBetween(const Uuid& user, const Uuid& other);
void setMatchMessagesAsRead(const Uuid& user, const Uuid& other);

int countMatchMessages(const Uuid& match);
int countUnreadMatchMessages(const Uuid& match);

// Those between users.
std::map<Uuid, int> unreadMessageCounts();                                     // by sender
int unreadMessageFromUsersOfType(const Uuid& receiver, XEnumUserType sender);  // of people who are connected
