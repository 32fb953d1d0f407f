#pragma once

#include <cstdint>
#include <string>

#include "base/text/shownNumber.h"

// With up to two decimals, or one, rounded down: "8.66", "9.5", "9". Without shots it is "0".
inline std::string averageText(int points, int shots, int decimals = 2) {
    const int parts = decimals == 1 ? 10 : 100;
    const std::int64_t whole = shots > 0 ? std::int64_t(parts) * points / shots : 0;
    return shownNumber(double(whole) / parts);
}
