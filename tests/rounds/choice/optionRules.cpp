/*
 * Checks the rules behind the round options without any screen: which ends and times a stepper may
 * reach, which options switch each other, and what is offered for a kind of round. Most rules are
 * plain functions on a RoundOptions record. What is offered depends on stored round types, so that
 * test alone starts a database.
 */
#include "rounds/choice/options/optionRules.h"

#include <gmock/gmock.h>

#include "data/constants/roundConstants.h"
#include "model/rounds/XLogicRoundType.h"
#include "support/DatabaseRun.h"

using namespace rounds;

using namespace databaseConstants;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Follows nextSplit from a starting value until it returns nothing, and collects the values on the
// way. The start itself is not in the result.
std::vector<int> splits(int total, int from, int direction) {
    std::vector<int> steps;
    for (std::optional<int> now = from; (now = nextSplit(total, *now, direction));) steps.push_back(*now);
    return steps;
}

TEST(OptionRules, EndsStayWholeAndHoldTwelveArrowsAtMost) {
    // 72 divides by 8, 9 and 12. The next divisor is 18, which is above the limit of 12.
    EXPECT_THAT(splits(72, 6, +1), ElementsAre(8, 9, 12));
    EXPECT_THAT(splits(72, 6, -1), ElementsAre(4, 3, 2, 1));
    // 13 is prime, so the next whole split would be one end of 13, which is too large.
    EXPECT_THAT(splits(13, 1, +1), IsEmpty());
    // A start above the limit is accepted, and the way down leads to the divisors below it.
    EXPECT_THAT(splits(30, 15, -1), ElementsAre(10, 6, 5, 3, 2, 1));
}

TEST(OptionRules, SecondsStopAtTheirLimits) {
    EXPECT_EQ(nextSeconds(240, +1), 250);
    EXPECT_EQ(nextSeconds(20, -1), 10);
    // Steps of 10 run from 10 to 3600. Both limits can be reached, and a step beyond them gives
    // nothing.
    EXPECT_EQ(nextSeconds(3590, +1), 3600);
    EXPECT_EQ(nextSeconds(10, -1), std::nullopt);
    EXPECT_EQ(nextSeconds(3600, +1), std::nullopt);
}

TEST(OptionRules, MetricsNeedNumbersAndExcludeTheTimer) {
    // Where numbers are not offered, metrics go on without them; otherwise they bring the numbers
    // along.
    constexpr Offer all{true, true, true, true}, noNumbers{false, true, true, true};
    const RoundOptions timed{.useTimer = true}, measured{.numberedArrows = true, .useShotMetrics = true};
    struct Case {
        RoundOptions before;
        Offer offer;
        Flag flag;
        bool on;
        RoundOptions after;
    };
    // clang-format off
    const Case cases[] = {
        {timed,    all,       Flag::Metrics,   true,  measured},
        {timed,    noNumbers, Flag::Metrics,   true,  {.useShotMetrics = true}},
        {measured, all,       Flag::Metrics,   false, {.numberedArrows = true}},
        {measured, all,       Flag::Numbered,  false, {}},
        {measured, all,       Flag::Timer,     true,  {.useTimer = true, .numberedArrows = true}},
        {timed,    all,       Flag::InsideOut, true,  {.useInsideOut = true, .useTimer = true}},
    };
    // clang-format on
    for (Case c : cases) {
        // Edits the loop's own copy of the case, so the table stays as written.
        setFlag(c.before, c.offer, c.flag, c.on);
        EXPECT_EQ(c.before, c.after) << int(c.flag) << ' ' << c.on;
    }
}

TEST(OptionRules, EachKindOfRoundHasItsOffer) {
    const DatabaseRun run;
    struct Case {
        Uuid type;
        Offer offer;  // numbered, metrics, timer, arrows per end
    };
    const Uuid field =
        XLogicRoundType::fetchRoundTypesGivenCategories({roundCategoryFitaFieldRedPegs}).front()->uuid;
    // clang-format off
    const Case cases[] = {
        {roundTypeUUID_nfaaAnimal560,                   {false, false, false, false}},
        {roundTypeUUID_WA70EliminationRound,            {false, false, true,  false}},
        {roundTypeFitaIndoor18m40cm,                    {true,  true,  true,  true}},
        {field,                                         {true,  true,  false, false}},
        {roundTypeUUID_WA70TeamRecurveEliminationRound, {true,  true,  true,  false}},
    };
    // clang-format on
    for (const Case& c : cases)
        EXPECT_EQ(offerFor(*XLogicRoundType::fetchRoundType(c.type), {}, true), c.offer) << c.type.text();

    const auto indoor = XLogicRoundType::fetchRoundType(roundTypeFitaIndoor18m40cm);
    // The last argument takes away the metrics alone, while the pair in the next line also takes
    // away the numbers.
    EXPECT_EQ(offerFor(*indoor, {}, false), (Offer{true, false, true, true}));
    EXPECT_EQ(offerFor(*indoor, {false, false}, true), (Offer{false, false, true, true}));
}

// As after a round whose second distance was begun without the timer.
TEST(OptionRules, OneSwitchCountsForAllDistances) {
    // The second id serves merely as a key that differs from the first.
    const Uuid first = roundSetFitaIndoor18m40cm, second = genericRoundTypeUUID;
    RoundOptions options{.endSetOptions = {{first, {.timerEnabled = true}}, {second, {}}}};
    // One distance with the timer is enough for the switch to show as on. Switching it off must
    // then clear that distance too, or it would still show as on.
    EXPECT_TRUE(isOn(options, Flag::Timer));
    setFlag(options, {}, Flag::Timer, false);
    EXPECT_EQ(options, (RoundOptions{.endSetOptions = {{first, {}}, {second, {}}}}));
}

}  // namespace
