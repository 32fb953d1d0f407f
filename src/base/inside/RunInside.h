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

double msSinceBoot();  // counts the time in which the device slept, too

// What the short functions of `base` answer from.
struct Run::Inside : Present<Run::Inside> {
    explicit Inside(RunOptions);
    ~Inside() { loop.reset(); }  // first: what it still holds may end scopes, which then find no loop

    void takeFolders();

    struct FolderLock {  // on the folder itself: the system lifts it however the process ends
        ~FolderLock();
        bool take(const std::string& folder);  // false: another run has it
        int descriptor = -1;
    };

    RunOptions options;
    FolderLock lock;
    std::optional<FolderTrouble> folderTrouble;
    double start = msSinceBoot();
    double stepped = 0;  // ms
    std::mt19937_64 random;
    Notices* notices = nullptr;
    std::map<std::string, std::unique_ptr<Store>> stores;
    std::map<std::string, std::int64_t, std::less<>> stopwatches;  // when they were started
    std::set<std::string> toldOnce;                                // to the log
    std::unique_ptr<Loop> loop;
    Scope scope;
};
