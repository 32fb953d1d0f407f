#pragma once

#include "base/Uuid.h"

// From a card to the scoring screen, or a sentence that says why not.
void dispatchToEndSet(const Uuid& endSet, const Uuid& archer);  // on a course by way of the list of stations
void dispatchToEnd(const Uuid& end);
