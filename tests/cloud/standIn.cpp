#include <gmock/gmock.h>

#include "base/json.h"
#include "standIn/Phone.h"

using standIn::rowId;
using testing::ElementsAre, testing::IsEmpty, testing::SizeIs;

namespace {

constexpr char arne[] = "A0000000-0000-4000-8000-000000000001",
               bea[] = "B0000000-0000-4000-8000-000000000001";

struct StandIn : testing::Test {
    // The service and the time stand before the phones because members are initialised in this
    // order, and of() hands both to each phone.
    standIn::Service service;
    std::int64_t now = 1'700'000'000'000;
    standIn::Phone phone = of(arne, "phone"), tablet = of(arne, "tablet");

    standIn::Phone of(const char* user, const char* id) {
        // The clock captures the fixture itself, so a phone must not outlive it.
        return {service, [this] { return now += 10; }, id, user};
    }
};

}  // namespace

TEST_F(StandIn, AnAccountIsActivatedByItsCodeAndOpenedByItsPassword) {
    phone.join("arne");
    // The device that joined is MASTER and AUTHORING at once. One that the account has not seen
    // gets a reply without obj.
    EXPECT_EQ(phone.get("fetchDevice/phone")["obj"], Json({{"role", "MASTER"}, {"state", "AUTHORING"}}));
    EXPECT_FALSE(phone.get("fetchDevice/tablet").contains("obj"));

    const std::string type = "application/x-www-form-urlencoded";
    EXPECT_EQ(tablet.send("public/accountLogin", "username=arne&password=guess&deviceID=tablet", type).status,
              401);
    // The failed log-in has left nothing behind that would open a secure path.
    EXPECT_EQ(tablet.send("secure/countRecordsToPull", "", "").status, 401);
    const Json reply = tablet.logIn("arne");
    // A device that logs in to an existing account starts as TBD and SYNCHRONIZING, unlike the
    // phone that joined.
    EXPECT_EQ(reply["device"], Json({{"role", "TBD"}, {"state", "SYNCHRONIZING"}}));
    EXPECT_EQ(reply["user"]["name"], "arne");
    EXPECT_EQ(reply["user"]["email"], "arne@example.org");
}

// Goes by hand through the exchange of a table: the tablet names its rows, asks for the
// difference, learns what to delete, uploads what is wanted, and then pulls the shots that it
// lacks.
TEST_F(StandIn, ADeviceThatJoinsIsBroughtIntoStep) {
    phone.join("arne");
    phone.push("event", {{"uuid", rowId(1)}});
    phone.push("event", {{"uuid", rowId(2)}});
    for (int shot = 100; shot < 350; ++shot) phone.push("shot", {{"uuid", rowId(shot)}});
    // The service keeps in mind that event 2 is gone, which decides the fate of round 12 below.
    phone.get("masterDeleteRowFromServer/event/" + rowId(2));

    tablet.logIn("arne");
    tablet.get("startDeviceSync");
    const auto expectDifference = [&](int toPull, int toPush, int toDelete) {
        const Json difference = tablet.get("masterSyncDifference/round");
        EXPECT_EQ(difference["recordsToPull"], toPull);
        EXPECT_EQ(difference["recordsToPush"], toPush);
        EXPECT_EQ(difference["recordsToDelete"], toDelete);
    };
    // Only identifiers and parents are named here. The rows themselves go up later, and only those
    // that the service asks for.
    tablet.post("masterSyncPushTableState/round/1700000000",
                {{{"recordUUID", rowId(10)}, {"parentUUID", rowId(1)}},
                 {{"recordUUID", rowId(11)}, {"parentUUID", rowId(1)}},
                 {{"recordUUID", rowId(12)}, {"parentUUID", rowId(2)}}});
    // Rounds 10 and 11 lie under event 1, which still exists, so the service wants both. Round 12
    // lies under the deleted event 2 and has to go. The service has no round of its own to offer.
    expectDifference(0, 2, 1);

    // The body lists the rows that the device has just deleted, and the reply those still to
    // delete. The empty list is answered with row 12, and naming row 12 is answered with nothing.
    const Json deletes =
        tablet.post("masterSyncDeletesRequestedByServer/round", Json::array())["deleteUUIDs"];
    EXPECT_EQ(deletes, Json({{{"recordUUID", rowId(12)}}}));
    EXPECT_THAT(
        tablet.post("masterSyncDeletesRequestedByServer/round", Json::array({rowId(12)}))["deleteUUIDs"],
        IsEmpty());

    // With nothing to send yet, the request only serves to learn which rows are wanted: 10 and 11.
    const Json none{{"arrayToSend", Json::array()}, {"uuidsNotFound", Json::array()}};
    EXPECT_THAT(tablet.post("masterSyncPushRecordsToServer/round", none)["nextUUIDs"], SizeIs(2));
    // One wanted row is sent and the other one is reported as missing on the device. Both count as
    // settled, so neither is asked for again.
    const Json rows{{"arrayToSend", {{{"uuid", rowId(10)}, {"ownerUUID", arne}}}},
                    {"uuidsNotFound", {{{"uuid", rowId(11)}}}}};
    for (int time : {1, 2}) {  // the network may send it twice
        // The second pass must be answered like the first: row 10 is confirmed again and nothing
        // more is wanted.
        const Json reply = tablet.post("masterSyncPushRecordsToServer/round", rows);
        EXPECT_THAT(reply["nextUUIDs"], IsEmpty()) << time;
        EXPECT_EQ(reply["updateValues"][0]["uuid"], rowId(10));
    }
    // Row 12 is deleted, 10 is uploaded, and 11 no longer counts as something to push.
    expectDifference(0, 0, 0);

    std::set<std::string> pulled;
    // Each request carries the receipts for the batch before it, and the first one carries none.
    // The loop is left only when the service answers with an empty list, which means that it
    // regards everything as received.
    for (Json written = Json::array();;) {
        const Json records = tablet.post("masterSyncPullRecords/shot", written)["objList"];
        if (records.empty()) break;
        written.clear();
        for (const Json& record : records) {
            pulled.insert(record["uuid"].get<std::string>());
            const auto seconds = service.tables["shot"][record["uuid"]].seconds();
            written.push_back({{"uuid", record["uuid"]}, {"serverUpdateSeconds", seconds}});
        }
    }
    // Shots 100 to 349 are 250 rows. The set counts a row once even if it were offered twice.
    EXPECT_THAT(pulled, SizeIs(250));
}

