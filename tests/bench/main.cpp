/*
 * Runs the benchmarks of the program and sets their best figures beside limits and beside the
 * figures of a small database. A reporter collects the results under string keys, such as
 * "touch/20" or "openScoring twinMs", and the two constant tables look them up by the same keys.
 * Two results that the library can't deliver are added by hand before the tables are built,
 * because a key without a result throws. The tables print themselves while they are filled, and go
 * to a Markdown page if its name is given. With other arguments the library takes over, which is
 * also how the program calls itself.
 */
#include <benchmark/benchmark.h>

#include <algorithm>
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
#include <variant>
#include <vector>

#include "base/json.h"

// Prints each piece of work beside its limit, measured in the same run.

namespace {

// Prints itself line by line, and keeps the cells for the Markdown page.
class Table {
public:
    using Cells = std::vector<std::string>;

    // The heads are a row like the others, so they are printed at once, and they are the first of
    // the rows.
    explicit Table(Cells heads) { add(std::move(heads)); }

    // The first cell is padded on its right to 52 characters, the others on their left to 12. A
    // row needs at least one cell, because front() is called unchecked. The cells are moved away
    // only after they are printed.
    void add(Cells cells) {
        std::printf("%-52s", cells.front().c_str());
        for (std::size_t i = 1; i < cells.size(); ++i) std::printf(" %12s", cells[i].c_str());
        std::puts("");
        // Shows the row at once, even if the output goes to a pipe or a file and is buffered.
        std::fflush(stdout);
        rows_.push_back(std::move(cells));
    }

