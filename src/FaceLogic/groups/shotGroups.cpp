/*
 * Sorts the shots by spot, converts their places to rings and runs `dbScan` on each spot by
 * itself, so that shots on different spots never form a group. The indexes it returns are then
 * translated back to the caller's list.
 */
#include "FaceLogic/groups/shotGroups.h"

#include "FaceLogic/rules/FaceGeometry.h"
#include "model/people/XLogicUser.h"

using faces::FaceGeometry;
using faces::ShotGroups;

GroupThresholds GroupThresholds::of(const XLogicUser& archer) {
    return {archer.getClusteringDensityThreshold(), archer.getClusteringDistanceThreshold()};
}

int ShotGroups::count() const {
    int total = 0;
    for (const auto& groups : bySpot) total += int(groups.size());
    return total;
}

ShotGroups faces::findShotGroups(std::span<const PlottedShot> shots, const FaceGeometry& face,
                                 GroupThresholds thresholds) {
    struct Spot {
        std::vector<ui::Point> points;  // in rings
        std::vector<int> shots;
    };
    std::vector<Spot> spots(face.clusterGroups());
    ShotGroups found;
    for (int i = 0; i < std::ssize(shots); ++i) {
        const auto place = face.placeOf(shots[i]);
        if (!place) continue;
        // Cluster groups are numbered from 1, the vector from 0.
        Spot& spot = spots[face.clusterGroupOf(shots[i].scoringSpot) - 1];
        spot.points.push_back({place->x / face.ringUnit(), place->y / face.ringUnit()});
        spot.shots.push_back(i);
        ++found.shotCount;
    }

    for (const Spot& spot : spots) {
        // Relative to the shots with a position on this spot: 10 of them and a factor of .3 ask
        // for 3.
        const double minNeighbours = double(spot.points.size()) * thresholds.densityFactor;
        found.bySpot.push_back(dbScan(spot.points, thresholds.distanceThreshold, minNeighbours));
        // `points` and `shots` are filled in step, so a member is a position in both. If the spot
        // holds shots {2, 5, 7}, member 1 becomes 5.
        for (ShotGroup& group : found.bySpot.back())
            for (int& member : group.shots) member = spot.shots[member];
    }
    return found;
}
