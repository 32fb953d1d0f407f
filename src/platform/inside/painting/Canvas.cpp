/*
 * Paints boxes, lines, texts and pictures with a QPainter whose transform leads from an object's
 * units to pixels. Pen turns options with an anchor into places and passes them on to Canvas.
 * Boxes and pictures are fitted to whole pixels where the transform only moves and scales; turned
 * ones are drawn as they come. Texts are also noted in `texts_` with their place, unless
 * `takeText` receives them.
 */
#include "platform/inside/painting/Canvas.h"

#include <algorithm>
#include <cmath>
#include <iterator>

#include "base/Loop.h"
#include "platform/inside/measures.h"
#include "platform/inside/painting/Picture.h"
#include "platform/inside/painting/TextBlock.h"
#include "platform/inside/painting/brush.h"

namespace ui {

namespace {

QRectF area(const Rect& r) {
    return {r.x, r.y, r.w, r.h};
}

QPen pen(const Paint& paint, double width, const Rect& object, Qt::PenJoinStyle join) {
    // Qt draws a pen of width 0 one pixel wide, so no line needs NoPen. The test also catches NaN.
    if (!(width > 0 && std::isfinite(width)) || isClear(paint)) return Qt::NoPen;
    return QPen(brush(paint, object), width, Qt::SolidLine, Qt::FlatCap, join);
}

// Lets the line around a box cover whole pixels, or it would be blurred.
void sharpen(QRectF& box, double& lineWidth, const QTransform& toPixels, bool onGrid) {
    // The root of the determinant is the mean scale of both axes. A turned or sheared box has no
    // edges along the pixels, so it is left alone.
    const double scale = std::sqrt(std::abs(toPixels.determinant())), width = lineWidth * scale;
    if (toPixels.type() > QTransform::TxScale || !(scale > 0)) return;
    // A line of 1.4 pixels becomes 1. One of 0.3 keeps its width, but is placed as if it were 1.
    const double whole = width > 0 ? std::max(std::round(width), 1.) : 0, half = whole / 2;
    QRectF pixels = toPixels.mapRect(box);
    if (onGrid) {  // cells meet without a gap, their lines as one
        // The outer edge of the line goes onto whole pixels, and the box itself lies half a line
        // inside.
        const QRectF outer = pixels.adjusted(-half, -half, half, half);
        const Rect edges = onWholePixels({outer.x(), outer.y(), outer.width(), outer.height()});
        pixels = area(edges).adjusted(half, half, -half, -half);
    } else {
        // Half a pixel for odd widths, else 0. A line of 1 pixel around an edge at 10 would cover
        // halves of two pixels; moved to 9.5, it covers just the one from 9 to 10.
        const double rest = half - std::floor(half);
        pixels.adjust(-rest, -rest, rest, rest);
    }
    // Back to units, as the painter applies its transform again.
    box = toPixels.inverted().mapRect(pixels);
    if (width > 1) lineWidth = whole / scale;
}

}  // namespace

Canvas::Canvas(QPainter& painter, double pixelsPerUnit) : painter_(painter), pixelsPerUnit_(pixelsPerUnit) {}

void Canvas::box(const Rect& r, const BoxOptions& options, bool onGrid) {
    if (!painter_.isActive()) return;
    // A box of 40 by 20 that asks for a corner of 30 gets 10, half of its shorter side.
    const double half = std::min(r.w, r.h) / 2, corner = std::clamp(finiteOr(options.corner, 0), 0., half);
    QRectF edges = area(r);
    double lineWidth = isClear(options.line) ? 0 : finiteOr(options.lineWidth, 0);
    if (corner < half) sharpen(edges, lineWidth, painter_.transform(), onGrid);  // circles stay exact
    painter_.setPen(pen(options.line, lineWidth, r, Qt::MiterJoin));
    painter_.setBrush(isClear(options.fill) ? QBrush() : brush(options.fill, r));
    if (corner > 0)
        painter_.drawRoundedRect(edges, corner, corner);
    else
        painter_.drawRect(edges);
}

void Canvas::line(std::span<const Point> points, bool closed, const Paint& fill, const Paint& line,
                  double lineWidth) {
    if (points.empty() || !painter_.isActive()) return;
    QPolygonF polygon;
    for (const Point& p : points) polygon << QPointF(p.x, p.y);
    const QRectF around = polygon.boundingRect();
    const Rect r{around.x(), around.y(), around.width(), around.height()};
    painter_.setPen(pen(line, lineWidth, r, Qt::RoundJoin));
    // An open line is not filled, even if a fill is given.
    painter_.setBrush(closed && !isClear(fill) ? brush(fill, r) : QBrush());
    if (closed)
        painter_.drawPolygon(polygon);
    else
        painter_.drawPolyline(polygon);
}

void Canvas::text(Point corner, const TextBlock& block, const TextOptions& options) {
    if (!painter_.isActive()) return;
    // The painter is moved to the corner for the taker, and nothing is added to `texts_`.
    if (takeText && options.font != "icons") {
        painter_.save();
        painter_.translate(corner.x, corner.y);
        takeText(block, options);
        return painter_.restore();
    }
    // The pale copy lies half a unit lower and is drawn first, so that the text covers it.
    if (options.embossed)
        block.draw(painter_, {corner.x, corner.y + .5}, options.fontSize, Rgba{1, 1, 1, .6});
    block.draw(painter_, corner, options.fontSize, options.color);
    const Size size = block.size(options.fontSize);
    std::ranges::move(written(options, {corner.x, corner.y, size.w, size.h}), std::back_inserter(texts_));
}

void Canvas::text(const TextOptions& options, double maxLength, double degrees) {
    if (!painter_.isActive()) return;
    const auto block = TextBlock::of(options);
    const Size size = block->size(options.fontSize);
    const Rect own = placed({0, 0, options.at.anchor}, size);
    // Qt applies the last step first: the text is squeezed along its own length, turned about its
    // anchor, then moved. At 200 wide with a `maxLength` of 150 it is scaled by 0.75; shorter
    // texts are not stretched.
    QTransform fitted = QTransform::fromTranslate(options.at.x, options.at.y);
    fitted.rotate(degrees).scale(size.w > maxLength ? maxLength / size.w : 1, 1);

    const std::size_t before = texts_.size();
    painter_.save();
    painter_.setTransform(fitted, true);
    text({own.x, own.y}, *block, options);
    painter_.restore();
    const QRectF at = fitted.mapRect(area(own));
    // The inner call noted the place before turning; this puts in the box around the turned text.
    // Icons, empty texts and taken ones add no entry, hence the count.
    if (texts_.size() > before) texts_.back().at = {at.x(), at.y(), at.width(), at.height()};
}

void Canvas::image(const Rect& r, const Picture& picture, const Paint& tint, bool isMirrored) {
    const QTransform matrix = painter_.transform();
    constexpr double most = 4096;  // pixels a side; a larger one is scaled up while it is drawn
    // The lengths of the mapped unit vectors give the scale even when turned: a quarter turn at
    // scale 2 has m11 = 0 and m12 = 2. Both sides shrink by the same `part`, so 8192 by 1024
    // becomes 4096 by 512.
    const double width = r.w * std::hypot(matrix.m11(), matrix.m12()),
                 height = r.h * std::hypot(matrix.m21(), matrix.m22()),
                 part = std::min(1., most / std::max(width, height));
    QImage image = picture.at({.pixels = {wholePixels(width * part), wholePixels(height * part)},
                               .units = {r.w, r.h},
                               .pixelsPerUnit = pixelsPerUnit_,
                               .tint = tint});
    if (isMirrored) image = image.mirrored(true, false);
    // Here the picture does not match the pixels one to one, so the painter has to scale, turn or
    // mirror it.
    if (part < 1 || matrix.type() > QTransform::TxScale || matrix.m11() < 0 || matrix.m22() < 0)
        return painter_.drawImage(area(r), image);
    painter_.save();  // pixel by pixel, or it would be blurred
    painter_.resetTransform();
    painter_.drawImage(matrix.map(QPointF(r.x, r.y)).toPoint(), image);
    painter_.restore();
}

void Canvas::image(const ImageOptions& options, bool isMirrored) {
    if (!painter_.isActive()) return;
    const auto picture = Picture::of(options.file);
    if (!picture) return;
    const Size size = drawable(options.size.value_or(picture->size()));
    image(placed(options.at, size), *picture, options.tint, isMirrored);
}

void Canvas::drawing(const std::function<void(Pen&)>& paint) {
    if (paint)
        loop().attempt([&] {
            // The pen lives only during this call, so `paint` must not keep it.
            Pen pen(*this);
            paint(pen);
        });
}

std::vector<Written> written(const TextOptions& options, const Rect& at) {
    // Any paint other than a plain colour counts as opaque. The node is filled in by
    // DisplayList::texts.
    const auto* plain = std::get_if<Rgba>(&options.color);
    if (options.text.empty() || options.font == "icons") return {};
    return {{.text = options.text, .at = at, .opacity = plain ? plain->a : 1, .node = nullptr}};
}

void Pen::box(const BoxOptions& options) {
    // Boxes of a pen always go on the grid, so those side by side meet.
    canvas_.box(placed(options.at, drawable(options.size)), options, true);
}

void Pen::text(const TextOptions& options) {
    const auto block = TextBlock::of(options);
    const Rect r = placed(options.at, block->size(options.fontSize));
    canvas_.text({r.x, r.y}, *block, options);
}

void Pen::text(const TextOptions& options, double maxLength, double degrees) {
    canvas_.text(options, maxLength, degrees);
}

void Pen::image(const ImageOptions& options) {
    canvas_.image(options, false);
}

void Pen::mirroredImage(const ImageOptions& options) {
    canvas_.image(options, true);
}

void Pen::shape(std::span<const Point> points, Paint fill, Paint line, double lineWidth) {
    // A shape is closed from its last point to its first.
    canvas_.line(points, true, fill, line, lineWidth);
}

}  // namespace ui
