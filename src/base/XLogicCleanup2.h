#pragma once

#include <functional>
#include <map>
#include <string>

// Actions that a screen registers while it builds its parts: for the time it stops showing, and for its end.
// A name stands for one action; registered again, it replaces the first.
class XLogicCleanup2 {
public:
    void assertOnExit(const std::string& name, std::function<void()> cleaner);
    void assertOnDestroy(const std::string& name, std::function<void()> cleaner);

    // Each action once, in no particular order. One that throws ends the run and leaves all registered.
    void doOnExit();
    void doOnDestroy();
    void clean();  // both

private:
    using Cleaners = std::map<std::string, std::function<void()>>;
    static void run(Cleaners&, const char* moment);

    Cleaners onExitCleaners_, onDestroyCleaners_;
};
