#include <gmock/gmock.h>

#include "platform/test/Device.h"

using testing::Contains;

TEST(FirstScreen, ShowsTheNameAndAnswers) {
    struct Case {
        std::string edition, name;
    };
    for (const Case& c : {Case{"archer", "Archer"}, Case{"coach", "Coach"}}) {
        test::Device device({.edition = c.edition});
        device.start();
        EXPECT_THAT(device.texts(), Contains(c.name));
        const double width = device.find("Shoot")->w;
        device.tap("Shoot", 2);
        EXPECT_THAT(device.texts(), Contains("2 arrows"));
        device.advance(1000);
        EXPECT_EQ(device.find("Shoot")->w, width) << "it springs back";
    }
}
