/*
 * Checks how lists of shots turn into the bars of a graph: their labels, averages, shot counts and
 * the range of the value axis. Most tests build a few shots in memory and pass them to digestOf
 * through the fixture's helpers, and the tests of time fix the time zone before they make a
 * moment. The last test goes through the database instead: it fills it with a season, has
 * XLogicReportMgrLocal compute each digest and compares the bars with the results of plain SQL.
 */
#include <gmock/gmock.h>

#include "base/time/utilsDate.h"
#include "base/tr.h"
#include "data/constants/databaseConstants.h"
#include "model/ModelTest.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/targets/XLogicDistance.h"
#include "model/targets/XLogicFaceGroup.h"
#include "model/targets/XLogicScoringStyle.h"
#include "reports/XLogicReport.h"
#include "reports/XLogicReportMgrLocal.h"
#include "reports/graphs/digestOf.h"
#include "support/samples/season.h"

namespace {

using namespace reports;
using testing::ElementsAre, testing::SizeIs;

struct Graph : ModelTest {
    using Values = std::vector<std::optional<double>>;
    using Labels = std::vector<std::string>;

    // The id has to be one that findAnalysisType knows, because its result is dereferenced at
    // once.
    static ReportDigest digest(std::string_view analysis, const ReportShots& shots) {
        return digestOf(*findAnalysisType(analysis), shots);
    }
    // Asking for a series that the digest lacks throws in value(), so it cannot pass for an empty
    // list. A bar without shots stays an empty optional, which differs from a bar of 0.
    static Values values(const std::optional<std::vector<ReportDigest::Bar>>& bars) {
        Values values;
        for (const auto& bar : bars.value()) values.push_back(bar.value);
        return values;
    }
    // Labels are read from the first series alone. They serve both series, as the bars of the two
    // stand side by side and a label carries both counts.
    static Labels labels(const ReportDigest& digest) {
        Labels labels;
        for (const auto& bar : digest.histoData1.value()) labels.push_back(bar.label);
        return labels;
    }

    // On a face with ten rings and an X.
    ReportShot shot(int score, std::int64_t date = 0) const {
        ReportShot shot;
        shot.score = score;
        shot.date = date;
        shot.scoringStyleUUID = tenRings;
        return shot;
    }
    // Makes the plain shot first and then sets one more field through a pointer to member. The
    // type of the value is deduced apart from that of the field, so a literal such as 1 is
    // converted by the assignment.
    template <class Of, class Field, class Value>
    ReportShot shot(int score, Field Of::*field, Value value) const {
        ReportShot made = shot(score);
        made.*field = value;
        return made;
    }

