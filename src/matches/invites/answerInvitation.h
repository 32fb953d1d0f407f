#pragma once

#include <functional>

#include "base/Scope.h"
#include "base/Uuid.h"
#include "base/basics.h"

class XLogicRound;

// What an archer answers when a match invites them. The service hears it first, then its changes are pulled.
// Either handler runs, and a failure has been told; without an answer it was sent, refused, or this device
// could not follow it.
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
