#include <benchmark/benchmark.h>

#include "app/Navigation.h"
#include "bench/tools/frames.h"
#include "support/OnScreen.h"
#include "support/samples/gear.h"
#include "support/samples/sightMarks.h"

namespace {

// From the tap to the first frame in which something can be read, of the panel or of the list of setups,
// whichever takes longer. There are 100 setups, each with its own bow and quiver, and 50 distances with 50
// marks each, at 3 pixels per unit.
void openEquipment(benchmark::State& state) {
    OnScreen device({.scale = 3});
    Transaction transaction;
    for (int number = 100; number < 200; ++number) gear::setup("Setup " + std::to_string(number));
    gear::use(gear::setup("A setup"));
    for (int metres = 10; metres < 60; ++metres)
        for (int mark = 0; mark < 50; ++mark) sightMarks::at(metres)->recordMark({.vPosition = mark / 4.});
    transaction.commit();
    db().uncacheAll();
    goHome();
    device.settle();

    for (auto _ : state) {
        const double panel = secondsUntil(device, "#EQUIPMENT", "A setup bow");
        device.press("#EQUIPCONFIG");
        state.SetIterationTime(std::max(panel, secondsUntil(device, "#DELTA", "Setup 100 bow")));
    }
}
BENCHMARK(openEquipment)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

}  // namespace
