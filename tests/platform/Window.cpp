/*
 * Tests a real window together with the platform behind it: how it drives the loop, turns mouse
 * and keys into touches and text, and fits its picture to its size. The fixture sends Qt events
 * straight to the window. Tests that need timers go through run(), which starts the program, shows
 * the window and stays in Qt's loop until the program quits or the window closes; the others call
 * the window directly. What the program is told collects in the list of things heard.
 */
#include "platform/inside/Window.h"

#include <gmock/gmock.h>

#include <QApplication>
#include <QDialog>
#include <QMouseEvent>
#include <QScreen>
#include <nlohmann/json.hpp>
#include <thread>

#include "base/Loop.h"
#include "base/Run.h"
#include "base/Scope.h"
#include "platform/inside/Hint.h"
#include "platform/inside/Platform.h"
#include "platform/inside/sys/Outside.h"
#include "platform/screen.h"
#include "platform/sys.h"
#include "platform/test/TestWorld.h"
#include "platform/widgets.h"
#include "support/Heard.h"
#include "support/TemporaryFolder.h"

using platform::Platform;
using testing::ElementsAre;

using platform::Window;

namespace {

// On a display in memory, with the desktop's own clock.
struct Windowed : Heard {
    TemporaryFolder folder;
    StartOptions options{.folder = folder.path, .window = {320, 480}, .debug = true};
    Platform platform{
        options, {}, std::make_unique<test::TestWorld>(options, test::Server(), [](const Json&) {})};
    // Uses platform and options, so it is declared after them and destroyed before them.
    Window window{platform, options};
    Scope scope;

    int run() {
        platform.start([this](auto&) {
            // Replaces the whole set of events, so a handler that a test sets before run() is lost
            // here.
            ui::events() = {says("start"), says("suspend"), says("resume"), says("exit"), {}};
            return nullptr;
        });
        window.show();
        return QCoreApplication::exec();
    }
    // The button stands both for the one that changed and for those held. A move without a pressed
    // button therefore needs Qt::NoButton.
    void mouse(QEvent::Type type, QPointF at, Qt::MouseButton button = Qt::LeftButton) {
        QMouseEvent event(type, at, window.mapToGlobal(at), button, button, Qt::NoModifier);
        QCoreApplication::sendEvent(&window, &event);
    }
    // Sends the press and the release, so one call is a whole keystroke.
    void key(int code, const char* text = "", Qt::KeyboardModifiers modifiers = {}) {
        for (const QEvent::Type type : {QEvent::KeyPress, QEvent::KeyRelease}) {
            QKeyEvent event(type, code, modifiers, text);
            QCoreApplication::sendEvent(&window, &event);
        }
    }
};

}  // namespace

TEST_F(Windowed, DrivesTheLoopUntilTheProgramQuits) {
    std::thread worker;
    scope.after(20, [&] {
        says("timer")();
        worker = std::thread([&] {
            std::this_thread::sleep_for(std::chrono::milliseconds(20));
            // The worker doesn't touch the list of things heard itself; it posts a job, which also
            // has to wake a loop that may be asleep.
            loop().post([&] {
                says("worker")();
                ui::quit();
            });
        });
    });
    EXPECT_EQ(run(), 0);
    // Joined only after run(), because the thread is started by a timer inside it. A std::thread
    // destroyed while still joinable would end the process.
    worker.join();
    EXPECT_THAT(heard, ElementsAre("start", "timer", "worker", "exit"));
}

TEST_F(Windowed, RunsExitWhenItIsClosed) {
    scope.after(20, [&] {
        loop().post([&] {
            window.close();
            // Set after the window has closed, so it must not fire any more, even with no delay.
            scope.after(0, says("too late"));
        });
    });
    run();
    EXPECT_THAT(heard, ElementsAre("start", "exit"));
}

TEST_F(Windowed, AsksBeforeItIsClosed) {
    bool isFree = false;
    // Asked at each attempt to close: while it answers false, close() fails and the platform goes
    // on.
    ui::events().mayClose = [&] { return isFree; };
    EXPECT_FALSE(window.close());
    EXPECT_FALSE(platform.hasEnded());
    isFree = true;
    EXPECT_TRUE(window.close());
    EXPECT_TRUE(platform.hasEnded());
}

