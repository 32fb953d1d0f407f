/*
 * Fills a database with a season of shots, asks the local report manager for counts, series,
 * statistics and digests, and compares the answers with SQL over the shot tables. LocalReports
 * holds the season, one saved report and the helpers that ask a question and catch its answer.
 * Counts are stored back in the report, so a later count may build on an earlier one.
 * CountedBefore changes the shots in many ways between counts and checks that this gives the same
 * as counting anew. Large questions are answered in parts while run.advance lets time pass.
 */
#include "reports/XLogicReportMgrLocal.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/shots/XLogicShot.h"

#include <gmock/gmock.h>

#include <nlohmann/json.hpp>
#include <random>

#include "base/time/utilsDate.h"
#include "data/sync/serverDeletions.h"
#include "data/sync/serverRecords.h"
#include "model/ModelTest.h"
#include "model/targets/XLogicFaceGroup.h"
#include "reports/XLogicReport.h"
#include "support/pagesRead.h"
#include "support/samples/manyShots.h"
#include "support/samples/season.h"

using namespace reports;
using testing::AllOf, testing::ElementsAre, testing::Field, testing::IsEmpty, testing::Optional,
    testing::SizeIs;

// Compares every figure with plain SQL on the shots themselves.

namespace {

struct LocalReports : ModelTest {
    using Comparison = XLogicReport::Comparison;
    using Restriction = XLogicReport::Restriction;

    // The report must be stored, since some tests change its row by SQL and fetch it again.
    LocalReports() { report->save(); }

    template <class... Results>
    Answer<Results...> into(Results&... results) {
        // The results are caught by reference and filled when the answer comes, which may be long
        // after this returns, so they must outlive the wait. A failure where an answer is expected
        // fails the test.
        return {scope,
                {.ok = [&](const Results&... came) { ((results = came), ...); },
                 .failed = [] { ADD_FAILURE() << "it has failed"; }}};
    }

    // Asks for the counts and stores them in the report, so that the next call can start from
    // them. The space is emptied first; if it is filled afterwards, the manager had something new
    // to offer, and the report gets it. The counts are used without waiting, so this suits a
    // number of shots that is answered at once.
    ReportCounts counts(XLogicReport& of) {
        ReportCounts counts;
        space.reset();
        manager.updateReportCounts(archer, of, into(counts, space));
        if (space) of.setConstraintSpace(space);
        of.setCounts(counts, 1);
        of.saveResults();
        return counts;
    }
    ReportShots shots(const XLogicReport& of) {
        // Empty until the answer has come, which is how the loop below knows when to stop.
        Ptr<const ReportShots> shots;
        manager.fetchShotData(archer, of, into(shots));
        while (!shots) run.advance(1);  // of many, some thousands are read at a time
        return *shots;
    }
    RoundTypeStatistics statistics(const XLogicReport& of) {
        RoundTypeStatistics statistics;
        manager.fetchReportRoundTypeCounts(archer, of, into(statistics));
        return statistics;
    }

    // Of all shots that have a score.
    template <class T = int>
    static T ask(const std::string& what, const std::string& condition = "1") {
        // The condition may use columns of the shot, its end, set, round and event, as these are
        // joined. It is appended after AND as it stands, so a condition with OR needs its own
        // parentheses. Where no value comes back the result is T(), which is 0 for numbers.
        return db()
            .first<T>("SELECT " + what + R"( FROM shot JOIN "end" ON "end".uuid=endUUID
                          JOIN endSet ON endSet.uuid=setUUID JOIN round ON round.uuid=roundUUID
                          JOIN event ON event.uuid=eventUUID
                          WHERE shot.score IS NOT NULL AND )" +
                      condition)
            .value_or(T());
    }
    static std::string quoted(const Uuid& id) { return "'" + std::string(id.text()) + "'"; }

    // Compares counts with SQL under the same condition. It needs at least one matching shot,
    // since a condition that matches nothing would otherwise pass with zeros on both sides.
    static void expectCounts(const ReportCounts& found, const std::string& condition) {
        const ReportCounts::InScope& shots = found.shotCount;
        EXPECT_EQ(shots.totalShots, ask("count(*)", condition));
        EXPECT_GT(shots.totalShots, 0);
        EXPECT_EQ(shots.numberedShots, ask("count(arrowUUID)", condition));
        EXPECT_EQ(shots.competitionShots, ask("sum(eventType='COMPETITION')", condition));
        EXPECT_EQ(shots.targetFaceShots, ask("count(angle)", condition));
        EXPECT_EQ(shots.practiceShots + shots.competitionShots, shots.totalShots);
        EXPECT_EQ(shots.scoreCardShots + shots.targetFaceShots, shots.totalShots);
        for (const auto& [dimension, column] : {std::pair(Dimension::Distance, "distanceUUID="),
                                                {Dimension::RoundType, "roundTypeUUID="},
                                                {Dimension::ScoringStyle, "scoringStyleUUID="},
                                                {Dimension::EquipConfig, "equipConfigUUID="}}) {
            // The items of a dimension must have the right counts one by one, and together they
            // must reach the total. The sum shows a shot that was left without an item.
            int sum = 0;
            for (const ItemCount& item : found.items[dimension]) {
                EXPECT_EQ(item.shotCount, ask("count(*)", condition + " AND " + column + quoted(*item.uuid)));
                sum += item.shotCount;
            }
            EXPECT_EQ(sum, shots.totalShots);
        }
    }
    // Compares number, points and order. The points catch a series that has the right length but
    // holds other shots.
    static void expectSeries(const std::vector<ReportShot>& series, const std::string& condition) {
        int points = 0;
        for (const ReportShot& shot : series) points += *shot.score;
        EXPECT_THAT(series, SizeIs(ask("count(*)", condition)));
        EXPECT_EQ(points, ask("sum(shot.score)", condition));
        EXPECT_TRUE(std::ranges::is_sorted(series, {}, &ReportShot::date));
    }

