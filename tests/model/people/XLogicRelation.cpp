/*
 * Checks how relations between the current user and others are stored, looked up, answered,
 * grouped and sorted. Data gets in by two ways: person and reply build JSON as the service would
 * send it, for storeRequest and storeReply, while known and relate write rows directly, which also
 * allows states such as a relation whose other user has no row. The tests on CoachsRelations run
 * in the coach's edition, where the same kind of record can lead to another relation type and
 * where archers are put into groups.
 */
#include "model/people/XLogicRelation.h"

#include "base/storage/Store.h"
#include "model/ModelTest.h"
#include "model/people/XLogicUser.h"
#include "model/people/XLogicUserGroup.h"

using testing::ElementsAre, testing::IsEmpty;

namespace {

using Status = XEnumRelationStatus;
using Type = XEnumRelationType;

struct Relations : ModelTest {
    using ModelTest::ModelTest;

    // Only builds the record and stores nothing, so the person stays unknown on this device until
    // known or storeRequest gets it.
    Json person(const char* name, const char* type = "ARCHER") const {
        return {{"uuid", newId()}, {"name", name}, {"type", type}};
    }
    // Takes a copy, because a user row also needs an owner, here the person itself, and the
    // caller's record should stay as it was.
    std::string known(Json person) const {
        person["ownerUUID"] = person["uuid"];
        return add("user", person);
    }
    std::string relate(const std::string& requester, const std::string& receiver, const char* type,
                       const char* status = "REQUESTED") const {
        return add(
            "relation",
            {{"requesterUUID", requester}, {"receiverUUID", receiver}, {"type", type}, {"status", status}});
    }
    // The time is one minute after the epoch, which is why the tests expect serverUpdateSeconds to
    // be 60.
    static Json reply(const std::string& uuid, const char* status) {
        return {{"uuid", uuid}, {"status", status}, {"updatedAt", "1970-01-01T00:01:00.000Z"}};
    }
};

struct CoachsRelations : Relations {
    CoachsRelations() : Relations({.edition = Edition::Coach}) {}
};

TEST_F(Relations, ARequestReplacesWhatWasBetweenTheTwo) {
    const Json kim = person("Kim", "COACH"), abe = person("Abe");
    relate(kim["uuid"], me, "ARCHER_COACH",
           "RECEIVER_DECLINED");  // an old relation with somebody who was unknown here
    const std::string asked = newId();
    const auto relation = XLogicRelation::storeRequest(reply(asked, "REQUESTED"), kim);
    ASSERT_TRUE(relation);
    // The two are given here as receiver and requester, the reverse of the stored row, so the
    // lookup must work in either order.
    EXPECT_EQ(XLogicRelation::uuidOfRelationship(id(kim["uuid"]), archer), id(asked));
    EXPECT_EQ(relation->getNotCurrentUser()->name, "Kim");
    // The whole row is compared, so an additional column would fail the test. The two timestamps
    // are taken from the row itself since their values cannot be foretold.
    EXPECT_EQ(rowOf(*relation), (Json{{"uuid", asked},
                                      {"requesterUUID", me},
                                      {"receiverUUID", kim["uuid"]},
                                      {"status", "REQUESTED"},
                                      {"type", "ARCHER_COACH"},
                                      {"serverUpdateSeconds", 60},
                                      {"created_at", rowOf(*relation)["created_at"]},
                                      {"updated_at", rowOf(*relation)["updated_at"]}}));
    // The declined relation is gone: the new request took its place and was not added beside it.
    EXPECT_EQ(count("relation"), 1);
    // The type is not part of the reply but follows from the two people: in this edition a coach
    // gave ARCHER_COACH above, and another archer gives ARCHER_ARCHER.
    EXPECT_EQ(XLogicRelation::storeRequest(reply(newId(), "REQUESTED"), abe)->typeEnum, Type::ARCHER_ARCHER);
    EXPECT_THAT(fetchCurrentUser()->fetchArcherCoachRelations(), ElementsAre(relation));
    EXPECT_THAT(entries(), IsEmpty());  // the service knows already
}

TEST_F(Relations, AReplyThatCannotBeStoredLeavesNothing) {
    const Json abe = person("Abe"), noUuid{{"type", "ARCHER"}}, myself{{"uuid", me}, {"type", "ARCHER"}};
    const std::string before = relate(me, abe["uuid"], "ARCHER_ARCHER");
    // Each pair has one fault: a malformed uuid, an unknown status, no relation, a person without
    // uuid, the current user as the other person, and no person.
    for (const auto& [relation, found] : {std::pair(reply("no", "REQUESTED"), abe),
                                          {reply(newId(), "ODD"), abe},
                                          {Json(), abe},
                                          {reply(newId(), "REQUESTED"), noUuid},
                                          {reply(newId(), "REQUESTED"), myself},
                                          {reply(newId(), "REQUESTED"), Json()}})
        EXPECT_EQ(XLogicRelation::storeRequest(relation, found), nullptr) << relation << found;
    // Storing a request replaces the old relation, so everything has to be checked before the old
    // one is removed. A refused reply must leave it in place.
    EXPECT_EQ(XLogicRelation::uuidOfRelationship(archer, id(abe["uuid"])), id(before));
}

TEST_F(CoachsRelations, TwoCoachesAreNotRelated) {
    EXPECT_EQ(XLogicRelation::storeRequest(reply(newId(), "REQUESTED"), person("Kim", "COACH")), nullptr);
    EXPECT_EQ(XLogicRelation::storeRequest(reply(newId(), "REQUESTED"), person("Abe"))->typeEnum,
              Type::ARCHER_COACH);
}

TEST_F(Relations, OnlyReceivedRequestsWait) {
    const std::string abe = known(person("Abe"));
    relate(me, abe, "ARCHER_ARCHER");
    relate(known(person("Kim")), me, "ARCHER_ARCHER");
    relate(known(person("Zoe")), me, "ARCHER_ARCHER", "ESTABLISHED");
    relate(known(person("Lee")), me, "ARCHER_COACH");
    relate(newId(), me, "ARCHER_ARCHER");  // of somebody who is not on this device
    // Of the five rows only Kim's counts: Abe's was sent by the current user, Zoe's is already
    // established, Lee's has the other type, and the last has no user row.
    EXPECT_EQ(XLogicRelation::pendingRelationRequests(archer, Type::ARCHER_ARCHER), 1);
    EXPECT_EQ(XLogicRelation::pendingRelationRequests(id(abe), Type::ARCHER_COACH), 0);
}

TEST_F(Relations, WhoeverAsksAgainIsTheRequester) {
    const std::string abe = known(person("Abe"));
    const auto relation =
        XLogicRelation::fetchRelation(id(relate(abe, me, "ARCHER_ARCHER", "RECEIVER_DECLINED")));
    Json answer = reply(text(relation->uuid), "REQUESTED");
    // The stored requester is Abe. The answer turns the roles round, first with a receiver who
    // belongs to neither side.
    answer["requesterUUID"] = me;
    answer["receiverUUID"] = newId();
    EXPECT_TRUE(relation->storeReply(answer));
    EXPECT_EQ(relation->requesterUUID, id(abe));  // a reply with a stranger changes nothing

    answer["receiverUUID"] = abe;
    EXPECT_TRUE(relation->storeReply(answer));
    // An unknown status is reported as false, and the values read back below are still those of
    // the reply before it.
    EXPECT_FALSE(relation->storeReply({{"status", "FRIENDS"}}));
    // Without this the fetch could return the object already in memory and would prove nothing
    // about the row.
    db().uncacheAll();
    const auto back = XLogicRelation::fetchRelation(relation->uuid);
    EXPECT_EQ(std::tuple(back->requesterUUID, back->statusEnum, back->serverUpdateSeconds),
              std::tuple(archer, Status::REQUESTED, 60));
    EXPECT_EQ(back->getOtherUser(archer)->uuid, id(abe));
    EXPECT_THROW(back->getOtherUser(id(newId())), Error);
    // A relation is of no use without the other person, so a row whose other user is not stored
    // gives null.
    EXPECT_EQ(XLogicRelation::fetchRelation(id(relate(me, newId(), "ARCHER_ARCHER"))), nullptr);
}

TEST_F(CoachsRelations, AGroupOfTheServiceHidesItsArchersUntilItIsShown) {
    const std::string abe = known(person("Abe"));
    const auto relation = XLogicRelation::fetchRelation(id(relate(me, abe, "ARCHER_COACH", "ESTABLISHED")));
    EXPECT_TRUE(relation->isInView());

    // These groups are added as bare rows, so nothing has made them visible yet, unlike a group
    // that is created and saved on the device.
    const auto juniors = XLogicUserGroup::fetchUserGroup(id(add("userGroup", {{"name", "Juniors"}}))),
               indoor = XLogicUserGroup::fetchUserGroup(id(add("userGroup", {{"name", "Indoor"}})));
    relation->assertUserGroup(*indoor);
    relation->assertUserGroup(*juniors);
    // Joining the same group twice has no further effect: two groups are listed and two entries
    // are waiting, not three.
    relation->assertUserGroup(*juniors);
    EXPECT_THAT(relation->userGroups(), ElementsAre(indoor, juniors));
    EXPECT_EQ(entries().size(), 2u);
    EXPECT_FALSE(relation->isInView());

    relation->deassertUserGroup(*indoor);
    // Leaving a group the archer is no longer in must do no harm to the remaining membership.
    relation->deassertUserGroup(*indoor);
    EXPECT_THAT(relation->userGroups(), ElementsAre(juniors));
    EXPECT_EQ(count("userGroupMap"), 1);

    // The repeated calls show that showing twice does not list the uuid twice and hiding twice is
    // harmless. The last call leaves it shown, so the setting holds it exactly once.
    for (const bool isShown : {true, true, false, false, true}) juniors->setVisibility(isShown);
    EXPECT_EQ(settings().get("enabledArcherGroupUUIDs"), Json::array({text(juniors->uuid)}));
    EXPECT_TRUE(relation->isInView());
}

TEST_F(Relations, AreSortedByTheNameOfTheOther) {
    // A plain comparison of bytes would give Abe, zoe, Éva, because a small z comes after the
    // capitals and É begins with a byte above ASCII. The expected order ignores both case and
    // accent.
    const std::string zoe = relate(me, known(person("zoe")), "ARCHER_ARCHER"),
                      eva = relate(known(person("Éva")), me, "ARCHER_ARCHER"),
                      abe = relate(me, known(person("Abe")), "ARCHER_ARCHER");
    const auto sorted = [](SortOrder order) {
        Lines uuids;
        for (const auto& each : sortRelations(fetchCurrentUser()->fetchArcherArcherRelations(), order))
            uuids.push_back(text(each->uuid));
        return uuids;
    };
    EXPECT_THAT(sorted(SortOrder::Increasing), ElementsAre(abe, eva, zoe));
    EXPECT_THAT(sorted(SortOrder::Decreasing), ElementsAre(zoe, eva, abe));
}

TEST_F(CoachsRelations, AGroupNeedsANameAndABadgeOfItsOwn) {
    using Shape = XEnumGroupIconType;
    using Color = XEnumGroupIconColor;
    const auto relation =
        XLogicRelation::fetchRelation(id(relate(me, known(person("Abe")), "ARCHER_COACH", "ESTABLISHED")));
    const auto juniors = create<XLogicUserGroup>();
    juniors->name = "Juniors";
    juniors->iconTypeEnum = Shape::FLAG;
    juniors->iconColorEnum = Color::RED;
    juniors->save();
    EXPECT_TRUE(juniors->getVisibility());
    // Turns "no refusal" into an empty string. The argument current names the group being edited
    // and stays empty for a new one.
    const auto refusal = [&](const char* name, Shape shape, Color color, std::optional<Uuid> current = {}) {
        return XLogicUserGroup::refusalOf({name, shape, color}, current, relation->uuid).value_or("");
    };
    EXPECT_EQ(refusal("Juniors", Shape::FLAG, Color::RED), "");  // the archer is not in that group

    relation->assertUserGroup(*juniors);
    EXPECT_EQ(refusal("", Shape::DROP, Color::RED), "Give the group a name.");
    // Names are compared without regard to case, so JUNIORS collides with Juniors although the
    // badge differs.
    EXPECT_THAT(refusal("JUNIORS", Shape::DROP, Color::RED), testing::HasSubstr("JUNIORS"));
    // Shape and colour together make the badge: a red flag is taken, while a blue flag in the next
    // check is free.
    EXPECT_THAT(refusal("Indoor", Shape::FLAG, Color::RED), testing::HasSubstr("same badge"));
    EXPECT_EQ(refusal("Indoor", Shape::FLAG, Color::BLUE), "");
    // A group being edited must not collide with itself, or it could never be saved unchanged.
    EXPECT_EQ(refusal("Juniors", Shape::FLAG, Color::RED, juniors->uuid), "");

    // A second group may already bear the same name. Editing it without touching the name is
    // allowed, or its badge could not be changed.
    const auto namesake = XLogicUserGroup::fetchUserGroup(id(add("userGroup", {{"name", "Juniors"}})));
    EXPECT_EQ(refusal("Juniors", Shape::DROP, Color::RED, namesake->uuid), "") << "only its badge is new";

    juniors->erase();
    EXPECT_FALSE(juniors->getVisibility());
}

}  // namespace
