#include <benchmark/benchmark.h>

#include <climits>

#include "bench/tools/Past.h"
#include "bench/tools/frames.h"
#include "reports/XLogicReport.h"
#include "support/Scoring.h"
#include "support/startSetUp.h"

// The same work on the first day and after ten years of shooting, at 3 pixels per unit: from the finger that
// leaves a button to the frame with the result. The argument is the number of events. The counters are the
// processor time, which says more on a busy machine, the longest step between two frames, both in
// milliseconds, and the kilobytes written.

namespace {

// An hour after the last event: if the clock were set back, reports would count everything again.
struct Archer {
    explicit Archer(int events)
        : past(events), device({.folder = past.folder(), .scale = 3, .epoch = Past::end + 3600, .seed = 2}) {
        device.start();
        device.settle();
    }

    Past past;
    Handset device;
};

Spent press(Handset& device, const std::string& button, const std::function<bool()>& isDone) {
    device.down(thumb::middleOf(device, button));
    device.advance(50);
    return spentUntil(
        device, [&] { device.up(); }, isDone, "what follows " + button);
}
Spent press(Handset& device, const std::string& button, const std::string& wanted) {
    return press(device, button, [&] { return device.find(wanted).has_value(); });
}

Spent returnToMenu(Handset& device) {
    device.press("#SHOOT");
    return spentUntil(
        device, [&] { device.key("back"); }, [&] { return device.find("#SHOOT").has_value(); }, "the menu");
}

Spent openEvents(Handset& device) {
    return press(device, "#SHOOT", "Event #");
}

Spent openJournal(Handset& device) {
    return press(device, "#JOURNAL_TAB", "anchor lower");
}

Spent openGallery(Handset& device) {
    return press(device, "#GALLERY", "#mediaTypePicture");
}

Spent openAnalysis(Handset& device) {
    return press(device, "#ANALYSIS", "Shots: ");
}

int leastCounted() {  // the lowest number of shots that a report has counted
    int least = INT_MAX;
    for (const auto& report : XLogicReport::fetchAllFaceGroupReportsForArcher(db().currentUserUUID))
        least = std::min(least, report->counts() ? report->counts()->maxShots.totalShots : 0);
    return least;
}

Spent countOneArrowMore(Handset& device) {
    const int before = leastCounted();
    shooting::shoot(*shooting::newRound("FITA 720"), "9");
    return press(device, "#ANALYSIS", [&] { return device.find("Shots: ") && leastCounted() > before; });
}

Spent releaseArrow(Handset& device) {
    thumb::openScoring(device, shooting::newRound("FITA 720"));
    thumb::carry(device, 1, {thumb::ring + 7, 0});
    return spentUntil(
        device, [&] { device.up(); }, [&] { return device.find("9/60").has_value(); }, "the total");
}

Spent openResult(Handset& device) {
    device.press({"#ANALYSIS", "Report 1"});
    return press(device, "#ANALYSIS", "End #12 (");
}

using Work = Spent (*)(Handset&);
void after(benchmark::State& state, Work work) {
    test::program(startSetUp);
    Archer archer(int(state.range(0)));
    for (auto _ : state) {
        const Spent spent = work(archer.device);
        state.SetIterationTime(spent.total);
        state.counters["cpu"] = spent.processor * 1e3;
        state.counters["step"] = spent.longestStep * 1e3;
        state.counters["kB"] = spent.writtenKb;
    }
}

constexpr struct {
    const char* name;
    Work work;
} works[] = {
    {"returnToMenu", returnToMenu}, {"openEvents", openEvents},   {"releaseArrow", releaseArrow},
    {"openAnalysis", openAnalysis}, {"openResult", openResult},   {"countOneArrowMore", countOneArrowMore},
    {"openJournal", openJournal},   {"openGallery", openGallery},
};

[[maybe_unused]] const bool areRegistered = [] {
    for (const auto& [name, work] : works)
        benchmark::RegisterBenchmark(("after/" + std::string(name)).c_str(), after, work)
            ->Arg(1)
            ->Arg(2500)
            ->Iterations(1)
            ->UseManualTime()
            ->Unit(benchmark::kMillisecond);
    return true;
}();

}  // namespace
