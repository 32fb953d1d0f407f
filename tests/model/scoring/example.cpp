/*
 * Shoots one complete indoor round through the model, from creating the event to entering all its
 * arrows, then checks the totals and average that come out.
 */
#include <gmock/gmock.h>

#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/events/utilsEvent.h"
#include "model/scoring/shots/XLogicShot.h"
#include "support/DatabaseRun.h"

TEST(Example, AnIndoorRoundFromNothingToItsSummary) {
    const DatabaseRun run;
    const auto event = XLogicEvent::createEvent(
        {.categoryTypeEnum = XEnumCategoryType::TARGET, .archerUUID = db().currentUserUUID});
    const auto round =
        utilsEvent::buildNewRound(*event, XLogicRoundType::findRoundTypeGivenName("Vegas 300"));
    const auto set = round->endSets().front();

    for (const auto& end : set->ends()) {  // ten ends of three arrows; each is stored when entered
        for (const char* label : {"X", "10", "9"}) end->shoot(label);
        end->setIsComplete(true);
    }
    // Ten ends of 29 make 290; turning the 9 of this end into a miss leaves 281 points and 29
    // hits.
    set->endNumbered(4)->shots().back()->enter("M");  // a correction

    EXPECT_TRUE(round->isComplete());
    EXPECT_EQ(
        event->totals,
        (Totals{
            .score = 281, .maxScore = 300, .shotsTaken = 30, .maxShots = 30, .hitCount = 29, .xCount = 10}));
    // 281 / 30 is 9.3666..., so the average is cut after two decimals instead of being rounded to
    // 9.37.
    EXPECT_EQ(set->fetchStatistics().avg, 9.36);
}