    // Members are built in the order of their declaration. The report reads fita and vegas reads
    // the season, so those two have to stay in front.
    const Season season;
    const Ptr<XLogicFaceGroup> fita = XLogicFaceGroup::fetchFaceGroup(databaseConstants::faceGroupFitaUUID);
    const Ptr<XLogicReport> report = XLogicReport::about(*fita, archer, "Season");
    const XLogicRoundType& vegas = *season.rounds.front()->roundType;
    XLogicReportMgrLocal manager;
    std::optional<ConstraintSpace> space;
};

// True for rounds whose scored shots reach maxShots: with 30 arrows to shoot, a round with 29
// scored ones is left out. Rounds of the generic type do not count as whole, however many shots
// they have.
const std::string wholeRound =
    "(SELECT count(*) FROM shot s JOIN \"end\" e ON e.uuid=s.endUUID JOIN endSet t ON t.uuid=e.setUUID "
    "WHERE t.roundUUID=round.uuid AND s.score IS NOT NULL)=round.maxShots AND roundTypeUUID<>" +
    ("'" + std::string(databaseConstants::genericRoundTypeUUID.text()) + "'");

// A report's options and the same conditions in SQL: for the counts, and for each series.
TEST_F(LocalReports, CountAndReadWhatTheirOptionsSay) {
    // Counting tells the report which items it can offer, and the distance below is chosen from
    // them.
    counts(*report);
    const std::int64_t change = season.change->date, day = 86'400;
    const Uuid distance = report->availableItems(Dimension::Distance).at(1).uuid;
    const auto date = [](const char* is, std::int64_t moment) {
        return std::string("event.date") + is + std::to_string(moment);
    };
    // Both days were chosen at an hour that leaves some of their own arrows outside.
    const std::int64_t firstDay = season.rounds[2]->minDate + 1, lastDay = season.rounds[9]->minDate - 1;
    const auto dayOf = [](const std::string& moment) {
        return "date(" + moment + ", 'unixepoch', 'localtime')";
    };
    // Compares calendar days in local time, so a shot on the first day counts even if it was made
    // before the moment given as firstDay.
    const std::string inRange = dayOf("event.date") + " BETWEEN " + dayOf(std::to_string(firstDay)) +
                                " AND " + dayOf(std::to_string(lastDay));
    // One option of a report with its SQL: counted for the totals, first and second for the two
    // series. An empty second means that there must be no second series.
    const struct {
        std::string name;
        std::function<void(XLogicReport&)> choose;
        std::string counted, first, second;
    } cases[] = {
        {"all", [](auto&) {}, "1", "1", ""},
        {"numbered", [](auto& it) { it.restrict(Restriction::OnlyNumbers, true); },
         "shot.arrowUUID IS NOT NULL", "shot.arrowUUID IS NOT NULL", ""},
        {"whole rounds", [](auto& it) { it.restrict(Restriction::OnlyCompleteRounds, true); }, wholeRound,
         wholeRound, ""},
        {"placed", [](auto& it) { it.setAnalysisType(*findAnalysisType("shotFacePlot")); },
         "shot.angle IS NOT NULL", "shot.angle IS NOT NULL", ""},
        {"on spots", [](auto& it) { it.setAnalysisType(*findAnalysisType("shotScoreVsSpotNumber")); },
         "shot.scoringSpot IS NOT NULL", "shot.scoringSpot IS NOT NULL", ""},
        {"without a distance", [&](auto& it) { it.include(Dimension::Distance, distance, false); },
         "distanceUUID<>" + quoted(distance), "distanceUUID<>" + quoted(distance), ""},
        {"since",
         [&](auto& it) {
             it.setLimitData({"dateRange", firstDay, lastDay});
         },
         inRange, inRange, ""},
        {"two setups",
         [&](auto& it) {
             it.selectComparison(Comparison::EQUIPCONFIG);
             it.setComparisonEquipConfigs({season.after->uuid, season.before->uuid});
             it.include(Dimension::EquipConfig, season.before->uuid, false);  // ignored during a comparison
         },
         "1", "equipConfigUUID=" + quoted(season.after->uuid),
         "equipConfigUUID=" + quoted(season.before->uuid)},
        {"before and after",
         [&](auto& it) {
             it.selectComparison(Comparison::CHANGE_BEFORE_AFTER);
             // 50 days before the change and 40 after it. By the conditions below, a shot at the
             // very moment of the change is in the total but in neither series.
             it.setComparisonChangeBeforeAfter({season.change, 50, 40});
         },
         // The shots 50 and 40 days away lie just outside.
         date(">", change - 50 * day) + " AND " + date("<", change + 40 * day),
         date(">", change - 50 * day) + " AND " + date("<", change),
         date("<", change + 40 * day) + " AND " + date(">", change)},
        {"competition", [](auto& it) { it.selectComparison(Comparison::PRACTICE_VS_COMPETITION); }, "1",
         "eventType='PRACTICE'", "eventType='COMPETITION'"},
        {"one round", [&](auto& it) { it.setSelectedRound(*season.rounds[3]); },
         "roundUUID=" + quoted(season.rounds[3]->uuid), "roundUUID=" + quoted(season.rounds[3]->uuid), ""},
        {"one end-set", [&](auto& it) { it.setSelectedEndSet(*season.rounds[3]->endSets().at(1)); },
         "setUUID=" + quoted(season.rounds[3]->endSets().at(1)->uuid),
         "setUUID=" + quoted(season.rounds[3]->endSets().at(1)->uuid), ""},
    };
    for (const auto& [name, choose, counted, first, second] : cases) {
        SCOPED_TRACE(name);
        const auto asked = XLogicReport::about(*fita, archer);
        asked->save();
        // The count before the choice lets the report know its items. It also leaves counts
        // behind, and the next count must not be misled by them.
        counts(*asked);
        choose(*asked);

        expectCounts(counts(*asked), counted);
        const ReportShots found = shots(*asked);
        expectSeries(found.series1, first);
        ASSERT_EQ(found.series2.has_value(), !second.empty());
        if (found.series2) expectSeries(*found.series2, second);
    }
}