    const Ptr<XLogicRoundType> vegas = XLogicRoundType::findRoundTypeGivenName("Vegas 300");
    // Read anew for each test, so the test database must hold a row with this key. Every shot made
    // by shot() carries this uuid.
    const Uuid tenRings = *db().first<Uuid>(
        "SELECT uuid FROM scoringStyle WHERE langKey='db_scoringStyle_scoreStyleZeroToTenX'");
};

// The two distances for a zero lie on either side of the limit: at 10.51 the plotted shot carries
// the text "0", at 10.52 it carries none. A ten at .51 has none either, so the text is not simply
// given to every shot.
TEST_F(Graph, AMissFromTheScoreCardIsPlottedAsOne) {
    const auto label = [this](int score, double distance) {
        return plotted({shot(score, &ReportShot::distance, distance)}).front().scoreString;
    };
    EXPECT_EQ(label(0, 10.51), "0");
    EXPECT_EQ(label(0, 10.52), std::nullopt);
    EXPECT_EQ(label(10, .51), std::nullopt);
}

// End 1 averages 9 and 6 to 7.5. Nobody shot at end 3, yet it keeps its bar, so that the axis has
// no gap between ends 1 and 4. The numbers in brackets are the shots of the first and the second
// series.
TEST_F(Graph, KeepsEmptyBarsBetweenOthers) {
    const auto byEnd = digest(
        "shotScoreVsEnd", {.series1 = {shot(9, &ReportShot::endOfSet, 1), shot(6, &ReportShot::endOfSet, 1),
                                       shot(8, &ReportShot::endOfSet, 4)},
                           .series2 = {{shot(10, &ReportShot::endOfSet, 2)}}});
    EXPECT_THAT(labels(byEnd),
                ElementsAre("End #1 (2, 0)", "End #2 (0, 1)", "End #3 (0, 0)", "End #4 (1, 0)"));
    // The outer parentheses keep the macro from splitting the braced list at its commas.
    EXPECT_EQ(values(byEnd.histoData1), (Values{7.5, {}, {}, 8}));
    EXPECT_EQ(values(byEnd.histoData2), (Values{{}, 10, {}, {}}));
    EXPECT_EQ(byEnd.shotCount1, 3);
    EXPECT_EQ(byEnd.shotCount2, 1);
    // This is the lowest single score and not the lowest bar, which is 7.5.
    EXPECT_EQ(byEnd.minValue, 6);
    EXPECT_EQ(byEnd.maxValue, 10);
    EXPECT_EQ(byEnd.yAxisSuffix, " pts");
}

// 2.5 still belongs to 2 seconds and 2.51 already to 3. Both .6 and 0 land in the bar of 1 second,
// the lowest there is, which therefore counts two shots.
TEST_F(Graph, RoundsDurationsUpFromFiftyOneHundredths) {
    ReportShots shots;
    for (const double seconds : {2.5, 2.51, .6, 0.})
        shots.series1.push_back(shot(9, &ReportShot::metric, seconds));
    EXPECT_THAT(labels(digest("shotScoreVsShotDuration", shots)),
                ElementsAre("1 Second (2)", "2 Seconds (1)", "3 Seconds (1)"));

    // One bar per second would give 500,000 of them here, so the bars must end at 3600, which is
    // one hour.
    shots.series1.push_back(shot(9, &ReportShot::metric, 500'000.));
    EXPECT_EQ(labels(digest("shotScoreVsShotDuration", shots)).size(), 3600) << "the clock was left on";
}

TEST_F(Graph, OrdersDistancesByTheirCount) {
    // The second series has to be present, though empty, since it is dereferenced below to add a
    // shot.
    ReportShots shots{{}, std::vector<ReportShot>()};
    const auto add = [this](auto& series, int count, const char* unit) {
        series.push_back(
            shot(9, &ReportShot::distanceUUID, XLogicDistance::fetchFixedDistance(count, unit)->uuid));
    };
    // The shots arrive as 50, 30, 70 and 60, while the bars must run 30, 50, 60, 70 across both
    // units and both series.
    add(shots.series1, 50, "Meters");
    add(shots.series1, 30, "Yards");
    add(shots.series1, 70, "Meters");
    add(*shots.series2, 60, "Yards");
    EXPECT_THAT(labels(digest("shotScoreVsDistance", shots)),
                ElementsAre("30 Yards (1, 0)", "50 Meters (1, 0)", "60 Yards (0, 1)", "70 Meters (1, 0)"));

    // A second row with the same count, unit and type but a uuid of its own. Its shot must join
    // the existing bar for 30 yards, so bars cannot be kept apart by uuid alone.
    const Uuid twin = utilsUUID::getUUID();
    db().run(
        "INSERT INTO distance (uuid, unitCount, unitType, distanceTypeUUID) "
        "SELECT :twin, unitCount, unitType, distanceTypeUUID FROM distance WHERE uuid=:of",
        {{"twin", twin}, {"of", shots.series1[1].distanceUUID}});
    shots.series1.push_back(shot(8, &ReportShot::distanceUUID, twin));
    EXPECT_EQ(labels(digest("shotScoreVsDistance", shots)).front(), "30 Yards (2, 0)");
}

// One of eight shots is 12.5 percent and the three tens are 37.5, which takes the top of the axis
// to 40. Scores that nobody shot are 0 here and not empty as in the averages, because a share of
// nothing is still a number.
TEST_F(Graph, SharesAreRoundedUpToTens) {
    ReportShots shots;
    for (const int score : {0, 10, 10, 10, 9, 8, 7, 6}) shots.series1.push_back(shot(score));
    const auto shares = digest("percentByShotScore", shots);
    EXPECT_EQ(values(shares.histoData1), (Values{12.5, 0, 0, 0, 0, 0, 12.5, 12.5, 12.5, 12.5, 37.5}));
    EXPECT_EQ(shares.histoData1->back().label, "Score 10 (3)");
    EXPECT_EQ(shares.minValue, 0);
    EXPECT_EQ(shares.maxValue, 40);
    EXPECT_EQ(shares.yAxisSuffix, "%");
}

TEST_F(Graph, OfNothing) {
    struct Case {
        const char* analysis;
        // An empty optional means that the digest has no first series at all, while 0 means a
        // series that is there without bars.
        std::optional<std::size_t> bars;
        double maxValue;
    };
    for (const Case& c : {Case{"shotScoreVsEnd", 0, 0}, Case{"shotScoreVsDistance", 0, 0},
                          Case{"shotScoreVsSpotNumber", 0, 0}, Case{"shotScoreVsArrowNumber", 1, 0},
                          Case{"shotScoreVsShotDuration", 1, 0}, Case{"percentByShotScore", 1, 10},
                          Case{"shotScoreVsTime", {}, 0}, Case{"roundScoreByTime", {}, 0}}) {
        SCOPED_TRACE(c.analysis);
        const auto empty = digest(c.analysis, {});
        EXPECT_EQ(empty.histoData1 ? std::optional(empty.histoData1->size()) : std::nullopt, c.bars);
        EXPECT_FALSE(empty.histoData2);
        EXPECT_EQ(empty.minValue, 0);
        EXPECT_EQ(empty.maxValue, c.maxValue);
    }
    // Both ids must end in an Error and not in an empty digest, even when there is no shot to look
    // at.
    EXPECT_THROW(digest("shotFacePlot", {}), Error);
    EXPECT_THROW(digest("shotScoreVsTiller", {}), Error);
}

// A place with summer time, which begins on 29 March 2026 and ends on 25 October.
struct GraphByTime : Graph {
    // TZ belongs to the whole process and tzset makes the C library read it again. The destructor
    // removes it and calls tzset once more, or the tests that run afterwards would still reckon in
    // this zone.
    GraphByTime() {
        setenv("TZ", "Europe/Paris", 1);
        tzset();
    }
    ~GraphByTime() override {
        unsetenv("TZ");
        tzset();
    }

    static std::int64_t at(utilsDate::LocalTime time) { return utilsDate::momentOf(time); }
    // The different scores show which shot fell into which bar: 9 is the first, 7 the last, and 8
    // means that they share one.
    ReportDigest over(std::int64_t first, std::int64_t last) const {
        return digest("shotScoreVsTime", {{shot(9, first), shot(7, last)}, {}});
    }
};

// Some cases differ by one hour to hold a limit from both sides. From 10:15 to 09:15 the next day
// gives 24 bars of an hour, and one hour more gives days; 64 bars of a day likewise turn into
// weeks once 63 full days have passed.
TEST_F(GraphByTime, TakesThePeriodThatFits) {
    struct Case {
        utilsDate::LocalTime first, last;
        std::size_t bars;
        const char *firstLabel, *lastLabel, *each;
    };
    // Days are those of the calendar: 2 June 19:00 to 7 June 10:00 is less than five times 24
    // hours but takes six bars. Months count from the first day: 22 months after 31 January 2025
    // is 31 November 2026, which rolls over to 1 December, and the next bar would begin after the
    // last shot. That makes 23.
    for (const Case& c : {
             Case{{2026, 6, 1, 10, 15},
                  {2026, 6, 1, 10, 50},
                  1,
                  " 10:00 Jun 01, 2026",
                  " 10:00 Jun 01, 2026",
                  "hour"},
             Case{{2026, 6, 1, 10, 15},
                  {2026, 6, 2, 9, 15},
                  24,
                  " 10:00 Jun 01, 2026",
                  " 09:00 Jun 02, 2026",
                  "hour"},
             Case{{2026, 6, 1, 10, 15}, {2026, 6, 2, 10, 15}, 2, "Jun 01, 2026", "Jun 02, 2026", "day"},
             Case{{2026, 6, 2, 19, 0}, {2026, 6, 7, 10, 0}, 6, "Jun 02, 2026", "Jun 07, 2026", "day"},
             Case{{2026, 6, 1, 10, 15}, {2026, 8, 3, 9, 15}, 64, "Jun 01, 2026", "Aug 03, 2026", "day"},
             Case{{2026, 6, 1, 10, 15}, {2026, 8, 3, 10, 15}, 10, "Jun 01, 2026", "Aug 03, 2026", "week"},
             Case{{2025, 1, 31, 10, 15}, {2026, 12, 30, 10, 15}, 23, "Jan 31, 2025", "Dec 01, 2026", "month"},
             // A day of 23 hours, and one of 25.
             Case{{2026, 3, 28, 10, 15}, {2026, 3, 30, 10, 15}, 3, "Mar 28, 2026", "Mar 30, 2026", "day"},
             Case{{2026, 10, 24, 20, 0},
                  {2026, 10, 25, 18, 59},
                  24,
                  " 20:00 Oct 24, 2026",
                  " 18:00 Oct 25, 2026",
                  "hour"},
         }) {
        const auto digest = over(at(c.first), at(c.last));
        SCOPED_TRACE(c.firstLabel);
        // Hours are counted as they elapse. From 20:00 on 24 October to 18:00 the next day the
        // clock shows 22 hours, but 23 go by, hence 24 bars.
        EXPECT_THAT(*digest.histoData1, SizeIs(c.bars));
        EXPECT_EQ(tr(digest.periodKey), std::string("Each bar is one ") + c.each + '.');
        EXPECT_EQ(digest.histoData1->front().label, c.firstLabel);
        EXPECT_EQ(digest.histoData1->back().label, c.lastLabel);
        EXPECT_EQ(digest.histoData1->front().value, c.bars == 1 ? 8 : 9);
        EXPECT_EQ(digest.histoData1->back().value, c.bars == 1 ? 8 : 7);
    }
}

// Exactly 24 hours lie between the two shots, so each must keep a bar to itself, with no further
// bar after the second.
TEST_F(GraphByTime, PutsAMomentOnABoundaryIntoTheLaterBar) {
    const auto digest = over(at({2026, 6, 1, 10}), at({2026, 6, 2, 10}));
    EXPECT_EQ(values(digest.histoData1), (Values{9, 7}));
}

TEST_F(GraphByTime, OfRoundsLeavesRoomBelow) {
    // For this analysis a shot stands for a whole round and its score is the total of that round.
    ReportShot round = shot(250, at({2026, 6, 1, 10}));
    round.roundTypeUUID = vegas->uuid;
    // The variable being declared already hides the helper of the same name within its own
    // initialiser, so the call has to be qualified.
    const auto digest = Graph::digest("roundScoreByTime", {.series1 = {}, .series2 = {{round}}});
    // This list holds one empty bar, not none: the first series gets the same bars as the second
    // even without a round.
    EXPECT_EQ(values(digest.histoData1), Values{{}});
    EXPECT_EQ(values(digest.histoData2), Values{250});
    // The axis starts 30 below the only round and ends at 300, not at the 250 that was shot.
    EXPECT_EQ(digest.minValue, 220);
    EXPECT_EQ(digest.maxValue, 300);
}

// The season's shots in the archer's own tables, with the month in which each was shot, from the first on.
const std::string shotsOfSeason = R"(
    WITH RECURSIVE first AS (
            SELECT CAST(strftime('%s', min(date), 'unixepoch', 'localtime', 'start of day', 'utc') AS INT) AS date
            FROM analysis),
        month(n, start) AS (
            SELECT 0, date FROM first
            UNION ALL
            SELECT n + 1, CAST(strftime('%s', date, 'unixepoch', 'localtime', (n + 1) || ' months', 'utc') AS INT)
            FROM month, first WHERE n < 20),
        season AS (
            SELECT shot.score, endOfSet, arrow.number AS arrowNumber, shot.scoringSpot, unitCount, r.uuid AS roundUUID,
                r.score AS roundScore, r.shotsTaken=r.maxShots AND roundSetUUID IS NOT NULL AS isWholeRound,
                (SELECT max(n) FROM month
                 WHERE start<=(SELECT date FROM analysis WHERE uuid=shot.uuid)) AS month
            FROM shot JOIN "end" e ON e.uuid=endUUID JOIN endSet s ON s.uuid=setUUID
                JOIN round r ON r.uuid=roundUUID LEFT JOIN distance d ON d.uuid=distanceUUID
                LEFT JOIN arrow ON arrow.uuid=arrowUUID
            WHERE shot.score IS NOT NULL)
    )";

// Each query completes the WITH clause above, in which months are counted from the start of the
// local day of the first analysis, as the bars are.
TEST_F(Graph, OfASeasonShowsWhatPlainQueriesGive) {
    const Season season;
    const auto report = XLogicReport::about(
        *XLogicFaceGroup::fetchFaceGroup(databaseConstants::faceGroupFitaUUID), archer, "Season");
    struct Case {
        const char *analysis, *query;
    };
    // The common table has one row per shot, so the query for rounds needs DISTINCT, or a round
    // would weigh as much as it has shots.
    for (const Case& c : {
             Case{"shotScoreVsEnd", "SELECT avg(score) FROM season GROUP BY endOfSet"},
             Case{"shotScoreVsArrowNumber",
                  "SELECT avg(score) FROM season WHERE arrowNumber IS NOT NULL GROUP BY arrowNumber"},
             Case{"shotScoreVsSpotNumber",
                  "SELECT avg(score) FROM season WHERE scoringSpot IS NOT NULL GROUP BY scoringSpot"},
             Case{"shotScoreVsDistance", "SELECT avg(score) FROM season GROUP BY unitCount"},
             Case{"percentByShotScore",
                  "SELECT 100. * count(*) / (SELECT count(*) FROM season) FROM season GROUP BY score"},
             Case{"shotScoreVsTime", "SELECT avg(score) FROM season GROUP BY month"},
             Case{"roundScoreByTime",
                  "SELECT avg(roundScore) FROM (SELECT DISTINCT roundUUID, roundScore, month FROM season "
                  "WHERE isWholeRound) GROUP BY month"},
         }) {
        SCOPED_TRACE(c.analysis);
        report->setAnalysisType(*findAnalysisType(c.analysis));
        Ptr<const ReportDigest> digest;
        Scope scope;
        // The digest is used right after this call, so the test relies on the answer having come
        // by the time the call returns.
        XLogicReportMgrLocal().fetchReportDigest(archer, *report,
                                                 {scope, {.ok = [&](const auto& came) { digest = came; }}});
        std::vector<double> bars;
        // GROUP BY yields no row for a group without shots, so empty bars and shares of 0 are left
        // out before the comparison.
        for (const auto& value : values(digest->histoData1))
            if (value.value_or(0) > 0) bars.push_back(*value);
        const auto expected = db().all<double>(shotsOfSeason + c.query);
        // Two empty lists would match each other, so a query that finds nothing must fail here.
        EXPECT_FALSE(expected.empty());
        EXPECT_THAT(bars, testing::Pointwise(testing::DoubleNear(1e-9), expected));
    }
}

}  // namespace
