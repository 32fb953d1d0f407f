#pragma once

#include "app/look/fonts.h"

namespace appValues {

// A swipe goes farther sideways than this, and its slope stays below that.
inline constexpr double swipeXDeltaMin = 50, swipeYDeltaPercentMax = .2;

// The look of texts that explain something.
inline constexpr const char* SPLAINATION_FONTNAME = ItalicFontName;
inline constexpr double SPLAINATION_FONTSIZE = 12;

}  // namespace appValues
