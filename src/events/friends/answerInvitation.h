#pragma once

#include <functional>

#include "base/Scope.h"
#include "base/Uuid.h"
#include "base/basics.h"

class XLogicRound;

// What an archer answers when a match invites them. The service hears it first, then its changes are pulled,
// and the invitation goes.
// One of the two handlers runs. Before `failCallback` the archer has read why: the answer was not sent or was
// refused, or its changes could not be pulled.
namespace utilsMatch {

struct Joining {
    Required<Uuid> archerUUID, matchUUID;
    std::function<void(const XLogicRound&)> successCallback{};  // the archer's own, in their event
    std::function<void()> failCallback{};
};
void join(Scope& owner, const Joining&);

struct Declining {
    Required<Uuid> matchUUID;
    std::function<void()> successCallback{}, failCallback{};
};
void decline(Scope& owner, const Declining&);

}  // namespace utilsMatch
