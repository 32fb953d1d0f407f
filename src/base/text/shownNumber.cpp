/*
 * Writes numbers for display by swapping the point and commas of `textOf` and `comma_value` for
 * the marks of the language.
 */
#include "base/text/shownNumber.h"

#include "base/text/numbers.h"
#include "base/text/utilsString.h"
#include "base/tr.h"

namespace {

std::string withMarksOfTheLanguage(std::string_view number) {
    std::string text;
    // A single pass, so a mark just put in is not swapped again: "1,234.5" can become "1.234,5".
    for (const char c : number)
        text += c == '.' ? tr("decimalMark") : c == ',' ? tr("thousandsSeparator") : std::string(1, c);
    return text;
}

}  // namespace

std::string shownNumber(double number) {
    return withMarksOfTheLanguage(textOf(number));
}

std::string shownCount(std::int64_t count) {
    return withMarksOfTheLanguage(utilsString::comma_value(double(count)));
}

std::string shownCount(std::int64_t count, const std::string& one, const std::string& several) {
    return shownCount(count) + ' ' + (count == 1 ? one : several);
}
