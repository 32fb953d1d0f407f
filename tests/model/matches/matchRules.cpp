/*
 * Plays matches written as strings of letters through judge() and compares each verdict with the
 * expected one. endsOf() turns the letters into ends, matchRule() picks the rule for the match
 * type, and judge() brings the two together. A second test draws many simulated scores and checks
 * how often they fall on a given value.
 */
#include "model/matches/matchRules.h"

#include <gmock/gmock.h>

#include <cmath>

#include "model/matches/utilsSimulatedOpponent.h"
#include "support/PlainRun.h"

using model::EndResult;
using model::judge;
using enum XEnumMatchStatus;
using enum XEnumMatchType;

namespace {

// One letter for each end: Won, Lost, Tied, tied and Closer, tied and Farther, no Opponent's score, arrow
// Missing.
std::vector<EndResult> endsOf(std::string_view letters) {
    std::vector<EndResult> ends;
    for (const char letter : letters) {
        // size() is read before the new end is added, so numbers start at 1. Both sides start at
        // 28: W makes it 29 to 28, and L 27 to 28.
        EndResult& end =
            ends.emplace_back(EndResult{.number = int(ends.size()) + 1, .own = 28, .opponent = 28});
        end.own += (letter == 'W') - (letter == 'L');
        // The other letters leave isCloser unset, which differs from false: in a compound
        // shoot-off an unset tie leaves the match open, while false loses a tied recurve one.
        if (letter == 'C' || letter == 'F') end.isCloser = letter == 'C';
        if (letter == 'O') end.opponent.reset();
        end.isAllShot = letter != 'M';
    }
    return ends;
}

}  // namespace

TEST(MatchRules, FindTheWinnerAndTheDecidingEnd) {
    struct Case {
        XEnumMatchType type;
        std::string_view ends;
        XEnumMatchStatus state;
        int forUs, against;
        std::optional<int> victoryEnd{};
    };
    // clang-format off
    const Case cases[] = {
        {WA_RECURVE_ELIMINATION,       "",       IN_PROGRESS, 0,   0},
        {WA_RECURVE_ELIMINATION,       "WWWLM",  WIN,         6,   0,   3},
        {WA_RECURVE_ELIMINATION,       "LTLT",   LOSS,        2,   6,   4},
        {WA_RECURVE_ELIMINATION,       "WOW",    IN_PROGRESS, 4,   0},
        {WA_RECURVE_ELIMINATION,       "WLWLTW", WIN,         6,   5,   6},
        {WA_RECURVE_ELIMINATION,       "TTTTTL", LOSS,        5,   6,   6},
        {WA_RECURVE_ELIMINATION,       "TTTTTC", WIN,         6,   5,   6},
        {WA_RECURVE_ELIMINATION,       "TTTTTF", LOSS,        5,   6,   6},
        {WA_RECURVE_ELIMINATION,       "CCCCCT", IN_PROGRESS, 5,   5},
        {WA_TEAM_RECURVE_ELIMINATION,  "WWT",    WIN,         5,   1,   3},
        {WA_TEAM_RECURVE_ELIMINATION,  "WLWLL",  LOSS,        4,   5,   5},
        {WA_COMPOUND_ELIMINATION,      "WWWW",   IN_PROGRESS, 116, 112},
        {WA_COMPOUND_ELIMINATION,      "WTTTWL", WIN,         142, 140, 5},
        {WA_COMPOUND_ELIMINATION,      "WLTTTL", LOSS,        140, 140, 6},
        {WA_COMPOUND_ELIMINATION,      "TTTTTC", WIN,         140, 140, 6},
        {WA_COMPOUND_ELIMINATION,      "TTTTTT", IN_PROGRESS, 140, 140, 6},
        {WA_COMPOUND_ELIMINATION,      "WMTTTW", IN_PROGRESS, 113, 112},
        {WA_TEAM_COMPOUND_ELIMINATION, "TTTL",   LOSS,        111, 112, 4},
        {WA_TEAM_COMPOUND_ELIMINATION, "TTTTW",  WIN,         112, 112, 5},
    };
    // clang-format on
    for (const Case& c : cases) {
        // Recurve counts set points, two for a win and one each for a tie: LTLT gives 1+1=2
        // against 2+1+2+1=6. Compound adds up scores: WTTTWL is 29+28+28+28+29=142 after five
        // ends, and the sixth is left out. With WLTTTL the five ends are level at 140, so the
        // sixth decides but is not added.
        const Verdict verdict = judge(*matchRule(c.type), endsOf(c.ends));
        EXPECT_EQ(std::tie(verdict.state, verdict.forUs, verdict.against, verdict.victoryEnd),
                  std::tie(c.state, c.forUs, c.against, c.victoryEnd))
            << stored(c.type) << ' ' << c.ends;
    }
}

TEST(SimulatedOpponent, ShootsAsWellAsItsLevel) {
    using namespace utilsSimulatedOpponent;
    using enum XEnumMatchOpponentType;
    const PlainRun run;
    const auto share = [](auto happens) {
        int count = 0;
        // A bool adds 1 or 0. Over 10,000 independent draws the standard deviation of the share is
        // at most .005, so a tolerance of .02 leaves room for four of them.
        for (int i = 0; i < 10'000; ++i) count += happens();
        return count / 10'000.;
    };
    EXPECT_NEAR(share([] { return fetchSimulatedScore(ELITE, WA_COMPOUND_ELIMINATION, 30) == 30; }), .69,
                .02);
    EXPECT_NEAR(share([] { return fetchSimulatedScore(ELITE, WA_RECURVE_ELIMINATION, 30) == 30; }), .16, .02);
    EXPECT_NEAR(share([] { return fetchSimulatedScore(BEGINNER, WA_RECURVE_ELIMINATION, 10) == 0; }), .37,
                .02);
    EXPECT_NEAR(share([] { return *isCloserValue(ADVANCED); }), .5, .02);
    EXPECT_EQ(fetchSimulatedScore(MANUAL, WA_RECURVE_ELIMINATION, 30), 0);
    EXPECT_EQ(isCloserValue(MANUAL), std::nullopt);
}
