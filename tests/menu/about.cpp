/*
 * Checks the About window: its release notes, the mails it composes, the pages it opens and the
 * tab it remembers. The fixtures differ in how the app starts, with or without service addresses
 * or as a fresh installation, because the window offers links only for addresses that are set.
 * Mails and opened addresses end up in a log, and the tests read the new entries after each
 * action. Backups are opened again to prove that the mailed file holds the data.
 */
#include <gmock/gmock.h>

#include <regex>

#include "base/tr.h"
#include "data/XLogicDatabase.h"
#include "menu/about/XDWidgetAbout.h"
#include "menu/about/gotoAbout.h"
#include "menu/about/panels.h"
#include "program/start.h"
#include "support/Journey.h"
#include "support/OnScreen.h"
#include "support/firstPages.h"
#include "support/mailedDatabase.h"
#include "support/samples/journalEntries.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::SizeIs;

namespace {

struct WithoutAddresses : Journey {};
struct WithAddresses : Journey {
    WithAddresses() : Journey({.services = allServices}) {}
};
// Starts from the state before the first setup, which a test has to pass through before it gets to
// the menu.
struct JustInstalled : Journey {
    JustInstalled() : Journey({}, {}, startArcher) {}
};

}  // namespace

TEST_F(JustInstalled, TheReleaseNotesOpenByThemselvesOnce) {
    advance(5000);
    press("#FIRST_SETUP");  // nothing covers it
    firstPages::passAll(*this);
    advance(1500);
    EXPECT_THAT(where().popups, SizeIs(1));
    EXPECT_EQ(XDWidgetAbout::lastAboutTabSelected.get(), "latest");
    back();
    EXPECT_FALSE(ended()) << "the key has closed the window";
    suspend();
    EXPECT_TRUE(ended());
    // The same installation starts a second time, and now the notes must stay away.
    restart();
    advance(1500);
    EXPECT_THAT(where().popups, IsEmpty());
}

TEST(ReleaseNotes, TellOfServicesOnlyWhereThereAreSome) {
    // Words for the cloud, for friends and for one service in the three languages, since the
    // search runs over translated text.
    const std::regex services("[Cc]loud|[Nn]ube|Dropbox|[Ff]riend|[Aa]migo|[Aa]mis");
    for (const std::string edition : {"archer", "coach"})
        for (const std::string language : {"en", "es", "fr"})
            for (const std::string addresses : {"", allServices}) {
                SCOPED_TRACE(edition + ' ' + language + ' ' + addresses);
                // Made anew for each of the 12 combinations, as edition, language and services are
                // fixed when the app starts.
                OnScreen device({.edition = edition, .language = language, .services = addresses});
                menu::createLatestPanelHTML({300, 400});
                const auto notes = utilsFile::readFile({"aboutLatest.html", Folder::Temporary}).value();
                // Has to hold both ways: a word about services is required where there are
                // addresses and forbidden where there are none.
                EXPECT_EQ(std::regex_search(notes, services), !addresses.empty());
                EXPECT_THAT(notes, HasSubstr("3D"));
                EXPECT_THAT(notes, Not(HasSubstr("<earlier>"))) << "she has shot nothing yet";
            }
}

TEST_F(WithoutAddresses, TheReleaseNotesWaitForAnArcherWhoIsBusy) {
    XDWidgetAbout::lastAboutTabSelected.set("contact");
    // Zero makes the notes due again; the count goes to 1 when they have been shown.
    showAboutFor.set(0);
    press("#SHOOT");
    back();
    advance(500);  // with what `back` takes, not yet the moment
    tap("#SETUP");
    // Long enough for the notes to have opened on an idle menu, but the setup pop-up is in the
    // way, so neither setting may change.
    advance(3000);
    EXPECT_EQ(showAboutFor.get(), 0);
    EXPECT_EQ(XDWidgetAbout::lastAboutTabSelected.get(), "contact");
    back();
    press("#SHOOT");
    back();
    advance(1500);
    EXPECT_EQ(showAboutFor.get(), 1);
    EXPECT_EQ(XDWidgetAbout::lastAboutTabSelected.get(), "latest");
}

TEST_F(WithoutAddresses, StaysThroughASuspendOnTheTabLastChosen) {
    press({"#ABOUT", tr("backup_tab")});
    suspend();
    EXPECT_FALSE(ended());
    resume();
    back();
    press("#ABOUT");
    EXPECT_TRUE(shows(tr("sceneOverlayAbout_emailDBLink")));
    // These depend on addresses that this fixture doesn't have, so the tab must leave them out.
    for (const char* unset : {"Support", "support@mail.localhost", "#RATE"})
        EXPECT_FALSE(shows(unset)) << unset;
}

