#pragma once

#include <optional>

#include "model/equipment/Equipment.h"

namespace equipment {

// Identifies a bow, a quiver or a setup. Screens keep this instead of the record, whose object may be
// replaced during a suspend.
struct Gear {
    enum Kind { Bow, Quiver, Setup };

    // The archer's current setup, or its bow or quiver; none: there is none on this device.
    static std::optional<Gear> inUse(Kind, const Uuid& archerUUID);

    Ptr<Equipment> record() const;  // nullptr: it was deleted

    Kind kind;
    Uuid uuid;
};

}  // namespace equipment
