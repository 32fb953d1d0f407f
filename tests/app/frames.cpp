#include "app/look/frames.h"

#include <gmock/gmock.h>

#include "Shown.h"

using testing::FieldsAre;

TEST(Frames, FollowTheVisibleAreaAndNotTheCanvas) {
    struct Case {
        ui::Size window;
        double left, top;
    };
    for (const Case& c : {Case{tallPhone, 0, -110}, Case{{720, 480}, -200, 0}}) {
        Shown device({.window = c.window});
        const auto [width, height] = c.window;
        ui::Group& view = ui::layer(ui::Layer::Scene);
        EXPECT_THAT(createBackground()->stageBounds(), FieldsAre(c.left, c.top, width, height));

        const PopupFrame popup = createPopupFrame(8);
        EXPECT_THAT(popup.frame->stageBounds(), FieldsAre(c.left, c.top, width, height));
        for (const ui::NodeRef& panel : {popup.frame->children().back(), popup.topFrame})
            EXPECT_THAT(panel->stageBounds(), FieldsAre(c.left + 8, c.top + 8, width - 16, height - 16));

        EXPECT_THAT(createTitleImage("imgs/menuTitle.png")->stageBounds(), FieldsAre(10, c.top + 2, 300, 50));

        const Hold cover = splash().showSplashScreen();
        EXPECT_THAT(device.logged("log"), testing::IsEmpty()) << "no picture is missing";
        EXPECT_THAT(device.logged("error"), testing::IsEmpty());
    }
}

TEST(Frames, SqueezeOnlyATitleThatIsTooWide) {
    Shown device;
    ui::Group& view = ui::layer(ui::Layer::Scene);
    const auto narrow = assertAnalysisTitle(view, "Groups");
    const auto wide = assertAnalysisTitle(view, "Average score per arrow by end number");
    EXPECT_EQ(narrow->extent().w, narrow->size().w);
    EXPECT_NEAR(wide->stageBounds().x, 20, 1e-6);
    EXPECT_NEAR(wide->extent().w, 280, 1e-6);
    EXPECT_NEAR(wide->get(ui::Prop::XScale) / wide->get(ui::Prop::YScale), .85, 1e-6);
}

TEST(Frames, AButtonSpringsBackToItsSizeHoweverOftenItIsPressed) {
    Shown device;
    Scope scope;
    const ui::NodeRef button = ui::layer(ui::Layer::Scene).add(ui::box({.size = {40, 20}}));
    for (int press = 0; press < 2; ++press) {
        onPressAnimation(scope, *button);
        EXPECT_NEAR(button->extent().w, 44, 1e-6);
        device.advance(100);
    }
    device.advance(420);
    EXPECT_THAT(button->extent(), FieldsAre(40, 20));
}
