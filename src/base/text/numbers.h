#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// Numbers as text for files and keys: the decimal mark is a point in every language.
std::string textOf(double);                             // at most 14 digits: "8.5", "12", "-0"
std::optional<double> numberIn(std::string_view);       // none unless the whole text is a number
std::optional<std::int64_t> wholeIn(std::string_view);  // the same for whole numbers
