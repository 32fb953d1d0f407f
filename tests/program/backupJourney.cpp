/*
 * Takes a backup from one phone to another through running services. The first phone scores, adds
 * a note and backs up; the second scores worse, restores that backup, restarts, and then undoes
 * the restore. The two scores tell whose data is showing.
 */
#include "app/Navigation.h"
#include "base/tr.h"
#include "support/ArchersPhone.h"
#include "support/Scoring.h"
#include "support/TemporaryFolder.h"

using testing::IsEmpty;

namespace {

// Places three arrows at the same distance from the centre, measured in rings: half a ring out
// scores 10 each and 30 in all, 5.5 rings out scores 5 each and 15 in all.
void scoreThree(ArchersPhone& phone, double ringsOut) {
    phone.press({"#SHOOT", "New event", "Target", "OK", "#SCORE_TARGET"});
    for (const int slot : {1, 2, 3}) thumb::place(phone, slot, {0, ringsOut * thumb::ring});
    goHome();
    phone.settle();
}

void backUpFromAPhone(const RunningServices& services) {
    const TemporaryFolder folder;
    ArchersPhone phone(services, folder.path, {.seed = 11});
    scoreThree(phone, .5);
    phone.press({"#JOURNAL_TAB", "#PLUS", "Note", "#GALLERY", "#COMMENT"});
    phone.type("Anchor lower");
    phone.press("OK");
    phone.back();
    phone.openPanel();
    phone.connect();
    phone.press("#BACKUP");
    phone.confirm("Back up");
}

TEST(BackupOverHttps, LeadsFromOnePhoneToAnotherAndBack) {
    const RunningServices services;
    backUpFromAPhone(services);

    const TemporaryFolder folder;
    ArchersPhone phone(services, folder.path, {.seed = 22});
    scoreThree(phone, 5.5);
    phone.openPanel();
    phone.connect();
    EXPECT_THAT(phone.flaws(), IsEmpty());
    phone.press("#RESTORE");
    phone.confirm("Replace");
    EXPECT_EQ(phone.alert()->text, tr("xdSetupDropbox_RestartRequiredWarning"));
    phone.confirm("OK");
    EXPECT_TRUE(phone.ended());

    // The restore ends the app, and its data is looked at after a new start.
    phone.restart();
    phone.press("#SHOOT");
    EXPECT_TRUE(phone.find("30 / 30"));
    phone.press({"#HOME", "#GALLERY"});
    EXPECT_TRUE(phone.find("#mediaTypePicture"));
    phone.press("#HOME");

    phone.openPanel();
    phone.press("#UNDO");
    phone.confirm("Restore");
    EXPECT_FALSE(phone.shows("#UNDO"));
    phone.back();
    phone.back();
    EXPECT_TRUE(phone.find("Shots: 3 in all"));
    phone.press("#SHOOT");
    // The second phone has its own 15 points back in place of the restored 30.
    EXPECT_TRUE(phone.find("15 / 30"));
}

}  // namespace
