#pragma once

#include "base/Scope.h"

void gotoUnscoredShots(
    Scope& owner);  // opens the counter for the archer's current setup; refuses without one
