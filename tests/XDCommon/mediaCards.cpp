/*
 * Cards for stored media are put into a horizontal picker on a test screen, and what a user would
 * see of them is checked: their marks, their strength when selected, and where they lie. The
 * fixture shows one strip and adds cards to it. The tests let time run with advance() before they
 * first read the screen.
 */
#include <gtest/gtest.h>

#include "XDCommon/lists/XDPickerHorizontal.h"
#include "XDCommon/media/XDPickerItemMedia.h"
#include "XDCommon/media/XDPickerItemPict.h"
#include "support/OnScreen.h"
#include "support/samples/storedMedia.h"

namespace {

struct MediaCards : testing::Test, OnScreen {
    Ptr<XDPickerItemMedia> add(const Ptr<XLogicMedia>& media) {
        const auto card = std::make_shared<XDPickerItemMedia>(XDPickerItemMedia::Options{square, media});
        strip->insertItem(card);
        return card;
    }
    // Reads the alpha of the card's first contained item, not of the card itself; at() throws if
    // the card contains nothing.
    static double strengthOf(const XD& card) { return card.getContainedItems().at(0)->get(ui::Prop::Alpha); }

    const XDPickerItem::Options square{60, 60, styles::cardDefault};
    // Base classes are built before members, so the screen is there when show() runs here.
    const Ptr<XDPicker> strip = show<XDPickerHorizontal>({.maxWidth = 300, .maxHeight = 66});
};

TEST_F(MediaCards, AreMarkedByWhatTheyAreAndVideosByWhereTheyLie) {
    using enum XEnumMediaType;
    using enum XEnumCloudStateType;
    struct Case {
        XEnumMediaType type;
        XEnumCloudStateType state;
        std::string marks;
    };
    // The picture lies in the cloud too, yet expects no state mark: only videos show where they
    // are stored.
    for (const Case& c :
         {Case{PICTURE, CLOUD_ONLY, "TypePicture"}, Case{VIDEO, LOCAL_ONLY, "TypeVideoStateDevice"},
          Case{VIDEO, CLOUD_ONLY, "TypeVideoStateCloud"}}) {
        const auto media = storedMedia(80, 60, c.type);
        media->cloudStateTypeEnum = c.state;
        const auto card = add(media);
        advance(1000);
        std::string marks;
        // Marks are joined in the order of this list, so the expected strings must keep it:
        // TypeVideo comes before StateDevice.
        for (const std::string mark : {"TypePicture", "TypeVideo", "StateDevice", "StateCloud"})
            if (find("#media" + mark)) marks += mark;
        EXPECT_EQ(marks, c.marks);
        // Without this, the next round's find() could meet the marks of this card.
        card->remove();
    }
}

TEST_F(MediaCards, OnlyTheSelectedOneHasItsFullStrength) {
    const auto first = add(storedMedia(80, 60)), second = add(storedMedia(80, 60));
    strip->selectItem(*first);
    advance(1000);
    EXPECT_DOUBLE_EQ(strengthOf(*first), 1);
    EXPECT_DOUBLE_EQ(strengthOf(*second), .8);
    // No time runs after this selection: 1 and .8 must change places at once.
    strip->selectItem(*second);
    EXPECT_DOUBLE_EQ(strengthOf(*first), .8);
    EXPECT_DOUBLE_EQ(strengthOf(*second), 1);
}

TEST_F(MediaCards, AWidenedPictureMovesTheCardAfterIt) {
    const auto picture = std::make_shared<XDPickerItemPict>(
        XDPickerItemPict::Options{{30, 60, styles::cardDefault}, "imgs/menuTitle.png"});
    strip->insertItem(picture);
    const auto next = add(storedMedia(80, 60));
    advance(1000);
    const double before = xOf(next);
    picture->testUpdateWidth();
    advance(1000);
    // The next card moves by what the picture gains, here from a width of 30 to 180.
    EXPECT_NEAR(xOf(next), before + 150, .01);
}

}  // namespace
