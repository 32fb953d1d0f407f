#include <gmock/gmock.h>

#include <filesystem>

#include "base/time/Clock.h"
#include "data/XLogicDatabase.h"
#include "model/people/XLogicUser.h"
#include "support/Cloud.h"
#include "support/Scoring.h"
#include "support/TemporaryFolder.h"
#include "support/startSetUp.h"

namespace {

// Three archers, each with the app on a phone of their own, of which one is on at a time.
struct ThreeFriends : testing::Test, Cloud {
    // The folder is what lasts between turns, as the Handset is made anew each time. Two of these
    // with the same name and different folders are one person on two devices.
    struct Archer {
        std::string name;
        unsigned seed;
        std::string device = "phone";
        TemporaryFolder folder{};
    };
    Archer robin{"robin", 1}, zoe{"zoe", 2}, kim{"kim", 3};
    std::int64_t now = 1'700'000'000;

    bool isOffline = false;  // who has turned on

    test::Server network() {
        // The flag is looked up at each request, so a test can cut and restore the network in the
        // middle of a turn.
        return [this, service = server()](const sys::Request& request) -> test::Answer {
            return isOffline ? test::Answer{{.networkError = true}, 100} : service(request);
        };
    }
    // Runs one whole session: start, 63 seconds to hear the news, the steps in use, then time to
    // send. A turn that ended offline does not cut off the next, as the flag is reset first.
    void turnOn(const Archer& archer, const std::function<void(Handset&)>& use) {
        test::program(startSetUp);
        isOffline = false;
        Handset phone({.folder = archer.folder.path,
                       .epoch = now,
                       .seed = archer.seed,
                       .services = allServices,
                       .device = archer.name + "'s " + archer.device},
                      network());
        phone.start();
        phone.advance(63'000);  // it has heard from the service
        phone.settle();
        use(phone);
        // Skipped while offline, so what was done then stays unsent in the folder until this
        // archer's next turn.
        if (!isOffline && !phone.ended()) phone.advance(61'000);  // all is sent
        phone.settle();
        // The next phone starts ten seconds after this one stopped, so its rows are dated later
        // than these.
        now = Clock::epoch() + 10;
    }
    void join(const Archer& archer) {
        turnOn(archer, [&](Handset& phone) {
            const auto user = fetchCurrentUser();
            user->name = archer.name;
            // Must be the address that ask types, or the search for this archer finds nobody.
            user->email = standIn::mailOf(archer.name);
            user->save();
            connect(phone, archer.name);
        });
    }
    static void ask(Handset& phone, const Archer& other) {
        phone.press({"#FIND_USER", "#EMAIL_ADDRESS"});
        phone.type(standIn::mailOf(other.name));
        phone.press({"#SEARCH", "Yes"});
    }
    // Shoots three arrows at the same spot. In the totals checked below, 0 gives three tens, 30,
    // and 3 * thumb::ring gives three eights, 24.
    static void shootAnEnd(Handset& phone, double offCentre) {
        phone.press("#SCORE_TARGET");
        for (const int slot : {1, 2, 3}) thumb::place(phone, slot, {offCentre, 0});
        phone.press("#HOME");
    }
    static void accept(Handset& phone) { phone.press({"#ARCHERS", "#SUBMIT", "#HOME"}); }
    // All three join before robin asks, because the search goes by the addresses saved there. zoe
    // and kim become friends of robin but not of each other, on which the test about addresses
    // relies.
    void becomeFriends() {
        for (const Archer* each : {&zoe, &kim, &robin}) join(*each);
        turnOn(robin, [&](Handset& phone) {
            phone.press("#ARCHERS");
            ask(phone, zoe);
            ask(phone, kim);
        });
        turnOn(zoe, accept);
        turnOn(kim, accept);
    }
    static void begin(Handset& phone) {
        phone.press({"#SHOOT", "#NEW_EVENT", "#NEW_MATCH", "#NEW_TARGET", "OK"});
        phone.press({"#ADD_MATCH", "zoe", "kim", "#SUBMIT", "FITA 18 Meter", "OK", "#SUBMIT", "OK"});
    }
    // Expects a question before anything is deleted. If there is none, the toast is printed, as a
    // refusal shows there. A failed ASSERT leaves only this function, and the caller goes on.
    static void erase(Handset& phone, const std::string& question) {
        phone.tap("#DELETE");
        phone.advance(500);
        ASSERT_TRUE(phone.alert()) << phone.where().toast;
        EXPECT_THAT(phone.alert()->text, testing::HasSubstr(question));
        phone.answer("Yes");
        phone.settle();
    }
    // Deleted rows stay in the service's tables with a mark, so they have to be left out of the
    // count.
    int left(const std::string& table) {
        return int(std::ranges::count_if(service.tables[table],
                                         [](const auto& each) { return !each.second.isDeleted; }));
    }
};

TEST_F(ThreeFriends, ShootAMatchFromDifferentRanges) {
    becomeFriends();
    turnOn(robin, [&](Handset& phone) {
        phone.press({"#SHOOT", "#NEW_EVENT", "#NEW_MATCH", "#NEW_TARGET", "OK"});
        EXPECT_TRUE(phone.find("Friends #1"));
        phone.press({"#ADD_MATCH", "zoe", "kim", "#SUBMIT", "FITA 18 Meter", "OK", "#SUBMIT"});
        phone.press("OK");
        shootAnEnd(phone, 0);
        phone.press("#SHOOT");
        shootAnEnd(phone, 0);
    });
    turnOn(zoe, [&](Handset& phone) {
        phone.press({"#NOTIFICATIONS", "#join"});
        EXPECT_EQ(phone.where().scene, "sceneBrowserEvent");
        EXPECT_TRUE(phone.find("Match #1"));
        shootAnEnd(phone, 3 * thumb::ring);
    });
    turnOn(zoe, [&](Handset& phone) {
        phone.press({"#SHOOT", "#TRAY", "#STANDINGS"});
        // Three eights of her own. robin has shot 2 * 30 = 60, but she has one end and so sees one
        // of his.
        EXPECT_TRUE(phone.find("Total: 24 / 600"));
        EXPECT_TRUE(phone.find("Total: 30 / 600")) << "robin's second end is hidden until she has shot hers";
        phone.back();
        phone.press({"#TRAY", "#CHAT", "#PLUS", "#COMMENT"});
        phone.type("Well shot!");
        phone.press("OK");
    });
    turnOn(kim, [&](Handset& phone) {
        phone.press({"#NOTIFICATIONS", "#decline"});
        EXPECT_TRUE(
            phone.shows("No invitations yet. When a friend invites you to a match, it appears here."));
    });
    turnOn(robin, [&](Handset& phone) {
        phone.press({"#SHOOT", "#TRAY", "#ARCHERS"});
        EXPECT_TRUE(phone.shows("Status: Joined") && phone.shows("Status: Declined"));
        // One trouble is listed, so the first invitation is refused and the second goes through.
        service.troubles["inviteArcherToMatch"] = {{standIn::Trouble::Refused}};
        phone.press("#INVITE");
        EXPECT_TRUE(phone.shows("Status: Error Sending Invite"));
        phone.press("#INVITE");
        EXPECT_TRUE(phone.shows("Status: Invited"));
        phone.press("#UNINVITE");
        EXPECT_TRUE(phone.shows("Status: Invitation withdrawn"));
        phone.back();
        phone.press({"#TRAY", "#CHAT"});
        EXPECT_TRUE(phone.shows("Well shot!"));
    });
    turnOn(zoe, [&](Handset& phone) {
        phone.press({"#SHOOT", "#TRAY"});
        erase(phone, "You also leave the match");
        EXPECT_TRUE(phone.find("Matches: 0"));
    });
    // The service holds a single match, so the first entry is the one. robin is still in it, zoe
    // left by erasing her event, and kim's second invitation was withdrawn.
    std::vector<std::string> statuses;
    for (const auto& [archer, status] : service.participants.begin()->second) statuses.push_back(status);
    EXPECT_THAT(statuses, testing::UnorderedElementsAre("JOINED", "UNJOINED", "UNINVITED"));

    // Two presses for the two who are out of the match: once an archer is invited, the button
    // offers to withdraw that.
    turnOn(robin, [](Handset& phone) { phone.press({"#SHOOT", "#TRAY", "#ARCHERS", "#INVITE", "#INVITE"}); });
    turnOn(zoe, [](Handset& phone) {
        EXPECT_TRUE(phone.shows("#INVITATIONS"));
        phone.press({"#SHOOT", "#JOIN_MATCH", "#HOME"});
        EXPECT_FALSE(phone.shows("#INVITATIONS")) << "it is answered, wherever that was";
    });
}

TEST_F(ThreeFriends, JoinOnTwoDevicesAndShootOneRound) {
    const Archer tablet{zoe.name, 4, "tablet"};
    turnOn(zoe, [](Handset&) {});
    // Both devices begin with the files of zoe's first start, taken before she joins the service.
    std::filesystem::copy(
        zoe.folder.path, tablet.folder.path,
        std::filesystem::copy_options::recursive | std::filesystem::copy_options::overwrite_existing);
    becomeFriends();
    turnOn(tablet, [&](Handset& device) {
        // Qualified, because ThreeFriends::join hides the one in Cloud.
        Cloud::join(zoe.name);
        // Takes the first button of whatever it is asked, for at most 20 minutes, until the app
        // closes itself. The tablet's next turn is the new start.
        for (int minutes = 0; minutes < 20 && !device.ended(); ++minutes) {
            device.advance(60'000);
            if (device.alert()) device.answer(device.alert()->buttons.front());
        }
        EXPECT_TRUE(device.ended()) << "in step, it asks to be started anew";
    });
    turnOn(robin, begin);

    turnOn(tablet, [](Handset&) {});
    turnOn(zoe, [&](Handset& phone) {
        phone.press({"#NOTIFICATIONS", "#join"});
        isOffline = true;  // before any of it is sent
        shootAnEnd(phone, 0);
    });
    ASSERT_EQ(left("round"), 1) << "that of robin";
    // The service knows nothing yet of the round zoe shot offline, so the tablet joins with a
    // round of its own. When her phone sends later, both must become one round that keeps her 30.
    turnOn(tablet, [](Handset& device) { device.press({"#NOTIFICATIONS", "#join"}); });
    ASSERT_EQ(left("round"), 2);
    turnOn(zoe, [](Handset& phone) {
        phone.press("#SHOOT");
        EXPECT_TRUE(phone.find("30 / 600"));
    });
    turnOn(tablet, [](Handset& device) {
        device.press("#SHOOT");
        EXPECT_TRUE(device.find("Matches: 1") && device.find("30 / 600"));
        device.press({"#TRAY", "#STANDINGS"});
        EXPECT_EQ(std::ranges::count(device.texts(), "zoe"), 1);
    });
    // One event, one round and one set for robin and the same for zoe: 3 tables * 2 archers = 6. A
    // second copy from either of her devices would make it more.
    EXPECT_EQ(left("event") + left("round") + left("endSet"), 3 * 2);
    // 20 ends of three arrows are the 600 points of a round. Ends not yet shot have rows, too.
    EXPECT_EQ(left("end"), 2 * 20);
}

TEST_F(ThreeFriends, ReadWhoWritesInAMatchAndKeepTheirAddressesFromThoseWhoAreNoFriends) {
    const auto say = [](Handset& phone, const std::string& words) {
        phone.press({"#SHOOT", "#TRAY", "#CHAT", "#PLUS", "#COMMENT"});
        phone.type(words);
        phone.press("OK");
    };
    // Reads the database of the phone that is on, so it belongs inside a turn. A missing address
    // comes back as "unknown".
    const auto emailOf = [](const Archer& archer) {
        return db().first<std::string>("SELECT ifnull(email, 'unknown') FROM user WHERE name=:name",
                                       {{"name", archer.name}});
    };
    becomeFriends();
    turnOn(robin, begin);
    for (const Archer* each : {&kim, &zoe})
        turnOn(*each, [](Handset& phone) { phone.press({"#NOTIFICATIONS", "#join", "#HOME"}); });
    turnOn(kim, [&](Handset& phone) { say(phone, "Good luck"); });
    turnOn(zoe, [&](Handset& phone) {
        say(phone, "You, too");
        EXPECT_TRUE(phone.shows("Good luck") && phone.shows("kim:"));
        // They share a match, which brings kim's name to zoe's phone but not the address.
        EXPECT_EQ(emailOf(kim), "unknown");
        EXPECT_EQ(emailOf(robin), standIn::mailOf("robin"));
    });
    turnOn(kim, [&](Handset& phone) {
        phone.press("#ARCHERS");
        EXPECT_FALSE(phone.shows("zoe"));
        ask(phone, zoe);
    });
    // kim's request is enough to show zoe the address; she has not accepted it here.
    turnOn(zoe, [&](Handset&) { EXPECT_EQ(emailOf(kim), standIn::mailOf("kim")); });
}

TEST_F(ThreeFriends, LeaveAMatchAndComeBackAndItsMakerEndsIt) {
    becomeFriends();
    turnOn(robin, [&](Handset& phone) {
        begin(phone);
        shootAnEnd(phone, 0);
    });
    turnOn(zoe, [&](Handset& phone) {
        phone.press({"#NOTIFICATIONS", "#join"});
        isOffline = true;  // at the range
        shootAnEnd(phone, 3 * thumb::ring);
        phone.press({"#SHOOT", "#TRAY", "#STANDINGS"});
        phone.back();
        isOffline = false;
        // Opened once without a network and once with it: the first visit must not keep robin's
        // total from appearing on the second.
        phone.press({"#TRAY", "#STANDINGS"});
        EXPECT_TRUE(phone.find("Total: 24 / 600"));
        EXPECT_TRUE(phone.find("Total: 30 / 600"));
    });

    turnOn(robin, [&](Handset& phone) {
        phone.press({"#SHOOT", "#TRAY"});
        erase(phone, "You also leave the match");
        EXPECT_TRUE(phone.find("Matches: 0"));
        // Leaving does not end the match, even for its maker, who can join again without an
        // invitation.
        phone.press("#JOIN_MATCH");
        EXPECT_TRUE(phone.find("Matches: 1"));
        EXPECT_FALSE(phone.find("#JOIN_MATCH"));
        shootAnEnd(phone, 0);

        phone.press({"#SHOOT", "Friends #1", "#TRAY", "#EDIT"});
        phone.type("At night");
        phone.press({"OK", "#TRAY"});
        isOffline = true;
        phone.tap("#DELETE");
        phone.settle();
        EXPECT_FALSE(phone.alert()) << "nobody can say whether friends are in it";
        EXPECT_NE(phone.where().toast, "");
        isOffline = false;
        phone.advance(10'000);
        phone.press("#TRAY");
        phone.tap("#DELETE");
        phone.settle();
        // Online the answer is known: zoe is still in the match, so it is refused without a
        // question.
        EXPECT_FALSE(phone.alert());
        EXPECT_THAT(phone.where().toast, testing::StartsWith("Others have joined your matches here"));
    });
    turnOn(zoe, [&](Handset& phone) {
        phone.press({"#SHOOT", "At night", "#TRAY"});
        EXPECT_FALSE(phone.shows("#EDIT"));
        erase(phone, "need a new invitation");
    });
    // Now that zoe has left, nobody else is in the match and its maker may delete the event. kim
    // never answered, and that invitation has to vanish with it.
    turnOn(robin, [&](Handset& phone) {
        phone.press({"#SHOOT", "At night", "#TRAY"});
        erase(phone, "The invitations to its matches are withdrawn.");
        EXPECT_FALSE(phone.find("At night"));
    });
    turnOn(kim, [](Handset& phone) { EXPECT_FALSE(phone.shows("#INVITATIONS")); });
    EXPECT_EQ(left("tournament") + left("match") + left("event") + left("round"), 0);
}

}  // namespace