TEST_F(LocalReports, TellWhatTheShotsCanBeFilteredBy) {
    const int all = ask("count(*)");
    const ReportCounts found = counts(*report);
    EXPECT_EQ(found.maxShots.totalShots, all);
    ASSERT_TRUE(space);
    EXPECT_EQ(space->totalShots, all);
    EXPECT_THAT(report->availableItems(Dimension::EquipConfig), SizeIs(2));
    EXPECT_THAT(report->availableItems(Dimension::RoundType), SizeIs(3));
    EXPECT_EQ(report->availableItems(Dimension::Distance).size(), ask("count(DISTINCT distanceUUID)"));

    counts(*report);
    EXPECT_FALSE(space) << "it has not changed";
    shooting::shoot(*shooting::newRound("Vegas 300"), "X 10 9");
    // The three new arrows are found although the report still holds its earlier counts, and they
    // bring a new space with them.
    EXPECT_EQ(counts(*report).shotCount.totalShots, all + 3);
    EXPECT_TRUE(space);
}

TEST_F(LocalReports, TakeTheZonesOfAnAnimalForNoSpots) {
    // The reports read the analysis table, so it is enough to move its rows to the animal face.
    // The shots themselves keep their own.
    db().run("UPDATE analysis SET faceGroupUUID=:group, scoringSpot=2",
             {{"group", databaseConstants::faceGroup3DIBOUUID}});
    const auto asked =
        XLogicReport::about(*XLogicFaceGroup::fetchFaceGroup(databaseConstants::faceGroup3DIBOUUID), archer);
    EXPECT_GT(counts(*asked).maxShots.totalShots, 0);
    asked->setAnalysisType(*findAnalysisType("shotScoreVsSpotNumber"));
    // The rows do have a spot number, 2, but on this face it does not make them shots on spots, so
    // none is left.
    EXPECT_EQ(counts(*asked).maxShots.totalShots, 0);
}

// What is switched off stays off when the limit is lifted.
TEST_F(LocalReports, OfferTheSameWithinEachLimit) {
    report->setLimitData({"past7Days"});
    EXPECT_LT(counts(*report).shotCount.totalShots, 30);
    // Fewer than 30 shots fall within the limit, yet the three round types of the whole season are
    // still offered.
    EXPECT_THAT(report->availableItems(Dimension::RoundType), SizeIs(3));
    report->include(Dimension::RoundType, vegas.uuid, false);
    report->setLimitData({"all"});
    // The limit is gone, but the choice made under it still takes the Vegas shots out.
    EXPECT_EQ(counts(*report).shotCount.totalShots, ask("count(*)", "roundTypeUUID<>" + quoted(vegas.uuid)));
}

// A stored list of included items may be older than some of the shots.
TEST_F(LocalReports, CountWhatTheySayThatTheyInclude) {
    counts(*report);
    const int all = ask("count(*)");
    std::vector<Uuid> distances;
    for (const auto& item : report->availableItems(Dimension::Distance)) distances.push_back(item.uuid);
    // Writes the list straight into the stored options and empties the cache, so that fetch builds
    // the report from its row and not from the object in memory.
    const auto countedWith = [&](const std::vector<Uuid>& list) {
        Json ids = Json::array();
        for (const Uuid& id : list) ids.push_back(id.text());
        db().run("UPDATE report SET options=:options", {{"options", Json{{"DISTANCES_INCLUDED", ids}}}});
        db().uncacheAll();
        const auto asked = fetch<XLogicReport>(report->uuid);
        return std::pair(counts(*asked).shotCount.totalShots, asked->hasExclusions(Dimension::Distance));
    };
    // The known distance is swapped for an id that no shot has. The list keeps its length, so
    // comparing lengths alone would not show that a distance is missing.
    const Uuid missing = std::exchange(distances.at(1), utilsUUID::getUUID());
    EXPECT_EQ(countedWith(distances), std::pair(ask("count(*)", "distanceUUID<>" + quoted(missing)), true));
    distances.push_back(missing);
    // The list now holds one id too many, but no distance that has shots is left out, so nothing
    // counts as excluded.
    EXPECT_EQ(countedWith(distances), std::pair(all, false));
}