TEST_F(Windowed, ShowsPaperBesideItsPictureWhateverReachesTheEdge) {
    ui::surroundings(ui::Rgba{1, 0, 0});
    ui::Group& scene = ui::layer(ui::Layer::Scene);
    const auto cover = [](ui::Paint fill) {
        return ui::box({.at = {160, 240}, .size = {320, 480}, .fill = std::move(fill)});
    };
    // A gradient over the whole picture and a disc far larger than it both reach the edge, yet the
    // room beside the picture has to keep the colour of the surroundings.
    scene.add(cover(ui::Linear{{1, 1, 0}, {0, 1, 1}}));
    scene.add(ui::box({.at = {160, 240}, .size = {1800, 1800}, .corner = 900, .fill = "BLACK"}));  // a face
    const auto expectBeside = [this](QColor color) {
        // The picture is 320 x 480. A window 900 wide leaves 580 pixels over in width, one 900
        // high leaves 420 in height, and the two points looked at lie in that room.
        for (const auto& [size, last] :
             {std::pair{QSize(900, 480), QPoint(899, 479)}, {QSize(320, 900), QPoint(160, 899)}}) {
            window.resize(size);
            const QImage shown = window.grab().toImage();
            for (const QPoint beside : {QPoint(0, 0), last}) EXPECT_EQ(shown.pixelColor(beside), color);
        }
    };
    expectBeside(Qt::red);
    const auto scrim = ui::layer(ui::Layer::Popup).add(cover(ui::Rgba{0, 0, 0, .6}));
    // The scrim darkens the paper too: black at .6 leaves .4 of the red, and 255 * .4 = 102.
    expectBeside(QColor(102, 0, 0));
    scrim->remove();
    expectBeside(Qt::red);
}

TEST_F(Windowed, AClickWithShiftExtendsWhatIsSelected) {
    const auto text =
        ui::layer(ui::Layer::Scene)
            .add(ui::input({.at = {0, 50, ui::TopLeft}, .size = {200, 24}, .text = "wind left"}));
    window.resize(320, 480);
    window.grab();
    const auto click = [this](QPointF at, Qt::KeyboardModifiers held) {
        for (const auto type : {QEvent::MouseButtonPress, QEvent::MouseButtonRelease}) {
            QMouseEvent event(type, at, window.mapToGlobal(at), Qt::LeftButton, Qt::LeftButton, held);
            QCoreApplication::sendEvent(&window, &event);
        }
    };
    // The first click lands far right of the short text and puts the caret at its end. The second,
    // with shift, selects back to the start, so the typed letter replaces everything.
    click({190, 62}, {});
    click({2, 62}, Qt::ShiftModifier);
    key(Qt::Key_A, "a");
    EXPECT_EQ(text->text(), "a");
    // The input reaches from y 50 to 74: 62 is over it, 200 is below it.
    mouse(QEvent::MouseMove, {50, 62}, Qt::NoButton);
    EXPECT_EQ(window.cursor().shape(), Qt::IBeamCursor);
    mouse(QEvent::MouseMove, {50, 200}, Qt::NoButton);
    EXPECT_EQ(window.cursor().shape(), Qt::ArrowCursor);
}

TEST_F(Windowed, AMouseThatRestsOnAnIconIsToldWhatItIsFor) {
    const auto icon = ui::layer(ui::Layer::Scene).add(ui::box({.at = {160, 240}, .size = {40, 40}}));
    icon->hint = "Shoot";
    icon->onTap([](const ui::Tap&) { return true; });
    window.resize(320, 480);
    std::string told, later;
    scope.after(20, [&] { mouse(QEvent::MouseMove, {160, 240}, Qt::NoButton); });
    // By now the mouse has rested for about 680 ms. The text is read before and after the leave
    // event, because that event has to take the hint away.
    scope.after(700, [&] {
        told = ui::Hint::get().text();
        QEvent leave(QEvent::Leave);
        QCoreApplication::sendEvent(&window, &leave);
        later = ui::Hint::get().text();
        ui::quit();
    });
    run();
    EXPECT_EQ(told, "Shoot");
    EXPECT_EQ(later, "");
}

