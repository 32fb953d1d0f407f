/*
 * Exercises the checkbox and the radio button on a simulated page: the tests put a widget there,
 * touch it by its title or at a point, and then read its state, its place or the calls it made. A
 * press flips a checkbox but leaves a radio button on, and a change made from code calls nobody
 * back. The fixture's counter serves tests that need just the number of callbacks. New texts are
 * laid out by the next frame, so places are read after nextFrame().
 */
#include <gmock/gmock.h>

#include "XDCommon/rows/XDCheckbox.h"
#include "XDCommon/rows/XDRadioButton.h"
#include "support/OnScreen.h"

using testing::ElementsAre;

namespace {

struct Switches : testing::Test, OnScreen {
    // Left edge plus width, so that a title's end can be held against the row: at maxWidth 200 it
    // must come to 198 in a checkbox and to 194 in a radio button.
    double rightOf(const std::string& text) const { return find(text).value().x + find(text)->w; }

    int calls = 0;
    // Captures the fixture, so every copy that a widget holds adds to the same calls.
    const std::function<void()> count = [this] { ++calls; };
};

const std::string longTitle = "Only rounds\nthat were shot to their very last arrow, outdoors";

}  // namespace

TEST_F(Switches, CheckboxHasFlippedWhenItCallsBackAndCodeCallsNobody) {
    std::vector<bool> heard;
    // Declared before show() because the callback captures it by reference; it is filled by the
    // time of the first tap.
    Ptr<XDCheckbox> box;
    box = show<XDCheckbox>({.title = "Timer", .stateChangeCallback = [&] { heard.push_back(box->isOn()); }});
    tap("#Timer");
    tap("#Timer");
    box->select();
    EXPECT_TRUE(box->isOn());
    box->unselect();
    EXPECT_FALSE(box->isOn());
    // The callback reads the state after the flip, hence true before false. select() and
    // unselect() would have made it four entries.
    EXPECT_THAT(heard, ElementsAre(true, false));
    EXPECT_EQ(gotThrough, 0);
}

TEST_F(Switches, LockedCheckboxSpringsBackToItsFirstStateAndWarns) {
    const auto box = show<XDCheckbox>({.title = "Timer",
                                       .isChecked = true,
                                       .stateChangeCallback = count,
                                       .isLocked = true,
                                       .isLockedWarning = "Not in a match"});
    tap("#Timer");
    EXPECT_TRUE(box->isOn());
    EXPECT_THAT(sounds(), testing::Contains("badMove"));
    advance(500);
    EXPECT_TRUE(find("Not in a match"));
    EXPECT_EQ(calls, 0);
}

TEST_F(Switches, TitleFadesOnFromWhereItIs) {
    const auto box = show<XDCheckbox>({.title = "Timer"});
    // Relies on the title being the last child of the checkbox.
    const ui::NodeRef title = box->children().back();
    box->setTextAlpha(0);
    advance(150);
    const double halfway = title->get(ui::Prop::Alpha);
    EXPECT_NEAR(halfway, .5, .1);
    // Asking for the alpha it has now must end the fade that is still on its way to 0; otherwise
    // the title would have moved on after 300 ms.
    box->setTextAlpha(halfway);
    advance(300);
    EXPECT_EQ(title->get(ui::Prop::Alpha), halfway);
}

TEST_F(Switches, TitlesKeepInsideTheRow) {
    const std::string title = std::string(longTitle).substr(0, 5);  // its end may be cut
    for (const std::string icon : {"", "icons/warning.png"}) {
        show<XDCheckbox>({.maxWidth = 200, .title = longTitle, .icon = icon});
        EXPECT_NEAR(find(title).value().x, icon.empty() ? 38 : 68, .01);
        EXPECT_NEAR(rightOf(title), 198, .01);
        EXPECT_LT(find(title)->h, 32.01);
        // Clears the page so that the next search for the same words meets the radio button's
        // title and not the checkbox's.
        page->purgeContainedItems();

        const auto radio = show<XDRadioButton>({.maxWidth = 200, .title = "", .icon = icon});
        radio->setTitle(longTitle);
        radio->setSubtitle("With every end scored, signed and counted twice by the judges");
        nextFrame();
        EXPECT_NEAR(rightOf(title), 194, .01);
        EXPECT_NEAR(rightOf("With every"), 194, .01);
        EXPECT_NEAR(find("With every")->x, find(title)->x + 15, .01);
        page->purgeContainedItems();
    }
}

TEST_F(Switches, RadioStaysOnAndCallsBackAtEachPress) {
    const auto other = show<XDRadioButton>({.title = "Indoor", .isChecked = true}, {.y = 50});
    const auto radio = show<XDRadioButton>({.title = "Field", .stateChangeCallback = count});
    tap("#Field");
    tap("#Field");
    EXPECT_TRUE(radio->isOn());
    // Pressing one radio button does not switch another off.
    EXPECT_TRUE(other->isOn());
    radio->unselect();
    EXPECT_FALSE(radio->isOn());
    EXPECT_EQ(calls, 2);
}

TEST_F(Switches, ATapOnTheTitleIsAPress) {
    const auto box = show<XDCheckbox>({.title = "Timer", .stateChangeCallback = count});
    const auto locked =
        show<XDCheckbox>({.title = "Sound", .stateChangeCallback = count, .isLocked = true}, {.y = 50});
    const auto radio = show<XDRadioButton>({.title = "Field", .stateChangeCallback = count}, {.y = 100});
    radio->setSubtitle("Marked and unmarked distances");
    nextFrame();
    for (const char* text : {"Timer", "Sound", "Field", "unmarked"}) tap(text);
    // Were this a press, the first box would be off again and calls would be 4 instead of 1 + 0 +
    // 2: one for the box, none for the locked one, two for the radio button's title and subtitle.
    tapAt({300, 16});  // the paper beside a title
    EXPECT_TRUE(box->isOn());
    EXPECT_FALSE(locked->isOn());
    EXPECT_TRUE(radio->isOn());
    EXPECT_EQ(calls, 3);
}

TEST_F(Switches, ASwipeFromTheTitleScrolls) {
    const auto view = page->add(
        std::make_shared<ui::ScrollView>(ui::ScrollOptions{.at = {0, 0, ui::TopLeft}, .size = {320, 400}}));
    // Makes the content higher than the view's 400, or there would be nothing to scroll.
    view->content().add(block(10, 1000));
    const auto box = view->content().add(std::make_shared<XDCheckbox>(XDCheckbox::Options{.title = "Timer"}));
    box->moveTo(20, 200);
    nextFrame();
    drag({70, 216}, {70, 116});
    EXPECT_LT(box->toStage({}).y, 150);
    EXPECT_FALSE(box->isOn());
}

TEST_F(Switches, MayBeEndedByTheirOwnCallbacks) {
    const auto end = [this] {
        page->purgeContainedItems();
        // Runs after the purge and still reads the captured this, so the running callback has to
        // outlive the widget's removal.
        ++calls;
    };
    show<XDCheckbox>({.title = "Timer", .stateChangeCallback = end});
    tap("#Timer");
    show<XDRadioButton>({.title = "Field", .stateChangeCallback = end});
    tap("#Field");
    EXPECT_EQ(calls, 2);
}
