/*
 * Draws the target faces for the gallery: pictures at several sizes, scored and magnified faces,
 * aspects, marks and zone faces. Apart from the marks, the pages take their records from
 * oneOfEachType. Small pictures pass through putInGrid, which derives a cell from a running index,
 * while the large scored faces take turns on one page and are removed after their snaps.
 */
#include "FaceLogic/art/facePictures.h"
#include "FaceLogic/rules/zoneFaces.h"
#include "FaceLogic/view/Magnifier.h"
#include "display/items/faceImages.h"
#include "gallery/Sheet.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicFaceGroup.h"
#include "model/targets/XLogicScoringStyle.h"

using faces::ZoneFace;
using faces::zoneFaces;

namespace {

// Compares each face only with the last one kept, so it relies on the sorted order to bring equal
// types together. The first record of each type wins.
XLogicFace::Faces oneOfEachType() {
    XLogicFace::Faces faces;
    for (const auto& face : XLogicFace::fetchAllFacesSorted())
        if (faces.empty() || faces.back()->type != face->type) faces.push_back(face);
    return faces;
}

// Puts the picture and its caption into a grid of squares.
void putInGrid(Sheet& sheet, int index, double size, const ui::NodeRef& picture, const std::string& caption) {
    // At size 60 this gives int(320 / 64) = 5 columns with a pitch of 64, so index 7 lands in
    // column 2, row 1, at x = 160 and y = 92. A size above 316 would give zero columns and a
    // division by zero.
    const int columns = int(320 / (size + 4));
    const double pitch = 320. / columns, x = (index % columns + .5) * pitch;
    const double y = 6 + index / columns * (size + 26);
    sheet.page->add(ui::group({x, y + size / 2}))->add(picture);
    sheet.page->add(ui::text({.text = caption,
                              .at = {x, y + size + 1, ui::Top},
                              .fontSize = 9,
                              .width = pitch - 2,
                              .align = ui::Align::Centre,
                              .color = "BLACK"}));
}

void showPictures(Sheet& sheet, double size) {
    int index = 0;
    for (const auto& face : oneOfEachType())
        putInGrid(sheet, index++, size, fetchFaceImage(*face, size), face->type);
}

void shootAt(XDisplayFace& face) {
    for (const ui::Point point : {ui::Point{7, -10}, {-29, 17}, {-70, 60}}) {
        PlottedShot shot;
        // Assigns only the Hit part of the shot, so the shaft diameter is set separately, before
        // the shot is drawn on the face and on its zoom.
        static_cast<Hit&>(shot) = face.scoreArrowOnFace(point, .3, false).hit();
        shot.shaftDiameter = .6;
        const XDisplayShotSimple::Options dot{shot, face.geometry().pxPerCm(), appColors::normalShotStyle};
        face.placeArrow(std::make_shared<XDisplayShotSimple>(dot), shot);
        face.placeArrowOnZoom(shot, appColors::normalShotStyle);
    }
}

Ptr<XDisplayFace> scoringFace(const XLogicFace& record, double diameter) {
    return displayFaceFactory(record, {diameter, record.faceGroup->scoringStyles.front(), [] {}, [] {}});
}

void showEachFace(Sheet& sheet) {
    Magnifier magnifier;
    for (const auto& record : oneOfEachType()) {
        const auto face = sheet.page->add(scoringFace(*record, 290));
        face->moveTo(160, 200);
        shootAt(*face);
        magnifier.watch(face);
        sheet.snap(record->type);
        sheet.drag({160, 200}, {140, 215});
        sheet.snap(record->type + " magnified");
        // Clears the page for the next type, which is placed at the same spot.
        face->remove();
    }
}

void showAspects(Sheet& sheet) {
    // Runs on across both types, so their aspects share one grid without overlapping.
    int index = 0;
    for (const auto& record : oneOfEachType()) {
        if (record->type != "3D ASA 14" && record->type != "DAIR") continue;
        for (const Aspect aspect : record->faceGroup->getAspectList()) {
            const auto face = displayFaceFactory(*record, {150, record->faceGroup->scoringStyles.front()});
            face->updateAspect(aspect);
            putInGrid(sheet, index++, 150, face, std::string(stored(aspect)));
        }
    }
}

void showMarks(Sheet& sheet) {
    int index = 0;
    for (const std::string& path : facePictures::marks()) {
        const bool isWide = path.find("Background") != std::string::npos;
        // Only square marks from outside the "faces" paths and without "Orange" in their path are
        // tinted green; the others get white.
        const bool takesTint = !isWide && !path.starts_with("faces") && path.find("Orange") == path.npos;
        const auto image = ui::image({.file = {path},
                                      .size = isWide ? ui::Size{96, 64} : ui::Size{48, 48},
                                      .tint = takesTint ? ui::Color("GREEN") : "WHITE"});
        putInGrid(sheet, index++, 100, image, std::filesystem::path(path).stem());
    }
}

void showAnimals(Sheet& sheet) {
    double y = 4;
    for (const double size : {36, 60, 120}) {
        double x = 2;
        for (const auto& face : oneOfEachType()) {
            if (std::ranges::count(zoneFaces(), face->type, &ZoneFace::type) == 0) continue;
            // Wraps before a picture would cross the right edge. At size 120 the third would start
            // at x = 250 and end at 370, so a row holds two.
            if (x + size > 320) x = 2, y += size + 4;
            sheet.page->add(ui::group({x + size / 2, y + size / 2}))->add(fetchFaceImage(*face, size));
            x += size + 4;
        }
        y += size + 8;
    }
}

const Page animals("faceAnimals", showAnimals, 690);
const Page small("faces60", [](Sheet& sheet) { showPictures(sheet, 60); });
const Page medium(
    "faces120", [](Sheet& sheet) { showPictures(sheet, 120); }, 1910);
const Page large("faces290", showEachFace);
const Page aspects("faceAspects", showAspects, 720);
const Page marks("faceMarks", showMarks, 640);

}  // namespace
