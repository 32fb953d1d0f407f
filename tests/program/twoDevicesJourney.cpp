/*
 * Runs the services and lets a phone and a tablet take turns on one account, checking that arrows
 * entered on one show up on the other. Each block is one run of the app: a Hand starts in its
 * device's folder and goes on from what the last Hand there left behind. The order matters, since
 * the account must exist before the tablet joins it, and a device must have sent its shots before
 * the other one looks.
 */
#include <gmock/gmock.h>

#include "base/tr.h"
#include "cloud/UtilsCloud.h"
#include "data/XLogicDatabase.h"
#include "support/RunningServices.h"
#include "support/Scoring.h"
#include "support/firstPages.h"
#include "support/startSetUp.h"

using firstPages::fillIn;
using testing::IsSupersetOf;

namespace {

// One of the archer's two devices, on a real network.
struct Hand : Handset {
    Hand(const RunningServices& services, const TemporaryFolder& folder, const std::string& name,
         unsigned seed)
        : Handset({.folder = folder.path, .seed = seed, .services = services.settings(), .device = name}) {
        // The program is chosen before start, because start runs it.
        test::program(startSetUp);
        start();
        settle();
        advance(2000);  // until the service has answered
    }
    void cameToRest(const std::string& after) override {
        // Flaws are reported after the step at which they appear, so the failure names that step.
        for (const std::string& flaw : flaws()) ADD_FAILURE() << "flaw after " << after << ": " << flaw;
    }

    void chooseInAccount(const std::string& way) {
        press({"#JOIN_CLOUD", "Approve"});
        press(way);
        fillIn(*this, "#USERNAME", "robin");
        fillIn(*this, "#PASSWORD", "oak tree");
    }
    void doIt() { press(tr("sceneCloudAccount_buttonDoIt")); }
    void agree(const std::string& text, const std::string& button = "OK") {
        // Answers come over a real network, so this waits up to 60 steps of one second and stops
        // as soon as a message is there.
        for (int seconds = 0; seconds < 60 && !alert(); ++seconds) advance(1000);
        ASSERT_TRUE(alert()) << "expected: " << text;
        EXPECT_EQ(alert()->text, text);
        answer(button);
        settle();
    }
    void becomeInStep() {  // the app ends by itself
        agree(tr("connectedRestartRequired"));
        EXPECT_TRUE(ended());
    }
};

int number(const char* sql) {
    // A query without a row gives -1, which no count can equal.
    return db().first<int>(sql).value_or(-1);
}

TEST(TwoDevicesOverHttps, ShowTheSameArrows) {
    RunningServices services;
    const TemporaryFolder phone, tablet;
    {
        Hand hand(services, phone, "phone", 1);
        hand.chooseInAccount(tr("sceneCloudAccount_createNew"));
        fillIn(hand, "#EMAIL", "robin@sherwood.example");
        hand.doIt();
        hand.agree(tr("sceneCloudAccount_createdInfoBeta"));
        fillIn(hand, "#CODE", services.activationCode());
        hand.doIt();
        hand.becomeInStep();
    }
    {
        Hand hand(services, phone, "phone", 2);
        hand.press({"#SHOOT", "New event", "Target", "OK", "#SCORE_TARGET"});
        // One and a half rings from the centre is a 9, so three arrows make 27 of 30.
        for (const int slot : {1, 2, 3}) thumb::place(hand, slot, {0, 1.5 * thumb::ring});
        // Gives the shots time to reach the service before the block ends this run.
        hand.advance(20'000);
    }
    {
        Hand hand(services, tablet, "tablet", 3);
        hand.chooseInAccount(tr("sceneCloudAccount_existingAccount"));
        hand.doIt();
        hand.agree(tr("sceneCloudAccount_uuidInUseOfNew"), "Yes");
        hand.becomeInStep();
    }
    {
        Hand hand(services, tablet, "tablet", 4);
        EXPECT_TRUE(hand.find("Shots: 3 in all"));
        hand.press("#SHOOT");
        EXPECT_TRUE(hand.find("27 / 30"));
        hand.press("#CLOUD_STATE", 2);
        EXPECT_TRUE(hand.shows(tr("xdBDCloudEventOptions_breakLock")));
        hand.press("OK");
        hand.press({"Event #1", "Event #1", "#SCORE_TARGET", "#PLUS"});
        // Two and a half rings out is an 8, and 27 + 8 = 35 of 40 is what the phone must show
        // later.
        thumb::place(hand, 1, {0, 2.5 * thumb::ring});
        hand.advance(20'000);
    }
    {
        Hand hand(services, phone, "phone", 5);
        hand.advance(5000);
        hand.press("#SHOOT");
        EXPECT_TRUE(hand.find("35 / 40"));
        hand.press("#HOME");
        EXPECT_TRUE(hand.find("Shots: 4 in all"));
        EXPECT_EQ(number("SELECT count(*) FROM analysis"), 0) << "the service computes the reports";
        hand.press({"#ANALYSIS", "Create"});
        hand.advance(3000);
        EXPECT_TRUE(hand.find("Shots: 4 / 4"));
        hand.press("#HOME");
        // The message asks for a restart, so the device works on its own from the next start.
        cloudClient().disconnect();
        hand.agree(tr("overlayCloudAccount_restartRequired"));
        EXPECT_TRUE(hand.ended());
    }
    Hand hand(services, phone, "phone", 6);
    EXPECT_TRUE(hand.shows("#JOIN_CLOUD"));
    // One row for each of the 4 shots, on a device that held none while it was connected.
    EXPECT_EQ(number("SELECT count(*) FROM analysis"), 4) << "and now this device does";
}

}  // namespace
