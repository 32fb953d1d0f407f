#pragma once

#include "platform/shapes.h"

inline constexpr double narrowestText = .85, smallestFontSize = 9;

namespace toolkit {

// What a text may do beside getting narrower and smaller.
struct Leeway {
    double height = 0;    // the most that it may take; 0: that of its own line, or two of the smallest type
    bool isName = false;  // a person typed it: it may end in "…"
};

}  // namespace toolkit

// Fits a text into `width`: it is squeezed to 85 %, then set smaller down to 9, in two lines where those can
// be larger than one. Hand it all the free room that there is. What does not fit even so is cut if it is a
// name; any other text is squeezed on, which is a fault of its layout. Call it again after each new text.
void squeeze(ui::Text&, double width, toolkit::Leeway = {});

void squeeze(ui::Node&, double width);  // several texts as one: to 85 %, then smaller
