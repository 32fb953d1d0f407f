#pragma once

#include <functional>

#include "base/Scope.h"
#include "base/Uuid.h"
#include "base/basics.h"

namespace events {

// Offers all places, with a row that makes a new one.
struct LocationQuestion {
    Uuid current;
    Required<std::function<void(const Uuid&)>> chosen;  // also the current one
    std::function<void()> closed{};  // also without a choice: a place may have been renamed in the list
};
void chooseLocation(Scope& owner, const LocationQuestion&);

}  // namespace events
