#pragma once

#include "FaceLogic/plots/plotRules.h"
#include "FaceLogic/view/XDisplayFace.h"

namespace faces {

// Shots that look alike.
struct ShotSeries {
    PlottedShots shots;
    std::optional<ShotStyle> style{};  // none: plain green
};

// One face of a plot. All its dots are one drawing, and so are those of its magnified twin.
class PlotFace {
public:
    PlotFace(const XLogicFace&, double pixelDiameter, std::optional<Aspect>, double scale);

    const Ptr<XDisplayFace>& face() const { return face_; }

    PlottedShots ownOf(const PlottedShots&) const;  // the shots at its aspect
    void showShots(std::span<const ShotSeries>);    // replaces the shots by `ownOf` these; the last is on top
    void setShotAlpha(double);                      // the alpha of each dot; overlapping dots are more opaque

private:
    struct Dot {
        ui::Point at;
        double shaft;  // pixels across
        std::optional<ShotStyle> style;
    };

    void draw() const;
    ui::NodeRef drawing(double scale, double thinnest) const;
    ui::Rect areaOfDots(double scale, double widest) const;
    bool owns(const PlottedShot&) const;
    double shaftPixels(const PlottedShot&) const;

    Ptr<XDisplayFace> face_;
    double shareOfFullFace_;
    std::vector<Dot> dots_;
    double shotAlpha_ = 1;
};

}  // namespace faces
