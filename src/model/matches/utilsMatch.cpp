/*
 * Lets the archer of this device join a match, by finding or creating her event at the tournament
 * and a round for the match in it. All conditions are checked before anything is written; a
 * refusal is logged and returns nullptr. Event, round and the removal of the invitations then
 * share one transaction. With an invitation the identifiers are derived from it, so that devices
 * which accept the same one arrive at the same records.
 */
#include "model/matches/utilsMatch.h"

#include <nlohmann/json.hpp>

#include "base/namedUuid.h"
#include "base/uuidIn.h"
#include "data/XLogicSyslog.h"
#include "model/matches/XLogicMatch.h"
#include "model/matches/XLogicNotification.h"
#include "model/matches/XLogicTournament.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/events/utilsEvent.h"

namespace {

// Lets a caller log the reason and return nullptr in one statement.
Ptr<XLogicRound> refused(const std::string& reason) {
    XLogicSyslog::error(reason);
    return nullptr;
}

// The archers of a match agree on this. The rest is up to each of them, or to the round type.
RoundOptions agreedIn(const Json& matchData) {
    const auto chosen =
        RoundOptions::fromJson(SqlValue::ofMember(matchData.value("options", Json())).as<Json>());
    RoundOptions agreed{.scoringStyleUUID = uuidIn(matchData, "scoringStyleUUID"),
                        .useInsideOut = chosen.useInsideOut,
                        .categoryType = chosen.categoryType};
    // Copies only face, shots and ends of each set. Whatever else the sender has chosen for a set
    // stays at its default.
    for (const auto& [roundSet, set] : chosen.endSetOptions)
        agreed.endSetOptions[roundSet] = {
            .faceUUID = set.faceUUID, .shotsPerEnd = set.shotsPerEnd, .endsInSet = set.endsInSet};
    return agreed;
}

}  // namespace

// An archer can have two events at a tournament, if two of her devices have joined different matches.
Ptr<XLogicRound> utilsMatch::ownRoundOf(const Uuid& match) {
    // If several rounds fit, the one added last to this database is taken.
    return XLogicRound::fetchRoundIfExists(
        db().first<Uuid>(R"(SELECT round.uuid FROM round JOIN event ON event.uuid=eventUUID
                            WHERE matchUUID=:match AND round.ownerUUID=:archer
                            ORDER BY round.rowid DESC LIMIT 1)",
                         {{"match", match}, {"archer", db().currentUserUUID}}));
}

Ptr<XLogicEvent> utilsMatch::buildEvent(const Uuid& tournamentUUID, XEnumCategoryType category,
                                        const Uuid& archerUUID, const Invitation& invitation) {
    // An event that the archer already has at this tournament is used again, and then category and
    // invitation play no part.
    if (auto event = XLogicEvent::fetchArchersEventWithTournamentUUID(db().currentUserUUID, tournamentUUID))
        return event;
    // The same archer, tournament and invitation give the same identifier on each device. Without
    // an invitation there is nothing to derive it from.
    Uuid identifier = invitation ? utilsUUID::named({archerUUID, tournamentUUID, *invitation}) : Uuid();
    if (!db().row("event", identifier).is_null()) identifier = {};  // it has stayed from an earlier account
    return XLogicEvent::createEvent({.categoryTypeEnum = category,
                                     .archerUUID = archerUUID,
                                     .tournamentUUID = tournamentUUID,
                                     .uuid = identifier});
}

Ptr<XLogicRound> utilsMatch::buildEventAndRound(const Uuid& tournamentUUID, const Json& matchData,
                                                const Uuid& archerUUID, const Invitation& invitation) {
    const auto match = uuidIn(matchData, "uuid");
    if (!match) return refused("Attempting to join a match without an identifier.");
    // Joining twice gives the round that is already there. Invitations that are still left are
    // removed on this path too.
    if (auto round = ownRoundOf(*match)) {
        XLogicNotification::eraseInvitationsTo(*match);
        return round;
    }

    // Both must be stored here, since the new event and round refer to them by uuid.
    if (!XLogicTournament::fetchTournamentIfExists(tournamentUUID) || !XLogicMatch::fetchMatchIfExists(match))
        return refused("Attempting to join match " + std::string(match->text()) +
                       ", but it or its tournament " + std::string(tournamentUUID.text()) +
                       " has not come to this device.");

    const auto type = XLogicRoundType::fetchRoundTypeIfExists(uuidIn(matchData, "roundTypeUUID"));
    if (!type)
        return refused("Attempting to join a match but cannot find the roundType associated with the match.");
    const RoundOptions agreed = agreedIn(matchData);
    // Each set of the round type needs its agreed details. This comes before the transaction, so a
    // refusal leaves no event without a round.
    for (const auto& set : type->roundSets)
        if (!agreed.endSetOptions.contains(set->uuid))
            return refused("Could not locate the detail for roundSet with UUID = " +
                           std::string(set->uuid.text()));

    Transaction transaction;
    // The event must come first, because its uuid is part of the identifier of the round. The
    // category is TARGET if none was agreed.
    const auto event = buildEvent(tournamentUUID, agreed.categoryType.value_or(XEnumCategoryType::TARGET),
                                  archerUUID, invitation);
    const Uuid identifier = invitation ? utilsUUID::named({event->uuid, *match, *invitation}) : Uuid();
    Ptr<XLogicRound> round;
    if (invitation && !db().row("round", identifier).is_null()) {
        // It is from another device, and has come before its event.
        db().uncache("event", event->uuid);
        round = ownRoundOf(*match);
    } else {
        round = utilsEvent::populateRoundTypeSets(*event, type, agreed, match, identifier);
    }
    // Inside the transaction, so the invitation disappears only if the round is stored with it.
    XLogicNotification::eraseInvitationsTo(*match);
    transaction.commit();
    return round;
}
