/*
 * Creates equipment for whoever is the current user and saves it at once, so the database is what
 * these functions share. setup() stores a configuration without making it the current one; use()
 * does that, and current() reads it back.
 */
#pragma once

#include "model/equipment/XLogicBow.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/equipment/XLogicQuiver.h"
#include "model/people/XLogicUser.h"

// Stored equipment of the current user.
namespace gear {

inline Ptr<XLogicBow> bow(const std::string& name, XEnumBowType type = XEnumBowType::RECURVE) {
    const auto made = XLogicBow::newFor(db().currentUserUUID);
    made->name = name;
    made->bowTypeEnum = type;
    made->handednessTypeEnum = XEnumHandednessType::RIGHT_HANDED;
    made->save();
    return made;
}

inline Ptr<XLogicQuiver> quiver(const std::string& name) {
    const auto made = XLogicQuiver::newFor(db().currentUserUUID);
    made->name = name;
    made->save();
    return made;
}

// With a bow and a quiver of its own: "Field bow", "Field arrows".
inline Ptr<XLogicEquipConfig> setup(const std::string& name, XEnumBowType type = XEnumBowType::RECURVE) {
    const auto made = create<XLogicEquipConfig>();
    made->name = name;
    // Bow and quiver are saved before the configuration, which refers to them by uuid.
    made->bowUUID = bow(name + " bow", type)->uuid;
    made->quiverUUID = quiver(name + " arrows")->uuid;
    made->save();
    return made;
}

inline Ptr<XLogicEquipConfig> current() {
    return fetchCurrentUser()->fetchCurrentEquipConfig();
}

inline void use(const Ptr<XLogicEquipConfig>& setup) {
    fetchCurrentUser()->setCurrentEquipConfig(*setup);
}

// Empties the tables for all owners, not just for the current user. The cache has to go as well,
// or objects loaded earlier could still be found without their rows.
inline void forgetAll() {
    for (const std::string table : {"equipConfig", "bow", "arrow", "quiver"})
        db().run("DELETE FROM " + table);
    db().uncacheAll();
}

}  // namespace gear
