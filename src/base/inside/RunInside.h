#pragma once

#include <map>
#include <random>
#include <set>

#include "base/Loop.h"
#include "base/Notices.h"
#include "base/Present.h"
#include "base/Run.h"
#include "base/Scope.h"
#include "base/storage/Store.h"

double msSinceBoot();  // including the time in which the device slept

// The state behind the short functions of `base`, such as `loop()` and `folderTrouble()`.
struct Run::Inside : Present<Run::Inside> {
    explicit Inside(RunOptions);
    ~Inside() { loop.reset(); }  // first, because its tasks may own scopes, which then find no loop

    void takeFolders();

    struct FolderLock {  // the system releases it even if the process is killed
        ~FolderLock();
        bool take(const std::string& folder);  // false: another run has it
        int descriptor = -1;
    };

    RunOptions options;
    FolderLock lock;
    std::optional<FolderTrouble> folderTrouble;
    double start = msSinceBoot();
    double stepped = 0;  // ms of the stepped clock
    std::mt19937_64 random;
    Notices* notices = nullptr;
    std::map<std::string, std::unique_ptr<Store>> stores;
    std::map<std::string, std::int64_t, std::less<>> stopwatches;  // when they were started
    std::set<std::string> toldOnce;                                // by `logOnce`
    std::unique_ptr<Loop> loop;
    Scope scope;
};
