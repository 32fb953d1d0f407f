/*
 * Tests the timer that opens over an end on the scoring screen. The fixture sets five seconds to
 * walk to the line and opens a round with the timer on. Tests then run the clock, leave it in
 * various ways and change its settings on the configuration tab. They check what the screen shows
 * and what the end and its set have stored.
 */
#include "scoring/timer/EndTimer.h"
#include "model/scoring/XLogicSet.h"

#include <nlohmann/json.hpp>

#include "data/signals.h"
#include "scoring/ScoringScreen.h"
#include "scoring/timer/TimerOptions.h"

namespace {

struct TimedEnd : ScoringScreen {
    // The options are set before the round is opened, because the timer appears at once and starts
    // from them.
    TimedEnd() {
        scoring::endScoringTimerOptions.set({.toTheLineSeconds = 5});
        set = open(newRound("Vegas 300", {.useTimer = true}));
    }
    bool isTimerOpen() const { return find("#CONTROL_TOSTART").has_value(); }
    TimerState stateOf(int end) const {
        return XLogicSet::fetchSetIfExists(set->uuid)->endNumbered(end)->timerState;
    }
    Ptr<XLogicSet> set;
};

TEST_F(TimedEnd, OpensOverEachEndOnceAndKeepsTheTimeThatWasUsed) {
    EXPECT_TRUE(shows("0:05"));
    EXPECT_FALSE(find(tr("shotsComplete"))) << "before there was any shooting";
    tap("#CONTROL_PLAY");
    // Five seconds to the line and 31.5 of shooting. Walking is not counted and the rest is cut to
    // whole seconds, hence the 31 below.
    advance(5000 + 31'500);
    press(tr("shotsComplete"));
    EXPECT_FALSE(isTimerOpen());
    EXPECT_EQ(stateOf(1), TimerState::FINISHED);
    EXPECT_EQ(set->endNumbered(1)->deltaSeconds, 31);

    placeAll(3);
    press("#ARROW_RIGHT");
    EXPECT_TRUE(isTimerOpen());
    press(tr("cancel"));
    // End 1 is finished, so returning to it must not bring its timer back.
    press("#ARROW_LEFT");
    EXPECT_FALSE(isTimerOpen());
}

TEST_F(TimedEnd, RunsOnThroughASuspendAndAChangeFromTheService) {
    tap("#CONTROL_PLAY");
    advance(8500);
    suspend();
    advance(10'000);
    resume();
    // 8.5 + 10 + 0.1 seconds have passed, 5 of them on the way to the line, so 13.6 of 120 are
    // used. The 106.4 that remain are shown rounded up, as 1:47.
    advance(100);
    EXPECT_TRUE(shows("1:47"));
    recordChanged({RowAction::Update, set->table(), set->uuid});
    // Now 16.1 seconds are used and 103.9 remain, shown as 1:44. The reported change of the set
    // must not have reset the clock.
    advance(2500);
    EXPECT_TRUE(shows("1:44"));
}

TEST_F(TimedEnd, IsLeftInAnyPhaseWithoutATraceAndBeginsAnew) {
    // The times fall at the very start, on the way to the line, during shooting, and after the 125
    // seconds of the whole cycle.
    for (const double ms : {0., 2000., 20'000., 300'000.}) {
        tap("#CONTROL_PLAY");
        advance(ms);
        if (ms == 0) back();
        ms == 0 ? back() : restart();
        EXPECT_FALSE(nav().isPopupOpen());
        EXPECT_EQ(logged("awake").back()["on"], false);
        // Fetched again by its UUID, so that the round is opened from what is stored and not from
        // an object loaded before the restart.
        set = XLogicSet::fetchSetIfExists(set->uuid);
        open(set->round());
        EXPECT_TRUE(shows("0:05"));
    }
    press(tr("cancel"));
    place(1);
    EXPECT_THAT(stored(), testing::StartsWith("1:"));
}

TEST_F(TimedEnd, InTheRestAfterItAllOfTheTimeWasUsed) {
    press(tr("cancel"));
    scoring::endScoringTimerOptions.set(
        {.toTheLineSeconds = 0, .pauseBetweenCycles = 30, .autoRepeat = true});
    open(newRound("Vegas 300", {.useTimer = true}));
    tap("#CONTROL_PLAY");
    // Shooting takes 120 seconds and the rest 30, so this is 15 seconds into the rest. The time
    // stored is 120, without the seconds of rest.
    advance(135'000);
    EXPECT_TRUE(shows(tr("restPrepare")));
    press(tr("shotsComplete"));
    EXPECT_EQ(number("max(deltaSeconds) FROM \"end\""), 120);
}

TEST_F(TimedEnd, TheTabTurnsItOnAndOffAndSetsItsTime) {
    // The button is labelled with the present state, so pressing the one that says the timer is on
    // turns it off.
    press({tr("cancel"), "#ENDSETCONFIG", tr("timerOn")});
    back();
    EXPECT_FALSE(isTimerOpen());
    EXPECT_EQ(number("timerEnabled FROM endSet"), 0);

    press("#ENDSETCONFIG");
    EXPECT_FALSE(find("#DURATION"));
    press(tr("timerOff"));
    const ui::Rect duration = find("#DURATION").value();
    // Five taps near the lower left corner of the control take off one second each: 120 becomes
    // 115.
    tapAt({duration.x + 30, duration.y + duration.h - 15}, 5);
    back();
    EXPECT_TRUE(isTimerOpen());
    EXPECT_EQ(number("secondsPerEnd FROM endSet"), 115);
}

TEST_F(TimedEnd, APracticeSessionCanTurnItOffToo) {
    press(tr("cancel"));
    open(newPractice({.useTimer = true}));
    EXPECT_TRUE(isTimerOpen());
    press({tr("cancel"), "#ENDSETCONFIG", tr("timerOn")});
    back();
    // The minimum is used because endSet has several rows here, and it is 0 as soon as one of them
    // is turned off.
    EXPECT_EQ(number("min(timerEnabled) FROM endSet"), 0);
    EXPECT_FALSE(isTimerOpen());
}

TEST_F(TimedEnd, InALockedEventTheTabChangesNothing) {
    press(tr("cancel"));
    place(1);
    // The arrow is placed first, while the event still belongs to the user; after this it is
    // locked.
    giveAway(set->round());
    open(set->round());
    newlyLogged("sound");
    press({"#ENDSETCONFIG", tr("timerOn")});
    back();
    EXPECT_EQ(where().toast, "");
    EXPECT_FALSE(isTimerOpen());
    EXPECT_EQ(number("timerEnabled FROM endSet"), 1);
}

}  // namespace
