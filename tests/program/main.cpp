/*
 * Gives test::program the start function startSetUp, then runs all GoogleTest tests.
 */
#include <gtest/gtest.h>

#include "platform/test/Device.h"
#include "support/startSetUp.h"

int main(int count, char** words) {
    testing::InitGoogleTest(&count, words);
    test::program(startSetUp);
    return RUN_ALL_TESTS();
}
