#pragma once

#include <optional>
#include <string>

// The score of an arrow, and where it hit. All fields are absent until it is shot.
struct Hit {
    std::optional<int> score{};
    std::optional<std::string> scoreString{};  // "X", "9"; a miss is "M" on a face and "0" on the card
    std::optional<double> distance{};          // from the centre of its spot, in ring widths
    std::optional<double> angle{};             // degrees; none: entered on the score card
    std::optional<int> scoringSpot{};          // from 1
};
