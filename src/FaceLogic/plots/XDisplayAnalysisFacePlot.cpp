/*
 * Lays out a plot from top to bottom in its constructor: the faces, the sliders, then for each
 * face a description of its groups. A running `y` carries the layout from block to block and ends
 * up in `effectiveHeight_`.
 */
#include "FaceLogic/plots/XDisplayAnalysisFacePlot.h"

#include "FaceLogic/groups/utilsAnalysis.h"
#include "app/look/fonts.h"
#include "base/tr.h"
#include "model/targets/XLogicFace.h"

using namespace faces;

XDisplayAnalysisFacePlot::XDisplayAnalysisFacePlot(const Options& options) : FacePlot(options.pixelDiameter) {
    // Without a slot function, shots are thinned by scoring spot alone. The groups below are
    // sought among these thinned shots.
    ShotSeries series[] = {{thinned(options.shotData1), options.shotStyle1},
                           {thinned(options.shotData2), options.shotStyle2}};
    addFaces(XLogicFace::leastRestrictiveFace(keepKnownFaces(series)), series,
             {.aspectScale = .45, .isZoomable = options.isZoomable, .hintAlpha = .5, .aspectHintAlpha = .5});
    if (!isValid()) return;

    double y = pixelDiameter_ + 10 + options.yLegendOffset;
    if (options.showTransparency) {
        y += addShotSlider(y);
        y += addFaceSlider(y, .8, false);
    }
    for (PlotFace& face : faces_) {
        face.showShots(series);
        if (options.doClusterAnalysis) y = addGroups(face, series[0].shots, y, options);
    }
    effectiveHeight_ = y + 20;
}

double XDisplayAnalysisFacePlot::addGroups(const PlotFace& on, const PlottedShots& shots, double y,
                                           const Options& options) {
    // The plot has its origin in the middle, but the blocks of text start at their left edge.
    const double left = -pixelDiameter_ / 2;
    if (const auto aspect = on.face()->faceAspect()) {
        const auto title = add(ui::text({.text = trComputed(displayKey(*aspect)),
                                         .at = {left, y, ui::TopLeft},
                                         .font = BoldFontName,
                                         .fontSize = 18,
                                         .width = pixelDiameter_,
                                         .color = "VERY_DARK_ORANGE"}));
        y += title->size().h + 5;
    }
    // Only the groups are kept from the result: the halos stay on the face, as this plot does not
    // clear them.
    const ShotGroups groups =
        utilsAnalysis::doClustering(*on.face(), on.ownOf(shots), options.thresholds).groups;
    const auto block = appendItem(utilsAnalysis::describeGroups(groups, pixelDiameter_, options.showText),
                                  {.x = left, .y = y});
    return y + block->size().h + 10;
}
