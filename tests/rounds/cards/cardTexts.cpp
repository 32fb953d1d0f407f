/*
 * Checks the short texts on the cards: averages, arrows per end and the score line.
 */
#include "rounds/cards/cardTexts.h"

#include <gtest/gtest.h>

#include "model/scoring/scoreLine.h"
#include "support/OnScreen.h"

TEST(CardTexts, CutTheAverageAfterTwoDecimals) {
    const OnScreen device;
    struct Case {
        int points, shots;
        const char* text;
    };
    // Digits are cut, not rounded: 26 / 3 is 8.666 and gives 8.66. Trailing zeros go, and no shots
    // at all give 0 instead of a division by zero.
    for (const Case& c : {Case{26, 3, "8.66"}, Case{23, 5, "4.6"}, Case{27, 3, "9"}, Case{181, 20, "9.05"},
                          Case{0, 3, "0"}, Case{0, 0, "0"}})
        EXPECT_EQ(averageText(c.points, c.shots), c.text);
}

TEST(CardTexts, CountOneArrowAsOne) {
    const OnScreen device;
    EXPECT_EQ(arrowsPerEndText(1), "1 arrow per end");
    EXPECT_EQ(arrowsPerEndText(6), "6 arrows per end");
}

TEST(CardTexts, NameXsAndHitsOnlyWhereTheyCount) {
    const OnScreen device;
    EXPECT_EQ(scoreLine({.score = 56, .maxScore = 60, .hitCount = 6}, false), "Score: 56 / 60");
    // An xCount of 0 is still named, as 0X.
    EXPECT_EQ(scoreLine({.score = 56, .maxScore = 60, .hitCount = 6, .xCount = 0}, true),
              "Score: 56 / 60 :: 0X :: 6H");
}
