/*
 * Walks through the picture gallery: a strip of cards with the selected picture, its tag and its
 * buttons, a filter, and a full screen for swiping. keep() stores pictures of different widths,
 * pressCard() and swipe() choose among them, and the width in the label then tells which one is
 * selected. The full screen moves the selection of the strip under it, which is why several tests
 * close it before they compare.
 */
#include <gmock/gmock.h>

#include "app/routes/journal.h"
#include "data/signals.h"
#include "data/sync/serverDeletions.h"
#include "support/OnScreen.h"
#include "support/samples/storedMedia.h"

using testing::HasSubstr, testing::IsEmpty;

namespace {

using Tag = XEnumMediaSubjectType;

// The tests recognise pictures by their widths.
struct MediaGallery : testing::Test, OnScreen {
    explicit MediaGallery(StartOptions options = {}) : OnScreen(options) {}

    // Tag and owner are set before save(), so the stored row has them. The default owner is looked
    // up anew at each call.
    static Ptr<XLogicMedia> keep(int width, Tag tag = Tag::UNTAGGED, Uuid owner = db().currentUserUUID) {
        const auto media = storedMedia(width, 120);
        media->mediaSubjectTypeEnum = tag;
        media->archerUUID = media->ownerUUID = owner;
        media->save();
        return media;
    }
    void open() {
        nav().go(route::SceneMedia{.archerUUID = db().currentUserUUID});
        settle();
    }
    // Places start at 1 and count from the left edge of the strip in view, not from the oldest
    // picture. Cards are 64 wide: place 2 is tapped at 2 * 64 - 32 = 96, the middle of its card.
    void pressCard(int place) {
        const ui::Rect strip = find("#STRIP").value();
        tapAt({strip.x + place * 64 - 32, strip.y + 30});
        settle();
    }
    // A way of nearly zero acts as a tap; 200 ms is quick enough to change pictures, 700 ms is
    // not.
    void swipe(ui::Point way, double ms = 200) {
        drag({160, 200}, {160 + way.x, 200 + way.y}, ms);
        settle();
    }
    void reply(const std::string& button) {
        answer(button);
        settle();
    }
    int shownWidth() const {  // 0: none is selected
        // std::stoi reads the leading digits and stops at the blank: 102 for "102 × 120".
        for (const std::string& text : texts())
            if (text.find(" × ") != text.npos) return std::stoi(text);
        return 0;
    }
    int widthAfterClosing() {
        back();
        return shownWidth();
    }
    // Looks at the latest sound alone, so it has to be asked right after the gesture.
    bool wasRefused() const { return sounds().back().find("badMove") != std::string::npos; }
};

struct CoachsMediaGallery : MediaGallery {
    CoachsMediaGallery() : MediaGallery({.edition = "coach"}) {}
};

TEST_F(MediaGallery, ANewPictureIsSelectedAndStillIsAfterARestart) {
    open();
    EXPECT_TRUE(shows("No pictures yet. Add one with a button above.") &&
                shows("The picture you tap shows up here.") && !find("Tag"));
    EXPECT_FALSE(shows("#CAMERA")) << "there is none";
    // Cancels one pick; the next press of the button brings a picture again.
    photo(std::nullopt);
    press("#GALLERY");
    EXPECT_TRUE(shows("No pictures yet. Add one with a button above."));

    press("#GALLERY");
    EXPECT_EQ(shownWidth(), XLogicMedia::fetchAllMedia().at(0)->width);
    restart();
    press("#GALLERY");
    EXPECT_TRUE(shows("#PICTURE") && shows("Untagged") && !shows("#JOURNAL_TAB"));
    back();
    EXPECT_TRUE(shows("#JOURNAL_TAB"));
}

TEST_F(MediaGallery, ItOpensAtTheNewestPictureAndAgainAtTheOneChosen) {
    for (int number = 0; number < 20; ++number) keep(101 + number);
    open();
    EXPECT_EQ(shownWidth(), 0);
    // Twenty cards are wider than the screen. Opened at the newest end, the strip has one of the
    // last pictures at its left edge, so the first place gives a width above 114.
    pressCard(1);
    const int chosen = shownWidth();
    EXPECT_GT(chosen, 114);
    back();
    keep(300);
    open();
    EXPECT_EQ(shownWidth(), chosen);
}

TEST_F(MediaGallery, TheFilterAlwaysPassesUntaggedOnesAndForgetsAHiddenSelection) {
    keep(101, Tag::EQUIPMENT);
    keep(102);
    open();
    pressCard(1);
    press({"#FILTER", "#SELECTALLNOT"});
    EXPECT_EQ(widthAfterClosing(), 101);

    // The pop-up above was left without OK, so the filter did not change. With OK the selected 101
    // is hidden and deselected, and showing it again does not select it anew.
    press({"#FILTER", "#SELECTALLNOT", "OK", "#FILTER", "#SELECTALL", "OK"});
    EXPECT_EQ(shownWidth(), 0);
    press({"#FILTER", "#SELECTALLNOT", "OK"});
    pressCard(1);
    EXPECT_EQ(shownWidth(), 102);
}

TEST_F(MediaGallery, ATagIsStoredAlsoAfterASuspendButAProfileKeepsIts) {
    const Uuid free = keep(101)->uuid;
    keep(102, Tag::PROFILE);
    open();
    pressCard(1);
    press({"#TAG", "Equipment"});
    pause();
    press("OK");
    EXPECT_TRUE(shows("Equipment"));
    EXPECT_EQ(db().row("media", free)["mediaSubjectType"], "EQUIPMENT");

    pressCard(2);
    tap("#TAG");
    EXPECT_THAT(where().toast, HasSubstr("Profile"));
    EXPECT_THAT(where().popups, IsEmpty());
    pressCard(1);
    EXPECT_TRUE(shows("Equipment"));
}

TEST_F(MediaGallery, OnlyOnesOwnPicturesAreDeleted) {
    const auto mine = keep(101), theirs = keep(102, Tag::MESSAGE, utilsUUID::getUUID());
    open();
    pressCard(2);
    tap("#DELETE");
    EXPECT_THAT(where().toast, HasSubstr("someone else"));
    EXPECT_FALSE(alert());
    advance(3000);

    pressCard(1);
    press("#DELETE");
    reply("No");
    EXPECT_TRUE(mine->isValid());
    press("#DELETE");
    reply("Yes");
    EXPECT_FALSE(utilsFile::fileExists(mine->getPath()) || utilsFile::fileExists(mine->getIconPath()));
    EXPECT_EQ(shownWidth(), 0);
    pressCard(1);
    EXPECT_EQ(shownWidth(), 102);
}

TEST_F(MediaGallery, AnEmptyStripBlamesTheFilterOnlyIfItHidesAPicture) {
    keep(101, Tag::EQUIPMENT);
    open();
    press({"#FILTER", "#SELECTALLNOT", "OK"});
    EXPECT_TRUE(shows(tr("sceneMedia_allFilteredOut")));
    press({"#FILTER", "#SELECTALL", "OK"});
    pressCard(1);
    press("#DELETE");
    reply("Yes");
    EXPECT_TRUE(shows("No pictures yet. Add one with a button above."));
}

TEST_F(CoachsMediaGallery, ListsOnlyThePicturesOfItsArcher) {
    keep(101, Tag::UNTAGGED, utilsUUID::getUUID());
    keep(102);
    open();
    pressCard(1);
    EXPECT_EQ(shownWidth(), 102);
}

TEST_F(MediaGallery, WhatTheServiceBringsIsListedWhateverTheFilter) {
    open();
    press({"#FILTER", "#SELECTALLNOT", "OK"});
    // keep() runs first, as part of the argument, so the row exists when the signal arrives.
    recordChanged({RowAction::Insert, "media", keep(101, Tag::MESSAGE)->uuid});
    settle();
    pressCard(1);
    EXPECT_EQ(shownWidth(), 101);
}

TEST_F(MediaGallery, ALostIconIsMadeAgainAndALostPictureGetsASentence) {
    // Without its file, 100 gets no card, so the first place belongs to 101.
    utilsFile::fileRemove(keep(100)->getPath());
    const auto first = keep(101), second = keep(102);
    keep(103);
    utilsFile::fileRemove(first->getIconPath());
    open();
    EXPECT_TRUE(first->isValid());
    pressCard(1);

    // Lost after the strip was filled, so 102 still has a card. The swipe to it ends in a toast
    // and keeps 101; the next one goes past it to 103.
    utilsFile::fileRemove(second->getPath());
    swipe({-60, 0});
    EXPECT_THAT(where().toast, HasSubstr("no longer"));
    EXPECT_EQ(shownWidth(), 101);
    swipe({-60, 0});
    EXPECT_EQ(shownWidth(), 103);

    utilsFile::fileRemove(first->getPath());
    pressCard(1);
    EXPECT_TRUE(shows("The picture you tap shows up here."));
}

TEST_F(MediaGallery, AWidePictureFillsTheScreenOnItsSideAndASquareOneUpright) {
    keep(160);
    keep(120);
    open();
    pressCard(1);
    press("#PICTURE");
    // 160 by 120 is turned so that its short side spans the width of 320; the long side becomes
    // 320 * 160 / 120, about 426.7.
    EXPECT_NEAR(find("#FULL_SCREEN").value().w, 320, .01);
    EXPECT_NEAR(find("#FULL_SCREEN")->h, 320 * 160 / 120., .01);
    swipe({-40, 0});
    EXPECT_NEAR(find("#FULL_SCREEN").value().h, 320, .01);

    tapAt({160, 20});  // beside the picture, above the header
    settle();
    EXPECT_EQ(where().overlay, "overlayMediaSwiper");
    swipe({2, 2});
    EXPECT_EQ(where().overlay, "");
    EXPECT_EQ(shownWidth(), 120);
}

TEST_F(MediaGallery, ADoubleTapOpensTheFullScreenAndATouchThatASuspendEndsDoesNot) {
    keep(101);
    open();
    pressCard(1);
    down({160, 200});
    suspend();
    resume();
    up();
    settle();
    EXPECT_EQ(where().overlay, "");

    // A single press of the picture opens the full screen too, so the second tap 150 ms later must
    // not close it again.
    tapAt({160, 200});
    advance(150);
    tapAt({160, 200});
    settle();
    EXPECT_EQ(where().overlay, "overlayMediaSwiper");
}

TEST_F(MediaGallery, QuickSwipesOnTheFullScreenMoveThroughTheStrip) {
    struct Case {
        int from;
        ui::Point way;
        double ms;
        int width;
    };
    for (const int width : {101, 102, 103}) keep(width);
    open();
    // Right and down lead back, left and up lead on, and the longer of both ways decides: {-40, 9}
    // goes left to 103. The slow swipe stays at 102 without being refused. At either end of the
    // strip a swipe that leads beyond it is refused.
    for (const Case& c : {Case{2, {40, 0}, 200, 101}, Case{2, {0, 40}, 200, 101}, Case{2, {-40, 9}, 200, 103},
                          Case{2, {9, -40}, 200, 103}, Case{2, {-40, 0}, 700, 102},
                          Case{1, {40, 0}, 200, 101}, Case{3, {-40, 0}, 200, 103}}) {
        SCOPED_TRACE(testing::Message() << c.from << " by " << c.way.x << ", " << c.way.y << " in " << c.ms);
        pressCard(c.from);
        press("#PICTURE");
        swipe(c.way, c.ms);
        EXPECT_EQ(wasRefused(), c.from != 2);
        EXPECT_NEAR(find("#FULL_SCREEN").value().x, 0, .01);
        EXPECT_EQ(widthAfterClosing(), c.width);
    }
}

TEST_F(MediaGallery, ASwipeKeepsTheAxisThatItBeganOn) {
    for (const int width : {101, 102, 103}) keep(width);
    open();
    pressCard(2);
    press("#PICTURE");
    const ui::Rect before = find("#FULL_SCREEN").value();
    down({160, 200});
    // The first 20 to the left fix the axis. The 100 down are then ignored, though they are longer
    // and would by themselves lead back to 101.
    move({140, 200});
    move({140, 300});
    EXPECT_NEAR(find("#FULL_SCREEN")->y, before.y, .01);
    up();
    settle();
    EXPECT_EQ(widthAfterClosing(), 103);
}

TEST_F(MediaGallery, ASwipeIsRefusedOnceTheServiceHasDeletedWhatFillsTheScreen) {
    const Uuid deleted = keep(101)->uuid;
    keep(102);
    open();
    pressCard(1);
    press("#PICTURE");
    // Deleted under the full screen: the swipe is refused although 102 is still there, and closing
    // leaves nothing selected.
    deleteRecord("media", deleted.text());
    swipe({-40, 0});
    EXPECT_TRUE(wasRefused());
    EXPECT_NEAR(find("#FULL_SCREEN").value().x, 0, .01);
    EXPECT_EQ(widthAfterClosing(), 0);
    pressCard(1);
    EXPECT_EQ(shownWidth(), 102);
}

TEST_F(MediaGallery, AVideoHasItsOwnPlayerAndIsSwipedLikeAPicture) {
    const auto film = storedMedia(160, 90, XEnumMediaType::VIDEO);
    utilsFile::overwriteFile(film->getPath(), "film");
    film->save();
    keep(102);
    open();
    pressCard(1);
    EXPECT_TRUE(shows("Video") && shows("#play"));
    swipe({0, 0});
    EXPECT_EQ(where().overlay, "overlayMediaSwiper");
    swipe({-40, 0});
    EXPECT_EQ(widthAfterClosing(), 102);
    EXPECT_FALSE(shows("#play") || shows("#VIDEO"));
}

}  // namespace
