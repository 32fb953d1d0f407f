/*
 * Opens the scoring screen for many kinds of rounds and snaps it while arrows are placed, dragged
 * or entered by value. A page first prepares its round, with shots, entry type or settings, and
 * then opens it through openWithAllTabs. On faces, place sets an arrow into a numbered slot and
 * carry is used for the drag snaps; on cards, a touch is pressed and held.
 */
#include "support/Scoring.h"
#include "data/settings/sharedSettings.h"
#include "gallery/Sheet.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "support/samples/gear.h"

using namespace thumb;

namespace {

// The quick tabs are added before the scoring screen opens on top of them.
void openWithAllTabs(Sheet& sheet, const Ptr<XLogicRound>& round) {
    sheet.addQuickTabs();
    openScoring(sheet, round);
}

void targetRound(Sheet& sheet) {
    openWithAllTabs(sheet, shooting::newRound("FITA Men Senior"));
    sheet.snap("opened");
    // The slot is raised before each call, so the four points go to slots 1 to 4.
    for (int slot = 0; const ui::Point at : {ui::Point{-5, -2}, {7, -10}, {7, 18}, {-29, 17}})
        place(sheet, ++slot, at);
    sheet.snap("placed");
    // Nothing is called between here and the snap except the wait, so the picture catches the
    // arrow in mid-drag.
    carry(sheet, 5, {-14, 17});
    sheet.advance(1100);
    sheet.snap("drag");
}
const Page onTarget("scoring", targetRound);

const Page practice("scoringPractice", [](Sheet& sheet) {
    openWithAllTabs(sheet, shooting::newPractice({.numberedArrows = true}));
    // The position follows the slot: 2, 7 and 12 land at (42, -28), (47, -23) and (52, -18), a
    // short diagonal.
    for (const int slot : {2, 7, 12}) place(sheet, slot, {40. + slot, -30. + slot});
    sheet.tap("#CLUSTERING");
    sheet.tap("#checkmarkEmpty");
    sheet.advance(1000);
    sheet.snap("complete");
    sheet.tap("#PLUS");
    sheet.advance(1000);
    carry(sheet, 10, {2, 12});
    sheet.advance(1100);
    sheet.snap("drag");
});

const Page animal("scoringAnimal", [](Sheet& sheet) {
    openWithAllTabs(sheet,
                    shooting::newRound("NFAA Animal 280", {}, shooting::newEvent(XEnumCategoryType::FIELD)));
    sheet.snap("stations");
    sheet.tapAt({160, 90}, 2);
    sheet.advance(1000);
    sheet.snap("opened");
    place(sheet, 2, {20, 30});
    sheet.snap("placed");
});

const Page duringMatch("scoringMatch", [](Sheet& sheet) {
    // Set before the screen opens, so that it is built with the hits showing.
    sharedSettings::doShowHits.set(true);
    const auto match = shooting::newRound("WA Recurve Elimination @70M");
    // 28 against 26 decides the first end; the left arrow below goes back to it.
    shooting::shootMatchEnd(*match, "10 9 9", {26});
    openWithAllTabs(sheet, match);
    sheet.snap("opened");
    sheet.tap("#ARROW_LEFT");
    sheet.advance(1500);
    sheet.snap("decided");
});

const Page triple("scoringTriple", [](Sheet& sheet) {
    openWithAllTabs(sheet, shooting::newRound("Vegas 300"));
    place(sheet, 1, {-75, 60});
    place(sheet, 2, {6, -70});
    sheet.tap("#slot2");
    sheet.advance(900);
    sheet.snap("selected");
});

const Page fiveSpots("scoringFiveSpots", [](Sheet& sheet) {
    openWithAllTabs(sheet, shooting::newPractice({.faceUUID = databaseConstants::faceNfaaIndoor5Spot_UUID}));
    place(sheet, 1, {-90, -80});
    place(sheet, 2, {148, -148});
    place(sheet, 3, {149, 150});
    sheet.snap("misses");
    const auto quiver = gear::current()->quiver();
    for (const int arrows : {18, 24}) {
        // The count is saved before the round is made, and the last slot, 18 or 24, is then
        // filled. The quiver keeps 24 arrows for the round after the loop.
        quiver->arrowCount = arrows;
        quiver->save();
        openWithAllTabs(
            sheet, shooting::newPractice(
                       {.numberedArrows = true, .faceUUID = databaseConstants::faceNfaaIndoor5Spot_UUID}));
        place(sheet, arrows, {-90, -80});
        sheet.snap("of" + std::to_string(arrows));
    }
    openWithAllTabs(sheet, shooting::newRound("FITA Men Senior", {.numberedArrows = true}));
    place(sheet, 1, {});
    sheet.snap("wholeFace");
});

const Page animalByValue("scoringAnimalByValue", [](Sheet& sheet) {
    const auto round =
        shooting::newRound("NFAA Animal 280", {}, shooting::newEvent(XEnumCategoryType::FIELD));
    // Switches the end set to entry on the card before the screen opens, which then starts with
    // values instead of a face.
    round->endSets().front()->entryTypeEnum = XEnumEntryType::CARD;
    shooting::shoot(*round, "18");
    openWithAllTabs(sheet, round);
});

const Page fewValues("scoringFewValues", [](Sheet& sheet) {
    const auto round =
        shooting::newRound("NFAA/IFAA Field/Field 280", {}, shooting::newEvent(XEnumCategoryType::FIELD));
    round->endSets().front()->entryTypeEnum = XEnumEntryType::CARD;
    shooting::shoot(*round, "5 4 3 M");
    openWithAllTabs(sheet, round);
    sheet.snap("opened");
    const ui::Rect strip = sheet.find("#ROW4").value();
    // Presses 10 inside the strip's right edge, halfway down, and does not let go, so the snap
    // shows the touch still held.
    sheet.down({strip.x + strip.w - 10, strip.y + strip.h / 2});
    sheet.advance(600);
    sheet.snap("touch");
});

void byValue(Sheet& sheet) {
    const auto round = shooting::newRound("FITA 720");
    round->endSets().front()->entryTypeEnum = XEnumEntryType::CARD;
    // Six values and then three more, so the card shows high and low values and a miss.
    shooting::shoot(*round, "X 10 9 9 8 7  10 9 M");
    openWithAllTabs(sheet, round);
    sheet.snap("opened");
    sheet.down({239, middleOf(sheet, "#ROW4").y});
    sheet.advance(600);
    sheet.snap("touch");
}
const Page onCard("scoringByValue", byValue);

}  // namespace