    std::string markdown() const {
        std::string text;
        for (const Cells& cells : rows_) {
            text += '|';
            // A copy, because the escape below must not get into the stored rows.
            for (std::string cell : cells) {
                // A bare bar would start a new column in Markdown, so "a | b" becomes "a \| b".
                // Only the first bar of a cell is escaped, and the texts of the tables have no
                // more than one.
                if (const auto bar = cell.find('|'); bar != cell.npos) cell.insert(bar, "\\");
                text += ' ' + cell + " |";
            }
            text += '\n';
            // Compares addresses, not contents: only the first row is followed by the line that
            // makes it the head. For five heads this is one left column and four aligned to the
            // right.
            if (&cells != &rows_.front()) continue;
            text += "|---|";
            for (std::size_t i = 1; i < cells.size(); ++i) text += "--:|";
            text += '\n';
        }
        return text;
    }

private:
    std::vector<Cells> rows_;
};

std::string figure(double value, const std::string& unit) {
    char text[32];
    std::snprintf(text, sizeof text, value < 10 && value != std::floor(value) ? "%.2f" : "%.0f", value);
    return text + (unit.empty() ? "" : ' ' + unit);
}

// Rounds to hundredths before figure() chooses the decimals, so 199.9 of 100 becomes "2" and not
// "2.00". A limit of 0, as in the rows for idle time, has no ratio and gives a dash instead of a
// division by zero.
std::string ratio(double measured, double limit) {
    return limit > 0 ? figure(std::round(measured / limit * 100) / 100, "") : "-";
}

// The remarks below the tables of the page.
std::string remarksIn(const std::string& path) {
    // A page that doesn't exist yet reads as an empty text, so there are no remarks and the first
    // run needs no special case.
    std::ifstream file(path);
    const std::string page(std::istreambuf_iterator<char>(file), {});
    // Finds the first heading of the second level; the title has a single # and doesn't match. The
    // line break before the heading is kept with it, so the blank line below the table survives
    // each rewriting.
    const auto start = page.find("\n## ");
    return start == page.npos ? "" : page.substr(start);
}

// Writes the page, but keeps remarks below its tables.
void write(const std::string& path, const Table& limits, const Table& years) {
    // Must come before the page is opened for writing, which empties the file and would lose the
    // remarks.
    const std::string remarks = remarksIn(path);
    std::ofstream page(path);
    const std::time_t now = std::time(nullptr);
    page << "# Speed\n\nMeasured by `./bench " << path << "` on "
         << std::put_time(std::gmtime(&now), "%d %B %Y") << ", with " << std::thread::hardware_concurrency()
         << " cores. If the first column has a bar, the text after it names the limit, which is measured in "
            "the same run.\n\n"
         << limits.markdown()
         << "\nTen years are 2,500 events with 213,000 arrows, 3,000 notes and 2,000 pictures; the first day "
            "is one "
            "event. The aim is a ratio of 1.5, and no step over 16 ms, during which the screen cannot "
            "change.\n\n"
         << years.markdown() << remarks;
    // A stream that could not be opened stays in its failed state, so this one check covers
    // opening and writing.
    if (!page.flush()) throw std::runtime_error("cannot write " + path);
}

// Takes a copy, because nth_element reorders it. The values must not be empty. Of an even number
// it gives the upper one of the two in the middle.
double median(std::vector<double> values) {
    std::ranges::nth_element(values, values.begin() + values.size() / 2);
    return values[values.size() / 2];
}

// The median of five runs, each in a new process: the first run in a process is slower.
double medianOfFirstTimes(const std::string& program, const std::string& work) {
    std::vector<double> times;
    for (int i = 0; i < 5; ++i) {
        // The arguments start with a dash, so the new process takes the branch of main that leaves
        // everything to the library, and it prints JSON instead of tables. The slash after the
        // name keeps out benchmarks whose names merely begin with it. Messages on the error output
        // are dropped, so that only JSON arrives.
        const std::string command =
            '\'' + program + "' --benchmark_filter='^" + work + "/' --benchmark_format=json 2>/dev/null";
        std::FILE* const output = popen(command.c_str(), "r");
        if (!output) throw std::runtime_error("cannot run " + command);
        std::string text;
        // An int, because EOF lies outside the values of a character.
        for (int letter; (letter = std::fgetc(output)) != EOF;) text += char(letter);
        pclose(output);
        const Json run = Json::parse(text).at("benchmarks").at(0);
        if (run.contains("error_message")) throw std::runtime_error(run["error_message"].get<std::string>());
        // The time is in the unit that the benchmark was registered with, and main stores it as
        // milliseconds, so the work has to be registered in milliseconds.
        times.push_back(run.at("real_time"));
    }
    return median(times);
}

// Work that is measured in this program. A counter is named after it, for example "openScoring twinMs".
struct Comparison {
    // The work is a key of Results: the name, its arguments after a slash, and a counter after a
    // space. The unit is printed, and for "us" and "s" it also converts the stored milliseconds.
    const char *text, *unit, *work;
    // A number is already in the unit of its row: 16 beside "ms" is 16 ms, 1 beside "us" is 1 us.
    // Other work is looked up and converted like the measured one.
    std::variant<int, const char*> limit;  // a number, or other work of the same run
    // Only printed: no code compares the ratio with it, so a missed aim doesn't make the run fail.
    const char* aim = "under the limit";
};
// clang-format off
constexpr Comparison comparisons[] = {
    {"from the click to the menu | an empty window",      "ms", "clickToMenu/1",               "emptyWindow",                    "1.3 times"},
    {"memory with the menu | an empty window",            "MB", "clickToMenu/1 MB",            "emptyWindow MB",                 "not more than 30 MB above it"},
    {"idle for 10 s: frames, timers and other wake-ups",  "",   "idle wakeUps",                0,  "none"},
    {"idle for 10 s: processor time",                     "ms", "idle processorMs",            0,  "none"},
    {"event browser, 2,000 events, to its first cards",   "ms", "openBrowser",                 100},
    {"equipment panel, or its list of 100 setups",        "ms", "openEquipment",               33},
    {"journal of 3,000 entries, to its first cards",      "ms", "openJournal",                 100},
    {"fling it, with 2,000 pictures, the longest frame",  "ms", "flingJournal",                16},
    {"conversation of 5,000 of 50,000 messages, to read", "ms", "openThread",                  150},
    {"fling it, the longest frame",                       "ms", "flingThread",                 16},
    {"standings of 64 archers with 144 arrows",           "ms", "showStandings",               100},
    {"list of 500 tournaments, to read",                  "ms", "showTournaments",             100},
    {"start a round of 72 arrows, to its card",           "ms", "startRound",                  100},
    {"start a favourite, to its arrows",                  "ms", "startFavorite",               150},
    {"200 of 10,000 objects move, a frame | by hand",     "ms", "movingObjects",               "sameByHand",                     "under 16 ms, near the limit"},
    {"fling 10,000 cards, the longest frame",             "ms", "longestFrameOfFling",         16},
    {"gallery of 2,000 pictures, to its first cards",     "ms", "openMediaGallery",            100},
    {"fling its strip, the longest frame",                "ms", "flingMediaGallery",           16},
    {"touch to listener, 20 objects a group",             "us", "touch/20",                    100},
    {"touch to listener, 10,000 objects a group",         "us", "touch/10000",                 100},
    {"a layout pass over 1,000 components",               "ms", "layoutPass",                  2},
    {"open a dialog with 40 rows, to its first frame",    "ms", "openDialog",                  33},
    {"open a pop-up with 40 rows, to its first frame",    "ms", "openPopup",                   33},
    {"sight marks, 50 distances of 50, two frames",       "ms", "openSightMarks",              33},
    {"drag over the magnified face, slowest frame",       "ms", "dragOverFace/100 slowestMs",  16},
    {"the same, with the face faded",                     "ms", "dragOverFace/50 slowestMs",   16},
    {"memory of a faded face with its twin",              "MB", "dragOverFace/50 takenMb",     70},
    {"open the scoring screen, to its first frame",       "ms", "openScoring",                 100},
    {"the same for the first time in a process",          "ms", "openScoring first",           100},
    {"then its magnified face is painted",                "ms", "openScoring twinMs",          100},
    {"release an arrow, to stored and totals drawn",      "ms", "releaseArrow",                16},
    {"the same while 1,000 changes go to the cloud",      "ms", "releaseArrowWhilePushing",    16},
    {"connected and idle for half a minute: frames",      "",   "idleConnected frames",        0,  "none"},
    {"a second of the shooting clock, painted",           "ms", "runningClock",                16},
    {"frames for it",                                     "",   "runningClock frames",         1,  "the limit"},
    {"the part of the screen that it changes",            "%",  "runningClock changedPercent", 33},
    {"summary of 80 ends of twelve, until it is drawn",   "ms", "openSummary/80",              100},
    {"summary of an event of 1,000 arrows",               "ms", "openEventSummary",            100},
    {"an event of 1,000 arrows as page, CSV and picture", "ms", "exportEvent",                 300},
    {"settings of an event, from their button",           "ms", "openEventConfig",             16},
    {"score a point of a 3D target",                      "us", "scorePoint/zones",            1},
    {"plot of 1,000 shots, to its first frame",           "ms", "firstPlotFrame",              50},
    {"20 reports, 100,000 shots, to their first cards",   "ms", "firstReportCards",            100},
    {"result of a report on 100,000 shots: by end",       "ms", "openResults/bars",            200},
    {"the same by distance",                              "ms", "openResults/distances",       200},
    {"the same by month",                                 "ms", "openResults/months",          200},
    {"the same on the face",                              "ms", "openResults/plot",            200},
    {"the same on the face, by arrow",                    "ms", "openResults/plotByArrow",     200},
    {"groups of 1,000 scattered shots",                   "ms", "findGroups",                  10},
    {"a photo of 12 megapixels, from pick to stored",     "ms", "capturePhoto",                500},
    {"memory that it adds at the peak",                   "MB", "capturePhoto MB",             100},
    {"a backup of 100 MB, 400 pictures | bare client",    "ms", "backUp100Megabytes",          "backUp100Megabytes bareMs",      "1.5 times"},
    {"memory that it adds at the peak",                   "MB", "backUp100Megabytes moreMb",   20},
    {"a page of the first set-up, to its first frame",    "ms", "turnSetupPage",               33},
    {"the setup tab, to its first frame",                 "ms", "openSetupPanel",              33},
    {"save a record and its log entry | bare SQLite",     "ms", "saveOne/1",                   "saveOneBare/1",                  "1.2 times"},
    {"the same, 1,000 in a transaction | bare SQLite",    "ms", "saveMany/1000",               "saveManyBare/1000",              "-"},
    {"load 10,000 records, 25 columns | bare SQLite",     "ms", "loadRecords",                 "loadBare",                       "1.5 times"},
    {"open with 50,000 shots | bare, and one query",      "ms", "openDatabase",                "openBare",                       "50 ms more"},
    {"score one arrow | bare SQLite",                     "ms", "scoreArrow",                  "scoreArrowBare",                 "1.5 times"},
    {"counts of a report, 100,000 shots | bare scan",     "ms", "reportCounts/100000",         "reportCountsBare/100000",        "1.5 times"},
    {"its bars, two series of 20,000 | bare scan",        "ms", "reportBars/100000",           "reportBarsBare/100000",          "1.5 times"},
    {"build a round of 72 ends | the same inserts",       "ms", "buildRound/sets:4/ends:18",   "buildRoundBare/sets:4/ends:18",  "2 times, under 50 ms"},
    {"largest custom round, 1,600 ends | the same",       "ms", "buildRound/sets:20/ends:80",  "buildRoundBare/sets:20/ends:80", "1.5 times"},
    {"960 ends of one arrow, of one set | the same",      "ms", "buildRound/sets:1/ends:960",  "buildRoundBare/sets:1/ends:960", "1.5 times"},
    {"start a 3D course of 100 stations | the same",      "ms", "startCourse",                 "startCourseBare",                "1.5 times"},
    {"load an event of 144 arrows | a query a table",     "ms", "loadEvent",                   "loadEventBare",                  "2 times"},
    {"memory for it",                                     "MB", "eventMemory MB",              1},
    {"first synchronisation, 50,000 shots up | bare",     "ms", "syncUp",                      "syncUp bareMs",                  "1.5 times"},
    {"the same shots down | bare",                        "ms", "syncDown",                    "syncDown bareMs",                "1.5 times"},
    {"memory that it adds at the peak",                   "MB", "syncDown MB",                 50},
    {"1,000 shots are pulled while scoring, any frame",   "ms", "pullWhileScoring",            16},
    {"1,000 messages at the menu, any frame",             "ms", "pullMessages",                16},
    {"read the texts of Spanish and English",             "ms", "readTexts",                   10},
    {"the archer's seed from nothing",                    "ms", "makeSeed/archer",             1000},
    {"the coach's seed from nothing",                     "ms", "makeSeed/coach",              1000},
    {"from version 1.4 with 50,000 shots",                "s",  "upgrade/50000",               10},
    {"the same with 200,000 | four times the above",      "s",  "upgrade/200000",              "upgrade/50000 fourfold",         "near the limit"},
    {"memory that the 50,000 and three photos add",       "MB", "upgrade/50000 MB",            100},
};
// clang-format on

// Work that is measured on the first day and after ten years.
struct Lasting {
    // The work is completed with "/1" or "/2500", the number of events. The counter is appended
    // after that as it stands, so it has to bring its own space: " kB" leads to
    // "after/releaseArrow/2500 kB".
    const char *text, *unit, *work, *counter = "";
};
// clang-format off
constexpr Lasting lasting[] = {
    {"from the click to the menu",                    "ms", "clickToMenu"},
    {"the same, with its files on the disk alone",    "ms", "clickToMenuFromDisk"},
    {"each return to the menu",                       "ms", "after/returnToMenu"},
    {"event browser, to its first cards",             "ms", "after/openEvents"},
    {"release an arrow, to stored and totals drawn",  "ms", "after/releaseArrow"},
    {"written for it",                                "kB", "after/releaseArrow", " kB"},
    {"open the analysis, to its first cards",         "ms", "after/openAnalysis"},
    {"6 reports after one new arrow, to all figures", "ms", "after/countOneArrowMore"},
    {"first result of a report",                      "ms", "after/openResult"},
    {"journal, to its first cards",                   "ms", "after/openJournal"},
    {"gallery, to its first cards",                   "ms", "after/openGallery"},
};
// clang-format on

// Newer versions of the library have other names for it.
std::string whyFailed(const auto& run) {
    // The parameter is auto so that the branch that doesn't fit is discarded before its members
    // are looked up; with a fixed type, the missing names would not compile. An empty text means
    // that the run succeeded.
    if constexpr (requires { run.skipped; })
        return run.skipped ? run.skip_message : "";
    else
        return run.error_occurred ? run.error_message : "";
}

// Keeps the best run: other programs can only add time.
class Results : public benchmark::BenchmarkReporter {
public:
    // False would tell the library not to run the benchmarks.
    bool ReportContext(const Context&) override { return true; }
    // An error in one benchmark is thrown out of the library and through main, which doesn't catch
    // it. So the program ends before the tables, rather than showing them with a gap.
    void ReportRuns(const std::vector<Run>& runs) override {
        for (const Run& run : runs) {
            if (const std::string why = whyFailed(run); !why.empty())
                throw std::runtime_error(run.benchmark_name() + ": " + why);
            // With repetitions the library also reports mean, median and standard deviation under
            // the same name. The deviation is usually far below the times and would win as the
            // least value.
            if (run.run_type == Run::RT_Aggregate) continue;
            const benchmark::BenchmarkName& name = run.run_name;
            // Built from two parts of the name only, since the full one may also carry things like
            // the number of iterations or "manual_time". The keys in the tables would not match
            // those.
            const std::string work = name.function_name + (name.args.empty() ? "" : '/' + name.args);
            // The multiplier is the number of units in a second: 250 us are 250 / 1e6 * 1e3 = 0.25
            // ms.
            add(work, run.GetAdjustedRealTime() / benchmark::GetTimeUnitMultiplier(run.time_unit) * 1e3);
            // Counters are kept as they are, in whatever unit the benchmark counts, and the least
            // of the repetitions wins here, too.
            for (const auto& [counter, value] : run.counters) add(work + ' ' + counter, value);
        }
    }

