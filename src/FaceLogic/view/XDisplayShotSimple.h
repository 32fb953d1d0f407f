#pragma once

#include "app/look/appColors.h"
#include "display/XDisplayItem.h"
#include "model/scoring/shots/PlottedShot.h"
#include "platform/shapes.h"

// A shot as a dot of the size of its shaft, around the origin.
class XDisplayShotSimple final : public XDisplayItem {
public:
    struct Options {
        Required<PlottedShot> shot;
        Required<double> pixelsPerCentimeter;
        std::optional<ShotStyle> shotStyle{};  // none: green, without a ring
    };
    explicit XDisplayShotSimple(const Options&);

    // The same dot for a drawing that holds many.
    static void paintDot(ui::Pen&, ui::Point, double shaftPixels, const std::optional<ShotStyle>&,
                         double alpha = 1);
    static double widthOfDot(double shaftPixels, const std::optional<ShotStyle>&);  // with its ring

    const Uuid shotUUID;
};
