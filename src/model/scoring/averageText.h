#pragma once

#include <cstdint>
#include <string>

#include "base/text/shownNumber.h"

// With up to two decimals, rounded down: "8.66", "9.5", "9". Without shots it is "0".
inline std::string averageText(int points, int shots) {
    const std::int64_t hundredths = shots > 0 ? std::int64_t(100) * points / shots : 0;
    return shownNumber(double(hundredths) / 100);
}
