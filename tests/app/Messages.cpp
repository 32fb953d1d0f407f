/*
 * Exercises how the app speaks to the user: toasts, queued alerts, the splash text, sounds and the
 * report after a fatal error. The fixture puts a Messages object on a started device and counts
 * requests to exit. Tests speak through notices() or messages(), move the clock by hand, then look
 * at the screen, the device's log and the exit count. Toast tests are about time and place,
 * message tests about queueing, and fatal ones about the way from alert to mail to exit.
 */
#include "app/Messages.h"

#include <gmock/gmock.h>

#include "Shown.h"
#include "app/XLogicSound.h"
#include "base/Error.h"
#include "base/Loop.h"
#include "platform/widgets.h"

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

struct Told : Shown {
    using Shown::Shown;

    // Throws from a task on the loop, so the error takes the road of one that no caller caught.
    // advance(0) runs that task before the method returns.
    void fail(const std::string& message) {
        loop().post([message] { throw Error(message); });
        advance(0);
        takeErrors();
    }

    int exits = 0;
    // The exit callback only counts, so a test can go on after the app would have ended. The two
    // names come back as the current and previous scene at the end of the error mail.
    Messages told{{.exit = [this] { ++exits; },
                   .sceneNames =
                       [] {
                           return Messages::SceneNames{"sceneScoring", "sceneMenu"};
                       }}};
};

}  // namespace

TEST(Toast, StaysForItsTimeAndFades) {
    Told device;
    notices().transientWarning("Saved");
    // Holding the node itself lets the test ask about it after it has left the layer.
    const ui::NodeRef toast = ui::layer(ui::Layer::Toast).children().at(0);
    device.advance(500);
    EXPECT_EQ(toast->get(ui::Prop::Alpha), 1);
    device.advance(1000);
    EXPECT_NEAR(toast->get(ui::Prop::Alpha), .5, .02);
    device.advance(1020);
    EXPECT_FALSE(toast->onStage());
}

TEST(Toast, OfManyWordsStaysUntilTheyAreRead) {
    Told device;
    notices().transientWarning("This end is finished. Tap the check mark to open it again.");
    const ui::NodeRef toast = ui::layer(ui::Layer::Toast).children().at(0);
    // A one-word toast is half faded 1500 ms after it appears, so full opacity at 1800 shows that
    // longer text gets more time.
    device.advance(1800);
    EXPECT_EQ(toast->get(ui::Prop::Alpha), 1);
}

TEST(Toast, GivesWayToTheNext) {
    Told device({.window = tallPhone});
    notices().transientWarning("First");
    device.advance(2000);
    notices().transientWarning("Second", 500, true);
    EXPECT_THAT(device.texts(), ElementsAre("Tap to dismiss", "Second"));
    // The window is 700 high and the canvas 480, which leaves 110 units above it. The visible top
    // is therefore -110, and the toast lies 30 below that.
    EXPECT_EQ(device.find("#TOAST")->y, -110 + 30);
    device.advance(1000);
    EXPECT_TRUE(device.find("Second")) << "the fade of the first is not its own";
    messages().transientWarningCancel();
    // Cancelling again when no toast is left must do no harm.
    messages().transientWarningCancel();
    EXPECT_THAT(device.texts(), IsEmpty());
}

TEST(Toast, HidesNeitherATitleNorWhatCanBePressed) {
    Told device;
    // Compares heights only: two spans overlap when each begins before the other ends. Where
    // things lie sideways plays no part.
    const auto meets = [&](const ui::Rect& at) {
        const ui::Rect toast = device.find("#TOAST").value();
        return toast.y < at.y + at.h && at.y < toast.y + toast.h;
    };
    const auto write = [](const char* text, double y) {
        return ui::layer(ui::Layer::Popup).add(ui::text({.text = text, .at = {160, y}, .fontSize = 25}));
    };
    write("Events", 20);
    const auto button = ui::layer(ui::Layer::Popup).add(ui::box({.at = {160, 70}, .size = {40, 40}}));
    button->onTap([](const ui::Tap&) { return true; });
    notices().transientWarning("Saved");
    // Added after the toast was asked for but before any time passes. A place settled for good at
    // the call would not take this text into account.
    const auto late = write("Opened by the same touch", 110);
    for (const ui::Rect& taken : {device.find("Events").value(), button->stageBounds(), late->stageBounds()})
        EXPECT_FALSE(meets(taken)) << taken.y;
    EXPECT_LT(device.find("#TOAST")->y, 140) << "as near to the top as it can be";
}

TEST(Toast, LiesOnTheEndOfAListThatFillsTheScreen) {
    Told device;
    // Twenty rows 40 units apart, with two lines each, put text every 20 units down the whole 480.
    // No free strip is left, so the toast has to cover something and takes the bottom.
    const auto list =
        std::make_shared<ui::ScrollView>(ui::ScrollOptions{.at = {0, 0, ui::TopLeft}, .size = {320, 480}});
    ui::layer(ui::Layer::Popup).add(list);
    for (int row = 0; row < 20; ++row) {
        list->content().add(ui::text({.text = "Indoor", .at = {160, 10. + 40 * row}, .fontSize = 14}));
        list->content().add(ui::text({.text = "18 Meters", .at = {160, 30. + 40 * row}, .fontSize = 14}));
    }
    notices().transientWarning("Please make a selection.");
    device.advance(20);
    EXPECT_GT(device.find("#TOAST")->y, 440);
}

