/*
 * Turns a face record into a geometry at one pixel size and converts between points on it and
 * stored shots. The factory picks the ring or the zone class by type, and the base constructor
 * fixes the scales that both use. Scoring measures a point from a spot's centre in ring units and
 * degrees. Placing a stored hit reverses this, except where a subclass or a miss from the score
 * card calls for another distance.
 */
#include "FaceLogic/rules/FaceGeometry.h"

#include <cmath>
#include <numbers>

#include "FaceLogic/rules/RingGeometry.h"
#include "FaceLogic/rules/ZoneGeometry.h"
#include "base/Error.h"
#include "base/log.h"
#include "model/targets/XLogicScoringStyle.h"

namespace faces {

namespace {

constexpr double degree = std::numbers::pi / 180;
constexpr double farthest = 100;  // ring units; the corner of a sheet lies within 20

}  // namespace

double distanceBetween(ui::Point a, ui::Point b) {
    return std::sqrt((a.x - b.x) * (a.x - b.x) + (a.y - b.y) * (a.y - b.y));
}

std::unique_ptr<FaceGeometry> FaceGeometry::of(const Options& options) {
    for (const RingFace& face : ringFaces())
        if (face.type == options.type) return std::make_unique<RingGeometry>(face, options);
    for (const ZoneFace& face : zoneFaces())
        if (face.type == options.type) return std::make_unique<ZoneGeometry>(face, options);
    throw Error("Unknown face type: " + std::string(options.type));
}

std::vector<std::string_view> FaceGeometry::types() {
    std::vector<std::string_view> all;
    for (const RingFace& face : ringFaces()) all.push_back(face.type);
    for (const ZoneFace& face : zoneFaces()) all.push_back(face.type);
    return all;
}

// On a full-size face of 10 rings artRingUnit is 15, so at 600 pixels a ring is 15 * 600 / 300 =
// 30 pixels wide. The centimetres are those of one spot: with a share of .4 and 40 cm, 600 * .4 /
// 40 gives 6 pixels per cm.
FaceGeometry::FaceGeometry(const Options& options, std::string_view type, double spotShare,
                           double artRingUnit)
    : type_(type),
      pixelDiameter_(options.pixelDiameter),
      spotShare_(spotShare),
      ringUnit_(artRingUnit * options.pixelDiameter / artDiameter),
      pxPerCm_(options.pixelDiameter * spotShare / options.cmDiameter) {}

std::optional<ui::Point> FaceGeometry::placeOf(const Hit& hit) const {
    // The range test is negated as a whole, so that a NaN or an empty distance fails it too.
    if (!hit.angle || !std::isfinite(*hit.angle) || !(hit.distance >= 0 && hit.distance <= farthest)) {
        logOnce("A shot without a sound position is left off the face");
        return {};
    }
    const ui::Point centre = spotCentre(hit.scoringSpot);
    const double away = pixelsFromSpot(hit), angle = *hit.angle * degree;
    return ui::Point{centre.x + away * std::cos(angle), centre.y + away * std::sin(angle)};
}

// What is stored as the distance of a miss from the score card may lie in a ring, or on another spot. So it
// is shown close beside its own.
double FaceGeometry::pixelsFromSpot(const Hit& hit) const {
    constexpr double beside = .2;  // ring units; there is little room between two spots
    const bool isMissFromCard = hit.scoreString == "0";
    // With rings of 15 pixels on a full-size face of 300, a miss is drawn at 150 + 3 = 153 pixels.
    return isMissFromCard ? pixelDiameter_ * spotShare_ / 2 + beside * ringUnit_
                          : shownDistance(hit) * ringUnit_;
}

int FaceGeometry::clusterGroupOf(std::optional<int> spot) const {
    // An empty optional compares less than 1, so a shot without a spot joins group 1.
    return spot >= 1 && spot <= clusterGroups() ? *spot : 1;
}

ShotPosition FaceGeometry::located(ui::Point point, std::optional<int> spot) const {
    const ui::Point centre = spotCentre(spot);
    // As y points down, the angle grows clockwise; it runs from -180 to 180, and a point straight
    // above the centre has -90.
    return {.label = {},
            .distance = distanceBetween(point, centre) / ringUnit_,
            .angle = std::atan2(point.y - centre.y, point.x - centre.x) / degree,
            .spot = spot};
}

ui::Point FaceGeometry::unknownSpot(std::optional<int> spot) const {
    logOnce("WARNING: scoringSpot not recognized for " + std::string(type_) + ": " +
            (spot ? std::to_string(*spot) : "none"));
    return {};
}

void FaceGeometry::refuseStyle(const ShotContext& context) {
    throw Error("No support for scoring style: " + (context.style ? context.style->name : "none"));
}

}  // namespace faces
