#pragma once

#include <string>

#include "base/Scope.h"
#include "base/basics.h"
#include "display/sliders/XDisplayProgress.h"

namespace cloud {

// Work that must not be interrupted: the splash keeps fingers off until its end, and a bar tells how far it
// is.
class Cover {
public:
    explicit Cover(const std::string& text, bool isWarning = false);
    Cover(const Cover&) = delete;
    ~Cover();

    void count(const std::string& langKey, int maxValue);  // a new bar
    XDisplayProgress& progress() { return *progress_; }

private:
    const Hold splash_;
    Ptr<XDisplayProgress> progress_;
};

}  // namespace cloud
