#include "base/tr.h"
#include "data/sync/utilsCloudState.h"
#include "support/Journey.h"
#include "support/samples/matchInvitation.h"
#include "support/samples/people.h"

namespace {

// A connected device with friends. The service is unavailable, which does not matter for a new match.
struct NewMatch : Journey {
    NewMatch() {
        utilsCloudState::setCloudDeviceRole(utilsCloudState::cloudDeviceRole_Master);
        utilsCloudState::setCloudDeviceState(utilsCloudState::cloudDeviceState_Authoring);
        for (const char* name : {"Zoe", "Kim"}) people::relate({name}, XEnumRelationStatus::ESTABLISHED);
        press("#SHOOT");
    }
    static int rows(const std::string& table) {
        // The name is quoted because tests also pass "match", which is an SQL keyword as well. A
        // count gives a row even for an empty table, so there is a value to dereference.
        return *db().first<int>("SELECT count(*) FROM " + quotedName(table));
    }
};

TEST_F(NewMatch, IsMadeOnceItIsNamed) {
    press({"#NEW_EVENT", "#NEW_MATCH"});
    EXPECT_EQ(std::ranges::count(texts(), "3D"), 1) << "friends shoot no 3D";
    press("#NEW_TARGET");
    restart();  // nothing has been created yet
    press({"#SHOOT", "#NEW_EVENT", "#NEW_MATCH", "#NEW_TARGET", "Cancel"});
    // Counts cannot be negative, so a sum of 0 proves that both tables are empty.
    EXPECT_EQ(rows("tournament") + rows("event"), 0);

    press({"#NEW_EVENT", "#NEW_MATCH", "#NEW_TARGET"});
    tap("OK", 2);
    settle();
    EXPECT_EQ(rows("event"), 1);
    press({"#ADD_MATCH", "#SUBMIT"});
    EXPECT_TRUE(shows("Invite friends")) << "nobody is chosen yet";
    press({"Kim", "#SUBMIT", "FITA 18 Meter", "OK", "#SUBMIT", "Cancel"});
    EXPECT_EQ(rows("match") + rows("matchToArcherMap") + rows("round"), 0);

    press({"#ADD_MATCH", "#SUBMIT"});  // Kim again
    press({"FITA 18 Meter", "OK", "#SUBMIT"});
    tap("OK", 2);
    settle();
    EXPECT_EQ(rows("round"), 1);
    // Kim is the only friend chosen, yet two rows are expected: the match counts one participant
    // more than were invited.
    EXPECT_EQ(rows("matchToArcherMap"), 2);
}

struct MatchOfMine : Connected<Journey> {
    void waitForTheCloud() {  // which is asked every minute
        // One second more than the minute, so that a poll falls due wherever in its cycle the
        // clock stands.
        advance(61'000);
        settle();
    }
};

TEST_F(MatchOfMine, WaitsForTheFirstFriendWhoAccepts) {
    press({"#SHOOT", "#NEW_EVENT"});
    EXPECT_FALSE(shows("#NEW_MATCH")) << "nobody was asked";
    back();
    const auto zoe = people::relate({"Zoe"}, XEnumRelationStatus::REQUESTED, true);
    press({"#NEW_EVENT", "#NEW_MATCH"});
    EXPECT_EQ(where().toast, tr("newMatch_nobodyAccepted"));
    EXPECT_EQ(where().popups.size(), 1u);
    zoe->statusEnum = XEnumRelationStatus::ESTABLISHED;
    zoe->save();
    // The same button that gave only a toast now opens a second popup, because the relation has
    // been saved as ESTABLISHED in between.
    press("#NEW_MATCH");
    EXPECT_EQ(where().popups.size(), 2u) << "target or field";
}

TEST_F(MatchOfMine, IsForFriendsAndKeepsWhoIsInItAlready) {
    standIn::Phone zoe = friends::befriend(*this, "zoe");
    friends::befriend(*this, "kim");
    phone("ned").get("frindUserRequest/" + friends::myself());  // has asked, and got no answer
    restart();
    waitForTheCloud();
    press({"#SHOOT", "#NEW_EVENT", "#NEW_MATCH", "#NEW_TARGET", "OK", "#ADD_MATCH"});
    EXPECT_TRUE(shows("zoe") && shows("kim"));
    EXPECT_FALSE(shows("ned"));
    press({"zoe", "#SUBMIT", "FITA 18 Meter", "OK", "#SUBMIT", "OK"});

    waitForTheCloud();  // it gets the invitation
    // Zoe ends the friendship after the match has invited her. She must still be listed below, as
    // a participant and no longer as a friend.
    zoe.get("unfriendUser/" + friends::myself());
    waitForTheCloud();
    press({"#TRAY", "#ARCHERS"});
    EXPECT_TRUE(shows("zoe") && shows("kim"));
    EXPECT_FALSE(shows("ned"));
    press("#UNINVITE");
    EXPECT_EQ(std::ranges::count(controls(), "#INVITE", &test::Control::name), 1) << "that of kim";
}

}  // namespace
