#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "app/look/fonts.h"
#include "platform/Group.h"
#include "platform/ReleaseAction.h"

// What a card says, as plain values. Nothing of it can come to lie on anything else:
//
//     heading .................  date
//     side  lines ...........  picture
//     side  lines ...........    icons
//           lines ...........  figures
//
// A line that is too long is squeezed, then set smaller, then wrapped; the card grows by what that needs.
struct CardContent {
    struct Icon {
        std::string path, help;  // a tap shows the help
        int count = 0;           // written on it, unless it is 0
        bool operator==(const Icon&) const = default;
    };
    struct Line {
        std::string text;  // empty: the line is left out
        double fontSize = 12;
        std::string font = NormalFontName;
        ui::Color color = "BLACK";
        std::string lead{};         // before it, bold and black: "Match: "
        bool isParagraph = false;   // a comment: it keeps its size and its line breaks, and wraps
        std::vector<Icon> icons{};  // small ones, right behind it; not for a paragraph
        bool operator==(const Line&) const = default;
    };
    // A button or a picture. What `make` gives is centred in its room, wherever its origin lies.
    struct Part {
        std::string id;  // of what it shows: the card is drawn again when that changes
        ui::Size room;
        std::function<ui::NodeRef()> make;
        double alpha = 1;
        bool operator==(const Part& other) const { return id == other.id; }
    };
    // Of the catalogue of buttons.
    static Part button(const std::string& name, ReleaseAction, bool beckons = false, double edge = 36);
    static Part image(const std::string& path, ui::Size, double alpha = 1);

    bool operator==(const CardContent&) const = default;

    std::vector<Line> heading{};
    std::string date{};
    ui::Color dateColor = "BLACK";
    std::vector<Part> side{};  // one below the other
    std::vector<Line> lines{};
    std::optional<Part> picture{};
    std::vector<Icon> icons{};
    std::vector<std::string> figures{};
    std::string figureFont = ItalicFontName;
    double figureSize = 10;
    std::vector<Part> watermarks{};  // behind the right column; a face at an alpha of 0.12 at most
    bool hasTray = true;             // its handle needs the right margin
};

namespace display {

struct DrawnCard {
    std::shared_ptr<ui::Group> group;
    double height;
};
DrawnCard drawCardContent(const CardContent&, ui::Size least);

}  // namespace display
