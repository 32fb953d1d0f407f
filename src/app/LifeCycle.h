#pragma once

#include <functional>
#include <memory>
#include <string>

#include "app/OneShotActions.h"
#include "base/Present.h"
#include "base/Scope.h"

// Start, suspend, resume and exit of the app. The database is open while the app runs, and opens behind the
// splash.
class LifeCycle : public Present<LifeCycle> {
public:
    // Connects to the events of the platform: its start event opens the database and leads to the menu.
    void listen();
    void doExitApp();  // the simulator goes on, with its database closed

    // Actions that run once: before the database closes, or when it is open again. Timers of
    // `Scope::afterOpen` wait for the database by themselves.
    void assertSuspendAction(Scope& owner, const std::string& key, std::function<void()>);
    void assertResumeAction(Scope& owner, const std::string& key, std::function<void()>);
    void deassertSuspendAction(const std::string& key) { suspendActions_.remove(key); }
    void deassertResumeAction(const std::string& key) { resumeActions_.remove(key); }

    // Each lasts as long as a result of it is held: `scope_.keep(lifeCycle().gDontExitOnMenuSuspend())`.
    [[nodiscard]] Hold gDontExitOnMenuSuspend();  // a suspend on the menu does not end the app
    [[nodiscard]] Hold gIsUsingSystemResource();  // camera or picture library; ends with a resume, too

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
