#pragma once

#include <chrono>
#include <map>
#include <random>

#include "base/Loop.h"
#include "base/Notices.h"
#include "base/Present.h"
#include "base/Run.h"

// What the short functions of `base` answer from.
struct Run::Inside : Present<Run::Inside> {
    explicit Inside(RunOptions);

    RunOptions options;
    std::chrono::steady_clock::time_point start = std::chrono::steady_clock::now();
    double stepped = 0;  // ms
    std::mt19937_64 random;
    Notices* notices = nullptr;
    std::unique_ptr<Loop>
        loop;  // the first to go: what it still held may end scopes, which then find no loop
};
