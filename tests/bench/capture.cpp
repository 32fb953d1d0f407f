/*
 * Measures the time and the extra memory of taking a picture of 12 megapixels from the gallery
 * into the journal. The photo is made and saved beforehand, and the run counts as failed if no
 * valid record was stored.
 */
#include <benchmark/benchmark.h>

#include <QImage>

#include "bench/tools/peakMemory.h"
#include "journal/pictures/utilsMedia.h"
#include "support/OnScreen.h"
#include "support/TemporaryFolder.h"

namespace {

void saveTwelveMegapixels(const std::string& path) {
    QImage photograph(4000, 3000, QImage::Format_RGB32);
    for (int y = 0; y < photograph.height(); ++y)
        for (int x = 0; x < photograph.width(); ++x) photograph.setPixel(x, y, qRgb(x, y, x * y));
    photograph.save(path.c_str(), "JPG", 90);
}

// From picking a photo to the saved record with its watermark and icon.
void capturePhoto(benchmark::State& state) {
    const TemporaryFolder album;
    const std::string path = album.path / "photo.jpg";
    saveTwelveMegapixels(path);
    OnScreen device({.scale = 3});
    Scope owner;
    Ptr<XLogicMedia> stored;
    device.photo(path);
    // The 48 MB of pixels from making the photo are already released. The peak must be reset
    // before the capture, or VmHWM would still include them.
    forgetPeakMemory();
    const double before = memoryMb("VmRSS:");
    for (auto _ : state) {
        utilsMedia::newPictureFromGallery(owner,
                                          {.successCallback = [&](const auto& media) { stored = media; },
                                           .imageChromeFunction = utilsMedia::photoOverlayQELWatermark});
        device.advance(50);
    }
    state.counters["MB"] = memoryMb("VmHWM:") - before;
    if (!stored || !stored->isValid()) state.SkipWithError("no picture was stored");
}
BENCHMARK(capturePhoto)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
