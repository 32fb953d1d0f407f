/*
 * Walks through the choice of a round for target and field archery, the options of a round type,
 * and the row of toggles for immediate options. Controls are tapped either by an id with a leading
 * # or by the text they show, which is why names and translations are looked up first. The taps
 * build on each other: most steps first close the list that the step before left open.
 */
#include "data/constants/databaseConstants.h"
#include "data/constants/roundConstants.h"
#include "gallery/Sheet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/events/utilsEvent.h"
#include "rounds/choice/chooseRound.h"
#include "rounds/choice/options/OverlayRoundTypeOptions.h"
#include "rounds/choice/options/XDWidgetImmediateRoundOptions.h"

using namespace databaseConstants;

namespace {

void open(Sheet& sheet, XEnumCategoryType category) {
    // The callback does nothing, so choosing a round here starts none.
    chooseRound(nav().showing(), category, {db().currentUserUUID, [](const Uuid&, const RoundOptions&) {}});
    sheet.advance(500);
}

// Waits 600 ms after each tap so that the next control is there, then takes one snap at the end.
void snapAfterTaps(Sheet& sheet, std::initializer_list<std::string> controls, const std::string& step) {
    for (const std::string& control : controls) sheet.tap(control), sheet.advance(600);
    sheet.snap(step);
}

std::string nameOf(const Uuid& type) {
    return XLogicRoundType::fetchRoundType(type)->getDisplayString();
}

const Page target("targetRounds", [](Sheet& sheet) {
    open(sheet, XEnumCategoryType::TARGET);
    sheet.snap("first");
    snapAfterTaps(sheet, {"#DISTANCE"}, "distance");
    snapAfterTaps(sheet, {tr("cancel"), "#SCORINGSTYLE"}, "styles");
    snapAfterTaps(sheet, {tr("cancel"), "#TARGETSIZE"}, "faces");
    snapAfterTaps(sheet, {tr("cancel"), '#' + tr("advanced")}, "practice");
    snapAfterTaps(sheet, {"#SELECT_ROUND", nameOf(roundTypeFitaIndoor18m40cm)}, "catalogue");
    snapAfterTaps(sheet, {"#QEL36"}, "training");
    // No round was made on this page before the chooser opened, in contrast to the field page.
    snapAfterTaps(sheet, {"#CLONE"}, "noneRecent");
});

const Page field("fieldRounds", [](Sheet& sheet) {
    const auto event = XLogicEvent::createEvent({XEnumCategoryType::FIELD, db().currentUserUUID});
    // These rounds must exist before the chooser opens, as the "recent" step picks one of them by
    // name.
    for (const Uuid& type : {roundTypeUUID_nfaaAnimal560, roundTypeUUID_ifaaAnimal560})
        utilsEvent::buildNewRound(*event, XLogicRoundType::fetchRoundType(type));
    open(sheet, XEnumCategoryType::FIELD);
    snapAfterTaps(sheet, {"#SELECT_ROUND", tr("sceneRoundsFieldDispatchYellowPegs")}, "catalogue");
    snapAfterTaps(sheet, {"#CLONE", nameOf(roundTypeUUID_nfaaAnimal560)}, "recent");
    snapAfterTaps(sheet, {tr("ok")}, "options");
});

const Page options("roundOptions", [](Sheet& sheet) {
    // Hides the function of the same name above: this one opens the options of a given round type
    // directly.
    const auto open = [&](const Uuid& type) {
        nav().overlay(nav().showing(),
                      route::OverlayRoundTypeOptions{.roundType = type, .callback = [](const auto&) {}});
        sheet.advance(500);
    };
    open(roundTypeFitaIndoor18m40cm);
    sheet.snap("oneSet");
    snapAfterTaps(sheet, {"#TARGETFACE"}, "faces");
    snapAfterTaps(sheet, {tr("ok"), "#SCORINGSTYLE"}, "styles");
    // Closes the list of styles before the second round type's options are opened.
    sheet.tap(tr("ok")), sheet.advance(600);
    open(roundTypeUUID_T2S900);
    sheet.snap("threeSets");
    snapAfterTaps(sheet, {'#' + tr("sceneOverlaySelectSimpleRound_summaryAdvancedMode")}, "simple");
});

const Page immediate("immediateRoundOptions", [](Sheet& sheet) {
    RoundOptions allOn{.useInsideOut = true, .useTimer = true, .numberedArrows = true}, allOff, two;
    sheet.column->appendItem<XDWidgetImmediateRoundOptions>({allOn, true, true, true, true});
    sheet.column->appendItem<XDWidgetImmediateRoundOptions>({allOff, true, true, true, true});
    // Only the timer is allowed here; the other permissions keep their defaults, unlike in the two
    // rows above.
    sheet.column->appendItem<XDWidgetImmediateRoundOptions>({.roundOptions = two, .allowTimer = true});
    sheet.snap("toggles");
});

}  // namespace