// An unreadable row, or one that refers to missing records, does not spoil the others.
TEST_F(LocalReports, StandStrangeShots) {
    const auto wholeRounds = XLogicReport::about(vegas, archer);
    const int all = ask("count(*)");
    const auto inRound = [&](int round) {
        return " WHERE roundUUID=" + quoted(season.rounds.at(round)->uuid);
    };
    const std::string unknown = "'12345678-1234-4123-9123-123456789ABC'";
    // x'D0' is the first half of a two-byte UTF-8 character, so this id is not even valid text.
    // The statements on analysis damage a different round each, in a different way.
    db().run("UPDATE analysis SET distanceUUID=CAST(x'D0' AS TEXT)" + inRound(0));
    db().run("UPDATE analysis SET date=date+.5" + inRound(1));
    db().run("UPDATE analysis SET faceUUID=" + unknown + ", scoringStyleUUID=" + unknown + inRound(4));
    db().run("UPDATE analysis SET archerUUID=" + unknown + inRound(6));
    // This has no condition and so reaches the events of the whole season. Their shots must still
    // count.
    db().run("UPDATE event SET eventType='UNKNOWN'");
    season.before->erase();
    db().uncacheAll();

    counts(*report);
    EXPECT_THAT(report->availableItems(Dimension::EquipConfig), SizeIs(1));
    // Rows of four rounds were altered, but only three rounds of 30 shots drop out, which is 90
    // fewer than before.
    EXPECT_THAT(shots(*report).series1, SizeIs(all - 3 * 30));
    for (const AnalysisType& type : analysisTypes()) {
        // Types that need the cloud cannot be asked of the local manager, and a face plot is not
        // checked for bars.
        if (type.needs.isCloudOnly || type.graph == AnalysisType::Graph::FacePlot) continue;
        report->setAnalysisType(type);
        Ptr<const ReportDigest> digest;
        manager.fetchReportDigest(archer, *report, into(digest));
        EXPECT_TRUE(digest->histoData1 && !digest->histoData1->empty()) << type.id;
    }
    // Still the seven whole rounds that the undamaged season has.
    EXPECT_EQ(statistics(*wholeRounds).roundCount, 7);
}

TEST_F(LocalReports, LeaveTheSampleOutWhenAsked) {
    const int all = ask("count(*)");
    const std::string event = quoted(season.rounds[0]->event()->uuid);
    db().run("UPDATE event SET isSample=1 WHERE uuid=" + event);
    // The other rows get NULL and not 0, so a filter that asked for isSample=0 would lose them.
    db().run("UPDATE analysis SET isSample=iif(eventUUID=" + event + ", 1, NULL)");  // as old shots have it
    EXPECT_EQ(counts(*report).shotCount.totalShots, all);
    report->setIncludeSampleData(false);
    const ReportCounts without = counts(*report);
    EXPECT_EQ(without.shotCount.totalShots, all - 30);
    EXPECT_EQ(without.maxShots.totalShots, all) << "it could have them";
    EXPECT_THAT(shots(*report).series1, SizeIs(all - 30));
}

// An empty list and no list are two things; some devices write the first as an empty object.
TEST_F(LocalReports, FindNothingWhereNothingIsIncluded) {
    const int all = ask("count(*)");
    for (const auto& [stored, expected] :
         {std::pair("{}", all), {R"({"FACES_INCLUDED": []})", 0}, {R"({"FACES_INCLUDED": {}})", 0}}) {
        // No list in the options means no restriction, so the first case finds the whole season,
        // while both ways of writing an empty list find nothing and make the report invalid.
        db().run("UPDATE report SET options=:options", {{"options", stored}});
        db().uncacheAll();
        const auto asked = fetch<XLogicReport>(report->uuid);
        EXPECT_EQ(counts(*asked).shotCount.totalShots, expected) << stored;
        EXPECT_THAT(shots(*asked).series1, SizeIs(expected)) << stored;
        EXPECT_EQ(asked->isValid(), expected != 0) << stored;
    }
}

