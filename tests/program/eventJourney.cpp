#include <gmock/gmock.h>

#include "support/Journey.h"

using testing::Contains, testing::IsSupersetOf;

namespace {

TEST_F(Journey, AnEventIsMovedToYesterdayAtANewLocationAndSummedUp) {
    press({"#SHOOT", "New event", "Target", "Round types", "Australian Indoor 1", "OK", "#SUBMIT"});
    press({"#SCORE_TARGET", "#ENDSETCONFIG", "#SWITCH_TARGET_TO_SCORECARD"});
    back();
    press({"#ROW1", "#ROW2", "#ROW3"});
    back();

    press({"Event #1", "#TRAY", "#CONFIGURE", "#LOCATION", "#PLUS", "#TRAY", "#EDIT"});
    type(" West");
    press({"OK", "#SUBMIT", "#competitionNot", "#CALENDAR", "13", "OK"});
    answer("Yes");
    settle();
    back();
    EXPECT_THAT(texts(), IsSupersetOf({"New Location West", "Mon Nov 13, 2023"}));

    restart();
    press({"#SHOOT", "#TRAY", "#SUMMARY"});
    EXPECT_THAT(texts(), IsSupersetOf({"Event #1", "Mon Nov 13, 2023", "15/300"}));
    back();

    press({"#TRAY", "#CONFIGURE", "#LOCATION", "#TRAY", "#DELETE"});
    answer("Yes");
    settle();
    EXPECT_ANY_THROW(press("New Location West"));
    back();
    EXPECT_TRUE(shows("New Location West")) << "the event was there all the same";
}

}  // namespace
