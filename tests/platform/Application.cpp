/*
 * Checks that std::stod and std::to_string still use a point when the desktop's numeric locale
 * uses a comma.
 */
#include "platform/inside/Application.h"

#include <gmock/gmock.h>

#include <clocale>
#include <cstdlib>
#include <filesystem>

#include "support/DesktopLocale.h"

// Runs itself again under a desktop that writes 1,82.
TEST(Application, KeepsThePointInNumbers) {
    // Set only for the second run, which does the checks and returns; without it each run would
    // start another.
    if (std::getenv("COMMA_TEST")) {
        ASSERT_STREQ(std::setlocale(LC_CTYPE, nullptr), "C.UTF-8");  // so Qt has taken over the desktop's
        EXPECT_EQ(std::stod("1.82"), 1.82);
        EXPECT_EQ(std::to_string(1.5), "1.500000");
        return;
    }
    const DesktopLocale spanish("es_ES");
    // LC_ALL is emptied because a value there would override LC_NUMERIC.
    const std::string desktop = "LC_ALL= LC_CTYPE=C.UTF-8 LC_NUMERIC=es_ES ";
    const std::string self = std::filesystem::read_symlink("/proc/self/exe");
    const std::string again = "'" + self + "' --gtest_filter=Application.KeepsThePointInNumbers";
    EXPECT_EQ(std::system(("COMMA_TEST=1 " + desktop + again).c_str()), 0);
}
