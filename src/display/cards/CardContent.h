#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "app/look/fonts.h"
#include "platform/Group.h"
#include "platform/ReleaseAction.h"

// What a card says, as plain values. They are laid out so that nothing overlaps:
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
        int count = 0;           // is written on the icon, unless it is 0
        bool operator==(const Icon&) const = default;
    };
    struct Line {
        std::string text;  // empty: the line is left out
        double fontSize = 12;
        std::string font = NormalFontName;
        ui::Color color = "BLACK";
        std::string lead{};         // stands before the text, bold and black: "Match: "
        bool isParagraph = false;   // the text is wrapped and never set smaller, and keeps its line breaks
        std::vector<Icon> icons{};  // small ones behind the text; a paragraph has none
        bool operator==(const Line&) const = default;
    };
    // A button or a picture, which is centred in its room.
    struct Part {
        std::string id;  // says what it shows: the card is drawn again when this changes
        ui::Size room;
        std::function<ui::NodeRef()> make;
        double alpha = 1;
        bool operator==(const Part& other) const { return id == other.id; }
    };
    // With an invitation under it, a button also beckons.
    static Part button(const std::string& name, ReleaseAction, const std::string& invitation = {},
                       double edge = 36);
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
    std::vector<Part> watermarks{};  // behind the right column; a face needs an alpha of 0.12 or less
    bool hasTray = true;             // keeps the right margin free for its handle
};

namespace display {

struct DrawnCard {
    std::shared_ptr<ui::Group> group;
    double height;
};
DrawnCard drawCardContent(const CardContent&, ui::Size least);

}  // namespace display
