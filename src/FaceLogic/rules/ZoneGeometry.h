#pragma once

#include "FaceLogic/rules/FaceGeometry.h"
#include "FaceLogic/rules/zoneFaces.h"

namespace faces {

// Scores an animal by the best of its zones that the shaft reaches.
class ZoneGeometry final : public FaceGeometry {
public:
    struct Area : ZoneValue {
        Outline outline;
    };
    ZoneGeometry(const ZoneFace&, const Options&);

    ShotPosition score(ui::Point, const ShotContext&) const override;
    ui::Point spotCentre(std::optional<int> spot) const override;
    bool countsPlaceIn(const XLogicRoundType&) const override;
    std::vector<Aspect> aspects() const override { return face_.aspects; }
    std::optional<Aspect> aspect() const override { return aspect_; }

    const std::vector<Area>& areas() const { return areas_; }   // the best first
    bool counts(const Area&, const XLogicScoringStyle*) const;  // nullptr: in any style

private:
    const Area* areaAt(ui::Point, const ShotContext&) const;  // nullptr: a miss
    int spotOf(Zone, ui::Point) const;
    bool has(Zone) const;

    const ZoneFace& face_;
    std::optional<Aspect> aspect_;
    std::vector<Area> areas_;
};

}  // namespace faces
