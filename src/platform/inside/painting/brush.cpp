#include "platform/inside/painting/brush.h"

#include <sys/mman.h>

#include <QPainter>
#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <numbers>

#include "platform/inside/measures.h"

namespace ui {

namespace {

template <class... Cases>
struct Either : Cases... {
    using Cases::operator()...;
};

// From edge to edge of the object in that direction, so that both end colours are seen.
QBrush linear(const Linear& paint, const Rect& r) {
    const double angle = finiteOr(paint.degrees, 90) * std::numbers::pi / 180, x = std::cos(angle),
                 y = std::sin(angle), half = (std::abs(x) * r.w + std::abs(y) * r.h) / 2;
    const QPointF centre(r.x + r.w / 2, r.y + r.h / 2), way(x * half, y * half);
    QLinearGradient gradient(centre - way, centre + way);
    gradient.setColorAt(0, color(paint.from));
    gradient.setColorAt(1, color(paint.to));
    return gradient;
}

QBrush radial(const Radial& paint, const Rect& r) {
    const double outer = std::clamp(finiteOr(paint.outer, 1), 1e-3, 1e3),
                 inner = std::clamp(finiteOr(paint.inner, 0) / outer, 0., 1.);
    QRadialGradient gradient(QPointF(0, 0), outer);
    gradient.setColorAt(0, color(paint.centre));
    gradient.setColorAt(inner, color(paint.centre));
    gradient.setColorAt(1, color(paint.rim));
    QBrush brush(gradient);
    brush.setTransform(QTransform(r.w / 2, 0, 0, r.h / 2, r.x + r.w / 2, r.y + r.h / 2));
    return brush;
}

QBrush checks(const Checks& paint, const Rect& r) {
    constexpr int pixels = 64;  // a check, so large that smoothing leaves its edges sharp
    QImage tile(2 * pixels, 2 * pixels, QImage::Format_ARGB32_Premultiplied);
    QPainter painter(&tile);
    painter.setCompositionMode(QPainter::CompositionMode_Source);
    for (int x : {0, 1})
        for (int y : {0, 1})
            painter.fillRect(x * pixels, y * pixels, pixels, pixels, color(x == y ? paint.one : paint.two));
    painter.end();
    QBrush brush(tile);
    const double scale = r.h / std::max(paint.rows, 1) / pixels;
    brush.setTransform(QTransform(scale, 0, 0, scale, r.x, r.y));
    return brush;
}

// Memory is handed out in pages as it is first written. For a large picture, such as a magnified face, that
// takes far longer than painting it, unless the pages are large too.
QImage imageOnLargePages(QSize size, QImage::Format format) {
    constexpr std::size_t page = std::size_t(2) << 20;
    const std::size_t line = std::size_t(size.width()) * 4, bytes = line * size.height();
    if (size.isEmpty() || bytes < page / 2) return {};
    const std::size_t whole = (bytes + page - 1) / page * page;
    void* const memory = std::aligned_alloc(page, whole);
    if (!memory) return {};
    madvise(memory, whole, MADV_HUGEPAGE);  // a wish: without them it is slower
    return QImage(static_cast<uchar*>(memory), size.width(), size.height(), qsizetype(line), format,
                  std::free, memory);
}

}  // namespace

QColor color(const Rgba& c) {
    const auto part = [](double value) { return value > 0 ? std::min(value, 1.) : 0.; };  // 0 if no number
    return QColor::fromRgbF(part(c.r), part(c.g), part(c.b), part(c.a));
}

QImage rawImage(QSize size, QImage::Format format) {
    const QImage image = imageOnLargePages(size, format);
    return image.isNull() ? QImage(size, format) : image;
}

QImage clearImage(QSize size) {
    QImage image = rawImage(size, QImage::Format_ARGB32_Premultiplied);
    image.fill(Qt::transparent);
    return image;
}

bool isClear(const Paint& paint) {
    const auto* plain = std::get_if<Rgba>(&paint);
    return plain && !(plain->a > 0);
}

QBrush brush(const Paint& paint, const Rect& object) {
    return std::visit(Either{[](const Rgba& c) { return QBrush(color(c)); },
                             [&](const Linear& p) { return linear(p, object); },
                             [&](const Radial& p) { return radial(p, object); },
                             [&](const Checks& p) { return checks(p, object); }},
                      static_cast<const std::variant<Rgba, Linear, Radial, Checks>&>(paint));
}

}  // namespace ui
