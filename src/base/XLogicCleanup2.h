#pragma once

#include <functional>
#include <map>
#include <string>

// Actions that a screen registers while it is built, to run when it stops showing ("exit") or is destroyed.
// An action replaces an earlier one of the same name.
class XLogicCleanup2 {
public:
    void assertOnExit(const std::string& name, std::function<void()> cleaner);
    void assertOnDestroy(const std::string& name, std::function<void()> cleaner);

    // Runs each action once, in any order, and forgets it. If one throws, the rest is skipped and all stay.
    void doOnExit();
    void doOnDestroy();
    void clean();  // both

private:
    using Cleaners = std::map<std::string, std::function<void()>>;
    static void run(Cleaners&, const char* moment);

    Cleaners onExitCleaners_, onDestroyCleaners_;
};
