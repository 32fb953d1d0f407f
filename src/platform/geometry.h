#pragma once

// Canvas units: x to the right, y down. The canvas is 320 by 480; `screen()` tells what is visible of it and
// around it.
namespace ui {

struct Point {
    double x = 0, y = 0;
};
struct Size {
    double w = 0, h = 0;
};
struct Rect {
    double x = 0, y = 0, w = 0, h = 0;
};

// A fraction of the object's own size; above 1 counts as 1.
struct Anchor {
    double x = .5, y = .5;
};
inline constexpr Anchor Centre{}, TopLeft{0, 0}, Top{.5, 0}, TopRight{1, 0}, Left{0, .5}, Right{1, .5},
    BottomLeft{0, 1}, Bottom{.5, 1}, BottomRight{1, 1};

// Where an object stands, and which point of it stands there.
struct Place {
    double x = 0, y = 0;
    Anchor anchor = Centre;
};

}  // namespace ui
