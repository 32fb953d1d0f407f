/*
 * Shows a round from a JSON record that has no end sets yet and checks that refreshScores fetches
 * the scores uploaded since, which the widget then displays.
 */
#include <gmock/gmock.h>

#include "model/scoring/XLogicRound.h"
#include "rounds/summaries/XDWidgetSummaryRound.h"
#include "support/Cloud.h"
#include "support/OnScreen.h"
#include "support/shooting.h"

namespace {

struct RoundOfAFriend : testing::Test, Connected<OnScreen> {};

TEST_F(RoundOfAFriend, IsFetchedAgainWhileItIsShot) {
    const auto round = shooting::newRound("Vegas 300");
    shooting::shoot(*round, "9 9 9");
    advance(60'000);  // it is uploaded
    const Json before{{"uuid", round->uuid.text()},
                      {"roundTypeUUID", round->roundTypeUUID.text()},
                      {"scoringStyleUUID", round->scoringStyleUUID->text()},
                      {"endSets", Json::array()}};
    const auto shown = page->appendItem(
        std::make_shared<XDWidgetSummaryRound>(db().currentUserUUID, before, ui::Size{310, 480}));
    settle();
    // The record holds no arrows, so the 27 from three nines can only come with the refresh.
    EXPECT_FALSE(find("27/30"));
    shown->refreshScores();
    settle();
    EXPECT_TRUE(find("27/30"));
}

}  // namespace
