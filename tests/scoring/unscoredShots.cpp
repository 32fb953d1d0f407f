/*
 * Tests the counting of shots that are not scored, from the tapping of steps to the rows in
 * logEntry. The fixture empties that table and goes to the home screen, where tests open the
 * counter. Taps and typed keys change a count or a note, which is saved after a pause, on leaving,
 * or when the app is suspended. Further tests cover the change to a new day and the ends counted
 * by the shooting clock.
 */
#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "data/queries.h"
#include "scoring/ShotTally.h"
#include "scoring/timer/TimerOptions.h"
#include "support/OnScreen.h"
#include "support/samples/journalEntries.h"

using testing::ElementsAre, testing::IsEmpty, testing::SizeIs;

namespace {

struct UnscoredShots : testing::Test, OnScreen {
    explicit UnscoredShots(StartOptions options = {}) : OnScreen(options) {
        db().run("DELETE FROM logEntry");
        goHome();
        settle();
    }
    // Sorted by rowid, so that the counts come in the order in which the entries were first
    // stored.
    static std::vector<int> storedCounts() {
        return db().all<int>("SELECT intValue FROM logEntry ORDER BY rowid");
    }
};
struct UnscoredShotsOfACoach : UnscoredShots {
    UnscoredShotsOfACoach() : UnscoredShots({.edition = "coach"}) {}
};

TEST_F(UnscoredShots, AStepStopsAtTheLimitsAndPlusNeverLowers) {
    // The limits are 0 and 1000, but a count already above them is left usable: 1005 stays on plus
    // instead of falling to 1000, and 1020 - 5 gives 1015.
    scoring::ShotTally tally(db().currentUserUUID, entries::currentSetup(), LogEntryShotType::target);
    for (const auto& [from, step, to] :
         {std::tuple{3, -5, 0}, {998, 5, 1000}, {1005, 5, 1005}, {1020, -5, 1015}}) {
        tally.count = from;
        tally.step(step);
        EXPECT_EQ(tally.count, to) << from;
    }
}

TEST_F(UnscoredShots, AreSavedOnceTheTappingPausesOneEntryAKind) {
    press("#BLANKBALE");
    // Opening and leaving without a change must not store an empty entry.
    back();
    EXPECT_THAT(storedCounts(), IsEmpty());

    press("#BLANKBALE");
    const ui::Rect perStep = find("#PER_STEP").value();
    // Five taps on the upper part of the control raise the step from 1 to 6, so the six steps
    // below make 36.
    tapAt({perStep.x + 80, perStep.y + perStep.h - 15}, 5);
    entries::step(*this, 6);
    EXPECT_THAT(storedCounts(), IsEmpty());
    // Saving waits until about a second has passed without a tap, so a run of taps is written
    // once.
    advance(1100);
    EXPECT_THAT(storedCounts(), ElementsAre(36));

    EXPECT_TRUE(shows("Note on these shots"));
    // The note belongs to the other kind of shots. Going back to the first must show its 36
    // without this note.
    press({"Target", "#COMMENT"});
    type("Close range");
    press("Blank Bale");
    EXPECT_TRUE(shows("36") && !shows("Close range"));
    press("Target");
    back();
    // The second entry has a note but no shots, and is stored with a count of 0.
    EXPECT_THAT(storedCounts(), ElementsAre(36, 0));

    press("#BLANKBALE");
    EXPECT_TRUE(shows("Close range"));
    // The window comes back with the kind used last and the step of 6, so one step brings that
    // entry from 0 to 6 and the total to 42.
    entries::step(*this, 1);
    key("back");
    EXPECT_TRUE(find("Shots: 42 in all")) << "at once";
    EXPECT_THAT(storedCounts(), ElementsAre(36, 6));
}

TEST_F(UnscoredShots, ATypedCountIsExact) {
    press("#BLANKBALE");
    const ui::Rect perStep = find("#PER_STEP").value();
    tapAt({perStep.x + 80, perStep.y + perStep.h - 15}, 5);
    typeByHand("50");
    // Typing replaces the count, and the step is still 6: 50 + 6 = 56.
    entries::step(*this, 1);
    advance(1100);
    EXPECT_THAT(storedCounts(), ElementsAre(56));
    typeByHand("72");
    advance(5000);
    typeByHand(".");
    back();
    EXPECT_THAT(storedCounts(), ElementsAre(72)) << "what comes later is no part of it";
}

TEST_F(UnscoredShots, AreLeftAloneByANoteThatBeginsWithADigit) {
    press("#BLANKBALE");
    entries::step(*this, 12);
    // The leading 6 looks like a count at first. Once the text goes on, it belongs to the note and
    // the count returns to 12.
    typeByHand("6 at 18 m, 6 at 25 m");
    advance(2000);
    entries::step(*this, 1);
    typeByHand(", windy");
    entries::step(*this, 1);
    // A digit that is typed and deleted again leaves the count at 14, which is 12 and the two
    // single steps.
    typeByHand("6\b");
    advance(5000);
    EXPECT_THAT(storedCounts(), ElementsAre(14));
    // Return completes the number, so 72 stays and the exclamation mark goes to the note. One step
    // makes 73, and the 3 of the next text is given to the note again.
    typeByHand("72\n!");
    entries::step(*this, 1);
    typeByHand("3 gusts");
    back();
    EXPECT_THAT(storedCounts(), ElementsAre(73)) << "Return came after a number";
    EXPECT_EQ(db().first<std::string>("SELECT comment FROM logEntry"),
              "6 at 18 m, 6 at 25 m, windy! 3 gusts");
}

TEST_F(UnscoredShots, AreKeptIfSuchANoteBeginsAfterAnotherKeyOrATap) {
    // Each of these completes the number 24. Without that, the note that follows would take the
    // count back to what it was before the digits.
    for (const std::string between : {"tab", "return", "down", "a tap"}) {
        press("#BLANKBALE");
        typeByHand("24");
        between == "a tap" ? tap("Blank Bale") : key(between);
        typeByHand("6 at 18 m");
        back();
        EXPECT_THAT(storedCounts(), ElementsAre(24)) << between;
        EXPECT_EQ(db().first<std::string>("SELECT comment FROM logEntry"), "6 at 18 m") << between;
        // The next turn expects a single entry, so this one must not be carried over.
        db().run("DELETE FROM logEntry");
    }
}

TEST_F(UnscoredShots, SurviveASuspendOrAnEndRightAfterTheTap) {
    press("#BLANKBALE");
    entries::step(*this, 2);
    // Comes before the pause that normally saves, so the count must be written on the suspend
    // itself.
    suspend();
    EXPECT_FALSE(ended());
    restart();
    EXPECT_THAT(storedCounts(), ElementsAre(2));

    press("#BLANKBALE");
    entries::step(*this, 1);
    restart();
    // The same entry goes on from 2 to 3; no second one is made on the same day.
    EXPECT_THAT(storedCounts(), ElementsAre(3));
}

TEST_F(UnscoredShots, BeginAnewWhenTheAppComesBackOnAnotherDay) {
    press("#BLANKBALE");
    for (int shots : {3, 2, 1}) {
        entries::step(*this, shots);
        suspend();
        // A full day later the next steps belong to a new entry, so the counts stay 3, 2 and 1
        // instead of adding up to 6.
        advance(24 * 3600 * 1000.);
        resume();
        settle();
    }
    EXPECT_THAT(storedCounts(), ElementsAre(3, 2, 1));
}

TEST_F(UnscoredShots, BeginAnewInAWindowThatIsLeftOpenOvernight) {
    constexpr double day = 24 * 3600 * 1000.;
    press({"#BLANKBALE", "Blank Bale"});
    entries::step(*this, 3);
    press("#COMMENT");
    type("Calm");
    // Nothing is suspended here, so the window has to notice the new day while it stays open.
    advance(day);
    type(" Windy");  // the cursor still stands behind the other note
    entries::step(*this, 2);
    advance(day);
    entries::step(*this, 1);
    EXPECT_TRUE(shows("1"));
    advance(day);
    // On the last day there is a note and no shot, which gives the fourth entry with a count of 0.
    // The day before has a shot and no note.
    press("#COMMENT");
    type("Rain");
    advance(2000);
    EXPECT_THAT(storedCounts(), ElementsAre(3, 2, 1, 0));
    EXPECT_THAT(db().all<std::string>("SELECT ifnull(comment, '') FROM logEntry ORDER BY rowid"),
                ElementsAre("Calm", "Windy", "", "Rain"));
}

TEST_F(UnscoredShots, AreCountedByTheShootingClockAlsoWhileItRunsOnThroughASuspend) {
    scoring::unscoredShotsTimerSettings.set(
        {.totalSeconds = 30, .toTheLineSeconds = 0, .autoRepeat = true, .autoCounting = true});
    press({"#BLANKBALE", "#TIMER", "#CONTROL_PLAY", "#CONTROL_PLAY"});
    // Two ends of 30 seconds are complete, and they make the 2 of the first day's entry.
    advance(61'000);
    suspend();
    // Thousands of ends would fit into these 25 hours, but after such a gap one is counted, and it
    // goes to the entry of the new day.
    advance(25 * 3600 * 1000.);
    resume();
    settle();
    back();
    EXPECT_TRUE(shows("1")) << "one end of the new day";
    back();
    EXPECT_THAT(storedCounts(), ElementsAre(2, 1));
}

TEST_F(UnscoredShotsOfACoach, AreNotOfferedWithoutEquipment) {
    EXPECT_TRUE(shows("#SHOOT"));
    EXPECT_FALSE(shows("#BLANKBALE"));
}

}  // namespace
