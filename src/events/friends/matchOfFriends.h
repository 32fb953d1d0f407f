#pragma once

#include <functional>
#include <vector>

#include "base/Scope.h"
#include "base/Uuid.h"
#include "data/enums.h"
#include "model/scoring/RoundOptions.h"

class XLogicEvent;
class XLogicRound;

// Matches between friends, who may shoot in different places. A match belongs to a tournament, which can have
// several and is by invitation.
namespace events {

// Creates a tournament with one match, in which its owner takes part but has no round yet.
void createMatchOfFriends(XEnumCategoryType, const Uuid& roundType, const RoundOptions&,
                          const std::vector<Uuid>& invited);

// Asks for a name, and creates a tournament.
void addTournament(Scope& owner, XEnumCategoryType, const Uuid& archer,
                   std::function<void(const XLogicEvent&)> added);

// Asks for the friends, the round and a name, and creates a match.
void addMatch(Scope& owner, const Uuid& event, const Uuid& archer,
              std::function<void(const XLogicRound&)> added);

}  // namespace events
