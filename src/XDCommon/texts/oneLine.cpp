/*
 * Goes through the text once for each unwanted mark and puts its substitute in place. The marks
 * are UTF-8 strings of one to three bytes, so they are searched as strings, not as characters.
 */
#include "XDCommon/texts/oneLine.h"

#include <string_view>

namespace {

struct Unwanted {
    std::string_view mark, instead;
};
constexpr Unwanted unwanted[] = {
    {"\n", " "},     {"\r", " "},     {"\v", " "},    {"\f", " "},    {"\u0085", " "},
    {"\u2028", " "}, {"\u2029", " "}, {"\u061C", ""}, {"\u200E", ""}, {"\u200F", ""},
    {"\u202A", ""},  {"\u202B", ""},  {"\u202C", ""}, {"\u202D", ""}, {"\u202E", ""},
    {"\u2066", ""},  {"\u2067", ""},  {"\u2068", ""}, {"\u2069", ""},
};

}  // namespace

std::string oneLine(std::string text) {
    // The search goes on behind the substitute, or at the same place if that is empty, so
    // neighbouring marks are all found. "a\r\nb" gets two blanks.
    for (const auto& [mark, instead] : unwanted)
        for (std::size_t at = 0; (at = text.find(mark, at)) != std::string::npos; at += instead.size())
            text.replace(at, mark.size(), instead);
    return text;
}
