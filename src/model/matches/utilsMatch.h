#pragma once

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

// New events and rounds are named after the `invitation` with which their archer joins. Two of her devices
// that join on their own know the same one, and so create the same records. Whoever has left a match joins it
// again with a new one, and so creates new records: the service would delete those that it takes for the old
// ones.
using Invitation = std::optional<Uuid>;

Ptr<XLogicEvent> buildEvent(const Uuid& tournamentUUID, XEnumCategoryType, const Uuid& archerUUID,
                            const Invitation& = {});

// The archer's round in a match that they have joined; `matchData` is the service's record of the match.
// Their invitations to it are deleted. nullptr: this device cannot build the round as the others shoot it;
// the system log has a line.
Ptr<XLogicRound> buildEventAndRound(const Uuid& tournamentUUID, const Json& matchData, const Uuid& archerUUID,
                                    const Invitation& = {});

}  // namespace utilsMatch
