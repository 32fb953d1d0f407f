/*
 * Opens the result of one report again and again, once for each kind of analysis. Opening is
 * timed; closing and forgetting the result are not.
 */
#include <benchmark/benchmark.h>

#include "analysis/results/SceneAnalysisResults.h"
#include "data/constants/databaseConstants.h"
#include "model/targets/XLogicFaceGroup.h"
#include "reports/XLogicReport.h"
#include "reports/XLogicReportMgrLocal.h"
#include "support/OnScreen.h"
#include "support/samples/manyShots.h"
#include "support/samples/season.h"

namespace {

// From the tap on a report without a result to its bars or its plot, at 3 pixels per unit. The report has two
// series and 100,000 shots.
void openResults(benchmark::State& state, const char* analysis) {
    OnScreen device({.scale = 3});
    const Season season;
    repeatShots(100'000);
    const auto report = XLogicReport::about(
        *XLogicFaceGroup::fetchFaceGroup(databaseConstants::faceGroupFitaUUID), db().currentUserUUID, "All");
    const auto manager = std::make_shared<XLogicReportMgrLocal>();
    // The name has to be one that findAnalysisType() knows, because its answer is dereferenced at
    // once.
    report->setAnalysisType(*reports::findAnalysisType(analysis));
    report->selectComparison(XLogicReport::Comparison::PRACTICE_VS_COMPETITION);
    for (auto _ : state) {
        nav().overlay(nav().showing(),
                      route::SceneAnalysisResults{
                          .archerUUID = db().currentUserUUID, .reportItem = report, .reportMgr = manager});
        device.advance(50);
        // The name of the analysis on the screen shows that the result has opened; without this
        // check a failed opening would pass for a fast one.
        if (!device.find(report->getAnalysisType().name())) state.SkipWithError("the result is not there");

        state.PauseTiming();
        device.key("back");
        device.advance(50);
        // Drops what the report has kept, so that the next iteration has to work out the result
        // anew.
        report->setDigest(nullptr, false);
        report->setShots(nullptr, false);
        state.ResumeTiming();
    }
}
// The second argument becomes part of the name, "openResults/bars", by which the table of limits
// finds the time.
BENCHMARK_CAPTURE(openResults, bars, "shotScoreVsEnd")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(openResults, distances, "shotScoreVsDistance")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(openResults, months, "shotScoreVsTime")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(openResults, plot, "shotFacePlot")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(openResults, plotByArrow, "shotByArrowNumberFacePlot")->Unit(benchmark::kMillisecond);

}  // namespace
