#include <benchmark/benchmark.h>

#include <QImage>
#include <chrono>

#include "base/Loop.h"
#include "platform/inside/Stage.h"
#include "scoring/timer/XDBlockingTimer.h"
#include "support/Scoring.h"

namespace {

QRect changedPart(const QImage& before, const QImage& after) {
    QRect changed;
    for (int y = 0; y < after.height(); ++y)
        for (int x = 0; x < after.width(); ++x)
            if (before.pixel(x, y) != after.pixel(x, y)) changed |= QRect(x, y, 1, 1);
    return changed;
}

// A second of the shooting clock over the scoring screen, at 3 pixels a unit: the longest of a minute. The
// counters: frames a second, and how much of the screen the largest one has changed, in percent.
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
    constexpr int seconds = 60;
    double changed = 0;
    for (auto _ : state) {
        std::chrono::duration<double> longest{};
        for (int second = 0; second < seconds; ++second) {
            const QImage before = ui::Stage::get().picture().copy();
            const auto start = std::chrono::steady_clock::now();
            app.advance(1000);
            longest = std::max<decltype(longest)>(longest, std::chrono::steady_clock::now() - start);
            const QSize part = changedPart(before, ui::Stage::get().picture()).size();
            changed =
                std::max(changed, 100. * part.width() * part.height() / before.width() / before.height());
        }
        state.SetIterationTime(longest.count());
    }
    state.counters["framesASecond"] = double(frames) / seconds;
    state.counters["changedPercent"] = changed;
    if (!app.find("0:57")) state.SkipWithError("the clock does not run");
}
BENCHMARK(runningClock)->Iterations(1)->Unit(benchmark::kMillisecond)->UseManualTime();

}  // namespace
