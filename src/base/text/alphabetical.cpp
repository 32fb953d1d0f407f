#include "base/text/alphabetical.h"

#include "base/text/letters.h"

std::string alphabetical(std::string_view text) {
    // In UTF-8 "À" to "ÿ" share their first byte; the second counts up through capitals, then small letters.
    constexpr char accentedLead = '\xC3';
    constexpr std::string_view plainLetters = "aaaaaaaceeeeiiiidnooooo*ouuuuyty";
    std::string key;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const char c = text[i];
        if (c == accentedLead && i + 1 < text.size())
            key += plainLetters[static_cast<unsigned char>(text[++i]) % plainLetters.size()];
        else
            key += letters::lower(c);
    }
    return key;
}
