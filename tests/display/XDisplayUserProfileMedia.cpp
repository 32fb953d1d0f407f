/*
 * Checks the profile tile in its two forms. A plain tile enlarges its picture in a popup when
 * tapped, while a selectable one lets taps through to whatever holds it and offers a close button
 * as long as it is selected.
 */
#include "display/items/XDisplayUserProfileMedia.h"

#include <gmock/gmock.h>

#include "support/OnScreen.h"
#include "support/samples/storedMedia.h"

namespace {

struct ProfileTile : testing::Test, OnScreen {};

}  // namespace

TEST_F(ProfileTile, ATapEnlargesWhatItShowsUntilTheNextTapOrTheBackKey) {
    const auto tile = show<XDisplayUserProfileMedia>({.name = "Robin"}, {.x = 10, .y = 10});
    press("#PROFILE_TILE");
    // 150 square around the point (160, 240), since 85 + 75 = 160 and 165 + 75 = 240.
    EXPECT_THAT(find("#unknownMedia/user.png").value(), testing::FieldsAre(85, 165, 150, 150));
    back();
    EXPECT_FALSE(nav().isPopupOpen());

    const auto media = storedMedia(160, 120);
    const std::string picture = '#' + media->getPath().path;
    tile->updateImage(media->uuid);
    press("#PROFILE_TILE");
    EXPECT_EQ(find(picture)->w, 150);
    press(picture);
    // The same picture is found at its tile width of 50 again, so the enlarged one is gone.
    EXPECT_EQ(find(picture)->w, 50);
    EXPECT_TRUE(shows("Robin"));
    EXPECT_EQ(gotThrough, 0);
}

TEST_F(ProfileTile, ASelectableOneLeavesTapsToItsListAndClosesOnlyWhileSelected) {
    int closed = 0;
    const auto tile =
        show<XDisplayUserProfileMedia>({.isSelectable = true, .closeCallback = [&] { ++closed; }});
    tapAt({40, 10});
    EXPECT_GT(gotThrough, 0);
    EXPECT_FALSE(nav().isPopupOpen());
    EXPECT_EQ(closed, 0);

    tile->setSelected(true);
    press("#CLOSE");
    EXPECT_EQ(closed, 1);
    const auto picture = tile->children().front();
    EXPECT_EQ(picture->get(ui::Prop::Alpha), 1);
    tile->setSelected(false);
    settle();
    EXPECT_FALSE(shows("#CLOSE"));
    // Deselecting dims the picture alone; fading the whole tile would dim the name too.
    EXPECT_DOUBLE_EQ(picture->get(ui::Prop::Alpha), .4);
    EXPECT_EQ(tile->get(ui::Prop::Alpha), 1) << "its name is read at any time";
}
