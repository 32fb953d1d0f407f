/*
 * Keeps two separate maps of named actions, which both go through `run`. It moves the actions out
 * of their map before the first call, so an action may register others while it runs, even under
 * its own name. A missing argument throws before a map changes.
 */
#include "base/XLogicCleanup2.h"

#include <utility>

#include "base/Error.h"
#include "base/log.h"

namespace {

void check(const std::string& name, const std::function<void()>& cleaner, const std::string& operation) {
    const char* missing = name.empty() ? "name" : !cleaner ? "cleaner" : nullptr;
    if (missing) throw Error(missing + (" is a required argument to XLogicCleanup:" + operation));
}

}  // namespace

void XLogicCleanup2::assertOnExit(const std::string& name, std::function<void()> cleaner) {
    check(name, cleaner, "assertOnExit");
    onExitCleaners_[name] = std::move(cleaner);
}

void XLogicCleanup2::assertOnDestroy(const std::string& name, std::function<void()> cleaner) {
    check(name, cleaner, "assertOnDestroy");
    logit("assertOnDestroy: " + name);
    onDestroyCleaners_[name] = std::move(cleaner);
}

void XLogicCleanup2::doOnExit() {
    run(onExitCleaners_, "doOnExit: ");
}
void XLogicCleanup2::doOnDestroy() {
    run(onDestroyCleaners_, "doOnDestroy: ");
}

void XLogicCleanup2::clean() {
    // If an exit action throws, the destroy actions don't run and stay registered.
    doOnExit();
    doOnDestroy();
}

void XLogicCleanup2::run(Cleaners& cleaners, const char* moment) {
    Cleaners present = std::exchange(cleaners, {});  // what an action registers waits for the next run
    try {
        for (const auto& [name, clean] : present) {
            logit(moment + name);
            clean();
        }
    } catch (...) {
        // Actions that have already run come back too, so the next run repeats them. `merge`
        // overwrites nothing: one registered meanwhile wins over the old one of its name.
        cleaners.merge(present);
        throw;
    }
}
