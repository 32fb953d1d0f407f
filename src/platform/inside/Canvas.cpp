/*
 * Paints nodes through one QPainter. `draw` folds a node's matrix and opacity into the running
 * ones, sets the painter to them and hands this canvas to the node's `paint`, so the drawing
 * methods take lengths in the node's own units. A `Pen` turns places and anchors into rectangles
 * and passes them to the same methods.
 */
#include "platform/inside/Canvas.h"

#include <algorithm>
#include <cmath>

#include "platform/inside/Picture.h"
#include "platform/inside/TextBlock.h"
#include "platform/inside/brush.h"

namespace ui {

namespace {

QRectF area(const Rect& r) {
    return {r.x, r.y, r.w, r.h};
}

QPen pen(const Paint& paint, double width, const Rect& object) {
    // A Qt pen of width 0 still draws a line one pixel wide, so no width has to mean no pen.
    if (!(width > 0) || isClear(paint)) return Qt::NoPen;
    return QPen(brush(paint, object), width, Qt::SolidLine, Qt::FlatCap, Qt::MiterJoin);
}

// At x 160 with anchor .5, a width of 100 starts at 110; an anchor of 2 counts as 1 and gives 60.
Rect placed(const Place& at, Size size) {
    return {at.x - std::min(at.anchor.x, 1.) * size.w, at.y - std::min(at.anchor.y, 1.) * size.h, size.w,
            size.h};
}

}  // namespace

Canvas::Canvas(QPainter& painter, const Matrix& toPixels) : painter_(painter), matrix_(toPixels) {}

void Canvas::draw(const Node& node) {
    if (!node.visible_ || !(node.alpha_ > 0)) return;
    // `save` knows nothing of these two members, so they are put back by hand for the next node.
    const Matrix matrix = matrix_;
    const double opacity = opacity_;
    matrix_ = matrix * node.toParent();
    opacity_ *= std::min(node.alpha_, 1.);
    painter_.save();
    // This replaces the painter's transform, so `matrix_` has to hold the whole way to pixels.
    painter_.setTransform({matrix_.a, matrix_.b, matrix_.c, matrix_.d, matrix_.x, matrix_.y});
    painter_.setOpacity(opacity_);
    painter_.setCompositionMode(node.blend_ == Blend::Add        ? QPainter::CompositionMode_Plus
                                : node.blend_ == Blend::Multiply ? QPainter::CompositionMode_Multiply
                                                                 : QPainter::CompositionMode_SourceOver);
    node.paint(*this);
    painter_.restore();
    matrix_ = matrix;
    opacity_ = opacity;
}

void Canvas::clip(const Rect& r) {
    // Intersecting keeps the clips of the objects around in force; `restore` in `draw` ends this
    // one.
    painter_.setClipRect(area(r), Qt::IntersectClip);
}

void Canvas::box(const Rect& r, const BoxOptions& options) {
    painter_.setPen(pen(options.line, options.lineWidth, r));
    painter_.setBrush(isClear(options.fill) ? QBrush() : brush(options.fill, r));
    // At most half the shorter side: in a box of 40 by 20, a corner of 15 becomes 10.
    const double corner = std::clamp(options.corner, 0., std::min(r.w, r.h) / 2);
    if (corner > 0)
        painter_.drawRoundedRect(area(r), corner, corner);
    else
        painter_.drawRect(area(r));
}

void Canvas::line(std::span<const Point> points, bool closed, const Paint& fill, const Paint& line,
                  double lineWidth) {
    if (points.empty()) return;
    QPolygonF polygon;
    for (const Point& p : points) polygon << QPointF(p.x, p.y);
    const QRectF around = polygon.boundingRect();
    const Rect r{around.x(), around.y(), around.width(), around.height()};
    painter_.setPen(pen(line, lineWidth, r));
    painter_.setBrush(closed && !isClear(fill) ? brush(fill, r) : QBrush());
    if (closed)
        painter_.drawPolygon(polygon);
    else
        painter_.drawPolyline(polygon);
}

void Canvas::text(Point corner, const TextBlock& block, const TextOptions& options) {
    // The pale copy, half a unit lower, goes first so that the text lies over it.
    if (options.embossed) {
        painter_.setPen(color({1, 1, 1, .6}));
        block.draw(painter_, {corner.x, corner.y + .5}, options.fontSize);
    }
    const Size size = block.size(options.fontSize);
    painter_.setPen(QPen(brush(options.color, {corner.x, corner.y, size.w, size.h}), 1));
    block.draw(painter_, corner, options.fontSize);
}

void Canvas::image(const Rect& r, const File& file, const Paint& tint) {
    const auto picture = Picture::of(file);
    if (!picture) return;
    // Pixels per unit along each axis, right for turned objects too: 50 units at a scale of 2 ask
    // for 100 pixels.
    const double xPixels = std::hypot(matrix_.a, matrix_.b), yPixels = std::hypot(matrix_.c, matrix_.d);
    QImage image = picture->at(std::clamp(std::lround(r.w * xPixels), 1L, 4000L),
                               std::clamp(std::lround(r.h * yPixels), 1L, 4000L));
    // Painting on `image` detaches it from this copy, which keeps the old alpha. `Multiply` also
    // colours transparent pixels, and `DestinationIn` cuts them back to that alpha.
    const QImage original = image;
    QPainter tinting(&image);
    tinting.setCompositionMode(QPainter::CompositionMode_Multiply);
    tinting.fillRect(image.rect(), brush(tint, {0, 0, double(image.width()), double(image.height())}));
    tinting.setCompositionMode(QPainter::CompositionMode_DestinationIn);
    tinting.drawImage(0, 0, original);
    tinting.end();
    painter_.drawImage(area(r), image);
}

void Canvas::drawing(const std::function<void(Pen&)>& paint) {
    if (!paint) return;
    Pen pen(*this);
    paint(pen);
}

void Canvas::painted(const std::function<void(QPainter&)>& paint) {
    if (paint) paint(painter_);
}

void Pen::box(const BoxOptions& options) {
    canvas_.box(placed(options.at, options.size), options);
}

void Pen::text(const TextOptions& options) {
    const auto block = TextBlock::of(options);
    // The block is measured first, as the anchor counts in parts of its size.
    const Rect r = placed(options.at, block->size(options.fontSize));
    canvas_.text({r.x, r.y}, *block, options);
}

void Pen::image(const ImageOptions& options) {
    const auto picture = Picture::of(options.file);
    if (picture)
        canvas_.image(placed(options.at, options.size.value_or(picture->size())), options.file, options.tint);
}

void Pen::shape(std::span<const Point> points, Paint fill, Paint line, double lineWidth) {
    canvas_.line(points, true, fill, line, lineWidth);
}

}  // namespace ui
