#pragma once

#include "base/Uuid.h"

// These open the scoring screen from a card, or tell the archer why not. A station of a 3D course is given
// its animal first.
// On a course the archer first chooses the station.
void dispatchToEndSet(const Uuid& endSet, const Uuid& archer);
void dispatchToEnd(const Uuid& end, const Uuid& archer);
