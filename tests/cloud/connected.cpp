#include "data/XLogicDatabase.h"
#include "data/sync/utilsCloudState.h"
#include "support/Cloud.h"
#include "support/OnScreen.h"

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
