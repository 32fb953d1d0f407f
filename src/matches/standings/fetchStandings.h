#pragma once

#include <functional>

#include "base/Scope.h"
#include "base/Uuid.h"
#include "base/json.h"

namespace matches {

// The rounds of a match, as far as `viewer` may see them. What waits on this device is sent first, so that
// friends see it, too; the archer's own round is taken from here, where the end that was just shot is known.
// One of the two is called.
void fetchStandings(Scope& owner, const Uuid& match, const Uuid& viewer,
                    std::function<void(Json rounds)> show, std::function<void()> fail = {});

}  // namespace matches
