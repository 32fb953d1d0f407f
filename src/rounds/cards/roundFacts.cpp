/*
 * A round can be scored here exactly when it has no match.
 */
#include "rounds/cards/roundFacts.h"

#include "model/scoring/XLogicRound.h"

bool canBeScored(const XLogicRound& round) {
    return !round.matchUUID;
}
