/*
 * Walks through the first set-up pages by tapping and typing, then compares the screen, the sounds
 * and the database with what is expected. The fixture starts on the first page of an unfinished
 * set-up, and shared helpers fill the pages in and turn them. New equipment rows appear with
 * #FINISH, while the archer's own details are kept as they are entered. Snapshots of table rows
 * from before and after a walk show this, so the first has to follow the steps that prepare the
 * data.
 */
#include <gmock/gmock.h>

#include "data/settings/sharedSettings.h"
#include "model/equipment/XLogicBow.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/equipment/XLogicQuiver.h"
#include "model/equipment/XLogicShaft.h"
#include "model/people/XLogicUser.h"
#include "support/OldArcher.h"
#include "support/OnScreen.h"
#include "support/Scoring.h"
#include "support/TemporaryFolder.h"
#include "support/firstPages.h"
#include "support/startSetUp.h"

using testing::HasSubstr;

namespace {

// The index is the page number that expectToStay takes. The test of the killed app also uses the
// titles as folder names, so they have to be valid as such.
constexpr const char* pageTitles[] = {"About you", "Your bow", "Your arrows", "Preferences",
                                      "Ready to shoot"};

// The setting is cleared before the restart so that the app starts up with it unset and shows the
// button that is pressed next.
void beginAgain(Handset& hand) {
    sharedSettings::setupComplete.set(false);
    hand.restart();
    hand.press("#FIRST_SETUP");
}

// Makes one string of table, uuid and time of change per row. quote() turns a NULL time into text;
// without it the whole SQLite expression would be NULL. Equal lists mean that no row came, went or
// got a new time. There is no ORDER BY, so a comparison for equality also needs both queries to
// return the same order.
std::vector<std::string> rowsOf(std::initializer_list<std::string> tables) {
    std::vector<std::string> rows;
    for (const std::string& table : tables)
        for (const auto& row :
             db().all<std::string>("SELECT uuid || ' ' || quote(updated_at) FROM " + quotedName(table)))
            rows.push_back(table + ' ' + row);
    return rows;
}

std::vector<std::string> equipmentRows() {
    return rowsOf({"bow", "quiver", "equipConfig", "logEntry"});
}

struct FirstPages : testing::Test, OnScreen {
    explicit FirstPages(StartOptions options = {}) : OnScreen(options) {
        sharedSettings::effectMode.set(SoundStyle::Full);
        beginAgain(*this);
    }

