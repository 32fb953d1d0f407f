/*
 * Times a sync of 50,000 shots up and down, and the slowest frame while 1,000 rows are pulled. For
 * the syncs a device records its requests; later they are replayed on a copy of the service as it
 * was before, and as many rows are written with plain SQLite. The sum of both is the counter
 * bareMs. For the pulls a second client fills the service, whose own working time is subtracted
 * from each frame.
 */
#include <benchmark/benchmark.h>

#include <chrono>

#include "app/routes/menu.h"
#include "base/time/Clock.h"
#include "bench/tools/Bare.h"
#include "bench/tools/peakMemory.h"
#include "cloud/sync/UtilsCloudSyncMaster.h"
#include "cloud/sync/UtilsCloudSyncMirror.h"
#include "data/madeUpRows.h"
#include "data/sync/utilsCloudState.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "support/Cloud.h"
#include "support/Scoring.h"

// A device and the stand-in of the cloud service in one process. So neither side of a comparison uses a
// network.

namespace {

using Stopwatch = std::chrono::steady_clock;

double secondsSince(Stopwatch::time_point start) {
    return std::chrono::duration<double>(Stopwatch::now() - start).count();
}

// This gives 500 transactions in writeBare. allShots has to be a multiple of shotsInARequest, or
// the last transaction would not be committed.
constexpr int allShots = 50'000, shotsInARequest = 100;

struct Account : Cloud {
    std::vector<sys::Request> requests;

    test::Server recorded() {
        return [this, serve = server()](const sys::Request& request) {
            requests.push_back(request);
            return serve(request);
        };
    }
};

// Account comes first among the bases: it is built before OnScreen, whose constructor needs
// recorded(), and destroyed after it.
struct ManySyncedShots : Account, OnScreen {
    ManySyncedShots() : OnScreen({.services = allServices}, recorded()) {
        connect(*this);
        const auto end = shooting::newRound("Vegas 300")->endSets().front()->ends().front();
        // This shot is the model for the others: the INSERT joins the numbers with one scored row,
        // and without such a row it would add nothing. The number n becomes the start of the uuid
        // in hexadecimal, so 50,000 gives 0000C350.
        end->shoot("X");
        db().run(R"(WITH RECURSIVE numbers(n) AS (SELECT 1 UNION ALL SELECT n+1 FROM numbers WHERE n<:all)
                    INSERT INTO shot (uuid, ownerUUID, archerUUID, endUUID, shaftUUID, shotInEnd, score,
                        scoreString, angle, distance, date, quiverUUID, bowUUID, equipConfigUUID)
                    SELECT printf('%08X-0000-4000-8000-00000000000E', n), ownerUUID, archerUUID, endUUID,
                        shaftUUID, n, 9, '9', 42.5, 1.25, 1700000000 + n, quiverUUID, bowUUID, equipConfigUUID
                    FROM numbers, (SELECT * FROM shot WHERE score IS NOT NULL LIMIT 1))",
                 {{"all", allShots}});
        db().uncacheAll();
    }

    double synchronise() {
        const auto start = Stopwatch::now();
        bool isDone = false;
        master.startDeviceSync([&] { isDone = true; }, {});
        while (!isDone) nextFrame();
        return secondsSince(start);
    }
    // The time of a client that only sends the same requests.
    double answerAgain(const standIn::Service& before) {
        // Starts from the state before the measured sync, so that the service has the same work to
        // do again. The state is copied before the clock starts.
        Cloud bare;
        bare.service = before;
        const auto serve = bare.server();
        const auto start = Stopwatch::now();
        for (const sys::Request& request : requests) serve(request);
        return secondsSince(start);
    }
    UtilsCloudSyncMaster master;
};

// The time to write the same rows with plain SQLite, in one transaction for each request.
double writeBare(const std::string& sql) {
    // Writes to a copy, so the app's database stays as it is. The caller must prepare the table
    // first: an UPDATE needs the shots there, an INSERT needs them gone.
    const File copy{"bare.db", Folder::Documents};
    db().copyTo(copy);
    Bare bare(copy);
    const auto begin = bare.prepare("BEGIN"), commit = bare.prepare("COMMIT"), write = bare.prepare(sql);
    const auto start = Stopwatch::now();
    for (int shot = 0; shot < allShots; ++shot) {
        if (shot % shotsInARequest == 0) bare.run(begin);
        char uuid[37];
        // The same uuids as in ManySyncedShots, whose numbers start at 1; with others an UPDATE
        // would match no row.
        std::snprintf(uuid, sizeof uuid, "%08X-0000-4000-8000-00000000000E", unsigned(shot + 1));
        // SQLITE_STATIC makes SQLite use the text without a copy, so uuid must stay unchanged
        // until the statement has run.
        sqlite3_bind_text(write, 1, uuid, 36, SQLITE_STATIC);
        bare.run(write);
        if ((shot + 1) % shotsInARequest == 0) bare.run(commit);
    }
    return secondsSince(start);
}

