#include <gmock/gmock.h>

#include "base/storage/Store.h"
#include "program/start.h"
#include "support/Journey.h"
#include "support/Scoring.h"
#include "support/firstPages.h"

namespace {

struct NewArcher : Journey {
    NewArcher() : Journey({}, {}, startArcher) {}
};

TEST_F(NewArcher, PassesTheFirstPagesShootsAndFindsItAllInAnotherLanguage) {
    EXPECT_EQ(settings().get("setupComplete"), false);
    EXPECT_THAT(texts(), testing::ElementsAre("Get Started"));
    for (const char* later : {"#SHOOT", "#JOURNAL_TAB", "#SETUP"}) EXPECT_FALSE(shows(later)) << later;
    press("Get Started");
    firstPages::passAll(*this);

    press({"#SHOOT", "New event", "Target", "OK", "#SCORE_TARGET"});
    thumb::place(*this, 1, {0, 0});
    press({"#HOME", "#SETUP", "#PREFERENCES", "#LANGUAGE", "French"});
    tap("OK");
    advance(100);
    answer("OK");
    EXPECT_TRUE(ended());

    restart();
    EXPECT_TRUE(find("1 cette semaine"));
    press("#SETUP");
    EXPECT_THAT(texts(), testing::IsSupersetOf({"Robin", "Intermédiaire"}));
    back();
    press("#JOURNAL_TAB");
    EXPECT_TRUE(find("Yew"));
}

}  // namespace
