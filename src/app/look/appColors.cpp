#include "app/look/appColors.h"

#include <algorithm>
#include <iterator>

#include "base/Error.h"
#include "base/log.h"
#include "base/text/TextMap.h"

using app::RowColor;

namespace appColors {

namespace {

struct Base {
    std::string_view name;
    ui::Rgba color;
};
struct Role {
    std::string_view name, base;
    double alpha = 1;
};
struct Bytes {
    int r, g, b;
};

// clang-format off
constexpr Base bases[] = {
    {"TRANSPARENT",             {1,    1,    1,    0}},
    {"QEL_GREEN",               {.54,  .71,  .2}},
    {"QEL_ORANGE",              {1,    .58,  .24}},
    {"YELLOW_BURNT",            {.8,   .8,   0}},
    {"YELLOW_DARK",             {.9,   .9,   0}},
    {"YELLOW",                  {1,    1,    0}},
    {"LIGHT_YELLOW",            {1,    1,    .6}},
    {"GOLD",                    {1,    .75,  0}},
    {"GREEN",                   {0,    1,    0}},
    {"GREEN_VERYLIGHT",         {.75,  1,    .75}},
    {"GREEN_LIGHT",             {.5,   1,    .5}},
    {"GREEN_MEDIUM",            {0,    .8,   0}},
    {"GREEN_DARK",              {0,    .61,  0}},
    {"GREEN_VDARK",             {0,    .4,   0}},
    {"AQUA",                    {.35,  1,    .76}},
    {"VIOLET",                  {.5,   .5,   1}},
    {"PURPLE",                  {.75,  .2,   1}},
    {"BLUE_LIGHT",              {.71,  .81,  1}},
    {"BLUE_MEDIUM",             {.29,  .52,  1}},
    {"BLUE",                    {.33,  .5,   1}},
    {"BLUE_URL",                {.2,   .2,   1}},
    {"BLUE_DARK",               {.125, .25,  .5}},
    {"GRAY_DARK",               {.25,  .25,  .25}},
    {"GRAY_MEDIUM",             {.5,   .5,   .5}},
    {"GRAY",                    {.75,  .75,  .75}},
    {"GRAY_LIGHT",              {.9,   .9,   .9}},
    {"RED_VERY_LIGHT",          {1,    .7,   .7}},
    {"RED_LIGHTER",             {1,    .4,   .4}},
    {"RED_LIGHT",               {1,    .2,   .2}},
    {"RED",                     {1,    0,    0}},
    {"RED_MEDIUM",              {.8,   0,    0}},
    {"RED_DARK",                {.5,   0,    0}},
    {"POWDER_BLUE",             {.29,  .75,  1}},
    {"BLACK",                   {0,    0,    0}},
    {"WHITE",                   {1,    1,    1}},
    {"PINK",                    {1,    .36,  .74}},
    {"ORANGE_VERYLIGHT",        {1,    .86,  .56}},
    {"ORANGE_LIGHT",            {1,    .78,  .3}},
    {"ORANGE",                  {1,    .5,   .2}},
    {"BURNT_ORANGE",            {1,    .4,   0}},
    {"DARK_ORANGE",             {.5,   .25,  .125}},
    {"DARKER_ORANGE",           {.375, .18,  .0925}},
    {"VERY_DARK_ORANGE",        {.25,  .125, .0625}},
    {"CARD_EVENT_UNSELECTED",   {1,    .85,  .64}},
    {"CARD_ROUND_UNSELECTED",   {1,    .92,  .64}},
    {"CARD_ENDSET_UNSELECTED",  {1,    .96,  .64}},
    {"CARD_END_UNSELECTED",     {.97,  1,    .64}},
};

constexpr Role roles[] = {
    {"SHOT_COLOR_ORANGE",                "ORANGE",           .9},
    {"SHOT_COLOR_GREEN",                 "GREEN",            .9},
    {"CARD_SELECTED",                    "GREEN_VERYLIGHT",  .8},
    {"TABLE_HEADER_BACKGROUND",          "ORANGE",           .8},
    {"TABLE_HEADER_OPPONENT_BACKGROUND", "AQUA",             .8},
    {"TABLE_ROW_OPPONENT_BACKGROUND",    "AQUA",             .35},
    {"TABLE_NULL_OPPONENT_BACKGROUND",   "AQUA",             .15},
    {"TABLE_SUM_OPPONENT_BACKGROUND",    "AQUA",             .6},
    {"TABLE_HEADER_BORDER",              "VERY_DARK_ORANGE", .5},
    {"TABLE_ROW_BACKGROUND",             "ORANGE_LIGHT",     .35},
    {"TABLE_ROW_BORDER",                 "DARK_ORANGE",      .6},
    {"TABLE_BLANK_BACKGROUND",           "BLACK",            .33},
    {"TABLE_BLANK_BORDER",               "DARK_ORANGE",      .6},
    {"TABLE_FIRSTCOLUMN_BACKGROUND",     "ORANGE",           .8},
    {"TABLE_FIRSTCOLUMN_BORDER",         "VERY_DARK_ORANGE", .5},
    {"TABLE_NULL_BACKGROUND",            "BURNT_ORANGE",     .15},
    {"TABLE_NULL_BORDER",                "DARK_ORANGE",      .6},
    {"TABLE_SUM_BACKGROUND",             "ORANGE_LIGHT",     .6},
    {"TABLE_SUM_BORDER",                 "DARK_ORANGE",      .6},
    {"MENU_BUTTON_TEXT",                 "BLACK"},
    {"MENU_BUTTON_SUBTEXT",              "VERY_DARK_ORANGE"},
    {"SPLAINATION_COLOR",                "VERY_DARK_ORANGE"},
    {"BUTTON_BGCOLOR_YELLOW",            "YELLOW"},
    {"BUTTON_BGCOLOR_GOLD",              "GOLD"},
    {"BUTTON_BGCOLOR_DGREEN",            "GREEN_MEDIUM"},
    {"BUTTON_BGCOLOR_AQUA",              "AQUA"},
    {"BUTTON_BGCOLOR_ORANGE",            "ORANGE"},
    {"BUTTON_BGCOLOR_MGRAY",             "GRAY_MEDIUM"},
    {"BUTTON_BGCOLOR_RED",               "RED"},
    {"ARROW_NUMBERS",                    "BLUE_DARK"},
};

constexpr Bytes shotPalette[] = {
    {138, 255, 232},                                                                      // aqua
    {254, 227, 145}, {254, 196,  79}, {254, 153,  41}, {217,  95,  14}, {153,  52,   4},  // yellow to brown
    {218, 218, 235}, {158, 154, 200}, {136, 117, 255}, {103,  91, 177}, { 84,  39, 143},  // purple
    {217, 240, 163}, {173, 221, 142}, {120, 198, 121},                                    // pale green
    {  0, 255,  78}, { 49, 163,  84}, {  0, 104,  55},                                    // green
    {212, 185, 218}, {201, 148, 199}, {223, 101, 176}, {221,  28, 119}, {152,   0,  67},  // pink to crimson
    {107, 174, 214}, { 49, 130, 189},                                                     // blue
};
// clang-format on
constexpr int shotColors = std::size(shotPalette);

constexpr ui::Rgba base(std::string_view name, double alpha = 1) {
    const ui::Rgba color = std::ranges::find(bases, name, &Base::name)->color;
    return {color.r, color.g, color.b, alpha};
}

TextMap<ui::Rgba> allByName() {
    TextMap<ui::Rgba> all;
    for (const Base& one : bases) all.emplace(one.name, one.color);
    for (const Role& role : roles) all.emplace(role.name, base(role.base, role.alpha));
    for (int number = 1; const auto& [r, g, b] : shotPalette)
        all.emplace(lookupShotColor(number++), ui::Rgba{r / 255., g / 255., b / 255.});
    return all;
}

std::optional<ui::Rgba> named(std::string_view name) {
    static const TextMap<ui::Rgba> all = allByName();
    const auto found = all.find(name);
    return found == all.end() ? std::nullopt : std::optional(found->second);
}

}  // namespace

constexpr ui::Rgba TABLEVIEW_LINE = base("BLACK", .5);
constexpr ui::Rgba SCROLLVIEW_BACKGROUND = base("WHITE", .3);
constexpr ui::Rgba SCROLLVIEW_SCROLLBAR = base("BLACK", .5);

void install() {
    ui::Paint::names([](const std::string& name) { return named(name).value_or(base("BLACK")); });
}

ui::Rgba getColor(std::string_view name, std::optional<double> alpha) {
    const std::optional<ui::Rgba> known = named(name);
    if (!known && debugEnabled())
        throw Error("Color should not be nil ... name of color not found: " + std::string(name));
    ui::Rgba color = known.value_or(base("GRAY"));
    color.a = alpha.value_or(color.a);
    return color;
}

bool isColor(std::string_view name) {
    return named(name).has_value();
}

std::string lookupShotColor(int number) {
    const int rest = number % shotColors;
    return "shotColor" + std::to_string(rest > 0 ? rest : rest + shotColors);
}

}  // namespace appColors
