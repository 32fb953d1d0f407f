#include <benchmark/benchmark.h>

#include "bench/tools/frames.h"
#include "support/OnScreen.h"
#include "support/samples/storedMedia.h"

// A gallery of 2,000 pictures at 3 pixels per unit, with the newest one selected.

namespace {

void fillGallery(OnScreen& device) {
    const auto photo = storedMedia(1296, 976);
    Transaction transaction;
    for (int i = 1; i < 2000; ++i) storeAgain(*photo);
    transaction.commit();
    goHome();
    device.settle();
    device.press({"#GALLERY", "#GALLERY"});
    device.restart();
}

// From the tap to the frame that shows the first card.
void openMediaGallery(benchmark::State& state) {
    OnScreen device({.scale = 3});
    fillGallery(device);
    for (auto _ : state) state.SetIterationTime(secondsUntil(device, "#GALLERY", "#mediaTypePicture"));
}
BENCHMARK(openMediaGallery)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

// The longest frame.
void flingMediaGallery(benchmark::State& state) {
    OnScreen device({.scale = 3});
    fillGallery(device);
    device.press("#GALLERY");
    const double y = device.find("#STRIP").value().y + 30;
    const double before = device.find("#mediaTypePicture").value().x;
    for (auto _ : state) state.SetIterationTime(longestFrameOfFlings(device, {20, y}, {{50, 0}, {280, 0}}));
    if (device.find("#mediaTypePicture").value().x == before) state.SkipWithError("the strip has not moved");
}
BENCHMARK(flingMediaGallery)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

}  // namespace
