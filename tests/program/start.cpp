/*
 * Starts the whole app on a simulated device and checks what the user meets: splash, language,
 * menu, and the messages for unusable folders, damaged databases and uncaught errors. A folder on
 * disk carries the state from one start to the next, so a test with two starts ends the first
 * device before it makes the second. The program that devices run is set through test::program and
 * outlasts a test, so the test that replaces it puts startSetUp back.
 */
#include <gmock/gmock.h>

#include <fstream>

#include "Started.h"
#include "app/language.h"
#include "base/Error.h"
#include "base/Scope.h"
#include "base/storage/Store.h"
#include "base/storage/files.h"
#include "data/XLogicDatabase.h"
#include "data/signals.h"
#include "platform/screen.h"
#include "platform/shapes.h"
#include "support/TemporaryFolder.h"
#include "support/shooting.h"
#include "support/startSetUp.h"

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

TEST(Start, ShowsTheSplashInThePhonesLanguageAndTheMenuWithoutAWait) {
    struct Case {
        std::string language, splash, counter;
    };
    for (const Case& c : {Case{"en", "Getting ready", "in the last 7 days"},
                          Case{"es", "Preparando todo", "en los últimos 7 días"},
                          Case{"fr", "Préparation en cours", "ces 7 derniers jours"}}) {
        SCOPED_TRACE(c.language);
        const TemporaryFolder folder;
        Started({.folder = folder.path});  // the first start has a text of its own
        test::Device device({.folder = folder.path, .language = c.language});
        Scope scope;
        std::vector<std::string> whileOpening;
        // The splash is gone when start returns, so its texts are collected at the moment the
        // database reports that it is open.
        databaseOpened.connect(scope, [&] { whileOpening = device.texts(); });
        device.start();
        EXPECT_THAT(whileOpening, Contains(HasSubstr(c.splash)));
        EXPECT_FALSE(device.find("#SPLASH"));
        EXPECT_TRUE(device.find(c.counter));
        EXPECT_TRUE(menuAnswers(device));
    }
}

TEST(Start, PaintsOnlyASplashThatCanBeSeen) {
    int painted = 0;
    test::program([&painted](const StartOptions& options) {
        const auto app = startSetUp(options);
        ui::pictures("splash", [&painted](ui::Pen&, const std::string&, ui::Size size) {
            // Smaller drawings of the same picture do not cover the screen and are not counted.
            if (size.w >= ui::screen().width) ++painted;
            return true;
        });
        return app;
    });
    const TemporaryFolder folder;
    Started({.folder = folder.path});  // which has work to do before its menu
    EXPECT_EQ(painted, 1);
    Started({.folder = folder.path, .seed = 2});
    // Still 1: the second start, in a folder already filled, painted no splash of the screen's
    // width.
    EXPECT_EQ(painted, 1);
    test::program(startSetUp);
}

TEST(Start, FillsAnEmptyFolderAndFindsAllAgainTheNextTime) {
    for (const std::string edition : {"archer", "coach"}) {
        SCOPED_TRACE(edition);
        const TemporaryFolder folder;
        Uuid user;
        {
            Started first({.folder = folder.path, .edition = edition});
            EXPECT_THAT(first.logged("error"), IsEmpty());
            for (const Folder in : {Folder::Documents, Folder::Temporary})
                for (const char* name : {"pictures", "videos"})
                    EXPECT_TRUE(utilsFile::folderExists({name, in}));
            EXPECT_EQ(settings().get("gamePreferences")["effectsVolume"], 66);

            user = db().currentUserUUID;
            EXPECT_EQ(db().run("UPDATE user SET name='Robin' WHERE uuid=:user", {{"user", user}}), 1);
            settings().set("lastAboutTabSelected", "latest");
            settings().save();
        }
        // SQLite removes its write-ahead log when the last connection closes properly, so a
        // leftover log would mean that the first device did not close its database.
        EXPECT_FALSE(std::filesystem::exists(folder.path / "documents/archery.db-wal"));

        Started second({.folder = folder.path, .edition = edition, .seed = 2});
        EXPECT_THAT(second.logged("error"), IsEmpty());
        EXPECT_EQ(db().currentUserUUID, user);
        EXPECT_THAT(db().all<std::string>("SELECT name FROM user"), Contains("Robin"));
        EXPECT_EQ(settings().get("lastAboutTabSelected"), "latest");
    }
}

TEST(Start, WhoeverHasShotIsSetUpAlsoWithoutTheSettings) {
    const TemporaryFolder folder;
    {
        Started device({.folder = folder.path});
        shooting::shoot(*shooting::newPractice(), "X 9 8");
    }
    // The database with the shots stays, so the next start finds shots but no settings.
    std::filesystem::remove_all(folder.path / "settings");
    test::program(startSetUp);
    Started device({.folder = folder.path, .seed = 2});
    test::program(startSetUp);
    EXPECT_TRUE(menuAnswers(device));
}

