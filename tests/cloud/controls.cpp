/*
 * Presses the buttons in the settings that fetch everything again or disconnect, and checks which
 * arrows survive. The fixture starts in the account, scores and uploads three arrows and opens the
 * settings, so a test begins with 3 shots that sum to 29. Lost, late or unheard replies are queued
 * ahead of the request they should hit. After a reset or a disconnection the program asks to be
 * started again, and the result is judged in the run that follows.
 */
#include <gmock/gmock.h>

#include "app/routes/menu.h"
#include "base/tr.h"
#include "data/sync/XLogicChangeLog.h"
#include "data/sync/utilsCloudState.h"
#include "model/people/XLogicUser.h"
#include "model/scoring/XLogicRound.h"
#include "support/Cloud.h"
#include "support/OnScreen.h"
#include "support/samples/matchRounds.h"
#include "support/shooting.h"

using testing::HasSubstr;
using testing::Not;

namespace {

struct CloudControls : testing::Test, Connected<OnScreen> {
    // The upload has to be finished before the settings are opened, or the question about fetching
    // again would warn of unsent changes.
    CloudControls() {
        shooting::shoot(*shooting::newRound("Vegas 300"), "X 10 9");
        advance(60'000);  // all is uploaded
        nav().go(route::SceneMenu{});
        settle();
        press("#SETUP");
    }
    // A shot without a score is an arrow not yet shot, so it is left out.
    int shots() { return *db().first<int>("SELECT count(*) FROM shot WHERE score IS NOT NULL"); }
};

TEST_F(CloudControls, ANoChangesNothing) {
    for (const char* button : {"#CLOUDRESYNC", "#CLOUD_DISCONNECT"}) {
        press(button);
        ASSERT_TRUE(alert());
        answer("No");
        settle();
    }
    EXPECT_EQ(shots(), 3);
    EXPECT_TRUE(utilsCloudState::isActiveMaster());
}

TEST_F(CloudControls, EverythingIsFetchedAgain) {
    const auto name = fetchCurrentUser()->name;
    // The archer has put an old copy of the folder back, of which the service knows nothing.
    db().run("UPDATE shot SET score=1 WHERE score IS NOT NULL; UPDATE user SET name='Old name'");
    // The SQL went past the objects already loaded, which would otherwise still show the values
    // from before.
    db().uncacheAll();
    press("#CLOUDRESYNC");
    answer("Yes");
    EXPECT_TRUE(where().isBusy);  // otherwise an arrow shot in the meantime would be deleted, too
    settle();
    advance(10'000);
    EXPECT_THAT(alert()->text, HasSubstr("start it again"));
    answer("OK");
    restart();
    advance(10'000);
    EXPECT_EQ(shots(), 3);
    // 10 + 10 + 9 = 29 can only come from the service; the old copy would give 3.
    EXPECT_EQ(db().first<int>("SELECT sum(score) FROM shot"), 29);
    EXPECT_EQ(fetchCurrentUser()->name, name);
    EXPECT_TRUE(utilsCloudState::isActiveMaster());
}

// The service has done its part, but this device has heard nothing of it.
TEST_F(CloudControls, AResetWithoutAnAnswerCutsNoDeviceOff) {
    const auto match = matchRounds::newMatch("Vegas 300");
    const Uuid round = matchRounds::ownRoundIn(*match)->uuid;
    advance(60'000);
    service.troubles["purgeDeviceState"].push_back({standIn::Trouble::Unheard});
    press("#CLOUDRESYNC");
    answer("Yes");
    advance(30'000);
    ASSERT_TRUE(alert());
    EXPECT_THAT(alert()->text, HasSubstr("start it again"));
    answer("OK");
    restart();
    advance(10'000);
    EXPECT_EQ(utilsCloudState::standing(), utilsCloudState::Standing::InStep);
    // The round must come back as part of its match, not merely with its arrows.
    EXPECT_EQ(fetch<XLogicRound>(round)->matchUUID, match->uuid);
    EXPECT_EQ(shots(), 3);
}

// While the service is silent, the screen is free again.
TEST_F(CloudControls, ALateResetDeletesNoArrowsShotMeanwhile) {
    service.troubles["purgeDeviceState"].push_back({standIn::Trouble::Late, "", 20'000});
    press("#CLOUDRESYNC");
    answer("Yes");
    // With this request lost as well, the screen is released before the reply to the reset, due
    // after 20 seconds, comes in.
    service.troubles["availability"].push_back({standIn::Trouble::Lost});
    advance(10'000);
    ASSERT_FALSE(where().isBusy);
    shooting::shoot(*shooting::newRound("Vegas 300"), "8");
    // The late reply arrives in this time; the three old arrows and the new one must all outlast
    // it.
    advance(30'000);
    EXPECT_EQ(shots(), 4);
}

TEST_F(CloudControls, WhatWaitsIsSentBeforeEverythingIsFetched) {
    const auto round = shooting::newRound("Vegas 300");
    const auto isKnown = [&] { return service.tables["round"].contains(std::string(round->uuid.text())); };
    // Only the first attempt is lost, so the round is still unsent at the first question and gets
    // through at the second.
    service.troubles["masterPushRowToServer"].push_back({standIn::Trouble::Lost});
    press("#CLOUDRESYNC");
    // Counted while the question is open, so that it can be compared with the number in its text.
    const int waiting = changeLog().countUnsentChanges();
    EXPECT_THAT(alert()->text, HasSubstr("will be lost: " + std::to_string(waiting) + "."));
    // A new round brings more records than just itself.
    EXPECT_GT(waiting, 1);
    EXPECT_FALSE(isKnown());
    answer("No");

    // Pressing again sends what was waiting, so this question has no loss to mention.
    press("#CLOUDRESYNC");
    EXPECT_THAT(alert()->text, Not(HasSubstr("lost")));
    EXPECT_TRUE(isKnown());
    answer("No");
    settle();
    EXPECT_FALSE(where().isBusy);
}

TEST_F(CloudControls, NobodyHasToWaitUntilAllIsSent) {
    service.troubles["masterPushRowToServer"].push_back({standIn::Trouble::Late, "", 20'000});
    shooting::newRound("Vegas 300");
    press("#CLOUDRESYNC");
    advance(1000);
    EXPECT_EQ(alert()->text, tr("sceneCloudAccountStatus_sendingFirst"));
    // Cancel gives up the reset but not the sending: a minute later no question has come up and
    // nothing is left to send.
    answer("Cancel");
    advance(60'000);
    EXPECT_FALSE(alert());
    EXPECT_EQ(changeLog().countUnsentChanges(), 0);
}

TEST_F(CloudControls, ArrowsShotBeforeTheEquipmentIsBackNameTheSetup) {
    // Noted before the reset, which empties the table of setups for a while.
    const Uuid setup = *fetchCurrentUser()->currentEquipConfigUUID;
    service.troubles["masterSyncDifference"] = {{standIn::Trouble::Lost}};
    press("#CLOUDRESYNC");
    answer("Yes");
    advance(3000);
    // Makes sure that the arrow is really shot during the gap, when only the setup's UUID can be
    // known.
    ASSERT_EQ(db().first<int>("SELECT count(*) FROM equipConfig"), 0);
    shooting::shoot(*shooting::newRound("Vegas 300"), "X");
    EXPECT_EQ(db().first<Uuid>("SELECT equipConfigUUID FROM shot WHERE score=10"), setup);
}

// Leaving takes effect with the restart, so the arrows and the button for joining are looked for
// in the new run.
TEST_F(CloudControls, ADisconnectedDeviceKeepsItsShotsAndMayJoinAgain) {
    press("#CLOUD_DISCONNECT");
    answer("Yes");
    settle();
    advance(5000);
    EXPECT_THAT(alert()->text, HasSubstr("start again"));
    answer("OK");
    restart();
    settle();
    EXPECT_EQ(shots(), 3);
    EXPECT_TRUE(shows("#JOIN_CLOUD"));
}

}  // namespace
