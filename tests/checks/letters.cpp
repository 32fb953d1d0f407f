#include <gmock/gmock.h>

#include <set>

#include "literals.h"

// In Turkish, the C library does not turn "I" into "i", so a key made with it would not be found.
TEST(Sources, TakeLettersFromNoLanguageOfTheComputer) {
    const std::set<std::string_view> ofTheLibrary{"tolower", "toupper", "isalpha", "isalnum",
                                                  "islower", "isupper", "strcoll", "strcasecmp"};
    for (const auto& [file, source] : sourcesOfTheApp())
        for (const std::string_view token : tokensOf(source))
            EXPECT_FALSE(ofTheLibrary.contains(token))
                << file << ": " << token << "; see base/text/letters.h";
}
