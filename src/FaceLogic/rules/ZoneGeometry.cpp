/*
 * Scores points on animals and 3D targets. The constructor turns the table's zones into outlines
 * for the chosen aspect and keeps their order; scoring takes the first one that counts and that
 * the shaft reaches. The spot number stored with a shot on a 3D target names the zone from whose
 * centre it was measured, so spotOf and spotCentre must use the same numbering.
 */
#include "FaceLogic/rules/ZoneGeometry.h"

#include "base/Error.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/targets/XLogicScoringStyle.h"

namespace faces {

using enum Zone;

namespace {

// The numbers from 1 that are stored with shots at 3D targets.
constexpr Zone spots[] = {Ten, Vitals, Body, Upper12, Lower12, Fourteen};

// A zone that is not listed would give 7, which is why spotOf turns Inner into Ten.
int numberOf(Zone zone) {
    return int(std::ranges::find(spots, zone) - std::begin(spots)) + 1;
}

template <class T>
bool contains(const std::vector<T>& all, const T& one) {
    return std::ranges::find(all, one) != all.end();
}

}  // namespace

ZoneGeometry::ZoneGeometry(const ZoneFace& face, const Options& options)
    : FaceGeometry(options, face.type, 1, face.ringUnit), face_(face) {
    // A face without aspects ignores the requested one and keeps aspect_ empty.
    if (!face.aspects.empty()) aspect_ = options.aspect.value_or(face.aspects.front());
    if (aspect_ && !contains(face.aspects, *aspect_))
        throw Error("Unknown aspect: " + std::string(stored(*aspect_)));
    for (const ZoneValue& value : face.zones)
        areas_.push_back({value, outlineOf(value.zone, aspect_, face.ringUnit)});
}

ShotPosition ZoneGeometry::score(ui::Point point, const ShotContext& context) const {
    if (!face_.styles.empty() && !(context.style && contains(face_.styles, context.style->uuid)))
        refuseStyle(context);
    if (context.placeInGroup < 1 || context.placeInGroup > 3) throw Error("Not expecting more than 3 shots");

    const Area* area = areaAt(point, context);
    // A miss has no zone and is measured as if it were in the body.
    ShotPosition shot = located(point, spotOf(area ? area->zone : Body, point));
    shot.score = area ? area->byPlace[context.placeInGroup - 1] : 0;
    shot.label = area ? std::to_string(shot.score) : "M";
    return shot;
}

const ZoneGeometry::Area* ZoneGeometry::areaAt(ui::Point point, const ShotContext& context) const {
    const double scale = pixelScaleFactor(), shaftRadius = context.shaftRadiusCm * pxPerCm() / scale;
    // Distances are negative inside an outline. With a shaft radius of 2, a centre 1.5 outside the
    // line still counts; inside-out, it must lie more than 2 inside, or exactly 2 for the vitals.
    const double reach = context.insideOut ? -shaftRadius : shaftRadius;
    for (const Area& area : areas_) {
        if (!counts(area, context.style.get())) continue;
        const double away = area.outline.distanceTo({point.x / scale, point.y / scale});
        if (away < reach || (away == reach && area.zone == Vitals)) return &area;
    }
    return nullptr;
}

bool ZoneGeometry::counts(const Area& area, const XLogicScoringStyle* style) const {
    if (area.zone == Upper12 && aspect_ == Aspect::DAIR_LOWER12) return false;
    if (area.zone == Lower12 && aspect_ == Aspect::DAIR_UPPER12) return false;
    // A zone worth nothing, such as the body of a DAIR target, is passed over, so that the shot
    // becomes a miss.
    return area.byPlace[0] > 0 && (area.onlyIn.empty() || !style || contains(area.onlyIn, style->uuid));
}

// A ten is measured from the 12 ring at which it was most likely aimed.
int ZoneGeometry::spotOf(Zone zone, ui::Point point) const {
    if (!aspect_) return 1;
    if (zone != Ten && zone != Inner) return numberOf(zone);
    const auto from = [&](Zone centre) { return distanceBetween(point, spotCentre(numberOf(centre))); };
    // On an upright target at 300 pixels, a ten at (10, -55) lies 21.6 from the centre of Upper12
    // and 55.9 from that of Ten, so it gets spot 4.
    for (const Zone twelve : {Upper12, Lower12})
        if (has(twelve) && from(twelve) < from(Ten)) return numberOf(twelve);
    return numberOf(Ten);
}

ui::Point ZoneGeometry::spotCentre(std::optional<int> spot) const {
    if (!aspect_) return {};
    // The range is tested before the number is used as an index. Zones that do not count are
    // accepted too, so misses on a DAIR target can be measured from its body.
    if (!(spot >= 1 && spot <= std::ssize(spots) && has(spots[*spot - 1]))) return unknownSpot(spot);
    const ui::Point centre = centreOf(spots[*spot - 1], aspect_);
    return {centre.x * pixelScaleFactor(), centre.y * pixelScaleFactor()};
}

bool ZoneGeometry::countsPlaceIn(const XLogicRoundType& round) const {
    return face_.countsPlace && (round.*face_.countsPlace)();
}

bool ZoneGeometry::has(Zone zone) const {
    return std::ranges::find(areas_, zone, &Area::zone) != areas_.end();
}

}  // namespace faces
