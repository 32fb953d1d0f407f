#pragma once

#include "FaceLogic/rules/FaceGeometry.h"
#include "FaceLogic/rules/ringFaces.h"

namespace faces {

// Scores by the distance from the centre, or from the nearest spot.
class RingGeometry final : public FaceGeometry {
public:
    RingGeometry(const RingFace&, const Options&);

    ShotPosition score(ui::Point, const ShotContext&) const override;
    ui::Point spotCentre(std::optional<int> spot) const override;
    int clusterGroups() const override;

    const RingFace& face;

private:
    struct Misplaced {  // the nominal distance of this value lies in another ring
        int score;
        double nominal, shown;
    };
    std::optional<Misplaced> misplaced(const RingValues&, int score) const;
    double shownDistance(const Hit&) const override;
    std::optional<int> nearestSpot(ui::Point) const;
    int valueAt(double distance, double shaftRadius, const ShotContext&) const;  // both in ring units

    std::vector<Misplaced> misplaced_;
};

}  // namespace faces
