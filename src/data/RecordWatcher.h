#pragma once

#include <functional>

#include "base/Scope.h"
#include "base/basics.h"
#include "data/signals.h"

// Tells a screen that the service has changed records which it shows: once for a whole burst of changes, when
// they have paused for two seconds and the database is open. It listens as long as it lives.
class RecordWatcher {
public:
    struct Options {
        Required<std::function<bool(const RecordChange&)>> concerns;
        Required<std::function<void(bool wasDeletion)>> changed;  // among them; it may end the watcher
        std::function<bool()> isBusy{};  // a finger is down, a dialog is open: it waits again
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
