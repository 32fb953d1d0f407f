/*
 * Follows one arrow through a timed shot, from the countdown to the rating and the stored
 * measurements.
 */
#include "gallery/Sheet.h"
#include "support/Scoring.h"

namespace {

const Page shotMetrics("shotMetrics", [](Sheet& sheet) {
    sheet.addQuickTabs();
    thumb::openScoring(sheet,
                       shooting::newRound("FITA 720", {.numberedArrows = true, .useShotMetrics = true}));
    sheet.advance(3000);  // until the description of the end is gone
    sheet.snap("waiting");
    sheet.tap("#slot2");
    sheet.advance(1500);
    sheet.snap("countdown");
    // By now 1.5 + 4.5 = 6 seconds have passed since the slot was tapped, and the stop button must
    // be showing.
    sheet.advance(4500);
    sheet.snap("stop");
    sheet.tap("#STOP");
    sheet.advance(600);
    sheet.snap("rating");
    sheet.tap("#STARS4");
    sheet.advance(1000);
    sheet.tapAt(thumb::middleOf(sheet, "#arrow2"));
    sheet.advance(600);
    sheet.snap("measured");
});

}  // namespace
