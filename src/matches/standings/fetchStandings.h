#pragma once

#include <functional>

#include "base/Scope.h"
#include "base/Uuid.h"
#include "base/json.h"

namespace matches {

// The rounds of a match, as far as `viewer` may see them. That archer's own is taken from this device, which
// knows the end that was just shot. One of the two is called.
void fetchStandings(Scope& owner, const Uuid& match, const Uuid& viewer,
                    std::function<void(Json rounds)> show, std::function<void()> fail = {});

}  // namespace matches
