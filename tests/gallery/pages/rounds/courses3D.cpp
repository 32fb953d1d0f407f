/*
 * Photographs the choice and creation of 3D courses, and the editing of a single station. The
 * first page is one long walk in which every group of presses starts from the view the last one
 * left. The second makes a fresh round for each kind of distance.
 */
#include "data/constants/databaseConstants.h"
#include "gallery/Sheet.h"
#include "model/rounds/XLogicRoundEnd.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "rounds/choice/chooseRound.h"
#include "scoring/stations/editStation.h"
#include "support/shooting.h"

namespace {

// Presses all the controls in turn but takes only one picture, after the last of them.
void snapAfter(Sheet& sheet, std::initializer_list<std::string> controls, const std::string& step) {
    sheet.press(controls);
    sheet.snap(step);
}

const Page rounds("courses3D", [](Sheet& sheet) {
    chooseRound(nav().showing(), XEnumCategoryType::THREE_D,
                {db().currentUserUUID, [](const Uuid&, const RoundOptions&) {}});
    sheet.settle();
    sheet.snap("practice");
    snapAfter(sheet, {"#CUSTOM"}, "start");
    snapAfter(sheet, {"#ARROW_RIGHT"}, "review");
    snapAfter(sheet, {tr("finish")}, "finish");
    // Cancel leaves the finishing step first, so no course of one's own has been saved when the
    // list opens.
    snapAfter(sheet, {tr("cancel"), "#CUSTOM_MINE"}, "noneOwn");
    snapAfter(sheet, {"#COPY_TEMPLATE"}, "templates");
    snapAfter(sheet, {tr("threeD_predefined_ibo_nationals_name"), "#ARROW_RIGHT"}, "reviewOfTemplate");
});

const Page station("station3D", [](Sheet& sheet) {
    using namespace databaseConstants;
    const auto type = shooting::saveCourse(1);
    for (const Uuid& distance : {distanceTBDUUID, distanceUNKNOWNUUID}) {
        // The distance is changed on the course before newRound("Woods") makes a round from it;
        // TBD gives the marked station and UNKNOWN the unmarked one.
        type->roundSets[0]->roundEnds[0]->distanceUUID = distance;
        const auto end = shooting::newRound("Woods")->endSets()[0]->ends()[0];
        editStation(nav().showing(), db().currentUserUUID, end->uuid, [] {});
        sheet.settle();
        sheet.snap(distance == distanceTBDUUID ? "marked" : "unmarked");
        sheet.back();
    }
});

}  // namespace
