#pragma once

#include "base/Uuid.h"
#include "model/scoring/shots/Hit.h"
#include "model/targets/Aspect.h"

// All that it takes to draw a shot on a face, which may be another than the one it was shot at.
struct PlottedShot : Hit {
    Uuid uuid;
    int endOfSet = 0;
    std::optional<int> arrowNumber;
    double shaftDiameter = 0;  // cm
    Uuid faceUUID;
    double faceCmDiameter = 0, faceGroupScaleFactor = 1;
    std::optional<Aspect> faceAspect;
};
