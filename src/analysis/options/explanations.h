#pragma once

#include "XDCommon/texts/XDText.h"

// The texts above the choices of a tab.
namespace analysis {

inline XDText::Options explanation(std::string text, double width) {
    return {.text = std::move(text), .width = width - 10, .font = ItalicFontName, .fontSize = 11};
}

inline XDText::Options notice(std::string text, double width) {  // shown instead of choices
    return {.text = std::move(text), .width = width - 8, .font = BoldFontName, .fontSize = 14};
}

}  // namespace analysis
