#pragma once

#include "FaceLogic/groups/dbScan.h"
#include "data/enums.h"
#include "model/scoring/shots/PlottedShot.h"

namespace faces {
class FaceGeometry;
}

class XLogicUser;

// How many shots must lie how close together to be a group. The better the archer, the stricter.
struct GroupThresholds {
    static GroupThresholds of(const XLogicUser& archer);

    // The share of the shots on a spot that must lie near one of them.
    double densityFactor = getDefaultDensityThreshold();
    // How near, in rings.
    double distanceThreshold = getDefaultClusteringDistanceThreshold();
};

namespace faces {

struct ShotGroups {
    int count() const;

    // One list for each spot. `center` is measured from the centre of the face, and `shots` are indexes into
    // the searched list.
    std::vector<std::vector<ShotGroup>> bySpot;
    int shotCount = 0;  // only those with a position
};

ShotGroups findShotGroups(std::span<const PlottedShot>, const FaceGeometry&, GroupThresholds);

}  // namespace faces
