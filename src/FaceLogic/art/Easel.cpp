/*
 * Turns shapes in art units, measured from the middle of the face, into pen calls in the units of
 * the picture. The side fixes the scale and the line width, and `placed` adds half a side, so the
 * point {} falls in the middle of the square. Discs, sheets and long outlines end in `box`;
 * polygons and strokes go to the pen as shapes.
 */
#include "FaceLogic/art/Easel.h"

#include "FaceLogic/rules/FaceGeometry.h"

namespace faces {

Easel::Easel(ui::Pen& pen, double side, ui::Point topLeft)
    : pen_(pen),
      topLeft_(topLeft),
      side_(side),
      scale_(side / artDiameter),
      lineWidth_(std::max(.5, side / 850)) {}

ui::Point Easel::placed(ui::Point point) const {
    return {topLeft_.x + side_ / 2 + point.x * scale_, topLeft_.y + side_ / 2 + point.y * scale_};
}

void Easel::box(ui::Point centre, ui::Size size, double corner, ui::Rgba fill, ui::Rgba line,
                double width) const {
    // Callers pass a width even without a line. Left as it is, it would shrink the box by a line
    // that is not drawn.
    if (line.a == 0) width = 0;
    const ui::Point at = placed(centre);
    pen_.box({.at = {at.x, at.y},
              .size = {size.w * scale_ - width, size.h * scale_ - width},
              .corner = corner * scale_,
              .fill = fill,
              .line = line,
              .lineWidth = width});
}

void Easel::disc(ui::Point centre, double radius, ui::Rgba fill, ui::Rgba line, double weight) const {
    box(centre, {2 * radius, 2 * radius}, radius, fill, line, weight * lineWidth_);
}

void Easel::area(const Outline& outline, ui::Rgba fill, ui::Rgba line, double weight) const {
    const double width = weight * lineWidth_, radius = outline.radius;
    if (!outline.isPolygon()) {
        // Runs from left to right on one level. With a single point, front and back are the same
        // and the box is a circle.
        const ui::Point left = outline.points.front(), right = outline.points.back();
        return box({(left.x + right.x) / 2, left.y}, {right.x - left.x + 2 * radius, 2 * radius}, radius,
                   fill, line, width);
    }
    std::vector<ui::Point> points;
    // Polygons are almost round, so inwards is towards the centre.
    for (const ui::Point point : outline.points) {
        // Moves the point in by half a line: with a width of 2, a scale of 2 and a point 50 from
        // the centre, part is 1 - .5 / 50 = .99.
        const double part = 1 - width / 2 / scale_ / distanceBetween(point, {});
        points.push_back(placed({point.x * part, point.y * part}));
    }
    pen_.shape(points, fill, line, width);
}

void Easel::stroke(ui::Point from, ui::Point to, ui::Rgba color, double weight) const {
    pen_.shape(std::array{placed(from), placed(to)}, none, color, weight * lineWidth_);
}

void Easel::sheet(double width, ui::Rgba fill, ui::Rgba line) const {
    box({}, {width, artDiameter}, 6, fill, line, lineWidth_);
}

}  // namespace faces
