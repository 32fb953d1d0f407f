#include <gmock/gmock.h>

#include <set>

#include "literals.h"

// In Turkish the C library finds no small letter for "I", and a key that is made with it fits nothing.
TEST(Sources, TakeLettersFromNoLanguageOfTheComputer) {
    const std::set<std::string_view> ofTheLibrary{"tolower", "toupper", "isalpha", "isalnum",
                                                  "islower", "isupper", "strcoll", "strcasecmp"};
    for (const auto& [file, source] : sourcesOfTheApp())
        for (const std::string_view token : tokensOf(source))
            EXPECT_FALSE(ofTheLibrary.contains(token))
                << file << ": " << token << "; see base/text/letters.h";
}
