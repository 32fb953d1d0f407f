/*
 * Measures three jobs on the app's database, once through the model and once as prepared
 * statements on a Bare connection, and also the heap that one loaded event takes. Apart from the
 * memory measurement, a benchmark creates its DatabaseRun, lets the model prepare events or
 * arrows, and only then enters the timed loop. The bare variants close the app's connection
 * between that preparation and opening Bare, and take identifiers from objects that are still in
 * memory. Scoring and building use up one prepared object per iteration, so their iteration counts
 * are fixed to the number prepared.
 */
#include <benchmark/benchmark.h>
#include <malloc.h>

#include "bench/tools/LoggedWrite.h"
#include "data/constants/databaseConstants.h"
#include "data/sql/Transaction.h"
#include "data/sync/XLogicChangeLog.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/events/utilsEvent.h"
#include "model/scoring/shots/XLogicShot.h"
#include "support/DatabaseRun.h"
#include "support/shooting.h"

// Scoring, building and loading rounds, compared with the least SQL that does the same work in plain SQLite.

namespace {

constexpr char fullRound[] = "FITA Men Senior";  // 144 arrows in four sets
constexpr int roundsToShoot = 10;

// The totals after one more arrow with a 9, as relative updates: a row with score 18 and 2 shots
// goes to 27 and 3. The only placeholder is the row's uuid, which LoggedWrite also uses for the
// log entry.
LoggedWrite totalsOf(Bare& bare, const std::string& table) {
    return {bare, table,
            "UPDATE " + table +
                " SET score=score+9, maxScore=1440, shotsTaken=shotsTaken+1, maxShots=144, "
                "hitCount=hitCount+1, xCount=0 WHERE uuid=?"};
}

// Scoring

std::vector<Ptr<XLogicShot>> unshotArrows() {
    // Switched on before the rounds are made, so that the model's side has change log entries to
    // write, as LoggedWrite does on the bare side.
    changeLog().enableStoreToLog();
    std::vector<Ptr<XLogicShot>> shots;
    for (int i = 0; i < roundsToShoot; ++i)
        for (const auto& set : shooting::newRound(fullRound)->endSets())
            for (const auto& end : set->ends()) {
                // Begun here, outside the timed loop, so that the measured time holds only the
                // placing of arrows.
                end->beginScoring();
                std::ranges::copy(end->shots(), std::back_inserter(shots));
            }
    return shots;
}

// Each iteration places the next arrow of the list, and none is placed twice.
void scoreArrow(benchmark::State& state) {
    const DatabaseRun run;
    const auto shots = unshotArrows();
    auto shot = shots.begin();
    for (auto _ : state) (*shot++)->place({.score = 9, .scoreString = "9", .distance = 1.25, .angle = 42.5});
}
// 10 rounds of 144 arrows give 1440 iterations. The iterator has no check for the end of the list,
// so this count must not exceed the number of arrows that unshotArrows returns.
BENCHMARK(scoreArrow)->Iterations(roundsToShoot * 144);

void scoreArrowBare(benchmark::State& state) {
    const DatabaseRun run;
    const auto shots = unshotArrows();
    // Bare needs the app's own connection closed. The shots were fetched before this and stay
    // alive through their pointers.
    db().close();
    Bare bare;
    const auto begin = bare.prepare("BEGIN"), commit = bare.prepare("COMMIT");
    // The values are those that scoreArrow passes to place: score 9, distance 1.25 and angle 42.5.
    // Only the row identifiers are bound, so binding costs little.
    const LoggedWrite writeShot(
        bare, "shot",
        "UPDATE shot SET score=9, scoreString='9', distance=1.25, angle=42.5, date=1700000000 WHERE uuid=?"),
        writeEnd(bare, "end", R"(UPDATE "end" SET firstPlacementTime=1700000000 WHERE uuid=?)"),
        writeSet = totalsOf(bare, "endSet"), writeRound = totalsOf(bare, "round"),
        writeEvent = totalsOf(bare, "event");
    // The owner's identifier, ?5, fills seven columns, which gives the row identifiers of full
    // length without more lookups. This insert is run directly and not as a LoggedWrite, so it
    // makes no change log entry.
    const auto analyse = bare.prepare(R"(
        INSERT INTO analysis (
            uuid, setUUID, roundUUID, eventUUID, ownerUUID, archerUUID, shaftUUID, distanceUUID, faceUUID,
            faceGroupUUID, roundTypeUUID, scoringStyleUUID, locationUUID, bowUUID, quiverUUID, eventType, score,
            scoreString, distance, angle, date, shaftDiameter, endOfSet, faceCmDiameter, faceGroupScaleFactor)
        VALUES (?1, ?2, ?3, ?4, ?5, ?5, ?5, ?6, ?7, ?5, ?5, ?5, ?5, 'deprecated', 'deprecated', 'PRACTICE', 9, '9',
                1.25, 42.5, 1700000000, 0.7, 1, 122, 1))");
    auto next = shots.begin();
    for (auto _ : state) {
        const XLogicShot& shot = **next++;
        const auto set = shot.setEnd()->set();
        const Uuid event = set->round()->eventUUID;
        // One transaction per arrow, so each iteration also pays for a commit. The shot, set,
        // round and event rows are written every time.
        bare.run(begin);
        writeShot({shot.uuid});
        writeSet({set->uuid});
        writeRound({set->roundUUID});
        writeEvent({event});
        // The end stores the time of its first arrow only, so in an end of six arrows one
        // iteration writes this row and five skip it.
        if (shot.shotInEnd == 1) writeEnd({shot.endUUID});
        // The order must follow ?1 to ?7: shot, set, round, event, owner, distance, face. The set
        // must have a distance and a face, because both are dereferenced.
        bindIds(analyse, {shot.uuid, set->uuid, set->roundUUID, event, shot.ownerUUID, *set->distanceUUID,
                          *set->faceUUID});
        bare.run(analyse);
        bare.run(commit);
    }
}
BENCHMARK(scoreArrowBare)->Iterations(roundsToShoot * 144);

// Building rounds with this number of sets and ends, each in an event of its own

constexpr int roundsToBuild = 20;
// Shared by both building benchmarks, so that they run the same plans. The iteration count equals
// the number of events from emptyEvents, one for each round. The plans come to 4 x 18 = 72, 20 x
// 80 = 1600 and 1 x 960 = 960 ends per round.
void eachPlan(benchmark::internal::Benchmark* building) {
    building->ArgNames({"sets", "ends"})->Iterations(roundsToBuild);
    building->Args({4, 18});
    building->Args({20, 80});  // the largest that an archer can make
    building->Args({1, 960});  // as many ends as one set of the largest round has arrows
}

std::vector<Ptr<XLogicEvent>> emptyEvents() {
    changeLog().enableStoreToLog();
    std::vector<Ptr<XLogicEvent>> events(roundsToBuild);
    std::ranges::generate(events, [] { return shooting::newEvent(); });
    return events;
}

// Makes and saves a round type whose sets all have the same face and distance, so that only their
// number differs between plans.
Ptr<XLogicRoundType> ownRoundType(int sets) {
    using namespace databaseConstants;
    const auto type = create<XLogicRoundType>();
    type->name = "Own";
    type->roundCategoryUUID = roundCategoryCustomTarget;
    type->faceGroupUUID = faceGroupFitaUUID;
    for (int i = 0; i < sets; ++i) {
        const auto set = std::make_shared<XLogicRoundSet>();
        set->faceUUID = faceFita40_UUID;
        set->distanceUUID = distance18M_UUID;
        type->assertNewRoundSet(set);
    }
    type->saveAsNewRoundType();
    return type;
}

void buildRound(benchmark::State& state) {
    const DatabaseRun run;
    const auto events = emptyEvents();
    const auto type = ownRoundType(int(state.range(0)));
    const int ends = int(state.range(1));
    RoundOptions options;
    // The options are keyed by the uuid of the round set, so the type must have its sets before
    // this loop. With 20 sets the map gets 20 entries, each asking for the same number of ends
    // with one arrow.
    for (const auto& set : type->roundSets)
        options.endSetOptions[set->uuid] = {.shotsPerEnd = 1, .endsInSet = ends};
    auto event = events.begin();
    for (auto _ : state) utilsEvent::populateRoundTypeSets(**event++, type, options);
    // Checked after the timing, on the first event only: the plan with 4 sets of 18 ends must give
    // 72.
    if (events[0]->rounds()[0]->fetchEndCount() != std::ssize(type->roundSets) * ends)
        state.SkipWithError("some ends are missing");
}
BENCHMARK(buildRound)->Apply(eachPlan);

void buildRoundBare(benchmark::State& state) {
    const DatabaseRun run;
    const auto events = emptyEvents();
    // Read while the app's database is still open.
    const Uuid owner = db().currentUserUUID;
    db().close();
    Bare bare;
    const auto begin = bare.prepare("BEGIN"), commit = bare.prepare("COMMIT");
    // The owner's identifier, ?3, also fills the columns that refer to a round type, a face and
    // the like. The 18 and 2 in the set are plain column values: the number of ends written comes
    // from the benchmark's second argument. In each statement the row's own uuid is the first
    // parameter, as LoggedWrite expects.
    const LoggedWrite
        writeEvent = totalsOf(bare, "event"),
        addRound(
            bare, "round",
            "INSERT INTO round (uuid, eventUUID, ownerUUID, roundTypeUUID, faceGroupUUID, scoringStyleUUID, "
            "minDate, maxDate) VALUES (?1, ?2, ?3, ?3, ?3, ?3, 1700000000, 1700000000)"),
        addSet(bare, "endSet",
               "INSERT INTO endSet (uuid, roundUUID, ownerUUID, roundSetUUID, distanceUUID, faceUUID, name, "
               "entryType, "
               "setInRound, endsInSet, shotsPerEnd, date) "
               "VALUES (?1, ?2, ?3, ?3, ?3, ?3, 'End-Set #1', 'TARGET', 1, 18, 2, 1700000000)"),
        addEnd(
            bare, "end",
            R"(INSERT INTO "end" (uuid, setUUID, ownerUUID, timerState, startTime, deltaSeconds, endOfSet, isComplete)
                  VALUES (?, ?, ?, 'NA', 1700000000, 0, 1, 0))");
    auto next = events.begin();
    for (auto _ : state) {
        const Uuid event = (*next++)->uuid, round = utilsUUID::getUUID();
        // The whole round is one transaction. For 4 sets of 18 ends it holds 1 round, 4 sets, 72
        // ends and 1 event, which is 78 logged writes.
        bare.run(begin);
        addRound({round, event, owner});
        for (int i = 0; i < state.range(0); ++i) {
            const Uuid set = utilsUUID::getUUID();
            addSet({set, round, owner});
            // A new uuid has no pending log entry yet, so each of these calls runs all three
            // statements of LoggedWrite.
            for (int end = 0; end < state.range(1); ++end) addEnd({utilsUUID::getUUID(), set, owner});
        }
        writeEvent({event});
        bare.run(commit);
    }
}
BENCHMARK(buildRoundBare)->Apply(eachPlan);

// Loading one of several events, whose round type is already in memory

Uuid shotEvent() {
    // Puts the placing of all 1440 arrows into one commit, which keeps the preparation short.
    Transaction transaction;
    const auto shots = unshotArrows();
    for (const auto& shot : shots)
        shot->place({.score = 9, .scoreString = "9", .distance = 1.25, .angle = 42.5});
    transaction.commit();
    // The event of the last round. The other rounds stay in the database, so a load has to pick
    // its rows out of more than it returns.
    return shots.back()->setEnd()->set()->round()->eventUUID;
}

void loadEvent(benchmark::State& state) {
    const DatabaseRun run;
    const Uuid event = shotEvent();
    for (auto _ : state) {
        // Without this the event could come from the cache, and the loop would not measure a load.
        db().uncache("event", event);
        benchmark::DoNotOptimize(XLogicEvent::fetchEvent(event));
    }
}
BENCHMARK(loadEvent);

void loadEventBare(benchmark::State& state) {
    const DatabaseRun run;
    const Uuid event = shotEvent();
    db().close();
    Bare bare;
    // Each string extends the one before it, from the round down to the shot: shots joins end,
    // then endSet, then round, and ends in the condition on eventUUID. All the queries therefore
    // need just one parameter, the event.
    const std::string sets = " JOIN round ON round.uuid=roundUUID WHERE eventUUID=?",
                      ends = " JOIN endSet ON endSet.uuid=setUUID" + sets,
                      shots = R"( JOIN "end" ON "end".uuid=endUUID)" + ends;
    const auto queries = {
        bare.prepare("SELECT * FROM event WHERE uuid=?"),
        bare.prepare("SELECT * FROM round WHERE eventUUID=?"),
        bare.prepare("SELECT endSet.* FROM endSet" + sets),
        bare.prepare(R"(SELECT "end".* FROM "end")" + ends),
        bare.prepare(
            "SELECT shot.uuid, shot.ownerUUID, shot.serverUpdateSeconds, endUUID, archerUUID, shotInEnd, "
            "roundArrowUUID, shot.score, scoreString, distance, angle, scoringSpot, clusterShotNumber, "
            "shot.date, shaftUUID, arrowUUID, equipConfigUUID FROM shot" +
            shots),
        bare.prepare("SELECT shotMetric.* FROM shotMetric JOIN shot ON shot.uuid=shotUUID" + shots)};
    for (auto _ : state)
        for (sqlite3_stmt* query : queries) {
            bindIds(query, {event});
            // Reads every column of every row, because SQLite converts a value only when it is
            // asked for. Text is read as text, and anything else as a double, where a null gives
            // 0.
            while (sqlite3_step(query) == SQLITE_ROW)
                for (int column = 0; column < sqlite3_column_count(query); ++column)
                    if (sqlite3_column_type(query, column) == SQLITE_TEXT)
                        benchmark::DoNotOptimize(sqlite3_column_text(query, column));
                    else
                        benchmark::DoNotOptimize(sqlite3_column_double(query, column));
            // Makes the statement ready to be bound and run again in the next iteration.
            sqlite3_reset(query);
        }
}
BENCHMARK(loadEventBare);

void eventMemory(benchmark::State& state) {
    for (auto _ : state) {
        const DatabaseRun run;
        const Uuid event = shotEvent();
        db().uncache("event", event);
        // Loaded once and dropped again before the first reading, so that memory which the first
        // load allocates for good is not counted as part of the event.
        XLogicEvent::fetchEvent(event);  // prepares the statements
        db().uncache("event", event);
        const std::size_t before = mallinfo2().uordblks;
        const auto loaded = XLogicEvent::fetchEvent(event);
        // Taken while loaded still holds the event. The difference is in bytes, so 3145728 more
        // bytes in use show as 3 MB.
        state.counters["MB"] = double(mallinfo2().uordblks - before) / (1 << 20);
    }
}
BENCHMARK(eventMemory)->Iterations(1);

}  // namespace
