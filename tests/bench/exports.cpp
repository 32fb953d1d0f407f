/*
 * Times one event as an HTML page in memory, a CSV file and a JPEG file; each pass writes over the
 * files of the last.
 */
#include <benchmark/benchmark.h>

#include "model/people/XLogicUser.h"
#include "reports/exports/XLogicCSV.h"
#include "reports/exports/XLogicToHTML.h"
#include "support/OnScreen.h"
#include "support/samples/placedShots.h"

namespace {

// An event of 1,008 arrows as page, spreadsheet and picture.
void exportEvent(benchmark::State& state) {
    const OnScreen device({.scale = 3});
    const auto event = shooting::newEvent();
    // Seven rounds of 24 ends with six arrows each: 7 x 24 x 6 = 1,008.
    for (int round = 0; round < 7; ++round)
        shooting::placeEnds(*shooting::newRound("FITA Men Senior", {}, event), 24);
    const auto archer = fetchCurrentUser();
    const File picture{"event.jpg", Folder::Temporary}, csv{"event.csv", Folder::Temporary};
    for (auto _ : state) {
        // Nothing else uses the page, so this keeps the compiler from dropping the work.
        benchmark::DoNotOptimize(XLogicToHTML::pageOf(XLogicToHTML::eventToTable(archer, *event)));
        if (!XLogicCSV::eventToCSV(*event, csv, 12) ||
            !XLogicToHTML::captureEventAsFaceAndArrows(*event, 300, picture))
            state.SkipWithError("something was not written");
    }
}
BENCHMARK(exportEvent)->Unit(benchmark::kMillisecond);

}  // namespace
