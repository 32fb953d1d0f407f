#include "model/grids/inside/eliminationCard.h"

#include <algorithm>
#include <cmath>

#include "base/tr.h"
#include "model/equipment/XLogicArrow.h"
#include "model/grids/inside/cells.h"
#include "model/scoring/XLogicSet.h"

using namespace model;
using enum CellStyle;
using namespace cells;

namespace {

using Cells = std::vector<Grid::Cell>;
constexpr int arrowColumns = 3;

const MatchRule& rule() {
    return *matchRule(XEnumMatchType::WA_RECURVE_ELIMINATION);
}

EndResult resultOf(const XLogicEnd& end, int number) {
    const MatchMetrics metrics = end.matchMetrics.value_or(MatchMetrics{});
    EndResult result{.number = number,
                     .own = end.fetchScore().score,
                     .opponent = metrics.opponentScore,
                     .isCloser = metrics.isCloser,
                     .isAllShot = end.isComplete};
    const bool wasMeasured = number >= rule().shootOffEnd && result.isCloser.has_value();
    if (wasMeasured && !result.opponent) result.opponent = result.own;
    return result;
}

// Numbered arrows stand by their numbers, whichever three of the quiver they are.
Cells arrowsAndSum(const XLogicEnd& end, int sum) {
    auto shots = end.sortArrows(ShotOrder::ByScore);
    std::erase_if(shots, std::not_fn(isScored));
    if (end.set()->numberedArrows)
        std::ranges::stable_sort(shots, {},
                                 [](auto& shot) { return shot->arrow() ? shot->arrow()->number : 0; });
    const Grid::Cell total = shots.empty() ? empty(NullData) : number(sum);
    shots.resize(arrowColumns);
    return {arrow(shots[0]), arrow(shots[1]), arrow(shots[2]), total};
}

Cells pointsToCome() {
    return {empty(NullData), empty(NullData), empty(OpponentNull), empty(OpponentNull), empty(OpponentNull)};
}

// `line` is nullptr for an end that does not count.
Cells setPoints(const EndResult& end, const EndLine* line) {
    if (!end.isAllShot) return pointsToCome();
    const Grid::Cell opponent = end.opponent ? number(*end.opponent, OpponentRow) : empty(OpponentRow);
    if (!line) return {empty(NullData), empty(Summary), opponent, empty(OpponentRow), empty(OpponentSummary)};
    return {number(line->pointsFor), number(line->runningFor, Summary), opponent,
            number(line->pointsAgainst, OpponentRow), number(line->runningAgainst, OpponentSummary)};
}

Cells shootOff(const EndResult& end, const EndLine* line) {
    if (!line || line->pointsFor == line->pointsAgainst)
        return {empty(NullData, arrowColumns + 3), empty(NullData, 3)};
    Grid::Cell how = empty(NullData, arrowColumns), own = number(end.own),
               opponent = number(*end.opponent, OpponentRow);
    if (end.own == end.opponent) {
        how = {.text = tr("closer"), .colSpan = arrowColumns};
        own = empty(NullData);
        opponent = *end.isCloser ? empty(NullData) : Grid::Cell{tr("closer"), OpponentRow};
    }
    return {how,
            own,
            number(line->pointsFor),
            number(line->runningFor),
            opponent,
            number(line->pointsAgainst, OpponentRow),
            number(line->runningAgainst, OpponentRow)};
}

Grid::Row rowOf(const XLogicEnd& end, const EndResult& result, const Verdict& verdict) {
    const auto counted = verdict.lines.find(result.number);
    const EndLine* line = counted == verdict.lines.end() ? nullptr : &counted->second;
    Grid::Row row{Row, lineHeight, {number(result.number, FirstColumn)}};
    if (result.number < rule().shootOffEnd) {
        append(row, arrowsAndSum(end, result.own));
        append(row, setPoints(result, line));
    } else if (result.isAllShot) {
        append(row, shootOff(result, line));
    } else {
        append(row, {empty(NullData, arrowColumns), empty(NullData)});
        append(row, pointsToCome());
    }
    return row;
}

std::vector<Grid::Row> headings() {
    Grid::Row columns{Header, headingHeight, {{tr("endstring")}, number(1), number(2), number(3)}};
    for (const CellStyle side : {Header, OpponentHeader})
        append(columns, {{tr("sum"), side}, {tr("pointsAbbreviation"), side}, {tr("total"), side}});
    const Cells sides{{.skip = true},
                      {tr("scoreCard_yourScores"), Header, 6},
                      {tr("scoreCard_opponentScores"), OpponentHeader, 3}};
    return {{Header, headingHeight, sides}, columns};
}

}  // namespace

Grid eliminationSetToScoreCard(XLogicSet& set, double screenWidth) {
    const auto ends = set.sortEnds(SortOrder::Increasing);
    std::vector<EndResult> results;
    for (const auto& end : ends) results.push_back(resultOf(*end, int(results.size()) + 1));
    const Verdict verdict = judge(rule(), results);

    const double arrow = std::floor((screenWidth - 216) / arrowColumns);
    Grid grid{{35, arrow, arrow, arrow, 35, 35, 35, 35, 35, 35}, headings()};
    for (const EndResult& result : results)
        grid.rows.push_back(rowOf(*ends[result.number - 1], result, verdict));
    return grid;
}
