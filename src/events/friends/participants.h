#pragma once

#include <functional>
#include <map>
#include <vector>

#include "base/Scope.h"
#include "base/Uuid.h"
#include "base/json.h"
#include "data/enums.h"

class XLogicTournament;

// Who is in the matches that an archer has made. Only the service knows, and tells nobody but their maker.
namespace events {

XEnumArcherMatchStatus statusIn(const Json& participation);  // UNJOINED: it says nothing readable
std::map<Uuid, XEnumArcherMatchStatus> participantsIn(const Json& reply);  // to `fetchMatchAsOwner`

struct Invitation {
    Uuid match, archer;
};

// `alone` gets the invitations that nobody has answered yet. When a friend has joined, or the service cannot
// be asked, the archer reads so instead.
void whenNoFriendIsIn(Scope& owner, const XLogicTournament&,
                      std::function<void(const std::vector<Invitation>&)> alone);

// `withdrawn` comes after the last. The archer reads why it does not, such as a friend who was faster.
void withdraw(Scope& owner, std::vector<Invitation>, std::function<void()> withdrawn);

}  // namespace events
