/*
 * Checks what the program asks of the system around it: alerts, the busy indicator, sounds,
 * addresses, the picture picker and SHA-1. The world object plays the system, so a test can look
 * at what was opened or is sounding and can answer for a picker. Answers from alerts and pickers
 * are not given within the call that causes them, so the tests advance the clock by 0 before they
 * look for them.
 */
#include <QImage>

#include "OutsideTest.h"
#include "platform/inside/measures.h"

using testing::ElementsAre, testing::IsEmpty, testing::SizeIs;

namespace {

struct Outside : OutsideTest {
    // The answer is heard as title and button number, counted from 1, so "no" in the alert "one"
    // gives "one2".
    void ask(const std::string& title, std::vector<std::string> buttons) {
        sys::alert(appScope(), title, "", std::move(buttons),
                   [this, title](int button) { heard.push_back(title + std::to_string(button)); });
    }
    // Finds a written text that matches exactly and presses its middle. The test fails if it is
    // not on the screen, which also proves that a button can be seen.
    void tap(const std::string& text) {
        for (const ui::Written& written : stage.texts())
            if (written.text == text) {
                const ui::Point at = ui::middle(written.at);
                finger.down(at);
                finger.up(at);
                return;
            }
        FAIL() << "not on the screen: " << text;
    }
};

}  // namespace

TEST_F(Outside, AlertsWaitInLineAndAnswerLater) {
    ask("one", {"yes", "no"});
    // An alert without buttons gets an "OK", which answers as button 1.
    ask("two", {});
    EXPECT_EQ(outside.alert()->title, "one");
    tap("no");
    EXPECT_THAT(heard, IsEmpty());
    EXPECT_EQ(outside.alert()->title, "two");
    run.advance(0);
    EXPECT_THAT(heard, ElementsAre("one2"));
    tap("OK");
    run.advance(0);
    EXPECT_THAT(heard, ElementsAre("one2", "two1"));
    EXPECT_EQ(outside.alert(), nullptr);
}

TEST_F(Outside, AlertAndIndicatorTakeTheScreen) {
    std::vector<ui::Phase> phases;
    int taps = 0;
    const auto below = scene.add(ui::box({.at = {160, 240}, .size = {320, 480}}));
    below->onTouch([&](const ui::Touch& touch) { return phases.push_back(touch.phase), true; });
    below->onTap([&](const ui::Tap&) { return ++taps; });
    const ui::Point corner{5, 5};

    finger.down(corner);
    // Two holds on one indicator. The first cancels the touch that is under way, and releasing the
    // short one leaves the screen blocked, because the long one still counts.
    Hold longJob = sys::busy(), shortJob = sys::busy();
    shortJob.reset();
    EXPECT_THAT(phases, ElementsAre(ui::Phase::Began, ui::Phase::Cancelled));
    finger.up(corner);
    finger.down(corner);
    finger.up(corner);
    ask("over it", {"yes"});
    tap("yes");
    EXPECT_TRUE(outside.isBusy());
    // Still Began and Cancelled from the first touch: neither the later touches nor the tap on the
    // alert came through to the box.
    EXPECT_THAT(phases, SizeIs(2));
    EXPECT_EQ(taps, 0);

    longJob.reset();
    finger.down(corner);
    finger.up(corner);
    EXPECT_EQ(taps, 1);
}

TEST_F(Outside, ButtonsStayInReach) {
    std::string story;
    // Makes 3000 characters, far more than the screen can show, for both title and text.
    for (int i = 0; i < 500; ++i) story += "arrow ";
    sys::alert(appScope(), story, story, {"yes", "no"},
               [this](int button) { heard.push_back(std::to_string(button)); });
    tap("no");

    std::vector<std::string> many;
    for (int i = 1; i <= 30; ++i) many.push_back("end " + std::to_string(i));
    ask("which", many);
    // Each round drags upwards by 400 and waits before it lifts the finger. Three rounds must
    // bring the last of the 30 buttons into view.
    for (int i = 0; i < 3; ++i) {
        finger.down({160, 440});
        for (double y = 430; y >= 40; y -= 10) finger.move({160, y});
        run.advance(1000);  // it does not run on
        finger.up({160, 40});
    }
    tap("end 30");
    run.advance(0);
    EXPECT_THAT(heard, ElementsAre("2", "which30"));
}

TEST_F(Outside, SixteenSoundsAtOnce) {
    std::vector<int> sounds;
    for (int i = 0; i < 16; ++i) sounds.push_back(sys::play("click", 1).value());
    EXPECT_EQ(sys::play("click", 1), std::nullopt);
    // Makes place 3 free, and the next sound takes it. The old handle sounds[3] must then no
    // longer stop what plays there, while the new one does.
    world.sounding.erase(3);  // it has ended
    const int next = sys::play("badMove", 1).value();
    sys::stop(sounds[3]);
    EXPECT_TRUE(world.sounding.contains(3)) << "an old handle stopped another's sound";
    sys::stop(next);
    EXPECT_FALSE(world.sounding.contains(3));
    world.isSilent = true;
    EXPECT_EQ(sys::play("click", 1), std::nullopt);
}

TEST_F(Outside, OnlyKnownKindsOfAddressOpen) {
    for (const char* address : {"https://archery.example/?a=1", "Http://a", "mailto:a@b", "tel:+15551234"})
        EXPECT_TRUE(sys::openOutside(address)) << address;
    // Not even a blank before a good address is let through. The scheme may be in capitals,
    // though, as "Http" above shows.
    for (const char* address :
         {"", "http", "file:///etc/passwd", "javascript:alert(1)", "-h", "/bin/sh", " https://a"})
        EXPECT_FALSE(sys::openOutside(address)) << address;
    EXPECT_THAT(world.opened, SizeIs(4));
}

TEST_F(Outside, APickerAnswersOnceAndLater) {
    std::vector<sys::Pick> answers;
    sys::pickPicture(appScope(), sys::Source::Library, {}, [&](sys::Pick pick) { answers.push_back(pick); });
    world.picked(sys::Pick::Done);
    // A second answer from the system is ignored: the first one stands, even though it has not
    // been delivered yet.
    world.picked(sys::Pick::Cancelled);
    EXPECT_THAT(answers, IsEmpty());
    run.advance(0);
    EXPECT_THAT(answers, ElementsAre(sys::Pick::Done));
}

TEST_F(Outside, APictureThatNobodyWaitsForIsNotKept) {
    const File chosen{"photo.jpg", Folder::Documents};
    Scope owner;
    sys::pickPicture(owner, sys::Source::Library, chosen, {});
    // The owner goes while the picker is open. When the picture arrives after that, its file must
    // be deleted.
    owner.clear();
    ASSERT_TRUE(utilsFile::overwriteFile(chosen, "a photo"));
    world.picked(sys::Pick::Done);
    EXPECT_FALSE(utilsFile::fileExists(chosen));
}

TEST_F(Outside, Sha1) {
    const auto digest = sys::sha1("abc");
    // SHA-1 of "abc" begins with a9 99 3e 36, a well-known test value.
    EXPECT_THAT(std::vector(digest.begin(), digest.begin() + 4), ElementsAre(0xa9, 0x99, 0x3e, 0x36));
}
