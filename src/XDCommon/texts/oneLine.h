#pragma once

#include <algorithm>
#include <string>

// For a place that has the height of one line: line breaks become blanks.
inline std::string oneLine(std::string text) {
    std::ranges::replace_if(
        text, [](char c) { return c == '\n' || c == '\r'; }, ' ');
    return text;
}
