#include "rounds/cards/ArcherScoringState.h"

#include <nlohmann/json.hpp>

#include "base/time/Clock.h"
#include "base/time/utilsDate.h"
#include "base/uuidIn.h"
#include "data/settings/appLocalPersistence.h"
#include "model/matches/XLogicTournament.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"

namespace {

constexpr struct {
    const char* key;
    std::optional<Uuid> ArcherScoringState::*field;
} scoringStateFields[] = {{"tournamentUUID", &ArcherScoringState::tournamentUUID},
                          {"eventUUID", &ArcherScoringState::eventUUID},
                          {"roundUUID", &ArcherScoringState::roundUUID},
                          {"endSetUUID", &ArcherScoringState::endSetUUID}};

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
    const auto event = endSet.round()->event();
    scoringStateOf(archer).set({.tournamentUUID = event->tournamentUUID,
                                .eventUUID = event->uuid,
                                .roundUUID = endSet.round()->uuid,
                                .endSetUUID = endSet.uuid});
}

void forgetScoringOfEarlierDay(const Uuid& archer) {
    const auto state = scoringStateOf(archer);
    const auto [tournamentUUID, eventUUID, round, endSet] = state.get();
    const auto tournament = XLogicTournament::fetchTournamentIfExists(tournamentUUID);
    const auto lastShot = tournament && round ? tournament->lastShotIn(*round) : std::nullopt;
    if (lastShot && *lastShot < utilsDate::beginOfDay(Clock::epoch())) state.set({});
}
