/*
 * Presses the option toggles and checks the record behind them, which they edit in place,
 * including the options that one toggle switches along with another.
 */
#include "rounds/choice/options/XDWidgetImmediateRoundOptions.h"

#include "support/OnScreen.h"

using Toggles = XDWidgetImmediateRoundOptions;

TEST(ImmediateRoundOptions, EditTheRecordAndKeepTheTogglesInStep) {
    OnScreen device;
    RoundOptions options{.useTimer = true};
    device.show<Toggles>({options, true, true, true, true}, {.y = 50});
    // Metrics need numbered arrows and exclude the timer, so one press changes three options.
    device.press("#metrics");
    EXPECT_EQ(options, (RoundOptions{.numberedArrows = true, .useShotMetrics = true}));
    device.press("#numbered");  // it was switched on with the metrics
    EXPECT_EQ(options, RoundOptions{});
    device.press("#insideOut");
    EXPECT_EQ(options, RoundOptions{.useInsideOut = true});
}

TEST(ImmediateRoundOptions, WhatIsNotShownIsSwitchedOffByTheOthers) {
    OnScreen device;
    RoundOptions options{.useTimer = true, .numberedArrows = true};
    device.show<Toggles>({.roundOptions = options, .allowShotMetrics = true}, {.y = 50});
    EXPECT_FALSE(device.shows("#timer") || device.shows("#numbered") || device.shows("#insideOut"));
    device.press("#metrics");
    // Both hidden options were on, and pressing metrics clears them as well.
    EXPECT_EQ(options, RoundOptions{.useShotMetrics = true});
}
