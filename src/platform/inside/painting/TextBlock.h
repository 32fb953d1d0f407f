#pragma once

#include <QTextLayout>
#include <memory>

#include "platform/shapes.h"

namespace ui {

// A text in its lines. Laid out at 100 pixels, whatever the font size, so that widths agree at every scale.
class TextBlock {
public:
    static std::shared_ptr<const TextBlock> of(const TextOptions&);  // kept for the next time

    explicit TextBlock(const TextOptions&);
    Size size(double fontSize) const;
    std::vector<Rect> ink(double fontSize) const;  // around the letters of each word, from its corner
    void draw(QPainter&, Point corner, double fontSize, const Paint&) const;

private:
    QTextLayout layout_;
    Size size_;  // at 100 pixels
};

// Loads the fonts ahead of the first text, which would wait for it. On any thread.
void readFonts();
QFont fontNamed(const std::string& name);  // "", "bold", "italic", "icons", at 100 pixels

}  // namespace ui
