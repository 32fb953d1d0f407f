#pragma once

#include "model/equipment/XLogicEquipConfig.h"
#include "model/people/XLogicUser.h"
#include "model/scoring/XLogicSet.h"

namespace shooting {

// The shot for that place in the quiver, which knows its arrow where they are numbered. Or nullptr.
inline Ptr<XLogicShot> nock(XLogicEnd& end, int number) {
    const auto shot = end.getUnshotShot(number);
    if (shot && end.set()->numberedArrows)
        shot->arrowUUID = fetchCurrentUser()->fetchCurrentEquipConfig()->quiver()->arrow(number)->uuid;
    return shot;
}

}  // namespace shooting
