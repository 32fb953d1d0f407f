#pragma once

#include <map>
#include <vector>

#include "model/people/XLogicMessage.h"

// To fetch a message is to read it: it comes as it was, and is marked as read. The other party of a
// conversation is a user or a match.
Ptr<XLogicMessage> fetchMessageDAO(const Uuid& message);  // nullptr: it is gone
// Oldest first, unsent ones last.
std::vector<Ptr<XLogicMessage>> fetchMessagesBetween(const Uuid& user, const Uuid& other);
void setMatchMessagesAsRead(const Uuid& user, const Uuid& other);

int countMatchMessages(const Uuid& match);
int countUnreadMatchMessages(const Uuid& match);

// Those between users.
std::map<Uuid, int> unreadMessageCounts();                                     // by sender
int unreadMessageFromUsersOfType(const Uuid& receiver, XEnumUserType sender);  // of people who are connected
