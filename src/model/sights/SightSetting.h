#pragma once

#include <optional>
#include <string>
#include <string_view>

// How a bow is set for one distance.
struct SightSetting {
    bool operator==(const SightSetting&) const = default;

    double vPosition = 0;
    std::string hPosition = "0";  // in the archer's own words: "2 left"
    double clickerPosition = 0, extensionNotch = 0;
    bool reversed = false;  // the extension
};

// What an archer has read off a scale and typed, with a point or a comma, cut down to hundredths: "1,239" is
// 1.23 and "-1.234" is -1.24. None: it is no plain decimal number, or too long to be shown again as one.
std::optional<double> scaleReadingIn(std::string_view typed);
