#pragma once

#include <span>
#include <string_view>

namespace app {

// What an icon shows.
struct Glyph {
    std::string_view path;
    std::string_view sign;  // a letter of the icon font, or a drawing of our own in resources/icons
};
std::span<const Glyph> glyphs();

}  // namespace app
