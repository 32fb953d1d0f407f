/*
 * Runs one archer's devices against a single simulated service and checks which events, rounds and
 * shots remain when they join and leave matches or hear of changes in different orders. Each
 * device is a folder on disk: turnOn starts a Handset from it, lets the test act and then lets the
 * Handset go. The fixture carries the time, the seed and the filter for lost requests from one
 * device to the next. Changes travel as time is advanced, so the lengths given to pass decide what
 * a device has already sent or heard.
 */
#include <gmock/gmock.h>

#include <filesystem>

#include "base/Loop.h"
#include "base/namedUuid.h"
#include "base/time/Clock.h"
#include "cloud/UtilsCloud.h"
#include "data/XLogicDatabase.h"
#include "data/sync/XLogicChangeLog.h"
#include "events/friends/answerInvitation.h"
#include "events/friends/matchOfFriends.h"
#include "model/matches/XLogicNotification.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/events/XLogicEvent.h"
#include "support/TemporaryFolder.h"
#include "support/samples/matchInvitation.h"
#include "support/shooting.h"
#include "support/startSetUp.h"

namespace {

// An archer with several devices, which are on one after the other, and zoe, who asks her to matches.
struct OwnDevices : testing::Test {
    // A device while it is off. The folder outlives each Handset, so a later start goes on from
    // what the last one stored.
    struct Owned {
        const char* name;
        TemporaryFolder folder{};
    };

