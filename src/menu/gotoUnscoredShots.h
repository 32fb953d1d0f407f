#pragma once

#include "base/Scope.h"

// Opens the counter for the archer's current setup; refuses without one.
void gotoUnscoredShots(Scope& owner);
