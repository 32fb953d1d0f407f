#include "rounds/cards/roundFacts.h"

#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicRound.h"

bool canBeScored(const XLogicRound& round) {
    const XLogicRoundType& type = *round.roundType;
    return !(type.is3DRound() || round.matchUUID);
}
