#include "base/Run.h"

#include <unistd.h>

#include <algorithm>
#include <array>
#include <cerrno>
#include <ctime>
#include <filesystem>

#include "base/Error.h"
#include "base/Machine.h"
#include "base/inside/RunInside.h"
#include "base/time/Clock.h"

namespace {

void prepareFolder(const std::string& folder) {
    if (folder.empty()) return;
    std::error_code reason;
    std::filesystem::create_directories(folder, reason);
    if (!reason && access(folder.c_str(), R_OK | W_OK | X_OK) != 0)
        reason = std::error_code(errno, std::generic_category());
    if (reason) throw Error("The folder " + folder + " cannot be written: " + reason.message());
}

// Identifiers are unique over all devices of all users, so a clock is no seed.
std::mt19937_64 seeded(std::optional<unsigned> seed) {
    if (seed) return std::mt19937_64(*seed);
    std::random_device entropy;
    std::array<unsigned, 16> bits;
    for (unsigned& word : bits) word = entropy();
    std::seed_seq sequence(bits.begin(), bits.end());
    return std::mt19937_64(sequence);
}

}  // namespace

Run::Inside::Inside(RunOptions given)
    : options(std::move(given)), random(seeded(options.seed)), loop(std::make_unique<Loop>()) {
    if (options.steppedClock && !options.epoch) options.epoch = std::time(nullptr);
    for (const std::string& folder : {options.documents, options.temporary, options.settings})
        prepareFolder(folder);
}

Run::Run(RunOptions options) : inside_(std::make_unique<Inside>(std::move(options))) {}
Run::~Run() = default;

void Run::advance(double ms) {
    if (!inside_->options.steppedClock) throw Error("advance: this run has no stepped clock");
    double& now = inside_->stepped;
    const double end = now + ms;
    Loop& loop = *inside_->loop;
    for (double next = loop.next(); next <= end; next = loop.next()) {
        now = std::max(now, next);
        loop.run();
    }
    now = end;
}

Machine& machine() {
    const auto& machine = Run::Inside::get().options.machine;
    if (!machine) throw Error("machine: this run has none");
    return *machine;
}
