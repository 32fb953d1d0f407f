/*
 * Measures how long four actions take until their result is on the screen: opening the browser,
 * starting a round, opening the event settings and starting from a favourite. Each benchmark
 * builds a device, fills the database, goes to its first screen and lets the clock run before the
 * measured step. fillDatabase shoots one real round and multiplies the rows with SQL. The time is
 * the one that secondsUntil returns, so the preparation does not count.
 */
#include <benchmark/benchmark.h>

#include "app/routes/events.h"
#include "app/routes/menu.h"
#include "bench/tools/frames.h"
#include "data/settings/sharedSettings.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/events/XLogicFavorite.h"
#include "rounds/cards/BrowserState.h"
#include "support/OnScreen.h"
#include "support/shooting.h"

// The event browser with 2,000 events, at 3 pixels per unit. The newest event was open before.

namespace {

// Copies the table's first row with `changes`, for which `n` is the number of the copy.
void multiply(const std::string& table, int copies, const std::string& changes) {
    db().run(
        "CREATE TEMP TABLE copies AS WITH RECURSIVE numbers(n) AS (SELECT 1 UNION ALL SELECT n+1 FROM "
        "numbers WHERE n<" +
        std::to_string(copies) + ") SELECT * FROM (SELECT * FROM " + table + " LIMIT 1), numbers");
    // Here n is still a column, so the changes can use it; it has to go before the rows fit the
    // table again. The first copy gets a uuid that begins with 00000001.
    db().run("UPDATE copies SET uuid=printf('%08x-0000-0000-0000-000000000000', n), " + changes);
    db().run("ALTER TABLE copies DROP COLUMN n");
    db().run("INSERT INTO " + table + " SELECT * FROM copies");
    db().run("DROP TABLE copies");
}

void fillDatabase() {
    const auto round = shooting::newRound("FITA 720");
    Transaction transaction;
    // 24 ends of 10 + 9 + 8 = 27 make the 648 that openBrowser waits for.
    for (int end = 0; end < 24; ++end) shooting::shoot(*round, "X 9 8");
    const Uuid me = db().currentUserUUID;
    // This row and the message below serve as patterns, since multiply needs a row to copy.
    db().run("INSERT INTO logEntry (uuid, ownerUUID, logEntryType, date) VALUES (:me, :me, 'EVENT', 0)",
             {{"me", me}});
    db().run(
        "INSERT INTO message (uuid, ownerUUID, fromUUID, toUUID, content) VALUES (:me, :me, :me, :me, '')",
        {{"me", me}});
    // Runs through 1 to 1999, the numbers of the copied events, so each copy points to an event
    // that exists.
    const std::string other = "printf('%08x-0000-0000-0000-000000000000', n % 1999 + 1)";
    // Each copy is a day older than the one before, so the real event stays the newest. With rowid
    // set to NULL, SQLite numbers the copy itself.
    multiply("event", 1999, "rowid=NULL, date=date-n*86400");
    multiply("round", 4999, "rowid=NULL, eventUUID=" + other + ", matchUUID=" + other);
    multiply("logEntry", 2999, "recordUUID=" + other);
    multiply("message", 1999, "toUUID=" + other);
    transaction.commit();
    BrowserState(me).select(BrowserLevel::Top, {round->eventUUID, true});
}

void openBrowser(benchmark::State& state) {
    OnScreen device({.scale = 3});
    fillDatabase();
    nav().go(route::SceneMenu{});
    device.advance(2000);
    // Otherwise rows kept in memory since fillDatabase could spare the reads that are to be
    // measured.
    db().uncacheAll();
    for (auto _ : state) state.SetIterationTime(secondsUntil(device, "#SHOOT", "Score: 648 / 720"));
}
// One iteration, as the step leaves the screen from which it starts.
BENCHMARK(openBrowser)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

void startRound(benchmark::State& state) {
    OnScreen device({.scale = 3});
    fillDatabase();
    nav().go(route::SceneBrowserEvent{.archer = db().currentUserUUID});
    for (const char* control : {"#NEW_EVENT", "#NEW_TARGET", "#CLONE", "FITA 720", "OK"}) {
        device.advance(1000);
        device.tap(control);
    }
    device.advance(1000);
    for (auto _ : state) state.SetIterationTime(secondsUntil(device, "#SUBMIT", "0 of 72 shots"));
}
BENCHMARK(startRound)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

void openEventConfig(benchmark::State& state) {
    OnScreen device({.scale = 3});
    fillDatabase();
    nav().go(route::SceneBrowserEvent{.archer = db().currentUserUUID});
    device.settle();
    device.press({"Event #1", "#TRAY"});
    for (auto _ : state) state.SetIterationTime(secondsUntil(device, "#CONFIGURE", "Event settings"));
}
BENCHMARK(openEventConfig)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

// From choosing the favourite round to the scoring screen with its arrows.
void startFavorite(benchmark::State& state) {
    OnScreen device({.scale = 3});
    fillDatabase();
    XLogicFavorite::createFavorite(nav().showing(),
                                   *XLogicRound::fetchRound(*sharedSettings::lastSelectedRoundUUID.get()),
                                   db().currentUserUUID);
    nav().go(route::SceneMenu{});
    for (const char* control : {"#FAVORITE_PLUS", "FITA 720"}) {
        device.advance(1000);
        device.tap(control);
    }
    device.advance(1000);
    for (auto _ : state) state.SetIterationTime(secondsUntil(device, "#SUBMIT", "#arrow6"));
}
BENCHMARK(startFavorite)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

}  // namespace
