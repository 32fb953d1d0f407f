/*
 * Checks the rough shape of an address by position, without a regular expression.
 */
#include "equipment/setup/isEmailAddress.h"

bool equipment::isEmailAddress(const std::string& text) {
    const auto isLetter = [](char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); };
    // Starting at 1 demands a character before the "@".
    const std::size_t at = text.find('@', 1);
    if (at == std::string::npos || text.find(' ') != std::string::npos) return false;
    for (std::size_t dot = at + 2; dot + 2 < text.size(); ++dot)
        if (text[dot] == '.' && isLetter(text[dot + 1]) && isLetter(text[dot + 2])) return true;
    return false;
}
