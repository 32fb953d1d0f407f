/*
 * Fills the canvas with the paper tone, then scatters short, bent fibres over it, one light to two
 * dark.
 */
#include <random>

#include "app/look/inside/Sketch.h"
#include "app/look/inside/art.h"

using app::Sketch;

void art::paper(ui::Pen& pen, ui::Size size) {
    pen.box({.at = {0, 0, ui::TopLeft}, .size = size, .fill = paperTone});

    constexpr ui::Rgba dark{.55, .38, .16, .07}, light{1, 1, 1, .35};
    constexpr double areaOfAFibre = 450;
    std::minstd_rand random;  // its own random numbers, always the same ones, so that the paper never changes
    const auto upTo = [&random](double most) { return most * double(random()) / random.max(); };
    // A size of 320 by 480 gets 342 fibres. Each takes five random numbers in a fixed order, so
    // reordering the draws changes the whole picture.
    for (int i = 0; i < size.w * size.h / areaOfAFibre; ++i) {
        const ui::Point at{upTo(size.w), upTo(size.h)};
        const double degrees = upTo(360), half = 2 + upTo(5), bend = upTo(1.2);
        Sketch(pen)
            .at(at, 1, degrees)
            .shape({{-half, 0}, {0, bend}, {half, 0}, {0, bend + .6}}, i % 3 ? dark : light);
    }
}
