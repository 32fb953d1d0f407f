#pragma once

#include <functional>
#include <optional>

#include "base/Scope.h"
#include "equipment/editors/Gear.h"

namespace equipment {

// A pop-up with the cards of an archer's bows, quivers or setups, and a button that adds one.
struct ListPopup {
    Gear::Kind kind;
    Uuid archerUUID;
    std::optional<Uuid> selected{};
    // Called by Submit or by a second tap on a card; then the pop-up closes. Empty: there is nothing to
    // choose.
    std::function<void(const Uuid&)> onChoice{};
    std::function<void()> exitCallback{};
};
void openList(Scope& owner, const ListPopup&);

}  // namespace equipment
