#pragma once

#include "model/scoring/events/XLogicEvent.h"

// The event and the round in which an archer scores at a tournament. The tournament must be on this device;
// what is there already is found, not made again.
namespace utilsMatch {

Ptr<XLogicEvent> buildEvent(const Uuid& tournamentUUID, XEnumCategoryType, const Uuid& archerUUID);

// For a match that the archer has joined, from its record of the service: the round, in its event. nullptr,
// and a line in the system log: this device cannot lay it out as the others shoot it.
Ptr<XLogicRound> buildEventAndRound(const Uuid& tournamentUUID, const Json& matchData,
                                    const Uuid& archerUUID);

}  // namespace utilsMatch