TEST_F(StandIn, ADeviceThatComesBackIsAskedForAllThatItHas) {
    phone.join("arne");
    tablet.logIn("arne");
    tablet.startSync();
    phone.push("shot", {{"uuid", rowId(1)}});
    tablet.push("shot", {{"uuid", rowId(2)}});
    // The disconnect makes the service start afresh with this phone, though it is the same device
    // with the same rows.
    phone.get("disconnectDevice");
    phone.logIn("arne");
    phone.startSync();
    phone.post("masterSyncPushTableState/shot/1", {{{"recordUUID", rowId(1)}}, {{"recordUUID", rowId(2)}}});
    const Json difference = phone.get("masterSyncDifference/shot");
    // The service already holds both rows, one from this phone and one from the tablet. It still
    // asks for both and offers none, because it cannot know which of them were changed while the
    // phone was away.
    EXPECT_EQ(difference["recordsToPush"], 2);
    EXPECT_EQ(difference["recordsToPull"], 0);
}

TEST_F(StandIn, WhatWasDeletedStaysSo) {
    phone.join("arne");
    tablet.logIn("arne");
    tablet.startSync();
    const Json bow{{"uuid", rowId(1)}, {"ownerUUID", arne}};
    phone.push("bow", bow);
    tablet.changes();
    phone.get("masterDeleteRowFromServer/bow/" + rowId(1));
    // Empties the phone's list, so that a deletion seen below can only be the answer to what the
    // phone sends afterwards.
    phone.changes();
    const auto expectDeletion = [&] {
        const Json changes = phone.changes();
        // ASSERT_THAT leaves only the lambda, but it keeps the next lines from reading an element
        // that is not there.
        ASSERT_THAT(changes, SizeIs(1));
        EXPECT_EQ(changes[0]["action"], "DELETE_FROM_DEVICE");
        EXPECT_EQ(changes[0]["recordUUID"], rowId(1));
        // The row is still in the table with its mark, so the late copy has not revived it.
        EXPECT_TRUE(service.tables["bow"][rowId(1)].isDeleted);
    };
    EXPECT_EQ(phone.push("bow", bow)["reason"], "OUT_OF_SYNC");
    expectDeletion();
    // The same old copy now takes the way of a full synchronisation. It is not confirmed there
    // either, and the deletion is offered once more.
    const Json rows{{"arrayToSend", {bow}}, {"uuidsNotFound", Json::array()}};
    EXPECT_THAT(phone.post("masterSyncPushRecordsToServer/bow", rows)["updateValues"], IsEmpty());
    expectDeletion();
}

