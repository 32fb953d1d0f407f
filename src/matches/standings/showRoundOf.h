#pragma once

#include "base/Scope.h"
#include "base/json.h"

namespace matches {

void showRoundOf(Scope& owner, const Json& round);  // one of the standings; shows its summary in a pop-up

}
