#pragma once

#include <string_view>

#include "base/Uuid.h"

// Built-in rows by what an archer would call them. Each throws when there is none, and all but the shaft when
// there are several. `unitType` is "Meters", "Yards" or "Feet".

Uuid fetchFaceUUID(std::string_view printname);
Uuid fetchShaftUUID(std::string_view name);
Uuid fetchFixedDistanceUUID(int unitCount, std::string_view unitType);
Uuid fetchVariableDistanceUUIDV2(int unitCountHigh, int unitCountLow, std::string_view unitType);

Uuid fetchDefaultUserUUID();  // the first one: whose device this is

// For the early migration steps, when the type of a distance was still a row of its own.
Uuid fetchFixedDistanceUUID_Deprecated(int unitCount, std::string_view unitType);
Uuid fetchVariableDistanceUUID(int unitCountHigh, int unitCountLow, std::string_view unitType);
