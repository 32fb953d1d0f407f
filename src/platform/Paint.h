#pragma once

#include <variant>

#include "platform/palette.h"

namespace ui {

struct Linear {
    Rgba from, to;
    double degrees = 90;  // 0 to the right, 90 down, 270 up
};
struct Radial {
    Rgba centre, rim;
    double inner = 0, outer = 1;  // radii, as parts of half the size
};
struct Checks {  // a pattern of squares in two colours, like a chessboard
    Rgba one, two;
    int rows = 8;
};

// A colour of the palette by its name: `.fill = "GRAY_DARK"`. A name that the palette lacks doesn't compile.
class Color {
public:
    constexpr Color() = default;  // none
    constexpr Color(Rgba color) : color_(color) {}
    consteval Color(const char* name) : color_(palette::named(name)) {
        if (!color_) throw "The palette has no colour of this name.";
    }

    constexpr explicit operator bool() const { return color_.has_value(); }
    constexpr const Rgba& operator*() const { return *color_; }
    constexpr const Rgba* operator->() const { return &*color_; }
    bool operator==(const Color&) const = default;

private:
    std::optional<Rgba> color_;
};

struct Paint : std::variant<Rgba, Linear, Radial, Checks> {
    using variant::variant;
    consteval Paint(const char* name) : Paint(Color(name)) {}
    constexpr Paint(Color color) : variant(color ? *color : Rgba{1, 1, 1, 0}) {}
    constexpr Paint(Color color, double alpha) : Paint(color) {  // {"ORANGE", .5}
        if (color) std::get<Rgba>(*this).a = alpha;
    }
};

}  // namespace ui
