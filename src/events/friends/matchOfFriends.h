#pragma once

#include <functional>
#include <vector>

#include "base/Scope.h"
#include "base/Uuid.h"
#include "data/enums.h"
#include "model/scoring/RoundOptions.h"

class XLogicEvent;
class XLogicRound;

// Friends shoot together, wherever each of them is: in a tournament by invitation, which takes several
// matches.
namespace events {

// A tournament with one match, in which its owner takes part. Nobody has a round yet.
void createMatchOfFriends(XEnumCategoryType, const Uuid& roundType, const RoundOptions&,
                          const std::vector<Uuid>& invited);

// Asks for the name of a new one.
void addTournament(Scope& owner, XEnumCategoryType, const Uuid& archer,
                   std::function<void(const XLogicEvent&)> added);

// Asks for the friends, the round and a name.
void addMatch(Scope& owner, const Uuid& event, const Uuid& archer,
              std::function<void(const XLogicRound&)> added);

}  // namespace events
