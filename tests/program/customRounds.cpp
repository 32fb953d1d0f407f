/*
 * Makes a custom round in the wizard, shoots it and then shoots it again from the archer's own
 * rounds. A second test checks that an unfinished wizard stores nothing.
 */
#include <gmock/gmock.h>

#include "base/tr.h"
#include "data/XLogicDatabase.h"
#include "support/Scoring.h"
#include "support/WizardJourney.h"
#include "support/samples/journalEntries.h"

using entries::step;

namespace {

using CustomRoundJourney = WizardJourney;

TEST_F(CustomRoundJourney, OfTwoDistancesIsMadeShotAndShotAgain) {
    press({"#SHOOT", "New event", "Target", "#CUSTOM"});
    step(*this, 1, "#DISTANCES");
    press("#ARROW_RIGHT");
    step(*this, -5, "#ARROWS");
    step(*this, -9, "#ENDS");
    press("#ARROW_RIGHT");
    // The second distance starts from the single arrow left on the first, so one step up makes
    // two.
    step(*this, 1, "#ARROWS");
    press({"#ARROW_RIGHT", "#NAME"});
    // Clears the proposed name; deletes beyond its beginning do no harm.
    for (int i = 0; i < 20; ++i) key("delete");
    type("Garden");
    press({"OK", "Finish", "OK"});

    const auto shootTheDistances = [this] {
        for (const char* distance : {"Ends of 1 at", "Ends of 2 at"}) {
            press({distance, "#SCORE_TARGET"});
            thumb::place(*this, 1, {0, 0});
            // Only the second distance has a second arrow. Two hits in the centre give 10 each and
            // the one 2.5 rings out gives 8, which makes 28 of 30.
            if (find("#arrow2")) thumb::place(*this, 2, {0, 2.5 * thumb::ring});
            back();
        }
        EXPECT_TRUE(shows("Score: 28 / 30 :: 2X"));
    };
    shootTheDistances();

    press({"#ADD_ROUND", "#SELECT_ROUND", "My own", "Garden", "OK", "#SUBMIT"});
    EXPECT_TRUE(shows("Score: 28 / 60 :: 2X"));
    shootTheDistances();
    EXPECT_TRUE(shows("Score: 56 / 60 :: 4X"));
}

TEST_F(CustomRoundJourney, IsStoredOnlyWhenItIsFinishedWhateverHappensBefore) {
    const int before = ownRows();
    const std::vector<std::string> turns{"#CUSTOM", "#ARROW_RIGHT", "#ARROW_RIGHT", "#ARROW_RIGHT", "Finish"};
    const auto goTo = [&](std::size_t last) {
        press({"New event", "Target", "#CUSTOM"});
        step(*this, 1, "#DISTANCES");
        // Starts at 1 because the first turn was already pressed above, ahead of the step that
        // needs its page.
        for (std::size_t turn = 1; turn <= last; ++turn) pause(), press(turns[turn]);
        pause();
    };
    expectNothingStoredAt(turns, goTo);
    goTo(turns.size() - 1);
    tap("OK", 2);
    settle();
    EXPECT_EQ(ownRows(), before + 3);
    EXPECT_TRUE(shows("My round #11")) << "each wizard that was opened has taken a number";
}

}  // namespace
