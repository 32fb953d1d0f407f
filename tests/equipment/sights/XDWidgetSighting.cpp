/*
 * Operates the screen for sight marks and checks which marks reach the database. The fixture
 * prepares 18 meters with one mark and 41 meters with none before it opens the screen, so tests
 * can compare a follow-up mark with a first one. They choose a distance, edit the fields, and
 * count the rows of the mark table: OK stores a changed mark, while Cancel and leaving store
 * nothing.
 */
#include <gmock/gmock.h>

#include "data/sync/serverDeletions.h"
#include "support/OnScreen.h"
#include "support/samples/sightMarks.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct SightMarkScreen : testing::Test, OnScreen {
    SightMarkScreen() {
        sightMarks::at(18)->recordMark({.vPosition = 1.23, .hPosition = "left", .extensionNotch = 4});
        sightMarks::at(41);
        sightMarks::open();
        settle();
    }

    // Taps near the right edge of the field, so that the cursor lands behind the old text and the
    // deletes reach it. Eight of them suffice for the values used here; a longer text would keep
    // its beginning.
    void enter(const std::string& field, const std::string& text) {
        const ui::Rect at = find(field).value();
        tapAt({at.x + at.w - 8, at.y + at.h / 2});
        for (int letter = 0; letter < 8; ++letter) key("delete");
        type(text);
    }
    std::string told(const std::string& button = "OK") {
        const std::string text = alert().value().text;
        answer(button);
        settle();
        return text;
    }
    // Keeps the order of texts(), so that ElementsAre in the tests also checks the order of the
    // distances.
    std::vector<std::string> distances() const {
        auto shown = texts();
        std::erase_if(shown, [](const std::string& text) { return !text.ends_with(" Meters"); });
        return shown;
    }
    bool isEditing() const { return shows("#REVERSED"); }
    static int storedMarks() { return *db().first<int>("SELECT count(*) FROM mark"); }
};

TEST(SightMarksInFrench, HaveADecimalComma) {
    OnScreen device({.language = "fr"});
    const auto sighting = sightMarks::at(18);
    sighting->recordMark({.vPosition = 1.23, .clickerPosition = 2.5});
    sightMarks::open();
    device.settle();
    EXPECT_TRUE(device.find("1,23") && device.find("2,5"));
    EXPECT_THAT(sighting->getMostRecentMark()->getDisplayString(), HasSubstr("1,23"));
}

TEST_F(SightMarkScreen, ANewDistanceTakesItsPlaceOnceAndIsOfferedNextTime) {
    press({"#PLUS", "39", "OK"});
    EXPECT_THAT(distances(), ElementsAre("18 Meters", "39 Meters", "41 Meters"));
    press("39 Meters");
    EXPECT_TRUE(isEditing()) << "one tap takes its mark";
    press("Cancel");
    // OK without typing takes the distance on offer. That is the 39 entered last, hence the
    // message about a duplicate.
    press({"#PLUS", "OK"});
    EXPECT_THAT(told(), HasSubstr("already have 39 Meters"));
    press({"#PLUS", "40", "Cancel"});
    EXPECT_EQ(distances().size(), 3);
}

TEST_F(SightMarkScreen, AMarkStartsFromTheLastAndOutlastsASuspend) {
    // The first press chooses the distance and the second opens its editor. A distance that was
    // just added is chosen already and needs one press.
    press({"18 Meters", "18 Meters"});
    enter("#VERTICAL", "8,2");
    pause();
    // The result is -1.24 and not -1.23, because the value is rounded down to hundredths: -123.4
    // becomes -124. In the same way 1.234 becomes 1.23 in a later test.
    enter("#CLICKER", "-1.234");
    press({"#REVERSED", "OK"});
    for (const char* line : {"Sight V: 8.2  H: left", "Extension: 4  Reversed: Yes", "Clicker: -1.24"})
        EXPECT_TRUE(shows(line)) << line;

    back();
    EXPECT_TRUE(where().popups.empty());
    restart();
    EXPECT_EQ(storedMarks(), 2);
    EXPECT_EQ(sightMarks::at(18)->getMostRecentMark()->setting, (SightSetting{8.2, "left", -1.24, 4, true}));
}

