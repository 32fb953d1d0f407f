/*
 * Compares two ways to show the same 40 rows, as a dialog with checkboxes and as a popup that
 * builds its own column. Each benchmark only hands over how its window is opened; measure()
 * supplies the rows, takes the time up to the finished picture, and removes the window again.
 */
#include <benchmark/benchmark.h>

#include "XDCommon/layouts/XDLayoutVertical.h"
#include "XDCommon/rows/XDCheckbox.h"
#include "display/dialogs/choices/XDisplayBlockingDialogCheckboxChoices.h"
#include "display/popups/XDBlockingPopup.h"
#include "platform/inside/Stage.h"
#include "support/OnScreen.h"

// From the call that opens a window with 40 rows to its first frame, at 3 pixels per unit. The labels are new
// each time, so none has been measured before.

namespace {

struct Setup {
    int number;
    std::string getDisplayString() const { return "Recurve setup " + std::to_string(number); }
    bool operator==(const Setup&) const = default;
};

void measure(benchmark::State& state, const std::function<ui::NodeRef(const std::vector<Setup>&)>& open) {
    OnScreen device({.scale = 3});
    std::vector<Setup> setups(40);
    int number = 0;
    for (auto _ : state) {
        // The number runs on over all passes: 1 to 40 in the first, 41 to 80 in the second.
        for (Setup& setup : setups) setup.number = ++number;
        const ui::NodeRef window = open(setups);
        device.nextFrame();  // a dialog has begun to fade in
        ui::Stage::get().picture();

        // Closing does not count, but its frame must be drawn here, or the next pass would pay for
        // it.
        state.PauseTiming();
        window->remove();
        device.nextFrame();
        ui::Stage::get().picture();
        state.ResumeTiming();
    }
}

void openDialog(benchmark::State& state) {
    measure(state, [](const std::vector<Setup>& setups) {
        return nav().popup<XDisplayBlockingDialogScrollingCheckboxes<Setup>>(
            nav().showing(), {.title = "Setups", .choices = setups, .currentChoices = setups});
    });
}
BENCHMARK(openDialog)->Unit(benchmark::kMillisecond);

void openPopup(benchmark::State& state) {
    measure(state, [](const std::vector<Setup>& setups) {
        // The builder refers to the rows without a copy. They belong to measure(), which keeps
        // them until after the window is removed.
        const auto rows = [&](double width, double) {
            const auto column =
                std::make_shared<XDLayoutVertical>(XDLayoutVertical::Options{.maxWidth = width});
            for (const Setup& setup : setups)
                column->appendItem<XDCheckbox>({.title = setup.getDisplayString()});
            return column;
        };
        return nav().popup<XDBlockingPopup>(nav().showing(), {.title = "Setups", .contentBuilder = rows});
    });
}
BENCHMARK(openPopup)->Unit(benchmark::kMillisecond);

}  // namespace
