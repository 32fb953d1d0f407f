#pragma once

#include <QPainter>

#include "platform/inside/Stage.h"
#include "platform/inside/painting/Picture.h"
#include "platform/inside/painting/TextBlock.h"

namespace ui {

// What objects paint themselves on, each in its own units.
class Canvas {
public:
    Canvas(QPainter&, double pixelsPerUnit);  // of the whole screen; an inactive painter gets nothing

    void box(const Rect&, const BoxOptions&, bool onGrid = false);  // so that neighbours meet without a gap
    void line(std::span<const Point>, bool closed, const Paint& fill, const Paint& line, double lineWidth);
    void text(Point corner, const TextBlock&, const TextOptions&);
    void text(const TextOptions&, double maxLength, double degrees);
    void image(const Rect&, const Picture&, const Paint& tint, bool isMirrored = false);
    void image(const ImageOptions&, bool isMirrored);
    void drawing(const std::function<void(Pen&)>&);
    QPainter& painter() { return painter_; }

    const std::vector<Written>& texts() const { return texts_; }  // those written so far

    // If set, this gets the texts instead of the painter, whose origin is then the text's corner. Icons are
    // still painted.
    std::function<void(const TextBlock&, const TextOptions&)> takeText;

private:
    QPainter& painter_;
    double pixelsPerUnit_;
    std::vector<Written> texts_;
};

// Empty for an icon and for an empty text.
std::vector<Written> written(const TextOptions&, const Rect& at);

}  // namespace ui
