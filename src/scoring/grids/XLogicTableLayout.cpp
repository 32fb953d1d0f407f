#include "scoring/grids/XLogicTableLayout.h"

#include <algorithm>
#include <numeric>

#include "XDCommon/texts/oneLine.h"
#include "XDCommon/texts/squeeze.h"
#include "app/look/fonts.h"
#include "base/Error.h"
#include "platform/shapes.h"

using enum CellStyle;

namespace {

constexpr double stroke = 1, noteHeight = 48;

struct Look {
    CellStyle style;
    const char *fill, *border, *font;
};
// clang-format off
constexpr Look looks[] = {
    {Header,          "TABLE_HEADER_BACKGROUND",          "TABLE_HEADER_BORDER",      BoldFontName},
    {FirstColumn,     "TABLE_FIRSTCOLUMN_BACKGROUND",     "TABLE_FIRSTCOLUMN_BORDER", BoldFontName},
    {Row,             "TABLE_ROW_BACKGROUND",             "TABLE_ROW_BORDER",         NormalFontName},
    {NullData,        "TABLE_NULL_BACKGROUND",            "TABLE_NULL_BORDER",        NormalFontName},
    {Blank,           "TABLE_BLANK_BACKGROUND",           "TABLE_BLANK_BORDER",       NormalFontName},
    {Summary,         "TABLE_SUM_BACKGROUND",             "TABLE_SUM_BORDER",         NormalFontName},
    {Average,         "TABLE_SUM_BACKGROUND",             "TABLE_SUM_BORDER",         NormalFontName},
    {OpponentHeader,  "TABLE_HEADER_OPPONENT_BACKGROUND", "TABLE_HEADER_BORDER",      BoldFontName},
    {OpponentRow,     "TABLE_ROW_OPPONENT_BACKGROUND",    "TABLE_ROW_BORDER",         NormalFontName},
    {OpponentNull,    "TABLE_NULL_OPPONENT_BACKGROUND",   "TABLE_NULL_BORDER",        NormalFontName},
    {OpponentSummary, "TABLE_SUM_OPPONENT_BACKGROUND",    "TABLE_SUM_BORDER",         NormalFontName},
};
// clang-format on

struct PlacedCell {
    ui::Rect area;
    const Look* look;
    std::string text;
};

std::vector<PlacedCell> placeCells(const Grid& grid) {
    std::vector<PlacedCell> placed;
    double y = 0;
    for (const Grid::Row& row : grid.rows) {
        auto column = grid.columnWidths.begin();
        double x = 0;
        for (const Grid::Cell& cell : row.cells) {
            if (cell.colSpan > grid.columnWidths.end() - column)
                throw Error("A row of a grid has more columns than there are widths");
            const double width = std::accumulate(column, column + cell.colSpan, 0.);
            if (!cell.skip)
                placed.push_back({{x, y, width, row.height * cell.rowSpan},
                                  std::ranges::find(looks, cell.style.value_or(row.style), &Look::style),
                                  oneLine(cell.text)});
            column += cell.colSpan;
            x += width;
        }
        y += row.height;
    }
    return placed;
}

// A text stands a little right of the middle, that of the first column more so, as far as its cell has room.
void write(ui::Pen& pen, const PlacedCell& cell) {
    const auto [x, y, width, height] = cell.area;
    ui::TextOptions text{.text = cell.text, .font = cell.look->font, .fontSize = 13, .color = "BLACK"};
    const bool isUpwards = cell.look->style == Average;
    const double room = (isUpwards ? height : width) - stroke - 2;
    constexpr double narrowest = .93;  // the whole table may be squeezed once more
    const ui::Size own = ui::measure(text);
    const double scale = std::min(room / (narrowest * own.w), isUpwards ? (width - stroke) / own.h : 1);
    text.fontSize = std::clamp(text.fontSize * scale, smallestFontSize / narrowest, text.fontSize);
    const ui::Size size = ui::measure(text);
    const double across = isUpwards ? size.h : std::min(size.w, room);
    const double rightmost = std::max((width - stroke) / 2, width - stroke - 2 - across / 2);
    text.at = {x + std::min(width / 2 + (x == 0 ? 6 : 1), rightmost), y + height / 2};
    pen.text(text, {.maxLength = room, .isUpwards = isUpwards});
}

void paint(ui::Pen& pen, const PlacedCell& cell) {
    pen.box({.at = {cell.area.x, cell.area.y, ui::TopLeft},
             .size = {cell.area.w - stroke, cell.area.h - stroke},
             .fill = cell.look->fill,
             .line = cell.look->border,
             .lineWidth = stroke});
    if (!cell.text.empty()) write(pen, cell);
}

ui::NodeRef drawingOf(std::vector<PlacedCell> cells, double top) {
    ui::Size size;
    for (const PlacedCell& cell : cells)
        size = {std::max(size.w, cell.area.x + cell.area.w), std::max(size.h, cell.area.y + cell.area.h)};
    return ui::drawing({.at = {0, top, ui::TopLeft}, .size = size, .paint = [cells](ui::Pen& pen) {
                            for (const PlacedCell& cell : cells) paint(pen, cell);
                        }});
}

}  // namespace

ui::NodeRef XLogicTableLayout::createGrid2(const Grid& grid) {
    if (grid.note.empty()) return drawingOf(placeCells(grid), 0);
    const auto both = ui::group();
    both->add(ui::text({.text = grid.note, .at = {0, 0, ui::TopLeft}, .width = 300, .color = "GRAY_DARK"}));
    both->add(drawingOf(placeCells(grid), noteHeight));
    return both;
}
