/*
 * Finds the stored record behind a kind and a UUID, and the equipment that an archer's current
 * setup names.
 */
#include "equipment/editors/Gear.h"

#include "model/equipment/XLogicBow.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/equipment/XLogicQuiver.h"
#include "model/people/XLogicUser.h"

namespace equipment {

std::optional<Gear> Gear::inUse(Kind kind, const Uuid& archerUUID) {
    const auto archer = XLogicUser::fetchIfExists(archerUUID);
    const auto setup = archer ? archer->fetchCurrentEquipConfig() : nullptr;
    if (!setup) return {};
    const Gear gear{kind, kind == Bow ? setup->bowUUID : kind == Quiver ? setup->quiverUUID : setup->uuid};
    // A setup may name a bow or quiver whose record is gone, so the result depends on a lookup.
    return gear.record() ? std::optional(gear) : std::nullopt;
}

Ptr<Equipment> Gear::record() const {
    if (kind == Bow) return fetch<XLogicBow>(uuid);
    if (kind == Quiver) return fetch<XLogicQuiver>(uuid);
    return fetch<XLogicEquipConfig>(uuid);
}

}  // namespace equipment
