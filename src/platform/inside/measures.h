#pragma once

#include <algorithm>
#include <cmath>

#include "platform/geometry.h"

// Calculations with numbers, sizes and rectangles.
namespace ui {

inline double finiteOr(double value, double otherwise) {
    return std::isfinite(value) ? value : otherwise;
}

// How many pixels a length touches that begins on a whole one.
inline int wholePixels(double length) {
    return std::max(int(std::ceil(length - 1e-6)), 1);
}

// A size that can be drawn: no length is negative or infinite.
inline Size drawable(Size size) {
    return {std::max(finiteOr(size.w, 0), 0.), std::max(finiteOr(size.h, 0), 0.)};
}

inline Anchor atMostOne(Anchor anchor) {
    return {std::min(anchor.x, 1.), std::min(anchor.y, 1.)};
}

// The rectangle of an object of this size at this place.
inline Rect placed(const Place& at, Size size) {
    const Anchor anchor = atMostOne(at.anchor);
    return {at.x - anchor.x * size.w, at.y - anchor.y * size.h, size.w, size.h};
}

inline Point middle(const Rect& r) {
    return {r.x + r.w / 2, r.y + r.h / 2};
}

// The area that both cover; its width or height is 0 or less if they do not meet.
inline Rect common(const Rect& a, const Rect& b) {
    const double left = std::max(a.x, b.x), top = std::max(a.y, b.y);
    return {left, top, std::min(a.x + a.w, b.x + b.w) - left, std::min(a.y + a.h, b.y + b.h) - top};
}

inline Rect grown(const Rect& r, double margin) {
    return {r.x - margin, r.y - margin, r.w + 2 * margin, r.h + 2 * margin};
}

// The smallest rectangle around both. One without any size is left out of it.
inline Rect together(const Rect& a, const Rect& b) {
    if (a.w == 0 && a.h == 0) return b;
    if (b.w == 0 && b.h == 0) return a;
    const double left = std::min(a.x, b.x), top = std::min(a.y, b.y);
    return {left, top, std::max(a.x + a.w, b.x + b.w) - left, std::max(a.y + a.h, b.y + b.h) - top};
}

// Rounds the edges to whole pixels, so that neighbours meet without a gap and thin lines are equally thick.
inline Rect onWholePixels(Rect r) {
    const auto fit = [](double& from, double& length) {
        constexpr double thin = 3;
        const double end = std::round(from + length);
        from = std::round(from);
        if (length > 0) length = length < thin ? std::max(std::round(length), 1.) : end - from;
    };
    fit(r.x, r.w);
    fit(r.y, r.h);
    return r;
}

}  // namespace ui