TEST_F(Windowed, BringsTheFingerToTheCanvasAlsoWhenResized) {
    std::vector<std::string> touches;
    const auto field = ui::layer(ui::Layer::Scene).add(ui::box({.at = {160, 240}, .size = {320, 480}}));
    field->onTouch([&](const ui::Touch& touch) {
        touches.push_back(std::to_string(std::lround(touch.x)) + " " + std::to_string(std::lround(touch.y)));
        return true;
    });
    // 960 / 480 gives a scale of 2, so the picture is 640 wide and (1000 - 640) / 2 = 180 pixels
    // stay free at each side.
    window.resize(1000, 960);  // twice as large, with room at both sides
    window.grab();
    EXPECT_EQ(ui::screen().pixelsPerUnit, 2);
    // The right button must not begin a touch. The left one at x 200 arrives as (200 - 180) / 2 =
    // 10 and y 40 as 20; the move to 400, 640 arrives as 110, 320.
    mouse(QEvent::MouseButtonPress, {180 + 20, 40}, Qt::RightButton);
    mouse(QEvent::MouseButtonPress, {180 + 20, 40});
    mouse(QEvent::MouseMove, {180 + 220, 640});
    mouse(QEvent::MouseButtonRelease, {180 + 220, 640});
    EXPECT_THAT(touches, ElementsAre("10 20", "110 320", "110 320"));
}

TEST_F(Windowed, WritesIntoTheFirstInputThatCanBeReached) {
    const auto add = [](double y) {
        return ui::layer(ui::Layer::Scene).add(ui::input({.at = {0, y, ui::TopLeft}, .size = {200, 24}}));
    };
    const auto covered = add(0), first = add(50), second = add(90);
    // This box reaches down to y 40 and takes touches, so the input at 0 to 24 can't be reached by
    // a finger, while the one at 50 can.
    ui::layer(ui::Layer::Popup)
        .add(ui::box({.at = {0, 0, ui::TopLeft}, .size = {300, 40}}))
        ->onTouch([](const ui::Touch&) { return true; });
    // Neither a key held with Control nor Return may leave a letter. The first plain letter picks
    // the input, and the second has to land in the same one.
    key(Qt::Key_S, "s", Qt::ControlModifier);
    key(Qt::Key_Return, "\r");
    key(Qt::Key_A, "a");
    key(Qt::Key_B, "b");
    EXPECT_EQ(covered->text() + '|' + first->text() + '|' + second->text(), "|ab|");
}

TEST_F(Windowed, LetsGoOfATouchThatADialogTakesOver) {
    std::vector<ui::Phase> touches;
    const auto field = ui::layer(ui::Layer::Scene).add(ui::box({.at = {160, 240}, .size = {320, 480}}));
    field->onTouch([&](const ui::Touch& touch) { return touches.push_back(touch.phase), true; });
    window.show();
    mouse(QEvent::MouseButtonPress, {20, 40});
    QDialog dialog(&window);
    // The release will not reach the window while the dialog is open, so the touch is cancelled.
    // The press after reject() then begins a new one.
    dialog.open();
    dialog.reject();
    mouse(QEvent::MouseButtonPress, {20, 40});
    EXPECT_THAT(touches, ElementsAre(ui::Phase::Began, ui::Phase::Cancelled, ui::Phase::Began));
}

TEST_F(Windowed, LetsGoOfAMouseThatWasReleasedElsewhere) {
    using enum ui::Phase;
    std::vector<ui::Phase> touches;
    const auto field = ui::layer(ui::Layer::Scene).add(ui::box({.at = {160, 240}, .size = {320, 480}}));
    field->onTouch([&](const ui::Touch& touch) { return touches.push_back(touch.phase), true; });
    window.show();
    mouse(QEvent::MouseButtonPress, {20, 40});
    // A move with no button held shows that the release was missed, which cancels the first touch.
    mouse(QEvent::MouseMove, {90, 40}, Qt::NoButton);
    mouse(QEvent::MouseButtonPress, {20, 40});
    // A second press without a release cancels the running touch and begins another. Hiding the
    // window cancels that one, so the late release finds nothing to end.
    mouse(QEvent::MouseButtonPress, {90, 40});
    window.hide();
    QCoreApplication::processEvents();
    mouse(QEvent::MouseButtonRelease, {90, 40});
    EXPECT_THAT(touches, ElementsAre(Began, Cancelled, Began, Cancelled, Began, Cancelled));
}

TEST_F(Windowed, SuspendsByAKeyInDebugRuns) {
    platform.start([this](auto&) {
        ui::events() = {{}, says("suspend"), says("resume"), {}, {}};
        return nullptr;
    });
    // The same key suspends and resumes. Each call sends a press and a release, yet only one
    // change may come of it.
    key(Qt::Key_F9);
    key(Qt::Key_F9);
    EXPECT_THAT(heard, ElementsAre("suspend", "resume"));
}

