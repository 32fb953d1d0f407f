#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace analysis {

// The horizontal lines of a graph, from its bottom up.
struct GridLine {
    double height;  // 0: the bottom, 1: the top of the graph
    std::string label;
};
std::vector<GridLine> gridLines(double minValue, double maxValue, std::string_view suffix);

}  // namespace analysis
