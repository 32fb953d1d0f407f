/*
 * Takes matches between friends from creation to deletion and checks the rows and the PENDING
 * entries they leave. On the way out, a tournament is created and published before a match and its
 * participants are added. On the way in, tests hand over whole records, or add rows that refer to
 * things absent here, and expect the unknown parts to be left out.
 */
#include "data/settings/keys.h"
#include "model/ModelTest.h"
#include "model/matches/XLogicMatch.h"
#include "model/matches/XLogicNotification.h"
#include "model/matches/XLogicTeam.h"
#include "model/matches/XLogicTournament.h"
#include "model/people/XLogicLocation.h"
#include "model/people/XLogicUser.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/events/XLogicEvent.h"

using testing::ElementsAre, testing::IsEmpty, testing::SizeIs;

namespace {

struct MatchesOfFriends : ModelTest {
    using ModelTest::ModelTest;

    Json tournamentRecord() const {
        return {{"uuid", newId()},
                {"ownerUUID", newId()},
                {"name", "Sunday league"},
                {"startDate", 1000},
                {"endDate", 2000},
                {"maxArchers", 0},
                {"isPublished", true},
                {"participationPolicy", "INVITE"},
                {"tournamentType", "VIRTUAL"},
                {"isRegistrationOpen", false}};
    }
    // options is a string holding JSON, not a nested object, the same form in which the stored
    // column is read back and parsed.
    Json matchRecord(const Uuid& roundType) const {
        return {{"uuid", newId()},
                {"ownerUUID", newId()},
                {"tournamentUUID", newId()},
                {"name", "Vegas"},
                {"startDate", 1000},
                {"endDate", 1000},
                {"maxArchers", 0},
                {"isPublished", true},
                {"isShootingEnabled", true},
                {"roundTypeUUID", text(roundType)},
                {"options", R"({"categoryType":"TARGET","endSetOptions":{}})"}};
    }
    const Ptr<XLogicRoundType> vegas = XLogicRoundType::findRoundTypeGivenName("Vegas 300");
};

struct CoachsTournament : MatchesOfFriends {
    CoachsTournament() : MatchesOfFriends({.edition = Edition::Coach}) {}
};

TEST_F(MatchesOfFriends, AMatchOfFriendsReachesTheServiceWithAllWhoTakePart) {
    // Noted before anything is created: a tournament at the virtual place must not replace the
    // last place used.
    const Uuid lastPlace = keys::getLastLocationUUID(), kim = id(newId());
    const auto tournament = XLogicTournament::createTournament(
        {.locationUUID = databaseConstants::locationVirtualUUID, .namePrefix = "Friends"});
    tournament->publish();
    RoundOptions options{.scoringStyleUUID = databaseConstants::scoreStyleZeroToTenXUUID, .useTimer = true};
    options.endSetOptions[vegas->roundSets.front()->uuid] = {.faceUUID = databaseConstants::faceFita40_UUID,
                                                             .secondsPerEnd = 90,
                                                             .shotsPerEnd = 3,
                                                             .endsInSet = 5};
    const auto match = XLogicMatch::createMatch(*tournament, *vegas, options, XEnumCategoryType::TARGET);
    match->announceParticipants({kim});

    EXPECT_EQ(tournament->name, "Friends #1");
    EXPECT_EQ(match->name, "Match #1");
    EXPECT_EQ(keys::getLastLocationUUID(), lastPlace);
    // Creating and then publishing leaves one entry for the tournament. Only kim is named, yet two
    // participants are stored: one JOINED and, after it, one INVITED.
    EXPECT_THAT(entries(), ElementsAre("update tournament PENDING", "insert match PENDING",
                                       "insert matchToArcherMap PENDING", "insert matchToArcherMap PENDING"));
    EXPECT_THAT(db().all<std::string>("SELECT status FROM matchToArcherMap ORDER BY rowid"),
                ElementsAre("JOINED", "INVITED"));

    // Emptying the cache makes the following fetches build their objects from the rows, so a value
    // held only in memory would show up as missing.
    db().uncacheAll();
    const auto storedOptions = [&] {
        return RoundOptions::fromJson(
            Json::parse(row("match", text(match->uuid))["options"].get<std::string>()));
    };
    const auto stored = XLogicTournament::fetchTournamentIfExists(tournament->uuid)->matches();
    ASSERT_THAT(stored, SizeIs(1));
    // createMatch() got the category as a separate argument and stores it inside the options, so
    // the expected copy needs it too.
    options.categoryType = XEnumCategoryType::TARGET;
    EXPECT_EQ(storedOptions(), options);
    EXPECT_EQ(stored.front()->roundType()->name, "Vegas 300");

    stored.front()->save();  // saving must not change the options
    EXPECT_EQ(storedOptions(), options);

    // The entries for inserting the match and its two participants give way to a single delete of
    // the match.
    stored.front()->erase();
    EXPECT_THAT(entries(), ElementsAre("update tournament PENDING", "delete match PENDING"))
        << "its invitations are not looked for in vain";
}

TEST_F(MatchesOfFriends, OnlyAPublishedOneIsOpenedForShooting) {
    const auto tournament = XLogicTournament::createTournament({});
    tournament->publish();
    const auto match = XLogicMatch::createMatch(*tournament, *vegas, {}, XEnumCategoryType::TARGET);
    // Neither flag is saved here. enableShooting() goes by isPublished in memory and writes the
    // row itself.
    match->isPublished = match->isShootingEnabled = false;
    EXPECT_THROW(match->enableShooting(), Error);
    match->isPublished = true;
    EXPECT_TRUE(match->enableShooting());
    EXPECT_EQ(rowOf(*match)["isShootingEnabled"], 1);
}

TEST_F(MatchesOfFriends, WhatTheServiceKnowsAndThisDeviceDoesNotIsLeftOut) {
    Json tournament = tournamentRecord(), unknownRound = matchRecord(id(newId())),
         joined = matchRecord(vegas->uuid);
    joined["archerAssociation"] = {{"status", "JOINED"}};
    joined["participationCounts"] = {{"invitedCount", 3}, {"joinedCount", 2}};
    tournament["location"] = {
        {"uuid", newId()}, {"ownerUUID", newId()}, {"name", "The barn"}, {"isDeleted", false}};
    // Two of the three elements must be dropped: one has a random uuid as its round type, and one
    // is a string instead of an object. The two lines in systemLog() match these two drops, and
    // the rest of the tournament survives.
    tournament["matches"] = {unknownRound, joined, "no record"};
    const auto shown = XLogicTournament::populateFauxTournament(tournament);
    ASSERT_TRUE(shown);
    EXPECT_EQ(shown->location()->name, "The barn");
    ASSERT_THAT(shown->matches(), SizeIs(1));
    EXPECT_EQ(shown->matches().front()->archerAssociation, XEnumArcherMatchStatus::JOINED);
    EXPECT_EQ(shown->matches().front()->participationCounts->invited, 3);
    EXPECT_THAT(systemLog(), SizeIs(2));

    // A bad match costs only itself, but an unknown tournament type, or a record that is no
    // object, costs the whole tournament.
    tournament["tournamentType"] = "OLYMPIC";
    EXPECT_FALSE(XLogicTournament::populateFauxTournament(tournament));
    EXPECT_FALSE(XLogicTournament::populateFauxTournament("noise"));
    // The zero also covers the tournament that was shown: populateFauxTournament() stores nothing.
    EXPECT_EQ(count("tournament") + count("match"), 0);
}

TEST_F(CoachsTournament, ItsEventsCarryItsNameAndGoWithIt) {
    const auto tournament =
        XLogicTournament::createTournament({.type = XEnumTournamentType::COACH_EVENT, .namePrefix = "Cup"});
    const auto event = add("event", {{"tournamentUUID", text(tournament->uuid)},
                                     {"lockedToDeviceUUID", "another"},
                                     {"categoryType", "TARGET"},
                                     {"eventType", "COMPETITION"}});
    const auto other = add("event");
    // Fetching before the rename matters: this live object must learn the new name, or its later
    // save would write the old one back over the row.
    const auto scored = XLogicEvent::fetchEvent(id(event));
    // The outer blanks are cut, and the event follows even though its lockedToDeviceUUID names
    // another device.
    tournament->setName("  County cup ");
    EXPECT_EQ(row("event", event)["name"], "County cup");
    EXPECT_THAT(entries(), ElementsAre("update tournament PENDING", "update event PENDING"));
    scored->save();  // the next arrow is taken, and keeps the name
    EXPECT_EQ(row("event", event)["name"], "County cup");
    // other has no tournamentUUID, so its survival shows that the cascade follows that link and
    // does not clear the table.
    tournament->deleteCascadeAll();
    EXPECT_FALSE(has("event", event));
    EXPECT_TRUE(has("event", other));
    EXPECT_EQ(count("tournament"), 0);
}

TEST_F(MatchesOfFriends, InvitationsShowWhileTheirMatchIsThere) {
    const auto invite = [&](const std::string& match, int date) {
        return id(add("notification", {{"toUUID", me},
                                       {"recordUUID", match},
                                       {"notificationType", "MATCH_INVITE"},
                                       {"date", date},
                                       {"isRead", 0}}));
    };
    const auto match = add("match", {{"name", "Vegas"}});
    const Uuid older = invite(match, 1), newer = invite(match, 2);
    // This one refers to a match that has no row, so the list below leaves it out.
    invite(newId(), 3);
    const auto shown = XLogicNotification::fetchNotifications(archer);
    ASSERT_THAT(shown, SizeIs(2));
    EXPECT_EQ(shown.front()->uuid, newer);
    EXPECT_EQ(shown.back()->uuid, older);
    EXPECT_THAT(shown.front()->getDisplayString(), testing::StartsWith("Match invitation: Vegas"));
    // In SQL a comparison with NULL is neither true nor false, so a notification without a record
    // is a case of its own. It must stay out of the count and still be removed by deleteStale().
    db().run("UPDATE notification SET recordUUID=NULL WHERE date=3");
    EXPECT_EQ(XLogicNotification::unreadNotificationCount(archer), 2) << "the list shows no more";
    XLogicNotification::deleteStale(archer);
    EXPECT_EQ(count("notification"), 2);
    EXPECT_THAT(entries(), ElementsAre("delete notification PENDING"));
}

TEST_F(MatchesOfFriends, ATeamIsWhoIsOnThisDevice) {
    const auto team = add("team", {{"teamType", "ARCHER_3"}, {"name", "Robins"}});
    const auto zoe = add("user", {{"name", "Zoe"}, {"type", "ARCHER"}}),
               abe = add("user", {{"name", "Abe"}, {"type", "ARCHER"}});
    // The middle membership names an archer without a user row, and archers() passes over it. Zoe
    // before Abe shows that the order is that of the memberships, not of the names.
    for (const auto& member : {zoe, newId(), abe})
        add("teamMap", {{"teamUUID", team}, {"archerUUID", member}});
    const auto archers = XLogicTeam::fetchTeam(id(team))->archers();
    ASSERT_THAT(archers, SizeIs(2));
    EXPECT_EQ(archers.front()->name, "Zoe");
}

}  // namespace
