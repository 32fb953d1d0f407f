/*
 * Scores points on faces of equal rings. A point goes to its nearest spot, its distance is turned
 * into rings, and an edge of the shaft selects the value from the row of the round's style. The
 * constructor also works out which values have a nominal distance outside their own ring; the base
 * class gets the corrected distance from shownDistance when it places a stored hit.
 */
#include "FaceLogic/rules/RingGeometry.h"

#include <cmath>

#include "model/targets/XLogicScoringStyle.h"

namespace faces {

namespace {

constexpr double innerHalf = .5, wholeShaftWithin = .51;  // ring units

}  // namespace

RingGeometry::RingGeometry(const RingFace& face, const Options& options)
    : FaceGeometry(options, face.type, face.spotShare, artDiameter / 2 * face.spotShare / face.rings),
      face(face) {
    // The count starts at the innermost ring's value, so a higher one for the inner half, such as
    // 11, is not examined.
    for (const RingValues& values : face.styles)
        for (int score = values.byRing[0]; score > 0; --score)
            if (const auto value = misplaced(values, score)) misplaced_.push_back(*value);
}

// Nothing if the face has no ring of this value, either.
std::optional<RingGeometry::Misplaced> RingGeometry::misplaced(const RingValues& values, int score) const {
    constexpr double nearLine = .02;  // a shaft there touches the line
    const std::span rings(values.byRing.data(), face.rings);
    const auto first = std::ranges::find(rings, score);
    if (first == rings.end()) return {};
    const auto next = std::ranges::find_if(first, rings.end(), [=](int value) { return value != score; });
    // Where the inner half scores something else, the ring's value starts at .5. With an inner 10
    // and rings of 9, 9, 8, the 9 runs from .5 to 2 and is shown at 1.25.
    const bool isAroundInnerHalf = first == rings.begin() && values.innerHalf != score;
    const double from = isAroundInnerHalf ? innerHalf : double(first - rings.begin()),
                 to = double(next - rings.begin());
    const double nominal = XLogicScoringStyle::nominalDistance(values.style, score);
    if (nominal >= from - nearLine && nominal <= to + nearLine) return {};
    return Misplaced{score, nominal, (from + to) / 2};
}

double RingGeometry::shownDistance(const Hit& hit) const {
    constexpr double rounded = 1e-6;  // on its way through the cloud service
    for (const Misplaced& value : misplaced_)
        if (value.score == hit.score && std::abs(value.nominal - *hit.distance) < rounded) return value.shown;
    return *hit.distance;
}

ShotPosition RingGeometry::score(ui::Point point, const ShotContext& context) const {
    ShotPosition shot = located(point, nearestSpot(point));
    // From cm to pixels to rings: .3 cm at 15 pixels per cm and 30 pixels per ring is .15.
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

    // A shaft of radius .2 at distance .3 ends at .5 and gets this value. At .4 it ends at .6, so
    // it gets that of the inner half, which its near edge at .2 reaches.
    if (values->wholeShaft && distance + shaftRadius <= wholeShaftWithin) return values->wholeShaft;
    const bool isInsideOut = context.insideOut && !values->wholeShaft;
    const double edge = isInsideOut ? distance + shaftRadius : distance - shaftRadius;
    // This must come before the lookup: near the centre the edge can be zero or negative, which
    // would give an index below 0.
    if (edge <= innerHalf) return values->innerHalf;
    // A line belongs to the ring inside it.
    return edge <= face.rings ? values->byRing[int(std::ceil(edge)) - 1] : 0;
}

std::optional<int> RingGeometry::nearestSpot(ui::Point point) const {
    std::optional<int> nearest;
    double least = 0;
    for (int spot = 1; spot <= int(face.spots.size()); ++spot) {
        const double away = distanceBetween(point, spotCentre(spot));
        // Of two equally near spots the later one wins, unless the face says otherwise.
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
