#pragma once

#include <functional>
#include <optional>

#include "base/Scope.h"
#include "equipment/editors/Gear.h"

namespace equipment {

// A pop-up with the cards of an archer's bows, quivers or setups, and a row that makes a new one.
struct ListPopup {
    Gear::Kind kind;
    Uuid archerUUID;
    std::optional<Uuid> selected{};
    // By Submit, or a second tap on a card; then it closes. Empty: the list is only to be looked after.
    std::function<void(const Uuid&)> onChoice{};
    std::function<void()> exitCallback{};
};
void openList(Scope& owner, const ListPopup&);

}  // namespace equipment
