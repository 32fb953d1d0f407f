#pragma once

#include <functional>

#include "base/Scope.h"
#include "data/enums.h"

namespace events {

// Calls `begin` at once, or for a 3D event first offers to load the pictures of the animals. An archer who
// declines, or has no network, goes on with our own drawings: scores are always in reach.
void offerPicturesFor(XEnumCategoryType, Scope& owner, std::function<void()> begin);

}  // namespace events
