/*
 * Runs the shooting clock, the timer of an end and the timer settings, and snaps each phase. The
 * options live in shared objects, timerUtility and endScoringTimerOptions, so a page sets what it
 * needs before it opens the screen that reads them. Time moves only through the sheet's calls, in
 * milliseconds.
 */
#include <nlohmann/json.hpp>

#include "display/quickTabs/XDQuickTabHolder.h"
#include "gallery/Sheet.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "scoring/timer/XDBlockingTimer.h"
#include "scoring/timer/gotoTimer.h"
#include "support/shooting.h"

using namespace scoring;

namespace {

const Page clockPage("shootingClock", [](Sheet& sheet) {
    timerUtility.set({.totalSeconds = 600, .modeId = LineMode::abcdLines});
    nav().popup<XDBlockingTimer>(nav().showing(), {.timerOptions = timerUtility});
    sheet.settle();
    sheet.snap("paused");
    sheet.tap("#CONTROL_PLAY");
    // Counted from the start, the snaps fall at 3.5, 10.5 and 605.5 seconds. The last is beyond
    // 600 and still a warning, because the walk to the line comes before the shooting time.
    sheet.advance(3500);
    sheet.snap("toTheLine");
    sheet.advance(7000);
    sheet.snap("shoot");
    sheet.advance(595'000);
    sheet.snap("warning");
    sheet.advance(5000);
    sheet.tap("#CONTROL_TOEND");
    sheet.advance(500);
    sheet.tap("#CONTROL_TOEND");
    sheet.advance(500);
    sheet.snap("over");
    sheet.tap(tr("pullArrows"));
    sheet.advance(500);
    sheet.snap("pull");
});

const Page endPage("endTimer", [](Sheet& sheet) {
    nav().popup<XDBlockingTimer>(
        nav().showing(), {.timerOptions = endScoringTimerOptions, .shootingCompleteCallback = [](int) {}});
    sheet.settle();
    sheet.tap("#CONTROL_PLAY");
    sheet.advance(1500);
    sheet.snap("toTheLine");
    // 11.5 seconds after the start, past the walk to the line.
    sheet.advance(10'000);
    sheet.snap("shoot");
});

const Page settingsPage("timerSettings", [](Sheet& sheet) {
    timerUtility.set({.modeId = LineMode::abcdLines, .currentLineIndex = 2});
    gotoTimer(nav().showing());
    sheet.settle();
    sheet.snap("menu");
    sheet.key("back");

    // Only the Archer edition is taken through the timer for unscored shots.
    if (edition() == Edition::Archer) {
        goHome();
        sheet.settle();
        sheet.press({"#BLANKBALE", "#TIMER"});
        sheet.snap("unscoredShots");
        sheet.back();
    }

    const auto set = shooting::newRound("Vegas 300", {.useTimer = true})->endSets()[0];
    // Set before the tab is built, so that the pause and the repeat show in it.
    endScoringTimerOptions.set({.pauseBetweenCycles = 30, .autoRepeat = true});
    gQuickTabs().assertEndSetConfigTab({.endSet = set->uuid, .toFace = [] {}, .toCard = [] {}});
    gQuickTabs().activateTab(QuickTab::ENDSETCONFIG);
    sheet.settle();
    sheet.snap("endSet");
});

}  // namespace
