#pragma once

#include <functional>
#include <string>

#include "XDCommon/layouts/XDLayoutVertical.h"
#include "XDCommon/texts/XDText.h"

namespace menu {

struct LinkOptions {
    std::string text;
    double fontSize = 16;
    double maxWidth;
    std::string font = NormalFontName;
};
// Blue words in the middle of an area that is high enough for a thumb. Without an action it only looks like
// one.
Ptr<XD> link(const LinkOptions&, std::function<void()> action = {});

// A page to read: headings, paragraphs and links, one below the other.
class Prose final : public XDLayoutVertical {
public:
    explicit Prose(double width);

    void heading(const std::string&);
    void paragraph(const std::string&, double fontSize = 13);
    void link(const std::string&, std::function<void()> action);
    void centre(const ui::NodeRef&);

    const double textWidth;
};

}  // namespace menu
