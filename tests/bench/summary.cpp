#include <benchmark/benchmark.h>

#include "app/routes/events.h"
#include "app/routes/rounds.h"
#include "model/scoring/events/XLogicEvent.h"
#include "support/OnScreen.h"
#include "support/samples/placedShots.h"

namespace {

// Opens the summary of a practice session with this number of ends of twelve arrows, at 3 pixels per unit.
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

// Opens the summary of an event with 1,008 arrows that has to be loaded first.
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
