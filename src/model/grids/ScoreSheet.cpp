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

// Whatever was scored has a place, or the sums would be too low: a numbered arrow that this device does not
// know takes one that is left over.
std::vector<Ptr<XLogicShot>> arrowsInColumns(const XLogicEnd& end, int columns, ShotOrder order) {
    std::vector<Ptr<XLogicShot>> arrows;
    for (int column = 1; column <= columns; ++column)
        arrows.push_back(end.getArrowForDisplayColumn(column, order));
    for (const auto& shot : end.shots()) {
        if (!shot->score || std::ranges::count(arrows, shot) > 0) continue;
        const auto free = std::ranges::find_if(arrows, [](auto& arrow) { return !arrow || !arrow->score; });
        free == arrows.end() ? arrows.push_back(shot) : void(*free = shot);
    }
    return arrows;
}

}  // namespace

ScoreSheet::ScoreSheet(XLogicSet& set, std::optional<int> quiverMax, ShotOrder order)
    : columns(std::max(set.displayColumnCount(quiverMax), highestArrowShot(set))) {
    int total = 0;
    for (const auto& end : set.sortEnds(SortOrder::Increasing)) {
        Line& line = lines.emplace_back(Line{end, arrowsInColumns(*end, columns, order)});
        for (const auto& arrow : line.arrows)
            if (arrow) line.sum += arrow->score.value_or(0);
        line.runningTotal = total += line.sum;
    }
    for (const Line& line : lines) columns = std::max(columns, int(line.arrows.size()));
    for (Line& line : lines) line.arrows.resize(columns);
}

}  // namespace model
