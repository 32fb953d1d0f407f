#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <iomanip>
#include <map>
#include <nlohmann/json.hpp>
#include <stdexcept>
#include <string>
#include <thread>
#include <vector>

#include "base/edition.h"
#include "base/json.h"
#include "base/text/numbers.h"
#include "bench/tools/WindowProcess.h"
#include "scoring.h"

// Prints each piece of work beside its limit, measured in the same run.

namespace {

struct Row {
    std::string work, unit;
    double measured, limit;
    std::string aim;

    std::string ratio() const {
        char text[16] = "-";  // a limit of 0 has no ratio
        if (limit > 0) std::snprintf(text, sizeof text, "%.2f", measured / limit);
        return text;
    }
};
std::vector<Row> printed;

void print(const Row& row) {
    std::printf("%-46s %9.3f %-3s %9.3f %-3s %8s   %s\n", row.work.c_str(), row.measured, row.unit.c_str(),
                row.limit, row.unit.c_str(), row.ratio().c_str(), row.aim.c_str());
    std::fflush(stdout);
    printed.push_back(row);
}

// What was printed, as a page of Markdown.
void write(const std::string& path) {
    std::ofstream page(path);
    const std::time_t now = std::time(nullptr);
    page << "# Speed\n\nMeasured by `./bench " << path << "` on "
         << std::put_time(std::gmtime(&now), "%d %B %Y") << ", with " << std::thread::hardware_concurrency()
         << " cores. What stands behind a bar in the first column is the limit, measured in the same run.\n\n"
         << "| Work | Measured | Limit | Ratio | Aim |\n|---|--:|--:|--:|---|\n";
    const auto figure = [](double value, const std::string& unit) {
        char text[32];
        std::snprintf(text, sizeof text, value < 10 && value != std::floor(value) ? "%.2f" : "%.0f", value);
        return text + (unit.empty() ? "" : ' ' + unit);
    };
    for (const Row& row : printed) {
        std::string work = row.work;
        if (const auto bar = work.find('|'); bar != work.npos) work.insert(bar, "\\");
        page << "| " << work << " | " << figure(row.measured, row.unit) << " | "
             << figure(row.limit, row.unit) << " | " << row.ratio() << " | " << row.aim << " |\n";
    }
    if (!page.flush()) throw std::runtime_error("cannot write " + path);
}

double median(std::vector<double> values) {
    std::ranges::nth_element(values, values.begin() + values.size() / 2);
    return values[values.size() / 2];
}

// The app's window beside an empty one of Qt.
void compareWindows(const std::string& programs) {
    constexpr int starts = 15;
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / "archer-bench";
    std::filesystem::create_directories(folder / "settings");
    std::ofstream(folder / "settings/settings.json")  // for the whole menu, and nothing over it
        << Json{{"setupComplete", true}, {"showAboutFor:" + textOf(appVersion), 1}};
    const std::vector<std::string> app{programs + "/archer", "--folder", folder.string()};
    const std::vector<std::string> empty{programs + "/empty-window"};

    std::vector<double> appStarts, emptyStarts, appMemory, emptyMemory;
    for (int i = 0; i <= starts; ++i) {
        const auto see = [i](const auto& command, auto& startTimes, auto& memory) {
            const WindowProcess process(command);
            std::this_thread::sleep_for(std::chrono::milliseconds(300));
            if (i == 0) return;  // the first start only fills the disk's cache, and does not count
            startTimes.push_back(process.startMs());
            memory.push_back(process.memoryMb());
        };
        see(app, appStarts, appMemory);
        see(empty, emptyStarts, emptyMemory);
    }
    print({"start to the first frame | empty window", "ms", median(appStarts), median(emptyStarts),
           "1.3 times"});
    print({"memory with the menu | empty window", "MB", median(appMemory), median(emptyMemory),
           "not more than 30 MB above it"});

    const WindowProcess still(app);
    std::this_thread::sleep_for(std::chrono::seconds(3));
    const double processor = still.processorMs();
    const long wakeUps = still.wakeUps();
    std::this_thread::sleep_for(std::chrono::seconds(10));
    print({"idle for 10 s: frames, timers and other wake-ups", "", double(still.wakeUps() - wakeUps), 0,
           "none"});
    print({"idle for 10 s: processor time", "ms", still.processorMs() - processor, 0, "none"});
    std::filesystem::remove_all(folder);
}

// Of work that is the first of its kind in a process: each run gets a process of its own.
double medianOfFirstTimes(const std::string& program, const std::string& work) {
    std::vector<double> times;
    for (int i = 0; i < 5; ++i) {
        const std::string command =
            '\'' + program + "' --benchmark_filter='^" + work + "/' --benchmark_format=json 2>/dev/null";
        std::FILE* const output = popen(command.c_str(), "r");
        if (!output) throw std::runtime_error("cannot run " + command);
        std::string text;
        for (int letter; (letter = std::fgetc(output)) != EOF;) text += char(letter);
        pclose(output);
        const Json run = Json::parse(text).at("benchmarks").at(0);
        if (run.contains("error_message")) throw std::runtime_error(run["error_message"].get<std::string>());
        times.push_back(run.at("real_time"));
    }
    return median(times);
}

// The best of several runs: what else the machine does only ever adds time.
class Times : public benchmark::BenchmarkReporter {
public:
    bool ReportContext(const Context&) override { return true; }
    void ReportRuns(const std::vector<Run>& runs) override {
        for (const Run& run : runs) {
            if (run.error_occurred) throw std::runtime_error(run.benchmark_name() + ": " + run.error_message);
            if (run.run_type == Run::RT_Aggregate) continue;
            const benchmark::BenchmarkName& name = run.run_name;
            const double ms =
                run.GetAdjustedRealTime() / benchmark::GetTimeUnitMultiplier(run.time_unit) * 1e3;
            const std::string work = name.function_name + (name.args.empty() ? "" : '/' + name.args);
            all_[work].push_back(ms);
            if (run.counters.contains("MB")) megabytes[work] = run.counters.at("MB");
            for (const auto& [counter, value] : run.counters) all_[work + ' ' + counter].push_back(value);
        }
    }
    double ms(const std::string& name) const { return std::ranges::min(all_.at(name)); }
    double counter(const std::string& name, const std::string& which) const { return ms(name + ' ' + which); }

