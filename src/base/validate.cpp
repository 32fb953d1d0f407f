/*
 * Trims texts and cuts them to a limit in bytes, marking the result if something was cut.
 */
#include "base/validate.h"

#include "base/utilsString.h"

namespace validate {

Trimmed doTrim(std::string_view value, std::size_t maxLength) {
    std::string text = utilsString::trim(value);
    if (text.size() <= maxLength) return {std::move(text)};
    const auto isInsideCharacter = [&text](std::size_t at) {
        return (text[at] & 0b1100'0000) == 0b1000'0000;
    };
    // Backs up to the first byte of a UTF-8 character: "aé" has three bytes, so a limit of 2 would
    // split the é and leaves "a".
    std::size_t end = maxLength;
    while (end > 0 && isInsideCharacter(end)) --end;
    text.resize(end);
    return {std::move(text), true};
}

Trimmed trimName(std::string_view value) {
    return doTrim(value, maxLengthName);
}
Trimmed trimHorizontalSight(std::string_view value) {
    return doTrim(value, maxLengthHorizontalSight);
}
Trimmed trimSysLogMessage(std::string_view value) {
    return doTrim(value, maxLengthSysLog);
}

}  // namespace validate
