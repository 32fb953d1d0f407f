/*
 * Times the scoring of single points on three kinds of face, and the frames of a drag with the
 * magnified face. Both take their points from swing, so each run follows the same path. The drag
 * also compares the heap before the face is made, with it and after its removal.
 */
#include <benchmark/benchmark.h>
#include <malloc.h>

#include <cmath>
#include <ctime>

#include "FaceLogic/art/facePictures.h"
#include "FaceLogic/view/XDisplayFace.h"
#include "data/constants/databaseConstants.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicScoringStyle.h"
#include "platform/inside/Application.h"
#include "platform/inside/Stage.h"
#include "support/PlainRun.h"

using faces::FaceGeometry;
using faces::ShotContext;
using platform::Application;

namespace {

Ptr<XLogicScoringStyle> tenRingStyle() {
    const auto style = std::make_shared<XLogicScoringStyle>();
    style->uuid = databaseConstants::scoreStyleZeroToTenXUUID;
    return style;
}

// Both values stay within 145, half of the face's 290 units. The path also leaves the circle of
// that radius: step 26 gives about (141, 140), so misses are scored too.
ui::Point swing(int step) {  // all over the face, about ten units each time
    return {145 * std::sin(step * .07), 145 * std::sin(step * .05)};
}

double megabytesInUse() {
    const struct mallinfo2 heap = mallinfo2();
    // hblkhd counts the large blocks that glibc maps separately; uordblks alone would miss them.
    return double(heap.uordblks + heap.hblkhd) / 1e6;
}

void scorePoint(benchmark::State& state, std::string_view type) {
    const auto face = FaceGeometry::of({type, 40, 290});
    const ShotContext context{.275, false, tenRingStyle()};
    std::vector<ui::Point> points;
    for (int i = 0; i < 1024; ++i) points.push_back(swing(i));
    std::size_t next = 0;
    for (auto _ : state) benchmark::DoNotOptimize(face->score(points[next++ % points.size()], context));
}
BENCHMARK_CAPTURE(scorePoint, rings, "Fita Full");
BENCHMARK_CAPTURE(scorePoint, spots, "Fita Vegas 3-Spot");
BENCHMARK_CAPTURE(scorePoint, zones, "3D ASA 14");

// The frames of a drag at 3 pixels per unit, from the first with the magnified face. The argument is its
// opacity in percent. The counters are the slowest frame, and the memory that the face takes and leaves
// behind.
void dragOverFace(benchmark::State& state) {
    Application::withoutDisplay();
    PlainRun run;
    ui::Stage stage({320, 480}, 3);
    facePictures::install();
    ui::Group& scene = stage.layer(ui::Layer::Scene);
    scene.add(ui::box({.at = {0, 0, ui::TopLeft}, .size = {320, 480}}));
    // Painted before the first reading of the heap, so that what the empty stage takes is not put
    // down to the face.
    stage.picture();
    const double before = megabytesInUse();

    XLogicFace record;
    record.type = "Fita Full";
    record.cmDiameter = 40;
    auto face = scene.add(displayFaceFactory(record, {290, tenRingStyle()}));
    face->moveTo(160, 200);
    face->setZoomFaceAlpha(double(state.range(0)) / 100);
    for (int i = 0; i < 6; ++i) {
        PlottedShot shot;
        // Assigns only the Hit part of the shot. The diameter is set separately and is twice the
        // .275 used for scoring.
        static_cast<Hit&>(shot) = face->scoreArrowOnFace(swing(i), .275, false).hit();
        shot.shaftDiameter = .55;
        face->placeArrowOnZoom(shot, appColors::normalShotStyle);
    }
    // Paints the face before the loop, so that its first picture is not among the timed frames.
    stage.picture();
    run.advance(0);

    int step = 0;
    std::clock_t slowest = 0;  // processor time, so that other programs do not count
    for (auto _ : state) {
        const std::clock_t start = std::clock();
        face->showZoom(true);
        face->positionZoomFace(swing(++step));
        benchmark::DoNotOptimize(face->scoreArrowOnFace(swing(step), .275, false));
        benchmark::DoNotOptimize(stage.picture());
        slowest = std::max(slowest, std::clock() - start);
    }
    state.counters["slowestMs"] = 1e3 * double(slowest) / CLOCKS_PER_SEC;
    state.counters["takenMb"] = megabytesInUse() - before;
    // Also empties face, so that this pointer does not keep the object alive. The frame and the
    // picture that follow give the stage a chance to let go before the heap is read again.
    std::exchange(face, {})->remove();
    run.advance(0);
    stage.picture();
    state.counters["leftMb"] = megabytesInUse() - before;
}
BENCHMARK(dragOverFace)->Arg(100)->Arg(50)->Iterations(120)->Unit(benchmark::kMillisecond);

}  // namespace
