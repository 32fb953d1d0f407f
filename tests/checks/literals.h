#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

// A text in double quotes in C++ source.
struct Literal {
    std::string text;  // as in the source
    // The function that gets it: "tr" for both texts in `tr(won ? "a" : "b", n)`. Empty unless the text is
    // the whole first argument.
    std::string call;
};
std::vector<Literal> literalsIn(std::string_view source);  // without those in comments

std::vector<std::string_view> tokensOf(std::string_view source);  // words, literals and single characters

using SourceTexts = std::map<std::string, std::string>;  // by path
SourceTexts sourcesOfTheApp();                           // in the current folder, the project's root
