#pragma once

#include "base/basics.h"
#include "model/scoring/RoundOptions.h"

class XLogicEvent;
class XLogicRound;
class XLogicRoundType;

// Both create a round in an event, with its end-sets and ends, in one transaction.
namespace utilsEvent {

// For a round that the archer has just chosen: it becomes the selected round.
Ptr<XLogicRound> buildNewRound(XLogicEvent&, const Ptr<XLogicRoundType>&, const RoundOptions& = {},
                               const std::optional<Uuid>& matchUUID = {});

// For a favourite, and for a match that the archer joins: the selected round stays the same.
Ptr<XLogicRound> populateRoundTypeSets(XLogicEvent&, const Ptr<XLogicRoundType>&, const RoundOptions&,
                                       const std::optional<Uuid>& matchUUID = {},
                                       const Uuid& identifier = {});  // empty: a new one

}  // namespace utilsEvent
