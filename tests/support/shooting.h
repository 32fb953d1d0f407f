#pragma once

#include <sstream>

#include "base/Error.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/events/utilsEvent.h"

// Rounds for a test, in a line or two:
//
//     const auto round = shooting::newRound("Vegas 300");
//     shooting::shoot(*round, "X 10 9  9 9 M");
namespace shooting {

inline Ptr<XLogicEvent> newEvent(XEnumCategoryType category = XEnumCategoryType::TARGET) {
    return XLogicEvent::createEvent({.categoryTypeEnum = category, .archerUUID = db().currentUserUUID});
}

inline Ptr<XLogicRound> newRound(std::string_view type, const RoundOptions& options = {},
                                 const Ptr<XLogicEvent>& in = newEvent()) {
    return utilsEvent::buildNewRound(*in, XLogicRoundType::findRoundTypeGivenName(type), options);
}

inline Ptr<XLogicRound> newPractice(RoundOptions options = {}, const Ptr<XLogicEvent>& in = newEvent()) {
    using namespace databaseConstants;
    options.faceUUID = options.faceUUID.value_or(faceFita40_UUID);
    options.distanceUUID = options.distanceUUID.value_or(distance18M_UUID);
    return utilsEvent::buildNewRound(*in, XLogicRoundType::fetchRoundType(genericRoundTypeUUID), options);
}

// A 3D round type called "Woods", whose stations have no animals yet.
inline Ptr<XLogicRoundType> saveCourse(int stations) {
    using namespace databaseConstants;
    const auto course = create<XLogicRoundType>();
    course->name = "Woods";
    course->roundCategoryUUID = roundCategoryCustom3D;
    course->faceGroupUUID = faceGroup3DIBOUUID;
    const auto set = std::make_shared<XLogicRoundSet>();
    set->shotsPerEnd = 1;
    set->faceUUID = face3DIBO_LARGE_UUID;
    for (int i = 0; i < stations; ++i) set->assertNewRoundEnd(std::make_shared<XLogicRoundEnd>());
    course->assertNewRoundSet(set);
    course->saveAsNewRoundType();
    return course;
}

// On the score card. An end that has a fixed number of arrows is complete with the last of them. Where the
// archer picks the station, it is the first.
inline void shoot(XLogicEnd& end, const std::string& labels) {
    const auto course = end.set()->roundSet;
    if (!end.roundEnd && course && !course->roundEnds.empty()) {
        end.roundEnd = course->roundEnds.front();
        end.save();
    }
    std::istringstream words(labels);
    for (std::string label; words >> label;) end.shoot(label);
    if (end.getShotsPerEnd() > 0 && end.haveArrowsBeenShot()) end.setIsComplete(true);
}

inline Ptr<XLogicEnd> openEnd(const XLogicRound& round) {  // the first that is not complete
    for (const auto& set : round.endSets())
        for (const auto& end : set->ends())
            if (!end->isComplete) return end;
    throw Error("All ends of the round are complete");
}

inline void shoot(const XLogicRound& round, const std::string& labels) {  // end after end
    std::istringstream words(labels);
    for (std::string label; words >> label;) shoot(*openEnd(round), label);
}

inline void shootMatchEnd(const XLogicRound& match, const std::string& labels, const MatchMetrics& opponent) {
    const auto end = openEnd(match);
    shoot(*end, labels);
    end->setMatchMetrics(opponent);
}

}  // namespace shooting
