/*
 * Attaches pictures to a note and to an end, counts shots at the blank bale, and checks that all
 * of it outlasts a restart. Deleting the note must then remove its own picture files and leave
 * those of the end.
 */
#include <gmock/gmock.h>

#include "base/storage/files.h"
#include "support/Journey.h"

namespace {

TEST_F(Journey, ANoteABlankBaleAndThePictureOfAnEnd) {
    const auto pictureFiles = [] { return utilsFile::list({"pictures", Folder::Documents}); };
    press({"#JOURNAL_TAB", "#PLUS", "Note", "#GALLERY", "#COMMENT"});
    type("Anchor lower");
    press("OK");
    back();
    const auto ofTheNote = pictureFiles();
    // One picture makes two files. Their names are kept to tell them from the end's files after
    // the note is deleted.
    ASSERT_THAT(ofTheNote, testing::SizeIs(2));

    press("#BLANKBALE");
    const ui::Rect perStep = find("#PER_STEP").value(), count = find("#COUNT").value();
    tapAt({perStep.x + 80, perStep.y + perStep.h - 15}, 5);  // six arrows an end
    // Each tap here counts a whole step, so six taps of six arrows give the 36 shots expected on
    // the menu and in the journal.
    tapAt({count.x + count.w * .75, count.y + count.h / 2}, 6);
    back();

    press({"#SHOOT", "New event", "Target", "OK", "#SCORE_TARGET", "#ENDSETMEDIA", "#GALLERY"});

    restart();
    EXPECT_TRUE(find("Shots: 36 in all"));
    press("#JOURNAL_TAB");
    EXPECT_TRUE(shows("Anchor lower") && shows("#PICTURE") && shows("Blank Bale: 36"));
    back();
    press({"#SHOOT", "#SCORE_TARGET", "#ENDSETMEDIA"});
    EXPECT_TRUE(shows("#PICTURE"));
    back();

    press({"#HOME", "#GALLERY"});
    const ui::Rect strip = find("#STRIP").value();
    const auto pressFirstCard = [&] {
        tapAt({strip.x + 30, strip.y + 30});
        settle();
    };
    pressFirstCard();
    EXPECT_TRUE(shows("Journal"));
    press({"#TAG", "Equipment", "OK"});
    EXPECT_TRUE(shows("Equipment"));
    back();

    press({"#JOURNAL_TAB", "Anchor lower", "#TRAY", "#DELETE"});
    answer("Yes");
    back();
    EXPECT_THAT(pictureFiles(), testing::SizeIs(2));
    EXPECT_THAT(pictureFiles(), testing::Each(testing::Not(testing::AnyOfArray(ofTheNote))));
    press("#GALLERY");
    // The strip's place was measured once, above. With the note gone, the first card is the end's
    // picture.
    pressFirstCard();
    EXPECT_TRUE(shows("End"));
}

}  // namespace
