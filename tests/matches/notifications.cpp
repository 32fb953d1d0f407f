#include "base/tr.h"
#include "cloud/UtilsCloud.h"
#include "support/Journey.h"
#include "support/samples/matchInvitation.h"

using standIn::Trouble;

namespace {

struct Invited : Connected<Journey> {
    // The member zoe is initialised before this body runs, so the friendship has already been made
    // when the app restarts.
    Invited() {
        restart();
        advance(2000);  // it has heard that the service is there
    }
    void waitForTheCloud() {  // which is asked every minute
        advance(61'000);
        settle();
    }
    // Counts the requests logged since the last look whose text contains the given words. Asking
    // uses the log up, so a second call sees only what came after the first.
    std::size_t sent(const std::string& request) {
        std::size_t count = 0;
        for (const Json& each : newlyLogged("request"))
            count += each.dump().find(request) != std::string::npos;
        return count;
    }
    static int rows(const std::string& table) {
        return *db().first<int>("SELECT count(*) FROM " + quotedName(table));
    }
    standIn::Phone zoe = friends::befriend(*this, "zoe");
};

TEST_F(Invited, AnArcherJoinsAMatchAndLandsOnItsRound) {
    EXPECT_FALSE(shows("#INVITATIONS"));
    const std::string match = friends::invite(zoe, "Sunday Vegas");
    waitForTheCloud();
    EXPECT_TRUE(shows("#INVITATIONS"));
    press("#NOTIFICATIONS");
    EXPECT_TRUE(find("Sunday Vegas  (zoe)"));

    // The first two fail while the service is asked to join, the last two later, while the records
    // of the match are pulled. In each case the invitation must stay and no round may be left
    // behind.
    const std::initializer_list<std::pair<const char*, Trouble>> failures = {
        {"joinMatch", {Trouble::Refused}},
        {"joinMatch", {Trouble::Lost}},
        {"countRecordsToPull", {Trouble::BadGateway}},
        {"pullChangeRecords", {Trouble::Noise}}};
    for (const auto& [request, trouble] : failures) {
        zoe.push("user", {{"uuid", zoe.user}, {"name", "zoe"}, {"type", "ARCHER"}});  // something to pull
        // A trouble is spent on one request. The next turn of the loop therefore gets past this
        // step, which is how the later cases reach the pull at all.
        service.troubles[request] = {trouble};
        press("#join");
        EXPECT_TRUE(shows("#join")) << request;
        EXPECT_EQ(rows("round"), 0);
        advance(1000);  // else the next tap would count as the second half of a double tap
    }

    service.troubles["joinMatch"] = {{Trouble::Late, "", 900}};
    // The count is dropped on purpose: the call clears away the joinMatch requests of the failed
    // attempts, which would otherwise be counted below.
    sent("");
    tap("#join");
    advance(300);
    const ui::Rect list = find("Sunday Vegas  (zoe)").value();
    // Comes 300 ms after the first tap, while the answer that is 900 ms late is still out. It is
    // aimed by position, 20 to the right of and 30 below the corner of the invitation's text, so
    // it does not depend on #join still being there.
    tapAt({list.x + 20, list.y + 30});
    settle();
    EXPECT_EQ(sent("joinMatch"), 1) << "it has not answered yet";
    EXPECT_EQ(where().scene, "sceneBrowserEvent");
    EXPECT_TRUE(where().popups.empty());
    EXPECT_TRUE(find("Sunday Vegas"));
    EXPECT_EQ(rows("notification"), 0);
    EXPECT_EQ(service.participants[match][friends::myself()], "JOINED");
    press("#HOME");
    EXPECT_FALSE(shows("#INVITATIONS"));
}

TEST_F(Invited, AnArcherWhoWaitsForItSeesItCome) {
    const std::string first = friends::invite(zoe, "First", 0);
    press("#NOTIFICATIONS");
    // Four seconds are far less than the minute between polls, so the invitation can only be here
    // because opening the list asked for it.
    advance(4000);
    EXPECT_TRUE(find("First  (zoe)")) << "the cloud is asked at once";
    friends::invite(zoe, "Second", 1);
    waitForTheCloud();
    EXPECT_TRUE(find("First  (zoe)") && find("Second  (zoe)"));
    zoe.get("uninviteArcherToMatch/" + first + '/' + friends::myself());
    waitForTheCloud();
    EXPECT_FALSE(find("First  (zoe)"));
    // The first invitation was withdrawn, so the second is the one declined, and the table must
    // end up empty.
    press("#decline");
    EXPECT_EQ(rows("notification"), 0);
}

TEST_F(Invited, DecliningLeavesTheOthersAndARoundThatIsThereCanBeShot) {
    const std::string first = friends::invite(zoe, "First", 0), second = friends::invite(zoe, "Second", 1);
    waitForTheCloud();
    press("#NOTIFICATIONS");
    press("#decline");
    EXPECT_EQ(rows("notification"), 1);
    // Either invitation may be the one that was declined, so the two comparisons only have to
    // agree. If it was the first, both are true; if it was the second, the first is still INVITED,
    // the second is DECLINED, and both are false.
    EXPECT_EQ(service.participants[first][friends::myself()] == "DECLINED",
              service.participants[second][friends::myself()] == "INVITED");
    press("#join");
    press("#HOME");

    // Both matches ask again, but one is already joined and has its round. A single decline must
    // therefore empty the list.
    zoe.get("inviteArcherToMatch/" + first + '/' + friends::myself());
    zoe.get("inviteArcherToMatch/" + second + '/' + friends::myself());
    waitForTheCloud();
    press("#NOTIFICATIONS");
    EXPECT_TRUE(shows("#join"));
    press("#decline");
    EXPECT_TRUE(shows("No invitations yet. When a friend invites you to a match, it appears here."));
    back();
    EXPECT_FALSE(shows("#INVITATIONS"));
}

TEST_F(Invited, WhoHasLeftATournamentCanBeAskedAgain) {
    const std::string match = friends::invite(zoe, "Sunday Vegas");
    waitForTheCloud();
    press({"#NOTIFICATIONS", "#join", "#TRAY"});
    tap("#DELETE");
    advance(500);
    answer("Yes");
    settle();
    EXPECT_EQ(service.participants[match][friends::myself()], "UNJOINED");
    EXPECT_EQ(rows("round"), 0);
    // Deleting the round took the archer out of the match but left the event. That goes in a
    // second step, and its match and tournament must go with it, so that joining again starts from
    // nothing.
    press({"League", "#TRAY"});
    tap("#DELETE");
    advance(500);
    answer("Yes");
    settle();
    EXPECT_EQ(rows("event") + rows("match") + rows("tournament"), 0);

    press("#HOME");
    zoe.get("inviteArcherToMatch/" + match + '/' + friends::myself());
    waitForTheCloud();
    press({"#NOTIFICATIONS", "#join"});
    EXPECT_EQ(rows("round"), 1);
}

// She has deleted the round, the service has taken her out of the match, and its reply was lost.
TEST_F(Invited, WhoIsOutOfAMatchButStillHasItsRoundIsInItAgainOnceSheShoots) {
    const std::string match = friends::invite(zoe, "Sunday Vegas");
    // A reference into the service: later checks read the status of that moment, and the lambda
    // below can set it.
    std::string& status = service.participants[match][friends::myself()];
    waitForTheCloud();
    press({"#NOTIFICATIONS", "#join", "#HOME"});
    // Kept to prove at the end that shooting again used this very round and added no other.
    const auto round = db().first<std::string>("SELECT uuid FROM round");
    // Brings about the state described above: the service counts the archer as out, while the
    // device still has the round. The new invitation then offers #shoot instead of #join.
    const auto isInvitedAgain = [&] {
        status = "UNJOINED";
        zoe.get("inviteArcherToMatch/" + match + '/' + friends::myself());
        waitForTheCloud();
        press("#NOTIFICATIONS");
    };
    isInvitedAgain();
    service.troubles["joinMatch"] = {{Trouble::Lost}};
    press("#shoot");
    EXPECT_EQ(where().scene, "sceneBrowserEvent") << "the round can be shot without a signal, too";
    // The request was lost, so the service has not heard of it. The invitation stays, and the
    // second #shoot below makes up for it.
    EXPECT_EQ(status, "INVITED");
    press({"#HOME", "#NOTIFICATIONS", "#shoot"});
    EXPECT_EQ(where().scene, "sceneBrowserEvent");
    EXPECT_EQ(status, "JOINED");
    EXPECT_EQ(rows("notification"), 0);
    press("#HOME");

    isInvitedAgain();
    db().run("UPDATE event SET lockedToDeviceUUID='tablet'");
    // The statement above changes the table directly. Without this, objects already loaded could
    // go on showing the event as unlocked.
    db().uncacheAll();
    press("#shoot");
    EXPECT_EQ(status, "JOINED") << "no round has to be added";
    EXPECT_EQ(db().all<std::string>("SELECT uuid FROM round"), std::vector{round.value()});
}

TEST_F(Invited, WhoMayNotJoinReadsWhyAndTheLogHasALine) {
    const std::string match = friends::invite(zoe, "Sunday Vegas");
    waitForTheCloud();
    press("#NOTIFICATIONS");
    // Tries to join once, expects exactly one new line in syslog and returns the toast. The toast
    // is read before the ten seconds pass, and that wait keeps one attempt apart from the next.
    const auto refusal = [&] {
        const int before = rows("syslog");
        tap("#join");
        advance(1000);
        EXPECT_EQ(rows("syslog"), before + 1);
        const std::string told = where().toast;
        advance(10'000);
        return told;
    };
    service.troubles["joinMatch"] = {{Trouble::Refused}};
    EXPECT_EQ(refusal(), tr("utilsMatch_notOpen"));
    // The match is now deleted at the service, so the reason given must differ from that of a
    // plain refusal.
    service.tables["match"][match].isDeleted = true;
    EXPECT_EQ(refusal(), tr("error_notPresentLocally"));
}

TEST_F(Invited, AnAppThatEndsWhileItsArcherJoinsLetsThemJoinAgain) {
    const std::string match = friends::invite(zoe, "Sunday Vegas");
    waitForTheCloud();
    press("#NOTIFICATIONS");
    // Both answers to the count are held back. One second after the tap the service has the archer
    // as JOINED, but the pull is not done, and that is when the app ends.
    service.troubles["countRecordsToPull"] = {{Trouble::Late}, {Trouble::Late, "", 5000}};
    tap("#join");
    advance(1000);
    EXPECT_EQ(service.participants[match][friends::myself()], "JOINED");
    restart();
    waitForTheCloud();
    // The invitation has outlived the restart although the service already says JOINED, and
    // joining a second time must give one round, not fail or give two.
    press({"#NOTIFICATIONS", "#join"});
    EXPECT_EQ(rows("round"), 1);
}

TEST_F(Invited, AMatchWaitsWhileAnotherDeviceHasItsEvent) {
    const std::string first = friends::invite(zoe, "First");
    waitForTheCloud();
    press({"#NOTIFICATIONS", "#join", "#HOME"});
    const std::string second = standIn::rowId(1900);
    // The second match is a copy of the first with its own uuid and name, so it belongs to the
    // same event. That is why two rounds in one event are expected at the end.
    Json match = service.tables["match"][first].columns;
    match.update({{"uuid", second}, {"name", "Second"}});
    match.erase("ownerUUID");
    zoe.push("match", match);
    zoe.get("inviteArcherToMatch/" + second + '/' + friends::myself());
    waitForTheCloud();
    db().run("UPDATE event SET lockedToDeviceUUID='tablet'");
    db().uncacheAll();

    press({"#NOTIFICATIONS", "#join"});
    EXPECT_TRUE(shows(tr("xdCardEvent_lockedToAnotherDevice")));
    // The lock is noticed before the service takes the archer in, so nothing has to be undone
    // there and the invitation can still be accepted later.
    EXPECT_EQ(service.participants[second][friends::myself()], "INVITED");
    back();
    press("#SHOOT");
    EXPECT_TRUE(find("#icons/lock.png"));
    press("#CLOUD_STATE", 2);  // the tournament is zoe's, but the event in it is the archer's own
    press("OK");
    EXPECT_FALSE(find("#icons/lock.png"));
    press({"#HOME", "#NOTIFICATIONS", "#join"});
    EXPECT_EQ(rows("round"), 2);
    EXPECT_EQ(rows("event"), 1);
}

TEST_F(Invited, AnInvitationWhoseMatchMayStillComeIsKept) {
    // The invitation points to the archer's own uuid, which is that of no match, so it stands for
    // one whose match has not arrived.
    db().run(R"(INSERT INTO notification (uuid, ownerUUID, toUUID, recordUUID, notificationType, isRead, date)
                VALUES (:me, :me, :me, :me, 'MATCH_INVITE', 0, 1))",
             {{"me", db().currentUserUUID}});
    const std::initializer_list<std::pair<const char*, Trouble>> pulls = {
        {"countRecordsToPull", {Trouble::Late, "", 5000}}, {"pullChangeRecords", {Trouble::BadGateway}}};
    for (const auto& [request, trouble] : pulls) {
        zoe.push("user", {{"uuid", zoe.user}, {"name", "zoe"}, {"type", "ARCHER"}});  // something to pull
        service.troubles[request] = {trouble};
        // Starts a pull just before the list is opened. The first is still waiting for its answer,
        // the second fails; neither proves that the match does not exist, so the row must stay
        // although nothing is listed.
        cloudClient().syncMirrorWithCloud({});
        press("#NOTIFICATIONS");
        EXPECT_EQ(rows("notification"), 1) << request;
        EXPECT_TRUE(shows("No invitations yet. When a friend invites you to a match, it appears here."));
        back();
        // Outlasts the answer that is 5000 ms late, so that it cannot reach into the next turn.
        advance(6000);
    }
    // Now a pull succeeds and still brings no match, so the invitation may be removed.
    waitForTheCloud();
    press("#NOTIFICATIONS");
    EXPECT_EQ(rows("notification"), 0);
}

}  // namespace
