#include <benchmark/benchmark.h>

#include <chrono>

#include "app/Navigation.h"
#include "support/OnScreen.h"
#include "support/samples/gear.h"
#include "support/samples/sightMarks.h"

namespace {

// With 100 setups, each of a bow and a quiver of its own, and 50 distances of 50 marks, at 3 pixels a unit:
// the work from the tap to the frame in which something can be read, of the panel or of the list of setups,
// whichever takes longer.
void openEquipment(benchmark::State& state) {
    using Watch = std::chrono::steady_clock;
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

    const auto secondsUntil = [&](const std::string& button, const std::string& text) {
        const ui::Rect at = device.find(button).value();
        auto start = Watch::now();
        device.tapAt({at.x + at.w / 2, at.y + at.h / 2});
        std::chrono::duration<double> spent = Watch::now() - start;
        for (int frame = 0; !device.find(text); ++frame) {
            if (frame == 20) return state.SkipWithError("nothing shows"), 0.;
            start = Watch::now();
            device.nextFrame();
            spent += Watch::now() - start;
        }
        return spent.count();
    };
    for (auto _ : state) {
        const double panel = secondsUntil("#EQUIPMENT", "A setup bow");
        device.press("#EQUIPCONFIG");
        state.SetIterationTime(std::max(panel, secondsUntil("#DELTA", "Setup 100 bow")));
    }
}
BENCHMARK(openEquipment)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

}  // namespace
