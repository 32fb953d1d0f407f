#pragma once

#include <optional>
#include <string>

// What every component may be told; the first member of its `Options`.
struct Box {
    std::string id{};
    std::optional<double> maxWidth{}, maxHeight{};  // the room that it may take
    std::optional<double> fixedHeight{};            // what a layout allots to it, whatever it draws
    std::optional<double> padLeft{}, padRight{}, padTop{}, padBottom{};  // in place of those of its frame
    bool neverAnimate = false;                                           // a layout moves it at once
    bool squeeze = false;                                                // a column, into its `maxHeight`

    // For a component that has the width among its own options.
    Box withWidth(std::optional<double> width) const {
        Box box = *this;
        if (width) box.maxWidth = width;
        return box;
    }
};
