#pragma once

#include "base/basics.h"
#include "model/scoring/shots/Hit.h"

class XLogicScoringStyle;

namespace faces {

// What a face must know of an arrow and its round to score it.
struct ShotContext {
    double shaftRadiusCm = 0;
    bool insideOut = false;  // the whole shaft must lie within a line, instead of touching it
    Ptr<XLogicScoringStyle> style{};
    int placeInGroup = 1;  // which of the three tries at an animal; see `FaceGeometry::countsPlaceIn`
};

}  // namespace faces

// What a point of a face is worth, and how it is stored.
struct ShotPosition {
    int score = 0;
    std::string label;        // "X", "9", "M"
    double distance = 0;      // ring units, from the centre of its spot to that of the shaft
    double angle = 0;         // degrees, clockwise from the right
    std::optional<int> spot;  // from 1; none on a face with one set of rings

    Hit hit() const { return {score, label, distance, angle, spot}; }
};
