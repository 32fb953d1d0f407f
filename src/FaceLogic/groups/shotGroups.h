#pragma once

#include "FaceLogic/groups/dbScan.h"
#include "data/enums.h"
#include "model/scoring/shots/PlottedShot.h"

namespace faces {
class FaceGeometry;
}

class XLogicUser;

// What it takes to be a group: the better the archer, the more shots and the closer together.
struct GroupThresholds {
    static GroupThresholds of(const XLogicUser& archer);

    double densityFactor = getDefaultDensityThreshold();  // the share of a spot's shots that lie around one
    double distanceThreshold = getDefaultClusteringDistanceThreshold();  // within so many rings
};

namespace faces {

struct ShotGroups {
    int count() const;

    // One list for each spot of the face. Centres are measured from that of the face, and `shots` are places
    // in the list that was given.
    std::vector<std::vector<ShotGroup>> bySpot;
    int shotCount = 0;  // those with a position; the others take no part
};

ShotGroups findShotGroups(std::span<const PlottedShot>, const FaceGeometry&, GroupThresholds);

}  // namespace faces
