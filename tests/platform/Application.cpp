#include "platform/inside/Application.h"

#include <gmock/gmock.h>

#include <clocale>
#include <cstdlib>
#include <filesystem>

#include "support/PlainRun.h"

// Started again under a desktop that writes 1,82.
TEST(Application, KeepsThePointInNumbers) {
    if (std::getenv("COMMA_TEST")) {
        ASSERT_STREQ(std::setlocale(LC_CTYPE, nullptr), "es_ES.UTF-8");  // so Qt has taken over the desktop's
        EXPECT_EQ(std::stod("1.82"), 1.82);
        EXPECT_EQ(std::to_string(1.5), "1.500000");
        return;
    }
    const TemporaryFolder folder;
    const std::string place = folder.path, self = std::filesystem::read_symlink("/proc/self/exe");
    ASSERT_EQ(std::system(("localedef -i es_ES -f UTF-8 " + place + "/es_ES.UTF-8").c_str()), 0);
    EXPECT_EQ(std::system(("COMMA_TEST=1 LC_ALL=es_ES.UTF-8 LOCPATH=" + place + ' ' + self +
                           " --gtest_filter=Application.KeepsThePointInNumbers")
                              .c_str()),
              0);
}
