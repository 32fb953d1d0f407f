/*
 * Takes the app through suspend, resume, exit and the back key, and checks what happens to the
 * database, the touches, the timers and the registered actions. A small screen of its own stands
 * in for a real one, and what runs is noted in a list, so that a test can compare the order of
 * things. Suspending closes the database and resuming opens it again, and most tests look at what
 * may run on either side of that.
 */
#include "app/LifeCycle.h"

#include <gmock/gmock.h>

#include "Started.h"
#include "app/Messages.h"
#include "app/Navigation.h"
#include "app/UtilsSplashScreen.h"
#include "base/Error.h"
#include "data/XLogicDatabase.h"
#include "data/signals.h"
#include "platform/shapes.h"
#include "support/Heard.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

struct Range {
    static constexpr std::string_view name = "range";
};
// Its one text takes every tap, so whether a tap on it succeeds shows whether touches reach the
// screen at all.
struct RangeScreen final : Screen<Range> {
    RangeScreen() {
        view->add(ui::text({.text = "Range", .at = {160, 240}}))->onTap([](const ui::Tap&) { return true; });
    }
    void open(const Range&) override {}
};

void goToRange(test::Device& device) {
    // The screen must be known to the navigation before the route to it can be taken.
    nav().provide<RangeScreen>();
    nav().go(Range{});
    device.advance(0);
}

// Tapping throws an Error when the text cannot be touched, which the handler of the function turns
// into false. Other kinds of exception pass through.
bool takesTouches(test::Device& device) try {
    device.tap("Range");
    return true;
} catch (const Error&) {
    return false;
}

struct OnTheRange : Heard {
    OnTheRange() { goToRange(device); }
    // Asks for the state of the database when the action runs, not when it is made, so the note
    // tells whether it ran before the closing or after the opening.
    std::function<void()> saysWithDatabase(const std::string& what) {
        return [this, what] { heard.push_back(what + (db().isOpen() ? ", open" : ", closed")); };
    }

    // Declared before the scope and so destroyed after it: the actions and timers of the scope end
    // while the device is still there.
    Started device;
    Scope scope;
};

}  // namespace

TEST_F(OnTheRange, ASuspendClosesTheDatabaseAndTheResumeFindsTheSameScreen) {
    device.suspend();
    EXPECT_FALSE(db().isOpen());
    device.resume();
    EXPECT_TRUE(db().isOpen());
    // Touches stay blocked right after a resume, and are let through again within 200
    // milliseconds.
    EXPECT_FALSE(takesTouches(device));
    device.advance(200);
    EXPECT_TRUE(takesTouches(device));
}

TEST_F(OnTheRange, ComingBackFromTheCameraDoesNotBlockTheScreenThatOneTime) {
    // Held through both rounds, but it spares only the first return from the block. The second
    // blocks as usual.
    const auto camera = lifeCycle().gIsUsingSystemResource();
    for (const bool isFree : {true, false}) {
        device.suspend();
        device.resume();
        EXPECT_EQ(takesTouches(device), isFree);
    }
}

TEST_F(OnTheRange, ActionsRunOnceAndFindTheDatabaseOpen) {
    // A second action under the same name takes the place of the first, so "replaced" must never
    // be heard.
    lifeCycle().assertSuspendAction(scope, "counter", says("replaced"));
    lifeCycle().assertSuspendAction(scope, "counter", [this] {
        saysWithDatabase("suspend")();
        lifeCycle().assertResumeAction(scope, "counter", saysWithDatabase("resume"));
    });
    lifeCycle().assertSuspendAction(scope, "clock", says("taken back"));
    lifeCycle().assertResumeAction(scope, "clock", says("taken back"));
    lifeCycle().deassertSuspendAction("clock");
    lifeCycle().deassertResumeAction("clock");
    {
        Scope ended;
        lifeCycle().assertSuspendAction(ended, "card", says("of an owner that has ended"));
    }
    // Two rounds, but each action is heard once: it is used up when it runs, and nothing registers
    // it again.
    for (int time = 0; time < 2; ++time) {
        device.suspend();
        device.resume();
        device.advance(1000);
    }
    EXPECT_THAT(heard, ElementsAre("suspend, open", "resume, open"));
}

TEST_F(OnTheRange, AFailingActionKeepsNeitherTheOthersFromRunningNorTheDatabaseOpen) {
    // The error must be reported once, yet neither stop the second action nor leave the database
    // open.
    lifeCycle().assertSuspendAction(scope, "a", [] { throw Error("a broken string"); });
    lifeCycle().assertSuspendAction(scope, "b", says("b"));
    device.suspend();
    EXPECT_THAT(heard, ElementsAre("b"));
    EXPECT_FALSE(db().isOpen());
    EXPECT_THAT(device.takeErrors(), SizeIs(1));
}

TEST_F(OnTheRange, TimersWaitWhileTheDatabaseCannotBeOpenedAgain) {
    const File file{"archery.db", Folder::Documents};
    scope.afterOpen(10, saysWithDatabase("timer"));
    device.suspend();
    // Read after the suspend, when the database is closed, so that the saved content is whole and
    // can be put back later.
    const std::string sound = utilsFile::readFile(file).value();
    utilsFile::overwriteFile(file, std::string(5000, 'x'));
    device.resume();
    // Far longer than the timer's 10 milliseconds, so only the closed database can be holding it
    // back.
    device.advance(1000);
    lifeCycle().assertSuspendAction(scope, "counter", says("needs the database"));
    // The database is still closed, so the suspend action must not run. It is missing from the
    // list at the end as well.
    device.suspend();
    device.resume();
    EXPECT_THAT(heard, IsEmpty());

    utilsFile::overwriteFile(file, sound);
    device.answer("Retry");
    device.advance(1000);
    EXPECT_THAT(heard, ElementsAre("timer, open"));
    EXPECT_TRUE(takesTouches(device));
}

