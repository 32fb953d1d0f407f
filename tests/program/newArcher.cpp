/*
 * Takes a new archer from the very first page through an end, a change of bow in the middle of it
 * and a change of language, then restarts and looks for all of it in French. The helpers go on
 * from the screen that is open, so they work only in the order in which the test calls them.
 */
#include <gmock/gmock.h>

#include "base/storage/Store.h"
#include "program/start.h"
#include "support/Journey.h"
#include "support/Scoring.h"
#include "support/firstPages.h"
#include "support/samples/journalEntries.h"

namespace {

struct NewArcher : Journey {
    NewArcher() : Journey({}, {}, startNew) {}

    void switchToANewRecurve() {
        press({"#EQUIPCONFIG", "#DELTA", "#PLUS", "#DELETE"});
        type("Hall");
        press({"#BOW", "#PLUS"});
        type("Blue riser");
        // The name alone cannot tell the two apart, so each is tapped at its centre.
        for (const test::Control& radio : controls())  // a card behind the editor says "Recurve" too
            if (radio.name == "Recurve") tapAt({radio.at.x + radio.at.w / 2, radio.at.y + radio.at.h / 2});
        press({"Right-handed", "#SUBMIT", "#SUBMIT"});
        press({"#QUIVER", "Cedars (12)", "#SUBMIT", "#SUBMIT", "#SUBMIT"});
    }
    void measureBraceHeight() {
        const ui::Rect line = find("Brace height").value();
        tapAt({line.x - 20, line.y + line.h});  // one of four buttons of the same name
        settle();
        press("#NEWJOURNALENTRY");
        // Three steps are what the test finds after the restart as 8 3/32″.
        entries::step(*this, 3);
        press("OK");
    }
    void noteASightMarkAt18Meters() {
        press({"#SIGHTMARKS", "#PLUS"});
        for (int meters = 39; meters >= 18; --meters) press(std::to_string(meters));
        press({"OK", "18 Meters", "#VERTICAL"});
        type("8");
        press("OK");
        back();
    }
};

TEST_F(NewArcher, PassesTheFirstPagesShootsAndFindsItAllInAnotherLanguage) {
    EXPECT_EQ(settings().get("setupComplete"), false);
    EXPECT_THAT(texts(), testing::ElementsAre("Get Started"));
    for (const char* later : {"#SHOOT", "#JOURNAL_TAB", "#SETUP"}) EXPECT_FALSE(shows(later)) << later;
    press("Get Started");
    firstPages::passAll(*this);

    press({"#SHOOT", "New event", "Target", "OK", "#SCORE_TARGET"});
    thumb::place(*this, 1, {0, 0});
    press("#EQUIPMENT");
    switchToANewRecurve();
    measureBraceHeight();
    noteASightMarkAt18Meters();
    back();
    for (const int slot : {2, 3}) thumb::place(*this, slot, {0, 0});
    EXPECT_TRUE(shows("30/30::3X"));
    // The first arrow was shot before the switch and the other two after it, which makes two
    // setups within one end.
    EXPECT_EQ(db().first<int>("SELECT count(DISTINCT equipConfigUUID) FROM shot"), 2);
    press({"#HOME", "#SETUP", "#PREFERENCES", "#LANGUAGE", "Français"});
    // The new language needs a new start: the app asks, and closes itself on OK.
    tap("OK");
    advance(100);
    answer("OK");
    EXPECT_TRUE(ended());

    restart();
    // The three arrows of the one end.
    EXPECT_TRUE(find("3 ces 7 derniers jours"));
    press("#SETUP");
    EXPECT_THAT(texts(), testing::IsSupersetOf({"Robin", "Intermédiaire"}));
    back();
    press("#EQUIPMENT");
    for (const char* kept : {"Hall", "Blue riser", "8 3/32″", "18 mètres", "8  H"})
        EXPECT_TRUE(find(kept)) << kept;
    back();
    press("#JOURNAL_TAB");
    for (const char* change : {"Yew", "Switched equipment to Hall"}) EXPECT_TRUE(find(change)) << change;
}

}  // namespace
