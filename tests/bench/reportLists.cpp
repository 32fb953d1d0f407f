#include <benchmark/benchmark.h>

#include "app/routes/analysis.h"
#include "bench/tools/frames.h"
#include "model/targets/XLogicFaceGroup.h"
#include "reports/XLogicReport.h"
#include "support/OnScreen.h"
#include "support/samples/manyShots.h"
#include "support/samples/season.h"

// Opens the analysis with 20 reports over 100,000 shots, all of which have to be counted again, at 3 pixels
// per unit. Measures the time from the tap to the first cards, and to the figures of all reports.

namespace {

void openReports(benchmark::State& state, const std::string& wanted) {
    OnScreen device({.scale = 3});
    const Season season;
    repeatShots(100'000);
    for (int i = 1; i <= 20; ++i)
        XLogicReport::about(*season.rounds.front()->faceGroup, db().currentUserUUID,
                            "Report " + std::to_string(i))
            ->setIndex(i);
    device.settle();
    db().uncacheAll();
    const auto open = [] { nav().go(route::SceneAnalysis{.archer = db().currentUserUUID}); };
    const auto isReady = [&] {
        const auto reports = XLogicReport::fetchAllFaceGroupReportsForArcher(db().currentUserUUID);
        return wanted.empty() ? std::ranges::none_of(reports, &XLogicReport::areCountsDirty)
                              : device.find(wanted).has_value();
    };
    for (auto _ : state) state.SetIterationTime(secondsUntil(device, open, isReady, "all reports"));
}
void firstReportCards(benchmark::State& state) {
    openReports(state, "Shots: ");
}
void allReportsCounted(benchmark::State& state) {
    openReports(state, "");
}
BENCHMARK(firstReportCards)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);
BENCHMARK(allReportsCounted)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

}  // namespace
