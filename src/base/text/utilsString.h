#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace utilsString {
inline constexpr std::string_view whiteSpace = " \t\n\v\f\r";

std::string comma_value(std::optional<double> amount);  // "1,234.5"; none: "???"
std::string comma_value(std::string_view amount);
// With a capital first letter, for a word that otherwise stands within a sentence.
std::string capitalized(std::string text);
std::string trim(std::string_view);  // without white space at its ends
std::vector<std::string> explode(std::string_view divider, std::string_view text);  // no divider: nothing
}  // namespace utilsString