TEST_F(StandIn, AnEventMayComeAfterItsRounds) {
    service.eventsAreLateByMs = 60'000;
    phone.join("arne");
    tablet.logIn("arne");
    tablet.startSync();
    for (const int event : {1, 2}) {
        // Puts the second event and its round into a later second than the first.
        now += 1000;
        phone.push("event", {{"uuid", rowId(event)}});
        phone.push("round", {{"uuid", rowId(10 + event)}, {"eventUUID", rowId(event)}});
    }
    // Four rows were pushed but three are counted and offered. The one held back is an event, and
    // it arrives once the 60 seconds have passed.
    EXPECT_EQ(tablet.get("countRecordsToPull")["recordsToSync"], 3);
    EXPECT_THAT(tablet.changes(), SizeIs(3));
    now += 60'000;
    EXPECT_EQ(tablet.changes()[0]["tableName"], "event");
}

TEST_F(StandIn, AChangeWaitsForTheOtherDevicesUntilTheyHaveIt) {
    phone.join("arne");
    tablet.logIn("arne");
    tablet.startSync();

    phone.push("event", {{"uuid", rowId(1)}, {"name", "Indoor"}});
    phone.push("round", {{"uuid", rowId(2)}, {"eventUUID", rowId(1)}});
    // The phone is not offered its own changes. They wait for the tablet alone.
    EXPECT_EQ(phone.get("countRecordsToPull")["recordsToSync"], 0);
    EXPECT_EQ(tablet.get("countRecordsToPull")["recordsToSync"], 2);
    const auto changes = [&](const Json& acknowledged = Json::array()) {
        return tablet.post("pullChangeRecords", acknowledged)["changeList"];
    };
    const Json first = changes();
    // An empty acknowledgement takes nothing off the list, so the same changes come again with the
    // same ids.
    EXPECT_EQ(first, changes()) << "not yet acknowledged";
    EXPECT_EQ(first[0]["obj"]["name"], "Indoor");

    // The tablet has not yet taken the phone's version of this event, so its own version would
    // overwrite one that it has never seen.
    EXPECT_EQ(tablet.push("event", {{"uuid", rowId(1)}})["reason"], "OUT_OF_SYNC");
    phone.push("event", {{"uuid", rowId(1)}});
    // Both changes are acknowledged, but the event got a new version in between. The old id covers
    // only the old version, so the event comes again and the round does not.
    const Json later = changes({first[0]["id"], first[1]["id"]});
    ASSERT_THAT(later, SizeIs(1)) << "it has changed since it was offered";
    // The newer row has no name. The service says so with the text "NULL", since a missing key
    // would leave "Indoor" on the tablet.
    EXPECT_EQ(later[0]["obj"]["name"], "NULL");

    phone.get("masterDeleteRowFromServer/event/" + rowId(1));
    // Json::array is spelled out because braces around a single value can give the value itself
    // instead of a list.
    const Json gone = changes(Json::array({later[0]["id"]}));
    ASSERT_THAT(gone, SizeIs(1)) << "what lies beneath goes with it";
    EXPECT_EQ(gone[0]["action"], "DELETE_FROM_DEVICE");
    EXPECT_EQ(gone[0]["recordUUID"], rowId(1));
    EXPECT_THAT(changes(Json::array({gone[0]["id"]})), IsEmpty());
    // The event is deleted, so a round under it is refused, and the tablet is then told to delete
    // the round that it tried to push.
    EXPECT_EQ(tablet.push("round", {{"uuid", rowId(3)}, {"eventUUID", rowId(1)}})["reason"], "OUT_OF_SYNC");
    EXPECT_EQ(changes()[0]["recordUUID"], rowId(3));
}

