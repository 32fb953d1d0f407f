/*
 * Shows the dialog for an opponent's result, once for each of two opponent types, in an ordinary
 * end and in a shoot-off. Each match is shot until it is level, so that a sixth end exists to open
 * the dialog on.
 */
#include "gallery/Sheet.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "scoring/duel/XDisplayBlockingDialogMatchData.h"
#include "support/shooting.h"

namespace {

using Dialog = XDisplayBlockingDialogMatchData;
using enum XEnumMatchOpponentType;

Ptr<XLogicRound> newMatch(XEnumMatchOpponentType opponent) {
    return shooting::newRound("WA Recurve Elimination @70M", {.matchOpponentType = opponent});
}

void snap(Sheet& sheet, const std::string& step, Dialog::Options options) {
    options.title = tr("xdTeamMatch_endResults");
    // Each dialog is removed after its snap, so the next one opens over the same screen.
    const auto dialog = nav().popup<Dialog>(nav().showing(), options);
    sheet.advance(600);
    sheet.snap(step);
    dialog->remove();
}

const Page results("matchResults", [](Sheet& sheet) {
    for (const auto opponent : {MANUAL, ADVANCED}) {
        const auto match = newMatch(opponent);
        // 10 + 9 + 9 = 28 equals the opponent's 28, so all five ends are tied.
        for (int end = 1; end <= 5; ++end) shooting::shootMatchEnd(*match, "10 9 9", {28});
        shooting::shoot(*shooting::openEnd(*match), "X");
        const auto set = match->endSets()[0];
        const std::string who = opponent == MANUAL ? "byHand" : "simulated";
        snap(sheet, who, {.setEnd = set->endNumbered(1), .initialValue = 26});
        snap(sheet, who + "ShootOff", {.setEnd = set->endNumbered(6), .initialValue = 10, .isCloser = false});
    }
});

}  // namespace
