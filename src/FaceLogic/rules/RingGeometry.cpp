#include "FaceLogic/rules/RingGeometry.h"

#include <cmath>

#include "model/targets/XLogicScoringStyle.h"

namespace faces {

namespace {

constexpr double innerHalf = .5, wholeShaftWithin = .51;  // ring units

}  // namespace

RingGeometry::RingGeometry(const RingFace& face, const Options& options)
    : FaceGeometry(options, face.type, face.spotShare, artDiameter / 2 * face.spotShare / face.rings),
      face(face) {}

ShotPosition RingGeometry::score(ui::Point point, const ShotContext& context) const {
    ShotPosition shot = located(point, nearestSpot(point));
    const double shaftRadius = context.shaftRadiusCm * pxPerCm() / ringUnit();
    shot.score = valueAt(shot.distance, shaftRadius, context);
    shot.label =
        context.style->fetchArrowScoreString(shot.score, shot.distance, shaftRadius, context.insideOut);
    return shot;
}

int RingGeometry::valueAt(double distance, double shaftRadius, const ShotContext& context) const {
    const auto values =
        std::ranges::find(face.styles, context.style ? context.style->uuid : Uuid(), &RingValues::style);
    if (values == face.styles.end()) refuseStyle(context);

    if (values->wholeShaft && distance + shaftRadius <= wholeShaftWithin) return values->wholeShaft;
    const bool isInsideOut = context.insideOut && !values->wholeShaft;
    const double edge = isInsideOut ? distance + shaftRadius : distance - shaftRadius;
    if (edge <= innerHalf) return values->innerHalf;
    // A line belongs to the ring inside it.
    return edge <= face.rings ? values->byRing[int(std::ceil(edge)) - 1] : 0;
}

std::optional<int> RingGeometry::nearestSpot(ui::Point point) const {
    std::optional<int> nearest;
    double least = 0;
    for (int spot = 1; spot <= int(face.spots.size()); ++spot) {
        const double away = distanceBetween(point, spotCentre(spot));
        if (!nearest || away < least || (away == least && !face.firstSpotWinsTie)) {
            nearest = spot;
            least = away;
        }
    }
    return nearest;
}

ui::Point RingGeometry::spotCentre(std::optional<int> spot) const {
    if (face.spots.empty()) return {};  // the spots of a triple face coincide on a single one
    if (!(spot >= 1 && spot <= int(face.spots.size()))) return unknownSpot(spot);
    const ui::Point centre = face.spots[*spot - 1];
    return {centre.x * pixelScaleFactor(), centre.y * pixelScaleFactor()};
}

int RingGeometry::clusterGroups() const {
    return std::max(1, int(face.spots.size()));
}

}  // namespace faces
