/*
 * Checks that the named stopwatch writes its log in debug runs only. The first timerEnd comes
 * before any start and is answered with a complaint; 2000 milliseconds on the clock are then told
 * as 2 seconds.
 */
#include "base/time/utilsTimer.h"

#include <gmock/gmock.h>

#include "support/PlainRun.h"

using testing::ElementsAre;
using testing::IsEmpty;

TEST(Stopwatch, TellsTheSecondsInDebugRunsOnly) {
    for (const bool debug : {false, true}) {
        PlainRun run({.debug = debug});
        utilsTimer::timerEnd("open");
        utilsTimer::timerStart("open");
        run.advance(2000);
        utilsTimer::timerEnd("open");
        if (debug)
            EXPECT_THAT(run.log, ElementsAre("You should call gTimerStart for name: open",
                                             "Delta Seconds: 2 -- open"));
        else
            EXPECT_THAT(run.log, IsEmpty());
    }
}
