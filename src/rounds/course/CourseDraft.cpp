/*
 * Turns the draft of a 3D course into a stored round type. Each part becomes a round set and each
 * of its stations an end, all with the same face; save builds this tree in memory first and then
 * writes it.
 */
#include "rounds/course/CourseDraft.h"

#include "base/text/shownNumber.h"
#include "base/tr.h"
#include "data/constants/databaseConstants.h"
#include "data/settings/keys.h"
#include "model/rounds/XLogicRoundEnd.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicFaceGroup.h"

namespace rounds {

using namespace databaseConstants;

namespace {

constexpr int secondsAtAStation = 120;

std::string nameOf(const CoursePart& part) {
    return tr("sceneCreateCustom3DRound_roundSetDescription", stationsText(part.stations),
              part.arrowsPerStation, part.isMarked ? tr("marked") : tr("unmarked"));
}

// A part of 10 stations with 2 arrows gives 10 ends of 2 shots, 20 in all. The time per end stays
// at 120 seconds whatever the number of arrows.
Ptr<XLogicRoundSet> roundSetOf(const CoursePart& part, const XLogicFace& face) {
    const auto set = std::make_shared<XLogicRoundSet>();
    set->name = nameOf(part);
    set->shotsPerEnd = part.arrowsPerStation;
    set->secondsPerEnd = secondsAtAStation;
    for (int i = 0; i < part.stations; ++i) {
        const auto station = std::make_shared<XLogicRoundEnd>();
        station->name = "Station";
        station->faceUUID = face.uuid;
        // An unmarked distance is stored as unknown, a marked one as still to be determined.
        station->distanceUUID = part.isMarked ? distanceTBDUUID : distanceUNKNOWNUUID;
        set->assertNewRoundEnd(station);
    }
    return set;
}

}  // namespace

std::string stationsText(int count) {
    return shownCount(count, tr("xdCustom3DStart_StationInRound"), tr("xdCustom3DStart_StationsInRound"));
}

std::string arrowsPerStationText(int count) {
    return shownCount(count, tr("xdCustom3DStart_ArrowPerStation"), tr("xdCustom3DStart_ArrowsPerStation"));
}

Ptr<XLogicRoundType> CourseDraft::save() const {
    const auto type = newRoundType(isReusable ? roundCategoryCustom3D : roundCategoryOneTime3D);
    // Needs a face group with at least one face, since front is taken unchecked.
    const auto face = XLogicFace::fetchFaceGroupFacesSorted(*faceGroup()).front();
    for (const CoursePart& part : parts) type->assertNewRoundSet(roundSetOf(part, *face));

    Transaction transaction;
    // The face group is remembered in the same transaction as the course, so both are committed
    // together.
    keys::last3DFaceGroupUUID.set(faceGroupUUID);
    type->saveAsNewRoundType();
    transaction.commit();
    return type;
}

}  // namespace rounds
