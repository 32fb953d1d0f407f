#pragma once

#include "model/scoring/events/XLogicEvent.h"

// The event and the round in which an archer scores at a tournament. The tournament must be on this device;
// what is there already is found, not made again.
namespace utilsMatch {

Ptr<XLogicRound> ownRoundOf(const Uuid& match);  // the current user's last; or nullptr

// Two devices of an archer that join the same match, one of them without a signal, make the same records:
// their identifiers follow from what they belong to. Where the archer has left, the next one is new, for
// another device may still hold the arrows of the old one.
Uuid identifierOf(std::initializer_list<Uuid> follows);
void neverUseAgain(const Uuid& identifier);

Ptr<XLogicEvent> buildEvent(const Uuid& tournamentUUID, XEnumCategoryType, const Uuid& archerUUID);

// For a match that the archer has joined, from its record of the service: the round, in its event. nullptr,
// and a line in the system log: this device cannot lay it out as the others shoot it.
Ptr<XLogicRound> buildEventAndRound(const Uuid& tournamentUUID, const Json& matchData,
                                    const Uuid& archerUUID);

}  // namespace utilsMatch
