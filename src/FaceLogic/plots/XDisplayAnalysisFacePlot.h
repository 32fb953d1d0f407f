#pragma once

#include "FaceLogic/groups/shotGroups.h"
#include "FaceLogic/plots/FacePlot.h"

// Plots many shots on one face. On request, it also circles and describes their groups.
//
//     page->appendItem<XDisplayAnalysisFacePlot>({.shotData1 = round->getShotArrows(), .pixelDiameter = 280},
//                                                {.x = 160});
class XDisplayAnalysisFacePlot final : public faces::FacePlot {
public:
    struct Options {
        Required<faces::PlottedShots> shotData1;
        faces::PlottedShots shotData2{};  // to compare with; drawn on top
        std::optional<ShotStyle> shotStyle1{}, shotStyle2{};
        Required<double> pixelDiameter;
        bool isZoomable = false;         // shows a hint; a touch always magnifies the face
        bool doClusterAnalysis = false;  // of the first series
        GroupThresholds thresholds{};
        bool showText = true, showTransparency = true;
        double yLegendOffset = 0;  // free room below the face
    };
    explicit XDisplayAnalysisFacePlot(const Options&);

private:
    // Returns the next y.
    double addGroups(const faces::PlotFace&, const faces::PlottedShots&, double y, const Options&);
};