    // The toast and the sound are read shortly after the tap. The wait of 4000 keeps this toast
    // out of the next check, and the title is looked at last so that a late page turn is noticed
    // too.
    void expectToStay(int page, const std::string& toast) {
        tap("#ARROW_RIGHT");
        advance(100);
        EXPECT_THAT(where().toast, HasSubstr(toast));
        EXPECT_THAT(sounds().back(), HasSubstr("badMove"));
        advance(4000);
        EXPECT_TRUE(shows(pageTitles[page])) << toast;
    }
};
struct FirstPagesOfACoach : FirstPages {
    FirstPagesOfACoach() : FirstPages({.edition = "coach"}) {}
};

TEST_F(FirstPages, EachSaysWhatIsMissingAndKeepsWhatWasEntered) {
    const auto heard = sounds();
    press("#ARROW_LEFT");
    EXPECT_EQ(sounds(), heard);
    expectToStay(0, "your name");
    firstPages::fillIn(*this, "#NAME", "Robin");
    expectToStay(0, "skill level");
    press({"#SKILL_LEVEL", "Beginner", "OK", "#ARROW_RIGHT"});

    expectToStay(1, "Bow name");
    firstPages::fillIn(*this, "#NAME", "Yew");
    expectToStay(1, "Bow type");
    press(getDisplayString(XEnumBowType::LONGBOW));
    expectToStay(1, "Handedness");
    press({getDisplayString(XEnumHandednessType::LEFT_HANDED), "#ARROW_RIGHT"});

    expectToStay(2, "Quiver name");
    firstPages::fillIn(*this, "#NAME", "Cedars");
    // Goes one page back and forth: "Cedars" has to outlast the turn although nothing has been
    // finished, and must not show up as the bow's name.
    press("#ARROW_LEFT");
    EXPECT_TRUE(shows("Yew") && !shows("Cedars"));
    press("#ARROW_RIGHT");
    EXPECT_TRUE(shows("Cedars"));
    expectToStay(2, "Shaft size");
    EXPECT_LT(find("Micro").value().y, find("Skinny").value().y);
    EXPECT_LT(find("Midsize").value().y, find("Line-Buster").value().y);
    press({"Micro", "#ARROW_RIGHT", "#ARROW_RIGHT"});

    const auto atTheEnd = sounds();
    press("#ARROW_RIGHT");
    EXPECT_EQ(sounds(), atTheEnd);
    EXPECT_TRUE(shows(pageTitles[4]));
}

TEST_F(FirstPages, AddOneSetupToAUsedDatabaseAlsoForTwoTapsAndANameThatIsTaken) {
    sharedSettings::setupComplete.set(true);
    restart();
    press({"#SHOOT", "New event", "Target", "OK"});  // archers who have shot need no first set-up
    const auto older = fetchCurrentUser()->fetchCurrentEquipConfig()->bow();
    older->name = "Yew";
    older->save();
    beginAgain(*this);
    // Taken after beginAgain, so that the event and the renamed bow above belong to the old state.
    const auto scores = rowsOf({"event", "round", "endSet", "end", "shot"}), before = equipmentRows();

    firstPages::turnTo(*this, 4);
    const ui::Rect finish = find("#FINISH").value();
    // Both taps aim at #FINISH. If the second one stored a set-up too, there would be eight new
    // rows instead of four.
    tapAt({finish.x + 5, finish.y + 30}, 2);
    settle();
    EXPECT_EQ(where().scene, "sceneMenu");
    restart();
    EXPECT_EQ(rowsOf({"event", "round", "endSet", "end", "shot"}), scores);
    // The strings hold the time of change, so finding the old ones again shows that the older
    // equipment, including the other "Yew", was not written to.
    EXPECT_THAT(equipmentRows(), testing::IsSupersetOf(before));
    EXPECT_EQ(equipmentRows().size(), before.size() + 4) << "one in each table";

    const auto setup = fetchCurrentUser()->fetchCurrentEquipConfig();
    EXPECT_EQ(setup->name.value_or(""), "");
    EXPECT_EQ(setup->bow()->name, "Yew");
    EXPECT_EQ(setup->bow()->bowTypeEnum, XEnumBowType::LONGBOW);
    EXPECT_EQ(setup->bow()->handednessTypeEnum, XEnumHandednessType::LEFT_HANDED);
    EXPECT_EQ(setup->quiver()->name, "Cedars");
    EXPECT_THAT(setup->quiver()->shaft()->getDisplayString(), HasSubstr("Skinny"));
    EXPECT_EQ(setup->quiver()->arrows.size(), 24u);
}

TEST_F(FirstPages, PointOutANameThatIsTaken) {
    db().run("UPDATE bow SET name='Yew' WHERE name='My Recurve Bow'");
    firstPages::fillPage(*this, 0);
    press("#ARROW_RIGHT");
    // Lower case checks that "yew" collides with the stored "Yew".
    firstPages::fillIn(*this, "#NAME", "yew");
    EXPECT_THAT(where().toast, HasSubstr("already"));
    advance(4000);
    firstPages::fillPage(*this, 1);  // adds letters to the name
    EXPECT_EQ(where().toast, "");

    press("#ARROW_RIGHT");
    firstPages::fillIn(*this, "#NAME", "My Midsized Arrows");
    EXPECT_EQ(where().toast, "") << "only the starter quiver has it, and nobody gave it that";
}

TEST_F(FirstPages, TheSecondHalfOfADoubleTapPressesNothingThatTheFirstHasBroughtUp) {
    // The second touch comes 120 after the first and before settle, while what the first has
    // brought up is still new.
    const auto tapTwice = [this](ui::Point at) {
        tapAt(at);
        advance(120);
        tapAt(at);
        settle();
    };
    EXPECT_FALSE(shows("#PHONE")) << "nobody could call";
    const ui::Point level = thumb::middleOf(*this, "#SKILL_LEVEL");
    back();
    tapTwice(level);  // "Get Started" is at the same place
    EXPECT_TRUE(shows(pageTitles[0]));
    EXPECT_THAT(where().popups, testing::IsEmpty());

    tapTwice(thumb::middleOf(*this, "#NAME"));  // the dialog's OK appears at the same place
    // An alert here would mean that the second tap had pressed OK on the empty name.
    EXPECT_FALSE(alert());
    EXPECT_THAT(where().popups, testing::SizeIs(1));
}

TEST_F(FirstPages, OneThatFadesOutTakesNoTouch) {
    firstPages::turnTo(*this, 4);
    // The place is read before the arrow is tapped, since the button is on its way out afterwards.
    // No wait follows that tap, so the next touch falls into the fade.
    const ui::Rect finish = find("#FINISH").value();
    tap("#ARROW_LEFT");
    tapAt({finish.x + finish.w - 3, finish.y + finish.h / 2});
    settle();
    EXPECT_TRUE(shows(pageTitles[3]));
    press({"#ARROW_RIGHT", "#FINISH"});
    EXPECT_TRUE(shows("#SHOOT"));
}

TEST_F(FirstPages, WhoLeavesEarlyKeepsTheDetailsAndBeginsAgain) {
    const auto before = equipmentRows();
    firstPages::turnTo(*this, 4);
    for (const std::string way : {"#BACK", "#HOME"}) {
        press(way);
        EXPECT_THAT(alert().value().text, HasSubstr("Your bow"));
        answer("No");
        EXPECT_FALSE(shows("#FIRST_SETUP"));
        press(way);
        answer("Yes");
        settle();
        // Compares two truths: the last sound has to be a click after #HOME and must not be one
        // after #BACK.
        EXPECT_EQ(sounds().back().find("click") != std::string::npos, way == "#HOME");
        EXPECT_EQ(equipmentRows(), before);
        press("#FIRST_SETUP");
        EXPECT_TRUE(shows("Robin"));
        press("#ARROW_RIGHT");
        EXPECT_FALSE(shows("Yew"));
        expectToStay(1, "Bow name");
        // Fills in the bow page again, so that the second round of the loop also has details to
        // lose and gets the same question.
        firstPages::fillPage(*this, 1);
    }
}

TEST_F(FirstPages, ADoubleTapTurnsOnePage) {
    firstPages::turnTo(*this, 1);
    firstPages::fillPage(*this, 1);
    tap("#ARROW_RIGHT");
    advance(150);
    tap("#ARROW_RIGHT");
    settle();
    // Had the second tap counted on the arrows page, a toast would now ask for the quiver name.
    EXPECT_EQ(where().toast, "");
    EXPECT_TRUE(shows(pageTitles[2]));
}

TEST_F(FirstPages, GoOnAfterASuspendOnEachOfThem) {
    const auto takeACall = [this] { pause(); };
    for (int page = 0; page < 4; ++page) {
        takeACall();
        firstPages::fillPage(*this, page);
        takeACall();
        press("#ARROW_RIGHT");
    }
    takeACall();
    press("#FINISH");
    EXPECT_TRUE(shows("#SHOOT"));
    EXPECT_EQ(fetchCurrentUser()->fetchCurrentEquipConfig()->quiver()->name, "Cedars");
}

TEST_F(FirstPages, DoNotComeAgainWhenTheSettingsAreLost) {
    firstPages::passAll(*this);
    sharedSettings::setupComplete.set(false);
    restart();
    EXPECT_FALSE(shows("#FIRST_SETUP"));
}

TEST_F(FirstPagesOfACoach, AreTheSame) {
    firstPages::passAll(*this);
    sharedSettings::setupComplete.set(false);  // the setting was lost
    restart();
    press({"#SETUP", "#COACH"});
    EXPECT_TRUE(shows("Robin") && shows("#GALLERY"));
    EXPECT_FALSE(shows("#SKILL_LEVEL") || shows("#PHONE"));
}

TEST(FirstPagesAfterAnUpgrade, DoNotComeForWhoeverHasShot) {
    const auto folder = OldArcher("1.814").folder;
    test::program(startSetUp);
    Handset app({.folder = folder->path, .seed = 9});
    app.start();
    app.settle();
    if (app.alert()) app.answer("Yes");  // to the question about the long conversion
    app.settle();
    const auto before = rowsOf({"shot", "bow", "quiver", "equipConfig"});
    // Without a shot in the old data the test would say nothing about archers who have shot.
    ASSERT_FALSE(rowsOf({"shot"}).empty());

    sharedSettings::setupComplete.set(false);
    app.restart();
    EXPECT_FALSE(app.shows("#FIRST_SETUP"));
    EXPECT_EQ(rowsOf({"shot", "bow", "quiver", "equipConfig"}), before);
    app.press("#EQUIPMENT");
    EXPECT_TRUE(app.shows("L'arc \"d'été\" / Flèches 100%"));
}

// A killed app leaves its files as they are at that moment.
TEST(FirstPagesKilled, OnAnyPageLeaveNoEquipmentAndBeginAgain) {
    const TemporaryFolder folder, killed;
    std::vector<std::string> before;
    {
        OnScreen app({.folder = folder.path});
        beginAgain(app);
        before = equipmentRows();
        for (int page = 0; page < 5; ++page) {
            firstPages::fillPage(app, page);
            // Copies the files while the app still runs, after the page is filled in and before
            // the arrow is pressed, so the entries have to be on disk without a page turn.
            copy(folder.path, killed.path / pageTitles[page], std::filesystem::copy_options::recursive);
            app.press("#ARROW_RIGHT");
        }
    }
    for (const char* page : pageTitles) {
        SCOPED_TRACE(page);
        Handset app({.folder = killed.path / page, .seed = 9});
        app.start();
        app.settle();
        EXPECT_EQ(equipmentRows(), before);
        app.press("#FIRST_SETUP");
        // Even the copy from page 0 has to show the name and the level, because that page is
        // filled in before the first copy is made.
        EXPECT_THAT(app.texts(), testing::IsSupersetOf({"About you", "Robin", "Intermediate"}));
    }
}

}  // namespace
