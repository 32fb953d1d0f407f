/*
 * Exercises the set-up tab: the archer's details with the portrait, the preferences, the coach's
 * form and the choice of backgrounds. The fixture goes to the menu and opens the tab; a test then
 * works through dialogs and reads the outcome from the screen, the current user or the shared
 * settings. Where storing matters, the app is restarted in between, so that a value kept in memory
 * alone would be noticed. The tests without the fixture start an app of their own and show a
 * single form or none.
 */
#include <gmock/gmock.h>

#include "app/routes/equipment.h"
#include "app/routes/menu.h"
#include "base/Error.h"
#include "base/time/utilsDate.h"
#include "data/settings/sharedSettings.h"
#include "equipment/setup/XDisplaySetupCoach.h"
#include "equipment/setup/XDisplaySetupPreferences.h"
#include "equipment/setup/XLogicBackground.h"
#include "model/journal/XLogicMedia.h"
#include "model/people/XLogicUser.h"
#include "support/OnScreen.h"
#include "support/firstPages.h"

using firstPages::fillIn;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

struct SetupTab : testing::Test, OnScreen {
    explicit SetupTab(StartOptions options = {}) : OnScreen(std::move(options)) {
        sharedSettings::effectMode.set(SoundStyle::Full);
        nav().go(route::SceneMenu{});
        settle();
        press("#SETUP");
    }

    // The toggle is hit by its position, 36 below the y of its heading, so a change of that
    // spacing breaks the tests that use this.
    void pressToggleUnder(const std::string& heading) {
        tapAt({40, find(heading).value().y + 36});
        settle();
    }
    void takePicture() {
        press("#GALLERY");
        drag({20, 130}, {220, 330});
        settle();
    }
};

// With services the archer's form also has rows for phone and date of birth, which the plain
// fixture expects to be absent.
struct SetupTabWithService : SetupTab {
    SetupTabWithService() : SetupTab({.services = allServices}) {}
};

TEST_F(SetupTab, DetailsForOthersAreNotAskedForWithoutAService) {
    press("#ARCHER");
    EXPECT_EQ(std::ranges::count(texts(), "*"), 2) << "a name and a level are demanded, and nothing else";
    EXPECT_FALSE(shows("#PHONE") || shows("#DATE_OF_BIRTH"));
}

TEST_F(SetupTabWithService, EachDetailIsOnDiskWhenItsDialogCloses) {
    EXPECT_TRUE(shows("Name Not Specified Yet"));
    press("#ARCHER");
    fillIn(*this, "#NAME", "  Robin O'Hood ");
    fillIn(*this, "#EMAIL", "robin@sherwood.example");
    fillIn(*this, "#PHONE", "5");
    press({"#DATE_OF_BIRTH", "OK", "#SKILL_LEVEL", "Advanced", "OK", "#GENDER", "Other", "OK"});
    // Cancel has to drop the choice of Female: after the restart below, the form must still show
    // Other.
    press({"#GENDER", "Female", "Cancel"});
    back();
    EXPECT_THAT(texts(), testing::IsSupersetOf({"Your details", "Robin O'Hood", "Advanced"}));

    restart();
    press({"#SETUP", "#ARCHER"});
    EXPECT_THAT(texts(), testing::IsSupersetOf({"robin@sherwood.example", "5", "Sun Jun 15, 1980", "Other"}));
    press("#PHONE");
    // One delete empties the "5". An empty phone is stored as "", whereas an empty name or e-mail
    // address is refused in the next test.
    key("delete");
    press("OK");
    EXPECT_EQ(fetchCurrentUser()->phone, "");
    // Noon leaves room for a change of time zone: nine hours further east it is 21:00 on the same
    // day.
    EXPECT_EQ(utilsDate::localTime(*fetchCurrentUser()->dateOfBirth).hour, 12) << "the same day further east";
}

