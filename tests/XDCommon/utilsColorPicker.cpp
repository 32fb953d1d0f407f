/*
 * Drives the colour picker as a popup over the current scene. Its answer arrives when it closes,
 * so the tests press back, let 400 ms pass and then read answers, emptying the list where they
 * loop.
 */
#include "XDCommon/effects/utilsColorPicker.h"

#include <gmock/gmock.h>

#include "support/OnScreen.h"

using testing::DoubleNear, testing::ElementsAre, testing::FieldsAre, testing::Test;

namespace {

auto Is(ui::Rgba c) {
    return FieldsAre(DoubleNear(c.r, .01), DoubleNear(c.g, .01), DoubleNear(c.b, .01), DoubleNear(c.a, .01));
}

struct ColorPicking : Test, OnScreen {
    void open(ui::Rgba color) {
        utilsColorPicker::show(
            nav().showing(), [this](ui::Rgba answer) { answers.push_back(answer); }, color);
    }
    void dragOn(const std::string& part, ui::Point to) {  // in parts of its size
        const ui::Rect r = find(part).value();
        drag({r.x + r.w / 2, r.y + r.h / 2}, {r.x + to.x * r.w, r.y + to.y * r.h});
    }
    std::vector<ui::Rgba> answers;
};

TEST_F(ColorPicking, AnUntouchedColourComesBackOnce) {
    for (const ui::Rgba color :
         {ui::Rgba{1, 0, 0}, {.5, .5, .5, .3}, {0, .5, 1}, {.2, .8, .4}, {.9, .6, .1}, {0, 0, 0}}) {
        open(color);
        // However many of the two taps and the back key reach the picker, one answer must come.
        tapAt({5, 5}, 2);
        key("back");
        advance(400);
        EXPECT_THAT(std::exchange(answers, {}), ElementsAre(Is(color)));
        EXPECT_FALSE(nav().isPopupOpen());
    }
    EXPECT_EQ(gotThrough, 0);
}

TEST_F(ColorPicking, EachPartChangesItsOwnShareOfTheColour) {
    struct Case {
        std::string part;
        ui::Point to;
        ui::Rgba color;
    };
    // Points outside 0 to 1 leave the part, and the colour stops at its edge: white at the top
    // left, black at the bottom. Two thirds down the hue bar is green, and the brightness of .5
    // stays.
    for (const Case& c :
         {Case{"#COLOR_SQUARE", {-.3, -.3}, {1, 1, 1}}, Case{"#COLOR_SQUARE", {.7, 1.1}, {0, 0, 0}},
          Case{"#HUE_BAR", {.5, 2. / 3}, {0, .5, 0}}, Case{"#ALPHA_BAR", {.25, .5}, {.5, 0, 0, .25}}}) {
        open({.5, 0, 0});
        advance(400);
        dragOn(c.part, c.to);
        key("back");
        advance(400);
        EXPECT_THAT(std::exchange(answers, {}), ElementsAre(Is(c.color))) << c.part;
    }
}

TEST_F(ColorPicking, ASecondCallOnlySetsTheColour) {
    open({1, 0, 0});
    // The first caller gets the new colour, and one back key closes everything.
    utilsColorPicker::show(nav().showing(), {}, {0, 0, 1});
    key("back");
    advance(400);
    EXPECT_THAT(answers, ElementsAre(Is({0, 0, 1})));
    EXPECT_FALSE(nav().isPopupOpen());
}

}  // namespace
