#include <benchmark/benchmark.h>

#include <chrono>
#include <filesystem>

#include "support/OnScreen.h"
#include "support/samples/storedMedia.h"

// A gallery of 2,000 pictures at 3 pixels a unit, which was left with the newest one selected.

namespace {

using GalleryClock = std::chrono::steady_clock;

void fillGallery(OnScreen& device) {
    const auto photo = storedMedia(1296, 976);
    Transaction transaction;
    for (int i = 1; i < 2000; ++i) {
        const auto media = XLogicMedia::createNewMediaPicture({}, XEnumMediaSubjectType::LOG_ENTRY, {});
        for (const auto file : {&XLogicMedia::getPath, &XLogicMedia::getIconPath})
            std::filesystem::create_hard_link(utilsFile::path(std::invoke(file, photo)),
                                              utilsFile::path(std::invoke(file, media)));
        media->width = photo->width;
        media->height = photo->height;
        media->save();
    }
    transaction.commit();
    goHome();
    device.settle();
    device.press({"#GALLERY", "#GALLERY"});
    device.restart();
}

// The work from the tap to the frame that shows the first card.
void openMediaGallery(benchmark::State& state) {
    OnScreen device({.scale = 3});
    fillGallery(device);
    const ui::Rect button = device.find("#GALLERY").value();
    for (auto _ : state) {
        auto start = GalleryClock::now();
        device.tapAt({button.x + button.w / 2, button.y + button.h / 2});
        std::chrono::duration<double> spent = GalleryClock::now() - start;
        for (int frame = 0; !device.find("#mediaTypePicture"); ++frame) {
            if (frame == 20) return state.SkipWithError("no card shows");
            start = GalleryClock::now();
            device.nextFrame();
            spent += GalleryClock::now() - start;
        }
        state.SetIterationTime(spent.count());
    }
}
BENCHMARK(openMediaGallery)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

// The longest frame.
void flingMediaGallery(benchmark::State& state) {
    OnScreen device({.scale = 3});
    fillGallery(device);
    device.press("#GALLERY");
    const double y = device.find("#STRIP").value().y + 30;
    const double before = device.find("#mediaTypePicture").value().x;
    for (auto _ : state) {
        std::chrono::duration<double> longest{};
        for (const double way : {50, 280}) {
            device.drag({20, y}, {20 + way, y}, 100);
            for (int frame = 0; frame < 300; ++frame) {
                const auto start = GalleryClock::now();
                device.advance(1000. / 60);
                longest = std::max<decltype(longest)>(longest, GalleryClock::now() - start);
            }
        }
        state.SetIterationTime(longest.count());
    }
    if (device.find("#mediaTypePicture").value().x == before) state.SkipWithError("the strip has not moved");
}
BENCHMARK(flingMediaGallery)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

}  // namespace
