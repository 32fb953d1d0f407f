#pragma once

#include "platform/shapes.h"

inline constexpr double narrowestText = .85, smallestFontSize = 9;

namespace toolkit {

// What a text that is too wide may do beside getting narrower and smaller.
struct Leeway {
    double height = 0;    // that it may take; 0: one line of its own size, or two of the smallest
    bool isName = false;  // somebody typed it, so it may be cut and end in "…"
};

}  // namespace toolkit

// Fits a text into a width: it becomes narrower, down to 85 %, then smaller, down to size 9, in two lines if
// it can be larger so. If that is not enough, a name is cut, and any other text becomes too narrow: its
// layout should give it more room. Call it again whenever the text changes.
void squeeze(ui::Text&, double width, toolkit::Leeway = {});

void squeeze(ui::Node&, double width);  // several texts as one, neither broken nor cut
