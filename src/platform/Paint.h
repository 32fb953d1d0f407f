#pragma once

#include <functional>
#include <optional>
#include <string>
#include <variant>

namespace ui {

struct Rgba {
    double r = 1, g = 1, b = 1, a = 1;
};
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

struct Paint : std::variant<Rgba, Linear, Radial, Checks> {
    using variant::variant;
    Paint(const char* name) : Paint(std::string(name)) {}
    Paint(const std::string& name, std::optional<double> alpha = {});  // {"ORANGE", .5}

    static void names(std::function<Rgba(const std::string&)> table);  // set once by the app
};

}  // namespace ui
