#include "reports/XLogicReportMgrLocal.h"

#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "model/ModelTest.h"
#include "model/targets/XLogicFaceGroup.h"
#include "reports/XLogicReport.h"
#include "support/season.h"

using namespace reports;
using Dimension = XLogicReport::Dimension;

// Every figure beside what plain SQL gives from the shots themselves.

namespace {

struct LocalReports : ModelTest {
    template <class... Results>
    Answer<Results...> into(Results&... results) {
        return {scope,
                {.ok = [&](const Results&... came) { ((results = came), ...); },
                 .failed = [] { ADD_FAILURE() << "it has failed"; }}};
    }

    ReportCounts counts() {
        ReportCounts counts;
        std::optional<ConstraintSpace> space;
        manager.updateReportCounts(archer, *report, into(counts, space));
        if (space) report->setConstraintSpace(space);
        return counts;
    }
    ReportShots shots() {
        Ptr<const ReportShots> shots;
        manager.fetchShotData(archer, *report, into(shots));
        return *shots;
    }

    // Of the shots in the archer's own tables, with their end, set, round and event.
    static int counted(const std::string& condition) {
        return *db().first<int>(
            "SELECT count(*) FROM shot JOIN \"end\" e ON e.uuid=endUUID JOIN endSet s ON s.uuid=setUUID "
            "JOIN round r ON r.uuid=roundUUID JOIN event v ON v.uuid=eventUUID "
            "WHERE shot.score IS NOT NULL AND " +
            condition);
    }

    const Season season;
    const Ptr<XLogicReport> report = XLogicReport::about(
        *XLogicFaceGroup::fetchFaceGroup(databaseConstants::faceGroupFitaUUID), archer, "Season");
    XLogicReportMgrLocal manager;
};

TEST_F(LocalReports, CountWhatWasShot) {
    const auto found = counts();
    EXPECT_EQ(found.shotCount.totalShots, counted("1"));
}

}  // namespace
