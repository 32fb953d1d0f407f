/*
 * Shows HTML pages in an overlay and checks what the archer sees when the service answers, fails,
 * is away or answers too late. A test puts its replies under their paths, shows a page and lets
 * time pass before it looks at the overlay, the toast or the alert. The fixture begins with a
 * device that is in the account, and the one test about a missing account changes that first.
 */
#include "app/routes/cloud.h"
#include "data/sync/utilsCloudState.h"
#include "service.h"

using testing::ElementsAre;
using testing::IsSupersetOf;

namespace {

struct CloudPage : testing::Test, WithService {
    CloudPage() { utilsCloudState::setCloudDeviceState(utilsCloudState::cloudDeviceState_Authoring); }

    void show(route::OverlayHTMLView page) {
        page.title = "Recent activity";
        nav().overlay(nav().showing(), page);
        nextFrame();
    }
    void showReport() {
        show({.securePath = "secure/activityReport/me", .callback = [this] { ++submitted; }});
    }
    int submitted = 0;
};

TEST_F(CloudPage, IsShownWhateverItsStatus) {
    service.replies["secure/activityReport/me"] = sys::Reply{.status = 500, .body = "<p>312 arrows</p>"};
    showReport();
    settle();
    EXPECT_TRUE(shows("312 arrows"));
    press("#SUBMIT", 2);
    EXPECT_EQ(submitted, 1);
    EXPECT_EQ(where().overlay, "");
}

TEST_F(CloudPage, IsFetchedOnceTheServiceAnswersAgain) {
    service.replies["public/availability"] = sys::Reply{.status = 502};
    service.replies["secure/activityReport/me"] = sys::Reply{.status = 200, .body = "<p>312 arrows</p>"};
    // Gives the device time to find out that the service is away, so the page has to wait instead
    // of failing.
    advance(6000);
    showReport();
    advance(6000);
    EXPECT_FALSE(shows("312 arrows"));
    service.replies.erase("public/availability");
    // The archer does nothing here: the waiting page is fetched once availability has been asked
    // again.
    advance(12'000);
    EXPECT_TRUE(shows("312 arrows"));
}

TEST_F(CloudPage, SaysOnlyOnceThatItNeedsAnAccount) {
    utilsCloudState::setCloudDeviceState(utilsCloudState::cloudDeviceState_Disconnected);
    showReport();
    EXPECT_EQ(where().toast, tr("cloudAccountOnlyFeature"));
    // Long enough for the toast to go. A second one would still be showing.
    advance(9000);
    EXPECT_EQ(where().toast, "");
}

TEST_F(CloudPage, ThatArrivesAfterTheArcherLeftIsDropped) {
    service.replies["secure/activityReport/me"] = {};
    showReport();
    // Going back before settle means that the reply finds no page to fill. It must neither reopen
    // the overlay nor leave the screen busy.
    back();
    settle();
    EXPECT_EQ(where().overlay, "");
    EXPECT_FALSE(where().isBusy);
}

TEST_F(CloudPage, AFailureIsAPlainSentence) {
    // The body of a failed request holds markup, which must not get into the page.
    service.replies["secure/activityReport/me"] =
        sys::Reply{.networkError = true, .body = "<img src='x'> & <b>"};
    showReport();
    settle();
    EXPECT_TRUE(shows("Error encountered communicating with QELCloud."));
}

TEST_F(CloudPage, MayLieAtAWebAddressAndSaysWhenThatFails) {
    service.replies["rules"] = sys::Reply{.status = 200, .body = "<p>Six arrows an end</p>"};
    service.replies["gone"] = sys::Reply{.networkError = true, .body = "No such host"};
    show({.url = "https://archery.localhost/rules"});
    settle();
    EXPECT_TRUE(shows("Six arrows an end"));
    back();

    show({.url = "https://archery.localhost/gone"});
    settle();
    EXPECT_EQ(alert()->title, "Error!");
    EXPECT_EQ(alert()->text, "No such host");
    answer("OK");
    settle();
    // Answering the alert closes only the alert, and the page stays open beneath it.
    EXPECT_EQ(where().overlay, "overlayHTMLView");
    EXPECT_FALSE(where().isBusy);
}

TEST_F(CloudPage, AnAnswerClosesNothingByItself) {
    std::vector<std::string> answers;
    show({.tlatorKey = "xdQECloudBeta_splaination",
          .approveCallback = [&] { answers.push_back("approve"); },
          .declineCallback = [&] { answers.push_back("decline"); }});
    // The second button can be pressed only because the first has left the page open.
    press({"Approve", "Decline"});
    EXPECT_THAT(answers, ElementsAre("approve", "decline"));
    EXPECT_EQ(where().overlay, "overlayHTMLView");
}

}  // namespace
