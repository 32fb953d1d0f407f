#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "base/edition.h"

struct Machine;

struct RunOptions {
    // Full paths. Folders that are written to are created if need be, and closed to other users.
    std::string resources{}, documents{}, temporary{}, settings{};
    std::optional<std::int64_t> epoch{};  // seconds since 1970 at which the run begins; none: now
    std::optional<unsigned> seed{};
    bool steppedClock = false;  // only `advance` moves the time
    Edition edition = Edition::Archer;
    bool debug = false;
    std::shared_ptr<Machine> machine{};
    std::function<void(std::string_view)> log{};  // none: standard error
};

// One run of the program, from its start to its end. It owns the loop, the clock, the random numbers, the
// folders, the stores and the machine, so a test restarts the app by ending a run and beginning another.
class Run {
public:
    explicit Run(RunOptions);  // locks the folder of the documents until it ends
    Run(const Run&) = delete;
    ~Run();

    // With a stepped clock: lets this time pass, and runs everything at the moment when it is due.
    void advance(double ms);

    struct Inside;

private:
    std::unique_ptr<Inside> inside_;
};

// Why this run cannot use its documents or temporary files. It then uses neither folder.
struct FolderTrouble {
    enum Kind { Unwritable, InUse } kind;
    std::string folder;
};
std::optional<FolderTrouble> folderTrouble();
