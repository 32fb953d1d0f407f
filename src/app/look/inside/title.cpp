#include "app/look/fonts.h"
#include "app/look/inside/Sketch.h"
#include "app/look/inside/art.h"
#include "base/edition.h"

using app::Sketch;

void art::title(ui::Pen& pen, ui::Size size) {
    constexpr double end = 146, gap = 10;  // in a title 300 wide, from its middle
    const double scale = size.w / 300;
    const ui::TextOptions name{.text = edition() == Edition::Coach ? "Coach" : "Archer",
                               .at = {size.w / 2, size.h / 2},
                               .font = BoldFontName,
                               .fontSize = 35 * scale,
                               .color = Sketch::ink,
                               .embossed = true};
    pen.text(name);

    const double clear = ui::measure(name).w / scale / 2 + gap;
    const Sketch arrow = Sketch(pen).at({size.w / 2, size.h / 2 + scale}, scale);
    arrow.at({-end, 0}).fletching("QEL_ORANGE");
    arrow.stroke({-end, 0}, {-clear, 0}, 2.2, Sketch::ink);
    arrow.stroke({clear, 0}, {end - 18, 0}, 2.2, Sketch::ink);
    arrow.shape({{end, 0}, {end - 25, -6.5}, {end - 21, 0}, {end - 25, 6.5}}, Sketch::ink);
}
