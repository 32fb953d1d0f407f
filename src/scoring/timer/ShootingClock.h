#pragma once

#include <vector>

#include "scoring/timer/TimerOptions.h"

namespace scoring {

// The clock of a shooting range. It sends archers to the line, and lets them shoot, rest and pull their
// arrows. Its owner passes the seconds and plays the signals.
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
        std::vector<Signal> heard{};  // to be played together
        bool isShootingOver = false;  // a line has had its time
    };

    explicit ShootingClock(const TimerOptions&);  // paused, with the full time of the first phase

    // While paused.
    Cues play();

    // While running. After a delay several seconds pass at once: then only the signals of the newest phase
    // are given, and several shootings that ended count as one.
    Cues pass(int seconds);
    Cues pause();

    // While paused or running.
    Cues restart();  // the phase, with its full time
    Cues advance();  // to the next phase

    // While stopped, in this order.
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
    int linesShotThisCycle_ = 1;  // including the one that is shooting
};

}  // namespace scoring
