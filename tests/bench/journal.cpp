#include <benchmark/benchmark.h>

#include <chrono>
#include <filesystem>
#include <random>

#include "support/OnScreen.h"
#include "support/samples/journalEntries.h"

// A journal of 3,000 entries, two in three with a photo, at 3 pixels a unit.

namespace {

using JournalClock = std::chrono::steady_clock;

// As large as a stored photo, in pixels and in bytes: fine detail is what takes time to decode.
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
        if (day % 3 == 2) continue;
        const auto media =
            XLogicMedia::createNewMediaPicture({}, XEnumMediaSubjectType::LOG_ENTRY, entry->uuid);
        std::filesystem::create_hard_link(utilsFile::path(photo->getPath()),
                                          utilsFile::path(media->getPath()));
        std::filesystem::create_hard_link(utilsFile::path(photo->getIconPath()),
                                          utilsFile::path(media->getIconPath()));
        media->width = photo->width;
        media->height = photo->height;
        media->save();
    }
    transaction.commit();
    db().uncacheAll();
    goHome();
}

// The work from the tap to the frame in which an entry can be read.
void openJournal(benchmark::State& state) {
    OnScreen device({.scale = 3});
    fillJournal();
    device.settle();
    const ui::Rect tab = device.find("#JOURNAL_TAB").value();
    for (auto _ : state) {
        auto start = JournalClock::now();
        device.tapAt({tab.x + tab.w / 2, tab.y + tab.h / 2});
        std::chrono::duration<double> spent = JournalClock::now() - start;
        for (int frame = 0; !device.find("Day 0:"); ++frame) {
            if (frame == 20) return state.SkipWithError("no entry shows");
            start = JournalClock::now();
            device.nextFrame();
            spent += JournalClock::now() - start;
        }
        state.SetIterationTime(spent.count());
    }
}
BENCHMARK(openJournal)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

void flingJournal(benchmark::State& state) {
    OnScreen device({.scale = 3});
    fillJournal();
    device.press("#JOURNAL_TAB");
    for (auto _ : state) {
        std::chrono::duration<double> longest{};
        for (const double way : {50, 330}) {
            device.drag({150, 440}, {150, 440 - way}, 100);
            for (int frame = 0; frame < 300; ++frame) {
                const auto start = JournalClock::now();
                device.advance(1000. / 60);
                longest = std::max<decltype(longest)>(longest, JournalClock::now() - start);
            }
        }
        state.SetIterationTime(longest.count());
    }
    if (device.find("Day 0:")) state.SkipWithError("the list has not moved");
}
BENCHMARK(flingJournal)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

}  // namespace
