/*
 * Defines colours as constants and finds them by name. `named` searches the base colours, then the
 * shot colours, then the roles, and compares names exactly, including upper and lower case. A role
 * holds no colour of its own: it names another entry, whose red, green and blue it takes, and adds
 * its own alpha. All of this can be evaluated at compile time, and nothing here changes while the
 * program runs.
 */
#pragma once

#include <optional>
#include <string_view>

namespace ui {

// A colour with its opacity, each part from 0 to 1. Nothing enforces that range, so whoever fills
// in the numbers has to keep to it.
struct Rgba {
    // Parts that are left out count as 1. Three numbers therefore give an opaque colour, as in {1,
    // .5, .2}, and no numbers at all give opaque white.
    double r = 1, g = 1, b = 1, a = 1;
    // Compares all four parts exactly, without tolerance. ORANGE and SHOT_COLOR_ORANGE differ, as
    // their alphas are 1 and .9, though they share red, green and blue.
    bool operator==(const Rgba&) const = default;
};

// The app's colours. Some of their names are stored, too: an arrow's colour, a group's.
namespace palette {

// An entry that carries its colour itself. Both the general colours and the shot colours use this
// type, so `named` can return their colour as it is.
struct Base {
    // Points to a string literal, which lives as long as the program. Where a name is stored
    // outside the program, changing it here means that `named` no longer finds the stored one.
    std::string_view name;
    Rgba color;
};
// A colour for a purpose, derived from another entry. Changing the colour of that entry changes
// the roles that name it, while their alphas stay.
struct Role {
    // `base` has to match the name of an existing entry to the letter, because `named` uses the
    // result without checking that it found one. It must not lead back to the role itself, or the
    // search would never end.
    std::string_view name, base;
    // Roles without a number are opaque: MENU_BUTTON_TEXT is plain black with an alpha of 1.
    double alpha = 1;
};

// Takes parts from 0 to 255 and does not clamp them. The alpha is not given, so it is 1.
constexpr Rgba of255(int r, int g, int b) {
    // The point after 255 matters: dividing integers would turn every part below 255 into 0. As it
    // is, 138 becomes about .54.
    return {r / 255., g / 255., b / 255.};
}

// clang-format off
inline constexpr Base bases[] = {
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

inline constexpr Role roles[] = {
    {"SHOT_COLOR_ORANGE",                  "ORANGE",           .9},
    {"SHOT_COLOR_GREEN",                   "GREEN",            .9},
    {"CARD_SELECTED",                      "GREEN_VERYLIGHT",  .8},
    {"SLIDE_PANEL_BACKGROUND",             "GRAY",             .88},
    {"SLIDE_PANEL_BACKGROUND_OPAQUE",      "GRAY",             1},
    {"TABLE_HEADER_BACKGROUND",            "ORANGE",           .8},
    {"TABLE_HEADER_OPPONENT_BACKGROUND",   "AQUA",             .8},
    {"TABLE_ROW_OPPONENT_BACKGROUND",      "AQUA",             .35},
    {"TABLE_NULL_OPPONENT_BACKGROUND",     "AQUA",             .15},
    {"TABLE_SUM_OPPONENT_BACKGROUND",      "AQUA",             .6},
    {"TABLE_HEADER_BORDER",                "VERY_DARK_ORANGE", .5},
    {"TABLE_ROW_BACKGROUND",               "ORANGE_LIGHT",     .35},
    {"TABLE_ROW_BORDER",                   "DARK_ORANGE",      .6},
    {"TABLE_BLANK_BACKGROUND",             "BLACK",            .33},
    {"TABLE_BLANK_BORDER",                 "DARK_ORANGE",      .6},
    {"TABLE_FIRSTCOLUMN_BACKGROUND",       "ORANGE",           .8},
    {"TABLE_FIRSTCOLUMN_BORDER",           "VERY_DARK_ORANGE", .5},
    {"TABLE_NULL_BACKGROUND",              "BURNT_ORANGE",     .15},
    {"TABLE_NULL_BORDER",                  "DARK_ORANGE",      .6},
    {"TABLE_SUM_BACKGROUND",               "ORANGE_LIGHT",     .6},
    {"TABLE_SUM_BORDER",                   "DARK_ORANGE",      .6},
    {"MENU_BUTTON_TEXT",                   "BLACK"},
    {"MENU_BUTTON_SUBTEXT",                "VERY_DARK_ORANGE"},
    {"SPLAINATION_COLOR",                  "VERY_DARK_ORANGE"},
    {"LOGENTRY_CHANGE_FILL",               "ORANGE_LIGHT"},
    {"LOGENTRY_TEXT_FILL",                 "LIGHT_YELLOW"},
    {"LOGENTRY_SHOTS_FILL",                "GREEN_LIGHT"},
    {"LOGENTRY_EXERCISE_FILL",             "POWDER_BLUE"},
    {"LOGENTRY_CHANGE_LINE_NORMAL",        "GRAY_MEDIUM"},
    {"LOGENTRY_TEXT_LINE_NORMAL",          "GRAY_MEDIUM"},
    {"LOGENTRY_SHOTS_LINE_NORMAL",         "GRAY_MEDIUM"},
    {"LOGENTRY_EXERCISE_LINE_NORMAL",      "GRAY_MEDIUM"},
    {"LOGENTRY_CHANGE_LINE_HIGHLIGHTED",   "BURNT_ORANGE"},
    {"LOGENTRY_TEXT_LINE_HIGHLIGHTED",     "BURNT_ORANGE"},
    {"LOGENTRY_SHOTS_LINE_HIGHLIGHTED",    "BURNT_ORANGE"},
    {"LOGENTRY_EXERCISE_LINE_HIGHLIGHTED", "BURNT_ORANGE"},
    {"BUTTON_BGCOLOR_YELLOW",              "YELLOW"},
    {"BUTTON_BGCOLOR_GOLD",                "GOLD"},
    {"BUTTON_BGCOLOR_GREEN",               "GREEN"},
    {"BUTTON_BGCOLOR_LGREEN",              "GREEN_LIGHT"},
    {"BUTTON_BGCOLOR_DGREEN",              "GREEN_MEDIUM"},
    {"BUTTON_BGCOLOR_AQUA",                "AQUA"},
    {"BUTTON_BGCOLOR_PURPLE",              "PURPLE"},
    {"BUTTON_BGCOLOR_BLUE",                "BLUE"},
    {"BUTTON_BGCOLOR_ORANGE",              "ORANGE"},
    {"BUTTON_BGCOLOR_BURNT_ORANGE",        "BURNT_ORANGE"},
    {"BUTTON_BGCOLOR_GRAY",                "GRAY"},
    {"BUTTON_BGCOLOR_MGRAY",               "GRAY_MEDIUM"},
    {"BUTTON_BGCOLOR_RED",                 "RED"},
    {"BUTTON_BGCOLOR_LRED",                "RED_LIGHT"},
    {"BUTTON_BGCOLOR_POWDER_BLUE",         "POWDER_BLUE"},
    {"ARROW_NUMBERS",                      "BLUE_DARK"},
    {"MESSAGE_FROM",                       "GREEN_LIGHT"},
    {"MESSAGE_TO",                         "VIOLET"},
};

// Of ends and arrows, in turn.
inline constexpr Base shots[] = {
    {"shotColor1",  of255(138, 255, 232)},  // aqua
    {"shotColor2",  of255(254, 227, 145)},  // from yellow to brown
    {"shotColor3",  of255(254, 196,  79)},
    {"shotColor4",  of255(254, 153,  41)},
    {"shotColor5",  of255(217,  95,  14)},
    {"shotColor6",  of255(153,  52,   4)},
    {"shotColor7",  of255(218, 218, 235)},  // purple
    {"shotColor8",  of255(158, 154, 200)},
    {"shotColor9",  of255(136, 117, 255)},
    {"shotColor10", of255(103,  91, 177)},
    {"shotColor11", of255( 84,  39, 143)},
    {"shotColor12", of255(217, 240, 163)},  // pale green
    {"shotColor13", of255(173, 221, 142)},
    {"shotColor14", of255(120, 198, 121)},
    {"shotColor15", of255(  0, 255,  78)},  // green
    {"shotColor16", of255( 49, 163,  84)},
    {"shotColor17", of255(  0, 104,  55)},
    {"shotColor18", of255(212, 185, 218)},  // from pink to crimson
    {"shotColor19", of255(201, 148, 199)},
    {"shotColor20", of255(223, 101, 176)},
    {"shotColor21", of255(221,  28, 119)},
    {"shotColor22", of255(152,   0,  67)},
    {"shotColor23", of255(107, 174, 214)},  // blue
    {"shotColor24", of255( 49, 130, 189)},
};
// clang-format on

constexpr std::optional<Rgba> named(std::string_view name) {
    // The first match wins, so a name that occurred in two tables would hide the later entry.
    // Names should therefore be unique across all three.
    for (const Base& base : bases)
        if (base.name == name) return base.color;
    for (const Base& shot : shots)
        if (shot.name == name) return shot.color;
    for (const Role& role : roles)
        if (role.name == name) {
            // Searches again from the start for the base. The entries in `roles` all name a base
            // colour, so one further search is enough for them.
            Rgba color = *named(role.base);
            // Replaces the alpha of the base and does not multiply it. CARD_SELECTED becomes {.75,
            // 1, .75, .8}; a role on TRANSPARENT without an alpha of its own would be opaque
            // white.
            color.a = role.alpha;
            return color;
        }
    // An unknown name, also an empty one, gives no colour, and the caller decides what to use
    // instead.
    return {};
}

}  // namespace palette

}  // namespace ui
