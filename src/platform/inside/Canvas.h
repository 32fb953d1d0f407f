#pragma once

#include <QPainter>

#include "platform/inside/Matrix.h"
#include "platform/shapes.h"

namespace ui {

class TextBlock;

// What objects paint themselves on, each in its own units.
class Canvas {
public:
    Canvas(QPainter&, const Matrix& toPixels);

    void draw(const Node&);  // with its place, opacity and all below it
    void clip(const Rect&);  // until the end of the present object

    void box(const Rect&, const BoxOptions&);
    void line(std::span<const Point>, bool closed, const Paint& fill, const Paint& line, double lineWidth);
    void text(Point corner, const TextBlock&, const TextOptions&);
    void image(const Rect&, const File&, const Paint& tint);
    void drawing(const std::function<void(Pen&)>&);
    void painted(const std::function<void(QPainter&)>&);

private:
    QPainter& painter_;
    Matrix matrix_;
    double opacity_ = 1;
};

}  // namespace ui
