/*
 * Turns a range of values into the scale of a graph: stepFor picks a round distance, and axisFor
 * lowers the bottom to a multiple of it and labels the lines.
 */
#include "analysis/results/Axis.h"

#include <cmath>

#include "base/text/shownNumber.h"

namespace analysis {

namespace {

// A round distance between lines, of which there are about ten.
double stepFor(double range) {
    if (range >= 5 && range <= 15) return 1;
    for (const double step : {.1, .2, .5, 2., 3., 5., 10., 20., 50., 100., 200., 500.})
        if (range <= 10 * step) return step;
    return std::ceil(range / 10);
}

}  // namespace

Axis axisFor(double minValue, double maxValue, std::string_view suffix) {
    if (!(maxValue > minValue) || !std::isfinite(maxValue - minValue))  // all values are equal, or not finite
        minValue = 0, maxValue = 10;
    Axis axis{minValue, maxValue};
    const auto addLine = [&](double height, double value) {
        axis.lines.push_back({height, shownNumber(std::round(value * 100) / 100).append(suffix)});
    };
    const double range = maxValue - minValue, step = stepFor(range);
    // The tiny addition saves a multiple that division leaves just short: .3 / .1 gives
    // 2.9999999999999996, which would be floored to 2.
    const double first = std::floor(minValue / step + 1e-9), last = std::floor(maxValue / step + 1e-9);
    // From 7 to 30 the step is 3, so the bottom becomes 6 and 9 lines run up to 30. The top stays
    // at maxValue, which may lie above the last line.
    axis.bottom = first * step;
    for (int line = 0; line <= last - first; ++line)
        addLine(line * step / (axis.top - axis.bottom), (first + line) * step);
    return axis;
}

}  // namespace analysis
