/*
 * Helpers that group digits, capitalize, trim and split texts.
 */
#include "base/text/utilsString.h"

#include <algorithm>

#include "base/text/letters.h"
#include "base/text/numbers.h"

namespace utilsString {

std::string comma_value(std::optional<double> amount) {
    return amount ? comma_value(textOf(*amount)) : "???";
}

std::string comma_value(std::string_view amount) {
    std::string text(amount);
    const std::size_t first = text.starts_with('-');
    // Grouping stops at the first character that is no digit, so decimals and exponents stay as
    // they are.
    const std::size_t end = std::min(text.find_first_not_of("0123456789", first), text.size());
    // Works from right to left, so the positions still to come do not shift. For "-1234567"
    // `first` is 1 and `end` 8; commas go in at 5 and 2, giving "-1,234,567".
    for (std::size_t at = end; at > first + 3;) text.insert(at -= 3, 1, ',');
    return text;
}

std::string capitalized(std::string text) {
    // Changes ASCII letters only; a first "é" stays small.
    if (!text.empty()) text[0] = letters::upper(text[0]);
    return text;
}

std::string trim(std::string_view text) {
    const auto first = text.find_first_not_of(whiteSpace);
    if (first == std::string_view::npos) return {};
    return std::string(text.substr(first, text.find_last_not_of(whiteSpace) - first + 1));
}

std::vector<std::string> explode(std::string_view divider, std::string_view text) {
    if (divider.empty()) return {};
    std::vector<std::string> pieces;
    // Neighbouring dividers give empty pieces: "a,,b" gives "a", "" and "b". An empty text gives
    // one empty piece.
    for (std::size_t end; (end = text.find(divider)) != std::string_view::npos;
         text.remove_prefix(end + divider.size()))
        pieces.emplace_back(text.substr(0, end));
    pieces.emplace_back(text);
    return pieces;
}

}  // namespace utilsString
