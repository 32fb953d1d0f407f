/*
 * Builds events, rounds and courses for tests and shoots arrows through the app's own model.
 * Shooting on a round goes through openEnd, which finds the first end that is not complete.
 * Completing an end is therefore what moves the shooting on; an end without a fixed number of
 * arrows stays open and takes the arrows that follow.
 */
#include "support/shooting.h"

#include <sstream>

#include "base/Error.h"
#include "data/constants/databaseConstants.h"
#include "model/equipment/XLogicArrow.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/equipment/XLogicQuiver.h"
#include "model/people/XLogicUser.h"
#include "model/rounds/XLogicRoundEnd.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/events/utilsEvent.h"
#include "model/scoring/shots/XLogicShot.h"

using namespace databaseConstants;

namespace shooting {

Ptr<XLogicEvent> newEvent(XEnumCategoryType category) {
    return XLogicEvent::createEvent({.categoryTypeEnum = category, .archerUUID = db().currentUserUUID});
}

Ptr<XLogicRound> newRound(std::string_view type, const RoundOptions& options, const Ptr<XLogicEvent>& in) {
    return utilsEvent::buildNewRound(*in, XLogicRoundType::findRoundTypeGivenName(type), options);
}

Ptr<XLogicRound> newPractice(RoundOptions options, const Ptr<XLogicEvent>& in) {
    // Only gaps are filled: a face or distance that the caller chose stays.
    options.faceUUID = options.faceUUID.value_or(faceFita40_UUID);
    options.distanceUUID = options.distanceUUID.value_or(distance18M_UUID);
    return utilsEvent::buildNewRound(*in, XLogicRoundType::fetchRoundType(genericRoundTypeUUID), options);
}

Ptr<XLogicRoundType> saveCourse(int stations) {
    const auto course = create<XLogicRoundType>();
    course->name = "Woods";
    course->roundCategoryUUID = roundCategoryCustom3D;
    course->faceGroupUUID = faceGroup3DIBOUUID;
    const auto set = std::make_shared<XLogicRoundSet>();
    set->shotsPerEnd = 1;
    set->faceUUID = face3DIBO_LARGE_UUID;
    // Each station is an object of its own. The set gets them before it joins the course, and the
    // course is saved last, when it is whole.
    for (int i = 0; i < stations; ++i) set->assertNewRoundEnd(std::make_shared<XLogicRoundEnd>());
    course->assertNewRoundSet(set);
    course->saveAsNewRoundType();
    return course;
}

void shoot(XLogicEnd& end, const std::string& labels) {
    const auto course = end.set()->roundSet;
    // Only for rounds whose type lists stations, and only if the end has none yet. It is saved
    // with its station before the first arrow.
    if (!end.roundEnd && course && !course->roundEnds.empty()) {
        end.roundEnd = course->roundEnds.front();
        end.save();
    }
    std::istringstream words(labels);
    for (std::string label; words >> label;) end.shoot(label);
    // Without a fixed number of arrows the end is left open, and the caller has to complete it.
    if (end.getShotsPerEnd() > 0 && end.haveArrowsBeenShot()) end.setIsComplete(true);
}

void shoot(const XLogicRound& round, const std::string& labels) {
    std::istringstream words(labels);
    // The open end is looked up anew for each arrow. With three arrows to an end, the third
    // completes it and the fourth lands in the next. Labels left over after the last end make
    // openEnd throw.
    for (std::string label; words >> label;) shoot(*openEnd(round), label);
}

void shootMatchEnd(const XLogicRound& match, const std::string& labels, const MatchMetrics& opponent) {
    // Kept from before the shooting: once its arrows complete it, openEnd would give the next end,
    // or throw after the last.
    const auto end = openEnd(match);
    shoot(*end, labels);
    end->setMatchMetrics(opponent);
}

Ptr<XLogicEnd> openEnd(const XLogicRound& round) {
    // Goes through sets and ends in their order. It throws instead of returning nullptr, so
    // callers can use the result at once.
    for (const auto& set : round.endSets())
        for (const auto& end : set->ends())
            if (!end->isComplete) return end;
    throw Error("All ends of the round are complete");
}

Ptr<XLogicShot> nock(XLogicEnd& end, int number) {
    // Null if the end has no unshot shot for this number, and then the quiver is not asked. With
    // numbered arrows, the quiver of the current setup must hold that number.
    const auto shot = end.getUnshotShot(number);
    if (shot && end.set()->numberedArrows)
        shot->arrowUUID = fetchCurrentUser()->fetchCurrentEquipConfig()->quiver()->arrow(number)->uuid;
    return shot;
}

}  // namespace shooting
