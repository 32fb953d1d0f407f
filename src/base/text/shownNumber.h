#pragma once

#include <cstdint>
#include <string>

// Numbers as the archer's language writes them. What is stored, sent or exported takes `textOf` instead.
std::string shownNumber(double);       // "8.5", "8,5"
std::string shownCount(std::int64_t);  // "12,000", "12 000"
// "1 end", "12 ends"
std::string shownCount(std::int64_t, const std::string& one, const std::string& several);