TEST_F(LocalReports, PlotEachShotWhereItWas) {
    for (const char* analysis : {"shotFacePlot", "shotByArrowNumberFacePlot", "shotByEndFacePlot"}) {
        report->setAnalysisType(*findAnalysisType(analysis));
        std::vector<std::string> plotted;
        for (const ReportShot& shot : shots(*report).series1) {
            // A shot becomes one line of text, so that its values are compared together. Missing
            // values are written as 0, as SQLite's printf does with NULL, and angles and distances
            // are rounded to thousandths so that the last binary digits do not matter.
            std::ostringstream line;
            line << *shot.score << '|' << shot.arrowNumber.value_or(0) << '|' << shot.endOfSet << '|'
                 << std::lround(*shot.angle * 1000) << '|' << std::lround(*shot.distance * 1000) << '|'
                 << shot.scoringSpot.value_or(0) << '|' << shot.faceUUID.text() << '|' << shot.date;
            plotted.push_back(line.str());
        }
        // The LEFT JOIN keeps shots that have no numbered arrow. The order is left open, since the
        // shots of one event share its date.
        EXPECT_THAT(plotted, testing::UnorderedElementsAreArray(db().all<std::string>(R"(
            SELECT printf('%d|%d|%d|%d|%d|%d|%s|%d', shot.score, arrow.number, endOfSet, round(angle * 1000),
                round(shot.distance * 1000), shot.scoringSpot, faceUUID, event.date)
            FROM shot JOIN "end" ON "end".uuid=endUUID JOIN endSet ON endSet.uuid=setUUID
                JOIN round ON round.uuid=roundUUID JOIN event ON event.uuid=eventUUID
                LEFT JOIN arrow ON arrow.uuid=arrowUUID
            WHERE angle IS NOT NULL AND shot.score IS NOT NULL)")));
    }
}

TEST_F(LocalReports, PlotTheNewestOfTooManyShotsAndSumThemAll) {
    repeatShots(45'000);
    // The newest 20,000 are picked from the end and then turned round, because a series runs from
    // old to new.
    auto dates = db().all<std::int64_t>("SELECT date FROM analysis ORDER BY date DESC LIMIT 20000");
    std::ranges::reverse(dates);
    const auto series = shots(*report).series1;
    ASSERT_THAT(series, SizeIs(20'000));
    EXPECT_TRUE(std::ranges::equal(series, dates, {}, &ReportShot::date));

    report->setAnalysisType(*findAnalysisType("shotScoreVsTime"));
    Ptr<const ReportDigest> digest;
    manager.fetchReportDigest(archer, *report, into(digest));
    EXPECT_FALSE(digest) << "a touch may come first";
    while (!digest) run.advance(1);
    // The series above stops at 20,000 shots, but the digest adds up the full 45,000.
    EXPECT_EQ(digest->shotCount1, 45'000);
    // The first bar therefore carries the date of the oldest shot, which the series no longer
    // holds.
    EXPECT_EQ(digest->histoData1->front().label,
              utilsDate::formatted(*db().first<std::int64_t>("SELECT min(date) FROM analysis"), "%b %d, %Y"));
}

// The archer may leave the app while shots are read, and the next start may renumber them.
TEST_F(LocalReports, AreReadAnewAfterAnotherOpening) {
    repeatShots(20'000);
    Ptr<const ReportDigest> undisturbed, digest, left;
    // Read once undisturbed, to know what the interrupted reading has to be compared with.
    manager.fetchReportDigest(archer, *report, into(undisturbed));
    while (!undisturbed) run.advance(1);

    // Begun but not finished, as no time passes before the database is changed below.
    manager.fetchReportDigest(archer, *report, into(digest));
    {
        // Whoever asks here is gone before the reading ends. The answer is tied to screen, so it
        // must not arrive, and left stays empty.
        Scope screen;
        manager.fetchReportDigest(archer, *report, {screen, {.ok = [&](const auto& came) { left = came; }}});
    }
    // The order makes the case: 30 shots go, vacuuming may give the remaining rows new numbers,
    // and the database is closed and opened again while the reading still waits to go on.
    season.rounds[1]->event()->deleteEvent(scope, noteOutcome());
    db().vacuumDatabase();
    db().close();
    db().setupDB([](bool isOpen, const std::string&) { EXPECT_TRUE(isOpen); });
    while (!digest) run.advance(1);
    // The reading began when those 30 shots were still there, so a result without them shows that
    // it did not go on with what it had.
    EXPECT_EQ(digest->shotCount1, undisturbed->shotCount1 - 30);
    EXPECT_FALSE(left);
}

TEST_F(LocalReports, CountManyShotsInParts) {
    repeatShots(20'000);
    ReportCounts counts;
    manager.updateReportCounts(archer, *report, into(counts, space));
    EXPECT_EQ(counts.maxShots.totalShots, 0) << "a touch may come first";
    // Ten milliseconds are enough for the parts to be read and the answer to come.
    run.advance(10);
    EXPECT_EQ(counts.maxShots.totalShots, 20'000);
    ASSERT_TRUE(space);
    // The parts must be added up without gaps or overlaps, so the counts by face have to make
    // 20,000 again.
    int byFace = 0;
    for (const ItemCount& face : space->items[Dimension::Face]) byFace += face.shotCount;
    EXPECT_EQ(byFace, 20'000);
}

// A report keeps its counts, because counting takes time. Whatever happens to the shots meanwhile, the next
// count must equal a new one.
struct CountedBefore : LocalReports {
    // Gives a number from 0 to count - 1. The count must not be 0.
    std::size_t any(std::size_t count) { return random() % count; }
    Ptr<XLogicRound> anyRound() {
        // The choice is made from the rounds that reports know, so a round without rows in
        // analysis is not picked.
        const auto rounds = db().all<Uuid>("SELECT DISTINCT roundUUID FROM analysis");
        return XLogicRound::fetchRoundIfExists(rounds.at(any(rounds.size())));
    }
    // Goes on with the round that was begun last. At first, after its deletion or once it is
    // complete, a new one is started and remembered in begun.
    Ptr<XLogicRound> openRound() {
        const auto known = XLogicRound::fetchRoundIfExists(begun);
        if (known && !known->isComplete()) return known;
        const auto round = shooting::newRound("Vegas 300");
        begun = round->uuid;
        return round;
    }
    // Picks a scored shot from a random round, passing over those without a score. If the round
    // has no scored shot, at throws.
    Ptr<XLogicShot> anyShot() {
        std::vector<Ptr<XLogicShot>> scored;
        for (const auto& set : anyRound()->endSets())
            for (const auto& end : set->ends())
                for (const auto& shot : end->shots())
                    if (shot->score) scored.push_back(shot);
        return scored.at(any(scored.size()));
    }
    // Moves the event 0 to 59 whole days back from now. Saving the event is not enough, because
    // the analysis rows of its shots carry a date of their own.
    void moveDate(XLogicEvent& event) {
        event.date = Clock::epoch() - std::int64_t(any(60)) * 86'400;
        event.isHistorical = true;
        event.save();
        event.updateShotDataForHistoricalDate();
    }
    // Stores a row the way a sync does, past the model classes. It takes an existing row, turns it
    // into competition and uses the shot's own id for bow and quiver, so these refer to records
    // that do not exist.
    void takeFromService() {
        const Uuid uuid = anyShot()->uuid;
        Json row = db().row("analysis", uuid);
        row["eventType"] = "COMPETITION";
        row["bowUUID"] = row["quiverUUID"] = uuid.text();
        EXPECT_TRUE(insertOrUpdateRecord("analysis", row));
    }

    // Ways in which kept counts can go out of date. Some touch no shot at all: passing days move a
    // limit such as past30Days, and vacuuming may renumber rows. The names go into the history
    // that a failure prints. The lambdas use random and begun, which are declared below but are
    // ready by the time a test calls them.
    const std::vector<std::pair<std::string, std::function<void()>>> changes{
        {"an end", [&] { shooting::shoot(*shooting::openEnd(*openRound()), "X 10 9"); }},
        {"a whole round",
         [&] {
             const auto round = openRound();
             while (!round->isComplete()) shooting::shoot(*shooting::openEnd(*round), "9 9 M");
         }},
        {"a correction", [&] { anyShot()->enter(any(2) ? "M" : "8"); }},
        {"a shot on the face",
         [&] { anyShot()->place({.score = 9, .scoreString = "9", .distance = 1.5, .angle = 40}); }},
        {"no arrow after all", [&] { anyShot()->recallShot(); }},
        {"no event after all", [&] { anyRound()->event()->deleteEvent(scope, noteOutcome()); }},
        {"another date", [&] { moveDate(*anyRound()->event()); }},
        {"another type",
         [&] {
             const auto event = anyRound()->event();
             event->eventTypeEnum = XEnumEventType::COMPETITION;
             event->save();
         }},
        {"a row of the service", [&] { takeFromService(); }},
        {"a deletion of the service", [&] { EXPECT_TRUE(deleteRecord("shot", anyShot()->uuid.text())); }},
        {"some days", [&] { run.advance(12. * 86'400'000); }},
        {"other numbers of the rows", [&] { db().vacuumDatabase(); }},
        {"another start", [&] { db().uncacheAll(); }},
    };
    // The fixed seed gives the same sequence of choices on each run, so a failure can be repeated.
    std::mt19937 random{7};
    Uuid begun{};
};

// The new rows take the row numbers of the deleted ones.
TEST_F(CountedBefore, MissesWhatWasShotAgainOnAnotherFace) {
    const auto wrong = shooting::newRound("Vegas 300");
    shooting::shoot(*wrong, "9 9 9  9 9 9");
    run.advance(60'000);
    // This count includes the six arrows shot on the wrong face.
    const int before = counts(*report).maxShots.totalShots;
    run.advance(60'000);
    wrong->event()->deleteEvent(scope, noteOutcome());
    // Eight arrows fill the six freed row numbers and go beyond them. They belong to another face,
    // so the count has to fall by 6 although rows with the old numbers exist again.
    shooting::shoot(*shooting::newRound("NFAA/IFAA Field 280: Cub"), "5 5 5 5  5 5 5 5");
    EXPECT_EQ(counts(*report).maxShots.totalShots, before - 6);
}

// The last arrow completes a round whose others were counted long ago, among thousands.
TEST_F(CountedBefore, FindsTheArrowsOfARoundThatIsCompleteAtLast) {
    const auto round = shooting::newRound("Vegas 300");
    // Nine ends of three arrows are 27 of 30, so the round is still open when the others are
    // counted.
    for (int end = 0; end < 9; ++end) shooting::shoot(*shooting::openEnd(*round), "10 9 9");
    repeatShots(10'000);
    // Does much the same as counts but waits for the answer, because thousands of shots are not
    // counted at once. The result is kept in the report for the next call to build on.
    const auto whole = [&] {
        ReportCounts counted;
        manager.updateReportCounts(archer, *report, into(counted, space));
        while (counted.maxShots.totalShots == 0) run.advance(1);
        report->setCounts(counted, 1);
        return counted.shotCount.totalShots;
    };
    report->restrict(Restriction::OnlyCompleteRounds, true);
    const int before = whole();
    run.advance(60'000);
    shooting::shoot(*shooting::openEnd(*round), "10 9 9");
    const int after = whole();
    // With empty counts in the report, the last call has to count from nothing. It must agree with
    // the call that could build on kept counts.
    report->setCounts({}, 1);
    // The last three arrows bring the 27 earlier ones of their round with them. Counting only what
    // is new would give no more than before + 3.
    EXPECT_GT(after, before + 3);
    EXPECT_EQ(after, whole());
}

TEST_F(CountedBefore, ComesToTheSameAsCountingAnew) {
    // Under some of these options older shots can enter or leave the count without being changed
    // themselves, as when their round becomes whole or they fall out of the last 30 days.
    const std::function<void(XLogicReport&)> choices[] = {
        [](auto&) {},
        [](auto& it) { it.restrict(Restriction::OnlyCompleteRounds, true); },
        [](auto& it) { it.setLimitData({"past30Days"}); },
        [](auto& it) { it.setAnalysisType(*findAnalysisType("shotFacePlot")); },
        [&](auto& it) {
            it.selectComparison(Comparison::CHANGE_BEFORE_AFTER);
            it.setComparisonChangeBeforeAfter({season.change, 50, 40});
        },
    };
    std::vector<Uuid> reports;
    for (const auto& choose : choices) {
        const auto asked = XLogicReport::about(*fita, archer);
        choose(*asked);
        asked->save();
        reports.push_back(asked->uuid);
    }
    std::string history;
    for (std::size_t i = 0; i < 60 && !HasFailure(); ++i) {
        // The first steps take the changes one at a time in the order of the list. The later ones
        // mix one to three of them at random.
        const bool isEachOnce = i < changes.size();  // alone, and then together
        for (std::size_t together = isEachOnce ? 1 : 1 + any(3); together > 0; --together) {
            const auto& [name, change] = changes[isEachOnce ? i : any(changes.size())];
            change();
            history += name + ", ";
        }
        // In about one case of three no time passes, so the change and the count after it share
        // the same moment.
        if (any(3) > 0) run.advance(2000);
        for (const Uuid& uuid : reports) {
            const auto asked = fetch<XLogicReport>(uuid);
            // Builds on what the report kept from the step before. The copy without parts then
            // makes the manager count anew, and both results must be alike.
            const ReportCounts counted = counts(*asked);
            ReportCounts forgotten = counted;
            forgotten.parts.clear();
            asked->setCounts(forgotten, 1);
            EXPECT_EQ(toJson(counted), toJson(counts(*asked))) << history;
            // The second count follows one over the same shots, so there is nothing new to offer.
            EXPECT_FALSE(space) << history;
            // Puts the result that was built up back in place of the fresh one, so that a small
            // error would be carried on to the later steps and not be wiped out.
            asked->setCounts(counted, 1);
            asked->saveResults();
        }
    }
}

TEST_F(LocalReports, SumWholeRoundsForTheirScoresOverTime) {
    const auto asked = XLogicReport::about(vegas, archer);
    // With this analysis a point of the series stands for a whole round and has the round's total
    // as its score.
    asked->setAnalysisType(*findAnalysisType("roundScoreByTime"));
    std::vector<int> expected, found;
    for (const auto& round : season.rounds)
        if (round->roundType->uuid == vegas.uuid && round->isComplete())
            expected.push_back(round->totals.score);
    for (const ReportShot& round : shots(*asked).series1) {
        found.push_back(*round.score);
        EXPECT_EQ(round.shotCount, 30);
        EXPECT_EQ(round.roundTypeUUID, vegas.uuid);
    }
    EXPECT_EQ(found, expected);
    EXPECT_THAT(found, SizeIs(7));
}

TEST_F(LocalReports, DateARoundByItsLastEnd) {
    const auto round = shooting::newRound("Vegas 300");
    // An hour passes before each of the ten ends, so the first and the last are nine hours apart
    // and their dates cannot be confused.
    for (int end = 0; end < 10; ++end) {
        run.advance(3'600'000);
        shooting::shoot(*shooting::openEnd(*round), "10 9 9");
    }
    const auto asked = XLogicReport::about(vegas, archer);
    asked->setAnalysisType(*findAnalysisType("roundScoreByTime"));
    EXPECT_EQ(shots(*asked).series1.back().date, Clock::epoch());
}

TEST_F(LocalReports, TellTheBestAndTheLatestRounds) {
    // Shoots ten ends of three arrows. X 10 9 makes 290 with ten X, and 10 10 9 makes 290 with
    // none.
    const auto shootWhole = [&](const std::string& end) {
        const auto round = shooting::newRound("Vegas 300");
        for (int i = 0; i < 10; ++i) shooting::shoot(*shooting::openEnd(*round), end);
        return round;
    };
    // Time passes before each of the three rounds, so that their dates differ and the best and the
    // latest can be told apart.
    run.advance(1000);
    shootWhole("X 10 9");
    run.advance(1000);
    const auto best = shootWhole("X 10 9");
    run.advance(1000);
    const auto latest = shootWhole("10 10 9");

    const auto asked = XLogicReport::about(vegas, archer);
    const RoundTypeStatistics found = statistics(*asked);
    ASSERT_THAT(found.byStyles, SizeIs(1));
    const auto& style = found.byStyles.begin()->second;
    EXPECT_EQ(found.roundCount, 10);
    EXPECT_EQ(style.count, 10);
    EXPECT_EQ(style.maxScore, 300);
    EXPECT_EQ(style.totalScored,
              ask("sum(shot.score)", "roundTypeUUID=" + quoted(vegas.uuid) + " AND " + wholeRound));
    // The three new rounds share this score, so the number of X decides, and of the two rounds
    // with ten X the later one is taken.
    EXPECT_EQ(style.bestScore, 290);
    EXPECT_EQ(style.bestXCount, 10);
    EXPECT_EQ(style.bestDate, best->minDate) << "the newest of equal ones";
    // The scores run from new to old. The latest round is in front although it is not the best.
    EXPECT_EQ(style.roundScores.front().uuid, latest->uuid);
    EXPECT_THAT(style.roundScores.front().endSets,
                ElementsAre(AllOf(Field(&RoundTypeStatistics::SetScore::score, 290),
                                  Field(&RoundTypeStatistics::SetScore::xCount, 0))));
    EXPECT_EQ(style.runningAverage.count, 5);
    double sum = 0, xSum = 0;
    // The average covers the five newest rounds, which are the first five entries.
    for (int i = 0; i < 5; ++i) {
        sum += style.roundScores[i].score;
        xSum += *style.roundScores[i].xCount;
    }
    EXPECT_DOUBLE_EQ(style.runningAverage.avgScore, sum / 5);
    EXPECT_DOUBLE_EQ(style.runningAverage.avgXCount, xSum / 5);
    EXPECT_EQ(std::ranges::count(style.roundScores, XEnumEventType::COMPETITION,
                                 &RoundTypeStatistics::RoundScore::eventType),
              2);

    // The statistics are stored together with their time. Emptying the cache makes the next fetch
    // read them from the database, so the comparison covers writing and reading.
    asked->setStatistics(found, found.maxUpdate);
    asked->save();
    db().uncacheAll();
    const auto again = fetch<XLogicReport>(asked->uuid);
    EXPECT_EQ(toJson(*again->statistics()), toJson(found));
    EXPECT_TRUE(again->checkUpdateTime(found.maxUpdate));
}

TEST_F(LocalReports, ComputeTheBarsOfAGraph) {
    report->setAnalysisType(*findAnalysisType("shotScoreVsArrowNumber"));
    report->selectComparison(Comparison::PRACTICE_VS_COMPETITION);
    Ptr<const ReportDigest> digest;
    manager.fetchReportDigest(archer, *report, into(digest));
    for (const auto& [bars, type] :
         {std::pair(digest->histoData1, "PRACTICE"), {digest->histoData2, "COMPETITION"}}) {
        ASSERT_TRUE(bars && bars->size() >= 6);
        for (int number = 1; number <= int(bars->size()); ++number) {
            // The bar for arrow number n is at index n - 1. Where an arrow has no shots the bar
            // has no value, and both sides then give -1, which an average of scores cannot be.
            const std::string ofArrow =
                "eventType='" + std::string(type) +
                "' AND (SELECT number FROM arrow WHERE uuid=shot.arrowUUID)=" + std::to_string(number);
            EXPECT_DOUBLE_EQ(bars->at(number - 1).value.value_or(-1),
                             ask<double>("COALESCE(avg(shot.score), -1)", ofArrow))
                << type << number;
        }
    }
}

TEST_F(LocalReports, GiveAnOverviewOfFacesAndRounds) {
    FaceGroupCounts faces;
    manager.fetchFaceGroupCounts(archer, into(faces));
    ASSERT_THAT(faces, SizeIs(1));
    EXPECT_EQ(faces[fita->uuid].shotCount, ask("count(*)"));
    EXPECT_EQ(faces[fita->uuid].numberedCount, ask("count(arrowUUID)"));
    // Reading the whole table without an index costs this many pages. The overview must stay below
    // a quarter of them, so it cannot go through the table row by row.
    const int pagesOfShots =
        pagesRead([] { db().first<int>("SELECT sum(score) FROM analysis NOT INDEXED"); });
    EXPECT_LT(pagesRead([&] { manager.fetchFaceGroupCounts(archer, into(faces)); }), pagesOfShots / 4);

    RoundTypeCounts rounds;
    manager.fetchRoundTypeCounts(archer, into(rounds));
    ASSERT_THAT(rounds, SizeIs(2)) << "no practice sessions";
    EXPECT_EQ(rounds[vegas.uuid].roundCount, 7) << "without the one that was only begun";
}

TEST_F(LocalReports, TellOfEachChange) {
    // Collects the time stamps for three questions: the faces with their counts, the changes of
    // the faces alone, and the rounds. They must differ after a shot is deleted or corrected, as
    // an equal stamp would say that nothing has happened.
    const auto latest = [&] {
        FaceGroupCounts faces;
        manager.fetchFaceGroupCounts(archer, into(faces));
        LatestChanges changes;
        manager.fetchFaceGroupChanges(archer, into(changes));
        EXPECT_THAT(changes, SizeIs(faces.size()));
        RoundTypeCounts rounds;
        manager.fetchRoundTypeCounts(archer, into(rounds));
        return std::array{faces[fita->uuid].maxUpdate, changes[fita->uuid], rounds[vegas.uuid].maxUpdate};
    };
    const auto before = latest();
    season.rounds[1]->event()->deleteEvent(scope, noteOutcome());  // long before the latest shot
    const auto after = latest();
    for (const int question : {0, 1, 2}) EXPECT_NE(after[question], before[question]) << question;

    // The correction gets a later moment than the deletion, so its stamp cannot be equal by
    // chance.
    run.advance(1000);
    season.rounds.front()->endSets().front()->endNumbered(1)->shots().front()->enter("M");
    const auto corrected = latest();
    for (const int question : {0, 1, 2}) EXPECT_NE(corrected[question], after[question]) << question;
}

TEST_F(LocalReports, FetchARoundOrTellThatItIsGone) {
    Ptr<XLogicRound> round;
    manager.fetchRoundDetails(season.rounds[0]->uuid, into(round));
    EXPECT_EQ(round->uuid, season.rounds[0]->uuid);
    bool isGone = false;
    // A new id belongs to no round. The ok handler is left empty, since only the failure is
    // expected.
    manager.fetchRoundDetails(utilsUUID::getUUID(), {scope, {.ok = {}, .failed = [&] { isGone = true; }}});
    EXPECT_TRUE(isGone);
}

}  // namespace
