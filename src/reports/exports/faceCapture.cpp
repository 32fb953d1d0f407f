// The functions of XLogicToHTML that save results as a picture: the app's name above a face with its shots.

#include "FaceLogic/plots/XDisplayAnalysisFacePlot.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "platform/screen.h"
#include "reports/exports/XLogicToHTML.h"

namespace {

// Builds the sheet in layers, from the white ground up to the face, saves it and takes it down
// again. The side is in units and must exceed faceTop, or no room is left for the face.
bool capture(const faces::PlottedShots& shots, double side, bool isOpaque, const File& file) {
    constexpr double pixelsPerUnit = 4, edge = 10;
    constexpr ui::Size title{150, 25};
    // 10 + 25 + 5 = 40. With a side of 300, the face is 260 wide, begins at 40 and so reaches the
    // lower edge.
    constexpr double faceTop = edge + title.h + edge / 2;
    const auto sheet = ui::group({.clip = ui::Size{side, side}});
    // A JPEG has no transparency, so the sheet needs a ground of its own, added first to lie
    // beneath the rest.
    sheet->add(ui::box({.at = {0, 0, ui::TopLeft}, .size = {side, side}, .fill = "WHITE"}));
    sheet->add(
        ui::image({.file = {"imgs/menuTitle.png"}, .at = {side - edge, edge, ui::TopRight}, .size = title}));
    const auto plot = sheet->add<XDisplayAnalysisFacePlot>({.shotData1 = shots,
                                                            .pixelDiameter = side - faceTop,
                                                            .showText = false,
                                                            .showTransparency = !isOpaque},
                                                           {side / 2, faceTop});
    // An invalid plot is not saved. The result is kept in a variable because the sheet must be
    // removed in either case, but only after saving.
    const bool isSaved = plot->isValid() && ui::saveJpeg(*sheet, file, pixelsPerUnit);
    sheet->remove();
    return isSaved;
}

}  // namespace

// A single end-set is drawn opaque; rounds and events are drawn with transparency.
bool XLogicToHTML::captureSetAsFaceAndArrows(const XLogicSet& set, double pixelDiameter, const File& file) {
    return set.canShowFace() && capture(set.getShotArrows(), pixelDiameter, true, file);
}
bool XLogicToHTML::captureRoundAsFaceAndArrows(const XLogicRound& round, double pixelDiameter,
                                               const File& file) {
    return round.canShowFace() && capture(round.getShotArrows(), pixelDiameter, false, file);
}
bool XLogicToHTML::captureEventAsFaceAndArrows(const XLogicEvent& event, double pixelDiameter,
                                               const File& file) {
    return event.canShowFace() && capture(event.getShotArrows(), pixelDiameter, false, file);
}
