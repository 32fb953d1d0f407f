/*
 * Turns drawings made around an origin of their own into the pen's coordinates. Shapes and discs
 * send their points through placed(), which applies scale, turn and origin, while strokes and
 * fletchings are built from shapes. Widths of ink grow with the scale, so a thing keeps its look
 * at any size. Frames nest: at() returns a changed copy and leaves the sketch it was called on as
 * it was. The copies share one pen by reference, which has to outlive them.
 */
#include "app/look/inside/Sketch.h"

#include <cmath>
#include <numbers>

namespace app {

// The new origin is given in the outer frame, so it is placed with the outer scale and turn, not
// the new ones. From an origin of (10, 0) and a scale of 2, at({5, 0}, .5) leads to an origin of
// (20, 0) and a scale of 1. Turns add up, and are kept in radians.
Sketch Sketch::at(ui::Point origin, double scale, double degrees) const {
    Sketch inner = *this;
    inner.origin_ = placed(origin);
    inner.scale_ *= scale;
    inner.radians_ += degrees * std::numbers::pi / 180;
    return inner;
}

void Sketch::shape(std::vector<ui::Point> points, ui::Paint fill, double inkWidth) const {
    // The points came by value, so they can be moved in place without a change to the caller's
    // list.
    for (ui::Point& point : points) point = placed(point);
    pen_.shape(points, std::move(fill), ink, inkWidth * scale_);
}

// A stroke is a rectangle with square ends, so it can be filled and have an inked rim like other
// shapes. The two ends must differ, because their distance is a divisor.
void Sketch::stroke(ui::Point from, ui::Point to, double width, ui::Paint fill, double inkWidth) const {
    const double part = width / 2 / std::hypot(to.x - from.x, to.y - from.y);
    // This is the stroke's direction turned by a right angle and cut to half the width. From (0,
    // 0) to (10, 0) with a width of 4, part is .2 and the offset (0, 2), which gives the corners
    // (0, 2), (10, 2), (10, -2) and (0, -2).
    const double x = (from.y - to.y) * part, y = (to.x - from.x) * part;
    shape({{from.x + x, from.y + y}, {to.x + x, to.y + y}, {to.x - x, to.y - y}, {from.x - x, from.y - y}},
          std::move(fill), inkWidth);
}

// Drawn as a square box whose corners are rounded until nothing straight is left. The frame's turn
// affects where the centre lands, but the box itself need not be turned, since a disc looks the
// same at every angle.
void Sketch::disc(ui::Point centre, double radius, ui::Paint fill, double inkWidth) const {
    const ui::Point at = placed(centre);
    const double across = 2 * radius * scale_;
    pen_.box({.at = {at.x, at.y},
              .size = {across, across},
              .corner = across,
              .fill = std::move(fill),
              .line = ink,
              .lineWidth = inkWidth * scale_});
}

// Both vanes come from the same numbers, mirrored at the shaft by the sign of side. They reach 8
// to either side, and the ink adds a little to that. Three thin barbs in half transparent ink run
// on each vane, slanting forward to the shaft, and are drawn after the vane so that they lie on
// it.
void Sketch::fletching(ui::Paint color) const {
    for (const double side : {-1., 1.}) {
        shape({{1, 8 * side}, {35, 8 * side}, {44, side}, {9, side}}, color, .8);
        for (const double x : {12., 20., 28.})
            stroke({x, 6.2 * side}, {x + 4, 2.8 * side}, .6, ui::Rgba{ink.r, ink.g, ink.b, .5});
    }
}

// Scales and turns around the frame's origin first, then shifts. With an origin of (10, 10), a
// scale of 2 and a turn of 90 degrees, (3, 0) lands on (10, 16): where y grows downwards, positive
// degrees turn clockwise.
ui::Point Sketch::placed(ui::Point p) const {
    const double cos = std::cos(radians_) * scale_, sin = std::sin(radians_) * scale_;
    return {origin_.x + p.x * cos - p.y * sin, origin_.y + p.x * sin + p.y * cos};
}

}  // namespace app
