/*
 * Converts numbers to text and back with `to_chars` and `from_chars`, which ignore the locale.
 */
#include "base/text/numbers.h"

#include <array>
#include <charconv>
#include <cmath>

namespace {

template <class Number>
std::optional<Number> read(std::string_view text) {
    Number number;
    const auto [end, failure] = std::from_chars(text.data(), text.data() + text.size(), number);
    // Leftover characters, as in "12a", make it fail, as do a leading blank or "+", which
    // `from_chars` does not accept.
    return failure == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

}  // namespace

std::string textOf(double number) {
    constexpr double allDigitsKnown = 0x1p53;
    std::array<char, 32> text;
    char *const begin = text.data(), *const end = begin + text.size();
    // Up to 2^53 a double holds whole numbers exactly, so they are written in full; 14 digits
    // would round 123456789012345. Zero takes the other way, which keeps the sign of "-0".
    if (number != 0 && number == std::trunc(number) && std::abs(number) <= allDigitsKnown)
        return {begin, std::to_chars(begin, end, std::int64_t(number)).ptr};
    return {begin, std::to_chars(begin, end, number, std::chars_format::general, 14).ptr};
}

std::optional<double> numberIn(std::string_view text) {
    const auto number = read<double>(text);
    // `from_chars` also reads "inf" and "nan".
    return number && std::isfinite(*number) ? number : std::nullopt;
}

std::optional<std::int64_t> wholeIn(std::string_view text) {
    return read<std::int64_t>(text);
}
