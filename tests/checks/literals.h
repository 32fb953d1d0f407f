#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

// A text in double quotes in C++ source.
struct Literal {
    std::string text;  // as written
    std::string call;  // "tr" for both of `tr(won ? "a" : "b", n)`; empty unless it is a whole first argument
};
std::vector<Literal> literalsIn(std::string_view source);  // not those in comments

std::vector<std::string_view> tokensOf(std::string_view source);  // words, literals and single signs

using SourceTexts = std::map<std::string, std::string>;  // by path
SourceTexts sourcesOfTheApp();                           // for a test that runs in the project's root
