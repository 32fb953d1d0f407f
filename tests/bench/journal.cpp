#include <benchmark/benchmark.h>

#include <random>

#include "bench/tools/frames.h"
#include "support/OnScreen.h"
#include "support/samples/journalEntries.h"

// A journal of 3,000 entries, two in three with a photo, at 3 pixels per unit.

namespace {

// A picture as large as a stored photo, in pixels and in bytes. Fine detail makes it slow to decode.
Ptr<XLogicMedia> grainyPhoto() {
    const auto media = storedMedia(320, 240);
    const auto grain = [](ui::Pen& pen) {
        std::minstd_rand chance;
        const auto part = [&chance] { return double(chance() % 100) / 100; };
        for (double y = 0; y < 240; y += .75)
            for (double x = 0; x < 320; x += .75)
                pen.box(
                    {.at = {x, y, ui::TopLeft}, .size = {1, 1}, .fill = ui::Rgba{part(), part(), part()}});
    };
    const auto photo = ui::group();
    photo->add(ui::drawing({.size = {320, 240}, .paint = grain}));
    ui::saveJpeg(*photo, media->getPath(), 4);
    return media;
}

void fillJournal() {
    const auto photo = grainyPhoto();
    Transaction transaction;
    for (int day = 0; day < 3000; ++day) {
        const auto entry = entries::write(
            {.comment = "Day " + std::to_string(day) + ": anchor a little lower, and keep the bow arm up.",
             .daysAgo = day});
        if (day % 3 != 2) storeAgain(*photo, entry->uuid);
    }
    transaction.commit();
    db().uncacheAll();
    goHome();
}

// From the tap to the first frame in which an entry can be read.
void openJournal(benchmark::State& state) {
    OnScreen device({.scale = 3});
    fillJournal();
    device.settle();
    for (auto _ : state) state.SetIterationTime(secondsUntil(device, "#JOURNAL_TAB", "Day 0:"));
}
BENCHMARK(openJournal)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

void flingJournal(benchmark::State& state) {
    OnScreen device({.scale = 3});
    fillJournal();
    device.press("#JOURNAL_TAB");
    for (auto _ : state)
        state.SetIterationTime(longestFrameOfFlings(device, {150, 440}, {{0, -50}, {0, -330}}));
    if (device.find("Day 0:")) state.SkipWithError("the list has not moved");
}
BENCHMARK(flingJournal)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

}  // namespace
