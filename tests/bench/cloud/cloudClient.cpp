#include <benchmark/benchmark.h>

#include "base/Loop.h"
#include "cloud/UtilsCloud.h"
#include "data/XLogicDatabase.h"
#include "data/sync/XLogicChangeLog.h"
#include "platform/inside/Stage.h"
#include "support/Cloud.h"
#include "support/Scoring.h"

// A connected device. The stand-in of the cloud service is in the same process.

namespace {

struct FarFromService : Cloud, OnScreen {
    FarFromService()
        : OnScreen({.scale = 3, .services = allServices}, [serve = server()](const sys::Request& request) {
              test::Answer answer = serve(request);
              answer.afterMs = 17;
              return answer;
          }) {
        connect(*this);
    }
};

// From the release of an arrow to the frame with the new totals, while 1,000 older changes are sent one by
// one.
void releaseArrowWhilePushing(benchmark::State& state) {
    FarFromService app;
    thumb::openScoring(app, shooting::newRound("FITA Men Senior"));
    db().run(R"(WITH RECURSIVE numbers(n) AS (SELECT 1 UNION ALL SELECT n+1 FROM numbers WHERE n<1000)
                INSERT INTO changeLog (tablename, recordUUID, action, time_of, precidence, state)
                SELECT 'shot', printf('%08X-0000-4000-8000-00000000000E', n), 'delete', 0, 26, 'PENDING'
                FROM numbers)");
    db().clearCaches();
    int slot = 0;
    for (auto _ : state) {
        state.PauseTiming();
        thumb::carry(app, ++slot, {slot * thumb::ring + 7., 0});
        ui::Stage::get().picture();
        cloudClient().pushChangesToCloud();
        state.ResumeTiming();

        app.up();
        ui::Stage::get().picture();
    }
    const int left = changeLog().getPendingRecordCount();
    if (left < 500 || left > 990) state.SkipWithError("they do not go up one by one");
}
BENCHMARK(releaseArrowWhilePushing)->Iterations(6)->Unit(benchmark::kMillisecond)->UseRealTime();

// Half a minute in which the app only keeps its connection to the service. The counter is the number of
// painted frames.
void idleConnected(benchmark::State& state) {
    Connected<OnScreen> app;
    app.advance(10'000);
    int frames = 0;
    loop().paint = [&frames, paint = loop().paint] {
        ++frames;
        paint();
    };
    for (auto _ : state) app.advance(30'000);
    state.counters["frames"] = frames;
}
BENCHMARK(idleConnected)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
