#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace analysis {

// The lowest and highest value of a graph, and its horizontal lines from the bottom up.
struct Axis {
    struct Line {
        double height;  // 0: the bottom, 1: the top of the graph
        std::string label;
    };
    double bottom, top;
    std::vector<Line> lines{};
};
// It may begin a little below `minValue`.
Axis axisFor(double minValue, double maxValue, std::string_view suffix);

}  // namespace analysis
