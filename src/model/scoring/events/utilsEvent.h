#pragma once

#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/events/XLogicEvent.h"

// A new round in an event, with its end-sets and their ends, in one transaction.
namespace utilsEvent {

// One that the archer has just chosen: it is the selected round from now on.
Ptr<XLogicRound> buildNewRound(XLogicEvent&, const Ptr<XLogicRoundType>&, const RoundOptions& = {},
                               const std::optional<Uuid>& matchUUID = {});

// The same, leaving the selection alone: for a favourite, and for a match that the archer joins.
Ptr<XLogicRound> populateRoundTypeSets(XLogicEvent&, const Ptr<XLogicRoundType>&, const RoundOptions&,
                                       const std::optional<Uuid>& matchUUID = {});

}  // namespace utilsEvent
