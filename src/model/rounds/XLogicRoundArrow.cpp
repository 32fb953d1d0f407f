/*
 * Maps the arrows shot from one distance to their table columns and puts them into words.
 */
#include "model/rounds/XLogicRoundArrow.h"

#include "model/targets/XLogicDistance.h"

void XLogicRoundArrow::columns(Columns& column) {
    column("roundEndUUID", roundEndUUID, Once);
    column("distanceUUID", distanceUUID, Once);
    column("shotCount", shotCount, Once);
    column("shotType", shotTypeEnum, Once);
}

std::string XLogicRoundArrow::getDisplayString() const {
    const std::string from = displayStringOf(distance());
    // The type of shot is tested before the number, so for FIRST_OF_3 the text does not mention
    // shotCount.
    if (shotTypeEnum == XEnumShotType::FIRST_OF_3) return tr("xlRoundArrow_firstOfThree", from);
    return shotCount == 1 ? tr("xlRoundArrow_one", from) : tr("xlRoundArrow_several", shotCount, from);
}

// Looked up anew on each call, not kept in a field.
Ptr<XLogicDistance> XLogicRoundArrow::distance() const {
    return XLogicDistance::fetchDistanceIfExists(distanceUUID);
}
