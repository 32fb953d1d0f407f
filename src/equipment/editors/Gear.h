#pragma once

#include <optional>

#include "model/equipment/Equipment.h"

namespace equipment {

// Identifies a bow, a quiver or a setup. Screens keep this instead of the record, which a suspend may
// replace.
struct Gear {
    enum Kind { Bow, Quiver, Setup };

    // The current setup, or its bow or quiver; none: this device has none.
    static std::optional<Gear> inUse(Kind, const Uuid& archerUUID);

    Ptr<Equipment> record() const;  // nullptr: it was deleted

    Kind kind;
    Uuid uuid;
};

}  // namespace equipment
