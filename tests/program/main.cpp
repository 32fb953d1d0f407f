#include <gtest/gtest.h>

#include "platform/test/Device.h"
#include "program/start.h"

int main(int count, char** words) {
    testing::InitGoogleTest(&count, words);
    test::program(startArcher);
    return RUN_ALL_TESTS();
}
