#pragma once

#include <cstdint>
#include <string>

// Numbers for the screen, as the archer's language writes them. Use `textOf` to store, send or export one.
std::string shownNumber(double);       // "8.5", "8,5"
std::string shownCount(std::int64_t);  // "12,000", "12 000"
// "1 end", "12 ends"
std::string shownCount(std::int64_t, const std::string& one, const std::string& several);
