#pragma once

#include <string>
#include <vector>

#include "app/look/fonts.h"
#include "platform/Group.h"

// What a card of a browser says, as plain values.
struct CardContent {
    struct Line {
        std::string text;
        double fontSize = 12;
        std::string font = NormalFontName, color = "BLACK";
        double inset = 0;    // beside a button or a picture
        std::string lead{};  // before it, bold and black: "Match: "
        bool operator==(const Line&) const = default;
    };
    struct Icon {
        std::string path, help;  // a tap shows the help
        int count = 0;           // written on it, unless it is 0
        bool operator==(const Icon&) const = default;
    };
    bool operator==(const CardContent&) const = default;

    std::vector<Line> lines{};           // on the left, from the top
    std::vector<Icon> icons{};           // on the right, in a row above the figures
    std::vector<std::string> figures{};  // on the right, at the bottom
    std::string figureFont = ItalicFontName;
};

// Lines are squeezed until they fit between the card's edges and whatever stands on their right.
std::shared_ptr<ui::Group> drawCardContent(const CardContent&, ui::Size card);
