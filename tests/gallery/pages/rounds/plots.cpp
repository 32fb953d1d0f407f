/*
 * Plots generated volleys of arrows on several faces: few and many shots, two sets compared, none
 * at all, and shots split by end or by arrow number. Volley makes the shots and plot shows one set
 * of them; pages that need two sets or a row of slots build their display themselves. Magnifying
 * and slot taps come after the display is shown, since they act on what is on the page.
 */
#include "FaceLogic/plots/FacePlotBySlot.h"
#include "FaceLogic/plots/XDisplayAnalysisFacePlot.h"
#include "data/constants/databaseConstants.h"
#include "gallery/Sheet.h"
#include "model/people/XLogicUser.h"
#include "support/Volley.h"

using namespace databaseConstants;

namespace {

constexpr Slot centred{.x = 160, .y = 16};

// Volleys written without field names go in the order face, count, aim, scatter, as the season
// page spells out.
void plot(Sheet& sheet, const Volley& volley, bool findsGroups) {
    sheet.show<XDisplayAnalysisFacePlot>({.shotData1 = volley.shots(),
                                          .pixelDiameter = 280,
                                          .isZoomable = true,
                                          .doClusterAnalysis = findsGroups},
                                         centred);
    sheet.snap("whole");
}

// Takes a point on the page and converts it, because tapAt works in stage coordinates.
void magnify(Sheet& sheet, ui::Point at) {
    sheet.tapAt(sheet.page->toStage(at));
    sheet.snap("magnified");
}

// A number given twice is tapped twice, 600 ms apart, and only the final state is snapped.
void tapSlots(Sheet& sheet, std::initializer_list<int> numbers) {
    for (const int number : numbers) {
        sheet.tap("#slot" + std::to_string(number));
        sheet.advance(600);
    }
    sheet.snap("whole");
}

const Page oneEnd(
    "plotEnd",
    [](Sheet& sheet) {
        plot(sheet, {faceFita40_UUID, 6, {1.5, -1}, .7}, true);
    },
    580);

const Page oneRound("plotRound", [](Sheet& sheet) {
    plot(sheet, {faceFita40_UUID, 36, {.2, .1}, 1.2}, false);
});

const Page season(
    "plotSeason",
    [](Sheet& sheet) {
        plot(sheet, {.face = faceFita40_UUID, .count = 3000, .aim = {-.6, .4}, .scatter = 1.3}, true);
        // 156 is 16 + 280 / 2, the middle of a plot that starts at y = 16.
        magnify(sheet, {160, 156});
    },
    580);

const Page compared("plotCompared", [](Sheet& sheet) {
    // Both volleys use the same face, so the two groups can be compared on one plot.
    const Uuid outdoors = Volley::faceOf("Fita Full", 122);
    sheet.show<XDisplayAnalysisFacePlot>({.shotData1 = Volley{outdoors, 1000, {-1, .5}, 1.6}.shots(),
                                          .shotData2 = Volley{outdoors, 300, {1.5, -1}, 1}.shots(),
                                          .shotStyle2 = ShotStyle{.color = "SHOT_COLOR_ORANGE"},
                                          .pixelDiameter = 300,
                                          .isZoomable = true},
                                         centred);
});

const Page spots(
    "plotSpots",
    [](Sheet& sheet) {
        plot(sheet, {Volley::faceOf("Fita Vegas 3-Spot", 20), 60, {.3, -.2}, .8}, true);
    },
    720);

const Page plottedAnimals(
    "plot3D",
    [](Sheet& sheet) {
        plot(sheet, {face3DASA_LARGE_UUID, 40, {.3, 0}, 1.4}, true);
        magnify(sheet, {240, 90});
    },
    1120);

// Asks for groups although there are no shots, so the analysis has to cope with an empty list.
const Page empty("plotEmpty", [](Sheet& sheet) { plot(sheet, {faceFita40_UUID, 0}, true); });

const Page byEnd(
    "plotByEnd",
    [](Sheet& sheet) {
        sheet.show<XDisplayAnalysisFacePlotByEnd>(
            {.archer = fetchCurrentUser(),
             .shotData1 = Volley{.face = faceFita40_UUID, .count = 156, .aim = {-1, 0}, .ends = 13}.shots(),
             .shotData2 = Volley{.face = faceFita40_UUID, .count = 30, .aim = {3, 3}, .seed = 2}.shots(),
             .isZoomable = true},
            centred);
        tapSlots(sheet, {2, 5, 5, 10, 10, 10, 13});
        magnify(sheet, {170, 180});
    },
    560);

const Page byNumber(
    "plotByNumber",
    [](Sheet& sheet) {
        sheet.show<XDisplayAnalysisFacePlotByNumber>(
            {.archer = fetchCurrentUser(),
             .shotData1 = Volley{.face = faceDAIR_LARGE_UUID, .count = 120, .perEnd = 8}.shots(),
             .isZoomable = true},
            centred);
        tapSlots(sheet, {1, 6, 6});
    },
    520);

}  // namespace
