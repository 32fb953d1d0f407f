#include <benchmark/benchmark.h>

#include <ctime>

#include "app/routes/scoring.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "platform/inside/Stage.h"
#include "support/Scoring.h"

// The scoring screen at 3 pixels per unit, each time to the frame with the result. Half of a round of 144
// arrows has been shot.

namespace {

constexpr int openSet = 2;

Ptr<XLogicRound> halfShotRound() {
    const auto round = shooting::newRound("FITA Men Senior");
    for (int end = 0; end < 12; ++end) shooting::shoot(*round, "X 10 9 9 8 7");
    return round;
}

// For the first time since the start. The counter is the time to paint the magnified face, which follows that
// frame.
void openScoring(benchmark::State& state) {
    OnScreen app({.scale = 3});
    const Uuid set = halfShotRound()->endSets()[openSet]->uuid;
    ui::Stage::get().picture();
    for (auto _ : state) {
        nav().go(route::SceneEditEnd{.endSet = set});
        ui::Stage::get().picture();
    }
    const std::clock_t shown = std::clock();
    app.advance(0);
    state.counters["twinMs"] = 1e3 * double(std::clock() - shown) / CLOCKS_PER_SEC;
    if (!app.find("#arrow6")) state.SkipWithError("the quiver is not there");
}
BENCHMARK(openScoring)->Iterations(1)->Unit(benchmark::kMillisecond)->UseRealTime();

void releaseArrow(benchmark::State& state) {
    OnScreen app({.scale = 3});
    thumb::openScoring(app, halfShotRound(), openSet);
    int slot = 0;
    for (auto _ : state) {
        state.PauseTiming();
        app.advance(1100);
        const double across = ++slot * thumb::ring + 7;  // a 9, an 8, down to a 4
        thumb::carry(app, slot, {across, 0});
        ui::Stage::get().picture();
        state.ResumeTiming();

        app.up();
        ui::Stage::get().picture();
    }
    if (!app.find("39/60")) state.SkipWithError("the total is not there");
}
BENCHMARK(releaseArrow)->Iterations(6)->Unit(benchmark::kMillisecond)->UseRealTime();

// The check that follows each press in a journey and each picture of the gallery.
void findFlaws(benchmark::State& state) {
    OnScreen app;
    thumb::openScoring(app, halfShotRound(), openSet);
    app.settle();
    for (auto _ : state) benchmark::DoNotOptimize(app.flaws());
}
BENCHMARK(findFlaws)->Iterations(5)->Unit(benchmark::kMillisecond);

}  // namespace
