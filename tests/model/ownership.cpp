/*
 * Tries to save and delete records that are built in or belong to someone else, and checks that
 * each attempt is refused with the same reason and that no row changes.
 */
#include "data/constants/databaseConstants.h"
#include "model/ModelTest.h"
#include "model/equipment/XLogicBow.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/equipment/XLogicQuiver.h"
#include "model/people/XLogicLocation.h"
#include "model/rounds/XLogicRoundType.h"

using testing::ElementsAre, testing::Eq, testing::ThrowsMessage;

namespace {

struct Ownership : ModelTest {
    template <class T>
    Ptr<T> someoneElses(Json row = Json::object()) const {
        row["ownerUUID"] = newId();
        return fetch<T>(id(add(T().table(), row)));
    }
};

TEST_F(Ownership, WhatIsBuiltInOrSomeoneElsesIsNeitherChangedNorDeleted) {
    const auto bow = someoneElses<XLogicBow>({{"bowType", "RECURVE"}});
    const auto quiver = someoneElses<XLogicQuiver>();
    const auto setup = someoneElses<XLogicEquipConfig>();
    const auto place = fetch<XLogicLocation>(databaseConstants::locationUnspecifiedUUID);
    const auto vegas = XLogicRoundType::findRoundTypeGivenName("Vegas 300");
    ASSERT_TRUE(bow && quiver && setup);
    // total_changes() counts the rows changed on this connection since it was opened, so an equal
    // figure at the end shows that nothing was written. It must be read after the records are
    // added.
    const auto changes = db().first<int>("SELECT total_changes()");
    const std::string reason = tr("xlRecord_notOwned"), told = "info: " + reason;

    for (const auto& record : std::vector<Ptr<Record>>{bow, quiver, setup, place, vegas})
        EXPECT_THAT([&] { record->save(); }, ThrowsMessage<Mishap>(Eq(reason))) << record->table();
    bow->deleteBow(appScope(), noteOutcome());
    quiver->deleteQuiver(appScope(), noteOutcome());
    place->deleteLocation(appScope(), noteOutcome());
    EXPECT_FALSE(setup->markDeleted());
    EXPECT_FALSE(vegas->deleteUnlessUsed());
    // The first three deletions report an outcome, so "kept" follows each message; the last two
    // take no such callback. The five failed saves throw and add nothing here.
    EXPECT_THAT(said(), ElementsAre(told, "kept", told, "kept", told, "kept", told, told));
    EXPECT_EQ(db().first<int>("SELECT total_changes()"), changes);
}

}  // namespace
