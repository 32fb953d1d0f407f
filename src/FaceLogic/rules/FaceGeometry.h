#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "FaceLogic/rules/ShotPosition.h"
#include "model/targets/Aspect.h"
#include "platform/geometry.h"

class XLogicRoundType;

namespace faces {

// Art units describe faces: each fills a square of this side around the origin.
inline constexpr double artDiameter = 300;

// A face at one size and in one aspect: what each point scores, and where a stored shot lies. Points are in
// pixels from the centre of the face, x to the right and y down.
class FaceGeometry {
public:
    struct Options {
        std::string_view type;  // that of the face's record
        double cmDiameter = 1;  // of one spot
        double pixelDiameter = artDiameter;
        std::optional<Aspect> aspect{};  // none: the one in which the face starts
    };
    static std::unique_ptr<FaceGeometry> of(const Options&);  // throws for an unknown type or aspect
    static std::vector<std::string_view> types();
    virtual ~FaceGeometry() = default;

    virtual ShotPosition score(ui::Point, const ShotContext&) const = 0;  // throws for an unknown style
    std::optional<ui::Point> placeOf(const Hit&) const;  // none: it has no position, or an absurd one
    virtual ui::Point spotCentre(std::optional<int> spot) const = 0;  // {0, 0} for an unknown spot

    // Shots are grouped on each spot separately, with numbers from 1.
    virtual int clusterGroups() const { return 1; }
    int clusterGroupOf(std::optional<int> spot) const;

    // The second and third arrow score differently from the first.
    virtual bool countsPlaceIn(const XLogicRoundType&) const { return false; }
    virtual std::vector<Aspect> aspects() const { return {}; }  // in the order of flipping
    virtual std::optional<Aspect> aspect() const { return {}; }

    std::string_view type() const { return type_; }
    double pixelDiameter() const { return pixelDiameter_; }
    double pixelScaleFactor() const { return pixelDiameter_ / artDiameter; }
    double faceScaleFactor() const { return spotShare_; }  // the share of the diameter that one spot takes
    double ringUnit() const { return ringUnit_; }          // pixels
    double pxPerCm() const { return pxPerCm_; }

protected:
    FaceGeometry(const Options&, std::string_view type, double spotShare, double artRingUnit);

    // In ring units. An arrow from the score card has only the nominal distance of its value.
    virtual double shownDistance(const Hit& hit) const { return *hit.distance; }
    ShotPosition located(ui::Point, std::optional<int> spot) const;  // still without score and label
    ui::Point unknownSpot(std::optional<int> spot) const;
    [[noreturn]] static void refuseStyle(const ShotContext&);

private:
    double pixelsFromSpot(const Hit&) const;

    std::string_view type_;
    double pixelDiameter_, spotShare_, ringUnit_, pxPerCm_;
};

double distanceBetween(ui::Point, ui::Point);

}  // namespace faces
