#pragma once

#include <functional>

#include "base/Scope.h"
#include "base/Uuid.h"
#include "base/basics.h"

class XLogicRound;

// Answers an invitation to a match: tells the cloud service, pulls its changes, and deletes the invitation.
// Then one of the callbacks runs. Before `failCallback` the archer was told why.
namespace utilsMatch {

struct Joining {
    Required<Uuid> archerUUID, matchUUID;
    std::function<void(const XLogicRound&)> successCallback{};  // with the archer's new round
    std::function<void()> failCallback{};
};
void join(Scope& owner, const Joining&);

struct Declining {
    Required<Uuid> matchUUID;
    std::function<void()> successCallback{}, failCallback{};
};
void decline(Scope& owner, const Declining&);

}  // namespace utilsMatch
