/*
 * Remembers for each archer which end-set was last sent to scoring, and judges whether that is out
 * of date. `sendToScoring` stores two separate preferences, the state and the time of sending.
 * `isScoringOfEarlierEvening` combines both with the last shot of the round.
 */
#include "rounds/cards/ArcherScoringState.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "base/time/Clock.h"
#include "base/uuidIn.h"
#include "data/settings/appLocalPersistence.h"
#include "model/matches/XLogicTournament.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"

namespace {

// Both directions of the JSON conversion loop over this table, so a new field needs just one
// entry. The keys are in stored data: after renaming one, older values would no longer be found.
constexpr struct {
    const char* key;
    std::optional<Uuid> ArcherScoringState::*field;
} scoringStateFields[] = {{"tournamentUUID", &ArcherScoringState::tournamentUUID},
                          {"eventUUID", &ArcherScoringState::eventUUID},
                          {"roundUUID", &ArcherScoringState::roundUUID},
                          {"endSetUUID", &ArcherScoringState::endSetUUID}};

// A day of competition has breaks. What is prepared in the evening is shot on the next day.
constexpr std::int64_t longestBreak = 6 * 3600, longestWait = 36 * 3600;

Setting<std::int64_t> sentAt(const Uuid& archer) {
    return {appLocalPersistence::binPreference(archer, "sentToScoringAt")};
}

}  // namespace

ArcherScoringState ArcherScoringState::fromJson(const Json& stored) {
    ArcherScoringState state;
    for (const auto& [key, field] : scoringStateFields) state.*field = uuidIn(stored, key);
    return state;
}

Json ArcherScoringState::toJson() const {
    Json stored = Json::object();
    for (const auto& [key, field] : scoringStateFields)
        if (this->*field) stored[key] = (this->*field)->text();
    return stored;
}

Setting<ArcherScoringState> scoringStateOf(const Uuid& archer) {
    return {appLocalPersistence::binPreference(archer, "archerScoringState")};
}

void sendToScoring(const XLogicSet& endSet, const Uuid& archer) {
    // The end-set must belong to a round with an event, as neither is checked for null.
    const auto event = endSet.round()->event();
    scoringStateOf(archer).set({.tournamentUUID = event->tournamentUUID,
                                .eventUUID = event->uuid,
                                .roundUUID = endSet.round()->uuid,
                                .endSetUUID = endSet.uuid});
    sentAt(archer).set(Clock::epoch());
}

bool isScoringOfEarlierEvening(const Uuid& archer) {
    // Binds by position, so the names have to follow the order of the members in
    // `ArcherScoringState`.
    const auto [tournamentUUID, eventUUID, round, endSet] = scoringStateOf(archer).get();
    const auto tournament = XLogicTournament::fetchTournamentIfExists(tournamentUUID);
    if (!tournament || !round) return false;
    const auto lastShot = tournament->lastShotIn(*round);
    // Sending again counts as use, even if the last shot is long ago.
    const std::int64_t lastUse = std::max(sentAt(archer).get(), lastShot.value_or(0));
    // Sent at 18:00 and never shot, it is still current at 8:00, after 14 of 36 hours. With a last
    // shot at 18:00, the same 14 hours exceed the 6 of a break.
    return Clock::epoch() - lastUse > (lastShot ? longestBreak : longestWait);
}
