/*
 * Photographs what an archer meets while scoring: the score card, the choices after a set of ends,
 * the set's configuration and the list of ends. The support functions create rounds and shoot
 * arrows into them before a widget is shown. Time is advanced by fixed amounts rather than until
 * things settle, so a picture taken earlier may catch an animation halfway.
 */
#include "app/routes/rounds.h"
#include "display/quickTabs/XDQuickTabHolder.h"
#include "gallery/Sheet.h"
#include "model/rounds/XLogicRoundEnd.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "scoring/XDisplayEndDescription.h"
#include "scoring/XDisplayEndOfEndSetOptions.h"
#include "scoring/card/XDisplayScoreCard.h"
#include "support/shooting.h"

namespace {

const Page scoreCard("scoreCard", [](Sheet& sheet) {
    const auto end = shooting::openEnd(*shooting::newRound("FITA 720"));
    // Five arrows for a card of six slots, so one slot stays open.
    shooting::shoot(*end, "X 10 9 9 8");
    sheet
        .show<XDisplayScoreCard>(
            {.possibleStates =
                 std::vector<std::string>{"-", "M", "1", "2", "3", "4", "5", "6", "7", "8", "9", "10", "X"},
             .slotsToBuild = 6,
             .updateCallback = [] {}},
            {.x = 15, .y = 190})
        ->updateActiveEnd(*end);
    sheet.advance(600);
    sheet.snap("filled");
    Scope meanwhile;
    // Scheduled before the drag starts, because the drag itself takes 1000: the picture at 900 is
    // taken while the finger is still down. The scope has to outlive the drag for this to happen.
    meanwhile.after(900, [&] { sheet.snap("touched"); });
    sheet.drag({159, 280}, {201, 280}, 1000);
    sheet.advance(600);

    const auto description = sheet.show<XDisplayEndDescription>({}, {.x = 160, .y = 240});
    description->setDescription(end->getDescription());
    description->showDescription();
    sheet.snap("described");
});

const Page endOfEndSet("endOfEndSet", [](Sheet& sheet) {
    const auto match = shooting::newRound("WA Recurve Elimination @70M");
    // Three ends of 10+9+9 = 28, each above the 26 passed along with it.
    for (int end = 1; end <= 3; ++end) shooting::shootMatchEnd(*match, "10 9 9", {26});
    const auto vegas = shooting::newRound("Vegas 300");
    shooting::shoot(*vegas, "X 10 9");
    // The same options appear for three situations: a round without arrows, an indoor round with
    // one end, and a match. Writing out the first pair fixes the type of the shorter entries after
    // it.
    for (const auto& [step, round] :
         {std::pair("round", shooting::newRound("Imperial: York")), {"lastSet", vegas}, {"match", match}}) {
        const auto options =
            nav().popup<XDisplayEndOfEndSetOptions>(nav().showing(), {.pixelDiameter = 290,
                                                                      .endSet = round->endSets()[0],
                                                                      .onNextEndSet = [] {},
                                                                      .onSummary = [] {},
                                                                      .onReturnToRoundList = [] {}});
        sheet.advance(600);
        sheet.snap(step);
        // Removed before the next round, so that each picture shows only one popup.
        options->remove();
    }
});

const Page endSetConfig("endSetConfig", [](Sheet& sheet) {
    const auto set = shooting::newRound("Vegas 300")->endSets()[0];
    gQuickTabs().assertEndSetConfigTab({.endSet = set->uuid, .toFace = [] {}, .toCard = [] {}});
    // Asserting the tab supplies its set and callbacks; it still has to be activated to come to
    // the front.
    gQuickTabs().activateTab(QuickTab::ENDSETCONFIG);
    sheet.advance(600);
});

const Page endList("endList", [](Sheet& sheet) {
    const auto course = shooting::saveCourse(10);
    // The names are set before the loop makes a round of "Woods", so that its list can show them.
    course->roundSets[0]->name = "Forest loop";
    for (const auto& station : course->roundSets[0]->roundEnds) station->name = "Standing Elk";
    // Partly shot, unshot and barely begun rounds; the animal round gets an empty string and so no
    // arrows.
    for (const auto& [step, type, arrows] : {std::tuple("field", "NFAA/IFAA Field/Field 280", "5 5 4 3  5 4"),
                                             {"animal", "NFAA Animal 280", ""},
                                             {"3D", "Woods", "10 8"}}) {
        const auto round = shooting::newRound(type);
        shooting::shoot(*round, arrows);
        nav().overlay(nav().showing(), route::OverlayEndList{.archer = db().currentUserUUID,
                                                             .endSet = round->endSets()[0]->uuid,
                                                             .chosen = [](Uuid) {}});
        sheet.advance(1000);
        sheet.tapAt({150, 180});
        sheet.advance(3000);
        sheet.snap(step);
    }
    // Acts on the overlay the loop opened last, the 3D course, whose named stations are then shown
    // in reverse.
    sheet.tap("#REORDER");
    sheet.advance(700);
    sheet.snap("reversed");
});

}  // namespace
