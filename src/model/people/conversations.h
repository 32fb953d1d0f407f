#pragma once

#include <map>
#include <vector>

#include "model/people/XLogicMessage.h"

// The first two mark the messages as read in the database, but return them as they were before. `other` is a
// user or a match.
Ptr<XLogicMessage> fetchMessageDAO(const Uuid& message);  // nullptr: it no longer exists
// Oldest first; those that are not sent yet come last.
std::vector<Ptr<XLogicMessage>> fetchMessagesBetween(const Uuid& user, const Uuid& other);
void setMatchMessagesAsRead(const Uuid& user, const Uuid& other);

int countMatchMessages(const Uuid& match);
int countUnreadMatchMessages(const Uuid& match);

// Messages between users, not those in matches.
std::map<Uuid, int> unreadMessageCounts();                                     // by sender
int unreadMessageFromUsersOfType(const Uuid& receiver, XEnumUserType sender);  // only from connected people
