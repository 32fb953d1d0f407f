/*
 * Drives the app's backup panel by its buttons against a file host that lives in the test, and
 * checks the labels, alerts and logs that result. The tests cover logging in and out, where the
 * tokens are kept, and how the panel judges whether the phone or the backup is newer. A restart on
 * the same folder shows what the app has really stored. Several tests put trouble or dates
 * straight into the host's data before the panel asks for them.
 */
#include "base/Error.h"
#include "base/Machine.h"
#include "base/tr.h"
#include "support/ArchersPhone.h"
#include "support/OnScreen.h"
#include "support/TemporaryFolder.h"
#include "support/shooting.h"

using testing::Contains, testing::HasSubstr, testing::IsEmpty, testing::Not;

namespace {

// Built anew for each test, so no backup or token passes from one to the next. Phones are made in
// the test's body and so are destroyed before the host and the folder they use.
struct BackupPanel : testing::Test {
    HostedFiles files;
    const TemporaryFolder folder;
};

TEST_F(BackupPanel, LogsInByTheWebPopupOnEachKindOfPhoneAndByABrowserElsewhere) {
    struct Case {
        const char* kind;
        bool hasWebPopup;
    };
    // The second "ios" loses its popup and so takes the way through the browser.
    for (const Case& c :
         {Case{"ios", true}, Case{"android", true}, Case{"simulator", true}, Case{"ios", false}}) {
        SCOPED_TRACE(c.kind);
        // Hides the fixture's folder, so that each case starts with a phone without data; the host
        // is shared by all cases.
        const TemporaryFolder folder;
        ArchersPhone phone(files, folder.path, {.kind = c.kind});
        if (!c.hasWebPopup) phone.lose("webPopup");
        phone.openPanel();
        // Ends one login at the given address: the popup goes there by itself, while without one
        // the archer types the address into a dialog.
        const auto end = [&](const std::string& address) {
            phone.press("#AUTHORIZE");
            if (c.hasWebPopup) {
                phone.web(address);
            } else {
                phone.confirm("OK");
                phone.type(address);
                phone.tap("OK");
            }
            phone.settle();
        };
        // A refusal, and below it a token without its secret, must both leave the phone logged
        // out.
        end("https://www.files.localhost/1/connected?not_approved=true");
        EXPECT_TRUE(phone.shows("#AUTHORIZE"));
        end("https://www.files.localhost/1/connected?oauth_token=half");
        EXPECT_TRUE(phone.shows("#AUTHORIZE"));

        phone.press("#AUTHORIZE");
        if (c.hasWebPopup) {
            // This address has both tokens but isn't the one that ends a login, so the popup stays
            // open until #CLOSE.
            EXPECT_TRUE(phone.web("https://www.files.localhost/callback?oauth_token=a&oauth_token_secret=b"));
            phone.press("#CLOSE");
            EXPECT_THROW(phone.web("https://www.files.localhost/"), Error) << "it is closed";
            phone.connect(files);
        } else {
            phone.confirm("OK");
            // The app logs the address it wants opened. Typing that same address back is the
            // mistake tried here; the dialog returns after each complaint until it is cancelled.
            const std::string page = phone.logged("address").back()["address"];
            phone.type(page);
            phone.press("OK");
            phone.confirm("OK");  // this is not the last page of the login
            phone.press("OK");
            phone.confirm("OK");
            phone.press("Cancel");
            phone.press("#AUTHORIZE");
            phone.confirm("OK");
            // Allows the page of the first attempt, although the login was cancelled and begun
            // again since.
            phone.type(files.allow(page));
            phone.press("OK");
        }
        EXPECT_TRUE(phone.shows("#BACKUP"));
        // The host has no backup yet, so there is nothing to restore.
        EXPECT_FALSE(phone.shows("#RESTORE"));
        phone.restart();
        phone.openPanel();
        EXPECT_TRUE(phone.shows("#DEAUTHORIZE")) << "after a restart";
        phone.press("#DEAUTHORIZE");
        EXPECT_FALSE(phone.shows("#BACKUP"));
        EXPECT_EQ(machine().secret("access_token"), std::nullopt);
        // "hidden" is the secret that goes with the token in the test of tokens from files below;
        // it must not get into either log.
        for (const char* kind : {"log", "error"})
            for (const Json& line : phone.logged(kind)) EXPECT_THAT(line.dump(), Not(HasSubstr("hidden")));
    }
}

TEST(OwnCopies, TakeThePlaceOfABackupThatNobodyKeeps) {
    OnScreen plain;
    goHome();
    plain.settle();
    EXPECT_FALSE(plain.shows("#DROPBOX"));
    plain.press("#SETUP");
    EXPECT_FALSE(plain.shows(tr("sceneSetupMenuDropbox1"))) << "the mail lacks the pictures";
    plain.press("#EMAIL");
    // Shows the archer the path of the documents folder itself.
    EXPECT_TRUE(plain.shows(utilsFile::path({"", Folder::Documents})));
    EXPECT_THAT(plain.flaws(), IsEmpty());
    plain.press("#MAIL");
    EXPECT_EQ(plain.logged("mail").size(), 1u);
}

TEST(OwnCopies, AreNotOfferedToACoach) {
    // Tried with no services and with all, so the buttons are missing because of the edition.
    // Finding #PREFERENCES first proves that the setup is open, without which the check for
    // absence would pass on any scene.
    for (const char* services : {"", allServices}) {
        OnScreen coach({.edition = "coach", .services = services});
        goHome();
        coach.settle();
        coach.press("#SETUP");
        EXPECT_TRUE(coach.shows("#PREFERENCES"));
        EXPECT_FALSE(coach.shows("#EMAIL") || coach.shows("#DROPBOX"));
    }
}

TEST_F(BackupPanel, TellsWhatIsMissing) {
    ArchersPhone phone(files, folder.path);
    // Without the key service the login works but can't be kept: #BACKUP is there after
    // connecting, and the restart asks for the login again.
    phone.lose("keyService");
    phone.openPanel();
    EXPECT_TRUE(phone.shows(tr("xdSetupDropbox_NoKeyService")));
    phone.connect(files);
    EXPECT_TRUE(phone.shows(tr("xdSetupDropbox_NoKeyService")));
    EXPECT_TRUE(phone.shows("#BACKUP"));
    phone.restart();
    phone.openPanel();
    EXPECT_TRUE(phone.shows("#AUTHORIZE"));
}

TEST_F(BackupPanel, TakesOverTokensThatAnEarlierVersionKeptInFiles) {
    files.service.tokens["token"] = "hidden";
    ArchersPhone phone(files, folder.path);
    // The two halves are written one at a time. The token alone must not log the phone in; once
    // the secret is there too, both are taken over and their files are deleted.
    utilsFile::overwriteFile({"access_token", Folder::Documents}, "token");
    phone.restart();
    phone.openPanel();
    EXPECT_TRUE(phone.shows("#AUTHORIZE")) << "one is not enough";
    utilsFile::overwriteFile({"access_token_secret", Folder::Documents}, "hidden");
    phone.restart();
    phone.openPanel();
    EXPECT_TRUE(phone.shows("#BACKUP"));
    for (const char* item : {"access_token", "access_token_secret"})
        EXPECT_FALSE(utilsFile::fileExists({item, Folder::Documents}));
}

TEST_F(BackupPanel, SaysWhichSideIsNewerWhateverTheClocksSay) {
    // With the host's clock ahead, a plain comparison of dates would call the backup newer right
    // after it was made; the panel must still say that both are the same.
    files.isAhead = 3600;
    ArchersPhone phone(files, folder.path);
    shooting::shoot(*shooting::newRound("Vegas 300"), "X");
    phone.openPanel();
    phone.connect(files);
    EXPECT_TRUE(phone.shows(tr("xdSetupDropbox_DBNotInDropbox")));
    phone.press("#BACKUP");
    EXPECT_EQ(phone.alert()->text, tr("xdSetupDropbox_msg1"));
    phone.confirm("Back up");
    EXPECT_TRUE(phone.shows(tr("xdSetupDropbox_SameDate")));

    // A reference into the host's own table, so assigning to it changes the date of the backup. No
    // backup is confirmed in the loop, so the entry isn't written again.
    std::int64_t& modified = files.service.files.at("uploads/archery.db").modified;
    struct Case {
        int seconds;
        const char *status, *backup, *restore;
    };
    const std::int64_t now = modified;
    for (const Case& c :
         {Case{-100, "xdSetupDropbox_LocalMoreRecent", "xdSetupDropbox_msg4", "xdSetupDropbox_RestoreMsg3"},
          Case{0, "xdSetupDropbox_SameDate", "xdSetupDropbox_msg2", "xdSetupDropbox_RestoreMsg1"},
          Case{100, "xdSetupDropbox_DropboxMoreRecent", "xdSetupDropbox_msg3",
               "xdSetupDropbox_RestoreMsg2"}}) {
        // With -100 the backup looks 100 seconds older than the phone's data, so the phone is the
        // newer side; with 100 it is the reverse.
        modified = now + c.seconds;
        // Makes the panel ask the host for the date again.
        phone.restart();
        phone.openPanel();
        EXPECT_TRUE(phone.shows(tr(c.status)));
        phone.press("#BACKUP");
        EXPECT_EQ(phone.alert()->text, tr(c.backup));
        phone.confirm("Cancel");
        phone.press("#RESTORE");
        EXPECT_EQ(phone.alert()->text, tr(c.restore));
        phone.confirm("Cancel");
    }
}

TEST_F(BackupPanel, ANewPhoneHoldsNothingNewerThanTheBackup) {
    // The date lies years back, and yet the backup must count as newer, since the phone's fresh
    // database holds no scores.
    files.service.files["uploads/archery.db"] = {"years of scores", 1'000'000'000};
    ArchersPhone phone(files, folder.path);
    phone.openPanel();
    phone.connect(files);
    EXPECT_TRUE(phone.shows(tr("xdSetupDropbox_DropboxMoreRecent")));
    phone.press("#BACKUP");
    EXPECT_EQ(phone.alert()->text, tr("xdSetupDropbox_msg3"));
}

TEST_F(BackupPanel, WarnsBeforeItReplacesABackupThatItCannotSeeYet) {
    ArchersPhone phone(files, folder.path);
    phone.openPanel();
    phone.connect(files);
    phone.press("#DEAUTHORIZE");
    constexpr int listing = 3;  // its request, after the two for the clock
    for (const auto trouble : {standIn::FileHosting::Lost, standIn::FileHosting::Noise}) {
        // Trouble is set by the number of the request: after 7 requests, the 10th is the one that
        // fails.
        files.service.troubles = {{files.service.requests + listing, trouble}};
        phone.connect(files);
        EXPECT_TRUE(phone.shows(tr("xdSetupDropbox_NoneSoFar")));
        EXPECT_FALSE(phone.shows("#RESTORE"));
        phone.press("#BACKUP");
        // The status reads as if there were no backup, but the alert must admit that this isn't
        // known, unlike the one for a host that is really empty.
        EXPECT_EQ(phone.alert()->text, tr("xdSetupDropbox_msgUnknown"));
        phone.confirm("Cancel");
        phone.press("#DEAUTHORIZE");
    }
}

}  // namespace