    // Times are kept in milliseconds.
    double of(const std::string& work, std::string_view unit = "ms") const {
        const double least = least_.at(work);
        return unit == "us" ? least * 1e3 : unit == "s" ? least / 1e3 : least;
    }

    // Leaves an existing entry alone and returns it, so the first value is stored and later ones
    // can only lower it.
    void add(const std::string& work, double value) {
        const auto [known, isNew] = least_.emplace(work, value);
        if (!isNew) known->second = std::min(known->second, value);
    }

private:
    std::map<std::string, double> least_;
};

// Looks up each row of the comparisons, in their order, and prints it as it goes. All of their
// work must have been added before.
Table limitsOf(const Results& results) {
    Table table({"Work | its limit", "Measured", "Limit", "Ratio", "Aim"});
    for (const auto& [text, unit, work, limit, aim] : comparisons) {
        // Null if the limit is a number, which is then read from the variant directly.
        const auto* const other = std::get_if<const char*>(&limit);
        const double measured = results.of(work, unit),
                     allowed = other ? results.of(*other, unit) : std::get<int>(limit);
        table.add({text, figure(measured, unit), figure(allowed, unit), ratio(measured, allowed), aim});
    }
    return table;
}

// The first day serves as the limit of the ratio: 20 ms that become 30 ms after ten years give
// 1.5.
Table yearsOf(const Results& results) {
    Table table({"Work", "First day", "Ten years", "Ratio", "Longest step"});
    for (const auto& [text, unit, work, counter] : lasting) {
        // Joins the parts of a key: "after/openEvents", "/2500" and " step" give the longest step
        // of that work.
        const auto after = [&](const std::string& events, const std::string& what) {
            return results.of(work + events + what, unit);
        };
        const double first = after("/1", counter), later = after("/2500", counter);
        // Only work below "after/" is asked for its steps, and not in a row that shows a counter,
        // because its unit isn't a time. Asking for a step that wasn't recorded would throw.
        const bool hasSteps = std::string_view(work).starts_with("after/") && !*counter;
        table.add({text, figure(first, unit), figure(later, unit), ratio(later, first),
                   hasSteps ? figure(after("/2500", " step"), unit) : "-"});
    }
    return table;
}

}  // namespace

