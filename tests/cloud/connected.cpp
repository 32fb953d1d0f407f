#include "cloud/UtilsCloud.h"
#include "data/XLogicDatabase.h"
#include "data/sync/utilsCloudState.h"
#include "support/Cloud.h"
#include "support/OnScreen.h"
#include "support/shooting.h"

namespace {

struct ConnectedDevice : Connected<OnScreen>, testing::Test {};

}  // namespace

TEST_F(ConnectedDevice, IsInStepWithTheService) {
    EXPECT_TRUE(utilsCloudState::isActiveMaster());
    for (const char* table : {"user", "bow", "quiver", "equipConfig", "location"})
        EXPECT_EQ(service.tables[table].size(),
                  db().all<Uuid>("SELECT uuid FROM " + std::string(table) +
                                     " WHERE ownerUUID=:user AND serverUpdateSeconds IS NOT NULL",
                                 {{"user", db().currentUserUUID}})
                      .size())
            << table;
    EXPECT_FALSE(service.tables["bow"].empty());
}

struct JoiningDevice : Cloud, OnScreen, testing::Test {
    JoiningDevice() : OnScreen({.services = allServices}, server()) {}

    void agreeFor(double ms) {
        for (; ms > 0 && !ended(); ms -= 1000) {
            advance(1000);
            if (alert()) answer(alert()->buttons.front());
        }
    }
};

// The service has heard that the device is in step, but the device has not heard its answer.
TEST_F(JoiningDevice, ReportsAfterTheAccountCountOnlyWhatIsStillShot) {
    const auto round = shooting::newRound("Vegas 300");
    shooting::shoot(*round, "X 9 8");
    service.troubles["masterSyncComplete"] = {{standIn::Trouble::Unheard}};
    join();
    agreeFor(60'000);
    restart();
    agreeFor(10'000);
    ASSERT_TRUE(utilsCloudState::isActiveMaster());
    ASSERT_EQ(utilsCloudState::getCloudDeviceState(), "AUTHORING");

    XLogicRound::fetchRoundIfExists(round->uuid)
        ->endSets()
        .front()
        ->ends()
        .front()
        ->shots()
        .front()
        ->recallShot();
    cloudClient().disconnect();
    agreeFor(30'000);
    restart();
    EXPECT_EQ(db().first<int>("SELECT count(*) FROM analysis"), 2);
}
