/*
 * Follows the archer to the current setup and on to its quiver, and gives none at the first
 * missing link, including a null archer.
 */
#include "model/equipment/quiverMax.h"

#include "model/equipment/XLogicEquipConfig.h"
#include "model/equipment/XLogicQuiver.h"
#include "model/people/XLogicUser.h"

std::optional<int> quiverMaxOf(const Ptr<XLogicUser>& archer) {
    const auto setup = archer ? archer->fetchCurrentEquipConfig() : nullptr;
    const auto quiver = setup ? setup->quiver() : nullptr;
    return quiver ? std::optional(quiver->arrowCount) : std::nullopt;
}
