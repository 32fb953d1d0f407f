/*
 * Draws histograms from made-up digests of 1 to 60 bars and from none, a chart of score by shot
 * time, and the picker of analyses. The histogram pages differ only in the digest they hand to one
 * helper, which gives them the same size and place. The picker page is the one that acts on its
 * popup and takes pictures as it goes.
 */
#include "analysis/results/XDisplayAnalysisShotScoreByDuration.h"
#include "analysis/results/XDisplayHistogram.h"
#include "analysis/types/XDisplayBlockingDialogAnalysisPicker.h"
#include "gallery/Sheet.h"
#include "reports/cloud/XLogicReportMgrCloud.h"
#include "support/samples/madeUpDigest.h"

namespace {

using reports::ReportDigest;

// Takes the digest by value and moves it into the display. The chart is 300 wide and starts at x
// 5.
void showHistogram(Sheet& sheet, Ptr<const ReportDigest> digest) {
    sheet.show<XDisplayHistogram>({.digest = std::move(digest), .xPixels = 300, .yPixels = 250},
                                  {.x = 5, .y = 30});
    sheet.advance(600);
}

const Page oneBar("histogramOne",
                  [](Sheet& sheet) { showHistogram(sheet, madeUpDigest(1, false, tr("endstring") + " #")); });
const Page twelveBars("histogramTwelve", [](Sheet& sheet) {
    showHistogram(sheet, madeUpDigest(12, true, tr("endstring") + " #"));
});
const Page twentyFourBars("histogramTwentyFour", [](Sheet& sheet) {
    showHistogram(sheet, madeUpDigest(24, true, tr("arrow") + " #"));
});
const Page sixtyBars("histogramSixty",
                     [](Sheet& sheet) { showHistogram(sheet, madeUpDigest(60, false, "")); });
const Page sixtyBarsCompared("histogramSixtyCompared",
                             [](Sheet& sheet) { showHistogram(sheet, madeUpDigest(60, true, "")); });
const Page noBars("histogramEmpty", [](Sheet& sheet) {
    const auto empty = std::make_shared<ReportDigest>();
    // The data is present but holds no bars, which is not the same as an optional left unset.
    empty->histoData1.emplace();
    empty->yAxisSuffix = " pts";
    showHistogram(sheet, empty);
});

const Page byShotTime("histogramByShotTime", [](Sheet& sheet) {
    reports::ReportShots shots;
    // Must be filled before the loop, which dereferences it in its first round.
    shots.series2.emplace();
    for (int i = 0; i < 60; ++i) {
        // Every third shot goes to the second series, so it gets 20 of the 60 and the first gets
        // 40.
        auto& shot = (i % 3 == 0 ? *shots.series2 : shots.series1).emplace_back();
        // The remainder is taken first, then multiplied: the metric runs from 1 to 1 + 11 * .7 =
        // 8.7 and starts over after twelve shots.
        shot.metric = 1 + i % 12 * .7;
        // Whole-number division lowers the score by one for every three shots in a run of twelve,
        // and odd shots lose one more. i = 0 gives 10, i = 7 gives 10 - 2 - 1 = 7 and i = 11 gives
        // 6, so it stays within maxScore.
        shot.score = 10 - i % 12 / 3 - i % 2;
    }
    sheet.show<XDisplayAnalysisShotScoreByDuration>({.shots = shots, .maxScore = 10});
    sheet.advance(600);
});

const Page analysisPicker("analysisPicker", [](Sheet& sheet) {
    nav().popup<XDisplayBlockingDialogAnalysisPicker>(
        nav().showing(), {.currentAnalysis = reports::findAnalysisType("shotScoreVsArrowNumber"),
                          .reportMgr = reports::newReportManager()});
    sheet.advance(600);
    sheet.snap("open");
    // The label is taken from the analysis type itself, so the tap still works if its wording
    // changes.
    sheet.tap(reports::findAnalysisType("shotScoreVsDistance")->name());
    sheet.advance(1000);
    sheet.snap("chosen");
    for (const char* part : {"middle", "further", "last"}) {
        // Three drags of 260 upwards go further down the content each time; the wait afterwards
        // lets the movement end before the picture.
        sheet.drag({200, 340}, {200, 80}, 2000);
        sheet.advance(2000);
        sheet.snap(part);
    }
});

}  // namespace
