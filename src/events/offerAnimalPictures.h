#pragma once

#include <functional>

#include "base/Scope.h"
#include "data/enums.h"

namespace events {

// Calls `begin`, for a 3D event only after offering to download pictures of the animals. An archer who
// declines, or has no network, sees the app's own drawings.
void offerAnimalPictures(XEnumCategoryType, Scope& owner, std::function<void()> begin);

}  // namespace events
