#pragma once

#include <optional>
#include <string>
#include <vector>

enum class CellStyle {
    Header,
    FirstColumn,
    Row,
    NullData,  // there is no value yet
    Blank,     // never has a value
    Summary,
    Average,  // its text is turned, to fit into a narrow column
    OpponentHeader,
    OpponentRow,
    OpponentNull,
    OpponentSummary,
};

// A table as plain values, for a screen or an export. Sizes are in canvas units.
struct Grid {
    struct Cell {
        std::string text{};
        std::optional<CellStyle> style{};  // none: the style of the row
        int colSpan = 1, rowSpan = 1;
        bool skip = false;  // not shown: a placeholder beneath a cell that spans rows
    };
    struct Row {
        CellStyle style;
        double height;
        std::vector<Cell> cells{};
    };

    std::vector<double> columnWidths{};
    std::vector<Row> rows{};
    std::string note{};  // a hint how to read the table
};
