/*
 * Converts between the values of a range and the positions of a slider, keeping both within their
 * ends.
 */
#include "display/sliders/SliderRange.h"

#include <algorithm>
#include <cmath>

namespace display {

double SliderRange::limited(double value) const {
    return std::max(minValue, std::min(value, maxValue));
}

double SliderRange::positionOf(double value) const {
    // A range without extent has no scale, so it gives 0 instead of a division by zero.
    return maxValue > minValue ? 100 * (limited(value) - minValue) / (maxValue - minValue) : 0;
}

double SliderRange::valueAt(double position) const {
    const double value = minValue + (maxValue - minValue) * position / 100;
    // 2.5 becomes 2.99 and then 2, while 2.6 becomes 3. The limit comes last because rounding can
    // leave a range whose ends are not whole: from a minimum of 0.5, 0.5 would become 0.
    return limited(isInteger ? std::floor(value + .49) : value);  // a half rounds down
}

int SliderRange::steps() const {
    constexpr int usual = 20;
    return isInteger && maxValue > minValue ? int(std::ceil(maxValue - minValue)) : usual;
}

}  // namespace display