TEST_F(StandIn, FriendsGetWhatTheyNeedInOrder) {
    standIn::Phone other = of(bea, "bea's");
    phone.join("arne");
    other.join("bea");
    phone.push("message",
               {{"uuid", rowId(1)}, {"fromUUID", arne}, {"toUUID", bea}, {"content", "Who are you?"}});
    // The message is not merely late: the list below has only one message, the one sent after the
    // two became friends.
    EXPECT_THAT(other.changes(), IsEmpty()) << "from a stranger";

    // %40 and %2E stand for '@' and '.'. The last part of the path has to fit as well: she is
    // found as ARCHER but not as COACH.
    EXPECT_EQ(phone.get("findUserViaEmail/bea%40example%2Eorg/ARCHER")["user"]["uuid"], bea);
    EXPECT_FALSE(phone.get("findUserViaEmail/bea%40example%2Eorg/COACH").contains("user"));
    // The service knows this path only in this spelling.
    EXPECT_EQ(phone.get("frindUserRequest/" + other.user)["relation"]["status"], "REQUESTED");
    EXPECT_EQ(other.get("friendUser/" + phone.user)["relation"]["status"], "ESTABLISHED");
    phone.push("media", {{"uuid", rowId(2)}, {"serializedImage", "c21pbGU="}});
    phone.push("message", {{"uuid", rowId(3)}, {"fromUUID", arne}, {"toUUID", bea}, {"mediaUUID", rowId(2)}});

    std::vector<std::string> tables;
    for (const Json& change : other.changes()) tables.push_back(change["tableName"]);
    // Each row comes after those it refers to: the user before the relation, and the picture
    // before the message that shows it.
    EXPECT_THAT(tables, ElementsAre("user", "relation", "media", "message"));
    EXPECT_EQ(other.get("fetchImage/" + rowId(2))["image"]["serializedImage"], "c21pbGU=");
    EXPECT_EQ(other.get("unfriendUser/" + phone.user)["relation"]["status"], "RECEIVER_DECLINED");
    // With the friendship ended, the journal that it opened is closed again.
    EXPECT_EQ(other.get("fetchArcherJournal/" + phone.user)["status"], "error");
}

TEST_F(StandIn, CountsArrowsThatHaveArrived) {
    phone.join("arne");
    // The clock counts milliseconds, the date of a shot seconds.
    const std::int64_t today = now / 1000;
    const auto shoot = [&](int number, Json shot) {
        shot.update({{"uuid", rowId(number)}, {"archerUUID", arne}, {"date", today}, {"endUUID", rowId(4)}});
        phone.push("shot", shot);
    };
    phone.push("round",
               {{"uuid", rowId(2)}, {"score", 3}, {"xCount", 0}});  // the device has yet to sum it up
    phone.push("endSet", {{"uuid", rowId(3)}, {"roundUUID", rowId(2)}});
    phone.push("end", {{"uuid", rowId(4)}, {"setUUID", rowId(3)}});
    shoot(10, {{"score", 10}, {"scoreString", "X"}});
    // A miss has the score 0 and still is an arrow that was shot, unlike a row without a score.
    shoot(11, {{"score", 0}});
    shoot(12, {});  // waits for its end
    shoot(13, {{"score", 9}});
    // A push replaces the whole row, so leaving the score out removes the 9.
    shoot(13, {});  // was taken back
    phone.push("logEntry",
               {{"uuid", rowId(20)}, {"logEntryType", "SHOTS"}, {"intValue", 40}, {"date", today}});

    const Json data = phone.get("fetchReportArcherData/" + phone.user + "/archerStatsForCard")["data"];
    // Shots 10 and 11 have a score and 12 and 13 have none, which makes 2. The log entry adds 40
    // that were shot without scoring.
    EXPECT_EQ(data["shotsAllTime"], 42);
    EXPECT_EQ(data["shotsThisMonth"], Json({{"scored", 2}, {"unscored", 40}}));
    const Json round = phone.get("fetchRoundDetails/" + rowId(2))["round"];
    // The service adds up the arrows itself: 10 + 0 with one X. The 3 and 0 that came with the
    // round are not used.
    EXPECT_EQ(round["score"], 10);
    EXPECT_EQ(round["xCount"], 1);
    EXPECT_EQ(round["shotsTaken"], 2);
}

