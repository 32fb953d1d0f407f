#pragma once

#include <functional>

#include "base/Scope.h"
#include "base/basics.h"
#include "data/signals.h"

// Tells a screen that the service has changed records which it shows: once for a series of changes, two
// seconds after the last.
class RecordWatcher {
public:
    struct Options {
        Required<std::function<bool(const RecordChange&)>> concerns;
        Required<std::function<void(bool wasDeletion)>> changed;  // may destroy the watcher
        std::function<bool()> isBusy{};  // true, for example while a finger is down: it asks again later
    };
    explicit RecordWatcher(Options);

private:
    void wait();
    void tell();

    Options options_;
    bool wasDeletion_ = false;
    Timer pause_{};
    Scope scope_;
};
