/*
 * Checks what the menu offers for the cloud, with and without a service to talk to. `CloudMenu`
 * runs the app against a test server, while `WithoutCloud` has no addresses and must neither show
 * cloud buttons nor send requests. The tests put device roles, states and rows into the database
 * directly to reach situations that would otherwise take a long exchange, then look at the
 * overlay, the alert or the log.
 */
#include <gmock/gmock.h>

#include "app/routes/menu.h"
#include "base/tr.h"
#include "cloud/UtilsCloud.h"
#include "data/XLogicDatabase.h"
#include "data/sync/utilsCloudState.h"
#include "support/Cloud.h"
#include "support/Journey.h"
#include "support/Scoring.h"

using testing::HasSubstr;

namespace {

// `Cloud` is the first base so that it is constructed before `Journey`, whose constructor receives
// the result of `server()`.
struct CloudMenu : Cloud, Journey {
    explicit CloudMenu(StartOptions options = {.services = allServices}) : Journey(options, server()) {}

    // Scores one shot through the real screens, so that the event, round and end exist as they
    // would for an archer.
    void shootAndGoHome() {
        press({"#SHOOT", "New event", "Target", "OK", "#SCORE_TARGET"});
        thumb::place(*this, 1, {0, 0});
        nav().go(route::SceneMenu{});
        settle();
    }
};
struct CoachsCloudMenu : CloudMenu {
    CoachsCloudMenu() : CloudMenu({.edition = "coach", .services = allServices}) {}
};
struct WithoutCloud : Journey {};

TEST_F(WithoutCloud, OffersNothingThatNeedsOneAndSendsNothing) {
    for (const char* unserved : {"#JOIN_CLOUD", "#SUMMARY", "#CLOUD_STATUS"}) EXPECT_FALSE(shows(unserved));
    press({"#ABOUT", tr("backup_tab")});
    EXPECT_FALSE(shows(tr("sceneOverlayAbout_emailMetricsLink")));
    // A minute gives a request sent by a timer the time to show up in the log.
    advance(60'000);
    EXPECT_TRUE(logged("request").empty());
}

// The database comes from an app that had a service.
TEST_F(WithoutCloud, AnAccountCanStillBeLeftWithAllScores) {
    using namespace utilsCloudState;
    press({"#SHOOT", "New event", "Target", "OK", "#SCORE_TARGET"});
    thumb::place(*this, 1, {0, 0});
    // One pair for each standing an old database may be in: a master at work, a device still
    // synchronizing with or without a decided role, and one that was interrupted while leaving.
    for (const auto& [role, state] : {std::pair{cloudDeviceRole_Master, cloudDeviceState_Authoring},
                                      {cloudDeviceRole_TBD, cloudDeviceState_Synchronizing},
                                      {cloudDeviceRole_VOID, cloudDeviceState_Synchronizing},
                                      {cloudDeviceRole_VOID, cloudDeviceState_Disconnecting}}) {
        SCOPED_TRACE(std::string(role) + ' ' + state);
        setCloudDeviceRole(role);
        setCloudDeviceState(state);
        db().run("DELETE FROM analysis");  // the service had them
        // The role and state are stored first, so the app starts up with them as it would after an
        // update.
        restart();
        press("#ANALYSIS");
        // An active master lacks its analysis because the service is gone and gets told so; the
        // other states must not show that text.
        EXPECT_EQ(shows(tr("cloud_notSetUp")), isActiveMaster());
        back();
        press({"#SETUP", "#CLOUD_DISCONNECT"});
        answer("Yes");
        while (!alert()) advance(1000);
        answer("OK");
        restart();
        EXPECT_EQ(standing(), Standing::None);
        EXPECT_TRUE(shows("Shots: 1 in all, 1 in the last 7 days"));
        // The row deleted above is back, so the device does its own analysis again after leaving.
        EXPECT_EQ(db().first<int>("SELECT count(*) FROM analysis"), 1);
    }
}

TEST_F(CloudMenu, ExplainsTheCloudThenOpensTheAccount) {
    press({"#JOIN_CLOUD", "Decline"});
    EXPECT_EQ(where().overlay, "");
    press({"#JOIN_CLOUD", "Approve"});
    EXPECT_EQ(where().overlay, "overlayCloudAccount");
    back();
    EXPECT_EQ(where().overlay, "");
}

TEST_F(CloudMenu, WithoutAKeyServiceNoPasswordIsAskedFor) {
    // The server goes on running without this one part, and the user must get an explanation in
    // place of the account window.
    lose("keyService");
    press({"#JOIN_CLOUD", "Approve"});
    EXPECT_EQ(alert()->text, tr("cloud_noKeyService"));
    answer("OK");
    settle();
    EXPECT_EQ(where().overlay, "overlayHTMLView");
}

TEST_F(CloudMenu, ADatabaseThatTheServiceWouldRefuseIsMailedOnRequest) {
    // The shot belongs to an archer uuid for which there is no user, which is enough for the
    // database to be turned down.
    db().run(R"(INSERT INTO shot (uuid, ownerUUID, archerUUID, endUUID, shaftUUID, shotInEnd, score, date)
                VALUES (:me, :me, :nobody, :me, :me, 1, 9, 0))",
             {{"me", db().currentUserUUID}, {"nobody", utilsUUID::getUUID()}});
    for (const std::string button : {"No", "Yes"}) {
        press({"#JOIN_CLOUD", "Approve"});
        EXPECT_EQ(alert()->text, tr("utilsCloud_localDBNotSyncable"));
        answer(button);
        settle();
        EXPECT_EQ(where().overlay, "");
    }
    // Counted after both answers, so one mail means that "No" has sent nothing.
    const auto mails = newlyLogged("mail");
    ASSERT_EQ(mails.size(), 1u);
    EXPECT_EQ(mails[0]["to"], "errors@mail.localhost");
    EXPECT_THAT(mails[0]["body"].get<std::string>(), HasSubstr("There are 1 shots"));
}

TEST_F(CoachsCloudMenu, WhoHasShotMayJoin) {
    shootAndGoHome();
    press({"#JOIN_CLOUD", "Approve"});
    EXPECT_EQ(where().overlay, "overlayCloudAccount");
}

TEST_F(CloudMenu, WhoHasLeftBeforeHerEquipmentCameMayReturn) {
    connect(*this);
    // Imitates a device that leaves before its equipment has arrived. Shooting and joining
    // afterwards must work all the same.
    db().run("DELETE FROM equipConfig");
    cloudClient().disconnect();
    while (!alert()) advance(1000);
    answer("OK");
    restart();
    shootAndGoHome();
    press({"#JOIN_CLOUD", "Approve"});
    EXPECT_EQ(where().overlay, "overlayCloudAccount");
}

TEST_F(CloudMenu, TellsThatScoresMayStillCome) {
    connect(*this);
    EXPECT_TRUE(shows("Shots: 0 in all, 0 in the last 7 days"));
    // The count stays 0, but in this state it may be incomplete, so the wording has to change
    // without a restart.
    utilsCloudState::setCloudDeviceState(utilsCloudState::cloudDeviceState_Synchronizing);
    settle();
    EXPECT_TRUE(shows("Shots: 0 here, more may come from the cloud"));
}

TEST_F(CloudMenu, ShowsTheCloudGroupWhileTheDeviceBelongsToAnAccount) {
    press("#SUMMARY");
    EXPECT_EQ(alert()->text, tr("cloudAccountOnlyFeature"));
    answer("OK");
    settle();
    // The same button is tried before and after connecting: first it gives an alert, then it opens
    // its page.
    connect(*this);
    settle();
    EXPECT_TRUE(shows("#ARCHERS"));
    EXPECT_FALSE(shows("#JOIN_CLOUD"));
    press("#SUMMARY");
    EXPECT_EQ(where().overlay, "overlayHTMLView");
}

}  // namespace
