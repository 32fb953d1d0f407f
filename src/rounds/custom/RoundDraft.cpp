/*
 * Looks up what a draft refers to and starts a round type from it. The draft holds only UUIDs, so
 * a lookup follows the latest choice.
 */
#include "rounds/custom/RoundDraft.h"

#include "model/rounds/XLogicRoundType.h"
#include "model/targets/XLogicFaceGroup.h"
#include "model/targets/XLogicScoringStyle.h"

namespace rounds {

Ptr<XLogicFaceGroup> RoundDraft::faceGroup() const {
    return XLogicFaceGroup::fetchFaceGroup(faceGroupUUID);
}

Ptr<XLogicScoringStyle> RoundDraft::scoringStyle() const {
    return XLogicScoringStyle::fetchScoringStyle(scoringStyleUUID);
}

// Sets both UUIDs together, so that the style of the former group is not left behind.
void RoundDraft::useFaceGroup(const XLogicFaceGroup& group) {
    faceGroupUUID = group.uuid;
    scoringStyleUUID = group.getDefaultScoringStyle()->uuid;
}

Ptr<XLogicRoundType> RoundDraft::newRoundType(const Uuid& category) const {
    const auto type = create<XLogicRoundType>();
    type->name = name.name;
    type->description = name.description;
    type->roundCategoryUUID = category;
    type->faceGroupUUID = faceGroupUUID;
    return type;
}

}  // namespace rounds
