/*
 * Spaces lines evenly upward from the lowest value and labels each with its value, rounded to
 * hundredths.
 */
#include "analysis/results/gridLines.h"

#include <cmath>

#include "base/text/shownNumber.h"

namespace analysis {

std::vector<GridLine> gridLines(double minValue, double maxValue, std::string_view suffix) {
    const double range = maxValue - minValue;
    // A range of 7 gives 7 steps of 1, one of 40 gives 10 steps of 4.
    const double divisions = range >= 5 && range <= 15 ? range : 10;
    std::vector<GridLine> lines;
    for (int line = 0; line <= divisions; ++line) {
        const double value = std::floor((line * range / divisions + minValue) * 100 + .5) / 100;
        lines.push_back({line / divisions, shownNumber(value).append(suffix)});
    }
    return lines;
}

}  // namespace analysis
