/*
 * Shows the details of a round type and checks that adjusting them changes the options of the
 * page, while the round type, which others share, stays as it was. One variant offers a stepper
 * for the arrows and the other does not.
 */
#include <gmock/gmock.h>

#include "base/tr.h"
#include "data/constants/roundConstants.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/targets/XLogicFace.h"
#include "rounds/choice/details/XDisplayRoundTypeConfig3D.h"
#include "rounds/choice/details/XDisplayRoundTypeConfigField.h"
#include "support/OnScreen.h"
#include "support/samples/journalEntries.h"

using namespace databaseConstants;
using entries::step;

namespace {

class RoundTypeDetailsOnPaper : public testing::Test, public OnScreen {};

TEST_F(RoundTypeDetailsOnPaper, ChangeTheOptionsAndNotTheSharedRoundType) {
    const auto type = XLogicRoundType::fetchRoundType(roundTypeUUID_nfaaIndoor420Round);
    const XLogicRoundSet& set = *type->roundSets.at(0);
    // Copied now, because set refers to the shared round type and would show a change made by
    // mistake.
    const int arrows = set.shotsPerEnd.value(), seconds = set.secondsPerEnd.value();
    const auto details = show<XDisplayRoundTypeConfigField>({.maxWidth = 300, .roundType = type});
    // A reference into the options of the page, so it follows the steps below.
    const SetOptions& chosen = details->roundOptions().endSetOptions.at(set.uuid);

    EXPECT_FALSE(find("#SECONDS"));
    details->timerEnableTouched(true);
    settle();
    step(*this, 1, "#SECONDS");
    step(*this, -1, "#ARROWS");
    press('#' + tr("useInsideOutScoring"));

    EXPECT_EQ(chosen.secondsPerEnd, seconds + 10);
    EXPECT_LT(chosen.shotsPerEnd, arrows);
    // Fewer arrows per end must be made up by more ends, so that the total stays the same.
    EXPECT_EQ(*chosen.shotsPerEnd * *chosen.endsInSet, set.fetchTotalArrows());
    EXPECT_TRUE(details->roundOptions().useInsideOut);
    EXPECT_EQ(set.shotsPerEnd, arrows);
    EXPECT_EQ(set.secondsPerEnd, seconds);
}

TEST_F(RoundTypeDetailsOnPaper, OfACourseLeaveItsEndsAsTheyAre) {
    const auto type = XLogicRoundType::fetchRoundType(roundTypeUUID_nfaaIndoor420Round);
    show<XDisplayRoundTypeConfig3D>({.maxWidth = 300, .roundType = type});
    EXPECT_FALSE(find("#ARROWS"));
}

}  // namespace
