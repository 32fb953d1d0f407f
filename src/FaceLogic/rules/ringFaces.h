#pragma once

#include <array>
#include <span>
#include <string_view>
#include <vector>

#include "base/Uuid.h"
#include "platform/geometry.h"

namespace faces {

// What the rings of a face count in one scoring style.
struct RingValues {
    Uuid style;
    int innerHalf;               // of the innermost ring
    std::array<int, 10> byRing;  // from the centre; a face with fewer rings has the first ones
    int wholeShaft = 0;          // for a shaft all within the inner half; the style then has no inside-out
};

// A face of rings of equal width, around its centre or around each of several spots.
struct RingFace {
    std::string_view type;
    int rings;
    std::span<const RingValues> styles;
    double spotShare = 1;            // of the diameter
    std::vector<ui::Point> spots{};  // art units
    bool firstSpotWinsTie = false;
};

std::span<const RingFace> ringFaces();

}  // namespace faces
