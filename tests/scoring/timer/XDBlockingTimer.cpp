/*
 * Tests the full-screen timer with its buttons, sounds and colours, and its hold on the device's
 * screen. The fixture stores the options, opens the timer as a popup and counts the ends it
 * reports. Tests advance the time in milliseconds and read the log of sounds and of the awake
 * state. One test looks at the pixels of the picture itself.
 */
#include "scoring/timer/XDBlockingTimer.h"

#include <QImage>
#include <nlohmann/json.hpp>

#include "platform/inside/Stage.h"
#include "scoring/ScoringScreen.h"

using namespace scoring;

namespace {

struct BlockingTimer : ScoringScreen {
    // The options go into timerUtility first, because the popup works on that setting and writes
    // back to it.
    Ptr<XDBlockingTimer> open(const TimerOptions& options) {
        timerUtility.set(options);
        const auto timer = nav().popup<XDBlockingTimer>(
            nav().showing(), {.timerOptions = timerUtility, .endOfCycleCallback = [this] { ++ends; }});
        settle();
        return timer;
    }
    // Returns the sounds logged since the last call. Tests also call it and drop the result, to
    // leave earlier sounds out of the next comparison.
    std::vector<std::string> newSounds() {
        std::vector<std::string> names;
        for (const Json& sound : newlyLogged("sound")) names.push_back(sound["name"]);
        return names;
    }
    bool isAwake() const { return logged("awake").back()["on"]; }
    int ends = 0;
};

TEST_F(BlockingTimer, KeepsTrueTimeForTwentyMinutesAlsoThroughSuspends) {
    open({.totalSeconds = 3000, .toTheLineSeconds = 0});
    tap("#CONTROL_PLAY");
    double elapsed = 0;
    const auto wait = [&](double ms) {
        advance(ms);
        elapsed += ms;
    };
    // Each round takes 56.7 + 3.217 = 59.917 seconds, so after twenty 1198.34 have passed. An
    // error at each suspend would add up to something visible.
    for (int minute = 1; minute <= 20; ++minute) {
        wait(56'700);
        suspend();
        wait(3'217);
        resume();
    }
    // The next whole second, 1199 here. The checks stand 50 ms before and after it, where the
    // display must change from 30:02 to 30:01.
    const int second = int(elapsed / 1000) + 1;
    const auto shown = [&](int secondsLeft) {
        return std::to_string(secondsLeft / 60) + (secondsLeft % 60 < 10 ? ":0" : ":") +
               std::to_string(secondsLeft % 60);
    };
    wait(second * 1000 - 50 - elapsed);
    EXPECT_TRUE(shows(shown(3000 - second + 1)));
    wait(100);
    EXPECT_TRUE(shows(shown(3000 - second)));
    EXPECT_TRUE(isAwake()) << "the splash of a resume has let the screen go dark";
}

TEST_F(BlockingTimer, GivesTheSignalsOfARangeThatArchersCanCount) {
    open({.totalSeconds = 5, .warningCountdown = 2, .toTheLineSeconds = 2});
    newSounds();
    tap("#CONTROL_PLAY");
    advance(900);
    // Two chimes call to the line. They are played one after the other, so some time has to pass
    // before both are in the log.
    EXPECT_THAT(newSounds(), ElementsAre("clearChime", "clearChime"));
    // Now at 7.4 seconds: a warning at 1, one chime to shoot at 2, warnings at 5 and 6, and the
    // end at 7.
    advance(6500);
    EXPECT_THAT(newSounds(),
                ElementsAre("timeWarning", "clearChime", "timeWarning", "timeWarning", "timeOver"));
    EXPECT_TRUE(shows("0:00"));
    press(tr("pullArrows"));
    advance(500);
    EXPECT_THAT(newSounds(), ElementsAre("clearChime", "clearChime", "clearChime"));
    // Skips the walk to the line, so that the pause below comes during shooting and gives the five
    // signals to stop.
    press({tr("nextTimerCycle"), "#CONTROL_TOEND", "#CONTROL_PLAY"});
    newSounds();
    press("#CONTROL_PAUSE");
    advance(1000);
    EXPECT_EQ(newSounds(), std::vector<std::string>(5, "timeOver"));
    EXPECT_FALSE(isAwake());
}

TEST_F(BlockingTimer, IsGreenOnlyWhileArrowsMayFly) {
    const auto isGreen = [] {
        const QImage& picture = ui::Stage::get().picture();
        // The upper half is enough for the background and leaves out the lower part of the
        // picture. The colour must match exactly.
        for (int y = 0; y < picture.height() / 2; ++y)
            for (int x = 0; x < picture.width(); ++x)
                if (picture.pixelColor(x, y) == QColor("#00CC00")) return true;
        return false;
    };
    open({.totalSeconds = 60, .toTheLineSeconds = 0});
    EXPECT_FALSE(isGreen());
    press("#CONTROL_PLAY");
    EXPECT_TRUE(isGreen());
    press("#CONTROL_PAUSE");
    EXPECT_FALSE(isGreen());
}

TEST_F(BlockingTimer, IsSilentOnRequestAndCountsTheEndsThatItWasAskedToCount) {
    open({.totalSeconds = 5,
          .toTheLineSeconds = 0,
          .autoRepeat = true,
          .autoCounting = true,
          .soundEnabled = false});
    newSounds();
    tap("#CONTROL_PLAY");
    // Ends of 5 seconds repeat without a rest, so those at 5 and 10 are counted and the third is
    // still running.
    advance(12'500);
    EXPECT_THAT(newSounds(), IsEmpty());
    EXPECT_EQ(ends, 2);
}

TEST_F(BlockingTimer, ADoubleTapIsOneTap) {
    open({.totalSeconds = 20, .toTheLineSeconds = 10});
    // If both taps counted, the second would pause the clock again.
    tap("#CONTROL_PLAY", 2);
    advance(500);
    tap("#CONTROL_TOEND", 2);
    // The double tap has skipped the walk alone. Had it counted twice, shooting would be over too
    // and there would be no pause button.
    advance(1500);
    EXPECT_TRUE(find("#CONTROL_PAUSE"));
    tap("#CONTROL_TOEND", 2);
    settle();
    EXPECT_TRUE(find(tr("pullArrows")));
}

TEST_F(BlockingTimer, TwoButtonsInQuickSuccessionBothAct) {
    open({.totalSeconds = 20, .toTheLineSeconds = 10});
    tap("#CONTROL_PLAY");
    // The guard against double taps must not swallow a quick tap on a different button.
    tap("#CONTROL_TOEND");
    settle();
    EXPECT_TRUE(shows(tr("shoot")));
}

TEST_F(BlockingTimer, KeepsTheLineThatShootsNext) {
    auto timer = open({.modeId = LineMode::abLines});
    press({"#CONTROL_TOEND", "#CONTROL_TOEND"});
    key("back");
    EXPECT_EQ(timerUtility.get().currentLineIndex, 2);
    EXPECT_FALSE(nav().isPopupOpen());
}

}  // namespace