TEST_F(SetupTab, BadInputGetsASentenceAndItsDialogStays) {
    struct Case {
        std::string row, text, sentence;
    };
    press("#ARCHER");
    for (const Case& c :
         {Case{"#NAME", "", "empty"}, Case{"#NAME", "   ", "empty"}, Case{"#EMAIL", "", "empty"},
          Case{"#EMAIL", "robin@wood", "“robin@wood” does not"}}) {
        fillIn(*this, c.row, c.text);
        EXPECT_THAT(alert().value().text, HasSubstr(c.sentence));
        answer("OK");
        press("Cancel");
    }
    press({"#SKILL_LEVEL", "OK"});
    EXPECT_THAT(sounds().back(), HasSubstr("badMove"));
    press("Cancel");
    const auto user = fetchCurrentUser();
    EXPECT_EQ(user->name.value_or("") + user->email.value_or(""), "");
    EXPECT_FALSE(user->skillLevel);

    // The é takes two bytes in UTF-8, which makes 65 in all. The stored name ends after 63, so the
    // letter that does not fit is dropped whole and not cut in half. The user was fetched before
    // this entry and is expected to show the new name too.
    fillIn(*this, "#NAME", std::string(63, 'W') + "é");
    EXPECT_EQ(user->name, std::string(63, 'W'));
}

TEST_F(SetupTab, TheOldPictureGoesWhenTheFormClosesWithANewOne) {
    const auto pictures = [] { return db().all<Uuid>("SELECT uuid FROM media"); };
    const auto portrait = [] { return fetchCurrentUser()->getProfileMediaUUID(); };
    press({"#ARCHER", "#DELETE"});
    takePicture();
    const auto first = portrait();
    ASSERT_TRUE(first);
    back();

    // Now a portrait exists when the form opens. The new picture takes its place in the user's
    // record, but the old one has to stay until the form closes, because deleting the new one
    // brings it back.
    press("#ARCHER");
    takePicture();
    EXPECT_NE(portrait(), first);
    press("#DELETE");
    answer("Yes");
    EXPECT_EQ(portrait(), first) << "the new one was the wrong one";
    takePicture();
    press("#PROFILE");
    EXPECT_THAT(where().popups, SizeIs(3)) << "the header has it too";
    back();
    back();
    // Three pictures were taken: the second was deleted by hand and the first went when the form
    // closed, so one row remains.
    EXPECT_THAT(pictures(), testing::ElementsAre(testing::Ne(first)));
    EXPECT_EQ(portrait(), pictures().at(0));

    press({"#ARCHER", "#DELETE"});
    answer("No");
    EXPECT_THAT(pictures(), SizeIs(1));
    press("#DELETE");
    answer("Yes");
    press("#PROFILE");
    EXPECT_THAT(pictures(), IsEmpty());
    EXPECT_THAT(where().popups, SizeIs(2));
}

TEST_F(SetupTab, APictureDeletedElsewhereIsForgotten) {
    press("#ARCHER");
    takePicture();
    fetchCurrentUser()->profileMedia()->erase();  // as the gallery does
    EXPECT_EQ(fetchCurrentUser()->getProfileMediaUUID(), std::nullopt);
}

TEST_F(SetupTab, TakesThePortraitWithoutAMouse) {
    press({"#ARCHER", "#GALLERY"});
    key("return");
    settle();
    EXPECT_TRUE(fetchCurrentUser()->getProfileMediaUUID());
}

TEST_F(SetupTab, OffersTheCameraOnlyWhereThereIsOne) {
    for (const bool hasCamera : {false, true}) {
        camera(hasCamera);
        press("#ARCHER");
        EXPECT_EQ(shows("#CAMERA"), hasCamera);
        back();
    }
}

TEST_F(SetupTab, PreferencesAreStoredAtOnceAndShownAgain) {
    press("#PREFERENCES");
    pressToggleUnder("Entering arrows");
    pressToggleUnder("Hit counts");
    press("Colorful");
    EXPECT_THAT(sounds().back(), HasSubstr("sort"));
    const auto heard = sounds();
    press("Silent");
    EXPECT_EQ(sounds(), heard);
    press({"#LANGUAGE", "OK"});
    EXPECT_FALSE(alert());
    const auto shown = texts();
    EXPECT_THAT(shown, testing::IsSupersetOf({"Score card", "Hits are shown"}));

    restart();
    EXPECT_EQ(sharedSettings::effectMode.get(), SoundStyle::Silent);
    EXPECT_EQ(sharedSettings::lastEntryType.get(), XEnumEntryType::CARD);
    press({"#SETUP", "#PREFERENCES"});
    // The full list of texts has to match, so a preference that is not read back shows up even
    // without a check of its own.
    EXPECT_EQ(texts(), shown);
    pressToggleUnder("Hit counts");
    EXPECT_FALSE(sharedSettings::doShowHits.get());
}

