#include <benchmark/benchmark.h>

#include "app/routes/rounds.h"
#include "support/OnScreen.h"
#include "support/placedShots.h"

namespace {

// The summary scene of a practice session with so many ends of twelve arrows, until it is drawn at 3 pixels a
// unit.
void openSummary(benchmark::State& state) {
    OnScreen device({.scale = 3});
    const auto practice = shooting::placedPractice(int(state.range(0)), 12);
    for (auto _ : state) {
        nav().go(route::SceneSummaryRound{practice});
        device.advance(50);
        if (!device.find("Round Summary")) state.SkipWithError("the summary is not there");

        state.PauseTiming();
        device.key("back");
        device.advance(50);
        state.ResumeTiming();
    }
}
BENCHMARK(openSummary)->Arg(12)->Arg(80)->Unit(benchmark::kMillisecond);

}  // namespace
