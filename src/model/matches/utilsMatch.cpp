#include "model/matches/utilsMatch.h"

#include <nlohmann/json.hpp>

#include "base/uuidIn.h"
#include "data/XLogicSyslog.h"
#include "model/matches/XLogicMatch.h"
#include "model/matches/XLogicTournament.h"
#include "model/scoring/events/utilsEvent.h"

namespace {

Ptr<XLogicEvent> ownEventAt(const Uuid& tournament) {
    return XLogicEvent::fetchArchersEventWithTournamentUUID(db().currentUserUUID, tournament);
}

Ptr<XLogicRound> ownRoundOf(const Uuid& tournament, const Uuid& match) {
    Ptr<XLogicRound> last;
    if (const auto event = ownEventAt(tournament))
        for (const auto& round : event->rounds())
            if (round->matchUUID == match) last = round;
    return last;
}

Ptr<XLogicRound> refused(const std::string& reason) {
    XLogicSyslog::error(reason);
    return nullptr;
}

}  // namespace

Ptr<XLogicEvent> utilsMatch::buildEvent(const Uuid& tournamentUUID, XEnumCategoryType category,
                                        const Uuid& archerUUID) {
    if (auto event = ownEventAt(tournamentUUID)) return event;
    return XLogicEvent::createEvent(
        {.categoryTypeEnum = category, .archerUUID = archerUUID, .tournamentUUID = tournamentUUID});
}

Ptr<XLogicRound> utilsMatch::buildEventAndRound(const Uuid& tournamentUUID, const Json& matchData,
                                                const Uuid& archerUUID) {
    const auto match = uuidIn(matchData, "uuid");
    if (!match) return refused("Attempting to join a match without an identifier.");
    if (auto round = ownRoundOf(tournamentUUID, *match)) return round;

    if (!XLogicTournament::fetchTournamentIfExists(tournamentUUID) || !XLogicMatch::fetchMatchIfExists(match))
        return refused("Attempting to join match " + std::string(match->text()) +
                       ", but it or its tournament " + std::string(tournamentUUID.text()) +
                       " has not come to this device.");

    const auto type = XLogicRoundType::fetchRoundTypeIfExists(uuidIn(matchData, "roundTypeUUID"));
    if (!type)
        return refused("Attempting to join a match but cannot find the roundType associated with the match.");
    RoundOptions agreed =
        RoundOptions::fromJson(SqlValue::ofMember(matchData.value("options", Json())).as<Json>());
    agreed.scoringStyleUUID = uuidIn(matchData, "scoringStyleUUID");
    for (const auto& set : type->roundSets)
        if (!agreed.endSetOptions.contains(set->uuid))
            return refused("Could not locate the detail for roundSet with UUID = " +
                           std::string(set->uuid.text()));

    Transaction transaction;
    const auto event =
        buildEvent(tournamentUUID, agreed.categoryType.value_or(XEnumCategoryType::TARGET), archerUUID);
    auto round = utilsEvent::populateRoundTypeSets(*event, type, agreed, match);
    transaction.commit();
    return round;
}
