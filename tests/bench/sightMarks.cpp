#include "support/samples/sightMarks.h"

#include <benchmark/benchmark.h>

#include "platform/inside/Stage.h"
#include "support/OnScreen.h"

namespace {

// 50 distances with 50 marks each, at 3 pixels per unit: from opening the list to its second frame.
void openSightMarks(benchmark::State& state) {
    OnScreen device({.scale = 3});
    Transaction transaction;
    for (int meters = 1; meters <= 50; ++meters)
        for (int number = 1; number <= 50; ++number)
            sightMarks::at(meters)->recordMark({.vPosition = meters + number / 100.});
    transaction.commit();
    db().uncacheAll();
    device.settle();
    ui::Stage::get().picture();

    for (auto _ : state) {
        sightMarks::open();
        device.nextFrame();
        device.nextFrame();
        ui::Stage::get().picture();
    }
    device.settle();  // the cards fade in
    if (!device.shows("Sight V: 1.5  H: 0")) state.SkipWithError("the newest mark does not show");
}
BENCHMARK(openSightMarks)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(1);

}  // namespace
