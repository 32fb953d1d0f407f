/*
 * Starts the app in debug mode and checks that shot metrics are offered once the cloud state is
 * set to authoring, then times and places a shot and looks for its marks on the screen.
 */
#include <gmock/gmock.h>

#include "data/sync/utilsCloudState.h"
#include "support/Journey.h"
#include "support/Scoring.h"

namespace {

struct DebugJourney : Journey {
    DebugJourney() : Journey({.debug = true}) {}
};

TEST_F(DebugJourney, MeasuresShotsWhileConnectedToTheCloud) {
    press({"#SHOOT", "New event", "Target", "Advanced"});
    EXPECT_FALSE(find("#metrics"));
    back();
    // The first dialog was left before this, so the option is looked for in a new one.
    utilsCloudState::setCloudDeviceState(utilsCloudState::cloudDeviceState_Authoring);
    press({"New event", "Target", "Advanced", "#metrics", "OK", "#SCORE_TARGET"});
    press("#slot1");
    advance(5000);
    press("#STOP");
    press("#STARS5");
    thumb::place(*this, 1, {0, 0});
    EXPECT_TRUE(shows("10/10::1X"));
    thumb::place(*this, 1, {0, 3 * thumb::ring});
    press("#slot1");
    EXPECT_TRUE(shows("5 of 5"));
    back();
    EXPECT_TRUE(find("#qelIcons/shotMetrics.png"));
}

}  // namespace
