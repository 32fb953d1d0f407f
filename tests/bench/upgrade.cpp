/*
 * Measures how long a database takes to reach the current version, by two ways through the same
 * chain of migrations. The seeds begin with an empty file and end with a vacuum. The upgrade
 * begins with an old archer's database, filled by SQL and accompanied by large photographs, and
 * also reports how far the memory rises at its peak.
 */
#include <benchmark/benchmark.h>

#include <QColor>
#include <QImage>

#include "bench/tools/peakMemory.h"
#include "platform/inside/sys/KnownMachine.h"
#include "support/OldArcher.h"

using data::migrationChain;

// Makes a database of the current version: from nothing, as the build does, and from the database of an old
// version.

namespace {

// All is made anew in each pass, and the settings and texts are there before the database is
// opened.
void makeSeed(benchmark::State& state, Edition edition) {
    for (auto _ : state) {
        const PlainRun run({.edition = edition});
        const UtilsTranslation texts("en");
        XLogicDatabase database;
        db().open(db().dbFile, {.create = true});
        migrationChain().buildUpTo();
        db().vacuumDatabase();
    }
}
BENCHMARK_CAPTURE(makeSeed, archer, Edition::Archer)->Iterations(1);
BENCHMARK_CAPTURE(makeSeed, coach, Edition::Coach)->Iterations(1);

// Adds an event for each round of 60 arrows.
std::string storyOf(int shots) {
    // The numbers begin at 6, and the limit sets how many there are: 50,000 shots give 833 events,
    // from 6 to 838. The condition n > 5 keeps outings from being added for lower numbers.
    return R"(
        WITH RECURSIVE up(n) AS (SELECT 6 UNION ALL SELECT n + 1 FROM up LIMIT )" +
           std::to_string(shots / 60) + R"()
        INSERT INTO shooting SELECT n, printf('%08X-0005-4000-8000-000000000000', n), :fita18, :fita18Set, :at18m,
                                    3, 20, 60, @bow, @quiver FROM up;
        INSERT INTO outing SELECT eventUUID, 'Practice', 1383000000 + n, :backyard, :practice, 'PRACTICE', :target,
                                  'TARGET', NULL FROM shooting WHERE n > 5;)";
}

void takePhotographs() {  // with twelve megapixels each
    QImage photograph(4000, 3000, QImage::Format_RGB32);
    for (int y = 0; y < photograph.height(); ++y)
        for (int x = 0; x < photograph.width(); ++x) photograph.setPixel(x, y, qRgb(x, y, x * y));
    for (const char* name : {"group", "animal"})
        photograph.save(
            utilsFile::path({"image" + OldArcher::idOf(name) + ".jpg", Folder::Documents}).c_str());
}

// Upgrades a database of version 1.4. The argument is its number of shots.
void upgrade(benchmark::State& state) {
    OldArcher archer(
        "1.4", storyOf(int(state.range(0))),
        {.machine = std::make_shared<sys::KnownMachine>(PlainMachine().facts, sys::KnownMachine::Kept())});
    archer.shotsTold = std::vector<std::string>();
    takePhotographs();
    // This comes after the photographs, because one alone takes 48 MB while it is painted, which
    // would hide the peak of the upgrade.
    forgetPeakMemory();
    const double before = memoryMb("VmRSS:");
    for (auto _ : state)
        if (const auto outcome = archer.start(); outcome != "open")
            return state.SkipWithError(outcome.c_str());
    state.counters["MB"] = memoryMb("VmHWM:") - before;
    // Only the large photographs are 4,000 wide, so this shows that the upgrade has taken them in.
    if (db().first<int>("SELECT count(*) FROM media WHERE width = 4000") != 3)
        state.SkipWithError("no pictures");
}
// One pass only: a second would find the database already upgraded.
BENCHMARK(upgrade)->Arg(50'000)->Arg(200'000)->Iterations(1)->Repetitions(1)->Unit(benchmark::kSecond);

}  // namespace
