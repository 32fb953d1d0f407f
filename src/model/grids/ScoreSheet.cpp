#include "model/grids/ScoreSheet.h"

ScoreSheet::ScoreSheet(XLogicSet& set, std::optional<int> quiverMax, ShotOrder order)
    : columns(set.displayColumnCount(quiverMax)) {
    int total = 0;
    for (const auto& end : set.sortEnds(SortOrder::Increasing)) {
        Line& line = lines.emplace_back(Line{end});
        for (int column = 1; column <= columns; ++column) {
            const auto arrow = line.arrows.emplace_back(end->getArrowForDisplayColumn(column, order));
            if (arrow) line.sum += arrow->score.value_or(0);
        }
        line.runningTotal = total += line.sum;
    }
}
