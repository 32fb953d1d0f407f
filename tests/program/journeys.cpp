/*
 * Walks through whole sessions as an archer would, from the menu over the target or the score card
 * to the summary and the journal. Arrows are placed by their distance from the centre, so each
 * test can work out the scores it expects. Restarts and suspends in between show that what was
 * entered is kept and that the app picks up where it was.
 */
#include <gmock/gmock.h>

#include "app/routes/rounds.h"
#include "platform/events.h"
#include "platform/inside/Stage.h"
#include "support/Journey.h"
#include "support/Scoring.h"
#include "support/samples/journalEntries.h"

using testing::IsSupersetOf;

namespace {

// A hit is worth 10 less the whole rings it lies out: 1.5 gives a 9, 5.5 a 5, and 0 the X.
void shoot(Journey& journey, int slot, double ringsOut) {
    thumb::place(journey, slot, {0, ringsOut * thumb::ring});
}

TEST_F(Journey, APracticeSessionFromTheMenuToItsSummary) {
    press({"#SHOOT", "New event", "Target", "OK", "#SCORE_TARGET"});
    shoot(*this, 1, 0);
    shoot(*this, 2, 2.5);
    shoot(*this, 3, 5.5);
    // Placing slot 3 again moves that arrow instead of adding one: the 5 becomes a 9, and X, 8 and
    // 9 make 27 of 30.
    shoot(*this, 3, 1.5);  // it was a 9
    EXPECT_THAT(texts(), IsSupersetOf({"X", "8", "9", "27/30::1X"}));
    press("#PLUS");
    shoot(*this, 1, 3.5);

    restart();
    EXPECT_TRUE(find("Shots: 4 in all"));
    press("#SHOOT");
    EXPECT_TRUE(find("34 / 40"));
    press("#SCORE_TARGET");
    EXPECT_THAT(texts(), IsSupersetOf({"2 of 2", "7/10::0X", "34/40::1X"}));

    press("#ENDSETSUMMARY");
    EXPECT_TRUE(find("Find shot groups"));
    press("Metrics");
    // The 7 of the second end brings the total to 34, and 34 over four arrows is 8.5.
    EXPECT_THAT(texts(), IsSupersetOf({"Score card", "27", "34", "8.5"}));
}

TEST_F(Journey, AScoreButtonFollowsASwitchToTheCard) {
    press({"#SHOOT", "New event", "Target", "OK", "#SCORE_TARGET"});
    press({"#ENDSETCONFIG", "#SWITCH_TARGET_TO_SCORECARD"});
    back();
    back();
    // The button in the browser was #SCORE_TARGET before the switch, and now leads to the card.
    EXPECT_TRUE(find("#SCORE_CARD"));
}

TEST_F(Journey, ARoundOfTheCatalogueToItsReview) {
    press({"#SHOOT", "New event", "Target", "Round types", "Australian Indoor 1", "OK", "#SUBMIT"});
    press("#SCORE_TARGET");
    for (int slot : {1, 2, 3}) shoot(*this, slot, 1.5);
    press({"#ARROW_RIGHT", "#ENDSETCONFIG", "#SWITCH_TARGET_TO_SCORECARD"});
    back();

    // The first end gave three 9s, 27 points. Nine ends of three 5s add 135, which makes the 162
    // of the summary.
    for (int end = 2; end <= 10; ++end) {
        EXPECT_TRUE(find(std::to_string(end) + " of 10"));
        press({"#ROW1", "#ROW2", "#ROW3"});  // a 5 lies in the middle of each
        pause();
        press(end < 10 ? "#ARROW_RIGHT" : "#SUBMIT");
    }
    press("#SUMMARY");
    EXPECT_EQ(nav().currentScene(), route::SceneSummaryRound::name);
    EXPECT_TRUE(find("162/300"));

    press({"#HOME", "#SHOOT"});
    EXPECT_THAT(texts(), IsSupersetOf({"Score: 162 / 300 :: 0X", "30 of 30 shots"}));
}

TEST_F(Journey, ATimedEndWithItsSignals) {
    press({"#SHOOT", "New event", "Target", "Round types", "Australian Indoor 1", "OK", "#timer", "#SUBMIT"});
    press("#SCORE_TARGET");
    EXPECT_TRUE(find("Hold the line"));
    // The result is dropped on purpose: it takes out the sounds logged so far, so that the count
    // below starts at the play button.
    newlyLogged("sound");
    press("#CONTROL_PLAY");
    advance(10'000);
    EXPECT_TRUE(find("Shoot"));
    EXPECT_EQ(newlyLogged("sound").size(), 2 + 9 + 1u) << "two chimes, a beep each second, and one chime";
    press("Done shooting");
    for (int slot : {1, 2, 3}) shoot(*this, slot, 1.5);

    press({"#ARROW_RIGHT", "#CONTROL_PLAY"});
    suspend();
    // The ten seconds of holding run out while the app is suspended. The timer must count that
    // time too, and show the shooting phase on return.
    advance(20'000);
    resume();
    settle();
    EXPECT_TRUE(find("Shoot"));
    restart();
    press({"#SHOOT", "#SCORE_TARGET", "Cancel"});
    EXPECT_TRUE(find("2 of 10"));
    // Cancelling the timer of the second end leaves the 27 points of the first untouched.
    EXPECT_TRUE(find("27/300"));
}

TEST_F(Journey, ATallerWindowIsFilledOnceTheMenuOpens) {
    const auto lowest = [this](const char* what) {
        const ui::Rect at = find(what).value();
        return at.y + at.h - ui::screen().top;
    };
    // Offering the height alone is not enough: the event tells the app that the window has
    // changed.
    const auto resize = [](double height) {
        ui::Stage::get().offerHeight(height);
        ui::events().reshaped();
    };
    press("#SHOOT");
    resize(640);
    settle();
    EXPECT_EQ(where().scene, "sceneBrowserEvent");
    // The browser keeps to the old height of 480, although 640 is on offer. Only the return to the
    // menu takes it up.
    EXPECT_LE(lowest("#JOURNAL_TAB"), 480);
    back();
    EXPECT_GT(lowest("#ABOUT"), 600);
    EXPECT_GT(lowest("#JOURNAL_TAB"), 500);
    press({"#SHOOT", "New event", "Target", "OK", "#SCORE_TARGET"});
    shoot(*this, 1, 0);
    back();
    back();
    resize(480);
    settle();
    EXPECT_LE(lowest("#ABOUT"), 480) << "at the menu it is filled at once";
    EXPECT_TRUE(find("Shots: 1 in all"));
}

TEST_F(Journey, NotesOnAnEventAndItsRoundAndShotsAtTheBlankBale) {
    press({"#SHOOT", "New event", "Target", "Round types", "Australian Indoor 1", "OK", "#SUBMIT"});
    press({"#TRAY", "#CONFIGURE", "#LOCATION", "#PLUS", "#SUBMIT"});
    back();
    press({"#TRAY", "#JOURNAL", "#PLUS", "Location note", "#COMMENT"});
    type("Gate code 1234");
    press("OK");
    back();
    press({"Australian Indoor 1", "#TRAY", "#JOURNAL"});
    EXPECT_TRUE(shows("No entries yet. Tap + to write one.")) << "the round has a journal of its own";
    press({"#PLUS", "Round note", "#GALLERY", "#COMMENT"});
    type("Rushed the last end");
    press("OK");
    back();

    press({"#HOME", "#BLANKBALE"});
    entries::step(*this, 36);
    restart();
    EXPECT_TRUE(find("Shots: 36 in all"));
    press("#JOURNAL_TAB");
    EXPECT_THAT(texts(),
                IsSupersetOf({"Blank Bale: 36", "Round note: Australian Indoor 1", "Rushed the last end"}));
    EXPECT_TRUE(find("Location note: New Location"));

    // Fetched before the entry is deleted, as its path is needed afterwards to see that the file
    // went too.
    const File photo = XLogicMedia::fetchAllMedia().at(0)->getPath();
    press({"Rushed the last end", "#TRAY", "#DELETE"});
    answer("Yes");
    EXPECT_FALSE(utilsFile::fileExists(photo));
}

}  // namespace