TEST_F(SightMarkScreen, AFirstMarkMayBeAllZeros) {
    // This distance has no mark yet, so OK on untouched fields stores zeros, whereas an unchanged
    // mark at 18 meters is refused.
    press({"41 Meters", "#TRAY", "#EDIT", "OK"});
    EXPECT_TRUE(shows("Sight V: 0  H: 0"));
    EXPECT_EQ(storedMarks(), 2);
}

TEST_F(SightMarkScreen, NoMarkIsLeftByCancelBackOrNoChange) {
    press({"18 Meters", "18 Meters", "#REVERSED"});
    EXPECT_EQ(storedMarks(), 1) << "the app may be closed now";
    press({"Cancel", "18 Meters"});
    enter("#VERTICAL", "5");
    back();
    EXPECT_THAT(alert().value().text, HasSubstr("Sight mark"));
    answer("Yes");
    settle();
    EXPECT_FALSE(isEditing());

    press("18 Meters");
    // After rounding and trimming, both entries equal the stored 1.23 and "left", so OK finds no
    // change.
    enter("#VERTICAL", "1.234");
    enter("#HORIZONTAL", " left ");
    press("OK");
    EXPECT_THAT(told(), HasSubstr("Nothing has changed"));
    EXPECT_FALSE(isEditing());
    EXPECT_TRUE(shows("Sight V: 1.23  H: left"));
    EXPECT_EQ(storedMarks(), 1);
}

TEST_F(SightMarkScreen, TheFirstFieldWithoutANumberIsNamedAndNothingIsStored) {
    struct Case {
        std::string field, typed, named;
    };
    const Case cases[] = {
        {"#VERTICAL", "1e99", "vertical"}, {"#CLICKER", "-", "clicker"}, {"#EXTENSION", "nan", "extension"}};
    press({"18 Meters", "18 Meters"});
    // The three fields are wrong at the same time and are then put right one by one. The cases
    // therefore have to stand in the order in which the app checks the fields.
    for (const Case& c : cases) enter(c.field, c.typed);
    for (const Case& c : cases) {
        press("OK");
        EXPECT_THAT(told(), testing::AllOf(HasSubstr(c.named), HasSubstr(c.typed)));
        EXPECT_EQ(sightMarks::at(18)->getMostRecentMark()->setting.vPosition, 1.23);
        enter(c.field, "2");
    }
    press("OK");
    EXPECT_TRUE(shows("Clicker: 2"));
}

TEST_F(SightMarkScreen, ADistanceIsDeletedOnlyAfterAYes) {
    press({"18 Meters", "#TRAY", "#DELETE"});
    EXPECT_THAT(told("No"), HasSubstr("Sightings at 18 Meters"));
    EXPECT_EQ(storedMarks(), 1);
    press({"#TRAY", "#DELETE"});
    told("Yes");
    EXPECT_THAT(distances(), ElementsAre("41 Meters"));
    EXPECT_EQ(storedMarks(), 0);
}

TEST_F(SightMarkScreen, ADistanceThatWasDeletedElsewhereGetsNoMark) {
    // Deletes the record behind the back of the open screen, which still lists the distance when
    // it is pressed.
    deleteRecord("sighting", sightMarks::at(18)->uuid.text());
    press({"18 Meters", "18 Meters"});
    EXPECT_THAT(distances(), ElementsAre("41 Meters"));
    EXPECT_EQ(storedMarks(), 0);

    press({"41 Meters", "41 Meters"});
    deleteRecord("sighting", sightMarks::at(41)->uuid.text());
    press("OK");
    EXPECT_EQ(storedMarks(), 0) << "nor while it is being edited";
}

}  // namespace
