/*
 * Checks the label that names an icon once the mouse rests on it or the Tab key has led to it. The
 * fixture puts two icons side by side; a test moves the mouse with rest(), which also advances the
 * clock, and reads the label through shown(). Waiting is thus counted in test time, and the
 * label's coming and going can be checked to the step.
 */
#include <QKeyEvent>

#include "StageTest.h"
#include "platform/inside/measures.h"
#include "platform/inside/position.h"
#include "platform/inside/sys/Outside.h"
#include "platform/press.h"

using namespace ui;

namespace {

struct Hints : StageTest {
    sys::Outside outside;

    // The comma draws the screen first, so that the texts read are current. The icons are plain
    // boxes without text, so the first text found is the label.
    std::string shown() { return stage.picture(), texts().empty() ? "" : texts().front(); }
    // By default it stays long enough for the label: 300 ms are too few, 600 ms suffice.
    void rest(Point at, double ms = 600) {
        hint.mouseAt(at);
        run.advance(ms);
    }
    NodeRef icon(const char* name, const Rect& at) {
        const auto icon = scene.add(box({.at = {at.x, at.y, TopLeft}, .size = {at.w, at.h}}));
        icon->hint = name;
        onRelease(*icon, says(name));
        return icon;
    }
    // The icons span 100 to 140 and 148 to 188, which leaves a gap of 8 where neither is met.
    const NodeRef shoot = icon("Shoot", {100, 100, 40, 40}), time = icon("Timer", {148, 100, 40, 40});
    const Point onShoot{120, 120}, onTime{160, 120}, beside{300, 300};
};

}  // namespace

TEST_F(Hints, AMouseThatRestsIsToldAndGoesOnFromIconToIcon) {
    rest(onShoot, 300);
    // One unit of movement starts the wait again, so after 600 ms in all only 300 count.
    rest({121, 120}, 300);
    EXPECT_EQ(shown(), "") << "it has not rested yet";
    run.advance(300);
    EXPECT_EQ(shown(), "Shoot");
    // A short way through the gap hides the label but keeps the readiness, so the next icon is
    // named without a wait. A full second beside the icons ends it.
    rest({144, 120}, 100);
    EXPECT_EQ(shown(), "");
    rest(onTime, 0);
    EXPECT_EQ(shown(), "Timer") << "at once";
    rest(beside, 1000);
    rest(onShoot, 100);
    EXPECT_EQ(shown(), "") << "after a pause it waits again";
    run.advance(10'000);
    EXPECT_EQ(shown(), "") << "it does not stay for ever";
    // Infinity means that no timer is left waiting.
    EXPECT_EQ(loop().next(), std::numeric_limits<double>::infinity()) << "nor does anything go on behind it";
}

TEST_F(Hints, ItGoesWithItsIconAndWhenTheHandDoesSomething) {
    const auto key = [] {
        QKeyEvent event(QEvent::KeyPress, Qt::Key_A, Qt::NoModifier, "a");
        KeyFocus::get().deliver(event);
    };
    const struct {
        const char* what;
        std::function<void()> happens;
    } cases[] = {
        {"a press", [&] { finger.down(onShoot), finger.up(onShoot); }},
        {"a key", key},
        {"a wheel", [&] { finger.wheel(onShoot, 40); }},
        {"the mouse leaves the window", [&] { hint.mouseLeft(); }},
        {"the icon moves", [&] { shoot->set(Prop::Y, 110); }},
        {"another window covers it",
         [&] {
             const auto cover = layer(Layer::Popup).add(box({.at = {160, 240}, .size = {320, 480}}));
             cover->onTouch([](const Touch&) { return true; });
         }},
        {"it is hidden", [&] { shoot->visible(false); }},
    };
    // The case that hides the icon has to stay last, because the clean-up below restores its place
    // and the pop-up layer but not its visibility.
    for (const auto& [what, happens] : cases) {
        rest(onShoot);
        ASSERT_EQ(shown(), "Shoot") << "before " << what;
        happens();
        EXPECT_EQ(shown(), "") << what;
        run.advance(1000);
        EXPECT_EQ(shown(), "") << "the mouse has not moved since " << what;
        shoot->set(Prop::Y, 100);
        layer(Layer::Popup).clear();
        // Long enough that the next case has to wait its full time again.
        rest(beside, 1000);
    }
    finger.down(beside);
    rest(onTime);
    EXPECT_EQ(shown(), "") << "while a finger is down";
}

TEST_F(Hints, ItLiesBesideItsIconAndInTheWindow) {
    const char* const longName = "Ce que vous voulez retenir de cette épreuve et de ce terrain";
    // The four corners, the right edge and an open place, with a name long enough to force the
    // label to give way.
    for (const Rect at : {Rect{0, 0, 32, 32}, Rect{288, 0, 32, 32}, Rect{0, 448, 32, 32},
                          Rect{288, 448, 32, 32}, Rect{300, 200, 20, 36}, Rect{140, 200, 32, 32}}) {
        const NodeRef corner = icon(longName, at);
        rest(middle(at));
        stage.picture();
        const Node* const label = hint.label();
        ASSERT_TRUE(label);
        // If the part inside the window is as large as the label, nothing sticks out. Against the
        // icon an overlap needs both width and height, so touching edges are allowed.
        const Rect there = label->stageBounds(), inWindow = common(there, wholeScreen()),
                   onIcon = common(there, at);
        EXPECT_NEAR(inWindow.w, there.w, .01) << at.x << ' ' << at.y;
        EXPECT_NEAR(inWindow.h, there.h, .01) << at.x << ' ' << at.y;
        EXPECT_FALSE(onIcon.w > 0 && onIcon.h > 0) << at.x << ' ' << at.y;
        EXPECT_TRUE(finger.listening(middle(there)).empty()) << "no touch meets it";
        corner->remove();
        rest(beside, 1000);
    }
}

TEST_F(Hints, KeysThatLeadToAnIconAreToldToo) {
    QKeyEvent tab(QEvent::KeyPress, Qt::Key_Tab, Qt::NoModifier, "\t");
    keys.deliver(tab);
    run.advance(600);
    EXPECT_EQ(shown(), "Shoot");
    // Unlike the mouse, a key that moves on gets no label at once: the old one goes and the wait
    // begins anew.
    keys.deliver(tab);
    EXPECT_EQ(shown(), "");
    run.advance(600);
    EXPECT_EQ(shown(), "Timer");
}
