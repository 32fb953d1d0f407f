/*
 * Looks up the match of a round by uuid, and finds nothing if the round has none or its row is not
 * here.
 */
#include "model/matches/RoundMatch.h"

#include "base/edition.h"
#include "data/sql/Query.h"
#include "model/scoring/XLogicRound.h"

using model::RoundMatch;

std::optional<RoundMatch> matchOf(const XLogicRound& round) {
    if (!round.matchUUID || edition() != Edition::Archer) return {};
    // A missing name is read as empty text.
    Query match(R"(SELECT ifnull(name, ''), isShootingEnabled FROM "match" WHERE uuid=:uuid)",
                {{"uuid", round.matchUUID}});
    RoundMatch found{};
    return match.next(found.name, found.isShootingEnabled) ? std::optional(found) : std::nullopt;
}
