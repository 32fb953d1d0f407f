#include "app/phone.h"

#include <gmock/gmock.h>

#include "platform/test/Device.h"

TEST(Phone, IsOfTheKindThatItWasStartedAs) {
    test::program([](const StartOptions&) { return nullptr; });
    for (const std::string kind : {"ios", "android", "simulator"}) {
        test::Device device({.kind = kind});
        device.start();
        EXPECT_EQ(gOSType(), kind);
    }
}
