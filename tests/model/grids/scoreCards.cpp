/*
 * Checks the tables made from scored rounds by turning each Grid into lines of text and comparing
 * whole rows. The helpers build a round, enter arrows as text and make the card anew from the set,
 * so an end or set changed between two calls shows in the next card. The cases go from plain
 * practice through numbered arrows to matches with set points or running totals, and on to the
 * tables by performance and by set. The last case starts from an old database and does without the
 * fixture.
 */
#include "model/grids/utilsScoreCard.h"
#include "model/installModel.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/ScoringTest.h"
#include "model/scoring/events/utilsEvent.h"
#include "support/OldArcher.h"
#include "support/shooting.h"

using namespace utilsScoreCard;

namespace {

// One text for each row. Empty cells: "_" has no value yet, "#" never has one, "^" is skipped, and "." is any
// other. "Closer*3" spans three columns. Separators are left out.
std::vector<std::string> read(const Grid& grid) {
    std::vector<std::string> lines;
    for (const Grid::Row& row : grid.rows) {
        std::string line;
        int columns = 0;
        for (const Grid::Cell& cell : row.cells) {
            const bool waits = cell.style == CellStyle::NullData || cell.style == CellStyle::OpponentNull;
            const char* mark = cell.skip ? "^" : waits ? "_" : cell.style == CellStyle::Blank ? "#" : ".";
            line += (line.empty() ? "" : " ") + (cell.text.empty() ? mark : cell.text);
            if (cell.colSpan > 1) line += "*" + std::to_string(cell.colSpan);
            columns += cell.colSpan;
        }
        // Skipped cells count too, so a row beneath a cell that spans rows must hold a placeholder
        // for it. This is checked before separators are dropped, hence for them as well.
        EXPECT_EQ(columns, grid.columnWidths.size()) << line;
        if (row.height > 2) lines.push_back(line);
    }
    return lines;
}

struct ScoreCards : ScoringTest {
    // Hands out the set itself, not a copy: setting shotsPerEnd through it changes what the next
    // cardOf shows.
    static XLogicSet& setOf(const Ptr<XLogicRound>& round) { return *round->endSets().front(); }
    static Grid cardOf(const Ptr<XLogicRound>& round, std::optional<int> quiverMax = 12) {
        return setToScoreCard(setOf(round), quiverMax, 320);
    }
    // A new practice round already has its first end, so only the later texts add one. An empty
    // text leaves an end without arrows.
    static Ptr<XLogicRound> practice(const std::vector<std::string>& ends, const RoundOptions& options = {}) {
        const auto round = newPractice(options);
        for (std::size_t i = 0; i < ends.size(); ++i)
            shoot(i == 0 ? *endOf(round, 1) : *setOf(round).addEnd(), ends[i]);
        return round;
    }
    static Ptr<XLogicRound> match() {
        return newRound("WA Recurve Elimination @70M", {.matchOpponentType = XEnumMatchOpponentType::MANUAL});
    }
};

TEST_F(ScoreCards, ListTheBestArrowFirstWithSumsTotalsAndCutAverages) {
    // Column 1 averages 10, 9 and 10: 29/3 is 9.666, cut to 9.66 and not rounded up. The end
    // without arrows is no part of the divisor, and its total repeats the 29 before it. The M is
    // an arrow of 0, so column 4 averages 0 and not "_".
    const auto round = practice({"10 9 X M", "", "7 9", "8 10"});
    EXPECT_THAT(read(cardOf(round)), ElementsAre("End 1 2 3 4 Sum Total",  //
                                                 "1 X 10 9 M 29 29",       //
                                                 "2 _ _ _ _ 0 29",         //
                                                 "3 9 7 _ _ 16 45",        //
                                                 "4 10 8 _ _ 18 63",       //
                                                 "Avg 9.66 8.33 9 0 # #"));
    EXPECT_THAT(cardOf(round).columnWidths, ElementsAre(35, 51, 51, 51, 51, 35, 40));
    EXPECT_EQ(cardOf(round).note, "");
}

TEST_F(ScoreCards, FoldMoreThanTwelveArrowsIntoTwoOrThreeRows) {
    const auto round = newPractice();
    // Thirteen arrows need two rows of 7, and the 14th place is "#" because no arrow can stand
    // there. Sum and Total wait for the last row of the end: 30 + 27 + 24 is 81.
    setOf(round).shotsPerEnd = 13;
    shoot(*endOf(round, 1), "10 10 10 9 9 9 8 8 8");
    EXPECT_THAT(read(cardOf(round)), ElementsAre("End 1 2 3 4 5 6 7 Sum Total",  //
                                                 "^ 8 9 10 11 12 13 # ^ ^",      //
                                                 "1 10 10 10 9 9 9 8 # #",       //
                                                 "^ 8 8 _ _ _ _ # 81 81",        //
                                                 "Avg 10 10 10 9 9 9 8 # #",     //
                                                 "^ 8 8 _ _ _ _ # # #"));
    // 12 arrows still fit one row and 24 fit two. 25 go into three rows of 9, as 3 * 8 holds only
    // 24. Heading, one end and averages make 3 * rows lines; End, Sum and Total add 3 columns.
    for (const auto& [arrows, rows, perRow] : {std::array{12, 1, 12}, {24, 2, 12}, {25, 3, 9}, {36, 3, 12}}) {
        setOf(round).shotsPerEnd = arrows;
        const Grid card = cardOf(round);
        EXPECT_EQ(read(card).size(), 3 * rows) << arrows;
        EXPECT_EQ(card.columnWidths.size(), perRow + 3) << arrows;
        EXPECT_EQ(card.rows[0].cells.back().rowSpan, rows) << arrows;
    }
}

TEST_F(ScoreCards, AveragesOfNarrowColumnsAreTurned) {
    const auto round = newPractice();
    setOf(round).shotsPerEnd = 12;
    shoot(*endOf(round, 1), "10 9");
    shoot(*setOf(round).addEnd(), "9 9");
    shoot(*setOf(round).addEnd(), "9 8");
    for (const int columns : {10, 11, 12}) {
        setOf(round).shotsPerEnd = columns;
        const Grid card = cardOf(round);
        EXPECT_THAT(read(card).back(), testing::StartsWith("Avg 9.33 8.66 _"));
        EXPECT_EQ(card.rows.back().cells[1].style == CellStyle::Average, columns > 10) << columns;
    }
}

TEST_F(ScoreCards, AnEventNamesTheRoundOfEachEndSet) {
    const auto event = newEvent();
    const auto combined = newRound("FITA Combined", {}, event), vegas = newRound("Vegas 300", {}, event);
    shoot(*vegas, "X 9 9");
    auto sets = combined->endSets();
    sets.push_back(vegas->endSets().front());
    const auto lines = read(endSetsToTable(sets, 300));
    // A heading, a name with two sets, then a name with one set. The total runs on across the
    // rounds: 1200 and 300 make 1500.
    ASSERT_EQ(lines.size(), 6);
    EXPECT_EQ(lines[1], combined->getDisplayString() + "*3");
    EXPECT_EQ(lines[4], vegas->getDisplayString() + "*3");
    EXPECT_THAT(lines[5], HasSubstr("28/300 28/1500"));
}

TEST_F(ScoreCards, NumberedArrowsStandInTheColumnsOfTheirNumbers) {
    const auto round = newRound("Vegas 300", {.numberedArrows = true});
    nock(*endOf(round, 1), 5)->enter("10");
    nock(*endOf(round, 1), 2)->enter("7");
    EXPECT_EQ(read(cardOf(round, 6))[1], "1 _ 7 _ _ 10 _ 17 17");
    EXPECT_EQ(read(cardOf(round, 6)).back(), "Avg _ 7 _ _ 10 _ # #");
    // A quiver of 4, or none, would end before column 5, yet the card reaches the highest number
    // shot.
    for (const std::optional<int> quiverNow : {std::optional(4), {}})
        EXPECT_EQ(read(cardOf(round, quiverNow))[1], "1 _ 7 _ _ 10 17 17") << "no arrow drops out of the sum";
    EXPECT_THAT(cardOf(round).note, HasSubstr("by number"));
}

TEST_F(ScoreCards, CountNumberedArrowsThatNoQuiverKnows) {
    const auto round = newRound("Vegas 300", {.numberedArrows = true});
    nock(*endOf(round, 1), 2)->enter("7");
    endOf(round, 1)->shoot("10");
    shoot(*endOf(round, 2), "9 8 6");
    const auto lines = read(cardOf(round, 2));
    // The 10 was given no number and takes the free column 1, while the 7 keeps column 2. A quiver
    // of 2 does not cut the card below three arrows.
    EXPECT_EQ(lines[1], "1 10 7 _ 17 17");
    EXPECT_EQ(lines[2], "2 9 8 6 23 40");
}

TEST_F(ScoreCards, AnEliminationCarriesItsSetPointsOverAnEndWithoutTheOpponentsScore) {
    const auto round = match();
    // 28 against 27 wins 2 points to 0. The second end lacks the opponent's score and gets no
    // points, so the third adds its 1 to 1 straight to the first: 3 to 1. The fourth is incomplete
    // and shows none. The sixth has one arrow, whose cell spans three columns.
    shootMatchEnd(*round, "9 10 9", {27});
    shootMatchEnd(*round, "9 9 9", {});
    shootMatchEnd(*round, "9 9 9", {27});
    shoot(*round, "8");
    EXPECT_THAT(read(cardOf(round)), ElementsAre("^ Your Scores*6 Opponent Scores*3",      //
                                                 "End 1 2 3 Sum Pts Total Sum Pts Total",  //
                                                 "1 10 9 9 28 2 2 27 0 0",                 //
                                                 "2 9 9 9 27 _ . . . .",                   //
                                                 "3 9 9 9 27 1 3 27 1 1",                  //
                                                 "4 8 _ _ 8 _ _ _ _ _",                    //
                                                 "5 _ _ _ _ _ _ _ _ _",                    //
                                                 "6 _*3 _ _ _ _ _ _"));
}

TEST_F(ScoreCards, AnEliminationShowsItsThreeNumberedArrowsWhicheverTheyAre) {
    const auto round = match();
    setOf(round).numberedArrows = true;
    // The numbers give the order and not the column: 2, 5 and 7 read 8 9 10, neither as entered
    // nor best first.
    for (const auto& [number, label] : {std::pair{7, "10"}, {2, "8"}, {5, "9"}})
        nock(*endOf(round, 1), number)->enter(label);
    EXPECT_EQ(read(cardOf(round))[2], "1 8 9 10 27 _ _ _ _ _");
}

TEST_F(ScoreCards, AShootOffGoesToTheHigherArrowThenToTheCloser) {
    const auto round = match();
    for (int end = 1; end <= 5; ++end) shootMatchEnd(*round, "9 9 9", {27});
    shootMatchEnd(*round, "9", {});
    // Five level ends have made it 5 to 5. Each case is the opponent's arrow and whether the
    // archer's own is closer. A higher arrow wins by itself; at 9 to 9 the second value decides,
    // and it does so even without an opponent's score. Left out, it keeps the row open.
    const std::pair<MatchMetrics, const char*> cases[] = {
        {{8}, "6 _*3 9 1 6 8 0 5"},
        {{10}, "6 _*3 9 0 5 10 1 6"},
        {{9, true}, "6 Closer*3 _ 1 6 _ 0 5"},
        {{9, false}, "6 _*3 _ 0 5 Closer 1 6"},
        {{{}, true}, "6 Closer*3 _ 1 6 _ 0 5"},
        {{9}, "6 _*6 _*3"},
        {{}, "6 _*6 _*3"},
    };
    for (const auto& [opponent, line] : cases) {
        endOf(round, 6)->matchMetrics = opponent;
        EXPECT_EQ(read(cardOf(round)).back(), line);
    }
    EXPECT_EQ(read(roundToSetTable(*round, 300)).back(), "Total # 135/150");
}

TEST_F(ScoreCards, AShootOffAfterLevelTotalsIsNotAddedToThem) {
    const auto type = XLogicRoundType::fetchRoundType(roundTypeUUID_WA18CompoundEliminationRound);
    const auto round = utilsEvent::buildNewRound(*newEvent(), type);
    for (int end = 1; end <= 5; ++end) shootMatchEnd(*round, "9 9 9", {27});
    EXPECT_EQ(read(cardOf(round))[7], "6 _*3 _ _ _ _");
    shootMatchEnd(*round, "9", {8});
    EXPECT_THAT(read(cardOf(round)), ElementsAre("^ Your Scores*5 Opponent Scores*2",  //
                                                 "End 1 2 3 Sum Total Sum Total",      //
                                                 "1 9 9 9 27 27 27 27",                //
                                                 "2 9 9 9 27 54 27 54",                //
                                                 "3 9 9 9 27 81 27 81",                //
                                                 "4 9 9 9 27 108 27 108",              //
                                                 "5 9 9 9 27 135 27 135",              //
                                                 "6 _*3 9 135 8 135"));
    // The stored totals leave the shoot-off out too: 15 arrows and 135, not 16 and 144.
    EXPECT_EQ(storedTotals(*round), "135/150 15/15 X0 H15");

    // The opponent now has 134 to 135, so nothing is left to decide. A sentence over the other 7
    // columns replaces the arrow already entered.
    endOf(round, 5)->setMatchMetrics({26});
    EXPECT_EQ(read(cardOf(round)).back(), "6 The match was over before this end.*7");
}

TEST_F(ScoreCards, PerformanceCountsAnXAsAnXAlone) {
    // The M is a shot without points: 40/6 is 6.66. The last row divides all points by all arrows,
    // 68/9, rather than averaging the averages. An end without arrows shows 0.
    const auto round = practice({"X 10 9 9 2 M", "", "X X 8"});
    const auto expected = ElementsAre("End 9s 10s Xs Shots Avg", "1 2 1 1 6 6.66", "2 0 0 0 0 0",
                                      "3 0 0 2 3 9.33", "Total 2 1 3 9 7.55");
    EXPECT_THAT(read(setToPerformanceTable(setOf(round), 320)), expected);
    round->scoringStyle = nullptr;
    EXPECT_THAT(read(setToPerformanceTable(setOf(round), 320)), expected);
}

TEST_F(ScoreCards, ARoundAddsUpItsEndSetsInAStyleWithoutX) {
    const auto round = newRound("Imperial: York");
    shoot(*round, "9 9 7");
    shoot(*round->endSets()[1]->ends()[0], "5 3");
    const auto performance = read(setToPerformanceTable(setOf(round), 320));
    EXPECT_EQ(performance.front(), "End 8s 9s Shots Avg");
    EXPECT_EQ(performance.back(), "Total 0 2 3 8.33");
    // The best arrow is a 9, so 72 arrows make 648. Both figures of the total run on, and a set
    // not yet shot repeats the 33.
    EXPECT_THAT(read(roundToSetTable(*round, 300)),
                ElementsAre("Set Name Sum Total", "Ends of 6 at 100 Yards, WA 122 cm 25/648 25/648",
                            "Ends of 6 at 80 Yards, WA 122 cm 8/432 33/1080",
                            "Ends of 6 at 60 Yards, WA 122 cm 0/216 33/1296", "Total # 33/1296"));
}

TEST(OldScoreCards, AMatchOfAnEarlierVersionHasItsSetPoints) {
    using namespace databaseConstants;
    OldArcher archer("1.711", "INSERT INTO shooting VALUES (6, @cup, '" +
                                  std::string(roundTypeUUID_WA70EliminationRound.text()) + "', '" +
                                  std::string(roundSetUUID_WA70EliminationRound.text()) +
                                  "', :at18m, 3, 6, 10, @bow, @quiver);");
    // Only complete ends get the opponent's 18, and they get it before start opens the database.
    // The fourth end, with one arrow, stays without a score and shows no points.
    archer.meanwhile(R"(UPDATE "end" SET matchMetrics = '{"opponentScore":18}'
                        WHERE uuid GLOB '00000006-*' AND isComplete)");
    installModel();
    ASSERT_EQ(archer.start(), "open");
    const auto match = XLogicSet::fetchSetIfExists(Uuid("00000006-0002-4000-8000-000000000000"));
    // 27 wins, 18 is level and 9 loses: 2 to 0, 3 to 1, 3 to 3. Other lines of the card are not
    // compared.
    EXPECT_THAT(read(setToScoreCard(*match, {}, 320)),
                testing::IsSupersetOf({"1 10 9 8 27 2 2 18 0 0", "2 7 6 5 18 1 3 18 1 1",
                                       "3 4 3 2 9 0 3 18 2 3", "4 1 _ _ 1 _ _ _ _ _"}));
}

}  // namespace
