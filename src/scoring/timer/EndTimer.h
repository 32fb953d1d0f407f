#pragma once

#include "base/Scope.h"
#include "scoring/panel/EndInFocus.h"

class XDBlockingTimer;

namespace scoring {

// Opens the shooting clock over each end of a timed end-set that still has its time before it, and keeps how
// much of that was used.
class EndTimer {
public:
    EndTimer(const EndInFocus& focus, OnNewest onNewest) : focus_(focus), onNewest_(std::move(onNewest)) {}

    static bool isOfferedIn(const XLogicSet&);
    static void takeSecondsOf(const XLogicSet&);  // into the settings of the clock

    void endCameIntoFocus();  // perhaps again: then an open clock runs on, and a closed one stays closed
    void settingsClosed();    // the tab that sets the clock and may have switched it on
    void finish();            // the archer leaves the screen

private:
    XLogicEnd& end() const { return *focus_.setEnd; }
    bool isDue() const;
    void pauseStoredState();
    void enableTimer();
    void createTimer();
    void destroyTimer();
    void shootingComplete(int secondsLeft);

    const EndInFocus& focus_;
    OnNewest onNewest_;
    std::optional<Uuid> openedFor_;
    std::weak_ptr<XDBlockingTimer> blockingTimer_;
    Scope scope_;
};

}  // namespace scoring
