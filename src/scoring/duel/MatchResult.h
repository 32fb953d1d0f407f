#pragma once

#include "base/Scope.h"
#include "scoring/panel/EndInFocus.h"

namespace scoring {

// Asks what the opponent shot in the end in focus, and stores it. A simulated opponent shoots before the
// archer is shown anything, and once for good. Only whose arrow is closer is open until it is confirmed.
class MatchResult {
public:
    MatchResult(const EndInFocus& focus, OnNewest onNewest) : focus_(focus), onNewest_(std::move(onNewest)) {}

    void ask(Scope& owner, std::function<void()> whenStored);  // which runs in the same step

private:
    void letOpponentShoot();
    bool accept(const MatchMetrics& entered);  // false: the winner of a level shoot-off is missing

    const EndInFocus& focus_;
    OnNewest onNewest_;
};

}  // namespace scoring
