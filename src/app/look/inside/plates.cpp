/*
 * Paints raised plates and small marks. A plate gets its depth from its layers: a darker body
 * first, then a face that stops short of the body's lower edge, so the order of the calls matters.
 * Text plate and glaze share one face rectangle, which keeps the glaze off the edge.
 */
#include <cmath>
#include <numbers>

#include "app/look/inside/Sketch.h"
#include "app/look/inside/art.h"

using app::Sketch;

namespace {

constexpr double outlineWidth = .8, outlineShade = .45, edgeShade = .62;
constexpr double textCorner = 6, textEdge = 2;

// Alpha is not carried over: the result has the default one of ui::Rgba.
ui::Rgba shaded(ui::Rgba color, double shade) {
    return {color.r * shade, color.g * shade, color.b * shade};
}

ui::BoxOptions rounded(ui::Rect r, double corner, ui::Rgba fill) {
    return {.at = {r.x, r.y, ui::TopLeft}, .size = {r.w, r.h}, .corner = corner, .fill = fill};
}

ui::Rect textPlateIn(ui::Size size) {
    const double air = size.h > 40 ? 1 : 3;  // a high plate needs the room for a second line of text
    return {1, air, size.w - 2, size.h - 2 * air};
}

ui::BoxOptions textFace(ui::Size size, ui::Rgba fill) {
    const ui::Rect plate = textPlateIn(size);
    // At a height of 30 the plate is 24 high and its face 21: one unit of edge shows above and two
    // below.
    return rounded({plate.x + 1, plate.y + 1, plate.w - 2, plate.h - 1 - textEdge}, textCorner - 1, fill);
}

}  // namespace

void art::plate(ui::Pen& pen, ui::Size size, ui::Rgba color) {
    const double air = size.h / 16, corner = .17 * size.h;
    const ui::Rect whole{air, air, size.w - 2 * air, size.h - 2 * air};
    pen.box(rounded(whole, corner, shaded(color, edgeShade)));
    pen.box(rounded({whole.x, whole.y, whole.w, whole.h - air}, corner, color));
    // The clear fill keeps the face visible under the outline.
    ui::BoxOptions outline = rounded(whole, corner, {0, 0, 0, 0});
    outline.line = shaded(color, outlineShade);
    outline.lineWidth = outlineWidth;
    pen.box(outline);
}

void art::hexagonPlate(ui::Pen& pen, ui::Size size) {
    const auto hexagon = [&](double lift) {
        std::vector<ui::Point> corners;
        for (int i = 0; i < 6; ++i) {
            const double turn = i * std::numbers::pi / 3, down = std::sin(turn);
            // The lift raises the lower corners fully, the middle ones by half and the upper ones
            // not at all. The margin of .1 is there because the computed sine of pi is not exactly
            // 0.
            corners.push_back({size.w * (.5 + .48 * std::cos(turn)),
                               size.h * (.5 + .5 * down) - lift * (down > .1    ? 1
                                                                   : down > -.1 ? .5
                                                                                : 0)});
        }
        return corners;
    };
    pen.shape(hexagon(0), shaded({}, edgeShade));
    pen.shape(hexagon(size.h / 16), ui::Rgba{});
    pen.shape(hexagon(0), "TRANSPARENT", shaded({}, outlineShade), outlineWidth);
}

void art::choiceMark(ui::Pen& pen, ui::Size size) {
    // Both axes scale with the height, so a wider size does not stretch the mark.
    Sketch(pen).at({}, size.h).shape({{.87, .62}, {.87, .81}, {.68, .81}}, Sketch::ink);
}

void art::metricMark(ui::Pen& pen, ui::Size size) {
    const Sketch ruler = Sketch(pen).at({}, size.h);
    for (int tick = 0; tick < 5; ++tick) {
        const double y = .27 + .1 * tick;
        ruler.stroke({.07, y}, {tick % 2 ? .13 : .17, y}, .028, Sketch::ink);
    }
}

void art::textPlate(ui::Pen& pen, ui::Size size) {
    pen.box(rounded(textPlateIn(size), textCorner, shaded({}, .5)));
    pen.box(textFace(size, {}));
}

void art::glaze(ui::Pen& pen, ui::Size size) {
    pen.box(textFace(size, {.97, .92, .78, .5}));
}
