#pragma once

#include <initializer_list>
#include <optional>

#include "base/Uuid.h"
#include "base/basics.h"
#include "base/json.h"
#include "data/enums.h"

class XLogicEvent;
class XLogicRound;

// The event and the round with which an archer takes part in a tournament, which must be on this device. They
// are only created if they do not exist.
namespace utilsMatch {

Ptr<XLogicRound> ownRoundOf(const Uuid& match);  // the last one in this match; nullptr: none

// An identifier for a new event or round. If two devices of an archer join the same match while one is
// offline, both compute the same identifier, and so create the same record. After leaving a match,
// `neverUseAgain` makes the next one new, since another device may still have arrows in the old record.
Uuid identifierOf(std::initializer_list<Uuid> follows);
void neverUseAgain(const Uuid& identifier);

Ptr<XLogicEvent> buildEvent(const Uuid& tournamentUUID, XEnumCategoryType, const Uuid& archerUUID);

// The archer's round in a match that they have joined; `matchData` is the service's record of the match.
// nullptr: this device cannot build the round as the others shoot it; the system log has a line.
Ptr<XLogicRound> buildEventAndRound(const Uuid& tournamentUUID, const Json& matchData,
                                    const Uuid& archerUUID);

}  // namespace utilsMatch
