/*
 * Turns passing seconds and the archer's commands into phases and the signals to be heard. It has
 * no time source: the owner calls `pass`, which counts down while the clock is running. `pass` and
 * `advance` both leave a finished phase through `updatePhase`, which hands the end of shooting to
 * `endShooting`. After the last line the clock stops, until `pullArrows` and `initNextCycle`
 * prepare the next cycle.
 */
#include "scoring/timer/ShootingClock.h"

#include <utility>

namespace scoring {

using enum ShootingClock::Signal;

ShootingClock::ShootingClock(const TimerOptions& options) : options_(options) {
    sendToTheLine();
}

ShootingClock::Cues ShootingClock::play() {
    timerState_ = State::Running;
    if (timerPhase_ == Phase::ToTheLine) return {{TOTHELINE}};
    if (timerPhase_ == Phase::Shoot) return {{START_SHOOTING}};
    return {};
}

ShootingClock::Cues ShootingClock::pass(int seconds) {
    Cues all;
    // Goes second by second, so that time left over counts for the next phase: with 2 seconds left
    // to the line, `pass(5)` takes 3 from the shooting time. The loop ends early if the clock
    // stops.
    for (; seconds > 0 && timerState_ == State::Running; --seconds) {
        --timeRemaining_;
        Cues cues = updatePhase();
        const bool isPhaseNew = !cues.heard.empty() && cues.heard.front() != SECONDS;
        // A countdown tick never displaces the signal of a new phase, but that signal displaces
        // whatever came before.
        if (isPhaseNew || all.heard.empty()) all.heard = std::move(cues.heard);
        all.isShootingOver |= cues.isShootingOver;
    }
    return all;
}

ShootingClock::Cues ShootingClock::pause() {
    timerState_ = State::Paused;
    if (timerPhase_ == Phase::Shoot) return {{HOLDTHELINE}};
    return {};
}

ShootingClock::Cues ShootingClock::restart() {
    // With a full time above 0 the phase stays the same, and at most a tick is heard.
    timeRemaining_ = phaseLength();
    return updatePhase();
}

ShootingClock::Cues ShootingClock::advance() {
    // The phase ends as if its time had run out, so skipping the rest of a shooting also reports
    // it as over.
    timeRemaining_ = 0;
    Cues cues = updatePhase();
    // Nobody may shoot before the clock runs: `play` gives that signal.
    const auto sendsShooting = [](Signal signal) {
        return signal == START_SHOOTING || signal == START_SHOOTING_AFTER_REST ||
               signal == STOPSHOOTING_AND_RESTART;
    };
    if (timerState_ == State::Paused) std::erase_if(cues.heard, sendsShooting);
    return cues;
}

ShootingClock::Cues ShootingClock::pullArrows() {
    begin(Phase::Pull);
    return {{PROCEEDTOARROWS}};
}

// The line that shot last begins.
void ShootingClock::initNextCycle() {
    linesShotThisCycle_ = 1;
    sendToTheLine();
    timerState_ = State::Paused;
}

int ShootingClock::phaseLength() const {
    // In the order of `Phase`, whose value is the index. Pulling arrows has no time limit and
    // counts as 0.
    const int lengths[] = {options_.toTheLineSeconds, options_.totalSeconds, options_.pauseBetweenCycles, 0};
    return lengths[int(timerPhase_)];
}

bool ShootingClock::isWarning() const {
    return timerPhase_ == Phase::Shoot && timeRemaining_ <= options_.warningCountdown;
}

void ShootingClock::begin(Phase phase) {
    timerPhase_ = phase;
    timeRemaining_ = phaseLength();
}

void ShootingClock::sendToTheLine() {
    begin(options_.toTheLineSeconds > 0 ? Phase::ToTheLine : Phase::Shoot);
}

ShootingClock::Cues ShootingClock::updatePhase() {
    if (timerPhase_ == Phase::ToTheLine) {
        if (timeRemaining_ > 0) return {{SECONDS}};
        begin(Phase::Shoot);
        return {{START_SHOOTING}};
    }
    if (timerPhase_ == Phase::Rest) {
        if (timeRemaining_ > 0) return {};
        begin(Phase::Shoot);
        return {{START_SHOOTING_AFTER_REST}};
    }
    Cues cues = timeRemaining_ > 0 ? Cues() : endShooting();
    // The tick goes to the back, because `pass` recognises a new phase by the first signal.
    if (timeRemaining_ > 0 && timeRemaining_ <= options_.warningCountdown) cues.heard.push_back(SECONDS);
    return cues;
}

ShootingClock::Cues ShootingClock::endShooting() {
    // With automatic repeat the same line shoots again and again; the clock neither changes lines
    // nor stops by itself.
    if (options_.autoRepeat) {
        const bool hasRest = options_.pauseBetweenCycles > 0;
        begin(hasRest ? Phase::Rest : Phase::Shoot);
        return {{hasRest ? STOPSHOOTING_AND_REST : STOPSHOOTING_AND_RESTART}, true};
    }
    const int lines = int(linesOf(options_.modeId).size());
    if (linesShotThisCycle_ < lines) {
        ++linesShotThisCycle_;
        // Lines count from 1 and wrap around: of two lines, 1 leads to 2 and 2 to 1.
        options_.currentLineIndex = options_.currentLineIndex % lines + 1;
        sendToTheLine();
        return {{STOPSHOOTING_NEXTGROUPTOLINE}, true};
    }
    timerState_ = State::Stopped;
    return {{STOPSHOOTING}, true};
}

}  // namespace scoring
