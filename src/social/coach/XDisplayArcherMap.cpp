/*
 * Draws one row of fixed height, 2 narrower than the screen, with two lines, each a bold label and
 * an italic value. The constructor does the drawing, and addPair() places a value by the measured
 * width of its label.
 */
#include "social/coach/XDisplayArcherMap.h"

#include "XDCommon/texts/XDText.h"
#include "XDCommon/texts/oneLine.h"
#include "app/look/covers.h"
#include "base/tr.h"

namespace {

constexpr double mapHeight = 50;
// Its parity picks the shade, so the first row made is light, the second darker, and a new list
// may start with either.
int rowsMade = 0;  // counted over all lists

}  // namespace

XDisplayArcherMap::XDisplayArcherMap(const Options& options) {
    add(ui::box({.at = {0, 0, ui::TopLeft},
                 .size = measure(),
                 .fill = rowsMade++ % 2 ? ui::Rgba{.8, .8, .8} : ui::Rgba{.94, .94, .94},
                 .line = "GRAY",
                 .lineWidth = 1}));
    addPair(tr("archer"), *options.archer, 4);
    addPair(tr("status"), *options.status, 26);
}

ui::Size XDisplayArcherMap::measure() const {
    return {screenSize().w - 2, mapHeight};
}

void XDisplayArcherMap::addPair(const std::string& label, const std::string& value, double y) {
    constexpr double left = 7, gap = 8;
    const auto name =
        appendItem<XDText>({.text = label, .x = left, .y = y, .font = BoldFontName, .fontSize = 16});
    // With a label 60 wide on a screen of 320, x is 75 and the value gets 318 - 75 - 7 = 236.
    const double x = left + name->measure().w + gap;
    appendItem<XDText>({.text = oneLine(value),
                        .x = x,
                        .y = y,
                        .font = ItalicFontName,
                        .fontSize = 16,
                        .color = "VERY_DARK_ORANGE",
                        .scalingToWidthX = measure().w - x - left,
                        .leeway = {.height = 20, .isName = true}});
}
