#include "model/matches/utilsMatch.h"

#include <nlohmann/json.hpp>

#include "base/namedUuid.h"
#include "base/uuidIn.h"
#include "data/XLogicSyslog.h"
#include "data/settings/Key.h"
#include "model/matches/XLogicMatch.h"
#include "model/matches/XLogicTournament.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/events/utilsEvent.h"

namespace {

Ptr<XLogicRound> refused(const std::string& reason) {
    XLogicSyslog::error(reason);
    return nullptr;
}

std::string keyOfUsed(const Uuid& identifier) {
    return "used " + std::string(identifier.text());
}

}  // namespace

Ptr<XLogicRound> utilsMatch::ownRoundOf(const Uuid& match) {
    Ptr<XLogicRound> last;
    if (const auto event = XLogicEvent::fetchEventContainingMatch(match))
        for (const auto& round : event->rounds())
            if (round->matchUUID == match) last = round;
    return last;
}

Uuid utilsMatch::identifierOf(std::initializer_list<Uuid> follows) {
    const Uuid usual = utilsUUID::named(follows);
    const bool isTaken = data::keyText(keyOfUsed(usual)) || !db().row("event", usual).is_null() ||
                         !db().row("round", usual).is_null();  // kept from an earlier account
    return isTaken ? utilsUUID::getUUID() : usual;
}

void utilsMatch::neverUseAgain(const Uuid& identifier) {
    if (utilsUUID::mayBeNamed(identifier)) data::setKeyText(keyOfUsed(identifier), "true");
}

Ptr<XLogicEvent> utilsMatch::buildEvent(const Uuid& tournamentUUID, XEnumCategoryType category,
                                        const Uuid& archerUUID) {
    if (auto event = XLogicEvent::fetchArchersEventWithTournamentUUID(db().currentUserUUID, tournamentUUID))
        return event;
    return XLogicEvent::createEvent({.categoryTypeEnum = category,
                                     .archerUUID = archerUUID,
                                     .tournamentUUID = tournamentUUID,
                                     .uuid = identifierOf({archerUUID, tournamentUUID})});
}

Ptr<XLogicRound> utilsMatch::buildEventAndRound(const Uuid& tournamentUUID, const Json& matchData,
                                                const Uuid& archerUUID) {
    const auto match = uuidIn(matchData, "uuid");
    if (!match) return refused("Attempting to join a match without an identifier.");
    if (auto round = ownRoundOf(*match)) return round;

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
