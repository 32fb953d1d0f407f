#pragma once

#include <span>
#include <string_view>

namespace app {

// An icon of the app. Its name reads like the path of a file, but there is none: the icon is painted. The
// beginning of the name chooses how, by the table `styles` in icons.cpp.
struct Glyph {
    std::string_view path;
    std::string_view sign;  // a letter of the icon font, or a drawing of our own in resources/icons
};
std::span<const Glyph> glyphs();

}  // namespace app
