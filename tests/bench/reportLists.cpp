#include <benchmark/benchmark.h>

#include <chrono>

#include "app/routes/analysis.h"
#include "model/targets/XLogicFaceGroup.h"
#include "reports/XLogicReport.h"
#include "support/OnScreen.h"
#include "support/samples/manyShots.h"
#include "support/samples/season.h"

// The analysis with 20 reports that are all to be counted anew, over 100,000 shots, at 3 pixels a unit: from
// the tap to the frame with the first cards, and to that in which all have their figures.

namespace {

using Stopwatch = std::chrono::steady_clock;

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
    const auto isCounted = [] {
        const auto reports = XLogicReport::fetchAllFaceGroupReportsForArcher(db().currentUserUUID);
        return std::ranges::none_of(reports, &XLogicReport::areCountsDirty);
    };
    for (auto _ : state) {
        std::chrono::duration<double> spent{};
        const auto measure = [&](auto work) {
            const auto start = Stopwatch::now();
            work();
            spent += Stopwatch::now() - start;
        };
        measure([] { nav().go(route::SceneAnalysis{.archer = db().currentUserUUID}); });
        for (int frame = 0; wanted.empty() ? !isCounted() : !device.find(wanted); ++frame) {
            if (frame == 100) return state.SkipWithError("the cards did not come");
            measure([&] { device.nextFrame(); });
        }
        state.SetIterationTime(spent.count());
    }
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
