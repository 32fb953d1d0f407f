#pragma once

#include <functional>

#include "base/Scope.h"
#include "base/Uuid.h"

// Asks in a pop-up for the animal of a 3D station, and for its distance if the course is marked. `stored`
// runs once the pop-up has closed. Without a choice nothing changes.
void editStation(Scope& owner, const Uuid& archer, const Uuid& setEnd, std::function<void()> stored);
