#pragma once

#include "base/Scope.h"
#include "base/json.h"

namespace matches {

// Shows the summary of a round from the standings in a pop-up.
void showRoundOf(Scope& owner, const Json& round);

}  // namespace matches