TEST(Preferences, ScrollWhereTheyDoNotFit) {
    OnScreen app;
    app.show<XDisplaySetupPreferences>({.maxWidth = 320, .maxHeight = 300}, {.y = 100});
    EXPECT_THAT(app.flaws(), testing::IsEmpty());
    app.drag({160, 380}, {160, 200}, 500);
    app.settle();
    app.press("#LANGUAGE");
    EXPECT_TRUE(app.shows("Select Language"));
}

TEST_F(SetupTab, TheVolumeGoesToElevenAndIsStoredWhenTheFingerPauses) {
    press("#PREFERENCES");
    const ui::Rect slider = find("#VOLUME").value();
    const auto at = [&](int value) {
        // Value 0 lies 11 from the left edge of the slider, and value 100 lies 11 + 178 = 189 from
        // it.
        return ui::Point{slider.x + 11 + 1.78 * value, slider.y + slider.h / 2};
    };
    const auto heard = sounds();
    down(at(66));
    for (const auto& [value, notch] : {std::pair{0, "0"}, {9, "1"}, {91, "10"}, {92, "11"}, {100, "11"}}) {
        move(at(value));
        advance(30);
        EXPECT_TRUE(shows(std::string("Volume: ") + notch)) << value;
    }
    // The moves come 30 apart and put off the storing: 30 after the last one the setting is still
    // 66, and after 60 it is 100.
    EXPECT_EQ(sharedSettings::effectsVolume.get(), 66);
    advance(30);
    EXPECT_EQ(sharedSettings::effectsVolume.get(), 100);
    EXPECT_EQ(sounds(), heard);
    up();
    advance(60);
    EXPECT_THAT(sounds().back(), HasSubstr("sort"));
}

TEST_F(SetupTab, DetailsAsASceneMayBeReadOnlyAndHaveTheWholeScreen) {
    back();
    nav().go(route::SceneSetupDetails{.userUUID = db().currentUserUUID,
                                      .operation = route::SetupOperation::Archer,
                                      .showDob = true,
                                      .showPhone = true,
                                      .showPicture = true,
                                      .canEdit = false});
    settle();
    EXPECT_FALSE(shows("#GALLERY") || shows("#JOURNAL_TAB"));
    // A read-only row answers with a toast and opens no dialog. The wait of 3000 at the end keeps
    // that toast out of the check of the next row.
    for (const char* row : {"#NAME", "#EMAIL", "#PHONE", "#DATE_OF_BIRTH", "#SKILL_LEVEL", "#GENDER"}) {
        tap(row);
        advance(100);
        EXPECT_THAT(where().toast, HasSubstr("cannot be changed")) << row;
        EXPECT_THAT(where().popups, IsEmpty());
        advance(3000);
    }
    back();
    EXPECT_TRUE(shows("#JOURNAL_TAB"));
}

TEST(CoachForm, NeedsANameAndAnAddress) {
    OnScreen app({.edition = "coach"});
    const auto form = app.show<XDisplaySetupCoach>({.maxWidth = 320, .userUUID = db().currentUserUUID});
    for (const auto& [row, request] : {std::pair{"#NAME", "your name"}, {"#EMAIL", "e-mail"}}) {
        // isValid does more than answer: it also brings up a request for the first missing detail.
        // The name comes first, and the address is asked for once the name is there.
        EXPECT_FALSE(form->isValid());
        app.advance(100);
        EXPECT_THAT(app.where().toast, HasSubstr(request));
        app.advance(3000);
        fillIn(app, row, "tuck@sherwood.example");
    }
    EXPECT_TRUE(form->isValid());
    EXPECT_EQ(std::ranges::count(app.texts(), "*"), 2);
}

TEST(Backgrounds, ComeRoundAndOnlyOneHasACredit) {
    const OnScreen app;
    // No index, 0 and 7 give the same picture, so a high index goes round instead of failing.
    for (const auto index : {std::optional<unsigned>(), {0}, {7}})
        EXPECT_EQ(XLogicBackground::getBackgroundFileName(index), "backgroundParchment.jpg");
    EXPECT_THAT(XLogicBackground::getCreditInfo("backgroundNebula.jpg").line, HasSubstr("agency"));
    EXPECT_THROW(XLogicBackground::getCreditInfo("backgroundParchment.jpg"), Error);
}

}  // namespace
