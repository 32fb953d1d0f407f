/*
 * Turns scored ends into grids of cells: score cards, a performance table and tables of sums. The
 * card of a single archer reads its lines from a ScoreSheet, and Fold decides how its columns
 * wrap; addFolded lays out heading, ends and averages alike, with two blank cells at the end of
 * each row for closeWith. The performance table collects arrows in Tally, while the tables of sums
 * carry one running Totals from row to row. Column widths have to be set before addSeparator,
 * which takes its number of cells from them.
 */
#include "model/grids/utilsScoreCard.h"

#include <cmath>

#include "base/tr.h"
#include "model/grids/ScoreSheet.h"
#include "model/grids/inside/cells.h"
#include "model/grids/inside/eliminationCard.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/averageText.h"
#include "model/targets/XLogicScoringStyle.h"

using model::ArrowValue;
using model::ScoreSheet;
using model::ShotOrder;
using enum CellStyle;
using namespace cells;

namespace {

using Cell = Grid::Cell;
// Fills a place that a cell with a rowSpan covers from above, so that later cells keep their
// column.
const Cell skipped{.skip = true};

void addSeparator(Grid& grid) {
    grid.rows.push_back({Header, 2, std::vector<Cell>(grid.columnWidths.size())});
    grid.rows.back().cells.front().style = FirstColumn;
}

// More than twelve arrows are folded into two or three rows.
struct Fold {
    explicit Fold(int count) : arrows(count) {}

    int arrows;
    int rows = arrows <= 12 ? 1 : arrows <= 24 ? 2 : 3;
    // Rounded up, so there may be more places than arrows: 15 arrows give 2 rows of 8, and the
    // last place stays blank. The members are initialised in this order, and each needs the one
    // before.
    int perRow = (arrows + rows - 1) / rows;
};

// Adds the heading, an end or the averages. The caller fills the last two columns.
std::span<Grid::Row> addFolded(Grid& grid, const Fold& fold, const Grid::Row& like, Cell label, auto cellOf) {
    label.rowSpan = fold.rows;
    for (int first = 0; first < fold.rows * fold.perRow; first += fold.perRow) {
        Grid::Row& row = grid.rows.emplace_back(like);
        row.cells.push_back(first == 0 ? label : skipped);
        for (int column = first; column < first + fold.perRow; ++column)
            row.cells.push_back(column < fold.arrows ? cellOf(column) : empty(Blank));
        append(row, {empty(Blank), empty(Blank)});
    }
    // The span points into grid.rows, so use it before another row is added, which may move them
    // all.
    return std::span(grid.rows).last(fold.rows);
}

void closeWith(Grid::Row& row, Cell sum, Cell total) {
    row.cells.end()[-2] = std::move(sum);
    row.cells.back() = std::move(total);
}

Cell averageOf(const ScoreSheet& sheet, int column, CellStyle style) {
    int points = 0, shots = 0;
    for (const ScoreSheet::Line& line : sheet.lines) {
        // Places without a score raise neither number: 10, 9 and an empty place average 19 points
        // over 2 shots.
        if (!isScored(line.arrows[column])) continue;
        points += *line.arrows[column]->score;
        ++shots;
    }
    return shots > 0 ? Cell{averageText(points, shots), style} : empty(NullData);
}

Grid normalSetToScoreCard(XLogicSet& set, std::optional<int> quiverMax, double screenWidth) {
    const ScoreSheet sheet(set, quiverMax, ShotOrder::ByScore);
    const Fold fold(sheet.columns);
    Grid grid{{35}};
    // The outer columns take 35 + 35 + 40 = 110 of the 116 units held back. On a width of 416, six
    // arrows get 300 / 6 = 50 each, and the grid is 410 wide.
    grid.columnWidths.resize(1 + fold.perRow, std::floor((screenWidth - 116) / fold.perRow));
    grid.columnWidths.insert(grid.columnWidths.end(), {35, 40});

    const auto heading = addFolded(grid, fold, {Header, headingHeight}, {tr("endstring")},
                                   [](int column) { return number(column + 1); });
    for (Grid::Row& row : heading) closeWith(row, skipped, skipped);
    closeWith(heading.front(), {.text = tr("sum"), .rowSpan = fold.rows},
              {.text = tr("total"), .rowSpan = fold.rows});

    for (int place = 0; const ScoreSheet::Line& line : sheet.lines) {
        const auto rows = addFolded(grid, fold, {Row, lineHeight}, number(++place, FirstColumn),
                                    [&](int column) { return arrow(line.arrows[column]); });
        // A folded end shows its sums beside its last row; the rows above keep the blank cells.
        closeWith(rows.back(), number(line.sum, Summary), number(line.runningTotal, Summary));
    }
    addSeparator(grid);
    const bool isNarrow = fold.perRow > 10;
    addFolded(grid, fold, {Row, isNarrow ? headingHeight : lineHeight},
              {tr("averageAbbreviation"), FirstColumn},
              [&](int column) { return averageOf(sheet, column, isNarrow ? Average : Summary); });
    return grid;
}

// A line of the performance table. An X is only counted as an X, not as a 10.
struct Tally {
    // Arrows without a score are left out altogether. With a highest value of 10, the arrows X,
    // 10, 9 and 7 give one X, one best, one second best and four shots; the 7 shows only in shots
    // and points.
    void count(const XLogicEnd& end) {
        for (const ArrowValue& arrow : end.arrowValues()) {
            if (!arrow.score) continue;
            ++shots;
            points += *arrow.score;
            if (arrow.label == "X")
                ++xs;
            else if (arrow.score == highest)
                ++best;
            else if (arrow.score == highest - 1)
                ++secondBest;
        }
    }
    Grid::Row row(CellStyle style, const std::string& label) const {
        Grid::Row row{style, lineHeight, {{label, FirstColumn}, number(secondBest), number(best)}};
        if (hasX) append(row, {number(xs)});
        append(row, {number(shots), {averageText(points, shots)}});
        return row;
    }

