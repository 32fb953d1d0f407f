#pragma once

#include <optional>
#include <string>

// The options that all components share.
struct Box {
    std::string id{};
    std::optional<double> maxWidth{}, maxHeight{};  // the room that it may take
    std::optional<double> fixedHeight{};            // what a layout reserves for it, whatever it draws
    std::optional<double> padLeft{}, padRight{}, padTop{}, padBottom{};  // in place of those of its frame
    bool neverAnimate = false;                                           // it never glides
    bool squeeze = false;  // squeezes a column into its `maxHeight`

    // For a component whose own options have the width, too.
    Box withWidth(std::optional<double> width) const {
        Box box = *this;
        if (width) box.maxWidth = width;
        return box;
    }
};
