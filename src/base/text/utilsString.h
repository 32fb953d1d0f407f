#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace utilsString {
inline constexpr std::string_view whiteSpace = " \t\n\v\f\r";

std::string comma_value(std::optional<double> amount);  // "1,234.5"; none: "???"
std::string comma_value(std::string_view amount);
// With a capital first letter.
std::string capitalized(std::string text);
std::string trim(std::string_view);  // removes white space at both ends
std::vector<std::string> explode(std::string_view divider, std::string_view text);  // empty if the divider is
}  // namespace utilsString
