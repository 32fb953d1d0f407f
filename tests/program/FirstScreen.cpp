/*
 * Starts the app on a test device, double-taps the Shoot button and checks the resulting text and
 * the button's return to its width.
 */
#include <gmock/gmock.h>

#include "platform/test/Device.h"

using testing::Contains;

TEST(FirstScreen, ShowsTheTitleAndAnswers) {
    test::Device device;
    device.start();
    device.advance(1000);
    EXPECT_TRUE(device.find("#TITLE"));
    const double width = device.find("Shoot")->w;
    device.tap("Shoot", 2);
    device.advance(1000);
    EXPECT_THAT(device.texts(), Contains("2 arrows"));
    EXPECT_EQ(device.find("Shoot")->w, width) << "it springs back";
}
