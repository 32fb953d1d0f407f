/*
 * Sets up GoogleTest and an application without a display, then runs the tests.
 */
#include <gtest/gtest.h>

#include "platform/inside/Application.h"

using platform::Application;

int main(int count, char** arguments) {
    testing::InitGoogleTest(&count, arguments);
    Application::withoutDisplay();
    return RUN_ALL_TESTS();
}
