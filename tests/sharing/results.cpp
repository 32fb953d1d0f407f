/*
 * Shares results as the archer would, by opening a summary and pressing its buttons, and then
 * reads from the device's log what was mailed, offered or posted. Results is for phones with their
 * own dialog for sharing; ByLogin repeats its tests on kinds without one, where mails are plain
 * text and Facebook is reached by a login. Tests read the log through newlyLogged(), so the order
 * of these calls matters: each one leaves only later entries to the next. The replies of the
 * networks are set beforehand by share() and social().
 */
#include <gmock/gmock.h>

#include "app/routes/events.h"
#include "app/routes/journal.h"
#include "app/routes/rounds.h"
#include "base/Machine.h"
#include "model/equipment/XLogicBow.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/journal/XLogicMedia.h"
#include "model/people/XLogicUser.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "rounds/summaries/OverlaySummary.h"
#include "sharing/results/utilsSocial.h"
#include "support/OnScreen.h"
#include "support/samples/placedShots.h"
#include "support/samples/storedMedia.h"

using namespace shooting;
using sys::SocialReply, test::ShareEnd;
using testing::AllOf, testing::ElementsAre, testing::EndsWith, testing::HasSubstr, testing::IsEmpty,
    testing::Not, testing::SizeIs, testing::StartsWith;

namespace {

// Is the fixture and the screen at once, so the tests call press(), settle() and the like
// directly.
struct Results : testing::Test, OnScreen {
    explicit Results(StartOptions options = {}) : OnScreen(options) {}

