#pragma once

#include <string_view>

#include "base/Uuid.h"

// Built-in rows by what an archer would call them. Each throws when there is none, or several.
Uuid fetchFaceUUID(std::string_view printname);
Uuid fetchFixedDistanceUUID(int unitCount, std::string_view unitType);  // "Meters", "Yards" or "Feet"

Uuid fetchDefaultUserUUID();  // the first one: whose device this is
