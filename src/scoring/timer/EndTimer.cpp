/*
 * Opens the clock as a pop-up for the end in focus and writes the result into that end.
 * `createTimer` opens it if the end is due, after copying the seconds into the clock's settings.
 * When shooting is complete, the end becomes FINISHED and so is no longer due. The pop-up is held
 * weakly, so closing it also works if it has already gone.
 */
#include "scoring/timer/EndTimer.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "app/Navigation.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/RoundOptions.h"
#include "model/scoring/XLogicRound.h"
#include "scoring/timer/XDBlockingTimer.h"

namespace scoring {

namespace {

// The end-set's own time comes first, then that of the round set, then the usual one. Zero counts
// as not set, and an empty optional is never greater than 0.
int secondsPerEnd(const XLogicSet& set) {
    if (set.secondsPerEnd > 0) return *set.secondsPerEnd;
    const auto ofRoundSet = set.roundSet ? set.roundSet->secondsPerEnd : std::nullopt;
    return ofRoundSet > 0 ? *ofRoundSet : RoundOptions::usualSecondsPerEnd;
}

}  // namespace

bool EndTimer::isOfferedIn(const XLogicSet& set) {
    const XLogicRoundType& type = *set.round()->roundType;
    return !set.shotMetrics && (type.canUseTimer() || type.isPracticeSession());
}

// Replaces the total alone; the other settings of the clock stay as they are.
void EndTimer::takeSecondsOf(const XLogicSet& set) {
    TimerOptions options = endScoringTimerOptions.get();
    options.totalSeconds = secondsPerEnd(set);
    endScoringTimerOptions.set(options);
}

void EndTimer::endCameIntoFocus() {
    pauseStoredState();
    // The end is remembered even if no clock is due. Coming back to the same end can thus close a
    // clock, but not open one.
    if (std::exchange(openedFor_, end().uuid) != end().uuid) {
        destroyTimer();
        createTimer();
    } else if (!isDue()) {
        destroyTimer();
    }
}

void EndTimer::settingsClosed() {
    if (focus_.endSet->isLocked() || !isOfferedIn(*focus_.endSet)) return;
    withFreshRecords_([this] {
        if (focus_.endSet->timerEnabled) enableTimer();
    });
}

void EndTimer::finish() {
    scope_.clear();
    // `end()` needs an end in focus, and there may be none.
    if (focus_.setEnd) pauseStoredState();
}

// Another device may have left this end's clock running.
void EndTimer::pauseStoredState() {
    if (end().timerState == TimerState::RUNNING && !end().isLocked())
        end().setTimerStatus(TimerState::PAUSED);
}

bool EndTimer::isDue() const {
    using enum TimerState;
    const TimerState state = end().timerState;
    return focus_.endSet->timerEnabled && !end().isLocked() && !end().isComplete && state != CANCELED &&
           state != FINISHED && state != NA;
}

void EndTimer::enableTimer() {
    XLogicSet& set = *focus_.endSet;
    // The total set in the clock's settings becomes the end-set's own, so `createTimer` copies the
    // same number back. An open clock is closed first and replaced by one with the new time.
    set.secondsPerEnd = endScoringTimerOptions.get().totalSeconds;
    set.save();
    destroyTimer();
    if (focus_.setEnd) createTimer();
}

void EndTimer::createTimer() {
    if (!isDue()) return;
    takeSecondsOf(*focus_.endSet);
    blockingTimer_ = nav().popup<XDBlockingTimer>(
        scope_, {.timerOptions = endScoringTimerOptions,
                 .shootingCompleteCallback = [this](int secondsLeft) { shootingComplete(secondsLeft); }});
}

void EndTimer::destroyTimer() {
    if (const auto timer = std::exchange(blockingTimer_, {}).lock()) timer->exit();
}

void EndTimer::shootingComplete(int secondsLeft) {
    withFreshRecords_([&] {
        const int total = secondsPerEnd(*focus_.endSet);
        // With 120 seconds in all and 30 left, 90 were used. The limits keep the result between 0
        // and the total.
        end().deltaSeconds = std::clamp(total - secondsLeft, 0, total);
        end().setTimerStatus(TimerState::FINISHED);
    });
}

}  // namespace scoring
