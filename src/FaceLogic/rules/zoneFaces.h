#pragma once

#include <array>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

#include "base/Uuid.h"
#include "model/targets/Aspect.h"
#include "platform/geometry.h"

class XLogicRoundType;

namespace faces {

enum class Zone { Dot, Fourteen, Upper12, Lower12, Inner, Ten, Vitals, Body };

// The shape of a zone in art units: a circle around one point, a stadium around two, or a polygon.
struct Outline {
    std::vector<ui::Point> points;
    double radius = 0;

    bool isPolygon() const { return points.size() > 2; }
    double distanceTo(ui::Point) const;  // from its line; negative inside
};

struct ZoneValue {
    Zone zone;
    std::array<int, 3> byPlace;  // for the first, second and third arrow
    std::vector<Uuid> onlyIn{};  // scoring styles; empty: all
};

// A paper animal, or a 3D target, which has aspects.
struct ZoneFace {
    std::string_view type;
    double ringUnit;                // art units: the radius of its dot or its small rings
    std::vector<ZoneValue> zones;   // the first that an arrow reaches decides
    std::vector<Aspect> aspects{};  // it starts in the first
    bool (XLogicRoundType::*countsPlace)() const = nullptr;
    std::vector<Uuid> styles{};  // empty: all
};

std::span<const ZoneFace> zoneFaces();

// Without an aspect: on a paper animal.
Outline outlineOf(Zone, std::optional<Aspect>, double ringUnit);
ui::Point centreOf(Zone, std::optional<Aspect>);  // from which the shots in it are measured

}  // namespace faces
