#pragma once

#include <string_view>

#include "base/Uuid.h"

// Built-in rows by what an archer would call them, at any version. Each throws when there is none.

Uuid fetchFaceUUID(std::string_view printname);  // and when there are several

// Archers could make distances of their own, so a value may stand twice: the oldest row is meant.
// `unitType` is "Meters", "Yards" or "Feet".
Uuid fetchFixedDistanceUUID(int unitCount, std::string_view unitType);
Uuid fetchVariableDistanceUUID(int unitCountHigh, int unitCountLow, std::string_view unitType);

Uuid fetchDefaultUserUUID();  // the first one: whose device this is