// Arguments of Google Benchmark choose benchmarks: `./bench --benchmark_filter=touch`. A file name gets the
// tables, too.
int main(int count, char** words) {
    // A file name counts only as the sole argument and without a dash at its start; anything else
    // is left to the library.
    const std::string page = count == 2 && *words[1] != '-' ? words[1] : "";
    if (count > 1 && page.empty()) {
        benchmark::Initialize(&count, words);
        return benchmark::RunSpecifiedBenchmarks() ? 0 : 1;
    }
    // Three repetitions give Results something to choose from. In random turns they are spread
    // over the whole run, so that a slow spell of the computer is less likely to hit all three of
    // one benchmark. The strings are variables because the library wants pointers to writable
    // characters, and they must outlive the call.
    std::string runs = "--benchmark_repetitions=3", inTurns = "--benchmark_enable_random_interleaving=true";
    std::vector<char*> options{words[0], runs.data(), inTurns.data()};
    count = int(options.size());
    benchmark::Initialize(&count, options.data());
    Results results;
    benchmark::RunSpecifiedBenchmarks(&results);
    // Runs after the other benchmarks, so that the new processes don't disturb their times. This
    // and the next result must be there before limitsOf() looks for them.
    results.add("openScoring first", medianOfFirstTimes(words[0], "openScoring"));
    // The limit for 200,000 shots: four times as many may take four times as long, so a ratio of 1
    // means that the time grows in step with the shots.
    results.add("upgrade/50000 fourfold", 4 * results.of("upgrade/50000"));
    // The order of the two is also the order in which they appear on the screen, because building
    // a table prints it.
    const Table limits = limitsOf(results), years = yearsOf(results);
    if (!page.empty()) write(page, limits, years);
}
