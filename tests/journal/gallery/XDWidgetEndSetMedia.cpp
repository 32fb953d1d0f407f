/*
 * Checks the pop-up that holds the picture of one end during scoring. A picture leaves three
 * traces that have to agree: its files on disk, hasPicts in the row of the event and the mark on
 * the thumb. The tests add, replace, delete and lose a picture and then look at these traces,
 * often after closing the pop-up.
 */
#include <gmock/gmock.h>

#include "app/routes/journal.h"
#include "data/signals.h"
#include "data/sync/utilsCloudState.h"
#include "model/journal/XLogicMedia.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/events/XLogicEvent.h"
#include "support/Scoring.h"

using testing::HasSubstr, testing::IsEmpty, testing::SizeIs;

namespace {

struct EndPicture : testing::Test, OnScreen {
    // One end of three arrows is shot first, so that there is an end to the left to compare with.
    // The uuid of the event is kept, as the checks look up its row by it.
    EndPicture() {
        const auto round = shooting::newRound("Vegas 300");
        shooting::shoot(*round, "X 9 9");
        event = round->event()->uuid;
        thumb::openScoring(*this, round);  // at the second end
    }

    bool eventHasPictures() const { return db().row("event", event)["hasPicts"] == 1; }
    bool thumbHasPicture() const { return shows("#slideTabs/sliderThumbPictureHas.png"); }
    static std::vector<std::string> pictureFiles() {
        return utilsFile::list({"pictures", Folder::Documents});
    }
    void deleteIt() {
        press("#DELETE");
        answer("Yes");
        settle();
    }

    Uuid event;
};

TEST_F(EndPicture, BelongsToOneEndAndItsThumbSaysSo) {
    // With nothing to delete the pop-up plays a sound and stays open for the pick.
    press({"#ENDSETMEDIA", "#DELETE"});
    EXPECT_THAT(sounds().back(), HasSubstr("badMove"));
    press("#GALLERY");
    EXPECT_TRUE(shows("#PICTURE") && eventHasPictures());
    back();
    EXPECT_TRUE(thumbHasPicture());

    press("#ARROW_LEFT");
    EXPECT_FALSE(thumbHasPicture());
    press("#ENDSETMEDIA");
    EXPECT_TRUE(shows("No picture of this end yet. Add one with a button above."));
    back();
    press("#ARROW_RIGHT");
    EXPECT_TRUE(thumbHasPicture());

    press("#ENDSETMEDIA");
    deleteIt();
    back();
    EXPECT_FALSE(thumbHasPicture() || eventHasPictures());
    EXPECT_THAT(pictureFiles(), IsEmpty());
    press("#HOME");
    EXPECT_FALSE(shows("#ENDSETMEDIA"));
}

TEST_F(EndPicture, IsReplacedOnlyOnceTheNewOneIsSaved) {
    press({"#ENDSETMEDIA", "#GALLERY"});
    const auto first = pictureFiles();
    photo(std::nullopt);
    press("#GALLERY");
    EXPECT_EQ(pictureFiles(), first);

    press("#GALLERY");
    // A picture is two files, itself and its icon. Two with other names mean that the new pair is
    // stored and the old one deleted.
    EXPECT_THAT(pictureFiles(), SizeIs(2));
    EXPECT_NE(pictureFiles(), first);
    EXPECT_TRUE(shows("#PICTURE") && eventHasPictures());
}

TEST_F(EndPicture, IsPostedAndMailed) {
    press({"#ENDSETMEDIA", "#GALLERY", "#FACEBOOK", "#TWITTER", "#EMAIL"});
    const std::string file = pictureFiles().back();
    ASSERT_THAT(logged("share"), SizeIs(2));
    for (const Json& post : logged("share"))
        EXPECT_THAT(post["picture"].get<std::string>(), testing::EndsWith(file));
    // ASSERT ends the test on an empty log, before [0] below reads from it.
    ASSERT_THAT(logged("mail"), SizeIs(1));
    EXPECT_THAT(logged("mail")[0]["files"][0]["file"].get<std::string>(), testing::EndsWith(file));
}

TEST_F(EndPicture, ItsPopUpOutlastsThePickerAndARefreshOfTheSameEnd) {
    press("#ENDSETMEDIA");
    tap("#GALLERY");
    suspend();
    advance(5000);
    resume();
    settle();
    EXPECT_TRUE(shows("#PICTURE") && eventHasPictures());

    recordChanged({RowAction::Update, "event", event});
    advance(3000);
    EXPECT_TRUE(shows("#PICTURE"));
}

TEST_F(EndPicture, OfALockedEndCanOnlyBeLookedAt) {
    press({"#ENDSETMEDIA", "#GALLERY"});
    utilsCloudState::setCloudDeviceRole(utilsCloudState::cloudDeviceRole_TBD);
    utilsCloudState::setCloudDeviceState(utilsCloudState::cloudDeviceState_Authoring);
    // The lock comes while the pop-up is open, so its buttons are still there and a tap has to be
    // refused. Opened again, it leaves them out.
    XLogicEvent::fetchEvent(event)->setDeviceLock("another device");
    tap("#DELETE");
    EXPECT_EQ(where().toast, tr("xdCardEvent_lockedToAnotherDevice"));
    EXPECT_FALSE(alert());
    back();
    press("#ENDSETMEDIA");
    EXPECT_TRUE(shows("#PICTURE") && !shows("#GALLERY") && !shows("#DELETE"));
}

TEST_F(EndPicture, ALostFileGetsASentenceAndLeavesNothing) {
    press({"#ENDSETMEDIA", "#GALLERY"});
    back();
    // Just the picture goes and the icon stays behind; closing the pop-up has to clear that as
    // well as both marks.
    utilsFile::fileRemove(XLogicMedia::fetchAllMedia().at(0)->getPath());
    press("#ENDSETMEDIA");
    EXPECT_TRUE(shows("This picture is no longer on this device."));
    back();
    EXPECT_FALSE(thumbHasPicture() || eventHasPictures());
    EXPECT_THAT(pictureFiles(), IsEmpty());
}

TEST_F(EndPicture, AFileLostUnderTheOpenPopUpIsNoticedThoughThePickIsCancelled) {
    press({"#ENDSETMEDIA", "#GALLERY"});
    utilsFile::fileRemove(XLogicMedia::fetchAllMedia().at(0)->getPath());
    photo(std::nullopt);
    // The cancelled pick brings nothing, yet the pop-up looks for its file again.
    press("#GALLERY");
    EXPECT_FALSE(shows("#PICTURE"));
    back();
    EXPECT_FALSE(thumbHasPicture() || eventHasPictures());
}

TEST_F(EndPicture, DeletedInTheGalleryItNoLongerMarksItsEvent) {
    press({"#ENDSETMEDIA", "#GALLERY"});
    back();
    // On this way around the scoring screen the flag of the event has to be cleared too.
    press({"#HOME", "#GALLERY", "#mediaTypePicture"});
    deleteIt();
    EXPECT_FALSE(eventHasPictures());
}

}  // namespace
