#pragma once

#include <functional>

#include "base/Scope.h"
#include "base/Uuid.h"
#include "base/basics.h"

namespace events {

// Lists all locations, with a row that makes a new one.
struct LocationQuestion {
    Uuid current;
    Required<std::function<void(const Uuid&)>> chosen;  // also called with the current one
    std::function<void()> closed{};  // also called without a choice, since the archer may have renamed one
};
void chooseLocation(Scope& owner, const LocationQuestion&);

}  // namespace events
