#include "model/sights/SightSetting.h"

#include <algorithm>
#include <cmath>

#include "base/text/numbers.h"

std::optional<double> scaleReadingIn(std::string_view typed) {
    constexpr double tooLarge = 1e12;  // numbers are shown with 14 digits
    const bool isNegative = typed.starts_with('-');
    std::string digits(typed.substr(isNegative || typed.starts_with('+') ? 1 : 0));
    std::ranges::replace(digits, ',', '.');
    const auto size = numberIn(digits);
    if (!size || *size >= tooLarge || digits.find_first_not_of("0123456789.") != digits.npos) return {};

    // `floor` would not do: as a `double`, 8.2 times 100 is a little less than 820.
    const double value = isNegative ? -*size : *size;
    const long long nearest = std::llround(value * 100);
    return double(double(nearest) / 100 > value ? nearest - 1 : nearest) / 100;
}
