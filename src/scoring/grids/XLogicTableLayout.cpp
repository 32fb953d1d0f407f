/*
 * Turns a grid of rows and spans into rectangles with a look and a text, and paints them all in
 * one drawing. placeCells() does the geometry for both public functions: createGrid2() paints its
 * result, and narrowed() measures it to find how far each column can shrink. Texts are fitted to
 * their cells only while painting, so a grid should be narrowed before it is drawn.
 */
#include "scoring/grids/XLogicTableLayout.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "XDCommon/texts/oneLine.h"
#include "XDCommon/texts/squeeze.h"
#include "app/look/fonts.h"
#include "base/Error.h"
#include "platform/shapes.h"

using enum CellStyle;

namespace {

// stroke is the width of a border and also the gap kept for it at the right and bottom of a cell.
// noteHeight is the room reserved for the note, however long it is.
constexpr double stroke = 1, air = 2, noteHeight = 48;

// A style needs its entry in the table below before a cell may use it, as placeCells() points
// straight at the entry it finds.
struct Look {
    CellStyle style;
    ui::Color fill, border;
    const char* font;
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
    // Measured from the corner of the grid, and including the stroke that paint() leaves free.
    ui::Rect area;
    const Look* look;
    std::string text;
    std::optional<std::size_t> column;  // none: it spans several
};

// Columns are counted afresh in each row, without regard to cells that reach down from above. The
// places these cover must therefore be held by cells marked skip, which advance the column and x
// but are not painted. With widths 40, 30 and 30, a cell that spans two columns after the first
// starts at x 40 and is 60 wide.
std::vector<PlacedCell> placeCells(const Grid& grid) {
    std::vector<PlacedCell> placed;
    double y = 0;
    for (const Grid::Row& row : grid.rows) {
        auto column = grid.columnWidths.begin();
        double x = 0;
        for (const Grid::Cell& cell : row.cells) {
            // Checked before the widths are summed, which would otherwise read past their end.
            if (cell.colSpan > grid.columnWidths.end() - column)
                throw Error("A row of a grid has more columns than there are widths");
            const double width = std::accumulate(column, column + cell.colSpan, 0.);
            if (!cell.skip)
                placed.push_back(
                    {{x, y, width, row.height * cell.rowSpan},
                     std::ranges::find(looks, cell.style.value_or(row.style), &Look::style),
                     oneLine(cell.text),
                     cell.colSpan == 1 ? std::optional(column - grid.columnWidths.begin()) : std::nullopt});
            column += cell.colSpan;
            x += width;
        }
        y += row.height;
    }
    return placed;
}

ui::TextOptions textIn(const PlacedCell& cell) {
    return {.text = cell.text,
            .font = cell.look->font,
            .fontSize = 13,
            .align = ui::Align::Centre,
            .color = "BLACK"};
}

// Averages are written at a right angle, which lets their column be as narrow as a line of text is
// high.
bool isTurned(const PlacedCell& cell) {
    return cell.look->style == Average;
}

// The width at which the text can still be written in the smallest font. A turned text takes up
// its height, any other its width after the strongest narrowing.
double leastWidthOf(const PlacedCell& cell) {
    ui::TextOptions text = textIn(cell);
    text.fontSize = smallestFontSize;
    if (isTurned(cell)) return ui::measure(text).h + stroke;
    return narrowestText * ui::measure(text).w + stroke + air;
}

// Fits a text as `squeeze` does, except that the pen does the narrowing.
ui::TextOptions fitted(ui::TextOptions text, ui::Size room, bool isName) {
    const ui::Size own = ui::measure(text);
    // Most work is avoided for a text that fits as it is.
    if (own.w <= room.w && own.h <= room.h) return text;
    // This label is never shown. It only lets squeeze() work out the wording, the lines and the
    // scale, which are then carried over to the pen's options.
    const auto label = ui::text(text);
    squeeze(*label, room.w, {.height = room.h, .isName = isName});
    const double scale = label->get(ui::Prop::YScale);
    // A greater height means that the text now has several lines. The pen needs their width at the
    // final size to break them alike: a label 80 wide at scale 0.75 gives 60, and the font shrinks
    // from 13 to 9.75.
    if (label->size().h > own.h) text.width = label->size().w * scale;
    text.text = label->text();
    text.fontSize *= scale;
    return text;
}

// Texts stand a little right of the middle, and more so in the first column, as far as there is room.
void write(ui::Pen& pen, const PlacedCell& cell) {
    const auto [x, y, width, height] = cell.area;
    const double sides = cell.look->style == FirstColumn ? 4 * air : air;
    const ui::Size room{width - stroke - sides, height - stroke - air};
    ui::TextOptions text = fitted(textIn(cell), room, cell.look->style == FirstColumn);
    // The pen narrows a text that is still too wide, so it never takes up more than the room.
    const double across = std::min(ui::measure(text).w, room.w);
    // The furthest the middle of the text may go without touching the right margin, but not left
    // of the centre. In a cell 40 wide outside the first column, a text 20 wide could go to 27 and
    // is put at 21, while one 36 wide is held at 19.5.
    const double rightmost =
        std::max((width - stroke) / 2, width - stroke - std::max(air, sides / 2) - across / 2);
    text.at = {x + std::min(width / 2 + (x == 0 ? 6 : 1), rightmost), y + height / 2};
    pen.text(text, room.w);
}

void writeTurned(ui::Pen& pen, const PlacedCell& cell) {
    const auto [x, y, width, height] = cell.area;
    // Width and height change places, because the text runs along the height: a cell 20 wide and
    // 60 high offers 57 by 19.
    const ui::Size room{height - stroke - air, width - stroke};
    ui::TextOptions text = fitted(textIn(cell), room, false);
    text.at = {x + (width - stroke) / 2, y + (height - stroke) / 2};
    pen.text(text, room.w, 90);
}

void paint(ui::Pen& pen, const PlacedCell& cell) {
    // One stroke smaller than the area, so that the borders of neighbours lie side by side and not
    // on each other.
    pen.box({.at = {cell.area.x, cell.area.y, ui::TopLeft},
             .size = {cell.area.w - stroke, cell.area.h - stroke},
             .fill = cell.look->fill,
             .line = cell.look->border,
             .lineWidth = stroke});
    if (!cell.text.empty()) isTurned(cell) ? writeTurned(pen, cell) : write(pen, cell);
}

ui::NodeRef drawingOf(std::vector<PlacedCell> cells, double top) {
    ui::Size size;
    // The far edges are compared cell by cell, since a spanning cell may reach beyond the last one
    // in the list.
    for (const PlacedCell& cell : cells)
        size = {std::max(size.w, cell.area.x + cell.area.w), std::max(size.h, cell.area.y + cell.area.h)};
    // The drawing keeps its own copy of the cells, because it may be painted after this function
    // has returned. Their looks point into a constant table and stay valid.
    return ui::drawing({.at = {0, top, ui::TopLeft}, .size = size, .paint = [cells](ui::Pen& pen) {
                            for (const PlacedCell& cell : cells) paint(pen, cell);
                        }});
}

}  // namespace

