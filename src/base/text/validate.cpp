/*
 * Trims and shortens typed texts to their limits and checks the form of email addresses.
 */
#include "base/text/validate.h"

#include "base/text/utilsString.h"

namespace validate {

std::string_view cutTo(std::string_view text, std::size_t maxLength) {
    if (text.size() <= maxLength) return text;
    // In UTF-8 the second and later bytes of a character begin with the bits 10. Cutting "aé" to 2
    // bytes would split the "é", so `end` moves back to 1 and "a" is left.
    const auto isInsideCharacter = [text](std::size_t at) { return (text[at] & 0b1100'0000) == 0b1000'0000; };
    std::size_t end = maxLength;
    while (end > 0 && isInsideCharacter(end)) --end;
    return text.substr(0, end);
}

std::string doTrim(std::string_view value, std::size_t maxLength) {
    // `cutTo` returns a view into the temporary text of `trim`, so the copy must be made within
    // this expression.
    return std::string(cutTo(utilsString::trim(value), maxLength));
}

std::string trimName(std::string_view value) {
    return doTrim(value, maxLengthName);
}
std::string trimHorizontalSight(std::string_view value) {
    return doTrim(value, maxLengthHorizontalSight);
}
std::string trimSysLogMessage(std::string_view value) {
    return doTrim(value, maxLengthSysLog);
}

bool isEmailAddress(std::string_view text) {
    const auto isLetter = [](char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); };
    const std::size_t at = text.find('@', 1);
    if (at == std::string::npos || text.find(' ') != std::string::npos) return false;
    for (std::size_t dot = at + 2; dot + 2 < text.size(); ++dot)
        if (text[dot] == '.' && isLetter(text[dot + 1]) && isLetter(text[dot + 2])) return true;
    return false;
}

}  // namespace validate