TEST(Start, AnUnwritableFolderIsNamedUnlessItOnlyHoldsSettings) {
    for (const std::string name : {"documents", "temporary", "settings"}) {
        SCOPED_TRACE(name);
        const TemporaryFolder folder;
        // A plain file takes the folder's name, so no folder can be made there.
        std::ofstream(folder.path / name) << "no folder";
        Started device({.folder = folder.path});
        // The app can do without stored settings, but without documents or temporary it ends after
        // its message.
        if (name == "settings") {
            EXPECT_TRUE(menuAnswers(device));
            continue;
        }
        EXPECT_THAT(device.alert().value().text, HasSubstr(folder.path / name));
        device.answer("OK");
        EXPECT_TRUE(device.ended());
    }
}

TEST(Start, AnotherLanguageTakesARestart) {
    const TemporaryFolder folder;
    {
        Started device({.folder = folder.path});
        changeLanguage(XEnumLanguageType::DEFAULT);
        EXPECT_FALSE(device.alert()) << "nothing has changed";
        changeLanguage(XEnumLanguageType::fr);
        EXPECT_THAT(device.alert().value().text,
                    AllOf(HasSubstr("Français"), HasSubstr("Redémarrez l’application")));
        device.answer("OK");
        EXPECT_TRUE(device.ended());
    }
    // No language is passed to this start, so French must come from what the first device stored.
    EXPECT_TRUE(Started({.folder = folder.path}).find("ces 7 derniers jours"));
}

TEST(Start, AnErrorThatNothingCatchesIsReportedAndEndsTheApp) {
    Started device({.language = "es"});
    Scope scope;
    // It is thrown while advance below runs the calls that are due, and not on this line.
    scope.after(0, [] { throw Error("a broken string"); });
    device.advance(0);
    EXPECT_THAT(device.takeErrors(), testing::ElementsAre("a broken string"));
    device.answer("Sí");
    EXPECT_THAT(device.logged("mail").at(0).value("body", ""),
                AllOf(HasSubstr("a broken string"), HasSubstr("Current Scene: sceneMenu")));
    device.tapAt({160, 400});
    EXPECT_TRUE(device.ended());
    EXPECT_FALSE(db().isOpen());
}

namespace {

struct DamagedDatabase : testing::Test {
    // The members are ready before this body runs, and the rubbish must be on disk before start
    // opens the database.
    DamagedDatabase() {
        std::ofstream(utilsFile::path(file)) << rubbish;
        device.start();
        device.advance(1000);
    }

    test::Device device;
    const File file{"archery.db", Folder::Documents};
    // SQLite files begin with a fixed header, so a run of the letter x cannot be opened as a
    // database.
    const std::string rubbish = std::string(5000, 'x');
};

}  // namespace

TEST_F(DamagedDatabase, GetsItsMessageAndIsLeftAsItWas) {
    EXPECT_THAT(device.alert().value().text, HasSubstr("damaged"));
    EXPECT_THAT(device.alert().value().buttons, ElementsAre("Retry", "Quit"));
    // The file is still bad, so Retry brings the message back, and Quit is then chosen from the
    // second one.
    device.answer("Retry");
    device.advance(1000);
    device.answer("Quit");
    EXPECT_TRUE(device.ended());
    EXPECT_EQ(utilsFile::readFile(file), rubbish);
}

TEST_F(DamagedDatabase, CanBeMendedWhileTheMessageWaits) {
    device.suspend();
    device.resume();
    // With the bad file gone, Retry finds nothing at this path and can begin a new database.
    utilsFile::fileRemove(file);
    device.answer("Retry");
    device.advance(1000);
    EXPECT_TRUE(menuAnswers(device));
}

TEST(Start, DamageThatOnlyTheMenuMeetsLeavesNoEmptyWindowAndNamesTheFile) {
    Started device;
    const int pageSize = *db().first<int>("PRAGMA page_size");
    // The table and its indexes have root pages. Triggers have 0 there and are left out by the
    // last condition.
    const auto pages = db().all<int>("SELECT rootpage FROM sqlite_master WHERE tbl_name='shot' AND rootpage");
    const File file = db().dbFile;
    db().close();
    std::string bytes = utilsFile::readFile(file).value();
    // Pages are numbered from 1: with pages of 4096 bytes, page 3 begins at byte 8192. The file
    // keeps its length and its header on page 1, so the database can still be opened and the
    // damage shows only when shots are read.
    for (const int page : pages) bytes.replace((page - 1) * pageSize, pageSize, pageSize, 0);
    utilsFile::overwriteFile(file, bytes);

    device.restart();
    device.advance(1000);
    EXPECT_THAT(device.alert().value().text, HasSubstr("damaged"));
    device.answer("Retry");
    device.advance(1000);
    EXPECT_THAT(device.alert().value().text, HasSubstr(utilsFile::path(file)));
    // The path is free again, so the next try starts with a new database while the damaged one is
    // kept.
    utilsFile::rename(file, "kept.db");
    device.answer("Retry");
    device.advance(1000);
    EXPECT_TRUE(menuAnswers(device));
}
