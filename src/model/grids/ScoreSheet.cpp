#include "model/grids/ScoreSheet.h"

#include "model/equipment/XLogicArrow.h"
#include "model/matches/matchRules.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/shots/XLogicShot.h"

namespace model {

namespace {

// The quiver may have had more arrows at the time.
int highestArrowShot(const XLogicSet& set) {
    int highest = 0;
    if (!set.numberedArrows) return highest;
    for (const auto& end : set.ends())
        for (const auto& shot : end->shots())
            if (const auto arrow = shot->arrow(); arrow && shot->score)
                highest = std::max(highest, arrow->number);
    return highest;
}

// Every scored arrow must get a column, or the sums would be too low. A numbered arrow that is not on this
// device gets a free one.
std::vector<Ptr<XLogicShot>> arrowsInColumns(const XLogicEnd& end, int columns, ShotOrder order) {
    std::vector<Ptr<XLogicShot>> arrows;
    for (int column = 1; column <= columns; ++column)
        arrows.push_back(end.getArrowForDisplayColumn(column, order));
    for (const auto& shot : end.shots()) {
        if (!shot->score || std::ranges::count(arrows, shot) > 0) continue;
        const auto free = std::ranges::find_if(arrows, [](auto& arrow) { return !arrow || !arrow->score; });
        free == arrows.end() ? arrows.push_back(shot) : void(*free = shot);
    }
    for (auto& arrow : arrows)
        if (arrow && !arrow->score) arrow.reset();
    return arrows;
}

}  // namespace

ScoreSheet::ScoreSheet(XLogicSet& set, std::optional<int> quiverMax, ShotOrder order)
    : columns(std::max(set.displayColumnCount(quiverMax), highestArrowShot(set))) {
    const MatchRule* match = matchRule(set.round()->roundType->matchTypeEnum);
    const int lastEnd = set.lastEndOfResult();
    const auto isShootOff = [&](const XLogicEnd& end) {
        return match && match->isIndividual && end.endOfSet == match->shootOffEnd;
    };
    int total = 0;
    for (const auto& end : set.sortEnds(SortOrder::Increasing)) {
        if (end->endOfSet > lastEnd) continue;
        Line& line = lines.emplace_back(Line{end});
        if (end->counts()) line.arrows = arrowsInColumns(*end, columns, order);
        for (const auto& arrow : line.arrows)
            if (arrow) line.sum += arrow->score.value_or(0);
        if (!isShootOff(*end)) total += line.sum;  // a shoot-off decides the match, but is in no total
        line.runningTotal = total;
    }
    for (const Line& line : lines) columns = std::max(columns, int(line.arrows.size()));
    for (Line& line : lines) line.arrows.resize(columns);
}

}  // namespace model
