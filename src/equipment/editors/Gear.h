#pragma once

#include <optional>

#include "model/equipment/Equipment.h"

namespace equipment {

// Which bow, quiver or setup: what a screen keeps, since no record outlasts a suspend.
struct Gear {
    enum Kind { Bow, Quiver, Setup };

    // The archer's current setup, or that part of it; none: there is none, or not on this device.
    static std::optional<Gear> inUse(Kind, const Uuid& archerUUID);

    Ptr<Equipment> record() const;  // nullptr: it is gone

    Kind kind;
    Uuid uuid;
};

}  // namespace equipment
