/*
 * Writes the name over an arrow whose shaft is left out around the measured text; the two titles
 * differ only in where the tip lies.
 */
#include "app/look/fonts.h"
#include "app/look/inside/Sketch.h"
#include "app/look/inside/art.h"
#include "base/edition.h"

using app::Sketch;

namespace {

constexpr double end = 146, gap = 10;  // in a title 300 wide, from its middle

void paintTitle(ui::Pen& pen, ui::Size size, double tip) {
    const double scale = size.w / 300;
    const ui::TextOptions name{.text = edition() == Edition::Coach ? "Coach" : "Archer",
                               .at = {size.w / 2, size.h / 2},
                               .font = BoldFontName,
                               .fontSize = 35 * scale,
                               .color = Sketch::ink,
                               .embossed = true};
    pen.text(name);

    // Brings the measured width back to the 300-wide drawing: at scale 2, a name 240 wide gives
    // 240 / 2 / 2 + 10 = 70.
    const double clear = ui::measure(name).w / scale / 2 + gap;
    const Sketch arrow = Sketch(pen).at({size.w / 2, size.h / 2 + scale}, scale);
    arrow.at({-end, 0}).fletching("QEL_ORANGE");
    arrow.stroke({-end, 0}, {-clear, 0}, 2.2, Sketch::ink);
    // Runs 3 units past the notch of the head, at tip - 21, so that they join.
    arrow.stroke({clear, 0}, {tip - 18, 0}, 2.2, Sketch::ink);
    arrow.shape({{tip, 0}, {tip - 25, -6.5}, {tip - 21, 0}, {tip - 25, 6.5}}, Sketch::ink);
}

}  // namespace

void art::title(ui::Pen& pen, ui::Size size) {
    paintTitle(pen, size, end);
}

void art::titleBesideBadge(ui::Pen& pen, ui::Size size) {
    paintTitle(pen, size, 108);
}
