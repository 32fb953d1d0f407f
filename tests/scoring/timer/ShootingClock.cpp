/*
 * Tests the clock's logic without a screen. Time is passed in by hand, in seconds, and each call
 * returns the cues that fall due. The helpers turn those cues into text, so that a whole cycle can
 * be compared with one string. The cases cover the phases, the order of the lines, pausing and
 * skipping, long gaps between calls, and reading options from JSON.
 */
#include "scoring/timer/ShootingClock.h"

#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "support/PlainRun.h"

using namespace scoring;

namespace {

// Indexed by the value of the signal, so the order must match that enumeration, and a new signal
// needs its word at the same place.
constexpr const char* words[] = {"beep",  "over",        "over, rest", "over, next line", "over, again",
                                 "shoot", "shoot again", "to line",    "to arrows",       "hold"};

// Joins signals that fall together with a plus, in the order they were given. Without signals the
// text is empty, which heardFrom() uses to leave out silent seconds.
std::string said(const ShootingClock::Cues& cues) {
    std::string text;
    for (const auto signal : cues.heard)
        text += (text.empty() ? "" : " + ") + std::string(words[int(signal)]);
    return text;
}

// What is heard in each second after the start.
std::string heardFrom(ShootingClock& clock, int seconds) {
    std::string heard = "0 " + said(clock.play());
    for (int second = 1; second <= seconds; ++second)
        if (const std::string now = said(clock.pass(1)); !now.empty())
            heard += " | " + std::to_string(second) + ' ' + now;
    return heard;
}

TEST(ShootingClock, SignalsEachPhaseOfItsRange) {
    const struct {
        TimerOptions options;
        const char* heard;
    } cases[] = {
        {{.totalSeconds = 9, .warningCountdown = 2, .toTheLineSeconds = 3},
         "0 to line | 1 beep | 2 beep | 3 shoot | 10 beep | 11 beep | 12 over"},
        {{.totalSeconds = 9, .warningCountdown = 0, .toTheLineSeconds = 0}, "0 shoot | 9 over"},
        {{.totalSeconds = 5, .warningCountdown = 2, .toTheLineSeconds = 2, .modeId = LineMode::abLines},
         "0 to line | 1 beep | 2 shoot | 5 beep | 6 beep | 7 over, next line + beep | 8 beep | 9 shoot | 12 "
         "beep | "
         "13 beep | 14 over"},
        {{.totalSeconds = 5,
          .warningCountdown = 1,
          .toTheLineSeconds = 0,
          .pauseBetweenCycles = 4,
          .autoRepeat = true},
         "0 shoot | 4 beep | 5 over, rest | 9 shoot again | 13 beep | 14 over, rest"},
        {{.totalSeconds = 6, .warningCountdown = 1, .toTheLineSeconds = 0, .autoRepeat = true},
         "0 shoot | 5 beep | 6 over, again | 11 beep | 12 over, again"},
    };
    // In the first case shooting starts at 3 and ends at 3 + 9 = 12, so a countdown of 2 beeps at
    // 10 and 11. With two lines, 2 + 5 = 7 ends the first line and begins the walk of the second,
    // which shoots from 9 to 14. With a rest of 4, shooting ends at 5 and starts again at 9, with
    // no beep during the rest.
    for (const auto& [options, heard] : cases) {
        ShootingClock clock(options);
        EXPECT_EQ(heardFrom(clock, 14), heard);
    }
}

// Three ends give 1 2, 2 1, 1 2. The line that shot last is already there, so initNextCycle() lets
// it begin.
TEST(ShootingClock, TheLineThatShotLastShootsFirstInTheNextEnd) {
    ShootingClock clock({.totalSeconds = 5, .toTheLineSeconds = 0, .modeId = LineMode::abcdLines});
    std::vector<int> lines;
    for (int end = 1; end <= 3; ++end) {
        clock.play();
        for (int line = 1; line <= 2; ++line) {
            lines.push_back(clock.currentLineIndex());
            // Skips the rest of this line's time. After the second line the clock stops by itself,
            // which the check after the loop relies on.
            clock.advance();
        }
        EXPECT_EQ(clock.state(), ShootingClock::State::Stopped);
        EXPECT_EQ(said(clock.pullArrows()), "to arrows");
        clock.initNextCycle();
    }
    EXPECT_THAT(lines, testing::ElementsAre(1, 2, 2, 1, 1, 2));
}

TEST(ShootingClock, CallsTheLineBackOnlyWhileItShoots) {
    ShootingClock clock({.totalSeconds = 30, .warningCountdown = 0, .toTheLineSeconds = 3});
    clock.play();
    // Nobody is shooting yet, so a pause on the way to the line is silent, and going on repeats
    // the call to the line.
    EXPECT_EQ(said(clock.pause()), "");
    EXPECT_EQ(said(clock.play()), "to line");
    // Three seconds to the line and two of shooting, which leaves 28 of 30.
    clock.pass(5);
    EXPECT_EQ(said(clock.pause()), "hold");
    EXPECT_EQ(clock.timeRemaining(), 28);
    EXPECT_EQ(said(clock.pass(3)), "") << "it is paused";
    EXPECT_EQ(said(clock.play()), "shoot");
    // Gives the full 30 seconds back. The pause after it shows that a skip from a paused clock
    // still ends the shooting aloud.
    clock.restart();
    EXPECT_EQ(clock.timeRemaining(), 30);
    clock.pause();
    EXPECT_EQ(said(clock.advance()), "over") << "and no signal to shoot";
}

TEST(ShootingClock, SendsNobodyShootingWhileItIsPaused) {
    ShootingClock clock({.totalSeconds = 30, .toTheLineSeconds = 3, .autoRepeat = true});
    // The clock has not been started. Skipping moves it on to shooting, but the signal is held
    // back until play() is called.
    EXPECT_EQ(said(clock.advance()), "");
    EXPECT_EQ(clock.phase(), ShootingClock::Phase::Shoot);
    EXPECT_EQ(said(clock.advance()), "") << "shooting begins again";
    EXPECT_EQ(said(clock.play()), "shoot");
    EXPECT_EQ(said(clock.advance()), "over, again");
}

TEST(ShootingClock, ABeepNeverTakesThePlaceOfTheSignalToStop) {
    ShootingClock clock({.totalSeconds = 20, .toTheLineSeconds = 5, .modeId = LineMode::abLines});
    clock.play();
    clock.pass(24);
    // The pass runs from second 24 to 27, over the end of the first line at 5 + 20 = 25 and a beep
    // of the next walk. Both must be reported, since the beep alone would leave archers shooting.
    EXPECT_EQ(said(clock.pass(3)), "over, next line + beep");
}

TEST(ShootingClock, AfterAHoldUpOnlyTheNewestSignalIsHeardAndOneEndCounts) {
    ShootingClock clock(
        {.totalSeconds = 20, .toTheLineSeconds = 5, .pauseBetweenCycles = 10, .autoRepeat = true});
    clock.play();
    // 69 seconds in one step: the walk, two complete ends with their rests, and 4 seconds of the
    // third end. That leaves 20 - 4 = 16.
    const auto cues = clock.pass(5 + 20 + 10 + 20 + 10 + 4);
    EXPECT_EQ(said(cues), "shoot again");
    // A flag and not a count, so the two ends that passed in one step are reported as one. The
    // next second must not report it again.
    EXPECT_TRUE(cues.isShootingOver);
    EXPECT_EQ(clock.timeRemaining(), 16);
    EXPECT_FALSE(clock.pass(1).isShootingOver);
}

TEST(TimerOptions, ReadWhatOtherVersionsAndHandsHaveWritten) {
    const PlainRun run;
    const TimerOptions options{
        .totalSeconds = 1200, .autoRepeat = true, .modeId = LineMode::abLines, .currentLineIndex = 2};
    EXPECT_EQ(TimerOptions::fromJson(options.toJson()), options);
    EXPECT_EQ(TimerOptions::fromJson(
                  Json::parse(R"({"totalSeconds": -5, "warningCountdown": "x", "modeId": "threeLines",
                                                    "currentLineIndex": 7, "pauseBetweenCycles": -1})")),
              (TimerOptions{.totalSeconds = 1}));
}

}  // namespace
