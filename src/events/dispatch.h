#pragma once

#include "base/Uuid.h"

// From a card to the scoring screen, or a sentence that says why not. A station of a 3D course first gets its
// animal.
void dispatchToEndSet(const Uuid& endSet, const Uuid& archer);  // on a course by way of the list of stations
void dispatchToEnd(const Uuid& end, const Uuid& archer);
