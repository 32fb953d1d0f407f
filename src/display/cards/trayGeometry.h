#pragma once

#include <vector>

#include "platform/geometry.h"

namespace display {

// The distance of a card's lines from its right edge, where the handle of the tray is.
inline constexpr double handleInset = 32;

enum class TrayAlign { Right, Left };  // the end of its row at which the handle waits

struct TrayShape {
    int buttonCount = 0;
    double rowWidth = 0, height = 44, buttonSize = 36;
    int maxPerRow = 6, alwaysShowButtonCount = 0;
    TrayAlign align = TrayAlign::Right;
};

// Where the drawer stands in its row when it is open or closed, and where the parts lie in the drawer.
struct TrayGeometry {
    double openX, closeX;
    std::vector<ui::Rect> rows;
    std::vector<ui::Point> buttons;  // their top-left corners
    ui::Point arrow;                 // its centre
};

TrayGeometry trayGeometry(const TrayShape&);

}  // namespace display
