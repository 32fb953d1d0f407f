/*
 * Keeps the sets of a custom target round in step with the number of distances and the face group,
 * and finally stores them. fillRoundSets has to run before openRoundSet, which expects the set to
 * exist. save() then turns the draft's sets into round sets of a new type.
 */
#include "rounds/custom/TargetDraft.h"

#include "data/constants/databaseConstants.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/targets/XLogicDistance.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicFaceGroup.h"

namespace rounds {

void TargetDraft::fillRoundSets() {
    const auto group = faceGroup();
    const RoundSet fresh{.faceUUID = XLogicFace::fetchFirstFaceInFaceGroup(*group)->uuid,
                         .distanceUUID = group->getDefaultDistance()->uuid};
    // Sets that remain keep their values. Going from 3 distances to 2 drops the last one and
    // lowers openedCount_ to 2 at most, so a third one added later counts as unopened.
    roundSets.resize(endSetCount, fresh);
    openedCount_ = std::min(openedCount_, endSetCount);
    // Stops here if the group is the one used last time. The first call finds filledFor_ empty and
    // goes on.
    if (std::exchange(filledFor_, faceGroupUUID) == faceGroupUUID) return;
    // Faces of the former group no longer fit; arrows, ends and seconds are kept.
    for (RoundSet& set : roundSets) {
        set.faceUUID = fresh.faceUUID;
        set.distanceUUID = fresh.distanceUUID;
    }
}

void TargetDraft::openRoundSet(int at) {
    if (at < openedCount_) return;
    // Example: with one page opened, at = 1 copies set 0 to set 1 and openedCount_ becomes 2.
    // Later visits return above, so the archer's changes stay.
    if (at > 0) roundSets.at(at) = roundSets.at(at - 1);
    openedCount_ = at + 1;
}

// Opening a page fills in distances, which is no change by the archer.
bool TargetDraft::differsFrom(const TargetDraft& start) const {
    // Fills a copy of the start in the same way, so that only real changes remain in the
    // comparison.
    TargetDraft untouched = start;
    if (!roundSets.empty()) untouched.fillRoundSets();
    return !RoundDraft::operator==(untouched) || endSetCount != untouched.endSetCount ||
           roundSets != untouched.roundSets;
}

Ptr<XLogicRoundType> TargetDraft::save() const {
    const auto type = newRoundType(databaseConstants::roundCategoryCustomTarget);
    for (const RoundSet& chosen : roundSets) {
        const auto set = std::make_shared<XLogicRoundSet>();
        set->langKey = "db_roundSet_simple";
        set->faceUUID = chosen.faceUUID;
        set->distanceUUID = chosen.distanceUUID;
        set->shotsPerEnd = chosen.shotsPerEnd;
        set->endsInSet = chosen.endsInSet;
        set->secondsPerEnd = chosen.secondsPerEnd;
        type->assertNewRoundSet(set);
    }
    // Comes after the loop, since the sets must belong to the type when it is stored.
    type->saveAsNewRoundType();
    return type;
}

}  // namespace rounds
