/*
 * Checks that alphabetical ignores accents and capitals, and leaves a UTF-8 character that was cut
 * off unchanged.
 */
#include "base/text/alphabetical.h"

#include <gtest/gtest.h>

TEST(Alphabetical, PassesOverAccentsAndCapitals) {
    EXPECT_LT(alphabetical("Arc à poulies"), alphabetical("Arc classique"));
    EXPECT_EQ(alphabetical("ÉPREUVE çà où, Año Único, maïs tôt"), "epreuve ca ou, ano unico, mais tot");
    EXPECT_EQ(alphabetical("cut \xC3"), "cut \xC3");
}
