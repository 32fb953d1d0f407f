#include <benchmark/benchmark.h>

#include "app/Navigation.h"
#include "bench/tools/frames.h"
#include "support/OnScreen.h"
#include "support/samples/gear.h"
#include "support/samples/sightMarks.h"

namespace {

// With 100 setups, each of a bow and a quiver of its own, and 50 distances of 50 marks, at 3 pixels a unit:
// the work from the tap to the frame in which something can be read, of the panel or of the list of setups,
// whichever takes longer.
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
