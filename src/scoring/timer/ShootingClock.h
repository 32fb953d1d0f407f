#pragma once

#include <vector>

#include "scoring/timer/TimerOptions.h"

namespace scoring {

// The clock of a shooting range: it sends the archers to the line, lets them shoot, rest and pull their
// arrows. It has no screen, no sound and no timer. Whoever drives it passes the seconds and plays the cues.
class ShootingClock {
public:
    enum class Phase { ToTheLine, Shoot, Rest, Pull };
    enum class State { Paused, Running, Stopped };  // stopped: all lines have shot
    enum class Signal {
        SECONDS,
        STOPSHOOTING,
        STOPSHOOTING_AND_REST,
        STOPSHOOTING_NEXTGROUPTOLINE,
        STOPSHOOTING_AND_RESTART,
        START_SHOOTING,
        START_SHOOTING_AFTER_REST,
        TOTHELINE,
        PROCEEDTOARROWS,
        HOLDTHELINE,
    };
    struct Cues {
        std::vector<Signal> heard{};  // all at once
        bool isShootingOver = false;  // a line has had its time
    };

    explicit ShootingClock(const TimerOptions&);  // paused, with all of the first phase before it

    // While paused.
    Cues play();

    // While running. After a hold-up several seconds pass at once: of their signals only those of the newest
    // phase are still of use, and of the shootings that nobody could follow one counts.
    Cues pass(int seconds);
    Cues pause();

    // In both.
    Cues restart();  // the phase, with its full time
    Cues advance();  // to the next phase

    // While stopped: first the one, then the other.
    Cues pullArrows();
    void initNextCycle();  // paused

    State state() const { return timerState_; }
    Phase phase() const { return timerPhase_; }
    int timeRemaining() const { return timeRemaining_; }  // of the phase, in seconds
    int phaseLength() const;
    int shootingTimeLeft() const { return timerPhase_ == Phase::Shoot ? timeRemaining_ : 0; }
    bool isWarning() const;  // shooting is over soon
    int currentLineIndex() const { return options_.currentLineIndex; }

private:
    void begin(Phase);
    void sendToTheLine();
    Cues updatePhase();
    Cues endShooting();

    TimerOptions options_;
    State timerState_ = State::Paused;
    Phase timerPhase_{};
    int timeRemaining_ = 0;
    int linesShotThisCycle_ = 1;  // with the one that shoots
};

}  // namespace scoring
