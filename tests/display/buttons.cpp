/*
 * Checks several kinds of button for their fit and for what sets off their action. The fixture
 * counts calls of one shared action, so a tap that acts twice shows up as well as one that does
 * nothing. Swipes are tried both on a bare launch point and on one inside a scroll view.
 */
#include <gmock/gmock.h>

#include "display/buttons/XDisplayCategoryIcon.h"
#include "display/buttons/XDisplayLabeledButton.h"
#include "display/buttons/XDisplayMenuButton.h"
#include "display/rows/XDisplayLaunchPoint.h"
#include "platform/widgets.h"
#include "support/OnScreen.h"

namespace {

struct DisplayButtons : testing::Test, OnScreen {
    int acted = 0;
    const std::function<void()> act = [this] { ++acted; };
};

TEST_F(DisplayButtons, KeepAirAroundTheirWord) {
    for (const double room : {95., 120.})  // of three in a row, or two
        for (const char* word : {"OK", "Cancel", "Cancelar", "Annuler", "Rechazar"}) {
            const auto button = show<XDisplayMenuButton>({.box = {.maxWidth = room},
                                                          .buttonTitle = word,
                                                          .releaseAction = act,
                                                          .size = MenuButton::isMini},
                                                         {.x = 160, .y = 100});
            const double width = button->measure().w;
            // The word needs at least 10 free on either side, so in a room of 95 it may take up no
            // more than 75.
            EXPECT_LE(width, room) << word;
            EXPECT_GE((width - find(word)->w) / 2, 10) << word;
            // Each word comes back in the next room, so an old button left standing could be found
            // in place of the new one.
            button->remove();
        }
}

TEST_F(DisplayButtons, AllOfALaunchPointAnswersATapButNoSwipe) {
    show<XDisplayLaunchPoint>({.description = "Bow", .buttonName = "BOW", .releaseAction = act});
    tapAt({250, 30});
    EXPECT_EQ(acted, 1);
    // The button lies within an area that acts by itself, and still one tap must count once.
    tap("#BOW");
    EXPECT_EQ(acted, 2);
    drag({250, 30}, {200, 30});
    EXPECT_EQ(acted, 2);
}

TEST_F(DisplayButtons, ASwipeFromALaunchPointScrollsItsPage) {
    const auto view = page->add(ui::scrollView({.at = {0, 0, ui::TopLeft}, .size = {320, 200}}));
    const auto content = view->content().add(std::make_shared<XD>());
    // Taller than the view of 200, so that there is something to scroll.
    content->appendItem(block(10, 600));
    content->appendItem<XDisplayLaunchPoint>(
        {.description = "Bow", .buttonName = "BOW", .releaseAction = act}, {.y = 120});
    // Starts on the launch point, which is placed at 120, and moves up by 100. The page must
    // follow and the launch point must not act.
    drag({200, 150}, {200, 50});
    EXPECT_GT(view->offset(), 50);
    EXPECT_EQ(acted, 0);
}

TEST_F(DisplayButtons, PictureAndLabelBothAct) {
    show<XDisplayLabeledButton>({.buttonPath = "icons/camera.png", .actionCallback = act, .label = "Photo"});
    tapAt({25, 25});
    tap("Photo");
    EXPECT_EQ(acted, 2);
}

TEST_F(DisplayButtons, ATapNamesTheCategory) {
    show<XDisplayCategoryIcon>({.categoryType = XEnumCategoryType::THREE_D});
    tapAt({15, 15});
    advance(100);
    EXPECT_THAT(texts(), testing::Contains("3D archery event"));
}

}  // namespace
