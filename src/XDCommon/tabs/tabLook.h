#pragma once

#include "platform/Paint.h"

// How every tab looks. The chosen one is the strongest; both can be read in the sun.
struct TabLook {
    ui::Color title, plate, outline;
    double plateAlpha, outlineWidth;
};
constexpr TabLook tabLook(bool isChosen) {
    return isChosen ? TabLook{"VERY_DARK_ORANGE", "ORANGE_LIGHT", "VERY_DARK_ORANGE", 1, 2}
                    : TabLook{"DARK_ORANGE", "WHITE", "GRAY_MEDIUM", .5, 1};
}

inline constexpr double tabHeight = 32;  // enough for a thumb; the line that tabs stand on is at its foot
