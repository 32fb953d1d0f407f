#pragma once

#include <string_view>

#include "base/Uuid.h"

// These find built-in rows by their names or values, in databases of all versions. They throw if there is
// none.

Uuid fetchFaceUUID(std::string_view printname);  // throws also if there are several
Uuid fetchShaftUUID(std::string_view name);

// If an archer has made a distance with the same value, the older, built-in one is found.
// `unitType` is "Meters", "Yards" or "Feet".
Uuid fetchFixedDistanceUUID(int unitCount, std::string_view unitType);
Uuid fetchVariableDistanceUUID(int unitCountHigh, int unitCountLow, std::string_view unitType);

Uuid fetchDefaultUserUUID();  // the first one, who owns this device