ui::NodeRef XLogicTableLayout::createGrid2(const Grid& grid) {
    if (grid.note.empty()) return drawingOf(placeCells(grid), 0);
    const auto both = ui::group();
    both->add(ui::text({.text = grid.note, .at = {0, 0, ui::TopLeft}, .width = 280, .color = "GRAY_DARK"}));
    both->add(drawingOf(placeCells(grid), noteHeight));
    return both;
}

Grid XLogicTableLayout::narrowed(Grid grid, double width) {
    std::vector<double>& widths = grid.columnWidths;
    const double whole = std::reduce(widths.begin(), widths.end());
    if (whole <= width) return grid;
    std::vector<double> least(widths.size());
    // Only cells within a single column set its least width, and a column without such cells may
    // shrink to nothing. The present width is the upper limit, so that no column grows.
    for (const PlacedCell& cell : placeCells(grid))
        if (cell.column)
            least[*cell.column] = std::max(least[*cell.column], std::min(leastWidthOf(cell), cell.area.w));
    const double needed = std::reduce(least.begin(), least.end());
    // The room beyond the least widths is shared out in proportion. Widths 60 and 40 with least
    // widths 20 and 40 need 60, so for a width of 80 each goes half the way and both become 40. If
    // even the least widths are too much, they are all scaled down by the same factor.
    for (std::size_t i = 0; i < widths.size(); ++i)
        widths[i] = needed < width ? std::lerp(least[i], widths[i], (width - needed) / (whole - needed))
                                   : least[i] * width / needed;
    return grid;
}