TEST_F(WithAddresses, MailsTheCloudStateOfWhoeverIsTheUserByThen) {
    press({"#ABOUT", "Contact"});
    // Changed while the window is open: the mail must name the user at the time of the press, not
    // the one the window was opened for.
    db().currentUserUUID = utilsUUID::getUUID();
    press(tr("sceneOverlayAbout_emailMetricsLink"));
    const auto mails = newlyLogged("mail");
    ASSERT_THAT(mails, SizeIs(1));
    EXPECT_EQ(mails[0]["to"], "support@mail.localhost");
    EXPECT_THAT(mails[0]["body"].get<std::string>(),
                testing::MatchesRegex("userUUID = " + std::string(db().currentUserUUID.text()) +
                                      "\ndeviceUUID = .+\ndeviceRole = .+\ndeviceState = .+\n"));
}

TEST_F(WithoutAddresses, MailsABackupThatOpens) {
    // Written just before the mailing, to show that the copy includes changes that SQLite has not
    // yet moved to its main file.
    entries::write({.comment = "Not yet in the main file"});
    press({"#ABOUT", tr("backup_tab"), tr("sceneOverlayAbout_emailDBLink")});
    EXPECT_THAT(newlyLogged("mail"), IsEmpty()) << "after one tap";
    press(tr("sceneOverlayAbout_emailDBLink"), 2);

    const auto mails = newlyLogged("mail");
    ASSERT_THAT(mails, SizeIs(1));
    EXPECT_EQ(mails[0]["to"], "") << "there is no support";
    const std::string archive = utilsFile::path({"archery.db.zip", Folder::Temporary});
    EXPECT_EQ(mails[0]["files"], Json({{{"file", archive}, {"type", "binary"}}}));
    EXPECT_EQ(MailedDatabase(*this).ask("SELECT comment FROM logEntry ORDER BY rowid DESC"),
              "Not yet in the main file");
    // The unpacked copy is a mere step towards the archive and must not stay behind.
    EXPECT_FALSE(utilsFile::fileExists({"archery.db", Folder::Temporary}));
}

TEST_F(WithoutAddresses, SaysHowLargeABackupIsThatFewMailServicesTake) {
    // Random bytes don't compress, so 16,000,000 of them keep the zipped file above 16 MB, and the
    // question speaks of 17 MB.
    db().run("CREATE TABLE noise AS SELECT randomblob(16000000)");
    press({"#ABOUT", tr("backup_tab")});
    for (const char* answered : {"No", "Yes"}) {
        press(tr("sceneOverlayAbout_emailDBLink"), 2);
        // In both rounds nothing may be sent before the answer; after "No" and "Yes" together
        // there is exactly one mail.
        EXPECT_THAT(newlyLogged("mail"), IsEmpty());
        EXPECT_THAT(alert().value().text, HasSubstr("17 MB"));
        answer(answered);
    }
    settle();
    EXPECT_THAT(newlyLogged("mail"), SizeIs(1));
}

TEST_F(WithoutAddresses, PlaysTheSoundsOfTheApp) {
    press({"#ABOUT", "About"});
    // Scrolls far down, because the sound's link lies below what the tab shows at first.
    wheel({160, 300}, 5000);
    settle();
    press("#updateFull");
    EXPECT_EQ(sounds().back(), "updateFull");
}

TEST_F(WithAddresses, LeadsToTheirPages) {
    press({"#ABOUT", "Contact", "Browse the questions", "#RATE", "support@mail.localhost"});
    press(tr("sceneOverlayAbout_emailDBLink"), 2);
    std::vector<std::string> addresses;
    for (const Json& entry : newlyLogged("address")) addresses.push_back(entry["address"]);
    EXPECT_THAT(addresses, ElementsAre("https://help.localhost/", HasSubstr("apps.localhost")));
    const auto mails = newlyLogged("mail");
    // The first comes from the support address and the second from the backup link. They share
    // recipient and subject, and the second has the archive attached.
    ASSERT_THAT(mails, SizeIs(2));
    EXPECT_EQ(mails[0]["to"], "support@mail.localhost");
    EXPECT_EQ(mails[1]["to"], "support@mail.localhost");
    EXPECT_EQ(mails[1]["subject"], mails[0]["subject"]);
    EXPECT_THAT(mails[1]["files"], SizeIs(1));
}
