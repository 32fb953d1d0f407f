/*
 * Checks the splash screen that covers the app during long work. It stays up as long as somebody
 * keeps a Hold from showSplashScreen(), and its text can be changed meanwhile.
 */
#include "app/UtilsSplashScreen.h"

#include <gmock/gmock.h>

#include "Shown.h"

using testing::ElementsAre;
using testing::IsEmpty;

TEST(Splash, StaysAndKeepsTheScreenLitUntilTheLastHolderLetsGo) {
    Shown device;
    Hold backup = splash().showSplashScreen(), resume = splash().showSplashScreen();
    resume.reset();
    EXPECT_TRUE(device.find("#SPLASH"));
    EXPECT_EQ(device.logged("awake").back()["on"], true);
    backup.reset();
    EXPECT_FALSE(device.find("#SPLASH"));
    EXPECT_EQ(device.logged("awake").back()["on"], false);
}

TEST(Splash, ShowsTheNewestMessage) {
    Shown device;
    // Said while no splash is up, so it is lost and does not turn up later.
    splash().setTextMessage("Too early");
    Hold backup = splash().showSplashScreen("A");
    // The new Hold exists before the old one is let go, so the splash never comes down in between.
    // Showing it without a text keeps "A".
    backup = splash().showSplashScreen();
    EXPECT_THAT(device.texts(), ElementsAre("A"));
    backup = splash().showSplashScreen("B");
    EXPECT_THAT(device.texts(), ElementsAre("B"));
    splash().setTextMessage();
    EXPECT_THAT(device.texts(), IsEmpty());
    EXPECT_TRUE(device.find("#SPLASH"));
}

TEST(Splash, LetsNoTouchThrough) {
    Shown device({.window = tallPhone});
    Hold backup = splash().showSplashScreen("Wait");
    // The tall window runs from -110 to 590, so the outer points lie one unit inside its corners.
    for (const ui::Point at : {ui::Point{1, -109}, {160, 240}, {319, 589}}) device.tapAt(at);
    EXPECT_EQ(device.gotThrough, 0);
    backup.reset();
    device.tapAt({160, 240});
    EXPECT_GT(device.gotThrough, 0);
}
