#pragma once

#include <functional>
#include <memory>
#include <string>

#include "app/OneShotActions.h"
#include "base/Present.h"
#include "base/Scope.h"

// Start, suspend, resume and exit. The database is open between them, and opens behind the splash.
class LifeCycle : public Present<LifeCycle> {
public:
    void listen();     // to the platform, whose start event then leads to the menu
    void doExitApp();  // the simulator goes on, with its database closed

    // Each runs once: before the database closes, or when it is open again. A timer needs neither if it is
    // started by `afterOpen`.
    void assertSuspendAction(Scope& owner, const std::string& key, std::function<void()>);
    void assertResumeAction(Scope& owner, const std::string& key, std::function<void()>);

    // Each holds while any of its answers is held: `scope_.keep(lifeCycle().gDontExitOnMenuSuspend())`.
    [[nodiscard]] Hold gDontExitOnMenuSuspend();  // else a suspend on the menu ends the app
    [[nodiscard]] Hold gIsUsingSystemResource();  // camera or library; ends with a resume too

private:
    void start();
    void suspend();
    void resume();
    void exit();

    void openDatabase();
    void opened();
    void offerToTryAgain(const std::string& reason);
    void closeDatabase();

    bool isRunning_ = false;  // from a completed open until the database closes
    bool awaitsAnswer_ = false;
    Hold splash_, indicator_;
    app::OneShotActions suspendActions_, resumeActions_;
    std::weak_ptr<void> staysOnMenu_, usesSystemResource_;
    Scope waits_;  // end when the database closes
    Scope scope_;
};

inline LifeCycle& lifeCycle() {
    return LifeCycle::get();
}
