#pragma once

#include "base/Scope.h"

void gotoTimer(Scope& owner);  // opens the shooting clock for a range, with its settings
