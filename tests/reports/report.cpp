/*
 * Checks the report as a stored object: its options, kept as Json in one column, and its answers,
 * which are the counts, the graph and the shots. Each test starts from a saved report, changes it
 * and looks either at the object, at its row or at a copy read afresh. Together they settle which
 * options make a report valid, what is written to the row, and when answers must be dropped
 * because they no longer fit the options.
 */
#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "base/time/Clock.h"
#include "data/constants/databaseConstants.h"
#include "data/sync/serverRecords.h"
#include "data/sync/uploadRow.h"
#include "model/ModelTest.h"
#include "model/journal/XLogicLogEntry.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicRound.h"
#include "model/targets/XLogicFaceGroup.h"
#include "reports/AnalysisType.h"
#include "reports/XLogicReport.h"
#include "support/samples/gear.h"

using namespace reports;
using testing::ElementsAre, testing::HasSubstr, testing::IsEmpty, testing::Optional, testing::SizeIs;

namespace {

struct Report : ModelTest {
    using Comparison = XLogicReport::Comparison;

    // The body runs after all members are initialised, so the report exists here although it is
    // declared last. Every test thus begins with one row in the table.
    Report() { report->save(); }

    // The cache has to be emptied first so that the report is built from its row. The member
    // report stays the earlier object, with any changes it has not saved.
    Ptr<XLogicReport> reloaded() {
        db().uncacheAll();
        return fetch<XLogicReport>(report->uuid);
    }
    // Writes past the model, so that options can be tried which the report would not write itself.
    // There is no WHERE clause: every stored report gets them.
    Ptr<XLogicReport> storedWith(const std::string& options) {
        db().run("UPDATE report SET options=:options", {{"options", options}});
        return reloaded();
    }
    // Reads the row and not the object, so a change shows up here only once it is stored.
    Json options() const { return Json::parse(rowOf(*report)["options"].get<std::string>()); }

    // Offers the items as if each had been shot once.
    void offer(Dimension which, const std::vector<Uuid>& items) {
        // The space is kept between calls, so items offered earlier for other dimensions stay on
        // offer.
        for (const Uuid& item : items) space.items[which].push_back({item, 1, 0});
        report->setConstraintSpace(space);
    }
    // The fixed order gives the same items on each call, which tests rely on when they ask twice.
    std::vector<Uuid> idsOf(const std::string& table, int count) {
        return db().all<Uuid>("SELECT uuid FROM " + table + " ORDER BY uuid LIMIT " + std::to_string(count));
    }

