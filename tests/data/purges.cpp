/*
 * Tests what deletes or resets local data: the purges of samples, unshot practice arrows and
 * everything local, and the preparation for a new account, a return to one or a disconnection. The
 * tests fill a seeded database with trees, which run from an event down to its shots, and with
 * single rows, then call the function and look at what is left in tables, files, settings and the
 * change log. Several call clearCloudStateFromDB before prepareReturnToAccount, the order in which
 * a device leaves an account and comes back.
 */
#include "data/purges.h"

#include "SeededDatabase.h"
#include "data/constants/databaseConstants.h"
#include "data/migrations/layout.h"
#include "data/settings/keys.h"
#include "data/sql/Transaction.h"
#include "data/sync/serverTime.h"
#include "data/sync/utilsCloudState.h"

using testing::Each;
using testing::ElementsAre;
using testing::StartsWith;
using testing::ThrowsMessage;

namespace {

struct Purges : SeededDatabase {
    using SeededDatabase::SeededDatabase;
    // The owner of built-in rows, as text for use in the values of a row.
    const std::string system{databaseConstants::systemOwnerUUID.text()};
};

TEST_F(Purges, SamplesAreDeletedWithEverythingBeneathThem) {
    const Tree own = addTree(), sample = addTree({{"isSample", 1}});
    // An analysis has the uuid of its shot and a sample mark of its own, which has to be set
    // separately.
    db().run("UPDATE analysis SET isSample=1 WHERE uuid=:shot", {{"shot", sample.shot}});
    // This entry differs from the next one only in its fixed uuid, and that alone makes the purge
    // take it.
    add("logEntry", {{"uuid", "542D3D15-6D16-CDB4-AD75-C27E0426A551"}});
    const auto entry = add("logEntry");

    purgeSampleData();
    EXPECT_THAT(countsOfTrees(), ElementsAre(1, 1, 1, 1, 1, 2, 1));
    EXPECT_TRUE(has("shot", own.shot));
    EXPECT_THAT(db().all<std::string>("SELECT uuid FROM logEntry"), ElementsAre(entry));
}

TEST_F(Purges, ScoresAreWorkHoweverOldTheyAre) {
    EXPECT_FALSE(holdsWork());
    // The event is dated to the very moment the user was created, so a check that looks only for
    // later changes would miss it.
    add("event", {{"updated_at", *db().first<int>("SELECT created_at FROM user")}});
    EXPECT_TRUE(holdsWork());
}

TEST_F(Purges, OnlyUnshotArrowsOfCompletePracticeEndsAreDeleted) {
    // The first argument holds values for the event, the second for the round. The generic round
    // type is what makes this a practice.
    const Tree practice =
        addTree(Json::object(), {{"roundTypeUUID", databaseConstants::genericRoundTypeUUID.text()}});
    const auto unshot = add("shot", {{"endUUID", practice.end}});
    // Here the end is not complete, and in the next line the round is no practice. Each of the two
    // shots fails just one condition and must stay.
    add("shot", {{"endUUID", add("end", {{"setUUID", practice.endSet}, {"isComplete", 0}})}});
    add("shot", {{"endUUID", addTree().end}});

    purgeUnshotPracticeShots();
    EXPECT_FALSE(has("shot", unshot));
    // Five shots were made: one in each of the two trees and three added. Only one of them goes.
    EXPECT_EQ(count("shot"), 4);
}

TEST_F(Purges, LocalDataIsDeletedButNotTheAccountOfTheDevice) {
    addTree();
    add("user");
    const auto own = add("location"), builtIn = add("location", {{"ownerUUID", system}});
    const auto notification = add("notification");
    // Gives both users a time from the service, so that the purge has something to clear in the
    // one that stays.
    db().run("UPDATE user SET serverUpdateSeconds=5");
    keys::lastEndsInSet.set(3);
    utilsCloudState::setCloudUsername("robin");
    changeLog().enableStoreToLog();
    changeLog().saveTableRecord("location", id(own), true);
    const File pictures{"pictures", Folder::Documents};
    utilsFile::createFolder(pictures);
    ASSERT_TRUE(utilsFile::overwriteFile({"pictures/image.jpg", Folder::Documents}, "picture"));

    purgeLocalData();
    EXPECT_THAT(countsOfTrees(), Each(0));
    EXPECT_THAT(db().all<std::string>("SELECT uuid FROM user WHERE serverUpdateSeconds IS NULL"),
                ElementsAre(me));
    EXPECT_EQ(count("user"), 1);
    EXPECT_FALSE(has("location", own));
    EXPECT_TRUE(has("location", builtIn));
    EXPECT_TRUE(has("notification", notification));
    // The setting falls from 3 back to its default, while the database version and the user name
    // of the cloud outlast the reset of the settings.
    EXPECT_EQ(keys::lastEndsInSet.get(), 10);
    EXPECT_EQ(keys::getDatabaseVersion(), currentVersion());
    EXPECT_EQ(utilsCloudState::getCloudUsername(), "robin");
    EXPECT_EQ(changeLog().getPendingRecordCount(), 0);
    // The folder itself stays, only its contents go.
    EXPECT_TRUE(utilsFile::folderExists(pictures));
    EXPECT_THAT(utilsFile::list(pictures), ElementsAre());
}

TEST_F(Purges, OneThatFailsDeletesNothing) {
    addTree();
    const File picture{"pictures/image.jpg", Folder::Documents};
    utilsFile::createFolder({"pictures", Folder::Documents});
    utilsFile::overwriteFile(picture, "picture");
    {
        // This transaction is never committed, so the rows come back at the end of the block. The
        // picture must still be there as well, which means that files may go only once the
        // deletion of the rows is final.
        const Transaction givenUp;
        purgeLocalData();
    }
    // Makes updates of user fail. The purge then has to undo the deletions it has already done,
    // and the picture must survive this failure too.
    refuse("UPDATE ON user");
    EXPECT_THAT(purgeLocalData, ThrowsMessage<Error>(StartsWith("Could not Purge the Data")));
    EXPECT_THAT(countsOfTrees(), Each(1));
    EXPECT_TRUE(utilsFile::fileExists(picture));
}

TEST_F(Purges, OrphansAndMatchesAreDeletedBeforeTheFirstSynchronisation) {
    const Tree whole = addTree({{"tournamentUUID", add("tournament")}}, {{"matchUUID", add("match")}});
    // Only the event goes, so its round and all beneath become orphans. The next line cuts another
    // tree at the set, and the one after gives a round a type that does not exist.
    db().run("DELETE FROM event WHERE uuid=:uuid", {{"uuid", addTree().event}});
    db().run("DELETE FROM endSet WHERE uuid=:uuid", {{"uuid", addTree().endSet}});
    addTree(Json::object(), {{"roundTypeUUID", newId()}});
    add("mark");
    const auto mark = add("mark", {{"sightingUUID", add("sighting")}});

    prepareNewAccount();
    // Of four trees one lost its event, so 3 events stay. The round of that event and the one of
    // unknown type go, which leaves 2. Below the rounds only the whole tree is left.
    EXPECT_THAT(countsOfTrees(), ElementsAre(3, 2, 1, 1, 1, 1, 1));
    EXPECT_TRUE(has("shot", whole.shot));
    EXPECT_THAT(db().all<std::string>("SELECT uuid FROM mark"), ElementsAre(mark));
    // The event and the round outlive their tournament and match, but must not go on pointing to
    // them.
    EXPECT_FALSE(row("event", whole.event).contains("tournamentUUID"));
    EXPECT_FALSE(row("round", whole.round).contains("matchUUID"));
    EXPECT_EQ(count("match") + count("tournament"), 0);
}

TEST_F(Purges, AnArcherWhoReturnsToTheAccountKeepsTheirMatches) {
    const auto tournament = add("tournament"), match = add("match");
    const Tree tree = addTree({{"tournamentUUID", tournament}}, {{"matchUUID", match}});
    clearCloudStateFromDB();
    // Unlike prepareNewAccount, this keeps matches and tournaments, since the account already
    // knows them.
    prepareReturnToAccount();
    EXPECT_EQ(row("event", tree.event)["tournamentUUID"], tournament);
    EXPECT_EQ(row("round", tree.round)["matchUUID"], match);
}

TEST_F(Purges, WhoIsInvitedToAMatchIsStillToldAfterTheNextLogIn) {
    const auto match = add("match");
    add("matchToArcherMap", {{"matchUUID", match}});
    add("matchToArcherMap", {{"matchUUID", newId()}});  // it was deleted since
    clearCloudStateFromDB();
    changeLog().enableStoreToLog();
    prepareReturnToAccount();
    // Only the invitation whose match still exists is put into the log again.
    EXPECT_EQ(changeLog().getPendingRecordCount(), 1);

    prepareNewAccount();
    // None of the three counts can be negative, so a sum of 0 means that each is 0.
    EXPECT_EQ(count("match") + count("matchToArcherMap") + changeLog().getPendingRecordCount(), 0);
}

// New records are sent by the first synchronisation itself.
TEST_F(Purges, OnlyChangesOfWhatTheAccountHasWaitWhenADeviceReturns) {
    // The service knows the first bow, the second was never sent, and the third has no row at all.
    const auto known = add("bow", {{"serverUpdateSeconds", 5}}), made = add("bow"), gone = newId();
    changeLog().enableStoreToLog();
    for (const auto& bow : {known, made, gone}) changeLog().saveTableRecord("bow", id(bow), false);
    changeLog().deleteTableRecord("location", id(newId()));
    const Tree tree = addTree();
    const auto shot = [&](Json values) {
        values["endUUID"] = tree.end;
        return add("shot", std::move(values));
    };
    // Four cases that differ in score and in serverUpdateSeconds: neither, both with the old value
    // 1, the old value alone, and a later value.
    const auto empty = shot(Json::object()), ofOldVersion = shot({{"serverUpdateSeconds", 1}, {"score", 9}}),
               emptyOfOldVersion = shot({{"serverUpdateSeconds", 1}}),
               sent = shot({{"serverUpdateSeconds", 7}});
    changeLog().saveTableRecord("shot", id(emptyOfOldVersion), false);

    prepareReturnToAccount();
    // Of the three bow entries only that of the known one stays, and the entry of the empty shot
    // goes as well. The deletion stays, because the account may still have that location.
    EXPECT_THAT(entries(), ElementsAre("update bow PENDING", "delete location PENDING"));
    EXPECT_EQ(changeLog().waitingAction("bow", id(known)), "update");
    EXPECT_EQ(changeLog().getPendingRecordCount(), 2);
    EXPECT_EQ(row("bow", known)["serverUpdateSeconds"], 5);
    for (const auto& place : {empty, emptyOfOldVersion})
        EXPECT_EQ(row("shot", place)["serverUpdateSeconds"], 1) << "any version of the account is newer";
    // A shot with a score and the old value 1 loses that value and so counts as new. This way its
    // score gets sent, whereas the empty ones keep or get a 1 and give way to the account.
    EXPECT_FALSE(row("shot", ofOldVersion).contains("serverUpdateSeconds"));
    EXPECT_EQ(row("shot", sent)["serverUpdateSeconds"], 7);
}

// A computer that was changed before has left its name in the events.
TEST_F(Purges, ANewAccountGetsEverythingFromThisDeviceAlone) {
    const auto event = add("event", {{"serverUpdateSeconds", 5}, {"lockedToDeviceUUID", "old computer-QEL"}});
    const auto ofFriend = add("event", {{"ownerUUID", newId()}, {"lockedToDeviceUUID", "tablet-QEL"}});
    changeLog().enableStoreToLog();
    changeLog().saveTableRecord("event", id(event), false);
    changeLog().deleteTableRecord("event", id(newId()));

    prepareNewAccount();
    // Nothing waits, not even the deletion: a new account has no record that could be deleted.
    EXPECT_THAT(entries(), ElementsAre());
    // Without a time from the service the event counts as new there and is sent whole.
    EXPECT_FALSE(row("event", event).contains("serverUpdateSeconds"));
    // The lock of the own event passes to this device, or the old computer would still hold it.
    // The event of a friend keeps its lock.
    EXPECT_EQ(row("event", event)["lockedToDeviceUUID"], utilsCloudState::getCloudDeviceUUID());
    EXPECT_EQ(row("event", ofFriend)["lockedToDeviceUUID"], "tablet-QEL");
}

TEST_F(Purges, ShotsOfUnknownArchersCannotBeSentFromANewDevice) {
    const auto stranger = newId();
    // Has no score, so it is not counted although its setup is missing. The next shot has a setup,
    // and the third belongs to the user.
    add("shot", {{"archerUUID", stranger}});
    add("shot", {{"archerUUID", stranger}, {"score", 0}, {"equipConfigUUID", newId()}});
    add("shot", {{"archerUUID", me}, {"score", 0}});  // a coach's own
    EXPECT_TRUE(isDatabaseOkToMigrateToCloud().isOk);
    // Now all conditions meet: an unknown archer, no setup, and a score. A score of 0 counts as
    // shot.
    add("shot", {{"archerUUID", stranger}, {"score", 0}});
    const auto [isOk, issues] = isDatabaseOkToMigrateToCloud();
    EXPECT_FALSE(isOk);
    EXPECT_THAT(issues, ElementsAre("There are 1 shots that do not have an equipConfigUUID field value."));

    // The offending shot is still there, but a device that has been in the authoring state before
    // passes the check even when it is disconnected again.
    utilsCloudState::setCloudDeviceState(utilsCloudState::cloudDeviceState_Authoring);
    utilsCloudState::setCloudDeviceState(utilsCloudState::cloudDeviceState_Disconnected);
    EXPECT_TRUE(isDatabaseOkToMigrateToCloud().isOk);
}

TEST_F(Purges, ShotsWithoutASetupGetThatOfTheirArcherOnJoining) {
    const auto setup = newId(), other = newId();
    db().run("UPDATE user SET currentEquipConfigUUID=:setup", {{"setup", id(setup)}});
    const auto shoot = [&](Json values) {
        values.update({{"endUUID", addTree().end}, {"archerUUID", me}});
        return add("shot", std::move(values));
    };
    // Only the first shot has a score and no setup, so it alone may change.
    const auto without = shoot({{"score", 9}}), with = shoot({{"score", 9}, {"equipConfigUUID", other}}),
               unshot = shoot(Json::object());
    const Json date = row("shot", without)["updated_at"];
    prepareNewAccount();
    EXPECT_EQ(row("shot", without)["equipConfigUUID"], setup);
    // Filling in the setup is no change by the archer and must leave the date alone.
    EXPECT_EQ(row("shot", without)["updated_at"], date);
    EXPECT_EQ(row("shot", with)["equipConfigUUID"], other);
    EXPECT_FALSE(row("shot", unshot).contains("equipConfigUUID"));
}

TEST_F(Purges, DisconnectingLeavesOwnAndBuiltInRows) {
    const auto friendUUID = newId();
    // The friend owns their own user row, so it goes with the rest of their data.
    add("user", {{"uuid", friendUUID}, {"ownerUUID", friendUUID}});
    add("event", {{"ownerUUID", friendUUID}});
    const auto own = add("event", {{"serverUpdateSeconds", 5}});
    const auto builtIn = add("location", {{"ownerUUID", system}});
    const auto report = add("report", {{"serverCounts", "{}"}});
    // These tables are emptied whoever owns the rows.
    const Lines emptied{"relation", "message", "notification"};
    for (const auto& table : emptied) add(table);

    clearCloudStateFromDB();
    EXPECT_THAT(db().all<std::string>("SELECT uuid FROM user"), ElementsAre(me));
    EXPECT_THAT(db().all<std::string>("SELECT uuid FROM event"), ElementsAre(own));
    EXPECT_EQ(row("event", own)["serverUpdateSeconds"], 5) << "else it would replace newer versions";
    EXPECT_TRUE(has("location", builtIn));
    // The report stays with its options and loses just the counts from the service.
    EXPECT_TRUE(row("report", report).contains("options"));
    EXPECT_FALSE(row("report", report).contains("serverCounts"));
    for (const auto& table : emptied) EXPECT_EQ(count(table), 0) << table;
}

TEST_F(Purges, WhatACoachHasScoredForTheArcherStaysWhole) {
    const auto coach = newId();
    // Adds a row that belongs to the coach, so that ownership alone would have each of them
    // deleted.
    const auto adds = [&](std::string_view table, Json values = Json::object()) {
        values["ownerUUID"] = coach;
        return add(table, std::move(values));
    };
    // Builds an event with a row in each table listed below, and two media: one belongs to the
    // end, the other to a log entry of the event.
    const auto addEvent = [&](const std::string& archer) {
        const auto event = adds("event", {{"archerUUID", archer}, {"locationUUID", adds("location")}});
        const auto type = adds("roundType");
        adds("roundSet", {{"roundTypeUUID", type}});
        const auto round = adds("round", {{"eventUUID", event}, {"roundTypeUUID", type}});
        const auto end = adds("end", {{"setUUID", adds("endSet", {{"roundUUID", round}})}});
        adds("shotMetric", {{"shotUUID", adds("shot", {{"endUUID", end}, {"score", 9}})}});
        adds("media", {{"owningRecordUUID", end}});
        adds("media", {{"owningRecordUUID", adds("logEntry", {{"recordUUID", event}})}});
    };
    addEvent(me);
    addEvent(newId());

    const Lines tables{"event",     "round",    "endSet",   "end",      "shot", "shotMetric",
                       "roundType", "roundSet", "location", "logEntry", "media"};
    const auto countAll = [&] {
        std::vector<int> counts;
        for (const auto& table : tables)
            counts.push_back(*db().first<int>(
                "SELECT count(*) FROM " + quotedName(table) + " WHERE ownerUUID=:coach", {{"coach", coach}}));
        return counts;
    };
    ASSERT_THAT(countAll(), ElementsAre(2, 2, 2, 2, 2, 2, 2, 2, 2, 2, 4));
    clearCloudStateFromDB();
    // Half of each count stays: what hangs on the event shot by the user, including its location
    // and round type, though the coach owns it all. The event of the unknown archer goes with its
    // parts.
    EXPECT_THAT(countAll(), ElementsAre(1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 2));
}

// The list of recent rounds is sorted by these dates.
TEST_F(Purges, ChangesForTheServiceDoNotChangeTheDateOfARound) {
    const auto round = addTree(Json::object(), {{"matchUUID", add("match")}}).round;
    // The same function comes first and last, because after the upload it has a time from the
    // service to clear.
    const std::function<void()> steps[] = {prepareNewAccount, [&] { markAsUploaded("round", id(round), 5); },
                                           prepareNewAccount};
    for (const auto& step : steps) {
        const Json before = row("round", round);
        // Moves the clock on, so that a date set during the step would differ from the one before.
        run.advance(5000);
        step();
        // Shows that the step did write to the row. Otherwise an unchanged date would prove
        // nothing.
        EXPECT_NE(row("round", round), before);
        EXPECT_EQ(row("round", round)["updated_at"], before["updated_at"]) << &step - steps;
    }
}

struct CoachPurges : Purges, testing::WithParamInterface<bool> {
    // Starts the base fixture as the coach edition, once with and once without debug.
    CoachPurges() : Purges({.edition = Edition::Coach, .debug = GetParam()}) {}
};
INSTANTIATE_TEST_SUITE_P(Debug, CoachPurges, testing::Bool());

TEST_P(CoachPurges, DisconnectingTakesTheArchersOnlyInADebugRun) {
    addTree();
    const auto archer = add("user");
    clearCloudStateFromDB();
    // In a debug run the trees and the added archer go. Otherwise both stay, and the user stays in
    // either case.
    EXPECT_THAT(countsOfTrees(), Each(GetParam() ? 0 : 1));
    EXPECT_EQ(has("user", archer), !GetParam());
    EXPECT_TRUE(has("user", me));
}

}  // namespace
