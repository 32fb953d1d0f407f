/*
 * Builds the score card of an elimination match, with both archers side by side. Each end is first
 * reduced to a plain EndResult; judge() then looks at all of them together, and only after that
 * does rowOf() lay out each end, as it must know whether the match was already over. Rows may
 * merge cells, but their spans always add up to the columns of the lower heading row. A rule with
 * victory points gives each archer one more column.
 */
#include "model/grids/inside/eliminationCard.h"

#include <algorithm>
#include <cmath>

#include "base/tr.h"
#include "model/equipment/XLogicArrow.h"
#include "model/grids/inside/cells.h"
#include "model/matches/matchRules.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"

using namespace model;
using enum CellStyle;
using namespace cells;

namespace {

using Cells = std::vector<Grid::Cell>;
// The headings 1 to 3 and the three cells in arrowsAndSum() are written out, so they must change
// along with this number.
constexpr int arrowColumns = 3;

EndResult resultOf(const MatchRule& rule, const XLogicEnd& end, int number) {
    const MatchMetrics metrics = end.matchMetrics.value_or(MatchMetrics{});
    EndResult result{.number = number,
                     .own = end.fetchScore().score,
                     .opponent = metrics.opponentScore,
                     .isCloser = metrics.isCloser,
                     .isAllShot = end.isComplete};
    // In a shoot-off decided by distance, a missing opponent score is taken to equal the archer's
    // own: with 9, no opponent score and isCloser set, the result becomes 9 to 9, and isCloser
    // decides. In earlier ends a missing score stays missing.
    const bool wasMeasured = number >= rule.shootOffEnd && result.isCloser.has_value();
    if (wasMeasured && !result.opponent) result.opponent = result.own;
    return result;
}

// Numbered arrows are sorted by number.
Cells arrowsAndSum(const XLogicEnd& end, int sum) {
    auto shots = end.sortArrows(ShotOrder::ByScore);
    std::erase_if(shots, std::not_fn(isScored));
    // The stable sort keeps the order by score among shots with the same number. A shot whose
    // arrow is not found counts as 0 and comes first.
    if (end.set()->numberedArrows)
        std::ranges::stable_sort(shots, {},
                                 [](auto& shot) { return shot->arrow() ? shot->arrow()->number : 0; });
    // Must be decided before resize() pads the list with null shots. An end without scored arrows
    // shows an empty sum, not 0.
    const Grid::Cell total = shots.empty() ? empty(NullData) : number(sum);
    shots.resize(arrowColumns);
    return {arrow(shots[0]), arrow(shots[1]), arrow(shots[2]), total};
}

// The cells of one archer after an end. Not all matches have set points.
Cells standing(const MatchRule& rule, const Grid::Cell& points, const Grid::Cell& total) {
    return rule.victoryPoints ? Cells{points, total} : Cells{total};
}

// `line` is nullptr for an end without a result.
void addStandings(Grid::Row& row, const MatchRule& rule, const EndResult& end, const EndLine* line) {
    // Each path through this method adds the same number of cells: five with victory points, three
    // without. Otherwise the columns to the right would shift.
    if (!end.isAllShot) {
        append(row, standing(rule, empty(NullData), empty(NullData)));
        append(row, {empty(OpponentNull)});
        append(row, standing(rule, empty(OpponentNull), empty(OpponentNull)));
        return;
    }
    append(row, line ? standing(rule, number(line->pointsFor), number(line->runningFor, Summary))
                     : standing(rule, empty(NullData), empty(Summary)));
    append(row, {end.opponent ? number(*end.opponent, OpponentRow) : empty(OpponentRow)});
    append(row, line ? standing(rule, number(line->pointsAgainst, OpponentRow),
                                number(line->runningAgainst, OpponentSummary))
                     : standing(rule, empty(OpponentRow), empty(OpponentSummary)));
}

bool hasWinner(const EndLine& shootOff) {
    using enum XEnumMatchStatus;
    // Unequal points are enough, even without a result. With equal points there must be a result
    // other than IN_PROGRESS; a missing one counts as in progress.
    return shootOff.pointsFor != shootOff.pointsAgainst ||
           shootOff.result.value_or(IN_PROGRESS) != IN_PROGRESS;
}

void addShootOff(Grid::Row& row, const MatchRule& rule, const EndResult& end, const EndLine& line) {
    // Needs an opponent score and, if the scores are equal, a value in isCloser. rowOf() comes
    // here only for a shoot-off that has a winner.
    Grid::Cell how = empty(NullData, arrowColumns), own = number(end.own),
               opponent = number(*end.opponent, OpponentRow);
    // Equal scores are replaced by the word for closer. At 10 to 10 it stands across the arrow
    // columns if the archer was closer, else in the opponent's sum cell. At 9 to 8 both scores are
    // shown and the arrow columns stay empty.
    if (end.own == end.opponent) {
        own = opponent = empty(NullData);
        if (*end.isCloser)
            how = {.text = tr("closer"), .colSpan = arrowColumns};
        else
            opponent = {tr("closer"), OpponentRow};
    }
    append(row, {how, own});
    append(row, standing(rule, number(line.pointsFor), number(line.runningFor)));
    append(row, {opponent});
    append(row,
           standing(rule, number(line.pointsAgainst, OpponentRow), number(line.runningAgainst, OpponentRow)));
}

Grid::Row rowOf(const MatchRule& rule, const XLogicEnd& end, const EndResult& result,
                const Verdict& verdict) {
    const int columns = rule.victoryPoints ? 3 : 2;  // of one archer, without the arrows
    const auto counted = verdict.lines.find(result.number);
    const EndLine* line = counted == verdict.lines.end() ? nullptr : &counted->second;
    Grid::Row row{Row, lineHeight, {number(result.number, FirstColumn)}};
    // Shots after the end of the match get a message across all columns but the first: 3 + 2 * 3 =
    // 9 with victory points, 7 without. If nothing was shot, the end goes on to the cases below
    // and gets an ordinary row.
    if (verdict.wasOverBefore(result.number) && end.shotsTakenCount() > 0) {
        append(row, {{.text = tr("sceneEditEnd_matchComplete"), .colSpan = arrowColumns + 2 * columns}});
    } else if (result.number < rule.shootOffEnd) {
        append(row, arrowsAndSum(end, result.own));
        addStandings(row, rule, result, line);
    } else if (!result.isAllShot) {
        append(row, {empty(NullData, arrowColumns), empty(NullData)});
        addStandings(row, rule, result, nullptr);
    } else if (line && hasWinner(*line)) {
        addShootOff(row, rule, result, *line);
    } else {
        // All arrows of the shoot-off are shot, but there is no winner yet, so both sides stay
        // empty.
        append(row, {empty(NullData, arrowColumns + columns), empty(NullData, columns)});
    }
    return row;
}

std::vector<Grid::Row> headings(const MatchRule& rule) {
    Grid::Row columns{Header, headingHeight, {{tr("endstring")}, number(1), number(2), number(3)}};
    // The order sum, points, total must match the order in which addStandings() and addShootOff()
    // append their cells.
    for (const CellStyle side : {Header, OpponentHeader}) {
        append(columns, {{tr("sum"), side}});
        append(columns, standing(rule, {tr("pointsAbbreviation"), side}, {tr("total"), side}));
    }
    const int ofSide = rule.victoryPoints ? 3 : 2;
    const Cells sides{{.skip = true},
                      {tr("scoreCard_yourScores"), Header, arrowColumns + ofSide},
                      {tr("scoreCard_opponentScores"), OpponentHeader, ofSide}};
    return {{Header, headingHeight, sides}, columns};
}

}  // namespace

Grid eliminationSetToScoreCard(XLogicSet& set, double screenWidth) {
    // The round must be of a match type that has a rule, as the pointer is not checked.
    const MatchRule& rule = *matchRule(set.round()->roundType->matchTypeEnum);
    const auto ends = set.sortEnds(SortOrder::Increasing);
    std::vector<EndResult> results;
    // Ends are numbered from 1 by their place in the sorted list. The loop below relies on this
    // when it finds the end again at number - 1.
    for (const auto& end : ends) results.push_back(resultOf(rule, *end, int(results.size()) + 1));
    const Verdict verdict = judge(rule, results);

    Grid grid{{35}, headings(rule)};
    grid.columnWidths.resize(1 + arrowColumns, std::floor((screenWidth - 216) / arrowColumns));
    // Each resize() fills only the columns it adds. For a width of 375 without victory points this
    // gives 35, then three of floor(159 / 3) = 53, then four of 44. The count comes from the lower
    // heading row, which has no merged cells, so this must come before other rows are added.
    grid.columnWidths.resize(grid.rows.back().cells.size(), rule.victoryPoints ? 35 : 44);
    for (const EndResult& result : results)
        grid.rows.push_back(rowOf(rule, *ends[result.number - 1], result, verdict));
    return grid;
}