    ConstraintSpace space;
    const Ptr<XLogicFaceGroup> fita = XLogicFaceGroup::fetchFaceGroup(databaseConstants::faceGroupFitaUUID);
    const Ptr<XLogicRoundType> vegas = XLogicRoundType::findRoundTypeGivenName("Vegas 300");
    // Must stay below fita, as members are initialised in the order of their declaration.
    const Ptr<XLogicReport> report = XLogicReport::about(*fita, archer, "Indoors");
};

TEST_F(Report, IsStoredAndListedWithItsKind) {
    const auto ofRounds = XLogicReport::about(*vegas, archer);
    ofRounds->save();
    EXPECT_THAT(XLogicReport::fetchAllFaceGroupReportsForArcher(archer), ElementsAre(report));
    EXPECT_THAT(XLogicReport::fetchAllRoundTypeReportsForArcher(archer), ElementsAre(ofRounds));
    EXPECT_EQ(report->faceGroup(), fita);
    EXPECT_EQ(ofRounds->roundType(), vegas);
    // Only the analysis is written; limits, filters and comparisons that were left alone take no
    // space in the options.
    EXPECT_EQ(options(), Json({{"ANALYSISID", "shotScoreVsEnd"}}));
}

// No analysis at all is a valid state and keeps the counts. An unknown id is replaced by
// shotScoreVsEnd, and the counts go, since they belonged to something else.
TEST_F(Report, RepairsAnAnalysisThatIsNotKnown) {
    report->setCounts({}, 5);
    report->saveResults();
    EXPECT_TRUE(storedWith("{}")->counts()) << "none was chosen: its counts hold";
    const auto repaired = storedWith(R"({"ANALYSISID": "shotScoreVsMoon"})");
    EXPECT_EQ(repaired->getAnalysisType().id, "shotScoreVsEnd");
    EXPECT_FALSE(repaired->counts());
    // The row already holds the repaired id, although save() was not called here.
    EXPECT_EQ(options()["ANALYSISID"], "shotScoreVsEnd");
}

// A restriction that an analysis brings along is locked while it is chosen and goes away with it.
// In the same way, cluster analysis that was switched on for one plot does not carry over to an
// analysis without it.
TEST_F(Report, LocksWhatItsAnalysisRequires) {
    using enum XLogicReport::Restriction;
    report->setAnalysisType(*findAnalysisType("shotScoreVsArrowNumber"));
    EXPECT_TRUE(report->isRestricted(OnlyNumbers) && report->isRestrictionLocked(OnlyNumbers));
    EXPECT_FALSE(report->isRestricted(OnlyCompleteRounds) || report->isRestricted(OnlyMetrics));
    report->setAnalysisType(*findAnalysisType("shotFacePlot"));
    EXPECT_FALSE(report->isRestricted(OnlyNumbers));
    report->setDoClusterAnalysis(true);
    EXPECT_TRUE(report->doClusterAnalysis());
    report->setAnalysisType(*findAnalysisType("shotByEndFacePlot"));
    EXPECT_FALSE(report->doClusterAnalysis());
}

TEST_F(Report, ReadsAnUnknownLimitAsNone) {
    EXPECT_EQ(storedWith(R"({"LIMIT_DATA": {"id": "past30Shots"}})")->getLimitData().id, "all");
    report->setLimitData({"dateRange", 100, 200});
    // Giving only an id changes the kind of limit and leaves the earlier range in place.
    report->setLimitData({"past7Days"});
    const auto limit = report->getLimitData();
    EXPECT_EQ(limit.id, "past7Days");
    EXPECT_EQ(limit.startTimeStamp, 100) << "for when the range is chosen again";
    EXPECT_EQ(report->fetchLimitConstraintDisplayString(), "Past 7 days");
}

// The same report passes through all four dimensions, so each turn must end with every item
// included again, or the next turn would find the report invalid.
TEST_F(Report, IncludesAllUntilAnItemIsSwitchedOff) {
    const std::pair<Dimension, std::string> tables[] = {{Dimension::RoundType, "roundType"},
                                                        {Dimension::Face, "face"},
                                                        {Dimension::ScoringStyle, "scoringStyle"},
                                                        {Dimension::Distance, "distance"}};
    for (const auto& [which, table] : tables) {
        SCOPED_TRACE(table);
        const auto ids = idsOf(table, 3);
        offer(which, ids);
        EXPECT_FALSE(report->hasExclusions(which));

        // One item off leaves the others in, and this must survive a save and a fresh read.
        report->include(which, ids[1], false);
        EXPECT_TRUE(report->isIncluded(which, ids[0]) && report->isIncluded(which, ids[2]));
        EXPECT_FALSE(report->isIncluded(which, ids[1]));
        report->save();
        EXPECT_FALSE(reloaded()->isIncluded(which, ids[1]));

        report->include(which, ids[1], true);
        EXPECT_FALSE(report->hasExclusions(which));
        // With every item off nothing could be counted, so the report names the problem and
        // becomes invalid.
        for (const Uuid& id : ids) report->include(which, id, false);
        EXPECT_THAT(report->fetchErrorText(which), Optional(HasSubstr("Include at least one")));
        EXPECT_FALSE(report->isValid());
        for (const Uuid& id : ids) report->include(which, id, true);
        EXPECT_TRUE(report->isValid());
    }
    report->save();
    // Items switched off and on again leave no trace: an included item is stored by the absence of
    // a filter.
    EXPECT_EQ(options(), Json({{"ANALYSISID", "shotScoreVsEnd"}}));
}

// Two round types on offer are one too many for this analysis. Excluding one of them is enough to
// make the report valid.
TEST_F(Report, AsksForOneRoundTypeOverTime) {
    const auto ids = idsOf("roundType", 2);
    offer(Dimension::RoundType, ids);
    report->setAnalysisType(*findAnalysisType("roundScoreByTime"));
    EXPECT_THAT(report->fetchErrorText(Dimension::RoundType), Optional(HasSubstr("Round scores over time")));
    report->include(Dimension::RoundType, ids[0], false);
    EXPECT_TRUE(report->isValid());
}

TEST_F(Report, ComparesTheFirstTwoSetupsUntilOthersAreChosen) {
    const auto first = gear::current(), second = gear::setup("Barebow"), third = gear::setup("Longbow");
    report->selectComparison(Comparison::EQUIPCONFIG);
    EXPECT_TRUE(report->isValid()) << "nothing is known yet";
    offer(Dimension::EquipConfig, {first->uuid, second->uuid, third->uuid});
    // Without a choice the setups are taken in the order in which they were offered, so the second
    // is Barebow.
    EXPECT_EQ(report->fetchComparisonEquipConfigs()[1]->displayString, "Barebow");

    // An empty first place is a choice too: it is not filled up from the offer but shown as
    // Unknown, and it makes the report invalid.
    report->setComparisonEquipConfigs({std::nullopt, third->uuid});
    EXPECT_FALSE(report->isValid());
    EXPECT_THAT(report->fetchComparisonDisplayString(), HasSubstr("- Unknown\n  - Longbow"));
    report->save();
    // The choice is read back from two forms: the one this report wrote, and an object whose keys
    // count from 1, in which "2" is the second place and a missing "1" leaves the first one empty.
    for (const std::string& stored : {options().dump(), [&] {
                                          Json other = options();  // as other devices write it
                                          other["COMPARISON_EQUIPCONFIGS"] = {{"2", third->uuid.text()}};
                                          return other.dump();
                                      }()}) {
        const auto setups = storedWith(stored)->fetchComparisonEquipConfigs();
        EXPECT_FALSE(setups[0]);
        EXPECT_EQ(setups[1].value().uuid, third->uuid);
    }

    third->name = "Hunting bow";  // the filters follow
    third->save();
    // The space was not offered again after the renaming, so the new name must reach the items
    // already held.
    EXPECT_EQ(report->availableItems(Dimension::EquipConfig)[2].displayString, "Hunting bow");
    // The exclusion is remembered but has no effect during a comparison of setups; it counts again
    // once the comparison is off.
    report->include(Dimension::EquipConfig, first->uuid, false);
    EXPECT_FALSE(report->hasExclusions(Dimension::EquipConfig)) << "while setups are compared";
    report->selectComparison(Comparison::NONE);
    EXPECT_TRUE(report->hasExclusions(Dimension::EquipConfig));
}

TEST_F(Report, ComparesBeforeAndAfterAChangeThatIsStillThere) {
    report->setConstraintSpace(space);
    report->selectComparison(Comparison::CHANGE_BEFORE_AFTER);
    EXPECT_EQ(report->fetchComparisonChangeBeforeAfter().daysBefore, 30);
    // The number of days has a default, but the change itself must be chosen.
    EXPECT_FALSE(report->isValid());

    const auto change = XLogicLogEntry::newFor(archer, XEnumLogEntryType::CHANGE);
    change->comment = "New limbs";
    // The change needs a row of its own, because the reloaded report below has to find it again.
    change->save();
    report->setComparisonChangeBeforeAfter({change, 60, 60});
    report->save();
    EXPECT_TRUE(reloaded()->isValid());
    EXPECT_EQ(report->fetchComparisonDisplayString(),
              "Before and after a change\n  - New limbs\n  - Days Before and After 60");
    // Erasing the entry makes the report invalid although the report itself was not touched.
    change->erase();
    EXPECT_FALSE(report->isValid());
}

TEST_F(Report, KnowsWhetherItsCountsAreOfToday) {
    EXPECT_TRUE(report->areCountsDirty());
    ReportCounts counts;
    counts.shotCount.totalShots = 12;
    counts.items[Dimension::Face] = {{idsOf("face", 1)[0], 12, 3}};
    // The second argument is what checkUpdateTime compares with later. The time at which the
    // counts came is taken from the clock instead, as countsUpdateTime shows.
    report->setCounts(counts, 77);
    EXPECT_FALSE(report->areCountsDirty());
    report->saveResults();
    const auto again = reloaded();
    EXPECT_EQ(toJson(*again->counts()), toJson(counts));
    EXPECT_EQ(again->shotsInScope(Dimension::Face, idsOf("face", 1)[0]), 12);
    EXPECT_EQ(again->countsUpdateTime(), Clock::epoch());
    EXPECT_TRUE(again->checkUpdateTime(77));
    EXPECT_FALSE(again->checkUpdateTime(78));
    // After a check with another number than the one the counts came with, they are out of date.
    EXPECT_TRUE(again->areCountsDirty());

    again->setLimitData({"past7Days"});
    again->setCounts(counts, 78);
    EXPECT_FALSE(again->areCountsDirty());
    // One day in milliseconds: 24 times 3,600 times 1,000. The options are unchanged, but the past
    // 7 days now begin a day later.
    run.advance(86'400'000);
    EXPECT_TRUE(again->areCountsDirty()) << "they are other days now";
}

// Unknown keys must outlast both ways of saving, also within a known entry such as LIMIT_DATA, and
// an empty filter object must not be tidied away.
TEST_F(Report, KeepsWhatItDoesNotKnow) {
    const auto stored = Json::parse(R"({"ANALYSISID": "percentByShotScore", "limits": {"timeLowerBound": 5},
        "FUTURE": {"deep": [1, 2.5, null]}, "FACES_INCLUDED": {}, "LIMIT_DATA": {"id": "past7Days", "more": 1}})");
    const auto read = storedWith(stored.dump());
    read->save();
    read->saveResults();
    EXPECT_EQ(options(), stored);
}

