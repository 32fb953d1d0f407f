/*
 * Tests the two pop-ups that choose a picture, one with a comment and one for a profile, partly
 * with the same steps for both. The starting picture belongs to the caller and outlasts whatever
 * the pop-up does; a picked one is a draft that the pop-up deletes, unless OK hands it over.
 * open() records the answers, and expectStored() compares rows and files after an ending.
 */
#include "base/tr.h"
#include "journal/pictures/Photographer.h"
#include "journal/pictures/XDisplayBlockingDialogProfile.h"
#include "journal/pictures/XDisplayBlockingDialogTextAndImage.h"
#include "support/samples/storedMedia.h"

using testing::ElementsAre, testing::SizeIs;

namespace {

enum class DialogKind { TextAndImage, Profile };

struct PictureDialog : Photographer {
    PictureDialog() { start->save(); }

    void open(DialogKind wanted = DialogKind::TextAndImage) {
        kind = wanted;
        // Reads accepts when OK is pressed, so a test may change it after open(). False refuses
        // the answer and leaves the pop-up open.
        const auto take = [this](const Ptr<XLogicMedia>& media) {
            if (accepts) answers.push_back(media);
            return accepts;
        };
        // take is copied, because it is gone when open() returns.
        const auto takeBoth = [this, take](const std::string& text, const Ptr<XLogicMedia>& media) {
            comment = text;
            return take(media);
        };
        if (kind == DialogKind::Profile)
            nav().popup<XDisplayBlockingDialogProfile>(owner, {.media = start, .callOnOk = take});
        else
            nav().popup<XDisplayBlockingDialogTextAndImage>(owner, {.title = "Note",
                                                                    .comment = " Windy ",
                                                                    .media = start,
                                                                    .maxLength = 10,
                                                                    .boxHeight = 250 + yInsert,
                                                                    .yInsert = yInsert,
                                                                    .callOnOk = takeBoth});
        settle();
    }
    void pick(const std::string& button = "#GALLERY") {
        press(button);
        if (kind == DialogKind::Profile) drag({20, 130}, {220, 330});
        settle();
    }
    static bool isWhole(const Ptr<XLogicMedia>& media) {
        return fetch<XLogicMedia>(media->uuid) && media->isValid();
    }
    // A picture has two files and, once stored, a row; a draft has files alone. One stored and one
    // draft give 1 row and 2 * (1 + 1) = 4 files.
    void expectStored(int count, int drafts = 0) const {
        EXPECT_TRUE(isWhole(start));
        EXPECT_EQ(rows(), count);
        EXPECT_THAT(files(), SizeIs(2 * (count + drafts)));
    }

    const Ptr<XLogicMedia> start = storedMedia(160, 120);
    DialogKind kind{};
    bool accepts = true;
    double yInsert = 0;  // above the comment
    std::vector<Ptr<XLogicMedia>> answers;
    std::string comment;
};

struct EitherPictureDialog : PictureDialog, testing::WithParamInterface<DialogKind> {
    EitherPictureDialog() { open(GetParam()); }
};
// The names go by index, so they have to keep the order of the values.
INSTANTIATE_TEST_SUITE_P(, EitherPictureDialog,
                         testing::Values(DialogKind::TextAndImage, DialogKind::Profile),
                         [](const auto& info) { return info.index == 0 ? "TextAndImage" : "Profile"; });

}  // namespace

TEST_P(EitherPictureDialog, HandsOverTheLastPictureAndTheBackKeyComesTooLate) {
    pick();
    pick();
    // The second pick replaces the first, whose files are deleted: one draft, not two.
    expectStored(1, 1);
    tap("OK");
    advance(100);
    ASSERT_TRUE(nav().isPopupOpen());  // it is still fading out
    back();
    ASSERT_THAT(answers, SizeIs(1));
    EXPECT_NE(answers[0], start);
    EXPECT_TRUE(isWhole(answers[0]));
    expectStored(2);
}

TEST_P(EitherPictureDialog, DeletesOnlyItsOwnPicturesWhenItEndsWithoutOk) {
    const std::function<void()> endings[] = {
        [this] { press("Cancel"); },
        [this] { back(), answer("Yes"); },
        [this] { owner.clear(); },
        [this] {
            press({"#DELETE", "Cancel"});
        },
        [this] {
            // accepts stays false from here on, so this ending has to come last.
            accepts = false, press({"OK", "Cancel"});
        },
    };
    for (const auto& end : endings) {
        pick();
        expectStored(1, 1);
        end();
        settle();
        expectStored(1);
        open(GetParam());
    }
    press({"#DELETE", "Cancel"});
    expectStored(1);
}

