#include "analysis/results/XDisplayHistogram.h"
#include "analysis/types/XDisplayBlockingDialogAnalysisPicker.h"
#include "gallery/Sheet.h"

namespace {

using reports::ReportDigest;

// Means that rise and fall, with a gap where nothing was shot.
std::vector<ReportDigest::Bar> madeUpBars(int count, double middle, const std::string& label) {
    std::vector<ReportDigest::Bar> bars;
    for (int i = 0; i < count; ++i) {
        const double value = middle + (i * 7 % 5 - 2) * .4;
        bars.push_back(
            {i == 6 ? std::nullopt : std::optional(value), label + std::to_string(i + 1) + " (40, 38)"});
    }
    return bars;
}

Ptr<const ReportDigest> madeUpDigest(int count, bool hasSecond, const std::string& label) {
    const auto digest = std::make_shared<ReportDigest>();
    digest->histoData1 = madeUpBars(count, 8.2, label);
    if (hasSecond) digest->histoData2 = madeUpBars(count, 9, label);
    digest->minValue = 6;
    digest->maxValue = 10;
    digest->yAxisSuffix = " pts";
    return digest;
}

void showHistogram(Sheet& sheet, Ptr<const ReportDigest> digest) {
    sheet.show<XDisplayHistogram>({.digest = std::move(digest), .xPixels = 300, .yPixels = 250},
                                  {.x = 5, .y = 30});
    sheet.advance(600);
}

const Page one("histogramOne", [](Sheet& sheet) { showHistogram(sheet, madeUpDigest(1, false, "End #")); });
const Page twelve("histogramTwelve",
                  [](Sheet& sheet) { showHistogram(sheet, madeUpDigest(12, true, tr("endstring") + " #")); });
const Page twentyFour("histogramTwentyFour",
                      [](Sheet& sheet) { showHistogram(sheet, madeUpDigest(24, true, tr("arrow") + " #")); });
const Page sixty("histogramSixty", [](Sheet& sheet) { showHistogram(sheet, madeUpDigest(60, false, "")); });
const Page sixtyCompared("histogramSixtyCompared",
                         [](Sheet& sheet) { showHistogram(sheet, madeUpDigest(60, true, "")); });
const Page nothing("histogramEmpty", [](Sheet& sheet) {
    const auto empty = std::make_shared<ReportDigest>();
    empty->histoData1.emplace();
    empty->yAxisSuffix = " pts";
    showHistogram(sheet, empty);
});

const Page picker("analysisPicker", [](Sheet& sheet) {
    nav().popup<XDisplayBlockingDialogAnalysisPicker>(
        nav().showing(), {.currentAnalysis = reports::findAnalysisType("shotScoreVsArrowNumber")});
    sheet.advance(600);
    sheet.snap("open");
    sheet.tap(reports::findAnalysisType("shotScoreVsDistance")->name());
    sheet.advance(1000);
    sheet.snap("chosen");
});

}  // namespace