TEST_F(Report, KeepsItsGraphUntilItAsksForAnother) {
    const auto digest = std::make_shared<ReportDigest>();
    digest->histoData1 = {{8.5, "End #1"}, {{}, "End #2"}};
    // With true the graph goes into the row, where the next fresh read finds it without a call of
    // save().
    report->setDigest(digest, true);
    const auto stored = reloaded()->fetchDigest();
    ASSERT_TRUE(stored);
    EXPECT_EQ(toJson(*stored), toJson(*digest));
    // Each call of reloaded() starts from the row, so the change of analysis must remove the graph
    // from the database and not merely from one object.
    reloaded()->setAnalysisType(*findAnalysisType("shotFacePlot"));
    EXPECT_FALSE(reloaded()->fetchDigest());

    const auto shots = std::make_shared<ReportShots>();
    shots->series1.emplace_back().faceAspect = Aspect::LEFT;
    // A second series that is there but empty has to come back as such, and not as a missing one.
    shots->series2.emplace();
    reloaded()->setShots(shots, true);
    EXPECT_EQ(toJson(*reloaded()->fetchShots()), toJson(*shots));
}

// Choosing the same round again keeps the counts; only a round with another uuid drops them.
TEST_F(Report, DropsItsAnswersWhenItIsAboutAnotherRound) {
    const auto round = std::make_shared<XLogicRound>(), other = std::make_shared<XLogicRound>();
    round->uuid = utilsUUID::getUUID();
    other->uuid = utilsUUID::getUUID();
    round->roundType = other->roundType = vegas;
    report->setSelectedRound(*round);
    report->setCounts({}, 1);
    report->setSelectedRound(*round);
    EXPECT_TRUE(report->counts());
    report->setSelectedRound(*other);
    EXPECT_FALSE(report->counts());
    // Neither round was saved here, so the text has to come from what the report itself has
    // stored.
    EXPECT_THAT(reloaded()->fetchSelectedRoundOrEndSetDisplayString(),
                Optional(HasSubstr("Vegas 300\n  - ")));
}

