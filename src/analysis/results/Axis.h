#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace analysis {

// The values at the bottom and the top of a graph, and its horizontal lines from the bottom up.
struct Axis {
    struct Line {
        double height;  // 0: the bottom, 1: the top of the graph
        std::string label;
    };
    double bottom, top;
    std::vector<Line> lines{};
};
Axis axisFor(double minValue, double maxValue, std::string_view suffix);  // it may begin a little lower

}  // namespace analysis
