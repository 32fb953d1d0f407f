#pragma once

#include <algorithm>
#include <cmath>

#include "platform/geometry.h"

namespace ui {

// Takes points from one frame into another.
struct Matrix {
    double a = 1, b = 0, c = 0, d = 1, x = 0, y = 0;

    Point operator()(Point p) const { return {a * p.x + c * p.y + x, b * p.x + d * p.y + y}; }

    // First `inner`, then this one.
    Matrix operator*(const Matrix& inner) const {
        const Point origin = (*this)(Point{inner.x, inner.y});
        return {a * inner.a + c * inner.b,
                b * inner.a + d * inner.b,
                a * inner.c + c * inner.d,
                b * inner.c + d * inner.d,
                origin.x,
                origin.y};
    }

    // Not finite when the matrix flattens everything to a line or a point.
    Point back(Point p) const {
        const double scale = a * d - b * c, dx = p.x - x, dy = p.y - y;
        return {(d * dx - c * dy) / scale, (a * dy - b * dx) / scale};
    }

    // The upright box around a rectangle.
    Rect around(const Rect& r) const {
        const Point corner = (*this)(Point{r.x, r.y});
        const double right = a * r.w, down = b * r.w, acrossRight = c * r.h, acrossDown = d * r.h;
        return {corner.x + std::min(right, 0.) + std::min(acrossRight, 0.),
                corner.y + std::min(down, 0.) + std::min(acrossDown, 0.),
                std::abs(right) + std::abs(acrossRight), std::abs(down) + std::abs(acrossDown)};
    }

    bool operator==(const Matrix&) const = default;
};

}  // namespace ui
