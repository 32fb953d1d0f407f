#include <benchmark/benchmark.h>

#include "FaceLogic/art/facePictures.h"
#include "FaceLogic/plots/XDisplayAnalysisFacePlot.h"
#include "data/constants/databaseConstants.h"
#include "platform/inside/Application.h"
#include "platform/inside/Stage.h"
#include "support/DatabaseRun.h"
#include "support/Volley.h"

using faces::FaceGeometry;
using faces::findShotGroups;
using platform::Application;

namespace {

std::vector<PlottedShot> season(double scatter) {
    return Volley{.face = databaseConstants::faceFita40_UUID, .count = 1000, .scatter = scatter}.shots();
}

// The worst case: no shot has enough neighbours, so each is compared with all others.
void findGroups(benchmark::State& state) {
    const DatabaseRun run;
    const auto shots = season(3);
    const auto face = FaceGeometry::of({"Fita Full", 40});
    for (auto _ : state) benchmark::DoNotOptimize(findShotGroups(shots, *face, {.45, 1.5}));
}
BENCHMARK(findGroups)->Unit(benchmark::kMillisecond);

// From the list of shots to the picture at 3 pixels per unit, with groups, texts and sliders.
void firstPlotFrame(benchmark::State& state) {
    Application::withoutDisplay();
    const DatabaseRun run;
    const XDisplayAnalysisFacePlot::Options options{
        .shotData1 = season(1.5), .pixelDiameter = 300, .isZoomable = true, .doClusterAnalysis = true};
    for (auto _ : state) {
        facePictures::install();  // again, so that no picture is ready
        ui::Stage stage({320, 480}, 3);
        stage.layer(ui::Layer::Scene)
            .add(std::make_shared<XDisplayAnalysisFacePlot>(options))
            ->moveTo(160, 10);
        benchmark::DoNotOptimize(stage.picture());
    }
}
BENCHMARK(firstPlotFrame)->Unit(benchmark::kMillisecond);

}  // namespace
