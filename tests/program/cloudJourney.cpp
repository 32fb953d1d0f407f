#include <gmock/gmock.h>

#include "base/tr.h"
#include "data/sync/utilsCloudState.h"
#include "support/Cloud.h"
#include "support/Journey.h"
#include "support/firstPages.h"

using firstPages::fillIn;
using testing::HasSubstr;

namespace {

// Cloud comes first among the bases because server() is called while Journey is being constructed.
struct CloudJourney : Cloud, Journey {
    CloudJourney() : Journey({.services = allServices}, server()) {}

    void openAccount() { press({"#JOIN_CLOUD", "Approve"}); }
    void doIt() { press("Continue"); }
    void agree(const std::string& toWhat) {
        // A failed ASSERT leaves only this function; the calling test goes on.
        ASSERT_TRUE(alert()) << "instead of: " << toWhat;
        EXPECT_THAT(alert()->text, HasSubstr(toWhat));
        answer("OK");
        settle();
    }
    // Needs at least one account, as begin() of an empty map must not be read. The test asserts
    // the size beforehand.
    const standIn::Account& account() { return service.accounts.begin()->second; }
};

TEST_F(CloudJourney, AnArcherJoinsWithAPauseToReadTheMail) {
    openAccount();
    press("Create a new account");
    fillIn(*this, "#USERNAME", "robin");
    fillIn(*this, "#PASSWORD", "oak tree");
    fillIn(*this, "#EMAIL", "robin@sherwood.example");
    // Pressed twice, yet only one account may come of it.
    press("Continue", 2);
    agree("Your account is ready");
    ASSERT_EQ(service.accounts.size(), 1u);

    suspend();  // the code is in the mail
    resume();
    settle();
    EXPECT_FALSE(ended());
    fillIn(*this, "#CODE", "guess");
    doIt();
    // A wrong code leaves the account waiting, and it still waits after the restart, when the
    // right code is entered.
    EXPECT_TRUE(utilsCloudState::fetchNeedsActivation());
    back();
    restart();
    openAccount();
    press("Activate my account");
    fillIn(*this, "#CODE", account().code);
    doIt();
    advance(10'000);
    agree("start it again");
    EXPECT_TRUE(ended());

    restart();
    advance(10'000);
    EXPECT_TRUE(shows("#ARCHERS"));
    EXPECT_FALSE(shows("#JOIN_CLOUD"));
}

TEST_F(CloudJourney, AnArcherComesBackToAnAccountThatIsHalfForgotten) {
    phone("marian");
    openAccount();
    press("Log in to my account");
    fillIn(*this, "#USERNAME", "marian");
    fillIn(*this, "#PASSWORD", "guess");
    doIt();
    EXPECT_EQ(where().toast, tr("overlayCloudAccount_loginFailed"));
    EXPECT_TRUE(utilsCloudState::isDeviceDisconnected());

    press("I forgot my user name or password");
    fillIn(*this, "#EMAIL", "marian@example.org");
    doIt();
    agree("An e-mail is on its way");
    EXPECT_FALSE(service.mails.empty());

    press({"Log in to my account", "#PASSWORD"});
    // The page still holds the five letters of "guess", which have to go before the right password
    // is typed.
    for (int letter = 0; letter < 5; ++letter) key("delete");
    type("secret\n");
    settle();
    doIt();
    EXPECT_THAT(alert()->text, HasSubstr("Your account will replace what you entered"));
    answer("Yes");
    settle();
    advance(10'000);
    agree("start it again");
    restart();
    advance(10'000);
    EXPECT_TRUE(shows("#ARCHERS"));
    press("#SETUP");
    EXPECT_TRUE(shows("marian"));
}

}  // namespace
