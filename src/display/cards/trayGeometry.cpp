#include "display/cards/trayGeometry.h"

#include <algorithm>

namespace display {

namespace {

constexpr double buttonGap = 4, buttonTop = 2, arrowInset = 10;
constexpr double handle = 24;               // what shows of a closed tray
constexpr double lead = 25, tail = 5;       // room before and after the buttons, from the handle on
constexpr double overhang = 5;              // beyond the end of the row, where it hides the round corners
constexpr double leftX = -4, leftLead = 8;  // of an open tray on the left, and of its last button

}  // namespace

TrayGeometry trayGeometry(const TrayShape& tray) {
    const bool isRight = tray.align == TrayAlign::Right;
    const int inFirstRow = std::min(tray.maxPerRow, tray.buttonCount);
    const double step = tray.buttonSize + buttonGap, width = lead + inFirstRow * step + tail;
    const double uncovered = tray.alwaysShowButtonCount * step;

    TrayGeometry geometry{.openX = isRight ? tray.rowWidth - width : leftX,
                          .closeX = isRight ? tray.rowWidth - handle - uncovered : handle + uncovered - width,
                          .rows = {{0, 0, width + overhang, tray.height}},
                          .buttons = {},
                          .arrow = {isRight ? arrowInset : width - arrowInset, tray.height / 2}};

    // The second row begins after the buttons that a closed tray still shows.
    if (const double indent = lead + uncovered; tray.buttonCount > tray.maxPerRow)
        geometry.rows.push_back(isRight
                                    ? ui::Rect{indent, tray.height, width + overhang - indent, tray.height}
                                    : ui::Rect{0, tray.height, width - indent, tray.height});

    for (int button = 0; button < tray.buttonCount; ++button) {
        const int row = button / tray.maxPerRow;
        const double fromHandle = button % tray.maxPerRow * step + (row > 0 ? uncovered : 0);
        geometry.buttons.push_back(
            {isRight ? lead + fromHandle : leftLead + (inFirstRow - 1) * step - fromHandle,
             buttonTop + row * tray.height});
    }
    return geometry;
}

}  // namespace display
