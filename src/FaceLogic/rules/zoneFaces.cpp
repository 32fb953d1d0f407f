/*
 * Describes the animals and 3D targets and works out the shapes of their zones in art units. A
 * face lists its zones from the best down, with values for three arrows; outlineOf gives a zone
 * its shape in an aspect, and centreOf its centre. Most zones are circles, while the vitals are a
 * stadium on paper and a polygon on 3D targets. ZoneGeometry compares the signed result of
 * Outline::distanceTo with the shaft radius, so both the sign and the order of the zones decide
 * the score.
 */
#include "FaceLogic/rules/zoneFaces.h"

#include <cmath>
#include <limits>

#include "FaceLogic/rules/FaceGeometry.h"
#include "data/constants/databaseConstants.h"
#include "model/rounds/XLogicRoundType.h"

namespace faces {

using namespace databaseConstants;
using enum Zone;
using enum Aspect;

namespace {

// In art units, and the same on each face with a Ten, whatever its ring unit.
constexpr double tenRadius = 62.5;

constexpr std::array<int, 3> always(int value) {
    return {value, value, value};
}

const std::vector<Aspect> turned{LEFT, RIGHT, VERTOVAL, CIRCLE};

// clang-format off
const ZoneFace zoneTable[] = {
    {"IFAA Animal", 25, {                     {Vitals, {20, 16, 12}}, {Body, {18, 14, 10}}},
                        {}, &XLogicRoundType::isNfaaAnimalRound},
    {"NFAA Animal", 25, {{Dot, {21, 17, 13}}, {Vitals, {20, 16, 12}}, {Body, {18, 14, 10}}},
                        {}, &XLogicRoundType::isNfaaAnimalRound},
    {"NFAS Field",  25, {{Dot, {24, 14,  8}}, {Vitals, {20, 14,  8}}, {Body, {16, 10,  4}}},
                        {}, &XLogicRoundType::isNFASFieldRound},

    {"3D ASA",    19.5, {{Upper12,  always(12)}, {Lower12, always(12)},
                         {Ten,      always(10)}, {Vitals,  always(8)}, {Body, always(5)}},
                        turned},
    {"3D ASA 14", 19.5, {{Fourteen, always(14)},
                         {Upper12,  always(12)}, {Lower12, always(12)},
                         {Ten,      always(10)}, {Vitals,  always(8)}, {Body, always(5)}},
                        turned},
    {"DAIR",      19.5, {{Fourteen, always(14), {scoringStyleDAIR1014_UUID, scoringStyleDAIR1114_UUID}},
                         {Upper12,  always(12)}, {Lower12, always(12)},
                         {Inner,    always(11), {scoringStyleDAIR11_UUID, scoringStyleDAIR1114_UUID}},
                         {Ten,      always(10)}, {Vitals,  always(8)}, {Body, always(0)}},
                        {DAIR_BOTH12, DAIR_LOWER12, DAIR_UPPER12}, nullptr,
                        {scoringStyleDAIR10_UUID, scoringStyleDAIR1014_UUID,
                         scoringStyleDAIR11_UUID, scoringStyleDAIR1114_UUID}},
    {"3D IBO",    19,   {{Inner,    always(12), {scoringStyle3DIBO12_UUID}},
                         {Inner,    always(11), {scoringStyle3DIBO_UUID}},
                         {Ten,      always(10)}, {Vitals,  always(8)}, {Body, always(5)}},
                        turned, nullptr, {scoringStyle3DIBO_UUID, scoringStyle3DIBO12_UUID}},
    {"3D NFAS",   19,   {{Inner,    {24, 14, 8}},
                         {Ten,      {20, 14, 8}}, {Vitals, {16, 10, 4}}, {Body, always(0)}},
                        turned, &XLogicRoundType::is3DRound},
};

struct Centre {
    Zone zone;
    ui::Point sideOn, upright;  // of an animal that looks left; of the oval and the circle
};
// Every zone except Dot needs a row here, since centreOf uses the result of its search unchecked.
constexpr Centre centres[] = {
    {Fourteen, {-95, -75}, {-71.5, -62.5}},
    {Upper12,  { 42, -14}, { 22,   -37}},
    {Lower12,  { -3,  60}, {-22,    37}},
    {Inner,    { 19,  23}, {  0,     0}},
    {Ten,      { 19,  23}, {  0,     0}},
    {Vitals,   { 12,  16}, {  0,     0}},
    {Body,     {  0,   0}, {  0,     0}},
};

// It reaches 46 + 75 = 121 to either side and 75 up and down.
const Outline paperVitals{{{-46, 0}, {46, 0}}, 75};
// The points follow the edge in order, and the last one joins the first without repeating it.
const std::vector<ui::Point> leftVitals{
    {-114, -90}, {-100, -98}, {-83, -101}, {-43, -101}, {-9, -97}, {27, -90}, {58, -81}, {92, -66},
    {116, -48}, {132, -29}, {139, -16}, {143, 1}, {143, 17}, {140, 28}, {129, 51}, {105, 77}, {74, 103},
    {42, 120}, {9, 131}, {-5, 133}, {-21, 131}, {-34, 124}, {-51, 111}, {-69, 90}, {-90, 51}, {-104, 13},
    {-116, -36}, {-119, -70}, {-118, -78}};
// From the top to the right.
const std::vector<ui::Point> ovalQuarter{
    {0, -130}, {27, -127}, {46, -121}, {67, -110}, {80, -94}, {87, -80}, {93, -62}, {97, -25}, {98, 0}};
// For wholeOf, a quarter must start on the vertical axis and end on the horizontal one.
const std::vector<ui::Point> circleQuarter{
    {0, -115}, {22, -113}, {40, -108}, {58, -99}, {78, -85}, {92, -70}, {104.5, -49}, {112, -26}, {115, 0}};
// clang-format on

std::vector<ui::Point> wholeOf(std::vector<ui::Point> points) {  // from its quarter
    // Mirrors downwards without the last point, which lies on the axis and would be doubled: 9
    // points become 17.
    for (int i = int(points.size()) - 2; i >= 0; --i) points.push_back({points[i].x, -points[i].y});
    // Mirrors to the left without the top and the bottom point: 17 become 32, in order around the
    // shape.
    for (int i = int(points.size()) - 2; i >= 1; --i) points.push_back({-points[i].x, points[i].y});
    return points;
}

Outline vitalsOf(std::optional<Aspect> aspect) {
    if (!aspect) return paperVitals;
    if (aspect == VERTOVAL) return {wholeOf(ovalQuarter)};
    if (aspect == CIRCLE) return {wholeOf(circleQuarter)};
    // The DAIR aspects use this shape as it stands, like LEFT.
    Outline vitals{leftVitals};
    if (aspect == RIGHT)
        for (ui::Point& point : vitals.points) point.x = -point.x;
    return vitals;
}

// Projects the point on the edge and clamps the result to its ends, which must differ, or the
// division would be by zero. For an edge from (0, 0) to (10, 0) and the point (13, 4), along is
// 1.3, clamped to 1; the rest is (3, 4), so the result is 25.
double squaredDistanceToEdge(ui::Point point, ui::Point from, ui::Point to) {
    const double dx = to.x - from.x, dy = to.y - from.y, x = point.x - from.x, y = point.y - from.y;
    const double along = std::clamp((x * dx + y * dy) / (dx * dx + dy * dy), 0., 1.);
    return (x - along * dx) * (x - along * dx) + (y - along * dy) * (y - along * dy);
}

// Tells whether a ray from the point to the right meets the edge. Using > for both ends counts a
// corner between two edges once when the outline passes through its height. It also rules out
// level edges, so the division below is never by zero.
bool crossesToTheRightOf(ui::Point point, ui::Point from, ui::Point to) {
    return (from.y > point.y) != (to.y > point.y) &&
           point.x < from.x + (point.y - from.y) / (to.y - from.y) * (to.x - from.x);
}

}  // namespace

// Needs at least one point. A circle or stadium subtracts its radius from the distance to its
// centre or centre line: 100 from the centre of a circle of radius 150 gives -50.
double Outline::distanceTo(ui::Point point) const {
    if (points.size() == 1) return distanceBetween(point, points[0]) - radius;
    if (!isPolygon()) return std::sqrt(squaredDistanceToEdge(point, points[0], points[1])) - radius;

    double least = std::numeric_limits<double>::infinity();
    bool isInside = false;
    // Starting from the last point includes the edge that closes the polygon.
    ui::Point from = points.back();
    for (const ui::Point to : points) {
        least = std::min(least, squaredDistanceToEdge(point, from, to));
        // An odd number of crossings means that the point is inside. The direction around the
        // shape does not matter, so the mirrored vitals work as well.
        if (crossesToTheRightOf(point, from, to)) isInside = !isInside;
        from = to;
    }
    // The squares are enough to find the nearest edge, so the root is taken once, at the end.
    return isInside ? -std::sqrt(least) : std::sqrt(least);
}

std::span<const ZoneFace> zoneFaces() {
    return zoneTable;
}

// The body fills the whole square with a radius of 150. Zones other than Vitals, Body and Ten take
// the face's ring unit, such as 19.5 for Upper12 on an ASA target.
Outline outlineOf(Zone zone, std::optional<Aspect> aspect, double ringUnit) {
    if (zone == Vitals) return vitalsOf(aspect);
    return {{centreOf(zone, aspect)}, zone == Body ? artDiameter / 2 : zone == Ten ? tenRadius : ringUnit};
}

ui::Point centreOf(Zone zone, std::optional<Aspect> aspect) {
    // Dot must leave here, as it has no row to be found below.
    if (!aspect || zone == Dot) return {};
    const Centre& centre = *std::ranges::find(centres, zone, &Centre::zone);
    if (aspect == VERTOVAL || aspect == CIRCLE) return centre.upright;
    // The DAIR aspects share the centres of LEFT, while RIGHT mirrors them: Upper12 moves from x =
    // 42 to -42.
    return {aspect == RIGHT ? -centre.sideOn.x : centre.sideOn.x, centre.sideOn.y};
}

}  // namespace faces
