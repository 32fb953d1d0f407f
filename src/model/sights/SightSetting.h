#pragma once

#include <optional>
#include <string>
#include <string_view>

// The sight setting of a bow for one distance.
struct SightSetting {
    bool operator==(const SightSetting&) const = default;

    double vPosition = 0;
    std::string hPosition = "0";  // as the archer typed it: "2 left"
    double clickerPosition = 0, extensionNotch = 0;
    bool reversed = false;  // whether the extension is reversed
};

// Reads a typed number with a decimal point or comma, and rounds it down to hundredths: "1,239" is 1.23, and
// "-1.234" is -1.24. None: it is no plain decimal number, or too large.
std::optional<double> scaleReadingIn(std::string_view typed);
