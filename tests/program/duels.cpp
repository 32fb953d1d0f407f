/*
 * Plays two archery matches through the app's screens, one against an opponent the app plays and
 * one against a real opponent whose score is set by hand. The fixture turns wanted totals into
 * touches on the target and the slider, and reads the opponent's score off the screen. Both tests
 * end at the event list, where the finished match must show its result.
 */
#include <gmock/gmock.h>

#include "base/tr.h"
#include "support/Journey.h"
#include "support/Scoring.h"

using testing::Contains, testing::HasSubstr, testing::IsSupersetOf;

namespace {

struct Duel : Journey {
    void begin(const std::string& type, const std::string& opponent) {
        press({"#SHOOT", "New event", "Target", "Round types", "Elimination", type, "OK", "#VERSUS", opponent,
               "OK", "#SUBMIT", "#SCORE_TARGET"});
    }

    // Splits the points evenly over the arrows left, so that whole numbers add up: 20 with three
    // arrows gives 6, 7 and 7. A share lands 10.7 rings less its value from the centre, which is
    // inside its ring: a 7 lies 3.7 rings out.
    void shoot(int points, int arrows) {  // in all
        for (int slot = 1; slot <= arrows; ++slot) {
            const int share = points / (arrows - slot + 1);
            points -= share;
            thumb::place(*this, slot, {0, (share - 10.7) * thumb::ring});
        }
    }

    void setOpponent(int points, int ofAll) {  // on the slider
        const ui::Rect slider = find("#opponentScore").value();
        // Multiplying by this double first keeps the fraction: 20 of 30 is two thirds of the way,
        // where points / ofAll alone would be 0.
        const double end = 11, way = slider.w - 2 * end;
        tapAt({slider.x + end + way * points / ofAll, slider.y + slider.h / 2});
    }

    int lookAtOpponent() {  // the end is shot already, whatever the archer does now
        press("#SCALES");
        const auto shown = texts();
        const int score = std::stoi(*(std::ranges::find(shown, tr("them")) + 2));
        press("Cancel");
        return score;
    }
};

TEST_F(Duel, AgainstTheAppThroughAShootOff) {
    begin("WA: Recurve Elimination @ 18 Meters", "Beginner");
    // The leads bring the set points to 2:0, 2:2, 4:2, 4:4 and, with the tie, 5:5, which calls for
    // the shoot-off.
    for (int end = 1; const int lead : {1, -1, 1, -1, 0}) {
        EXPECT_TRUE(shows("End: " + std::to_string(end++)));
        shoot(lookAtOpponent() + lead, 3);
        press("#ARROW_RIGHT");
    }
    EXPECT_TRUE(shows(tr("sceneEditEnd_matchPoints", "5 : 5")));
    shoot(lookAtOpponent(), 1);
    press("#SUBMIT");
    EXPECT_TRUE(shows(tr("shootOff_whoWinsTieBreaker")));
    const bool hasWon = shows(tr("shootOff_usCloser"));
    press("OK");
    EXPECT_TRUE(shows(hasWon ? tr("shootOff_youWin") : tr("shootOff_youLose")));
    press("#BACK");

    restart();
    press("#SHOOT");
    const std::string result = hasWon ? "6 / 5 :: Win" : "5 / 6 :: Loss";
    EXPECT_THAT(texts(), Contains(HasSubstr(result)));
}

TEST_F(Duel, OnTheCardAgainstARealOpponent) {
    begin("WA: Compound Elimination @ 50 Meters", "Another archer");
    press({"#ENDSETCONFIG", "#SWITCH_TARGET_TO_SCORECARD"});
    back();
    // Five ends of three 7s make 105, against 5 times 20 for the opponent.
    for (int end = 1; end <= 5; ++end) {  // a 7 lies in the middle of each row
        press({"#ROW1", "#ROW2", "#ROW3", "#ARROW_RIGHT"});
        if (end == 1) setOpponent(20, 30);
        EXPECT_TRUE(shows("Opponent’s Score: 20")) << "as in the end before";
        press("OK");
    }
    EXPECT_TRUE(shows(tr("shootOff_youWin")));
    press("#SUMMARY");
    EXPECT_THAT(texts(), IsSupersetOf({"105/150"}));
    press({"#HOME", "#SHOOT"});
    EXPECT_THAT(texts(), Contains(HasSubstr("105 / 100 :: Win")));
}

}  // namespace
