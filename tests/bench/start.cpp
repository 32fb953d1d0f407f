/*
 * Measures the app from outside, as a separate process: time to its window or menu, memory, and
 * work while idle. The start benchmarks report the time that WindowProcess gives and not that of
 * the loop, so waits inside the loop do not count. A Past provides the data folder and must
 * outlive the processes that use it.
 */
#include <benchmark/benchmark.h>

#include <chrono>
#include <thread>

#include "bench/tools/Past.h"
#include "bench/tools/WindowProcess.h"

// Starts the app as the desktop does: in a process that has to load its libraries and open a window. The
// argument is the number of events that its archer has shot.

namespace {

using namespace std::chrono_literals;

// Resolves the running benchmark's own path through Linux's /proc and swaps the file name:
// /build/bench gives /build/archer for "archer".
std::string besideThis(const char* program) {
    return std::filesystem::read_symlink("/proc/self/exe").replace_filename(program);
}

std::vector<std::string> appOf(const Past& past) {
    return {besideThis("archer"), "--folder", past.folder(), "--epoch", std::to_string(Past::end)};
}

// Takes the strip from a start of its own, after two seconds of rest. The measured starts receive
// it as the picture to compare with.
Strip menuAtRest(const std::vector<std::string>& app) {
    const WindowProcess process(app);
    std::this_thread::sleep_for(2s);
    return process.strip();
}

void emptyWindow(benchmark::State& state) {
    for (auto _ : state) {
        const WindowProcess process({besideThis("empty-window")});
        // The start is in milliseconds, and the library expects seconds.
        state.SetIterationTime(process.startMs() / 1e3);
        std::this_thread::sleep_for(300ms);
        state.counters["MB"] = process.memoryMb();
    }
}
BENCHMARK(emptyWindow)->Iterations(1)->Repetitions(9)->UseManualTime()->Unit(benchmark::kMillisecond);

void clickToMenu(benchmark::State& state) {
    const Past past(int(state.range(0)));
    const auto app = appOf(past);
    const Strip menu = menuAtRest(app);
    for (auto _ : state) {
        const WindowProcess process(app, menu);
        state.SetIterationTime(process.startMs() / 1e3);
        std::this_thread::sleep_for(300ms);
        state.counters["MB"] = process.memoryMb();
    }
}
BENCHMARK(clickToMenu)
    ->Arg(1)
    ->Arg(2500)
    ->Iterations(1)
    ->Repetitions(9)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);

void clickToMenuFromDisk(benchmark::State& state) {
    const Past past(int(state.range(0)));
    const auto app = appOf(past);
    const Strip menu = menuAtRest(app);
    // Has to follow menuAtRest, whose start reads the same files into memory again. With one
    // iteration per repetition, each measured start comes after its own call.
    past.leaveMemory();
    for (auto _ : state) state.SetIterationTime(WindowProcess(app, menu).startMs() / 1e3);
}
BENCHMARK(clickToMenuFromDisk)
    ->Arg(1)
    ->Arg(2500)
    ->Iterations(1)
    ->Repetitions(5)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);

void idle(benchmark::State& state) {
    const Past past(1);
    const WindowProcess process(appOf(past));
    std::this_thread::sleep_for(3s);
    // Both readings are taken after three seconds of rest, so the counters hold only what the ten
    // idle seconds add.
    const double processor = process.processorMs();
    const long wakeUps = process.wakeUps();
    for (auto _ : state) std::this_thread::sleep_for(10s);
    state.counters["wakeUps"] = double(process.wakeUps() - wakeUps);
    state.counters["processorMs"] = process.processorMs() - processor;
}
BENCHMARK(idle)->Iterations(1)->Repetitions(1);

}  // namespace
