#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// Numbers as text, whatever language the desktop speaks: the decimal mark is always a point.
std::string textOf(double);                             // at most 14 digits, whole numbers bare; "-0" is one
std::optional<double> numberIn(std::string_view);       // the whole text, or none
std::optional<std::int64_t> wholeIn(std::string_view);  // the same for a whole number
