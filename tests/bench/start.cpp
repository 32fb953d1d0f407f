#include <benchmark/benchmark.h>

#include "data/XLogicDatabase.h"
#include "platform/inside/Stage.h"
#include "support/OnScreen.h"
#include "support/TemporaryFolder.h"

// From making the app to the first frame of a menu that takes touches, at 3 pixels a unit. The archer has
// 2,000 events of 72 arrows. What a process takes to get its window stands in a row of its own.

namespace {

void fillWithEvents(const StartOptions& options) {
    const OnScreen app(options);
    db().run(R"(WITH n(i) AS (SELECT 1 UNION ALL SELECT i+1 FROM n WHERE i<2000)
                INSERT INTO event (uuid, ownerUUID, archerUUID, locationUUID, eventType, categoryType, date)
                SELECT hex(randomblob(18)), :me, :me, :me, 'PRACTICE', 'TARGET', 1600000000 + i*86400 FROM n)",
             {{"me", db().currentUserUUID}});
    db().run(R"(WITH n(i) AS (SELECT 1 UNION ALL SELECT i+1 FROM n WHERE i<72)
                INSERT INTO shot (uuid, ownerUUID, archerUUID, endUUID, shaftUUID, shotInEnd, score, scoreString,
                                  angle, distance, date)
                SELECT hex(randomblob(18)), ownerUUID, archerUUID, uuid, uuid, i, 9, '9', 42.5, 1.25, date
                FROM event, n)");
}

void startToMenu(benchmark::State& state) {
    const TemporaryFolder folder;
    const StartOptions options{.folder = folder.path, .scale = 3};
    fillWithEvents(options);
    for (auto _ : state) {
        std::optional<test::Device> device(std::in_place, options);
        device->start();
        ui::Stage::get().picture();

        state.PauseTiming();
        if (device->find("#SPLASH") || !device->find("144,000")) state.SkipWithError("the menu is not there");
        device.reset();
        state.ResumeTiming();
    }
}
BENCHMARK(startToMenu)->Iterations(3)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
