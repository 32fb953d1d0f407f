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
    // Folders in full; those that are written get made, for their owner only.
    std::string resources{}, documents{}, temporary{}, settings{};
    std::optional<std::int64_t> epoch{};  // the second at which the run begins
    std::optional<unsigned> seed{};
    bool steppedClock = false;  // time stands still but for `advance`
    Edition edition = Edition::Archer;
    bool debug = false;
    std::shared_ptr<Machine> machine{};
    std::function<void(std::string_view)> log{};  // none: standard error
};

// One run of the program, from its start to its end. The loop, the clock, the random numbers, the folders,
// the stores and the machine are the present run's and go with it, so a second run is a true restart.
class Run {
public:
    explicit Run(RunOptions);  // has the folder of the documents for itself, until it ends
    Run(const Run&) = delete;
    ~Run();

    // For a stepped clock: from one due moment to the next until the time is used up.
    void advance(double ms);

    struct Inside;

private:
    std::unique_ptr<Inside> inside_;
};

// What keeps the present run from its documents or temporary files. It then has neither folder.
struct FolderTrouble {
    enum Kind { Unwritable, InUse } kind;
    std::string folder;
};
std::optional<FolderTrouble> folderTrouble();
