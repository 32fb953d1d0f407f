#pragma once

#include <array>
#include <span>
#include <string_view>
#include <vector>

#include "base/Uuid.h"
#include "platform/geometry.h"

namespace faces {

// The scores of a face's rings in one scoring style.
struct RingValues {
    Uuid style;
    int innerHalf;               // of the innermost ring
    std::array<int, 10> byRing;  // from the centre; a face with fewer rings uses the first ones
    int wholeShaft = 0;          // for a whole shaft within the inner half; then inside-out is ignored
};

// A face of rings of equal width, around its centre or around each of several spots.
struct RingFace {
    std::string_view type;
    int rings;
    std::span<const RingValues> styles;
    double spotShare = 1;            // the diameter of a spot as a share of the whole
    std::vector<ui::Point> spots{};  // art units
    bool firstSpotWinsTie = false;
};

std::span<const RingFace> ringFaces();

}  // namespace faces
