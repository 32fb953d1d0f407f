#include <benchmark/benchmark.h>

#include <QImage>

#include "base/Loop.h"
#include "platform/inside/Stage.h"
#include "scoring/timer/XDBlockingTimer.h"
#include "support/Scoring.h"

namespace {

// The changed part of the picture, in percent. In each row, the pixels from the first to the last that
// differs count.
double changedPart(const QImage& before, const QImage& after) {
    double changed = 0;
    for (int y = 0; y < after.height(); ++y) {
        const auto *old = reinterpret_cast<const QRgb*>(before.scanLine(y)),
                   *now = reinterpret_cast<const QRgb*>(after.scanLine(y));
        int first = 0, last = after.width() - 1;
        while (first <= last && old[first] == now[first]) ++first;
        while (last > first && old[last] == now[last]) --last;
        changed += last - first + 1;
    }
    return 100 * changed / after.height() / after.width();
}

// A second of the shooting clock above the scoring screen, at 3 pixels per unit. The counters are its frames,
// and the largest part of the screen that changed in any second of a minute.
void runningClock(benchmark::State& state) {
    OnScreen app({.scale = 3});
    thumb::openScoring(app, shooting::newRound("FITA 720"));
    nav().popup<XDBlockingTimer>(nav().showing(), {.timerOptions = scoring::timerUtility});
    app.settle();
    app.tap("#CONTROL_TOEND");
    app.settle();
    app.tap("#CONTROL_PLAY");
    app.advance(3500);

    int frames = 0;
    loop().paint = [&frames, paint = loop().paint] {
        ++frames;
        paint();
    };
    double changed = 0;
    for (auto _ : state) {
        state.PauseTiming();
        const QImage before = ui::Stage::get().picture().copy();
        state.ResumeTiming();
        app.advance(1000);
        state.PauseTiming();
        changed = std::max(changed, changedPart(before, ui::Stage::get().picture()));
        state.ResumeTiming();
    }
    state.counters["frames"] = double(frames) / double(state.iterations());
    state.counters["changedPercent"] = changed;
    if (!app.find("0:57")) state.SkipWithError("the clock does not run");
}
BENCHMARK(runningClock)->Iterations(60)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
