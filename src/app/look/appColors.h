#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "platform/Paint.h"

namespace app {

struct RowColor {
    ui::Rgba normal, over;  // over: under the finger
};

}  // namespace app

struct ShotStyle {
    enum class ColorScheme { FIXED, ASSORTED };  // all in `color`, or each by `lookupShotColor`
    ColorScheme colorScheme = ColorScheme::FIXED;
    ui::Color color{};
    std::string pattern{};  // of the dot; empty: plain
    bool showZoomRing = false;
};

// Gradients, styles and other mixtures of the colours in platform/palette.h.
namespace appColors {

// For a name that is put together or stored. An unknown one is grey, and an error in a debug run.
ui::Rgba getColor(std::string_view name, std::optional<double> alpha = {});
std::string lookupShotColor(int number);  // the name for an end or arrow, from 1; 24 colours in turn

inline constexpr double BUTTON_BGALPHA = 1;

// From the bottom up.
inline constexpr ui::Linear orangeGradient{{1, .87, .66}, {1, .95, .86}, 270};
inline constexpr ui::Linear orangeGradientDarker{{1, .87, .66}, {1, .63, .16}, 270};
inline constexpr ui::Linear popupGradient{{1, .93, .78}, {1, .87, .61}, 270};

// For lists, scroll views and tabs.
extern const app::RowColor CATEGORY_ROW_COLOR, ROW_TRANSPARENT;
extern const ui::Rgba TABLEVIEW_LINE, TABLEVIEW_LINE_TRANSPARENT, TABLEVIEW_HEADER;
extern const ui::Rgba SCROLLVIEW_BACKGROUND, SCROLLVIEW_SCROLLBAR;
extern const ui::Rgba TABBAR_BOTTOMFILL, TABBAR_DEFAULT, TABBAR_OVER;

inline const ShotStyle normalShotStyle{.color = "GREEN", .showZoomRing = true};
// Two sets of shots on one plot share the palette, and differ by their pattern.
inline const ShotStyle assortedGreenShotStyle{ShotStyle::ColorScheme::ASSORTED, "SHOT_COLOR_GREEN"};
inline const ShotStyle assortedOrangeShotStyle{ShotStyle::ColorScheme::ASSORTED, "SHOT_COLOR_ORANGE",
                                               "Pattern1"};

}  // namespace appColors
