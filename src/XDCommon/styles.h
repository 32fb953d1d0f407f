/*
 * Defines the looks as compile-time constants, shared by all files that include this. A
 * `CardStyle` holds two looks and `look` picks one by selection, while a `Frame` has a single look
 * for layouts and lists. The tables are filled by position, so a change in the order of the fields
 * changes the meaning of every row. Some styles show selection by the border alone, as
 * `messageFromMe` does, and `relationExclusion` does not show it at all. The paddings are also
 * used in sums: `TabStrip` reads those of `tabDefault` to share out its width.
 */
#pragma once

#include "XDCommon/Frame.h"

// How a card looks, by whether it is selected. A border of size 0 is not drawn.
struct CardStyle {
    // One state of a card. In the tables each inner pair of braces is one `Look`, so {"RED_LIGHT",
    // "BLACK", 2} would be a light red card with a black border of 2.
    struct Look {
        // The fill comes first and the border second. Both have the same type, so the compiler
        // does not notice when they are swapped.
        ui::Color backgroundColor, borderColor;
        // With 0 the border colour has no effect: a selected `grayCard` names "BLACK" but differs
        // from an unselected one only by its fill. A style that goes from 1 to 3, as `cardDefault`
        // does, shows selection by a thicker border as well.
        double borderSize;
    };
    // The unselected look is the left column of the tables and the selected one the right.
    Look unselected, selected;

    // Answers a reference into this style and copies nothing, so the style must outlive its use.
    // The constants below last as long as the program, but a reference taken from a temporary
    // style would dangle.
    constexpr const Look& look(bool isSelected) const { return isSelected ? selected : unselected; }
};