TEST_F(StandIn, MakesTheTroubleThatIsAskedFor) {
    using standIn::Trouble;
    phone.join("arne");
    // Each request to this path uses up one trouble, in this order. The fourth is answered as
    // usual.
    service.troubles["countRecordsToPull"] = {
        {Trouble::BadGateway}, {Trouble::Refused, "LATER"}, {Trouble::Empty}};
    // send gives the raw reply, which is needed to see the status and a body that is no JSON.
    EXPECT_EQ(phone.send("secure/countRecordsToPull", "", "").status, 502);
    EXPECT_EQ(phone.get("countRecordsToPull")["reason"], "LATER");
    EXPECT_EQ(phone.send("secure/countRecordsToPull", "", "").body, "");
    EXPECT_EQ(phone.get("countRecordsToPull")["recordsToSync"], 0);
    service.troubles["masterPushRowToServer"] = {{Trouble::Lost}, {Trouble::Unheard}};
    // The phone cannot tell the two apart, since it gets no reply either time. After Lost the
    // table is still empty, so the request never arrived. After Unheard the row is stored and only
    // the answer went missing.
    for (const std::size_t stored : {0, 1}) {
        const Json row{{"uuid", rowId(1)}};
        EXPECT_TRUE(phone.send("secure/masterPushRowToServer/bow/" + rowId(1), row.dump(), "application/json")
                        .isLost);
        EXPECT_THAT(service.tables["bow"], SizeIs(stored));
    }
}

TEST_F(StandIn, AMatchReachesWhoIsAskedToItAndItsChatWhoHasJoined) {
    standIn::Phone other = of(bea, "bea's");
    phone.join("arne");
    other.join("bea");
    phone.get("frindUserRequest/" + other.user);
    other.get("friendUser/" + phone.user);
    // Takes the user and the relation off the list, so that only what belongs to the match is left
    // to compare.
    other.changes();

    const std::string place = rowId(1), type = rowId(2), set = rowId(3), tournament = rowId(4),
                      match = rowId(5);
    // The rows are pushed in an awkward order, the tournament before its location and the round
    // set before its type. Bea must still get each one after those it refers to.
    phone.push("tournament", {{"uuid", tournament},
                              {"locationUUID", place},
                              {"participationPolicy", "INVITE"},
                              {"isPublished", 1}});
    phone.push("roundSet", {{"uuid", set}, {"roundTypeUUID", type}});
    phone.push("roundType", {{"uuid", type}});
    phone.push("location", {{"uuid", place}});
    phone.push("match", {{"uuid", match}, {"tournamentUUID", tournament}, {"roundTypeUUID", type}});
    const auto takesPart = [&](const char* archer) {
        phone.push("matchToArcherMap",
                   {{"uuid", rowId(6)}, {"matchUUID", match}, {"archerUUID", archer}, {"status", "INVITED"}});
    };
    takesPart(arne);
    // As long as only Arne is asked, Bea can neither join the match nor find its tournament.
    EXPECT_EQ(other.get("joinMatch/" + match)["status"], "error");
    EXPECT_THAT(other.get("findMatches")["tournaments"], IsEmpty());
    takesPart(bea);

    std::vector<std::string> tables;
    for (const Json& change : other.changes()) tables.push_back(change["tableName"]);
    EXPECT_THAT(tables,
                ElementsAre("location", "roundType", "roundSet", "tournament", "match", "notification"));
    const Json listed = other.get("findMatches")["tournaments"][0]["matches"][0];
    EXPECT_EQ(listed["archerAssociation"]["status"], "INVITED");
    EXPECT_EQ(listed["roundType"]["roundSets"][0]["uuid"], set);
    // Once she has joined, nobody is left as merely invited.
    EXPECT_EQ(other.get("joinMatch/" + match)["match"]["participationCounts"],
              Json({{"invitedCount", 0}, {"joinedCount", 2}}));

    // The message is addressed to the match and not to a user. It reaches Bea because she has
    // joined.
    phone.push("message", {{"uuid", rowId(7)}, {"fromUUID", arne}, {"toUUID", match}});
    EXPECT_THAT(other.changes(), SizeIs(1));
    other.push("round", {{"uuid", rowId(8)}, {"matchUUID", match}});
    EXPECT_EQ(phone.get("fetchMatchScores/" + match)["rounds"][0]["event"]["archer"]["name"], "bea");
    other.get("withdrawFromMatch/" + match);
    // Her round leaves the scores when she withdraws, though nobody has deleted it.
    EXPECT_THAT(phone.get("fetchMatchScores/" + match)["rounds"], IsEmpty());
    EXPECT_EQ(phone.get("inviteArcherToMatch/" + match + '/' + bea)["matchToArcherMap"]["status"], "INVITED");
    EXPECT_EQ(other.changes()[0]["tableName"], "notification");
    EXPECT_EQ(phone.get("uninviteArcherToMatch/" + match + '/' + bea)["matchToArcherMap"]["status"],
              "UNINVITED");
    // Taking the invitation back also takes away what had been sent to her device for it.
    EXPECT_EQ(other.changes()[0]["action"], "DELETE_FROM_DEVICE");
}