// The service computes its own answers.
TEST_F(Report, TellsTheServiceOfItsOptionsAlone) {
    // Saving the report in the fixture comes before this, and the list should tell only of what
    // follows.
    db().run("DELETE FROM changeLog");
    report->setCounts({}, 1);
    report->saveResults();
    EXPECT_THAT(entries(), IsEmpty());
    report->setDoClusterAnalysis(true);
    EXPECT_THAT(entries(), ElementsAre("update report PENDING"));
}

TEST_F(Report, ComesFromTheServiceWithoutAnswers) {
    report->setCounts({}, 1);
    report->setDigest(std::make_shared<ReportDigest>(), true);
    report->save();
    Json copy = data::uploadRow("report", report->uuid, data::WithFiles::Always);
    // The answers stay out of the uploaded row, even when files are to be included.
    EXPECT_FALSE(copy.contains("serverCounts") || copy.contains("serverGraphData"));
    copy["options"] = R"({"ANALYSISID":"shotFacePlot"})";
    copy["updatedAt"] = "2026-01-01T00:00:00.000Z";
    ASSERT_TRUE(insertOrUpdateRecord("report", copy));
    // The incoming row replaced the options, so counts and graph computed for the earlier analysis
    // may no longer be offered.
    const auto came = fetch<XLogicReport>(report->uuid);
    EXPECT_EQ(came->getAnalysisType().id, "shotFacePlot");
    EXPECT_TRUE(came->areCountsDirty());
    EXPECT_FALSE(came->fetchDigest());
}

