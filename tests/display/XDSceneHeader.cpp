/*
 * Checks the row of buttons in a scene header and the title that takes the room beside it. The
 * tests show a header with some of its callbacks, then compare positions on the screen and the
 * order in which callbacks were heard. Hiding a button or changing the title must lay out the rest
 * again.
 */
#include "display/panels/XDSceneHeader.h"

#include <gmock/gmock.h>

#include "support/OnScreen.h"

namespace {

struct SceneHeader : testing::Test, OnScreen {
    ReleaseAction note(const std::string& what) {
        return [this, what] { heard.push_back(what); };
    }
    std::vector<std::string> heard;
};

}  // namespace

TEST_F(SceneHeader, EachButtonStandsInItsTurnAndCallsItsOwnCallback) {
    show<XDSceneHeader>({.maxWidth = 320,
                         .backCallback = note("BACK"),
                         .homeCallback = note("HOME"),
                         .submitCallback = note("SUBMIT"),
                         .summaryCallback = note("SUMMARY"),
                         .analysisCallback = note("ANALYSIS"),
                         .profileCallback = note("PROFILE")});
    const std::vector<std::string> names{"BACK", "HOME", "SUBMIT", "SUMMARY", "ANALYSIS", "PROFILE"};
    for (std::size_t i = 0; i < names.size(); ++i) {
        // A button is 32 wide with a gap of 2, so the one at index 3 starts at 2 + 34 * 3 = 104.
        EXPECT_THAT(find('#' + names[i]).value(), testing::FieldsAre(2 + 34 * i, 2, 32, 32));
        tap('#' + names[i]);
        advance(400);
    }
    EXPECT_EQ(heard, names);
}

TEST_F(SceneHeader, ButtonsCloseUpBehindAHiddenSubmitButton) {
    const auto header = show<XDSceneHeader>(
        {.maxWidth = 320, .submitCallback = note("SUBMIT"), .profileCallback = XDProfileButton::DEFAULT});
    header->unshowSubmitButton();
    advance(400);
    // Without the submit button the profile button takes the first place at 2; when it returns,
    // the profile button moves back to 2 + 34 = 36.
    EXPECT_EQ(find("#PROFILE")->x, 2);
    header->showSubmitButton();
    advance(400);
    EXPECT_EQ(find("#PROFILE")->x, 36);
}

TEST_F(SceneHeader, TitleIsFittedAnewBesideTheButtonsAndGivesWayToAnImage) {
    const auto header = show<XDSceneHeader>({.maxWidth = 320,
                                             .title = "The county's winter\nchampionship",
                                             .backCallback = note("BACK"),
                                             .homeCallback = note("HOME"),
                                             .profileCallback = XDProfileButton::DEFAULT});
    // Three buttons reach from 2 to 102. The title spans 108 to 314, which leaves 6 free on either
    // side of it.
    EXPECT_NEAR(find("winter")->x, 108, .01);
    EXPECT_NEAR(find("winter")->w, 206, .01);
    EXPECT_LT(find("winter")->h, 32);
    header->setTitleText("End");
    // The long title had to shrink, but the short one is set at size 25 again and ends at 270.
    EXPECT_NEAR(find("End")->x, 270 - ui::measure({.text = "End", .font = "bold", .fontSize = 25}).w, .01);

    header->setTitleImage("titles/qelArcher.png");
    EXPECT_GT(header->getContainedItems().back()->stageBounds().x, find("#PROFILE")->x + 32);
    // An empty path takes the image away without bringing the earlier text back.
    header->setTitleImage("");
    EXPECT_FALSE(find("End"));
}
