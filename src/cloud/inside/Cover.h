#pragma once

#include <string>

#include "base/Scope.h"
#include "base/basics.h"
#include "display/sliders/XDisplayProgress.h"

namespace cloud {

// Covers the screen during work that must not be interrupted, and shows its progress.
class Cover {
public:
    explicit Cover(const std::string& text, bool isWarning = false);
    Cover(const Cover&) = delete;
    ~Cover();

    void count(const std::string& langKey, int maxValue);  // starts a new progress bar
    XDisplayProgress& progress() { return *progress_; }

private:
    const Hold splash_;
    Ptr<XDisplayProgress> progress_;
};

}  // namespace cloud