    std::map<std::string, double> megabytes;

private:
    std::map<std::string, std::vector<double>> all_;
};

}  // namespace

// With arguments of Google Benchmark it runs the inner ones alone: `./bench --benchmark_filter=touch`. The
// name of a file gets the table, too.
int main(int count, char** words) {
    const std::string page = count == 2 && *words[1] != '-' ? words[1] : "";
    if (count > 1 && page.empty()) {
        benchmark::Initialize(&count, words);
        return benchmark::RunSpecifiedBenchmarks() ? 0 : 1;
    }
    std::printf("%-46s %13s %13s %8s   %s\n", "Work | its limit", "measured", "limit", "ratio", "aim");
    compareWindows(std::filesystem::path(words[0]).parent_path());

    std::string runs = "--benchmark_repetitions=3", inTurns = "--benchmark_enable_random_interleaving=true";
    std::vector<char*> options{words[0], runs.data(), inTurns.data()};
    count = int(options.size());
    benchmark::Initialize(&count, options.data());
    Times times;
    benchmark::RunSpecifiedBenchmarks(&times);
    print({"start to a menu that answers, 2,000 events", "ms", times.ms("startToMenu"), 500,
           "under the limit"});
    print({"event browser, 2,000 events, to its first cards", "ms", times.ms("openBrowser"), 100,
           "under the limit"});
    print({"equipment panel, or its list of 100 setups", "ms", times.ms("openEquipment"), 33,
           "under the limit"});
    print({"journal of 3,000 entries, to its first cards", "ms", times.ms("openJournal"), 100,
           "under the limit"});
    print({"fling it, with 2,000 pictures, the longest frame", "ms", times.ms("flingJournal"), 16,
           "under the limit"});
    print({"conversation of 5,000 of 50,000 messages, to read", "ms", times.ms("openThread"), 150,
           "under the limit"});
    print({"fling it, the longest frame", "ms", times.ms("flingThread"), 16, "under the limit"});
    print(
        {"standings of 64 archers with 144 arrows", "ms", times.ms("showStandings"), 100, "under the limit"});
    print({"list of 500 tournaments, to read", "ms", times.ms("showTournaments"), 100, "under the limit"});
    print({"start a round of 72 arrows, to its card", "ms", times.ms("startRound"), 100, "under the limit"});
    print({"start a favourite, to its arrows", "ms", times.ms("startFavorite"), 150, "under the limit"});
    print({"200 of 10,000 objects move, a frame | by hand", "ms", times.ms("movingObjects"),
           times.ms("sameByHand"), "under 16 ms, near the limit"});
    print({"fling 10,000 cards, the longest frame", "ms", times.ms("longestFrameOfFling"), 16,
           "under the limit"});
    print({"gallery of 2,000 pictures, to its first cards", "ms", times.ms("openMediaGallery"), 100,
           "under the limit"});
    print({"fling its strip, the longest frame", "ms", times.ms("flingMediaGallery"), 16, "under the limit"});
    print({"touch to listener, 20 objects a group", "ms", times.ms("touch/20"), .1, "under the limit"});
    print(
        {"touch to listener, 10,000 objects a group", "ms", times.ms("touch/10000"), .1, "under the limit"});
    print({"a layout pass over 1,000 components", "ms", times.ms("layoutPass"), 2, "under the limit"});
    print({"open a dialog with 40 rows, to its first frame", "ms", times.ms("openDialog"), 33,
           "under the limit"});
    print({"open a pop-up with 40 rows, to its first frame", "ms", times.ms("openPopup"), 33,
           "under the limit"});
    print({"sight marks, 50 distances of 50, two frames", "ms", times.ms("openSightMarks"), 33,
           "under the limit"});
    print({"drag over the magnified face, slowest frame", "ms",
           times.counter("dragOverFace/100", "slowestMs"), 16, "under the limit"});
    print({"the same, with the face faded", "ms", times.counter("dragOverFace/50", "slowestMs"), 16,
           "under the limit"});
    print({"memory of a faded face with its twin", "MB", times.counter("dragOverFace/50", "takenMb"), 70,
           "under the limit"});
    print({"open the scoring screen, to its first frame", "ms", times.ms("openScoring"), 100,
           "under the limit"});
    print({"the same for the first time in a process", "ms", medianOfFirstTimes(words[0], "openScoring"), 100,
           "under the limit"});
    print({"then its magnified face is painted", "ms", times.counter("openScoring", "twinMs"), 100,
           "under the limit"});
    print({"release an arrow, to stored and totals drawn", "ms", times.ms("releaseArrow"), 16,
           "under the limit"});
    print({"the same while 1,000 changes go to the cloud", "ms", times.ms("releaseArrowWhilePushing"), 16,
           "under the limit"});
    print({"connected and idle for half a minute: frames", "", times.counter("idleConnected", "frames"), 0,
           "none"});
    print({"a second of the shooting clock, painted", "ms", times.ms("runningClock"), 16, "under the limit"});
    print({"frames for it", "", times.counter("runningClock", "frames"), 1, "the limit"});
    print({"the part of the screen that it changes", "%", times.counter("runningClock", "changedPercent"), 33,
           "under the limit"});
    print({"summary of 80 ends of twelve, until it is drawn", "ms", times.ms("openSummary/80"), 100,
           "under the limit"});
    print(
        {"summary of an event of 1,000 arrows", "ms", times.ms("openEventSummary"), 100, "under the limit"});
    print({"an event of 1,000 arrows as page, CSV and picture", "ms", times.ms("exportEvent"), 300,
           "under the limit"});
    print({"settings of an event, from their button", "ms", times.ms("openEventConfig"), 16,
           "under the limit"});
    print({"score a point of a 3D target", "us", times.ms("scorePoint/zones") * 1e3, 1, "under the limit"});
    print(
        {"plot of 1,000 shots, to its first frame", "ms", times.ms("firstPlotFrame"), 50, "under the limit"});
    print({"20 reports, 100,000 shots, to their first cards", "ms", times.ms("firstReportCards"), 100,
           "under the limit"});
    for (const auto& [work, name] :
         {std::pair{"result of a report on 100,000 shots: by end", "openResults/bars"},
          {"the same by distance", "openResults/distances"},
          {"the same by month", "openResults/months"},
          {"the same on the face", "openResults/plot"},
          {"the same on the face, by arrow", "openResults/plotByArrow"}})
        print({work, "ms", times.ms(name), 200, "under the limit"});
    print({"groups of 1,000 scattered shots", "ms", times.ms("findGroups"), 10, "under the limit"});
    print({"a photo of 12 megapixels, from pick to stored", "ms", times.ms("capturePhoto"), 500,
           "under the limit"});
    print({"memory that it adds at the peak", "MB", times.megabytes.at("capturePhoto"), 100,
           "under the limit"});
    print({"a backup of 100 MB, 400 pictures | bare client", "ms", times.ms("backUp100Megabytes"),
           times.counter("backUp100Megabytes", "bareMs"), "1.5 times"});
    print({"memory that it adds at the peak", "MB", times.counter("backUp100Megabytes", "moreMb"), 20,
           "under the limit"});
    print({"a page of the first set-up, to its first frame", "ms", times.ms("turnSetupPage"), 33,
           "under the limit"});
    print({"the setup tab, to its first frame", "ms", times.ms("openSetupPanel"), 33, "under the limit"});
    print({"save a record and its log entry | bare SQLite", "ms", times.ms("saveOne/1"),
           times.ms("saveOneBare/1"), "1.2 times"});
    print({"the same, 1,000 in a transaction | bare SQLite", "ms", times.ms("saveMany/1000"),
           times.ms("saveManyBare/1000"), "-"});
    print({"load 10,000 records, 25 columns | bare SQLite", "ms", times.ms("loadRecords"),
           times.ms("loadBare"), "1.5 times"});
    print({"open with 50,000 shots | bare, and one query", "ms", times.ms("openDatabase"),
           times.ms("openBare"), "50 ms more"});
    print({"score one arrow | bare SQLite", "ms", times.ms("scoreArrow"), times.ms("scoreArrowBare"),
           "1.5 times"});
    print({"counts of a report, 100,000 shots | bare scan", "ms", times.ms("reportCounts/100000"),
           times.ms("reportCountsBare/100000"), "1.5 times"});
    print({"its bars, two series of 20,000 | bare scan", "ms", times.ms("reportBars/100000"),
           times.ms("reportBarsBare/100000"), "1.5 times"});
    const auto compareBuilding = [&](const char* work, const std::string& plan, const char* aim) {
        print({work, "ms", times.ms("buildRound/" + plan), times.ms("buildRoundBare/" + plan), aim});
    };
    compareBuilding("build a round of 72 ends | the same inserts", "sets:4/ends:18", "2 times, under 50 ms");
    compareBuilding("largest custom round, 1,600 ends | the same", "sets:20/ends:80", "1.5 times");
    compareBuilding("960 ends of one arrow, of one set | the same", "sets:1/ends:960", "1.5 times");
    print({"start a 3D course of 100 stations | the same", "ms", times.ms("startCourse"),
           times.ms("startCourseBare"), "1.5 times"});
    print({"load an event of 144 arrows | a query a table", "ms", times.ms("loadEvent"),
           times.ms("loadEventBare"), "2 times"});
    print({"memory for it", "MB", megabytesOfAnEvent(), 1, "under the limit"});
    print({"first synchronisation, 50,000 shots up | bare", "ms", times.ms("syncUp"),
           times.counter("syncUp", "bareMs"), "1.5 times"});
    print({"the same shots down | bare", "ms", times.ms("syncDown"), times.counter("syncDown", "bareMs"),
           "1.5 times"});
    print({"memory that it adds at the peak", "MB", times.megabytes.at("syncDown"), 50, "under the limit"});
    print({"1,000 shots are pulled while scoring, any frame", "ms", times.ms("pullWhileScoring"), 16,
           "under the limit"});
    print({"1,000 messages at the menu, any frame", "ms", times.ms("pullMessages"), 16, "under the limit"});
    print({"read the texts of Spanish and English", "ms", times.ms("readTexts"), 10, "under the limit"});
    print({"the archer's seed from nothing", "ms", times.ms("makeSeed/archer"), 1000, "under the limit"});
    print({"the coach's seed from nothing", "ms", times.ms("makeSeed/coach"), 1000, "under the limit"});
    const double upgrade = times.ms("upgrade/50000") / 1000;
    print({"from version 1.4 with 50,000 shots", "s", upgrade, 10, "under the limit"});
    print({"the same with 200,000 | four times the above", "s", times.ms("upgrade/200000") / 1000,
           4 * upgrade, "near the limit"});
    print({"memory that the 50,000 and three photos add", "MB", times.megabytes.at("upgrade/50000"), 100,
           "under the limit"});
    if (!page.empty()) write(page);
}