void syncUp(benchmark::State& state) {
    for (auto _ : state) {
        ManySyncedShots device;
        const standIn::Service before = device.service;
        // Drops what the setup sent, so that only the measured requests are replayed.
        device.requests.clear();
        state.SetIterationTime(device.synchronise());
        if (device.service.tables["shot"].size() < allShots) state.SkipWithError("not all shots arrived");
        state.counters["bareMs"] = 1e3 * (device.answerAgain(before) +
                                          writeBare("UPDATE shot SET serverUpdateSeconds=5 WHERE uuid=?"));
    }
}
BENCHMARK(syncUp)->Iterations(1)->Repetitions(1)->UseManualTime()->Unit(benchmark::kMillisecond);

void syncDown(benchmark::State& state) {
    for (auto _ : state) {
        ManySyncedShots device;
        device.synchronise();
        // The first sync has brought the shots to the service; with the local rows gone, the next
        // one has to fetch them.
        db().run("DELETE FROM shot");
        const standIn::Service before = device.service;
        device.requests.clear();
        // Resets the peak after the setup, so that VmHWM, the highest resident size, belongs to
        // the sync. It is read straight afterwards, before the replay can raise it.
        forgetPeakMemory();
        const double memory = memoryMb("VmRSS:");
        state.SetIterationTime(device.synchronise());
        state.counters["MB"] = memoryMb("VmHWM:") - memory;
        if (*db().first<int>("SELECT count(*) FROM shot") < allShots)
            state.SkipWithError("not all shots arrived");
        const double answers = device.answerAgain(before);
        // The pulled shots have the uuids that writeBare is about to insert.
        db().run("DELETE FROM shot");
        state.counters["bareMs"] =
            1e3 *
            (answers +
             writeBare("INSERT INTO shot (uuid, ownerUUID, archerUUID, endUUID, shaftUUID, shotInEnd, score, "
                       "scoreString, angle, distance, date, quiverUUID, bowUUID, equipConfigUUID, "
                       "serverUpdateSeconds) SELECT ?1, uuid, uuid, uuid, uuid, 1, 9, '9', 42.5, 1.25, "
                       "1700000000, uuid, uuid, uuid, 5 FROM event LIMIT 1"));
    }
}
BENCHMARK(syncDown)->Iterations(1)->Repetitions(1)->UseManualTime()->Unit(benchmark::kMillisecond);

struct SlowCloud : Cloud {
    test::Server late() {
        return [this, serve = server()](const sys::Request& request) {
            const auto start = Stopwatch::now();
            test::Answer answer = serve(request);
            answer.afterMs = 17;
            spent += secondsSince(start);
            return answer;
        };
    }
    double spent = 0;  // seconds that the stand-in has spent on its answers
};

// The slowest frame while 1,000 changes of this table are pulled: so long may a touch have to wait. A frame
// is 17 ms of the device's clock with all work in it. Each reply takes a frame.
double slowestFrameOfPull(SlowCloud& cloud, OnScreen& device, const std::string& table, Json row) {
    const std::string me(db().currentUserUUID.text());
    // A second client of the same user, on the device's clock, puts the rows into the service, so
    // that the device has something to pull.
    standIn::Phone tablet(
        cloud.service, [] { return Clock::epoch() * 1000; }, "tablet-QEL", me);
    tablet.logIn("robin");
    tablet.startSync();
    for (int number = 1; number <= 1000; ++number) {
        row["uuid"] = standIn::rowId(number);
        tablet.push(table, madeUpRow(table, row, me));
    }

    bool isDone = false;
    double slowest = 0;
    UtilsCloudSyncMirror mirror;
    mirror.syncMirrorWithCloud({.changes = [&] { isDone = true; }});
    while (!isDone) {
        cloud.spent = 0;
        const auto start = Stopwatch::now();
        device.nextFrame();
        slowest = std::max(slowest, secondsSince(start) - cloud.spent);
    }
    return slowest;
}

struct Pulling : SlowCloud, OnScreen {
    Pulling() : OnScreen({.scale = 3, .services = allServices}, late()) { connect(*this); }
};

void pullWhileScoring(benchmark::State& state) {
    Pulling device;
    const auto mine = shooting::newRound("Vegas 300"), other = shooting::newRound("Vegas 300");
    thumb::openScoring(device, mine);
    const Json shot{{"endUUID", other->endSets().front()->ends().front()->uuid.text()}, {"score", 9}};
    for (auto _ : state) state.SetIterationTime(slowestFrameOfPull(device, device, "shot", shot));
    mine->endSets().front()->ends().front()->shoot("X");
}
BENCHMARK(pullWhileScoring)->Iterations(1)->UseManualTime()->Unit(benchmark::kMillisecond);

void pullMessages(benchmark::State& state) {
    Pulling device;
    nav().go(route::SceneMenu{});
    // Lets the menu come to rest, so that its opening does not count as the slowest frame.
    device.advance(2000);
    const std::string me(db().currentUserUUID.text());
    for (auto _ : state)
        state.SetIterationTime(
            slowestFrameOfPull(device, device, "message", {{"toUUID", me}, {"content", "Nice group!"}}));
}
BENCHMARK(pullMessages)->Iterations(1)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
