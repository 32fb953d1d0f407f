#pragma once

#include "base/Scope.h"
#include "scoring/panel/EndInFocus.h"

class XDBlockingTimer;

namespace scoring {

// Opens the shooting clock for each end of a timed end-set that was not timed yet, and stores how much of the
// time was used.
class EndTimer {
public:
    EndTimer(const EndInFocus& focus, WithFreshRecords withFreshRecords)
        : focus_(focus), withFreshRecords_(std::move(withFreshRecords)) {}

    static bool isOfferedIn(const XLogicSet&);
    static void takeSecondsOf(const XLogicSet&);  // copies them into the settings of the clock

    void endCameIntoFocus();  // for the same end, an open clock runs on and a closed one stays closed
    void settingsClosed();    // those of the clock, which may have been switched on there
    void finish();            // when the archer leaves the screen

private:
    XLogicEnd& end() const { return *focus_.setEnd; }
    bool isDue() const;
    void pauseStoredState();
    void enableTimer();
    void createTimer();
    void destroyTimer();
    void shootingComplete(int secondsLeft);

    const EndInFocus& focus_;
    WithFreshRecords withFreshRecords_;
    std::optional<Uuid> openedFor_;
    std::weak_ptr<XDBlockingTimer> blockingTimer_;
    Scope scope_;
};

}  // namespace scoring
