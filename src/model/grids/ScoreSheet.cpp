#include "model/grids/ScoreSheet.h"

#include "model/equipment/XLogicArrow.h"

namespace model {

namespace {

// The quiver may have held more arrows then than it does now.
int highestArrowShot(const XLogicSet& set) {
    int highest = 0;
    if (!set.numberedArrows) return highest;
    for (const auto& end : set.ends())
        for (const auto& shot : end->shots())
            if (const auto arrow = shot->arrow(); arrow && shot->score)
                highest = std::max(highest, arrow->number);
    return highest;
}

}  // namespace

ScoreSheet::ScoreSheet(XLogicSet& set, std::optional<int> quiverMax, ShotOrder order)
    : columns(std::max(set.displayColumnCount(quiverMax), highestArrowShot(set))) {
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

}  // namespace model
