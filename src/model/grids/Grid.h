#pragma once

#include <optional>
#include <string>
#include <vector>

enum class CellStyle {
    Header,
    FirstColumn,
    Row,
    NullData,  // its value does not exist yet
    Blank,     // outside the data
    Summary,
    OpponentHeader,
    OpponentRow,
    OpponentNull,
    OpponentSummary,
};

// A table to be shown, as plain values. Sizes are in canvas units.
struct Grid {
    struct Cell {
        std::string text{};
        std::optional<CellStyle> style{};  // none: that of its row
        int colSpan = 1, rowSpan = 1;
        bool skip = false;  // only takes its place, as each row must beneath a cell that spans rows
    };
    struct Row {
        CellStyle style;
        double height;
        std::vector<Cell> cells{};
    };

    std::vector<double> columnWidths{};
    std::vector<Row> rows{};
    std::string note{};  // how to read it
};