TEST_F(OnTheRange, TimersWaitWhileARestoredDatabaseIsMadeReady) {
    // Due at once, yet it must wait until the setup has called back: "ready" comes first.
    scope.afterOpen(0, says("timer"));
    db().setupDB([this](bool, const std::string&) { heard.push_back("ready"); },
                 {.expectedDatabaseState = {{db().dbVersion, db().currentUserUUID}}});
    device.advance(1000);
    EXPECT_THAT(heard, ElementsAre("ready", "timer"));
}

TEST_F(OnTheRange, AResumeLeavesTheSplashOfOtherWork) {
    Hold cover = splash().showSplashScreen("Backing up");
    device.suspend();
    device.resume();
    device.advance(1000);
    EXPECT_TRUE(device.find("Backing up"));
}

TEST_F(OnTheRange, EndingTwiceClosesOnce) {
    databaseClosing.connect(scope, says("closing"));
    lifeCycle().doExitApp();
    // The second call must neither announce the closing again nor log an error.
    lifeCycle().doExitApp();
    device.advance(0);
    EXPECT_TRUE(device.ended());
    EXPECT_THAT(heard, ElementsAre("closing"));
    EXPECT_THAT(device.logged("error"), IsEmpty());
}

TEST_F(OnTheRange, TheBackKeyDoesNotReachWhatIsCovered) {
    Hold cover = splash().showSplashScreen();
    device.key("back");
    cover.reset();
    messages().errorMessage("a broken string");
    device.answer("Yes");
    device.key("back");
    EXPECT_EQ(nav().currentScene(), "range");
}

TEST(BackKey, GoesOneStepBackOnEveryKindOfPhone) {
    for (const std::string kind : {"ios", "android", "simulator"}) {
        Started device({.kind = kind});
        goToRange(device);
        int overrides = 0;
        // The override takes one press only. Although it is still held, the second press goes back
        // to the menu.
        const auto held = nav().gAndroidBackKeyAction([&] { ++overrides; });
        device.key("back");
        EXPECT_EQ(overrides, 1);
        EXPECT_EQ(nav().currentScene(), "range") << kind;
        device.key("back");
        EXPECT_EQ(nav().currentScene(), "sceneMenu") << kind;
        EXPECT_FALSE(device.find("#BACK_KEY"));
    }
}

TEST(BackKey, HasAnIconInTheSimulatorsDebugRuns) {
    Started device({.kind = "simulator", .debug = true});
    goToRange(device);
    device.tap("#BACK_KEY");
    EXPECT_EQ(nav().currentScene(), "sceneMenu");
}

TEST(LifeCycle, ASuspendOnTheMenuEndsTheAppUnlessAPopupObjects) {
    Started device;
    auto about = lifeCycle().gDontExitOnMenuSuspend(), journal = lifeCycle().gDontExitOnMenuSuspend();
    // Each popup has its own hold, and one of the two is enough to keep the app from ending.
    about.reset();
    device.suspend();
    ASSERT_FALSE(device.ended());
    device.resume();

    journal.reset();
    Scope scope;
    // With the last hold gone the suspend ends the app, and then no suspend action may run.
    lifeCycle().assertSuspendAction(scope, "counter", [] { ADD_FAILURE() << "ran although the app ends"; });
    device.suspend();
    EXPECT_TRUE(device.ended());
    EXPECT_FALSE(db().isOpen());
}

TEST(LifeCycle, TheSimulatorGoesOnAfterItsEnd) {
    Started device({.kind = "simulator"});
    device.suspend();
    EXPECT_FALSE(device.ended());
    EXPECT_FALSE(db().isOpen());
    device.resume();
    device.advance(1000);
    EXPECT_TRUE(menuAnswers(device));
}

// Cuts the start short at two moments and expects the resume to finish it: the database opens
// exactly once more, the splash goes and the menu answers.
TEST(LifeCycle, AStartThatIsCutShortStillLeadsToTheMenu) {
    for (const int steps : {0, 20}) {  // within the open, on the menu
        SCOPED_TRACE(steps);
        test::Device device;
        Scope scope;
        int opens = 0;
        databaseOpened.connect(scope, [&] { ++opens; });
        // Each step is a timer of zero length that sets the next one. The count is captured by
        // value, because the parameter is gone by the time the timer runs. The function itself is
        // captured by reference and must outlive the timers.
        std::function<void(int)> suspendAfter = [&](int steps) {
            scope.after(0, [&, steps] {
                if (steps > 0) return suspendAfter(steps - 1);
                // Without this hold, a suspend on the menu would end the app and there would be
                // nothing to resume.
                scope.keep(lifeCycle().gDontExitOnMenuSuspend());
                device.suspend();
            });
        };
        suspendAfter(steps);
        device.start();
        const int opensBefore = opens;
        // With 0 steps the suspend comes before the database has opened, so none is counted. With
        // 20 it has opened once.
        EXPECT_EQ(opensBefore, steps == 20);
        EXPECT_FALSE(db().isOpen());

        device.resume();
        device.advance(1000);
        EXPECT_EQ(opens, opensBefore + 1);
        EXPECT_FALSE(splash().isShown());
        EXPECT_TRUE(menuAnswers(device));
    }
}
