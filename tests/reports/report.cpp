#include "reports/XLogicReport.h"

#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "data/constants/databaseConstants.h"
#include "model/ModelTest.h"
#include "model/targets/XLogicFaceGroup.h"

using namespace reports;
using testing::IsEmpty;

namespace {

struct Report : ModelTest {
    Ptr<XLogicReport> stored(const std::string& options = "{}") {
        const auto report = XLogicReport::about(*fita, archer, "Indoors");
        report->save();
        db().run("UPDATE report SET options=:options WHERE uuid=:uuid",
                 {{"options", options}, {"uuid", report->uuid}});
        db().uncacheAll();
        return fetch<XLogicReport>(report->uuid);
    }

    const Ptr<XLogicFaceGroup> fita = XLogicFaceGroup::fetchFaceGroup(databaseConstants::faceGroupFitaUUID);
};

TEST_F(Report, IsStoredAndListedWithItsKind) {
    const auto report = XLogicReport::about(*fita, archer, "Indoors");
    report->save();
    EXPECT_THAT(XLogicReport::fetchAllFaceGroupReportsForArcher(archer), testing::ElementsAre(report));
    EXPECT_THAT(XLogicReport::fetchAllRoundTypeReportsForArcher(archer), IsEmpty());
    EXPECT_EQ(report->faceGroup(), fita);
    EXPECT_EQ(report->getAnalysisType().id, "shotScoreVsEnd");
    EXPECT_EQ(rowOf(*report)["options"], R"({"ANALYSISID":"shotScoreVsEnd"})");
}

}  // namespace
