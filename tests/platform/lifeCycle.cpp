/*
 * Runs a small program on a simulated device and checks in which order start, suspend, resume,
 * exit, touches, timers and errors reach it. The handlers write into heard, and the tests drive
 * time, keys and fingers through device. begin() has to come first, since it registers the program
 * and only then creates and starts the device. One further test builds Platform directly, to
 * compare the folders of two editions.
 */
#include <QByteArray>
#include <nlohmann/json.hpp>

#include "base/Error.h"
#include "base/Scope.h"
#include "base/storage/Store.h"
#include "platform/events.h"
#include "platform/inside/Finger.h"
#include "platform/inside/Platform.h"
#include "platform/screen.h"
#include "platform/shapes.h"
#include "platform/test/TestWorld.h"
#include "support/Heard.h"
#include "support/PlainRun.h"

using platform::Platform;
using testing::ElementsAre;

namespace {

// A program that writes down what reaches it.
struct LifeCycle : Heard {
    std::unique_ptr<Scope> scope = std::make_unique<Scope>();
    // Optional so that a test can end the device before the fixture goes and still hear the exit.
    std::optional<test::Device> device;

    void begin() {
        test::program([this](const StartOptions&) {
            // Filled by position: start, suspend, resume, exit, then the key handler, whose true
            // says the key was handled.
            ui::events() = {says("start"), says("suspend"), says("resume"), says("exit"),
                            [this](const std::string& key, bool released) {
                                heard.push_back(key + (released ? " up" : " down"));
                                return true;
                            }};
            says("set up")();
            // The pointer does not own the fixture. When the platform lets go of the program, the
            // deleter resets scope instead, so timers end with the program and a test must not use
            // scope afterwards.
            return std::shared_ptr<void>(this, [this](void*) { scope.reset(); });
        });
        device.emplace().start();
    }
};

}  // namespace

TEST_F(LifeCycle, RunsFromStartToExit) {
    begin();
    EXPECT_THAT(news(), ElementsAre("set up", "start"));
    device->key("back");
    EXPECT_THAT(news(), ElementsAre("back down", "back up"));
    device.reset();
    EXPECT_THAT(news(), ElementsAre("exit"));
}

TEST_F(LifeCycle, ASuspendedProgramIsSilentAndResumesFirst) {
    begin();
    const auto field = ui::layer(ui::Layer::Scene).add(ui::box({.at = {160, 240}, .size = {320, 480}}));
    field->onTouch([this](const ui::Touch& touch) {
        heard.push_back(touch.phase == ui::Phase::Cancelled ? "cancelled" : "touched");
        return true;
    });
    scope->after(100, says("timer"));
    ui::Finger::get().down({160, 240});
    news();

    // The finger is still down, so its touch is cancelled before the program hears of the
    // suspension. The timer due at 100 stays silent through the 1000 that pass and runs only after
    // "resume".
    device->suspend();
    device->advance(1000);
    EXPECT_THAT(news(), ElementsAre("cancelled", "suspend"));
    EXPECT_THROW(device->tapAt({160, 240}), Error);
    device->resume();
    EXPECT_THAT(news(), ElementsAre("resume", "timer"));
}

TEST_F(LifeCycle, NothingRunsAfterExit) {
    begin();
    // quit() does not break off the handler: its last line is still heard before the exit. Asking
    // twice gives one exit, and the timer at 200 no longer runs.
    scope->after(100, [this] {
        ui::quit();
        ui::quit();
        says("rest of the handler")();
    });
    scope->after(200, says("later timer"));
    news();
    device->advance(1000);
    EXPECT_THAT(news(), ElementsAre("rest of the handler", "exit"));
    EXPECT_TRUE(device->ended());
    EXPECT_THROW(device->key("back"), Error);
    // On an ended program neither suspending nor destroying the device may be heard, not even as a
    // second exit.
    device->suspend();
    device.reset();
    EXPECT_THAT(news(), ElementsAre());
}

// Otherwise the button under it would act on a program that has already cleaned up.
TEST_F(LifeCycle, AFingerThatIsHeldThroughTheExitIsCancelledBeforeIt) {
    begin();
    const auto field = ui::layer(ui::Layer::Scene).add(ui::box({.at = {160, 240}, .size = {320, 480}}));
    field->onTouch([this](const ui::Touch& touch) {
        if (touch.phase == ui::Phase::Cancelled) says("cancelled")();
        if (touch.phase == ui::Phase::Ended) says("lifted")();
        return true;
    });
    news();
    device->down({160, 240});
    scope->after(100, [] { ui::quit(); });
    device->advance(200);
    // The finger lifts after the program has ended, so "lifted" must not be heard.
    device->up();
    EXPECT_THAT(news(), ElementsAre("cancelled", "exit"));
}

TEST_F(LifeCycle, MayEndWhenSuspended) {
    begin();
    news();
    // Replaces the handler that begin() set, so "suspend" is not heard and the exit is the only
    // news.
    ui::events().suspend = [] { ui::quit(); };
    device->suspend();
    EXPECT_TRUE(device->ended());
    EXPECT_THAT(news(), ElementsAre("exit"));
}

// In one folder the coach's app would take the archer's database for its own.
TEST(Editions, KeepFoldersOfTheirOwnOnTheDesktop) {
    const TemporaryFolder home;
    const QByteArray usual = qgetenv("HOME");
    qputenv("HOME", home.path.c_str());
    for (const char* edition : {"archer", "coach"}) {
        const StartOptions options{.edition = edition};
        // Lives for one round, so the second edition starts with a platform of its own, as a
        // separate program would.
        const Platform platform(
            options, {}, std::make_unique<test::TestWorld>(options, test::Server(), [](const Json&) {}));
        for (const Folder in : {Folder::Documents, Folder::Temporary}) {
            // The second round is the one that counts: "archer" has just written this file, and
            // "coach" must not find it. The same holds for the settings below.
            EXPECT_FALSE(utilsFile::fileExists({"archery.db", in})) << edition;
            EXPECT_TRUE(utilsFile::overwriteFile({"archery.db", in}, edition));
        }
        EXPECT_TRUE(settings().get("edition").is_null()) << edition;
        settings().set("edition", edition);
        EXPECT_TRUE(settings().save());
    }
    qputenv("HOME", usual);
}

TEST_F(LifeCycle, ErrorsReachTheProgramAndTheLog) {
    begin();
    // The error leaves a timer handler. It must end up in the log, and the program must go on,
    // which the key afterwards shows.
    scope->after(0, [] { throw Error("no arrow 7"); });
    device->advance(1);
    EXPECT_EQ(device->log().back()["message"], "no arrow 7");
    device->key("back");
    EXPECT_EQ(heard.back(), "back up");
}
