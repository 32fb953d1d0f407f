/*
 * Shows groups of shots as halos on a face and as a written summary. `doClustering` finds the
 * groups once and draws them twice, on the face and on its magnified copy, and the Clustering it
 * returns holds both overlays until `clear` removes them. `describeGroups` needs only the groups,
 * not the face.
 */
#include "FaceLogic/groups/utilsAnalysis.h"

#include "FaceLogic/view/XDisplayFace.h"
#include "app/look/fonts.h"
#include "base/text/shownNumber.h"
#include "base/tr.h"

using faces::findShotGroups;
using faces::ShotGroups;

namespace utilsAnalysis {

namespace {

constexpr double leastSpread = .1;  // rings; arrows in one hole still get a halo

// A drawing, so that nothing is painted for a magnified face until it is shown.
ui::NodeRef halo(const ShotGroup& group, double ringUnit, const HaloStyle& style) {
    // The outer ring of the mark is at twice the spread, so the picture is four spreads wide. A
    // spread of .5 with a ring unit of 20 gives 40; one of .05 is raised to .1 and gives 8.
    const double side = 4 * std::max(leastSpread, group.spread) * ringUnit;
    // Copies the side and the style, because it runs when the drawing is shown, and the caller's
    // style may be gone by then.
    const auto paint = [side, style](ui::Pen& pen) {
        const auto put = [&](const char* path, ui::Paint tint) {
            pen.image(
                {.file = {path}, .at = {0, 0, ui::TopLeft}, .size = ui::Size{side, side}, .tint = tint});
        };
        // The fringe goes first and the centre last, so that the rings and the cross stay visible
        // on top.
        put(style.useFringePattern ? "facePlotting/clusteringFringePattern.png"
                                   : "facePlotting/clusteringFringe.png",
            {style.fringeColor, .6});
        put("facePlotting/clusteringRings.png", {style.ringColor, .8});
        put("facePlotting/clusteringCenter.png", {"WHITE", .9});
    };
    const ui::NodeRef drawn = ui::drawing(
        {.at = {group.center.x * ringUnit, group.center.y * ringUnit}, .size = {side, side}, .paint = paint});
    drawn->name = "halo";
    return drawn;
}

ui::NodeRef overlay(const ShotGroups& groups, double ringUnit, const HaloStyle& style) {
    const auto halos = ui::group();
    for (const auto& spot : groups.bySpot)
        for (const ShotGroup& group : spot) halos->add(halo(group, ringUnit, style));
    return halos;
}

// Returns the height that it takes.
double addCount(ui::Group& block, int count, double width) {
    constexpr double mark = 30, indent = 40;
    block.add(ui::image({.file = {"facePlotting/clusteringOrange.png"},
                         .at = {0, 0, ui::TopLeft},
                         .size = ui::Size{mark, mark}}));
    const std::string found =
        count == 1 ? tr("utilsAnalysisClusterIdentified") : tr("utilsAnalysisClustersIdentified");
    const auto text = block.add(ui::text({.text = std::to_string(count) + ' ' + found,
                                          .at = {indent, 8, ui::TopLeft},
                                          .font = BoldFontName,
                                          .fontSize = 14,
                                          .width = width - indent,
                                          .color = "BLACK"}));
    // Room of 8 above the text and 12 below it. The height is read from the finished text, as a
    // translation may wrap.
    return text->size().h + 20;
}

}  // namespace

void Clustering::clear() {
    faceOverlay->remove();
    zoomOverlay->remove();
}

Clustering doClustering(XDisplayFace& face, std::span<const PlottedShot> shots, GroupThresholds thresholds,
                        const HaloStyle& style) {
    const ShotGroups groups = findShotGroups(shots, face.geometry(), thresholds);
    const double ringUnit = face.geometry().ringUnit();
    // Each place gets halos of its own. Those for the magnified face have a larger ring unit,
    // which moves their centres and widens them by the same factor.
    return {groups, face.faceImage->add(overlay(groups, ringUnit, style)),
            face.zoomOverlayGroup->add(overlay(groups, ringUnit * face.zoomFactor(), style))};
}

std::shared_ptr<ui::Group> describeGroups(const ShotGroups& groups, double width, bool showText) {
    const auto block = ui::group();
    double y = showText ? addCount(*block, groups.count(), width) : 0;
    // Holds `y` by reference and moves it down by the height of each line plus 5, so the order of
    // the calls is the order on the page.
    const auto addLine = [&](std::string text, const char* font, double fontSize, ui::Color color) {
        const auto line = block->add(ui::text({.text = std::move(text),
                                               .at = {0, y, ui::TopLeft},
                                               .font = font,
                                               .fontSize = fontSize,
                                               .width = width,
                                               .color = color}));
        y += line->size().h + 5;
    };

    // `spot` also counts spots without groups, while `number` runs on from spot to spot. With 2, 0
    // and 1 groups there are headings for spots 1 and 3, and the groups are numbered 1, 2 and 3.
    int spot = 0, number = 0;
    for (const auto& onSpot : groups.bySpot) {
        ++spot;
        if (groups.bySpot.size() > 1 && !onSpot.empty())
            addLine(tr("utilsAnalysisClustersForSpot") + ' ' + std::to_string(spot), BoldFontName, 16,
                    "VERY_DARK_ORANGE");
        // Without text, just the headings of the spots remain.
        if (!showText) continue;
        for (const ShotGroup& group : onSpot) {
            // Multiplies before dividing and drops the fraction: 5 of 12 shots are 41 percent. The
            // total covers all spots, and it cannot be zero here, since the group itself has
            // shots.
            const int size = int(group.shots.size()), percent = 100 * size / groups.shotCount;
            addLine(tr("utilsAnalysisClusterSummary", ++number, size, groups.shotCount, percent,
                       shownNumber(group.spread)),
                    NormalFontName, 14, "BLACK");
        }
    }
    // `number` stays 0 when there are no groups or no text is wanted, and then there is nothing
    // for the legend to explain.
    if (number > 0) addLine(tr("utilsAnalysisClusterLegend"), ItalicFontName, 14, "VERY_DARK_ORANGE");
    return block;
}

}  // namespace utilsAnalysis
