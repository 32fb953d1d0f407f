/*
 * Checks the user: how the profile is cleaned on saving, how records from the service create or
 * update a user, which equipment setup counts as current, and how related people, groups and a
 * coach's tournaments are listed. Many tests write rows directly, empty the object cache and fetch
 * the user again, because a missing setup is replaced while the user is loaded. Without emptying
 * the cache the old object could come back and that step would not run.
 */
#include "model/people/XLogicUser.h"

#include "data/sync/XLogicChangeLog.h"
#include "data/sync/utilsCloudState.h"
#include "model/ModelTest.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/journal/XLogicLogEntry.h"
#include "model/people/XLogicRelation.h"
#include "model/people/XLogicUserGroup.h"
#include "model/people/coachTournaments.h"

using namespace utilsCloudState;
using testing::ElementsAre, testing::EndsWith, testing::IsEmpty, testing::SizeIs, testing::StartsWith;

namespace {

struct Users : ModelTest {
    using ModelTest::ModelTest;

    // The uuid is made first because the row needs it twice: a user is its own owner.
    std::string addUser(const char* name, const char* type = "ARCHER") const {
        const std::string uuid = newId();
        return add("user", {{"uuid", uuid}, {"ownerUUID", uuid}, {"name", name}, {"type", type}});
    }
    // Goes through fetch, so the relation must be readable on its own. Rows that are meant to be
    // unreadable or orphaned also pass here, and their result is ignored.
    Ptr<XLogicRelation> relate(const std::string& requester, const std::string& receiver, const char* type,
                               const char* status = "ESTABLISHED") const {
        return fetch<XLogicRelation>(id(add(
            "relation",
            {{"requesterUUID", requester}, {"receiverUUID", receiver}, {"type", type}, {"status", status}})));
    }
};

struct Coach : Users {
    Coach() : Users({.edition = Edition::Coach}) {}
};

TEST_F(Users, TheProfileIsTrimmedAndCut) {
    const auto user = fetchCurrentUser();
    // The outer spaces go and the run of space, tab and space between the names ends up as a
    // single underscore in the cloud name.
    user->name = " Ann \t Lee ";
    user->email = std::string(200, 'e');
    user->phone = std::string(40, '1');
    // 1'700'000'000 is 22:13:20 UTC on 14 November 2023. Ten hours less gives 12:13:20, still the
    // same day, a Tuesday.
    user->dateOfBirth = 1'700'000'000 - 10 * 3600;
    user->skillLevel = XEnumSkillLevel::ADVANCED;
    user->save();
    db().uncacheAll();

    // The date is formatted in local time, so the zone is fixed first, and tzset makes the C
    // library take up the changed variable.
    setenv("TZ", "UTC", true);
    tzset();
    const auto back = fetchCurrentUser();
    EXPECT_EQ(back->getCandidateCloudUsername(), "Ann_Lee");
    EXPECT_EQ(back->email->size(), 128u);
    EXPECT_EQ(back->getPhoneString().size(), 32u);
    EXPECT_EQ(back->getDateOfBirthString(), "Tue Nov 14, 2023");
    EXPECT_EQ(back->getClusteringDistanceThreshold(), 1.5);
}

TEST_F(Users, WhatIsMissingOrUnknownHasAFallback) {
    // Plain SQL gets values into the row that the setters would not produce, such as a skill level
    // that is no member of the enum.
    db().run("UPDATE user SET name='', phone=NULL, skillLevel='WIZARD'");
    const auto user = fetchCurrentUser();
    EXPECT_EQ(user->getDisplayString(), "Name Not Specified Yet");
    EXPECT_EQ(user->getPhoneString(), "No Phone # Specified");
    EXPECT_EQ(user->skillLevel, std::nullopt);
    EXPECT_EQ(user->getClusteringDensityThreshold(), 0.25);
}

TEST_F(Users, ALostSetupIsReplacedByTheNewestLiveOneOfTheSameArcher) {
    db().run("DELETE FROM equipConfig");
    // This one must win with 2: the others are older (1), deleted (3) or owned by somebody else
    // (4).
    const auto newest = add("equipConfig", {{"updated_at", 2}});
    add("equipConfig", {{"updated_at", 1}});
    add("equipConfig", {{"updated_at", 3}, {"isDeleted", 1}});
    add("equipConfig", {{"updated_at", 4}, {"ownerUUID", newId()}});
    // Reading the row shows that the replacement was written to the database and not just kept in
    // the object.
    EXPECT_EQ(rowOf(*fetchCurrentUser())["currentEquipConfigUUID"], newest);
    EXPECT_EQ(fetch<XLogicUser>(id(addUser("Coach", "COACH")))->fetchCurrentEquipConfig(), nullptr);

    db().run("DELETE FROM equipConfig");
    // The first load finds nothing to choose and empties the column. The second then has no lost
    // setup to look for, so it adds no further lines to the log checked below.
    for (int load = 0; load < 2; ++load) {
        db().uncacheAll();
        EXPECT_FALSE(rowOf(*fetchCurrentUser()).contains("currentEquipConfigUUID"));
    }
    EXPECT_THAT(systemLog(), ElementsAre(StartsWith("WARN Unable to locate the equipConfig"),
                                         "WARN Selecting an available equipConfig: " + newest,
                                         EndsWith(newest), "WARN Unable to select a equipConfig to use."));
}

TEST_F(Users, TheSetupOfSomebodyElseIsAwaitedAndNotGuessed) {
    const std::string setup = newId();
    // The record names a setup that has not arrived on this device yet.
    const Json record{{"uuid", newId()}, {"type", "ARCHER"}, {"currentEquipConfigUUID", setup}};
    const Uuid kim = XLogicUser::createOrUpdate(record).user->uuid;
    db().uncacheAll();
    const auto user = fetch<XLogicUser>(kim);
    EXPECT_EQ(user->fetchCurrentEquipConfig(), nullptr);
    // The uuid has to be kept while the setup is missing, or the setup could not be found once it
    // arrives.
    EXPECT_EQ(user->currentEquipConfigUUID, id(setup));

    add("equipConfig", {{"uuid", setup}, {"ownerUUID", text(kim)}});
    // The same user object finds the setup now, so the earlier null was not remembered.
    EXPECT_TRUE(user->fetchCurrentEquipConfig());
    XLogicUser::createOrUpdate({{"uuid", text(kim)}, {"type", "ARCHER"}});
    EXPECT_EQ(rowOf(*user)["currentEquipConfigUUID"], setup) << "the record did not tell it";
}

TEST_F(Coach, KeepsTheSetupOfHerFirstPages) {
    // The chosen setup is the older one on purpose: if loading picked the newest, the test would
    // notice.
    const auto chosen = fetch<XLogicEquipConfig>(id(add("equipConfig", {{"updated_at", 1}})));
    const std::string newer = add("equipConfig", {{"updated_at", 2}});
    fetchCurrentUser()->setCurrentEquipConfig(*chosen);
    db().uncacheAll();
    EXPECT_EQ(fetchCurrentUser()->currentEquipConfigUUID, chosen->uuid);

    db().run("UPDATE user SET currentEquipConfigUUID=NULL");  // as earlier versions have left it
    db().uncacheAll();
    EXPECT_EQ(rowOf(*fetchCurrentUser())["currentEquipConfigUUID"], newer);
}

TEST_F(Users, ASetupThatAnAccountMaySendStaysChosen) {
    // The first is a setup that exists here, the second a uuid without any row. Loading has to
    // decide whether to wait for it or to fall back.
    const Uuid own = *fetchCurrentUser()->currentEquipConfigUUID, awaited = id(newId());
    // Must be on before the user is loaded, otherwise the check for a waiting change would pass
    // without meaning anything.
    changeLog().enableStoreToLog();
    struct Case {
        const char *role, *state;
        bool maySend;
    };
    // With an undecided or a master role the missing setup may still come and stays chosen. With
    // the void role nothing will deliver it, whatever the state, and the own setup takes over.
    for (const Case& c : {Case{cloudDeviceRole_TBD, cloudDeviceState_Synchronizing, true},
                          Case{cloudDeviceRole_Master, cloudDeviceState_Synchronizing, true},
                          Case{cloudDeviceRole_Master, cloudDeviceState_Authoring, true},
                          Case{cloudDeviceRole_VOID, cloudDeviceState_Synchronizing, false},
                          Case{cloudDeviceRole_VOID, cloudDeviceState_Disconnecting, false},
                          Case{cloudDeviceRole_VOID, cloudDeviceState_Disconnected, false}}) {
        setCloudDeviceRole(c.role);
        setCloudDeviceState(c.state);
        db().run("UPDATE user SET currentEquipConfigUUID=:awaited", {{"awaited", awaited}});
        db().uncacheAll();
        EXPECT_EQ(fetchCurrentUser()->currentEquipConfigUUID, c.maySend ? awaited : own) << c.state;
        // The fallback is a local repair. Logged as a change, it would be sent on and overwrite
        // the choice made on another device.
        EXPECT_EQ(changeLog().waitingAction("user", archer), "") << "it would replace the choice elsewhere";
    }
}

TEST_F(Users, AChangeOfSetupIsNotedInTheJournalOnce) {
    const auto user = fetchCurrentUser();
    const auto setup = fetch<XLogicEquipConfig>(id(add("equipConfig", {{"name", "Field"}})));
    const auto before = XLogicLogEntry::fetchChangeListForOwner(archer).size();
    // Makes the journal entry fail. The switch and its entry belong together, so the failure must
    // undo the switch too: the next call returns true, which it would not if the setup were
    // already current.
    refuse("INSERT ON logEntry");
    EXPECT_THROW(user->setCurrentEquipConfig(*setup), Error);
    db().run("DROP TRIGGER refusal");

    EXPECT_TRUE(user->setCurrentEquipConfig(*setup));
    EXPECT_FALSE(user->setCurrentEquipConfig(*setup));
    EXPECT_EQ(rowOf(*user)["currentEquipConfigUUID"], text(setup->uuid));
    EXPECT_EQ(XLogicLogEntry::fetchChangeListForOwner(archer).size(), before + 1);
    EXPECT_EQ(XLogicLogEntry::fetchMostRecentChangeForOwner(archer)->comment, "Switched equipment to Field");
}

TEST_F(Users, OnesOwnPortraitIsOnTheDeviceOrDeleted) {
    // The picture's uuid has no media row here. For somebody else it would be kept, as with Kim
    // below, but one's own picture missing on the device counts as deleted.
    const auto own = XLogicUser::createOrUpdate(
        {{"uuid", text(archer)}, {"type", "ARCHER"}, {"profileMediaUUID", newId()}});
    EXPECT_EQ(own.user->getProfileMediaUUID(), std::nullopt);
}

TEST_F(Users, OneOfTheServiceIsStoredAndThenUpdated) {
    const std::string uuid = newId(), picture = newId();
    const auto [coach, isNew] = XLogicUser::createOrUpdate({{"uuid", uuid},
                                                            {"type", "COACH"},
                                                            {"name", "Kim"},
                                                            {"phone", "1"},
                                                            {"dateOfBirth", 5},
                                                            {"profileMediaUUID", picture},
                                                            {"updatedAt", "1970-01-01T00:01:00.000Z"}});
    EXPECT_TRUE(isNew);
    EXPECT_EQ(coach->getProfileMediaUUID(), id(picture));

    // This record leaves out phone, birthday, picture and time. A missing phone clears the stored
    // one, while the birthday of 5 and the server time of 60 stay.
    const auto again = XLogicUser::createOrUpdate({{"uuid", uuid}, {"type", "COACH"}, {"name", "Kim Park"}});
    EXPECT_EQ(std::pair(again.user, again.isNew), std::pair(coach, false));
    const Json row = rowOf(*coach);
    EXPECT_EQ(std::tuple(row["name"], row["dateOfBirth"], row["serverUpdateSeconds"], row.contains("phone")),
              std::tuple("Kim Park", 5, 60, false));
    // What came from the service must not be queued to go back to it.
    EXPECT_THAT(entries(), IsEmpty());
    EXPECT_THROW(XLogicUser::fetchUser(coach->uuid, XEnumUserType::ARCHER), Error);

    // Refused are an unknown type, a missing type, a missing uuid, something that is no object,
    // and a type other than the stored one: a coach cannot become an archer.
    for (const Json& bad :
         {Json{{"uuid", uuid}, {"type", "JUDGE"}, {"name", "No"}}, Json{{"uuid", uuid}, {"name", "No"}},
          Json{{"type", "COACH"}}, Json("No"), Json{{"uuid", uuid}, {"type", "ARCHER"}, {"name", "No"}}})
        EXPECT_EQ(XLogicUser::createOrUpdate(bad).user, nullptr) << bad;
    EXPECT_EQ(coach->name, "Kim Park");
    // The current user and Kim, so no refused record left a row behind.
    EXPECT_EQ(count("user"), 2);
}

TEST_F(Users, EachOtherUserIsRelatedOnce) {
    const std::string zoe = addUser("Zoe"), abe = addUser("abe"), kim = addUser("Kim", "COACH");
    const auto withKim = relate(kim, me, "ARCHER_COACH"), withZoe = relate(me, zoe, "ARCHER_ARCHER"),
               withAbe = relate(abe, me, "ARCHER_ARCHER");
    // A second relation with Zoe, in the other direction. She must still be listed once, with the
    // relation found first.
    relate(zoe, me, "ARCHER_ARCHER");
    // Neither of these two can be used: one leads to a user without a row, the other has a type
    // the enum does not know.
    relate(me, newId(), "ARCHER_ARCHER");
    relate(me, addUser("Odd"), "RIVALS");

    const auto user = fetchCurrentUser();
    // The order is that of the rows, not of the names, since Zoe comes before abe. Sorting is left
    // to sortRelations.
    EXPECT_THAT(user->fetchArcherArcherRelations(), ElementsAre(withZoe, withAbe));
    EXPECT_THAT(user->fetchArcherCoachRelations(), ElementsAre(withKim));
    EXPECT_THAT(user->fetchRelatedArchers(),
                ElementsAre(fetch<XLogicUser>(id(zoe)), fetch<XLogicUser>(id(abe))));
    EXPECT_EQ(user->findRelatedUser(id(kim))->name, "Kim");
    for (const char* status : {"REQUESTED", "RECEIVER_DECLINED", "REQUESTER_DECLINED"})
        relate(me, addUser(status), "ARCHER_ARCHER", status);
    // The two established relations and the three added just now: this list includes every status,
    // while fetchRelatedArchers below keeps to the established ones.
    EXPECT_THAT(user->fetchArcherArcherRelations(), SizeIs(5));
    EXPECT_THAT(user->fetchRelatedArchers(), SizeIs(2)) << "nobody else has agreed";
    EXPECT_EQ(user->findRelatedUser(id(addUser("Stranger"))), nullptr);

    run.advance(0);
    EXPECT_THAT(systemLog(), ElementsAre(StartsWith("WARN Unable to read relation.type of "),
                                         "WARN Have a relation entry but fetching the relation failed."));
}

TEST_F(Users, GroupsWithoutMembersComeLast) {
    // The empty group is added first, so it can only come last through the count of its members.
    // The group of another owner is left out.
    const auto empty = add("userGroup"), juniors = add("userGroup");
    add("userGroup", {{"ownerUUID", newId()}});
    for (int member = 0; member < 2; ++member) add("userGroupMap", {{"userGroupUUID", juniors}});
    EXPECT_THAT(XLogicUser::fetchUserGroups(),
                ElementsAre(fetch<XLogicUserGroup>(id(juniors)), fetch<XLogicUserGroup>(id(empty))));
}

TEST_F(Users, ACoachsTournamentsCountOwnRoundsButNotThoseOfTeams) {
    const std::string pupil = addUser("Pupil"), plain = add("roundType"),
                      team = add("roundType",
                                 {{"roundCategoryUUID", text(databaseConstants::roundCategoryFitaTeam)}});
    // Builds one tournament with a single event for the archer and one round for each given type.
    // The start date serves as the sort key.
    const auto tournament = [&](int startDate, const std::string& of, const Lines& types,
                                const std::string& owner) {
        const auto uuid = add("tournament", {{"startDate", startDate}});
        const auto event = add("event", {{"tournamentUUID", uuid}, {"archerUUID", of}});
        for (const auto& type : types)
            add("round", {{"eventUUID", event}, {"roundTypeUUID", type}, {"ownerUUID", owner}});
        return uuid;
    };
    // Only the first two tournaments should be listed. The next ones have just a team round, a
    // round owned by the pupil, and an archer who is somebody else.
    const auto spring = tournament(1, pupil, {plain, plain, team}, me),
               autumn = tournament(2, pupil, {plain}, me);
    tournament(3, pupil, {team}, me);
    tournament(4, pupil, {plain}, pupil);
    tournament(5, newId(), {plain}, me);
    for (int entry = 0; entry < 3; ++entry) add("logEntry", {{"recordUUID", spring}});

    const auto rows = fetchCoachTournamentsForArcher(archer, id(pupil), "decreasing");
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows[0]["uuid"], autumn);
    // Spring has three rounds, of which the team round is not counted, and three journal entries.
    // Counting over a plain join of rounds and entries would give 6 for both.
    EXPECT_EQ(std::pair(rows[1]["roundCount"], rows[1]["logEntryCount"]), std::pair(Json(2), Json(3)));
    EXPECT_EQ(fetchCoachTournamentsForArcher(archer, id(pupil), "increasing").at(0), rows[1]);
}

}  // namespace