TEST_F(Report, StoresNoAnswersBesideOtherOptions) {
    const auto digest = std::make_shared<ReportDigest>();
    // Stores counts and a graph through the same object each time and tells which of the two the
    // row then holds.
    const auto answer = [&] {
        report->setCounts({}, 1);
        report->saveResults();
        report->setDigest(digest, true);
        const Json row = rowOf(*report);
        return std::pair(row.contains("serverCounts"), row.contains("serverGraphData"));
    };
    EXPECT_EQ(answer(), std::pair(true, true));

    Json changed = data::uploadRow("report", report->uuid, data::WithFiles::Always);
    changed["options"] = R"({"ANALYSISID":"percentByShotScore"})";
    changed["updatedAt"] = "2026-01-01T00:00:00.000Z";
    ASSERT_TRUE(insertOrUpdateRecord("report", changed));
    // The row now has other options than this older object. Its answers belong to the old ones, so
    // neither is written, and the newer options stay as they are.
    EXPECT_EQ(answer(), std::pair(false, false));
    EXPECT_EQ(options()["ANALYSISID"], "percentByShotScore");
}

// The report does not store which scoring style it was.
TEST_F(Report, KeepsNoGraphOfAScoringStyleThatWasLookedAtAlone) {
    const auto ofRounds = XLogicReport::about(*vegas, archer);
    ofRounds->save();
    ofRounds->showOnly(idsOf("scoringStyle", 1)[0]);
    ofRounds->setDigest(std::make_shared<ReportDigest>(), true);
    // Without this the fetch could hand back the object that still has the graph in memory.
    db().uncacheAll();
    const auto again = fetch<XLogicReport>(ofRounds->uuid);
    // Lifts the choice of a style again, so that a missing graph cannot be put down to that
    // choice.
    again->showOnly({});
    EXPECT_FALSE(again->fetchDigest());
}

// Answers may arrive after a report was erased. None of the calls that otherwise store something
// may bring its row back.
TEST_F(Report, LetsAnswersGoThatComeAfterItsDeletion) {
    report->selectComparison(Comparison::EQUIPCONFIG);
    report->erase();
    report->setCounts({}, 1);
    offer(Dimension::EquipConfig, {gear::current()->uuid});
    report->setDigest(std::make_shared<ReportDigest>(), true);
    report->saveResults();
    EXPECT_EQ(count("report"), 0);
}

}  // namespace
