/*
 * Times the counts and the bars of a report through the report manager, and for each a bare SQLite
 * scan that reads comparable columns. All four benchmarks start from the same prepared database,
 * and the pairs use the same arguments, so that their results can be set side by side.
 */
#include <benchmark/benchmark.h>

#include "bench/tools/Bare.h"
#include "model/installModel.h"
#include "model/targets/XLogicFaceGroup.h"
#include "reports/XLogicReport.h"
#include "reports/XLogicReportMgrLocal.h"
#include "support/DatabaseRun.h"
#include "support/samples/manyShots.h"
#include "support/samples/season.h"

// The answers for one report, compared with one plain scan of the same rows. The argument is their number.

namespace {

using reports::Answer;

// The members are initialised before the body of the constructor runs, so the report exists before
// the shots are repeated.
struct ManyShots {
    explicit ManyShots(benchmark::State& state) {
        installModel();
        const Season season;
        repeatShots(int(state.range(0)));
    }

    // Stays first, because the initialisers below already call db(); being first, it is also
    // destroyed last.
    DatabaseRun run;
    const Uuid archer = db().currentUserUUID;
    const Ptr<XLogicReport> report = XLogicReport::about(
        *XLogicFaceGroup::fetchFaceGroup(databaseConstants::faceGroupFitaUUID), archer, "All");
    XLogicReportMgrLocal manager;
    Scope scope;
};

// The column names become part of the SQL text, since SQLite can bind values but not names.
void scanBare(benchmark::State& state, const std::string& columns) {
    ManyShots shots(state);
    db().close();
    Bare bare;
    const auto scan = bare.prepare("SELECT " + columns + " FROM analysis WHERE faceGroupUUID=?");
    const auto group = databaseConstants::faceGroupFitaUUID.text();
    // SQLITE_STATIC means that SQLite makes no copy, so the text has to live as long as the
    // statement is used.
    sqlite3_bind_text(scan, 1, group.data(), 36, SQLITE_STATIC);
    for (auto _ : state) {
        std::int64_t sum = 0;
        while (sqlite3_step(scan) == SQLITE_ROW)
            for (int column = 0; column < sqlite3_column_count(scan); ++column)
                switch (sqlite3_column_type(scan, column)) {
                    case SQLITE_TEXT:
                        // Reads the last of the 36 characters of a UUID, so that the value is
                        // really fetched. Any text column passed in must be at least that long.
                        sum += sqlite3_column_text(scan, column)[35];
                        break;
                    case SQLITE_FLOAT:
                        sum += std::int64_t(sqlite3_column_double(scan, column));
                        break;
                    default:
                        // Takes whole numbers, and also NULL, which SQLite converts to 0.
                        sum += sqlite3_column_int64(scan, column);
                }
        // Back to the first row for the next iteration; the bound group survives a reset.
        sqlite3_reset(scan);
        benchmark::DoNotOptimize(sum);
    }
}

void reportCounts(benchmark::State& state) {
    ManyShots shots(state);
    for (auto _ : state) {
        bool isCounted = false;
        const auto take = [&](const reports::ReportCounts& counts, const auto&) {
            benchmark::DoNotOptimize(counts);
            isCounted = true;
        };
        // The answer may come later, so the loop below turns until the callback has set the flag.
        // Until then the flag and the callback must stay alive.
        shots.manager.updateReportCounts(shots.archer, *shots.report, {shots.scope, {.ok = take}});
        while (!isCounted) shots.run.advance(0);  // some thousands at a time
    }
}
void reportCountsBare(benchmark::State& state) {
    scanBare(state,
             "date, eventType, arrowNumber, angle, roundTypeUUID, faceUUID, scoringStyleUUID, distanceUUID, "
             "equipConfigUUID");
}
BENCHMARK(reportCounts)->Arg(10'000)->Arg(100'000)->Unit(benchmark::kMillisecond);
BENCHMARK(reportCountsBare)->Arg(10'000)->Arg(100'000)->Unit(benchmark::kMillisecond);

void reportBars(benchmark::State& state) {  // two series of at most 20,000 shots each
    ManyShots shots(state);
    // Chosen once, outside the timing.
    shots.report->selectComparison(XLogicReport::Comparison::PRACTICE_VS_COMPETITION);
    for (auto _ : state) {
        const auto take = [](const Ptr<const reports::ReportDigest>& came) {
            benchmark::DoNotOptimize(came);
        };
        shots.manager.fetchReportDigest(shots.archer, *shots.report, {shots.scope, {.ok = take}});
    }
}
void reportBarsBare(benchmark::State& state) {
    scanBare(state,
             "date, eventType, score, scoringStyleUUID, roundTypeUUID, distanceUUID, scoringSpot, "
             "arrowNumber, endOfSet");
}
BENCHMARK(reportBars)->Arg(10'000)->Arg(100'000)->Unit(benchmark::kMillisecond);
BENCHMARK(reportBarsBare)->Arg(10'000)->Arg(100'000)->Unit(benchmark::kMillisecond);

}  // namespace
