#pragma once

#include "platform/Paint.h"

// How a tab looks, whether it is chosen or not. Both looks can be read in sunlight.
struct TabLook {
    ui::Color title, plate, outline;
    double plateAlpha, outlineWidth;
};
constexpr TabLook tabLook(bool isChosen) {
    return isChosen ? TabLook{"VERY_DARK_ORANGE", "ORANGE_LIGHT", "VERY_DARK_ORANGE", 1, 2}
                    : TabLook{"DARK_ORANGE", "WHITE", "GRAY_MEDIUM", .5, 1};
}

inline constexpr double tabHeight = 32;  // enough for a thumb, with the line on which the tabs stand
