#pragma once

#include "model/equipment/XLogicEquipConfig.h"
#include "model/people/XLogicUser.h"
#include "model/scoring/XLogicSet.h"

namespace shooting {

// The shot of an end that belongs to this place in the quiver, or nullptr. It names its arrow if the quiver's
// arrows are numbered.
inline Ptr<XLogicShot> nock(XLogicEnd& end, int number) {
    const auto shot = end.getUnshotShot(number);
    if (shot && end.set()->numberedArrows)
        shot->arrowUUID = fetchCurrentUser()->fetchCurrentEquipConfig()->quiver()->arrow(number)->uuid;
    return shot;
}

}  // namespace shooting
