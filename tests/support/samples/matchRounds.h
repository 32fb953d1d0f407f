#pragma once

#include "data/XLogicDatabase.h"
#include "data/sync/XLogicChangeLog.h"
#include "model/matches/XLogicMatch.h"
#include "model/matches/XLogicTournament.h"
#include "model/matches/utilsMatch.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/serverRecordOf.h"
#include "support/Cloud.h"
#include "support/shooting.h"

// A match that the running device's archer has made, and what the service tells of those who shoot it.
namespace matchRounds {

inline std::string text(const Uuid& uuid) {
    return std::string(uuid.text());
}

inline Ptr<XLogicMatch> newMatch(std::string_view roundType, const RoundOptions& options = {}) {
    const auto tournament = XLogicTournament::createTournament({.policy = XEnumParticipationPolicy::OPEN});
    tournament->publish();
    const auto type = XLogicRoundType::findRoundTypeGivenName(roundType);
    return XLogicMatch::createMatch(*tournament, *type, options, XEnumCategoryType::TARGET);
}

inline Ptr<XLogicRound> ownRoundIn(const XLogicMatch& match) {
    return utilsMatch::buildEventAndRound(match.tournamentUUID, db().row("match", match.uuid),
                                          db().currentUserUUID);
}

// A round of this device as the service sends it, of whomever.
inline Json sent(const XLogicRound& round, const Uuid& archer, const std::string& name) {
    Json record = serverRecordOf(round);
    record["event"] = {{"archer", {{"uuid", text(archer)}, {"name", name}}}};
    return record;
}

// The stand-in of the service, with these rounds in the standings of every match.
struct Scores {
    Json rounds = Json::array();
    int requests = 0, status = 200;
    int unsent = 0;  // changes of the device, when it asked last

    test::Server before(test::Server service) {
        return [this, service](const sys::Request& request) -> test::Answer {
            if (request.url.find("/secure/fetchMatchScores/") == request.url.npos) return service(request);
            ++requests;
            unsent = changeLog().getPendingRecordCount();
            return {{.status = status, .body = Json{{"status", "ok"}, {"rounds", rounds}}.dump()}};
        };
    }
};

}  // namespace matchRounds
