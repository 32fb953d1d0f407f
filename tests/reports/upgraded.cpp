// Data of old versions of the app is in the reports, too.

#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "model/installModel.h"
#include "model/people/XLogicUser.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/targets/XLogicFaceGroup.h"
#include "reports/XLogicReport.h"
#include "reports/XLogicReportMgrLocal.h"
#include "reports/exports/XLogicCSV.h"
#include "reports/exports/XLogicToHTML.h"
#include "support/OldArcher.h"

using namespace reports;
using testing::SizeIs;

namespace {

// The archer is read from the database, so that line has to follow start, and start follows
// installModel. When start does not answer "open", the assertion ends SetUp and the test body is
// skipped.
struct UpgradedReports : testing::TestWithParam<const char*> {
    void SetUp() override {
        installModel();
        ASSERT_EQ(old.start(), "open");
        archer = db().currentUserUUID;
    }

    // Wraps local variables in an Answer whose ok handler assigns the incoming results to them in
    // order. They are captured by reference, so they must outlive the call. The tests read them on
    // the next line without waiting, which relies on the answer having come by the time the fetch
    // returns.
    template <class... Results>
    Answer<Results...> into(Results&... results) {
        return {scope, {.ok = [&](const Results&... came) { ((results = came), ...); }}};
    }

    // KeepTheirQuestions looks for this row again: its analysis id, its list of bows and the
    // isDirty value all come from here.
    OldArcher old{GetParam(), R"(
        CREATE TEMP TABLE told_report (uuid, name, "index", faceGroupUUID, options, serverCounts);
        INSERT INTO told_report VALUES (@report, 'Carbon or wood?', 2, :fita, json_object('ANALYSISID',
            'percentByShotScore', 'COMPARISON_SELECTED', 'BOW', 'BOWS_INCLUDED', json_array(@bow)), '{"isDirty": false}');
        )"};
    Uuid archer;
    Scope scope;
    XLogicReportMgrLocal manager;
};

INSTANTIATE_TEST_SUITE_P(From, UpgradedReports, testing::ValuesIn(OldArcher::versions));

TEST_P(UpgradedReports, HaveAllThatWasShot) {
    FaceGroupCounts faces;
    manager.fetchFaceGroupCounts(archer, into(faces));
    int total = 0;
    for (const auto& [group, count] : faces) {
        const auto report = XLogicReport::about(*XLogicFaceGroup::fetchFaceGroup(group), archer);
        ReportCounts counts;
        std::optional<ConstraintSpace> space;
        manager.updateReportCounts(archer, *report, into(counts, space));
        // Summed over the face groups, the totals must equal the plain count of scored shots
        // below. A shot that is left out, or counted in two groups, makes the two differ.
        total += counts.shotCount.totalShots;
        Ptr<const ReportDigest> digest;
        manager.fetchReportDigest(archer, *report, into(digest));
        EXPECT_EQ(digest->shotCount1, count.shotCount);
    }
    EXPECT_EQ(total, db().first<int>("SELECT count(*) FROM shot WHERE score IS NOT NULL"));
}

TEST_P(UpgradedReports, GoOutWithEveryEvent) {
    const File csv{"event.csv", Folder::Temporary};
    for (const Uuid& id : db().all<Uuid>("SELECT uuid FROM event")) {
        const auto event = XLogicEvent::fetchEvent(id);
        EXPECT_TRUE(XLogicCSV::eventToCSV(*event, csv, {}));
        const std::string text = XLogicToHTML::eventToText(fetchCurrentUser(), *event);
        EXPECT_NE(text.find(event->getDisplayString()), text.npos);
        const std::string page = XLogicToHTML::eventToTable(fetchCurrentUser(), *event);
        // The quote would be escaped in a correct page, so finding it raw after these words means
        // that a name went into the markup as it was.
        EXPECT_EQ(page.find("DROP TABLE \""), page.npos) << "a name is not escaped";
    }
}

TEST_P(UpgradedReports, KeepTheirQuestions) {
    const auto reports = XLogicReport::fetchAllFaceGroupReportsForArcher(archer);
    // The version is compared as a number: 1.6 itself expects no report, while 1.7 would expect
    // one.
    ASSERT_THAT(reports, SizeIs(std::stod(GetParam()) > 1.6 ? 1 : 0));
    for (const auto& report : reports) {
        EXPECT_EQ(report->getAnalysisType().id, "percentByShotScore");
        // BOW is stored as the comparison, but with a single bow in the list there is nothing to
        // compare.
        EXPECT_FALSE(report->doesDoComparison());
        EXPECT_TRUE(report->options().contains("BOWS_INCLUDED"));
        EXPECT_TRUE(report->isValid());
        EXPECT_FALSE(report->isLocked());
    }
}

TEST_P(UpgradedReports, KnowAllWholeRounds) {
    RoundTypeCounts types;
    manager.fetchRoundTypeCounts(archer, into(types));
    EXPECT_THAT(types, SizeIs(2));
    for (const auto& [type, count] : types) {
        const auto report = XLogicReport::about(*XLogicRoundType::fetchRoundType(type), archer);
        RoundTypeStatistics statistics;
        manager.fetchReportRoundTypeCounts(archer, *report, into(statistics));
        EXPECT_EQ(statistics.roundCount, count.roundCount);
    }
}

}  // namespace
