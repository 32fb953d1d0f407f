/*
 * Builds 3D courses in the wizard and scores them. One test makes a course of three animals and
 * shoots it across a restart, the other checks that the wizard stores nothing until it is
 * finished.
 */
#include <gmock/gmock.h>

#include "base/tr.h"
#include "data/XLogicDatabase.h"
#include "support/Scoring.h"
#include "support/WizardJourney.h"
#include "support/samples/journalEntries.h"

using entries::step;
using testing::ElementsAre;

namespace {

class CourseJourney : public WizardJourney {
protected:
    // At the station that the list has just asked for.
    void shootAt(const std::string& animal, int flips, double ringsDown) {
        // Each flip turns the target to its next aspect before the arrow is placed.
        press({animal, "#SUBMIT"});
        for (int i = 0; i < flips; ++i) press("#FLIP");
        thumb::place(*this, 1, {0, ringsDown * thumb::ring});
    }
};

TEST_F(CourseJourney, ThreeAnimalsAreChosenFlippedAndScored) {
    press({"#SHOOT", "New event", "3D", "#CUSTOM"});
    step(*this, -17, "#STATIONS");
    press({"#ARROW_RIGHT", "Finish", "OK", "#SCORE_TARGET"});

    press({"1: Station", "#SUBMIT"});
    shootAt("Bear", 0, 0);
    press({"#ARROW_RIGHT", "#SUBMIT"});  // the list proposes the next one
    pause();
    shootAt("Beaver", 1, 2);
    press("#ARROW_RIGHT");
    restart();
    press({"#SHOOT", "#SCORE_TARGET", "#SUBMIT"});
    shootAt("Boar", 2, 2);
    back();
    // The bear hit in the centre gives 11, the other two, hit two rings below it, 10 each: 11 + 10
    // + 10 = 31.
    EXPECT_TRUE(shows("Score: 31 / 33"));
    EXPECT_THAT(db().all<std::string>(R"(SELECT faceAspect FROM "end" ORDER BY endOfSet)"),
                ElementsAre("LEFT", "RIGHT", "VERTOVAL"));

    press({"#ADD_ROUND", "My courses", "My 3D course #1", "OK", "#SUBMIT", "#SCORE_TARGET", "Bear", "Bear"});
    EXPECT_TRUE(find("#FLIP")) << "the course keeps its animals";
}

TEST_F(CourseJourney, IsStoredOnlyWhenItIsFinishedWhateverHappensBefore) {
    const int before = ownRows();
    const std::vector<std::string> turns{"Templates", "R100", "#ARROW_RIGHT", "Finish"};
    // Opens the wizard afresh and presses the turns up to and including last, with a pause after
    // each.
    const auto goTo = [&](std::size_t last) {
        press({"New event", "3D"});
        for (std::size_t turn = 0; turn <= last; ++turn) press(turns[turn]), pause();
    };
    expectNothingStoredAt(turns, goTo);
    goTo(turns.size() - 1);
    tap("OK", 2);
    settle();
    // The second tap on OK must not store the course again: 103 rows are added, once.
    EXPECT_EQ(ownRows(), before + 1 + 2 + 100);
}

}  // namespace
