#pragma once

#include <vector>

#include "base/Uuid.h"
#include "base/json.h"

// Messages as rows, in which `mediaUUID` names the attached picture. To fetch one is to read it: the row
// comes as it was, and is marked as read. The other party of a conversation is a user or a match.

Json fetchMessageDAO(const Uuid& message);  // null: there is none
std::vector<Json> fetchMessagesBetween(const Uuid& user,
                                       const Uuid& other);  // oldest first, unsent ones last
void setMatchMessagesAsRead(const Uuid& user, const Uuid& other);

int countMatchMessages(const Uuid& match);
int countUnreadMatchMessages(const Uuid& match);