// The named looks of cards, layouts and lists: `.frameStyle = styles::titleBox`.
namespace styles {

// clang-format off
inline constexpr CardStyle
    cardDefault             {{"ORANGE_LIGHT",           "GRAY_MEDIUM", 1},    {"ORANGE_LIGHT",          "GRAY_DARK", 3}},
    grayCard                {{"GRAY_LIGHT",             "GRAY_MEDIUM", 0},    {"ORANGE_LIGHT",          "BLACK", 0}},
    grayCardWarning         {{"GRAY_LIGHT",             "RED", 2},            {"ORANGE_LIGHT",          "RED", 3}},
    grayCardExclusion       {{"GRAY",                   "GRAY_MEDIUM", 0},    {"ORANGE_LIGHT",          "BLACK", 0}},
    grayCardNonHighlighting {{"GRAY_LIGHT",             "GRAY_MEDIUM", 0},    {"GRAY_LIGHT",            "BLACK", 0}},
    cardWarning             {{"ORANGE_LIGHT",           "RED", 2},            {"GREEN_VERYLIGHT",       "RED", 3}},
    controlCard             {{"CARD_EVENT_UNSELECTED",  "GRAY_MEDIUM", 1},    {"CARD_EVENT_UNSELECTED", "GRAY_DARK", 3}},
    eventCard               {{"CARD_EVENT_UNSELECTED",  "GRAY_MEDIUM", 1},    {"ORANGE_LIGHT",          "GRAY_MEDIUM", 1}},
    roundCard               {{"CARD_ROUND_UNSELECTED",  "GRAY_MEDIUM", 1},    {"ORANGE_LIGHT",          "GRAY_MEDIUM", 1}},
    endSetCard              {{"CARD_ENDSET_UNSELECTED", "GRAY_MEDIUM", 1},    {"ORANGE_LIGHT",          "GRAY_MEDIUM", 1}},
    endCard                 {{"CARD_END_UNSELECTED",    "GRAY_MEDIUM", 1},    {"ORANGE_LIGHT",          "GRAY_MEDIUM", 1}},
    logEntryDefault         {{"GRAY",                   "GRAY_MEDIUM", 0},    {"ORANGE_LIGHT",          "GRAY_DARK", 2}},
    logEntryChange          {{"GREEN_LIGHT",            "GRAY_MEDIUM", 0},    {"ORANGE_LIGHT",          "GRAY_DARK", 2}},
    logEntryText            {{"LIGHT_YELLOW",           "GRAY_MEDIUM", 0},    {"ORANGE_LIGHT",          "GRAY_DARK", 2}},
    logEntryShots           {{"GREEN_LIGHT",            "GRAY_MEDIUM", 0},    {"ORANGE_LIGHT",          "GRAY_DARK", 2}},
    logEntryExercise        {{"POWDER_BLUE",            "GRAY_MEDIUM", 0},    {"ORANGE_LIGHT",          "GRAY_DARK", 2}},
    logEntryEvent           {{"AQUA",                   "GRAY_MEDIUM", 0},    {"ORANGE_LIGHT",          "GRAY_DARK", 2}},
    logEntryLocation        {{"RED_VERY_LIGHT",         "GRAY_MEDIUM", 0},    {"ORANGE_LIGHT",          "GRAY_DARK", 2}},
    logEntryEquipment       {{"GRAY_LIGHT",             "GRAY_MEDIUM", 0},    {"ORANGE_LIGHT",          "GRAY_DARK", 2}},
    logEntryEquipmentMetric {{"GRAY_LIGHT",             "GRAY_MEDIUM", 0},    {"ORANGE_LIGHT",          "GRAY_DARK", 2}},
    messageFromMe           {{"GREEN_LIGHT",            "GRAY_MEDIUM", 0},    {"GREEN_LIGHT",           "GRAY_DARK", 2}},
    messageFromOther        {{"LIGHT_YELLOW",           "GRAY_MEDIUM", 0},    {"LIGHT_YELLOW",          "GRAY_DARK", 2}},
    relationStyle           {{"GRAY_LIGHT",             "GRAY", 1},           {"ORANGE_LIGHT",          "GRAY", 1}},
    relationExclusion       {{"GRAY",                   "GRAY", 1},           {"GRAY",                  "GRAY", 1}};

// Rounded; fill and its alpha; line, its width and alpha; paddings left, right, top and bottom.
inline constexpr Frame
    cwidgetArcherStats      {false, {"WHITE", .2},         {"BLACK", 2, .2},       {2, 0, 2, 0}},
    pickerDefault           {false, {"LIGHT_YELLOW", .8},  {"GRAY_MEDIUM", 1, 1},  {2, 0, 2, 0}},
    pickerCards             {false, {"LIGHT_YELLOW", .01}, {"GRAY_MEDIUM", 1, 1},  {2, 0, 4, 0}},
    layoutDefault           {false, {},                    {},                     {0, 0, 0, 0}},
    pickerItemReport        {false, {},                    {},                     {0, 0, 2, 0}},
    layoutDefaultPadded     {false, {},                    {},                     {2, 2, 2, 2}},
    layoutRoundScoringStyle {true,  {"GRAY", .5},          {"BLACK", 1, .9},       {2, 2, 2, 0}},
    buttonBoxStyle          {true,  {"BLACK", .02},        {"BLACK", 2, .05},      {4, 4, 2, 2}},
    scrollViewInternal      {false, {},                    {},                     {4, 4, 4, 0}},
    testLayout              {true,  {"RED_LIGHT", .3},     {"BLACK", 2, 1},        {4, 4, 0, 0}},
    transparent             {true,  {"WHITE", 0},          {"WHITE", 0, 0},        {0, 0, 0, 0}},
    titleBox                {true,  {"GRAY_LIGHT", .4},    {"DARK_ORANGE", 1, .9}, {8, 8, 8, 8}},
    quickPick               {true,  {"GRAY_LIGHT", .9},    {"DARK_ORANGE", 0, .9}, {8, 8, 8, 8}},
    tabDefault              {true,  {"GRAY", .3},          {"BLACK", 2, 1},        {6, 6, 0, 0}};

// For `display`, which has other colours for the same names.
namespace older {
// Both differ from their namesakes above in the selected look only: the fill is "CARD_SELECTED"
// and the border 2 in place of 3. Just the names that differ are repeated here, so other styles
// must be taken from `styles` itself, as `older::grayCard` does not exist.
inline constexpr CardStyle
    cardDefault {{"ORANGE_LIGHT", "GRAY_MEDIUM", 1},    {"CARD_SELECTED", "GRAY_DARK", 2}},
    cardWarning {{"ORANGE_LIGHT", "RED", 2},            {"CARD_SELECTED", "RED", 2}};
// Has the same fill and line as the one above, but is not rounded and gives no paddings, which
// leaves them to the defaults of `Frame`.
inline constexpr Frame buttonBoxStyle {false, {"BLACK", .02}, {"BLACK", 2, .05}};
}  // namespace older
// clang-format on

}  // namespace styles
