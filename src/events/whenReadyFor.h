#pragma once

#include <functional>

#include "base/Scope.h"
#include "data/enums.h"

namespace events {

// Calls `begin` at once, or for a 3D event when the pictures of the animals are there. The archer may decline
// to load them.
void whenReadyFor(XEnumCategoryType, Scope& owner, std::function<void()> begin);

// Likewise, but an archer who declines, or has no network, goes on as well, with our own drawings: scores
// are always in reach.
void offerPicturesFor(XEnumCategoryType, Scope& owner, std::function<void()> begin);

}  // namespace events
