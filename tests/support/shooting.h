#pragma once

#include "base/basics.h"
#include "data/enums.h"
#include "model/scoring/RoundOptions.h"

class XLogicEnd;
class XLogicEvent;
class XLogicRound;
class XLogicRoundType;
class XLogicShot;
struct MatchMetrics;

// Rounds for a test, in a line or two:
//
//     const auto round = shooting::newRound("Vegas 300");
//     shooting::shoot(*round, "X 10 9  9 9 M");
namespace shooting {

Ptr<XLogicEvent> newEvent(XEnumCategoryType = XEnumCategoryType::TARGET);
Ptr<XLogicRound> newRound(std::string_view type, const RoundOptions& = {},
                          const Ptr<XLogicEvent>& in = newEvent());
Ptr<XLogicRound> newPractice(RoundOptions = {}, const Ptr<XLogicEvent>& in = newEvent());

// A 3D round type called "Woods", whose stations have no animals yet.
Ptr<XLogicRoundType> saveCourse(int stations);

// On the score card. An end that has a fixed number of arrows is complete with the last of them. Where the
// archer picks the station, it is the first.
void shoot(XLogicEnd&, const std::string& labels);
void shoot(const XLogicRound&, const std::string& labels);  // end after end
void shootMatchEnd(const XLogicRound& match, const std::string& labels, const MatchMetrics& opponent);

Ptr<XLogicEnd> openEnd(const XLogicRound&);  // the first that is not complete

// The shot of an end that belongs to this place in the quiver, or nullptr. It names its arrow if the quiver's
// arrows are numbered.
Ptr<XLogicShot> nock(XLogicEnd&, int number);

}  // namespace shooting
