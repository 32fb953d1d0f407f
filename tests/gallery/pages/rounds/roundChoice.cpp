#include "data/constants/databaseConstants.h"
#include "data/constants/roundConstants.h"
#include "gallery/Sheet.h"
#include "model/scoring/events/utilsEvent.h"
#include "rounds/choice/chooseRound.h"
#include "rounds/choice/options/OverlayRoundTypeOptions.h"
#include "rounds/choice/options/XDWidgetImmediateRoundOptions.h"

using namespace databaseConstants;

namespace {

void open(Sheet& sheet, XEnumCategoryType category) {
    chooseRound(nav().showing(), category, {db().currentUserUUID, [](const Uuid&, const RoundOptions&) {}});
    sheet.advance(500);
}

void snapAfter(Sheet& sheet, std::initializer_list<std::string> controls, const std::string& step) {
    for (const std::string& control : controls) sheet.tap(control), sheet.advance(600);
    sheet.snap(step);
}

std::string nameOf(const Uuid& type) {
    return XLogicRoundType::fetchRoundType(type)->getDisplayString();
}

const Page target("targetRounds", [](Sheet& sheet) {
    open(sheet, XEnumCategoryType::TARGET);
    sheet.snap("first");
    snapAfter(sheet, {"#DISTANCE"}, "distance");
    snapAfter(sheet, {tr("cancel"), "#SCORINGSTYLE"}, "styles");
    snapAfter(sheet, {tr("cancel"), "#TARGETSIZE"}, "faces");
    snapAfter(sheet, {tr("cancel"), '#' + tr("advanced")}, "practice");
    snapAfter(sheet, {"#SELECT_ROUND", nameOf(roundTypeFitaIndoor18m40cm)}, "catalogue");
    snapAfter(sheet, {"#QEL36"}, "training");
    snapAfter(sheet, {"#CLONE"}, "noneRecent");
});

const Page field("fieldRounds", [](Sheet& sheet) {
    const auto event = XLogicEvent::createEvent({XEnumCategoryType::FIELD, db().currentUserUUID});
    for (const Uuid& type : {roundTypeUUID_nfaaAnimal560, roundTypeUUID_ifaaAnimal560})
        utilsEvent::buildNewRound(*event, XLogicRoundType::fetchRoundType(type));
    open(sheet, XEnumCategoryType::FIELD);
    snapAfter(sheet, {"#SELECT_ROUND", tr("sceneRoundsFieldDispatchYellowPegs")}, "catalogue");
    snapAfter(sheet, {"#CLONE", nameOf(roundTypeUUID_nfaaAnimal560)}, "recent");
    snapAfter(sheet, {tr("ok")}, "options");
});

const Page options("roundOptions", [](Sheet& sheet) {
    const auto open = [&](const Uuid& type) {
        nav().overlay(nav().showing(),
                      route::OverlayRoundTypeOptions{.roundType = type, .callback = [](const auto&) {}});
        sheet.advance(500);
    };
    open(roundTypeFitaIndoor18m40cm);
    sheet.snap("oneSet");
    snapAfter(sheet, {"#TARGETFACE"}, "faces");
    snapAfter(sheet, {tr("ok"), "#SCORINGSTYLE"}, "styles");
    sheet.tap(tr("ok")), sheet.advance(600);
    open(roundTypeUUID_T2S900);
    sheet.snap("threeSets");
    snapAfter(sheet, {'#' + tr("sceneOverlaySelectSimpleRound_summaryAdvancedMode")}, "simple");
});

const Page immediate("immediateRoundOptions", [](Sheet& sheet) {
    RoundOptions allOn{.useInsideOut = true, .useTimer = true, .numberedArrows = true}, allOff, two;
    sheet.column->appendItem<XDWidgetImmediateRoundOptions>({allOn, true, true, true, true});
    sheet.column->appendItem<XDWidgetImmediateRoundOptions>({allOff, true, true, true, true});
    sheet.column->appendItem<XDWidgetImmediateRoundOptions>({.roundOptions = two, .allowTimer = true});
    sheet.snap("toggles");
});

}  // namespace
