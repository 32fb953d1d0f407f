#pragma once

#include <functional>

#include "base/Scope.h"
#include "base/Uuid.h"
#include "base/json.h"

namespace matches {

// Fetches the rounds of a match, as far as `viewer` may see them. Waiting changes are sent first, so that
// friends see them, too. The archer's own round is that of this device, which has the newest end.
void fetchStandings(Scope& owner, const Uuid& match, const Uuid& viewer,
                    std::function<void(Json rounds)> show, std::function<void()> fail = {});

}  // namespace matches
