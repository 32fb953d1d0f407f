#pragma once

#include <functional>
#include <map>
#include <vector>

#include "base/Scope.h"
#include "base/Uuid.h"
#include "base/json.h"
#include "data/enums.h"

class XLogicTournament;

// Who takes part in the matches of an archer. Only the cloud service knows, and it tells only the owner.
namespace events {

XEnumArcherMatchStatus statusIn(const Json& participation);                // UNJOINED if it cannot be read
std::map<Uuid, XEnumArcherMatchStatus> participantsIn(const Json& reply);  // a reply to `fetchMatchAsOwner`

struct Invitation {
    Uuid match, archer;
};

// Calls `alone` with the invitations that are still unanswered. If a friend has joined, or the cloud service
// cannot be asked, the archer is told so instead.
void ifNoFriendHasJoined(Scope& owner, const XLogicTournament&,
                         std::function<void(const std::vector<Invitation>&)> alone);

// Calls `withdrawn` after the last one. If that fails, for example because a friend has just joined, the
// archer is told why.
void withdraw(Scope& owner, std::vector<Invitation>, std::function<void()> withdrawn);

}  // namespace events
