#include <benchmark/benchmark.h>

#include "app/routes/events.h"
#include "app/routes/rounds.h"
#include "support/OnScreen.h"
#include "support/samples/placedShots.h"

namespace {

// The summary scene of a practice session with so many ends of twelve arrows, until it is drawn at 3 pixels a
// unit.
void openSummary(benchmark::State& state) {
    OnScreen device({.scale = 3});
    const auto practice = shooting::placedPractice(int(state.range(0)), 12);
    for (auto _ : state) {
        nav().go(route::SceneSummaryRound{practice});
        device.advance(50);
        if (!device.find("Round summary")) state.SkipWithError("the summary is not there");

        state.PauseTiming();
        device.key("back");
        device.advance(50);
        state.ResumeTiming();
    }
}
BENCHMARK(openSummary)->Arg(12)->Arg(80)->Unit(benchmark::kMillisecond);

// The summary scene of an event with 1,008 arrows that is not in memory yet.
void openEventSummary(benchmark::State& state) {
    OnScreen device({.scale = 3});
    const auto event = shooting::newEvent();
    for (int round = 0; round < 7; ++round)
        shooting::placeEnds(*shooting::newRound("FITA Men Senior", {}, event), 24);
    for (auto _ : state) {
        state.PauseTiming();
        db().uncacheAll();
        state.ResumeTiming();
        nav().go(route::SceneSummaryEvent{.event = event->uuid});
        device.advance(50);
        if (!device.find("Event summary")) state.SkipWithError("the summary is not there");

        state.PauseTiming();
        device.key("back");
        device.advance(50);
        state.ResumeTiming();
    }
}
BENCHMARK(openEventSummary)->Unit(benchmark::kMillisecond);

}  // namespace
