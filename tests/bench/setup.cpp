/*
 * Times two ways into the setup pages, up to the painted picture: turning a page with the arrow,
 * and opening the setup tab from the menu. Navigation, settling and going back happen while the
 * timer is paused or before the loop.
 */
#include <benchmark/benchmark.h>

#include "app/routes/equipment.h"
#include "app/routes/menu.h"
#include "display/quickTabs/XDQuickTabHolder.h"
#include "platform/inside/Stage.h"
#include "support/OnScreen.h"
#include "support/firstPages.h"

// From the touch to the first frame, at 3 pixels per unit.

namespace {

// Turns to the page with the most rows, the preferences.
void turnSetupPage(benchmark::State& state) {
    for (auto _ : state) {
        state.PauseTiming();
        // A new app for each iteration, since the turn can be measured only from the page before.
        // It is optional so that it can be destroyed while the timer is paused.
        std::optional<OnScreen> app(std::in_place, StartOptions{.scale = 3});
        nav().go(route::SceneSetupInitial{});
        app->settle();
        firstPages::turnTo(*app, 2);
        firstPages::fillPage(*app, 2);
        const ui::Rect arrow = app->find("#ARROW_RIGHT").value();
        // The press and its picture come before the timing, which starts with the release.
        app->down({arrow.x + 20, arrow.y + 20});
        ui::Stage::get().picture();
        state.ResumeTiming();

        app->up();
        app->nextFrame();
        ui::Stage::get().picture();

        state.PauseTiming();
        app->settle();
        if (!app->shows("#VOLUME")) state.SkipWithError("the page has not turned");
        app.reset();
        state.ResumeTiming();
    }
}
BENCHMARK(turnSetupPage)->Iterations(3)->Unit(benchmark::kMillisecond);

void openSetupPanel(benchmark::State& state) {
    OnScreen app({.scale = 3});
    nav().go(route::SceneMenu{});
    app.settle();
    for (auto _ : state) {
        gQuickTabs().activateTab(QuickTab::SETUP);
        app.nextFrame();
        ui::Stage::get().picture();

        // Returns to the menu and paints it untimed, so that the next iteration opens the tab
        // afresh.
        state.PauseTiming();
        app.back();
        ui::Stage::get().picture();
        state.ResumeTiming();
    }
}
BENCHMARK(openSetupPanel)->Iterations(10)->Unit(benchmark::kMillisecond);

}  // namespace