    // Shots with a place on the face give the round a picture; shots that are typed in don't.
    Ptr<XLogicRound> placedRound() {
        const auto round = newRound("Vegas 300");
        placeEnds(*round, 2);
        return round;
    }
    void openSummary(const Ptr<XLogicRound>& round) {
        nav().go(route::SceneSummaryRound{round});
        settle();
    }
    // Opens the summary itself, so a test that calls it twice has to go back in between. The
    // double press must still give a single mail.
    Json mailOf(const Ptr<XLogicRound>& round) {
        openSummary(round);
        press("#EMAIL", 2);  // as some thumbs do
        const auto mails = newlyLogged("mail");
        EXPECT_THAT(mails, SizeIs(1));
        return mails.at(0);
    }
    static std::vector<std::string> filesOf(const Json& mail) {
        std::vector<std::string> names;
        for (const Json& file : mail["files"]) {
            // Shortens each file to its type and name: type "text" and path "/a/b/round.csv"
            // become "text round.csv". The folder differs between runs and would spoil the
            // comparison.
            const std::string path = file["file"];
            names.push_back(file["type"].get<std::string>() + " " + path.substr(path.rfind('/') + 1));
        }
        return names;
    }
    // Reads the toast shortly after the tap and before settle(), which may run on until it has
    // gone.
    std::string toastAfter(const std::string& button) {
        tap(button);
        advance(100);
        const std::string toast = where().toast;
        settle();
        return toast;
    }
};

// Phones without their own dialog for sharing.
struct ByLogin : Results, testing::WithParamInterface<const char*> {
    // GoogleTest sets the parameter before it builds the fixture, so the constructor can already
    // use it.
    ByLogin() : Results({.kind = GetParam()}) {}
};
INSTANTIATE_TEST_SUITE_P(On, ByLogin, testing::Values("android", "simulator"));

// Gives a picture in the form of filesOf(), such as "image roundFaceCropped<uuid>.jpg". The name
// contains the record's UUID, so a picture of another record wouldn't match.
std::string faceOf(const Record& record, const std::string& prefix) {
    return "image " + prefix + std::string(record.uuid.text()) + ".jpg";
}

TEST_F(Results, AMailIsAPageWithThePictureAndTheSpreadsheet) {
    const auto round = placedRound();
    const Json mail = mailOf(round);
    EXPECT_EQ(mail["subject"], "Round results");
    EXPECT_EQ(mail["html"], true);
    EXPECT_THAT(mail["body"].get<std::string>(),
                AllOf(StartsWith("<html><body><table"), HasSubstr("Vegas 300"), EndsWith("</body></html>")));
    EXPECT_THAT(mail["plainBody"].get<std::string>(), StartsWith("Event Summary\nRound: \tVegas 300\n"));
    EXPECT_THAT(filesOf(mail), ElementsAre(faceOf(*round, "roundFaceCropped"), "text round.csv"));
    const File face{"roundFaceCropped" + std::string(round->uuid.text()) + ".jpg", Folder::Temporary};
    EXPECT_EQ(machine().pictureSize(face), (std::array{1200, 1200}));
    // The X counts as 10, so the shots 10, X and 10 make the 30 in this line.
    EXPECT_THAT(*utilsFile::readFile({"round.csv", Folder::Temporary}),
                StartsWith("End-Set #1,1,,10,X,10,30,30\n"));
    EXPECT_FALSE(where().isBusy);
}

// The page can't be the body here, so it is attached as a file, before the picture and the table.
TEST_P(ByLogin, AMailIsPlainTextAndThePageGoesAlong) {
    const Json mail = mailOf(placedRound());
    EXPECT_EQ(mail["html"], false);
    EXPECT_THAT(mail["body"].get<std::string>(), StartsWith("Event Summary\nRound: \tVegas 300\n"));
    EXPECT_THAT(filesOf(mail), ElementsAre("text/html round.html", StartsWith("image "), "text round.csv"));
}

TEST_P(ByLogin, OnlyWhatWasWrittenNowGoesAlong) {
    const auto round = newRound("Vegas 300");
    shoot(*round, "X 9 9");  // typed in, so there is no picture
    EXPECT_THAT(filesOf(mailOf(round)), ElementsAre("text/html round.html", "text round.csv"));
    // Leaves the summary so that mailOf() can open it afresh for the second mail.
    back();
    for (const char* name : {"round.html", "round.csv"}) {
        // The first mail left files by these names. A folder in their place makes writing fail,
        // and the second mail must then go out without attachments.
        utilsFile::fileRemove({name, Folder::Temporary});
        utilsFile::createFolder({name, Folder::Temporary});  // so nothing can be written there
    }
    EXPECT_THAT(filesOf(mailOf(round)), IsEmpty());
}

TEST_F(Results, AnEndSetTakesThePicturesOfItsEndsAlong) {
    const auto round = placedRound();
    const auto set = round->endSets().front();
    std::vector<std::string> pictures;
    // The pictures are stored for end 2 first and then for end 1, while each name is put at the
    // front of the list. The mail must therefore follow the order of the ends, not that in which
    // the pictures were made.
    for (const int number : {2, 1}) {
        const auto media = storedMedia(100, 100);
        media->mediaSubjectTypeEnum = XEnumMediaSubjectType::END_MEDIA;
        // The picture belongs to a single end, and the end-set has to find it through its ends.
        media->owningRecordUUID = set->endNumbered(number)->uuid;
        media->save();
        pictures.insert(pictures.begin(), "image image" + std::string(media->uuid.text()) + ".jpg");
    }
    nav().overlay(nav().showing(), route::OverlaySummary{.archer = db().currentUserUUID, .of = set});
    settle();
    press("#EMAIL");
    const Json mail = newlyLogged("mail").at(0);
    EXPECT_EQ(mail["subject"], "End-set results");
    EXPECT_THAT(mail["plainBody"].get<std::string>(),
                AllOf(HasSubstr("\nRound: \tVegas 300\n"),
                      HasSubstr("\nArcher:\t\t\t" + fetchCurrentUser()->getDisplayString() + '\n')));
    EXPECT_THAT(filesOf(mail),
                ElementsAre(faceOf(*set, "setFaceCropped"), pictures[0], pictures[1], "text endset.csv"));
}

TEST_F(Results, AnEventIsMailedWithTheBowThatItWasShotWith) {
    const auto round = placedRound();
    // Read before the next line clears the archer's current equipment, through which the bow is
    // found here. The mail must get it from what was shot instead.
    const std::string bow = fetchCurrentUser()->fetchCurrentEquipConfig()->bow()->getDisplayString();
    fetchCurrentUser()->currentEquipConfigUUID.reset();
    nav().go(route::SceneSummaryEvent{.event = round->eventUUID});
    settle();
    press("#EMAIL");
    const Json mail = newlyLogged("mail").at(0);
    EXPECT_THAT(mail["body"].get<std::string>(), HasSubstr("<b>Bow:</b> " + bow));
    EXPECT_THAT(filesOf(mail), ElementsAre(faceOf(*round->event(), "eventFaceCropped"), "text event.csv"));
}

TEST_F(Results, APostIsOfferedToTheNetwork) {
    const auto round = placedRound();
    // Taken from the round, so the expected text follows whatever the placed shots score.
    const std::string score = std::to_string(round->totals.score);
    openSummary(round);
    EXPECT_EQ(toastAfter("#FACEBOOK"), "Ready for Facebook");
    const Json post = newlyLogged("share").at(0);
    EXPECT_EQ(post["text"], "Gazumbo! I shot " + score + " of " + std::to_string(round->totals.maxScore) +
                                " in the round Vegas 300.\n\nsent from DorvaneKestrum");
    EXPECT_EQ(post["link"], "") << "none is set";
    EXPECT_THAT(post["picture"].get<std::string>(), HasSubstr("roundFaceCropped"));
    EXPECT_EQ(toastAfter("#TWITTER"), "Ready for Twitter");

    // Decides how the dialogs opened from now on end, until the next call.
    share(ShareEnd::Cancelled);
    EXPECT_EQ(toastAfter("#TWITTER"), "Nothing was posted to Twitter");
    share(ShareEnd::Unserved);
    for (const char* button : {"#FACEBOOK", "#TWITTER"}) {
        // Discards what earlier posts have logged, so that the check below speaks of this button
        // alone. A network that isn't served gets no offer, just the sound of a bad move.
        newlyLogged("share");
        toastAfter(button);
        EXPECT_THAT(newlyLogged("share"), IsEmpty());
        EXPECT_THAT(sounds().back(), HasSubstr("badMove"));
    }
}

TEST_F(Results, AnEventAndAnEndSetArePostedInWordsOfTheirOwn) {
    const auto round = placedRound();
    const auto expectPosts = [this](const std::string& words) {
        settle();
        for (const char* network : {"#FACEBOOK", "#TWITTER"}) {
            press(network);
            const auto posts = newlyLogged("share");
            // ASSERT leaves only the lambda, which therefore must return nothing; the test itself
            // goes on.
            ASSERT_THAT(posts, SizeIs(1));
            EXPECT_THAT(posts[0]["text"].get<std::string>(), StartsWith(words));
        }
    };
    // One text serves both the event and the end-set, because the event's only round consists of
    // this one end-set and their totals agree.
    const std::string score = std::to_string(round->totals.score) + " of 300 at ";
    nav().go(route::SceneSummaryEvent{.event = round->eventUUID});
    expectPosts("Cowabunga! I shot " + score + round->event()->name);
    nav().overlay(nav().showing(),
                  route::OverlaySummary{.archer = db().currentUserUUID, .of = round->endSets().front()});
    expectPosts("Booyah! I shot " + score + "20 Yards.");
}

TEST_P(ByLogin, FacebookIsReachedByItsLogin) {
    openSummary(placedRound());
    press("#FACEBOOK");
    // Puts the cursor into the suggested words, which the archer may change before posting; the
    // addition must arrive in the message.
    tap("Gazumbo");
    type(" Yes!");
    EXPECT_EQ(toastAfter("OK"), "Ready for Facebook");
    EXPECT_THAT(newlyLogged("login"), SizeIs(1));
    const Json post = newlyLogged("post").at(0);
    EXPECT_EQ(post["path"], "me/photos");
    EXPECT_THAT(post["parameters"]["message"].get<std::string>(), HasSubstr("Yes!"));
    EXPECT_THAT(post["source"].get<std::string>(), HasSubstr("roundFaceCropped"));

    // Three ways to end without a post follow: cancelling the text, abandoning the login and a
    // failure. They are checked together at the end by the empty log of posts.
    press("#FACEBOOK");
    EXPECT_EQ(toastAfter("Cancel"), "Nothing was posted to Facebook");
    social(SocialReply::Abandoned);
    press("#FACEBOOK");
    EXPECT_EQ(toastAfter("OK"), "Nothing was posted to Facebook");
    social(SocialReply::Failed);
    press({"#FACEBOOK", "OK"});
    ASSERT_EQ(alert().value().title, "ERROR");
    // The toast comes only after the alert is answered, so it is read after that and not by
    // toastAfter().
    answer("OK");
    advance(100);
    EXPECT_EQ(where().toast, "Nothing was posted to Facebook");
    EXPECT_THAT(newlyLogged("post"), IsEmpty());
}

TEST_P(ByLogin, AResultWithoutAPictureGoesToTheFeed) {
    const auto round = newRound("Vegas 300");
    shoot(*round, "X 9 9");
    openSummary(round);
    press("#FACEBOOK");
    EXPECT_EQ(toastAfter("OK"), "Ready for Facebook");
    const Json post = newlyLogged("post").at(0);
    // Without a picture the post goes to "me/feed" instead of "me/photos", with a name of its own.
    // No link is set, so the parameter is left out rather than sent empty.
    EXPECT_EQ(post["path"], "me/feed");
    EXPECT_EQ(post["parameters"]["name"], "Try DorvaneKestrum!");
    EXPECT_FALSE(post["parameters"].contains("link"));
}

TEST_F(Results, APictureIsOfferedToWhateverTheArcherChooses) {
    const auto media = storedMedia(30, 20);
    Scope scope;
    std::string ends;
    // The callbacks write to ends by reference, so it must outlive both offers. In the end the
    // string shows that each offer called one of them, once and in order.
    const sharing::PostEnd end{.success = [&ends] { ends += "shared "; },
                               .failure = [&ends] { ends += "cancelled "; }};
    utilsSocial::onShareSnapshot(scope, *media, end);
    advance(100);
    const Json offer = newlyLogged("share").at(0);
    // Empty because the archer picks the network in the phone's dialog.
    EXPECT_EQ(offer["network"], "");
    EXPECT_EQ(offer["text"], "Lookie Lookie!\n\nsent from DorvaneKestrum");
    EXPECT_EQ(offer["picture"], utilsFile::path(media->getPath()));
    share(ShareEnd::Cancelled);
    utilsSocial::onShareSnapshot(scope, *media, end);
    advance(100);
    EXPECT_EQ(ends, "shared cancelled ");
}

// After each end of a post, its button works again.
TEST_P(ByLogin, APictureIsPostedOnceAtATime) {
    storedMedia(300, 200)->save();
    nav().go(route::SceneMedia{.archerUUID = db().currentUserUUID});
    settle();
    const ui::Rect strip = find("#STRIP").value();
    // Taps inside the strip, a little way from its corner, to choose the picture stored above.
    tapAt({strip.x + 32, strip.y + 30});
    settle();
    press({"#SHARE", "#EMAIL"});
    const Json mail = newlyLogged("mail").at(0);
    EXPECT_EQ(mail["subject"], "Lookie Lookie");
    EXPECT_THAT(filesOf(mail), SizeIs(1));
    // Each pass needs the button to work after the previous end, and the single login in each
    // proves that it did.
    for (const auto end : {SocialReply::Abandoned, SocialReply::Failed, SocialReply::Done}) {
        social(end);
        press({"#FACEBOOK", "OK"});
        // Not every end brings an alert, so it is answered only if there is one; left open, it
        // would be in the way of the next pass.
        if (alert()) answer("OK");
        settle();
        EXPECT_THAT(newlyLogged("login"), SizeIs(1));
    }
}

}  // namespace
