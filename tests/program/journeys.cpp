#include <gmock/gmock.h>

#include "Started.h"
#include "app/routes/rounds.h"
#include "support/Scoring.h"
#include "support/TemporaryFolder.h"

using testing::IsEmpty, testing::IsSupersetOf;

namespace {

// A new archer with the whole app, who has nothing but a thumb.
struct Journey : testing::Test {
    void TearDown() override { EXPECT_THAT(app->logged("error"), IsEmpty()); }

    void press(std::initializer_list<std::string> controls) {
        for (const std::string& control : controls) {
            app->tap(control);
            app->advance(1000);
        }
    }
    void shoot(int slot, double ringsOut) { thumb::place(*app, slot, {0, ringsOut * thumb::ring}); }
    void startAgain() { app.emplace(StartOptions{.folder = folder.path}); }

    TemporaryFolder folder;
    std::optional<Started> app{StartOptions{.folder = folder.path}};
};

TEST_F(Journey, APracticeSessionFromTheMenuToItsSummary) {
    press({"#SHOOT", "New event", "Target", "OK", "#SCORE_TARGET"});
    shoot(1, 0);
    shoot(2, 2.5);
    shoot(3, 5.5);
    shoot(3, 1.5);  // it was a 9
    EXPECT_THAT(app->texts(), IsSupersetOf({"X", "8", "9", "27/30::1X"}));
    press({"#PLUS"});
    shoot(1, 3.5);

    startAgain();
    EXPECT_TRUE(app->find("Shots: 4 in all"));
    press({"#SHOOT"});
    EXPECT_TRUE(app->find("34 / 40"));
    press({"#SCORE_TARGET"});
    EXPECT_THAT(app->texts(), IsSupersetOf({"2 of 2", "7/10::0X", "34/40::1X"}));

    press({"#ENDSETSUMMARY"});
    EXPECT_TRUE(app->find("Find shot groups"));
    press({"Metrics"});
    EXPECT_THAT(app->texts(), IsSupersetOf({"Score Card", "27", "34", "8.5"}));
}

TEST_F(Journey, ARoundOfTheCatalogueToItsReview) {
    press({"#SHOOT", "New event", "Target", "Round types", "Australian Indoor 1", "OK", "#SUBMIT"});
    press({"#SCORE_TARGET"});
    for (int slot : {1, 2, 3}) shoot(slot, 1.5);
    press({"#ARROW_RIGHT", "#ENDSETCONFIG", "#SWITCH_TARGET_TO_SCORECARD"});
    app->key("back");
    app->advance(1000);

    for (int end = 2; end <= 10; ++end) {
        EXPECT_TRUE(app->find(std::to_string(end) + " of 10"));
        press({"#ROW1", "#ROW2", "#ROW3"});  // a 5 lies in the middle of each
        app->suspend();
        app->resume();
        app->advance(1000);
        press({end < 10 ? "#ARROW_RIGHT" : "#SUBMIT"});
    }
    press({"#SUMMARY"});
    EXPECT_EQ(nav().currentScene(), route::SceneSummaryRound::name);
    EXPECT_TRUE(app->find("162/300"));

    press({"#HOME", "#SHOOT"});
    EXPECT_THAT(app->texts(), IsSupersetOf({"Score: 162 / 300 :: 0X", "30 of 30 shots"}));
}

}  // namespace