TEST_F(Windowed, OpensLargeWithAnIconAndCannotBeMadeUnreadable) {
    EXPECT_NEAR(window.height(), .75 * window.screen()->availableSize().height(), 1);
    EXPECT_NEAR(window.width(), window.height() / 1.5, 1);
    while (window.windowIcon().isNull()) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
    EXPECT_EQ(window.windowIcon().pixmap(32).toImage().pixelColor(14, 18), QColor("#FFD83A"));
    window.resize(10, 10);
    // The least size keeps the shape of the picture: 360 / 240 = 1.5, as 480 / 320.
    EXPECT_EQ(window.size(), QSize(240, 360));

    options.scale = 8;
    EXPECT_LE(Window(platform, options).height(), window.screen()->availableSize().height() - 40)
        << "its title bar needs room too";
}

TEST_F(Windowed, OpensAsLargeAsTheLastOneWasMade) {
    const auto next = [this](QSize made) {
        // This window is a temporary, gone at the end of the statement, so the next one opens
        // after its end and can take over its size.
        std::make_unique<Window>(platform, options)->resize(made);
        return Window(platform, options).size();
    };
    // At 450 high the scale is 450 / 480 = .9375, and 320 * .9375 = 300 is the width the picture
    // needs.
    EXPECT_EQ(next({600, 450}), QSize(300, 450)) << "without the room at its sides";
    EXPECT_LE(next({5000, 5000}).height(), window.screen()->availableSize().height());
    EXPECT_EQ(next({250, 500}), QSize(250, 500));
    // 250 wide is a scale of 250 / 320 = .78125, so a height of 500 holds 500 / .78125 = 640
    // units.
    EXPECT_EQ(ui::screen().height, 640) << "a taller one shows more";
}

TEST_F(Windowed, OffersItsHeightOnceItHasComeToRest) {
    // Set by a timer, because run() replaces the events when the program starts.
    scope.after(20, [this] { ui::events().reshaped = says("reshaped"); });
    const auto resizeTo = [this](std::initializer_list<QSize> sizes) {
        for (const QSize size : sizes) window.resize(size), window.grab();
        // Leaves time for the size to come to rest; the three quick changes then have to give one
        // report together.
        scope.after(500, ui::quit);
        run();
    };
    resizeTo({{320, 500}, {320, 600}, {320, 640}});
    EXPECT_THAT(heard, ElementsAre("start", "reshaped", "exit"));
    EXPECT_EQ(ui::screen().height, 480);
    // The screen keeps its 480 until the program takes the new shape. The first call changes it to
    // 640, and the second finds nothing left to take.
    EXPECT_TRUE(ui::takeShape());
    EXPECT_FALSE(ui::takeShape());
    EXPECT_EQ(ui::screen().height, 640);
    EXPECT_EQ(ui::screen().top, 0) << "what stands there keeps its place";
}

TEST_F(Windowed, GoesBackAtAnEscapeThatWentDownInIt) {
    int back = 0;
    // Adds 1 for a release and 0 for a press, so back counts releases.
    ui::events().key = [&](auto&, bool isRelease) { return back += isRelease, true; };
    QKeyEvent release(QEvent::KeyRelease, Qt::Key_Escape, Qt::NoModifier);
    // A release without a press before it in this window must not reach the program.
    QCoreApplication::sendEvent(&window, &release);  // it has closed the desktop's file chooser
    EXPECT_EQ(back, 0);
    key(Qt::Key_Escape);
    EXPECT_EQ(back, 1);
}

TEST_F(Windowed, AnswersAlertsByReturnAndEscape) {
    ui::events().key = [this](auto&, bool) { return says("back")(), true; };
    const auto note = [this](int button) { heard.push_back(std::to_string(button)); };
    sys::alert(scope, "", "Delete?", {"Yes", "No"}, note);
    sys::alert(scope, "", "Rate?", {"Yes", "Not yet", "Never"}, note);
    // The last argument is the button that Escape stands for here: the third, "Cancel".
    sys::Outside::get().show(scope, {"", "Post?", {"Copy", "Save", "Cancel"}, note, 3});
    sys::alert(scope, "", "Done", {"OK"}, note);
    // The alerts wait for each other. Space answers none, Return gives 1 to the first, and the
    // three Escapes give 2, 3 and 1 to the others. No "back" is heard, as these keys don't reach
    // the program.
    for (const int code : {Qt::Key_Space, Qt::Key_Return, Qt::Key_Escape, Qt::Key_Escape, Qt::Key_Escape})
        key(code);
    loop().run();
    EXPECT_THAT(heard, ElementsAre("1", "2", "3", "1"));
}
