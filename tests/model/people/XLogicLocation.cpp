/*
 * Checks which places are offered, how a place sent by the service is merged with the stored one,
 * and how deleting a place changes the one proposed next.
 */
#include "model/people/XLogicLocation.h"

#include "data/settings/keys.h"
#include "model/ModelTest.h"

using testing::ElementsAre, testing::HasSubstr, testing::IsEmpty;

namespace {

struct Locations : ModelTest {
    // Built-in places go too, so the lists hold just what a test adds, and a test can get down to
    // its last place.
    Locations() { db().run("DELETE FROM location"); }

    static Ptr<XLogicLocation> named(std::string name) {
        const auto location = create<XLogicLocation>();
        location->name = std::move(name);
        location->save();
        return location;
    }
};

TEST_F(Locations, TheVirtualAndTheDeletedOnesAreNotOffered) {
    // The given name x has no effect on the display: this uuid shows as Virtual.
    const auto online = XLogicLocation::createOrUpdate({databaseConstants::locationVirtualUUID, archer, "x"});
    const auto own = named("  Wood ");
    const auto gone = add("location", {{"name", "Gone"}, {"isDeleted", 1}});
    const auto foreign = XLogicLocation::createOrUpdate({id(newId()), id(newId()), "Hall"});

    EXPECT_THAT(XLogicLocation::fetchAllLocationRows(), ElementsAre(own, foreign));
    EXPECT_EQ(rowOf(*own)["name"], "Wood");
    EXPECT_TRUE(foreign->isLocked());
    EXPECT_EQ(online->getDisplayString(), "Virtual");
    EXPECT_EQ(fetch<XLogicLocation>(id(gone))->getDisplayString(), "Gone");
}

TEST_F(Locations, TheServiceRenamesOneEvenIfItIsDeletedHere) {
    const Uuid hall = id(add("location", {{"name", "Hall"}, {"isDeleted", 1}}));
    // An equal name writes nothing; a new one is saved, but the deletion made here stays.
    XLogicLocation::createOrUpdate({hall, archer, "Hall"});
    EXPECT_THAT(entries(), IsEmpty());
    const Json renamed = rowOf(*XLogicLocation::createOrUpdate({hall, archer, "New Hall"}));
    EXPECT_EQ(renamed["name"], "New Hall");
    EXPECT_EQ(renamed["isDeleted"], 1);
}

TEST_F(Locations, TheNextEventIsNotAtOneThatWasDeleted) {
    const auto wood = named("Wood"), hall = named("Hall");
    add("event", {{"locationUUID", text(wood->uuid)}, {"date", 1}});
    add("event", {{"locationUUID", text(hall->uuid)}, {"date", 2}});
    keys::setLastLocationUUID(hall->uuid);

    // Button 2 keeps hall and button 1 deletes it. The proposal then falls back to wood: hall's
    // event is later, date 2 against 1, but its place is gone.
    for (const int button : {2, 1}) {
        EXPECT_EQ(keys::getLastLocationUUID(), hall->uuid);
        hall->deleteLocation(appScope(), noteOutcome());
        run.notices.answer(button);
    }
    EXPECT_THAT(said(), ElementsAre(HasSubstr("Hall"), "kept", HasSubstr("Hall"), "deleted"));
    EXPECT_EQ(keys::getLastLocationUUID(), wood->uuid);

    // wood is now the last place left, so the refusal comes at once, with no button to answer.
    wood->deleteLocation(appScope(), noteOutcome());
    EXPECT_THAT(said(), ElementsAre(HasSubstr("Final Location cannot be deleted"), "kept"));
}

}  // namespace