TEST_P(EitherPictureDialog, TakesItsOwnPictureAlongWhenTheAppIsClosed) {
    pick();
    restart();
    expectStored(1);
}

TEST_P(EitherPictureDialog, CanBeCancelledOnAFullDisk) {
    pick();
    // No file may grow by a single byte, so giving up the draft must not depend on a write.
    withRoomFor(0, [this] { press("Cancel"); });
    EXPECT_FALSE(nav().isPopupOpen());
    EXPECT_THAT(files(), SizeIs(2));
    EXPECT_TRUE(isWhole(start));
}

TEST_P(EitherPictureDialog, AnswersWithTheStartingPictureOrNone) {
    photo({});
    press({"#GALLERY", "OK"});
    open(GetParam());
    press({"#DELETE", "OK"});
    // Deleting and OK answer with nullptr but leave the files of start; what becomes of them is up
    // to the caller.
    EXPECT_THAT(answers, ElementsAre(start, nullptr));
    expectStored(1);
}

TEST_P(EitherPictureDialog, TheBackKeyClosesOnlyTheFullPicture) {
    const std::string picture = '#' + start->getPath().path;
    press("#THUMBNAIL");
    EXPECT_EQ(find(picture)->w, 160);
    back();
    EXPECT_EQ(find(picture)->w, 50);
    press("OK");
    EXPECT_THAT(answers, ElementsAre(start));
}

TEST_F(PictureDialog, APictureThatComesAfterOkIsDropped) {
    const auto dialog = nav().popup<XDisplayBlockingDialogTextAndImage>(owner, {});
    settle();
    const ui::Rect button = find("#GALLERY").value();
    down({button.x + 16, button.y + 16});
    gate([] { return false; });  // the photo has to wait
    up();
    // Two files of start and the first of the photo, whose rest waits for the gate.
    ASSERT_THAT(files(), SizeIs(3));
    dialog->doOK();
    gate([] { return true; });
    settle();
    expectStored(1);
}

TEST_F(PictureDialog, ANewPictureIsStillDeletedAfterASuspend) {
    open();
    pick();
    pause();
    press("Cancel");
    expectStored(1);
}

TEST_F(PictureDialog, OffersTheCameraOnlyWhereThereIsOne) {
    open();
    EXPECT_FALSE(shows("#CAMERA"));
    const double second = find("#DELETE")->x;
    back();
    camera(true);
    open();
    // #CAMERA takes the second place, where #DELETE stands without a camera.
    EXPECT_EQ(find("#CAMERA")->x, second);
    pick("#CAMERA");
    expectStored(1, 1);
}

TEST_F(PictureDialog, RisesOnlyAsFarAsAKeyboardWouldCoverTheComment) {
    // With 130 above the comment the box rises by 30, just the part that would be covered; with
    // nothing above it, it stays.
    for (const auto& [above, rise] : {std::pair{0., 0.}, {130., 30.}}) {
        yInsert = above;
        open();
        const double usual = find("OK")->y;
        press("Windy");
        EXPECT_NEAR(find("OK")->y, usual - rise, .01);
        tapAt({160, 470});  // on the dimmed background, which takes the keyboard away
        settle();
        EXPECT_EQ(gotThrough, 0);
        EXPECT_NEAR(find("OK")->y, usual, .01);
        back();
    }
}

TEST_F(PictureDialog, KeepsTheCommentWithinItsLimit) {
    open();
    tapAt({250, 120});
    // The limit of 10 counts bytes. " Windy " has 7, a one and ñ two, so o and ! no longer fit.
    // The warning names the 9 characters this makes, and OK trims the blank in front.
    type("año!");
    EXPECT_TRUE(shows(tr("warning_maxLength", 9)));
    press("OK");
    EXPECT_EQ(comment, "Windy añ");
}

TEST_F(PictureDialog, AFileDamagedOrDeletedBehindItsBackLeavesThePlaceholder) {
    utilsFile::overwriteFile(start->getPath(), "Dear diary");
    open();
    EXPECT_TRUE(shows("#unknownMedia/unknown.png"));
    utilsFile::fileRemove(start->getPath());
    press("#THUMBNAIL");
    EXPECT_EQ(find("#unknownMedia/unknown.png")->w, 120);
}
