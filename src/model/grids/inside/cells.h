/*
 * Small builders that turn numbers and shots into table cells, so that a missing value looks the
 * same in each table that uses them.
 */
#pragma once

#include "model/grids/Grid.h"
#include "model/scoring/shots/XLogicShot.h"

// Cells and sizes that all tables share.
namespace cells {

inline constexpr double headingHeight = 35, lineHeight = 25;

inline Grid::Cell number(int value, std::optional<CellStyle> style = {}) {
    return {std::to_string(value), style};
}
inline Grid::Cell empty(CellStyle style, int colSpan = 1) {
    return {.style = style, .colSpan = colSpan};
}
inline bool isScored(const Ptr<XLogicShot>& shot) {
    return shot && shot->score;
}
inline Grid::Cell arrow(const Ptr<XLogicShot>& shot) {
    // A missing shot and one without a score look alike. A scored shot gets no style of its own,
    // so it takes that of its row.
    return isScored(shot) ? Grid::Cell{shot->fetchScoreString()} : empty(CellStyle::NullData);
}
inline void append(Grid::Row& row, const std::vector<Grid::Cell>& more) {
    row.cells.insert(row.cells.end(), more.begin(), more.end());
}

}  // namespace cells