    int highest = 10;  // these are the values if the scoring style is not on this device
    bool hasX = true;
    int secondBest = 0, best = 0, xs = 0, shots = 0, points = 0;
};

Grid headOfSums(const std::string& heading, double width) {
    return {{width - 130, 60, 70}, {{Header, headingHeight, {{heading}, {tr("sum")}, {tr("total")}}}}};
}

void addSum(Grid& grid, const XLogicSet& set, Totals& running) {
    using utilsScoreCard::outOf;
    const Totals own = set.fetchScore();
    // Added before the row is made, so the running total includes this set.
    running += own;
    grid.rows.push_back(
        {Row, lineHeight, {{set.getDisplayString(), FirstColumn}, {outOf(own)}, {outOf(running)}}});
}

}  // namespace

std::string utilsScoreCard::outOf(const Totals& totals) {
    return std::to_string(totals.score) + "/" + std::to_string(totals.maxScore);
}

Grid utilsScoreCard::setToScoreCard(XLogicSet& set, std::optional<int> quiverMax, double screenWidth) {
    Grid grid = set.isIndividualMatch() ? eliminationSetToScoreCard(set, screenWidth)
                                        : normalSetToScoreCard(set, quiverMax, screenWidth);
    if (set.numberedArrows) grid.note = tr("utilsScoreCardNumberedArrows");
    return grid;
}

Grid utilsScoreCard::setToPerformanceTable(XLogicSet& set, double screenWidth) {
    const auto style = set.round()->scoringStyle;
    // An empty tally that carries the highest value and the choice of an X column; each end and
    // the total start as copies of it.
    const Tally none = style ? Tally{style->fetchMaxPerArrow(), style->fetchCanScoreX()} : Tally{};

    Grid::Row heading{Header, 30, {{tr("endstring")}}};
    // The order has to match the cells of Tally::row: second best, best, X if there is one, shots,
    // average.
    for (const int value : {none.highest - 1, none.highest})
        append(heading, {{tr("scoreCard_countOf", value)}});
    if (none.hasX) append(heading, {{tr("scoreCard_countOf", "X")}});
    append(heading, {{tr("utilsScoreCardShots")}, {tr("averageAbbreviation")}});
    const int columns = int(heading.cells.size());
    Grid grid{{65}, {heading}};
    // With an X there are six columns: a width of 371 gives 65 for the first and 300 / 5 = 60 for
    // each other.
    grid.columnWidths.resize(columns, std::floor((screenWidth - 71) / (columns - 1)));

    Tally all = none;
    const int lastEnd = set.lastEndOfResult();
    for (int place = 0; const auto& end : set.sortEnds(SortOrder::Increasing)) {
        if (end->endOfSet > lastEnd) continue;
        Tally own = none;
        // An end that does not count still gets its number and a row, but adds nothing to the
        // total.
        if (end->counts()) {
            own.count(*end);
            all.count(*end);
        }
        grid.rows.push_back(own.row(Row, std::to_string(++place)));
    }
    addSeparator(grid);
    grid.rows.push_back(all.row(Summary, tr("total")));
    return grid;
}

Grid utilsScoreCard::roundToSetTable(const XLogicRound& round, double width) {
    Totals all;
    Grid grid = headOfSums(tr("scoreCard_setName"), width);
    for (const auto& set : round.endSets()) addSum(grid, *set, all);
    grid.rows.push_back({Row, lineHeight, {{tr("total"), FirstColumn}, empty(Blank), {outOf(all), Summary}}});
    return grid;
}

Grid utilsScoreCard::endSetsToTable(const std::vector<Ptr<XLogicSet>>& sets, double width) {
    Totals all;
    Grid grid = headOfSums(tr("endset"), width);
    std::optional<Uuid> named;
    for (const auto& set : sets) {
        const auto round = set->round();
        // The first set meets an empty optional and so gets a heading too. Sets of one round have
        // to be adjacent, or its name appears again; the running total goes on across rounds.
        if (std::exchange(named, round->uuid) != round->uuid)
            grid.rows.push_back({Summary, lineHeight, {{.text = round->getDisplayString(), .colSpan = 3}}});
        addSum(grid, *set, all);
    }
    return grid;
}
