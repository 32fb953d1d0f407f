#pragma once

#include "base/Scope.h"
#include "model/scoring/XLogicEnd.h"
#include "scoring/panel/EndInFocus.h"

namespace scoring {

// Asks for the opponent's score in the end in focus, and stores it. That of a simulated opponent is drawn and
// stored before, once and for all. Whose arrow is closer in a shoot-off is stored when the archer confirms
// it.
class MatchResult {
public:
    MatchResult(const EndInFocus& focus, WithFreshRecords withFreshRecords)
        : focus_(focus), withFreshRecords_(std::move(withFreshRecords)) {}

    void ask(Scope& owner, std::function<void()> whenStored);  // which runs on the same records

private:
    void letOpponentShoot();
    bool accept(const MatchMetrics& entered);  // false: the winner of a level shoot-off is missing

    const EndInFocus& focus_;
    WithFreshRecords withFreshRecords_;
};

}  // namespace scoring
