/*
 * Checks that a finger on a button leads to its action just when it was meant as a tap. Each test
 * puts act behind a button and counts in acted, then interrupts the touch or turns it into a
 * swipe. For swipes the surrounding list must have moved instead.
 */
#include <gmock/gmock.h>

#include "XDCommon/buttons/XDMenuButton.h"
#include "XDCommon/lists/XDPickerVertical.h"
#include "display/buttons/XDisplayMenuButton.h"
#include "display/cards/XDisplayActionTray.h"
#include "platform/inside/Finger.h"
#include "platform/widgets.h"
#include "support/OnScreen.h"

namespace {

struct Presses : testing::Test, OnScreen {
    int acted = 0;
    const std::function<void()> act = [this] { ++acted; };
};

TEST_F(Presses, ASuspendUnderTheFingerAnswersNothing) {
    show<XDisplayMenuButton>({.buttonTitle = "Yes", .releaseAction = act}, {.x = 160, .y = 100});
    // The finger rests once on the button and once 200 below it, so the suspend comes both with
    // and without the finger still over the button.
    for (const ui::Point rest : {ui::Point{160, 100}, {160, 300}}) {
        ui::Finger::get().down({160, 100});
        ui::Finger::get().move(rest);
        suspend();
        resume();
        advance(2000);
    }
    EXPECT_EQ(acted, 0);
    // A plain tap must still work, so the interrupted touches may not leave the button stuck.
    tap("Yes");
    advance(100);
    EXPECT_EQ(acted, 1);
}

TEST_F(Presses, ASwipeFromATextButtonScrolls) {
    const auto view = page->add(ui::scrollView({.at = {0, 0, ui::TopLeft}, .size = {320, 400}}));
    // Makes the content taller than the view of 400, or there would be nothing to scroll.
    view->content().add(block(10, 2000));
    view->content().add<XDMenuButton>({.buttonTitle = "Join", .releaseAction = act}, {20, 200});
    drag({100, 235}, {100, 205}, 1000);
    advance(1000);
    EXPECT_EQ(acted, 0);
    EXPECT_GT(view->offset(), 20);
}

TEST_F(Presses, ASwipeFromATrayScrollsItsListAndLeavesItOpen) {
    XDPickerItem::List cards;
    for (int i = 0; i < 20; ++i)
        cards.push_back(std::make_shared<XDPickerItem>(
            XDPickerItem::Options{.maxWidth = 300, .maxHeight = 60, .style = styles::endSetCard}));
    show<XDPickerVertical>({.maxWidth = 320, .maxHeight = 400, .pickerList = cards});
    advance(1000);
    cards[3]->add<XDisplayActionTray>({.name = "tray", .rowWidth = 300, .actions = {{"EDIT", act}}}, {0, 0});
    tap("#TRAY");
    advance(1000);
    for (const char* part : {"#TRAY", "#EDIT"}) {
        // Looked up anew for each part, since the swipe before has moved the list. An unchanged x
        // shows that the tray did not slide shut.
        const ui::Rect before = find(part).value();
        drag({before.x + 8, before.y + 20}, {before.x + 8, before.y - 20}, 1000);
        advance(1000);
        EXPECT_NEAR(find(part).value().x, before.x, .1) << part;
        EXPECT_LT(find(part).value().y, before.y - 30) << part;
    }
    EXPECT_EQ(acted, 0);
}

}  // namespace
