/*
 * Defines the colours shared by lists, scroll views and tabs, and looks up others by name while
 * the app runs. The constants are worked out by the compiler, whereas `getColor` has to deal with
 * names that may not exist.
 */
#include "app/look/appColors.h"

#include "base/Error.h"
#include "base/log.h"

using app::RowColor;

namespace appColors {

namespace {

// As this is `consteval`, a name that does not yield a plain `ui::Rgba` stops the build.
consteval ui::Rgba color(const char* name, double alpha = 1) {
    return std::get<ui::Rgba>(ui::Paint(name, alpha));
}

}  // namespace

// Both colours are the same, so such a row does not change under the finger.
constexpr RowColor CATEGORY_ROW_COLOR{color("DARK_ORANGE"), color("DARK_ORANGE")};
constexpr RowColor ROW_TRANSPARENT{color("WHITE", 0), color("WHITE", 0)};
constexpr ui::Rgba TABLEVIEW_LINE = color("BLACK", .5);
constexpr ui::Rgba TABLEVIEW_LINE_TRANSPARENT = color("WHITE", 0);
constexpr ui::Rgba TABLEVIEW_HEADER = color("ORANGE_LIGHT");
constexpr ui::Rgba SCROLLVIEW_BACKGROUND = color("WHITE", .3);
constexpr ui::Rgba SCROLLVIEW_SCROLLBAR = color("BLACK", .5);
constexpr ui::Rgba TABBAR_BOTTOMFILL = color("WHITE", .5);
constexpr ui::Rgba TABBAR_DEFAULT = color("LIGHT_YELLOW");
constexpr ui::Rgba TABBAR_OVER = color("GREEN_LIGHT");

ui::Rgba getColor(std::string_view name, std::optional<double> alpha) {
    const std::optional<ui::Rgba> known = ui::palette::named(name);
    if (!known && debugEnabled())
        throw Error("Color should not be nil ... name of color not found: " + std::string(name));
    ui::Rgba shown = known.value_or(color("GRAY"));
    shown.a = alpha.value_or(shown.a);
    return shown;
}

std::string lookupShotColor(int number) {
    constexpr int count = std::size(ui::palette::shots);
    // Numbers start at 1 and indexes at 0. With 24 colours, 1 gives index 0, 24 has rest 0 and
    // gives 23, and 25 starts again at 0. Zero and negative numbers stay in range too: 0 gives 23
    // and -1 gives 22.
    const int rest = number % count;
    return std::string(ui::palette::shots[(rest > 0 ? rest : rest + count) - 1].name);
}

}  // namespace appColors
