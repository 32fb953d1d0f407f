#pragma once

#include "base/Scope.h"
#include "scoring/panel/EndInFocus.h"

namespace scoring {

// Asks what the opponent shot in the end in focus, and stores it. A simulated opponent shoots before the
// archer is shown anything, and once for good. Only whose arrow is closer is open until it is confirmed.
class MatchResult {
public:
    // As `EndNavigation::View` has it.
    using Store = std::function<void(const std::function<void()>& change)>;

    MatchResult(const EndInFocus& focus, Store store) : focus_(focus), store_(std::move(store)) {}

    void ask(Scope& owner, std::function<void()> whenStored);  // which runs inside `Store`

private:
    void letOpponentShoot();
    bool accept(const MatchMetrics& entered);  // false: the winner of a level shoot-off is missing

    const EndInFocus& focus_;
    Store store_;
};

}  // namespace scoring
