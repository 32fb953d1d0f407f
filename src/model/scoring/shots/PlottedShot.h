#pragma once

#include "base/Uuid.h"
#include "model/scoring/shots/Hit.h"
#include "model/targets/Aspect.h"

// What is needed to draw a shot, on the face at which it was shot or on another one.
struct PlottedShot : Hit {
    Uuid uuid;
    int endOfSet = 0;
    std::optional<int> arrowNumber;
    double shaftDiameter = 0;  // cm
    Uuid faceUUID;
    double faceCmDiameter = 0, faceGroupScaleFactor = 1;
    std::optional<Aspect> faceAspect;
};