TEST(Toast, GoesAtATouchThatBeganOnIt) {
    Told device;
    notices().transientWarning("Saved", 5000);
    // This drag ends on the toast but began below it, so the toast must stay. The long duration
    // keeps it from running out in the meantime.
    device.drag({160, 200}, {160, 45});
    ASSERT_TRUE(device.find("Saved"));
    // The drag may have been counted by the screen beneath, so the count starts afresh for the
    // tap.
    device.gotThrough = 0;
    device.tap("Saved");
    EXPECT_THAT(device.texts(), IsEmpty());
    EXPECT_EQ(device.gotThrough, 0);
}

TEST(Messages, EveryInformationIsShownButOneWarningAtATime) {
    Told device({.services = allServices});
    notices().warningMessage("A");
    notices().warningMessage("dropped");
    notices().infoMessage("B");
    notices().infoMessage("C");
    // The second warning came while the first was unanswered and is lost, while both infos wait
    // their turn. That makes three alerts for four calls.
    for (const auto& [text, button] : {std::pair{"Warning: “A”.", "No"}, {"B", "OK"}, {"C", "OK"}}) {
        EXPECT_THAT(device.alert().value().text, testing::StartsWith(text));
        device.answer(button);
    }
    EXPECT_FALSE(device.alert());
    EXPECT_THAT(device.logged("mail"), IsEmpty());

    // Once the earlier warning is answered a new one is shown again. Only Yes sends a mail; the No
    // above left the mail log empty.
    notices().warningMessage("D");
    device.answer("Yes");
    const Json mail = device.logged("mail").at(0);
    EXPECT_EQ(mail["to"], "errors@mail.localhost");
    EXPECT_EQ(mail["subject"], "Warning Encountered by User using: QELArcher");
    EXPECT_EQ(mail["body"], "Warning: 'D'");
    EXPECT_EQ(device.exits, 0);
}

TEST(Messages, ReachTheSplashAndTheSounds) {
    Told device;
    // Not kept for later either: the log holds one sound after the second call, not two.
    notices().playSound("badMove");  // nobody to play it yet
    XLogicSound player;
    notices().playSound("badMove");
    EXPECT_EQ(device.logged("sound").size(), 1);
    Hold cover = splash().showSplashScreen();
    notices().setTextMessage("Updating");
    EXPECT_THAT(device.texts(), Contains("Updating"));
}

TEST(FatalReport, AsksOnceAndEndsTheAppOnNo) {
    Told device;
    device.fail("first");
    // The second error arrives while the first is still being asked about and adds no alert of its
    // own, so a single No clears the screen and exits once.
    device.fail("second");
    EXPECT_EQ(device.alert().value().title, "Error");
    EXPECT_EQ(device.exits, 0);
    device.answer("No");
    EXPECT_FALSE(device.alert());
    EXPECT_EQ(device.exits, 1);
    EXPECT_THAT(device.logged("mail"), IsEmpty());
}

TEST(FatalReport, MailsTheDetailsAndLetsNothingThroughAfterwards) {
    Told device({.kind = "android", .window = tallPhone});
    const auto text = ui::layer(ui::Layer::Popup).add(ui::input({.at = {160, 100}, .size = {100, 30}}));
    text->focus();
    Hold cover = splash().showSplashScreen();
    const Hold indicator = sys::busy();
    device.fail("no such end");
    device.answer("Yes");

    const Json mail = device.logged("mail").at(0);
    EXPECT_EQ(mail["to"], "") << "the address is not set";
    EXPECT_EQ(mail["subject"], "Error report: 1.822 :: android");
    EXPECT_THAT(
        mail["body"].get<std::string>(),
        AllOf(HasSubstr("Error Details: 'Error Message:\nno such end \n\nStackTrace:\n"),
              EndsWith("Current Scene: sceneScoring\nPrevious Scene Name: sceneMenu\nOverlay name: nil")));

    device.advance(100);
    // With the splash let go, what still holds back toasts, typing and touches is the report
    // itself.
    cover.reset();
    notices().transientWarning("Late");
    EXPECT_FALSE(device.find("Late"));
    device.type("x");
    EXPECT_EQ(text->text(), "");
    // A drag across the screen does not count as the closing tap. The tap after it lies one unit
    // inside the bottom left corner, as the window reaches down to 590, so the whole screen must
    // take it.
    device.drag({10, 0}, {300, 500});
    EXPECT_EQ(device.exits, 0);
    device.tapAt({1, 589});
    EXPECT_EQ(device.exits, 1);
    EXPECT_EQ(device.gotThrough, 0);
}

TEST(FatalReport, EndsTheAppAfterTwoMinutesWithoutATap) {
    Told device;
    device.fail("once");
    device.answer("Yes");
    // 119 seconds pass without an exit, and one more makes the 120.
    device.advance(119'000);
    EXPECT_EQ(device.exits, 0);
    device.advance(1000);
    EXPECT_EQ(device.exits, 1);
}

TEST(FatalReport, IsInEnglishUntilThereIsATranslator) {
    // Runs one error from alert to answer and packs the alert's texts, the mail and the texts left
    // afterwards into one value, so whole runs can be compared.
    const auto report = [](const std::string& language, bool hasTranslator) {
        Told device({.language = language});
        if (!hasTranslator) device.translator.reset();
        messages().errorMessage("early");
        const std::vector<std::string> alert = device.texts();
        // Takes the button by its position, as its label depends on the language.
        device.answer(device.alert().value().buttons.at(0));
        return Json{alert, device.logged("mail"), device.texts()};
    };
    // A French device without a translator must match an English one word for word. The second
    // comparison makes sure that French does differ once the translator is there.
    EXPECT_EQ(report("fr", false), report("en", true));
    EXPECT_NE(report("fr", true), report("en", true));
}
