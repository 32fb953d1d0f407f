#include "base/Run.h"

#include <unistd.h>

#include <fcntl.h>
#include <sys/file.h>
#include <algorithm>
#include <array>
#include <cerrno>
#include <ctime>
#include <filesystem>

#include "base/Error.h"
#include "base/Machine.h"
#include "base/inside/RunInside.h"
#include "base/log.h"
#include "base/time/Clock.h"

namespace {

// Scores, messages and photos are private. A failure is ignored, since some file systems know no owners.
void closeToOthers(const std::string& folder) {
    using std::filesystem::perms;
    std::error_code ignored;
    std::filesystem::permissions(folder, perms::group_all | perms::others_all,
                                 std::filesystem::perm_options::remove, ignored);
}

// Creates the folder if need be. Returns the system's reason if it cannot be written to.
std::error_code prepareFolder(const std::string& folder) {
    std::error_code reason;
    if (folder.empty()) return reason;
    std::filesystem::create_directories(folder, reason);
    if (!reason) closeToOthers(folder);
    if (!reason && access(folder.c_str(), R_OK | W_OK | X_OK) != 0)
        reason = std::error_code(errno, std::generic_category());
    return reason;
}

// Not seeded by the clock: two devices that start in the same second must not make the same identifiers.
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
}

void Run::Inside::takeFolders() {
    const auto isWritable = [](const std::string& folder) {
        const std::error_code reason = prepareFolder(folder);
        if (reason) logAlways("The folder " + folder + " cannot be written: " + reason.message());
        return !reason;
    };
    isWritable(options.settings);  // may fail: scores can be kept without settings
    for (const std::string& folder : {options.documents, options.temporary})
        if (!folderTrouble && !isWritable(folder)) folderTrouble = {FolderTrouble::Unwritable, folder};
    if (!folderTrouble && !lock.take(options.documents)) {
        logAlways("The folder " + options.documents + " is in use by another copy");
        folderTrouble = {FolderTrouble::InUse, options.documents};
    }
    if (folderTrouble) options.documents = options.temporary = "";
}

// Where the file system has no locks, every copy may use the folder.
bool Run::Inside::FolderLock::take(const std::string& folder) {
    descriptor = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    return descriptor < 0 || flock(descriptor, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

Run::Inside::FolderLock::~FolderLock() {
    if (descriptor >= 0) close(descriptor);
}

Run::Run(RunOptions options) : inside_(std::make_unique<Inside>(std::move(options))) {
    inside_->takeFolders();
}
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

std::optional<FolderTrouble> folderTrouble() {
    return Run::Inside::get().folderTrouble;
}

Machine& machine() {
    const auto& machine = Run::Inside::get().options.machine;
    if (!machine) throw Error("machine: this run has none");
    return *machine;
}
