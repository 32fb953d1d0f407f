#pragma once

#include <optional>

#include "base/Uuid.h"
#include "data/settings/Setting.h"

class XLogicSet;

// The end-set that a coach last sent to scoring for an archer, with the records that hold it. The archer's
// cards highlight them.
struct ArcherScoringState {
    bool operator==(const ArcherScoringState&) const = default;
    static ArcherScoringState fromJson(const Json&);
    Json toJson() const;

    std::optional<Uuid> tournamentUUID{}, eventUUID{}, roundUUID{}, endSetUUID{};
};

Setting<ArcherScoringState> scoringStateOf(const Uuid& archer);
void sendToScoring(const XLogicSet&, const Uuid& archer);  // stores it as that state
bool isScoringOfEarlierEvening(const Uuid& archer);        // so the coach has to choose anew