    // The folders are copied before the phone logs in, so the three devices share the archer but
    // only the phone is in the account. A test that needs another one there calls logIn for it.
    // zoe comes after the log-in, and the 70 seconds let the phone hear of her.
    OwnDevices() {
        turnOn(phone, [this](Handset&) {
            for (const Owned* other : {&tablet, &newPhone})  // the same archer
                std::filesystem::copy(phone.folder.path, other->folder.path,
                                      std::filesystem::copy_options::recursive);
        });
        logIn(phone);
        turnOn(phone, [this](Handset& device) {
            zoe.emplace(friends::befriend(cloud, "zoe"));
            pass(device, 70'000);
        });
    }

    // Starts the device at the fixture's time, gives it two seconds to come up and then calls use.
    // What a test wants to hold during those two seconds, such as lost, has to be set before the
    // call.
    void turnOn(const Owned& owned, const std::function<void(Handset&)>& use) {
        test::program(startSetUp);
        StartOptions options{.folder = owned.folder.path, .epoch = now, .seed = ++seed};
        options.services = allServices;
        options.device = owned.name;
        Handset device(options, [this](const sys::Request& request) -> test::Answer {
            // lost is read anew at each request, so a test can cut or restore the connection while
            // the device runs. With nullptr all requests arrive.
            const bool isLost = lost && request.url.find(lost) != request.url.npos;
            return isLost ? test::Answer{{.networkError = true}, 100} : cloud.server()(request);
        });
        device.start();
        pass(device, 2000);
        use(device);
        // The next device starts ten seconds after the time that this one has reached, so time
        // does not run backwards between them. A cut connection lasts for one turn only.
        now = Clock::epoch() + 10;
        lost = nullptr;
    }
    // Goes in steps of one second and presses the first button of an alert that shows after a
    // step, so that no question holds the device up. It stops early once the app has ended, as it
    // does after a log-in.
    static void pass(Handset& device, double ms) {
        for (; ms > 0 && !device.ended(); ms -= 1000) {
            device.advance(1000);
            if (const auto alert = device.alert()) device.answer(alert->buttons.front());
        }
    }
    // Joining the account ends the app, so the device has to be turned on again before it is used.
    // The assertion leaves only the lambda, and turnOn still moves the time on.
    void logIn(const Owned& owned) {
        turnOn(owned, [&](Handset& device) {
            cloud.join();
            pass(device, 180'000);
            ASSERT_TRUE(device.ended()) << owned.name;
        });
    }
    // Two turns each are needed: what the tablet sends in its first turn can reach the phone only
    // in the phone's second. A turn of 130 seconds holds two of the requests for changes that go
    // out once a minute.
    void letThemMeet() {
        for (int times = 0; times < 2; ++times)
            for (const Owned* owned : {&phone, &tablet})
                turnOn(*owned, [](Handset& device) { pass(device, 130'000); });
    }

    // nullptr: she could not join.
    Ptr<XLogicRound> join(Handset& device, const std::string& match) {
        Ptr<XLogicRound> round;
        utilsMatch::join(appScope(), {.archerUUID = db().currentUserUUID,
                                      .matchUUID = *Uuid::parse(match),
                                      .successCallback = [&round](const XLogicRound& joined) {
                                          // The callback gets only a const reference, so the round
                                          // is fetched by its uuid to give the caller a pointer to
                                          // keep.
                                          round = XLogicRound::fetchRound(joined.uuid);
                                      }});
        // Waits for at most 100 steps of 100 ms, which is ten seconds, and goes no further than
        // the step that brought the round.
        for (int tenths = 0; tenths < 100 && !round; ++tenths) device.advance(100);
        return round;
    }
    // A match is left by deleting the event of its round. isLeft starts as false, so a deletion
    // that is not answered within the 30 seconds fails too.
    void leave(Handset& device, const XLogicRound& round) {
        bool isLeft = false;
        round.event()->deleteEvent(appScope(), [&isLeft](bool isGone) { isLeft = isGone; });
        pass(device, 30'000);
        ASSERT_TRUE(isLeft);
    }
    // Speaks to the service directly and needs no Handset, so it can act in the middle of another
    // device's turn. It takes its time from the clock of the Handset that is on.
    standIn::Phone deviceInUse() {  // at the same time as the one that is turned on
        standIn::Phone other(
            cloud.service, [] { return Clock::epoch() * 1000; }, "tablet", friends::myself());
        other.logIn("robin");
        other.startSync();
        return other;
    }
    void inviteAgain(const std::string& match) {
        zoe->get("inviteArcherToMatch/" + match + '/' + friends::myself());
    }
    // Counts at the service, whereas rows counts on the device. Deleted records stay in the tables
    // with a mark and have to be skipped.
    std::size_t kept(const char* table) {  // of the archer
        return std::size_t(std::ranges::count_if(cloud.service.tables[table], [](const auto& row) {
            return !row.second.isDeleted && row.second.columns.value("ownerUUID", "") == friends::myself();
        }));
    }
    // Reads the database of the device that is on, so it belongs inside a turnOn.
    static int rows(const std::string& table) {
        return *db().first<int>("SELECT count(*) FROM " + quotedName(table));
    }

    Cloud cloud;
    Owned phone{"phone"}, tablet{"tablet"}, newPhone{"new phone"};
    std::optional<standIn::Phone> zoe;
    // In seconds: adding 365 * 86'400 lets a year go by while all devices are off.
    std::int64_t now = 1'700'000'000;
    unsigned seed = 0;
    const char* lost = nullptr;  // requests with this in their address do not arrive
};

TEST_F(OwnDevices, WhoHasLeftAMatchJoinsItAgainFromANewPhoneWithNewRecords) {
    std::string match;
    std::set<std::string> deleted;
    turnOn(phone, [&](Handset& device) {
        match = friends::invite(*zoe, "Sunday Vegas");
        pass(device, 70'000);
        const auto round = join(device, match);
        ASSERT_TRUE(round);
        shooting::shoot(*round, "9 9 9");
        pass(device, 70'000);
        leave(device, *round);
        // The records are collected after leaving, which works because the service keeps deleted
        // ones under their uuids.
        for (const char* table : {"event", "round", "endSet", "end", "shot"})
            for (const auto& [uuid, record] : cloud.service.tables[table]) deleted.insert(uuid);
        ASSERT_FALSE(deleted.empty());
        ASSERT_EQ(kept("event"), 0);
    });
    logIn(newPhone);
    turnOn(newPhone, [&](Handset& device) {
        inviteAgain(match);
        pass(device, 70'000);
        const auto round = join(device, match);
        ASSERT_TRUE(round);
        shooting::shoot(*round, "10 10 10");
        pass(device, 130'000);
        // A uuid that the service has marked as deleted must not come back in the new round, in
        // any of the five tables.
        for (const char* table : {"event", "round", "endSet", "end", "shot"})
            for (const Uuid& uuid : db().all<Uuid>("SELECT uuid FROM " + quotedName(table)))
                EXPECT_FALSE(deleted.contains(std::string(uuid.text()))) << table;
        // Three tens make 30. Had the nines of the first round come back, the sum would be 57.
        EXPECT_EQ(db().first<int>("SELECT sum(score) FROM shot"), 30);
        EXPECT_EQ(kept("round"), 1);
        EXPECT_EQ(rows("notification"), 0);
    });
}

// Each has lost its signal before the other could hear of it.
TEST_F(OwnDevices, ThatJoinAMatchOnTheirOwnMakeTheSameRound) {
    logIn(tablet);
    std::string match;
    turnOn(phone, [&](Handset& device) {
        match = friends::invite(*zoe, "Sunday Vegas");
        pass(device, 70'000);
    });
    // The tablet gets the invitation before either device joins, so both start from the same one.
    turnOn(tablet, [](Handset& device) { pass(device, 70'000); });
    for (const Owned* owned : {&phone, &tablet})
        turnOn(*owned, [&](Handset& device) {
            const auto round = join(device, match);
            // Joining needed the service, but from here on the new event cannot be uploaded.
            // turnOn clears this at the end, so the second device can still join.
            lost = "";  // all
            ASSERT_TRUE(round) << owned->name;
            pass(device, 10'000);
            EXPECT_EQ(kept("event"), 0) << "it has been uploaded already";
        });
    letThemMeet();
    for (const Owned* owned : {&phone, &tablet})
        turnOn(*owned, [&](Handset&) {
            // One event and one round are left only if both devices gave them the same uuids. Two
            // separate rounds would leave two events, and four ends instead of two.
            EXPECT_EQ(rows("event"), 1) << owned->name;
            EXPECT_EQ(rows("round"), 1) << owned->name;
            EXPECT_EQ(rows("end"), 2) << owned->name;
            EXPECT_EQ(kept("event"), 1);
            EXPECT_EQ(kept("round"), 1);
        });
}

// The tablet still has the invitation with which the archer has joined on her phone.
TEST_F(OwnDevices, OneThatComesBackAfterAYearJoinsAMatchThatWasLeftWithANewRound) {
    logIn(tablet);
    // Both passes use the same devices and the same service. The tablet leaves at the end of the
    // first, so that the second can again expect exactly one kept round.
    for (const bool isInvitedAgain : {false, true}) {
        SCOPED_TRACE(isInvitedAgain);
        std::string match;
        Uuid left;
        turnOn(phone, [&](Handset& device) {
            match = friends::invite(*zoe, "Sunday Vegas", isInvitedAgain);
            pass(device, 70'000);
        });
        turnOn(tablet, [](Handset& device) { pass(device, 70'000); });
        turnOn(phone, [&](Handset& device) {
            const auto round = join(device, match);
            ASSERT_TRUE(round);
            left = round->uuid;
            pass(device, 70'000);
            leave(device, *round);
        });
        now += 365 * 86'400;
        // Set before turnOn, because the tablet would otherwise hear during its first two seconds
        // that the match was left.
        lost = "countRecordsToPull";
        turnOn(tablet, [&](Handset& device) {
            if (isInvitedAgain) inviteAgain(match);
            EXPECT_EQ(rows("notification"), 1) << "the tablet has heard of nothing yet";
            // The connection is whole again just before joining, with no time advanced in between,
            // so join itself has to cope with the outdated invitation.
            lost = nullptr;
            const auto round = join(device, match);
            ASSERT_TRUE(round);
            EXPECT_NE(round->uuid, left);
            pass(device, 70'000);
            EXPECT_EQ(kept("round"), 1);
            leave(device, *round);
        });
    }
}

// The phone asks for changes only once a minute.
TEST_F(OwnDevices, ThatHasNotHeardYetThatAMatchWasLeftJoinsItWithNewRecords) {
    turnOn(phone, [&](Handset& device) {
        const std::string match = friends::invite(*zoe, "Sunday Vegas");
        pass(device, 70'000);
        const Uuid invitation = XLogicNotification::newestInvitationTo(*Uuid::parse(match)).value();
        // Derived from the archer, the tournament and the invitation, so any device that puts in
        // these three gets the same uuid. This lets the test push the event of the other device
        // under it.
        const Uuid event =
            utilsUUID::named({db().currentUserUUID, *Uuid::parse(standIn::rowId(1000)), invitation});
        // The other device joins, uploads its event, deletes invitation and event and withdraws,
        // all without time being advanced on the phone. The phone therefore still holds an
        // invitation whose event is already used up.
        standIn::Phone other = deviceInUse();
        other.get("joinMatch/" + match);
        other.push("event", {{"uuid", std::string(event.text())}});
        other.get("masterDeleteRowFromServer/notification/" + std::string(invitation.text()));
        other.get("masterDeleteRowFromServer/event/" + std::string(event.text()));
        other.get("withdrawFromMatch/" + match);

        const auto round = join(device, match);
        ASSERT_TRUE(round);
        EXPECT_NE(round->eventUUID, event);
        shooting::shoot(*round, "10 10 10");
        pass(device, 130'000);
        EXPECT_EQ(db().first<int>("SELECT sum(score) FROM shot"), 30);
        EXPECT_EQ(kept("event"), 1);
    });
}

TEST_F(OwnDevices, OneThatHasNotHeardYetWhoHoldsTheEventDoesNotJoin) {
    turnOn(phone, [&](Handset& device) {
        const std::string match = friends::invite(*zoe, "Sunday Vegas");
        pass(device, 70'000);
        standIn::Phone other = deviceInUse();
        // An event of the same tournament, locked to the tablet. The phone is not given any time
        // to hear of it before it tries to join.
        other.push("event", {{"uuid", standIn::rowId(1)},
                             {"tournamentUUID", standIn::rowId(1000)},
                             {"archerUUID", friends::myself()},
                             {"locationUUID", std::string(utilsUUID::getUUID().text())},
                             {"name", "League"},
                             {"categoryType", "TARGET"},
                             {"eventType", "COMPETITION"},
                             {"date", 1'700'000'000},
                             {"lockedToDeviceUUID", "tablet"}});
        EXPECT_FALSE(join(device, match));
        // A refused attempt must change nothing: the archer is still invited at the service and
        // the phone keeps the invitation, so she can try again.
        EXPECT_EQ(cloud.service.participants[match][friends::myself()], "INVITED");
        EXPECT_EQ(rows("notification"), 1);
    });
}

TEST_F(OwnDevices, AMatchMadeJustBeforeLeavingTheAccountGetsItsArchersAfterTheNextLogIn) {
    for (const char* unsent : {"/matchToArcherMap/", ""}) {  // or all of it
        SCOPED_TRACE(unsent);
        Uuid match;
        turnOn(phone, [&](Handset& device) {
            // Set before the match is made and in force until the app has ended, so the archers
            // are still unsent when the account is left.
            lost = unsent;
            events::createMatchOfFriends(XEnumCategoryType::TARGET,
                                         XLogicRoundType::findRoundTypeGivenName("Vegas 300")->uuid, {},
                                         {*Uuid::parse(zoe->user)});
            // In the second pass the phone can still hold the match of the first, so the newest
            // row is taken.
            match = db().first<Uuid>(R"(SELECT uuid FROM "match" ORDER BY rowid DESC)").value();
            pass(device, 20'000);
            cloudClient().disconnect();
            pass(device, 60'000);
            ASSERT_TRUE(device.ended());
        });
        EXPECT_TRUE(cloud.service.participants[std::string(match.text())].empty());
        logIn(phone);
        turnOn(phone, [&](Handset& device) {
            pass(device, 60'000);
            const auto& archers = cloud.service.participants[std::string(match.text())];
            // Whoever makes the match has joined it at once, while the friend is only invited.
            EXPECT_EQ(archers, (std::map<std::string, std::string>{{friends::myself(), "JOINED"},
                                                                   {zoe->user, "INVITED"}}));
            // Nothing may stay behind on the phone, or it would be waiting to be sent again.
            EXPECT_EQ(rows("matchToArcherMap"), 0);
            EXPECT_EQ(changeLog().getPendingRecordCount(), 0);
        });
    }
}

TEST_F(OwnDevices, OneThatReturnsToTheAccountBringsNoOldNameOfAMatchBack) {
    logIn(tablet);
    Uuid match;
    // match gets its value only in the first turn, hence the reference. The device that is on must
    // hold the match, since the result is used without a check.
    const auto shownName = [&match] { return XLogicMatch::fetchMatchIfExists(match)->name; };
    turnOn(phone, [&](Handset& device) {
        events::createMatchOfFriends(XEnumCategoryType::TARGET,
                                     XLogicRoundType::findRoundTypeGivenName("Vegas 300")->uuid, {}, {});
        match = db().first<Uuid>(R"(SELECT uuid FROM "match")").value();
        pass(device, 20'000);
    });
    turnOn(tablet, [&](Handset& device) {
        pass(device, 70'000);
        ASSERT_EQ(shownName(), "Match #1");
        cloudClient().disconnect();
        pass(device, 60'000);
    });
    // The tablet is out of the account by now and keeps the old name in its folder while the phone
    // uploads the new one.
    turnOn(phone, [&](Handset& device) {
        const auto own = XLogicMatch::fetchMatchIfExists(match);
        own->name = "Club match";
        own->save();
        pass(device, 20'000);
    });
    logIn(tablet);
    // The phone is checked as well: if the tablet had sent its old name after the log-in, the
    // phone would get it here.
    for (const Owned* owned : {&phone, &tablet})
        turnOn(*owned, [&](Handset& device) {
            pass(device, 70'000);
            EXPECT_EQ(shownName(), "Club match") << owned->name;
        });
}

// Her phone holds the event of both matches, of which the tablet has not heard yet.
TEST_F(OwnDevices, OneThatCannotAddTheRoundDoesNotJoinTheMatch) {
    logIn(tablet);
    std::string first, second;
    turnOn(phone, [&](Handset& device) {
        first = friends::invite(*zoe, "Sunday Vegas");
        second = friends::invite(*zoe, "Second Vegas", 1);
        // Both matches are put into one tournament in the tables of the service, so that one event
        // serves both. This has to happen before time passes and the phone fetches them.
        auto& matches = cloud.service.tables["match"];
        matches[second].columns["tournamentUUID"] = matches[first].columns["tournamentUUID"];
        pass(device, 70'000);
    });
    turnOn(tablet, [](Handset& device) { pass(device, 70'000); });
    turnOn(phone, [&](Handset& device) {
        ASSERT_TRUE(join(device, first));
        pass(device, 70'000);
    });
    lost = "countRecordsToPull";
    turnOn(tablet, [&](Handset& device) {
        ASSERT_EQ(rows("event"), 0);
        lost = nullptr;
        EXPECT_FALSE(join(device, second));
        // The tablet had no event before, so the attempt itself has brought the one that the phone
        // holds. The invitation to the second match stays open all the same.
        EXPECT_EQ(rows("event"), 1);
        EXPECT_EQ(cloud.service.participants[second][friends::myself()], "INVITED");
    });
}

}  // namespace
