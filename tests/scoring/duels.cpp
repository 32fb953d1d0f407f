/*
 * Checks how a match against an opponent is scored, first the bare rules and then the dialog that
 * asks for the opponent's result. The Duels tests shoot some ends directly, open the match at the
 * point of interest and press through the dialog. They then read the stored result of an end as
 * JSON and compare the line of match points with the verdict. A won end gives two match points and
 * a level one gives one each; six decide, and at 5 : 5 a sixth end is the shoot-off.
 */
#include "ScoringScreen.h"
#include "model/matches/matchRules.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "scoring/duel/duelRules.h"
#include "scoring/panel/endRules.h"

using namespace scoring;
using enum XEnumMatchOpponentType;

namespace {

TEST(DuelRules, ASliderRestsOnWholePoints) {
    struct Case {
        double position;
        int maximum, points;
    };
    // The position is a percentage of the maximum, rounded to the nearest point with halves going
    // up: 51 of 30 is 15.3 and gives 15, 52 is 15.6 and gives 16, and 5 of 10 is 0.5 and gives 1.
    for (const Case& c : {Case{0, 30, 0}, Case{50, 30, 15}, Case{51, 30, 15}, Case{52, 30, 16},
                          Case{100, 30, 30}, Case{4, 10, 0}, Case{5, 10, 1}})
        EXPECT_EQ(pointsAt(c.position, c.maximum), c.points) << c.position;
    // Going from points to a position and back must lose nothing, or a stored score would shift
    // when it is shown again.
    for (int points = 0; points <= 60; ++points) EXPECT_EQ(pointsAt(positionOf(points, 60), 60), points);
}

TEST(DuelRules, OnlyALevelShootOffNeedsAWinner) {
    constexpr DuelEnd regular{.own = 27, .maximum = 30},
        shootOff{.own = 9, .maximum = 10, .isShootOff = true},
        notShot{.own = 0, .maximum = 10, .isShootOff = true, .isAllShot = false};
    // A winner is kept only for a level shoot-off that has been shot. The flag is dropped for 27 :
    // 27 in a regular end and for 9 : 8, its absence at 9 : 9 gives no result at all, and an
    // unshot 0 : 0 needs none.
    EXPECT_EQ(resultOf(regular, 27, true), MatchMetrics{27});
    EXPECT_EQ(resultOf(shootOff, 8, true), MatchMetrics{8});
    EXPECT_EQ(resultOf(shootOff, 9, {}), std::nullopt);
    EXPECT_EQ(resultOf(shootOff, 9, false), (MatchMetrics{9, false}));
    EXPECT_EQ(resultOf(notShot, 0, {}), MatchMetrics{0});
}

struct Duels : ScoringScreen {
    // Each listed opponent score is one finished end, so {27, 27, 27, 27, 27} makes five level
    // ends and opens the match at 5 : 5, before the shoot-off.
    Ptr<XLogicSet> openAfter(std::initializer_list<int> opponent, const std::string& type = recurve,
                             XEnumMatchOpponentType kind = MANUAL) {  // 27 an end
        const auto match = newRound(type, {.matchOpponentType = kind});
        for (const int score : opponent) shootMatchEnd(*match, "10 9 8", {score});
        return open(match);
    }
    void setOpponent(double part) {
        const ui::Rect slider = find("#opponentScore").value();
        // The track is inset by 11 at both ends, so part 0 taps at x + 11 and part 1 at x + w -
        // 11.
        tapAt({slider.x + 11 + (slider.w - 22) * part, slider.y + slider.h / 2});
    }
    static std::string resultOf(int end) {
        // Looks the end up by its number alone, which fits a database with one set. An end without
        // a result gives an empty string.
        return db()
            .first<std::string>(R"(SELECT ifnull(matchMetrics, '') FROM "end" WHERE endOfSet=:end)",
                                {{"end", end}})
            .value();
    }
    static int arrows() { return number("count(score) FROM shot"); }

    // The stored totals are those of the ends that count, and the line is that of the verdict.
    void expectAgreement() {
        const auto set = XLogicSet::fetchSetIfExists(db().first<Uuid>("SELECT uuid FROM endSet"));
        const Verdict verdict = set->fetchMatchSummary();
        // Ends after the deciding one do not count, nor does the shoot-off. With the third of four
        // ends deciding, only the first three are summed: 3 * 27 = 81 out of 108.
        const int last = std::min(5, verdict.victoryEnd.value_or(5));
        EXPECT_EQ(
            number("score FROM event"),
            number(R"(ifnull(sum(score), 0) FROM shot JOIN "end" ON "end".uuid=endUUID WHERE endOfSet<=)" +
                   std::to_string(last)));
        const std::string points = std::to_string(verdict.forUs) + " : " + std::to_string(verdict.against);
        EXPECT_THAT(texts(), Contains(testing::StartsWith("Us " + points + " Them")));
    }

    static constexpr char recurve[] = "WA Recurve Elimination @70M";
};

TEST_F(Duels, ARefusedTieLeavesTheEndAsItWas) {
    openAfter({27, 27, 27, 27, 27});
    place(1);
    press("#SCALES");
    setOpponent(1);
    press("OK");
    EXPECT_TRUE(shows("Score Tied.  Please select the winner."));
    press("Cancel");
    EXPECT_EQ(resultOf(6), "");
    EXPECT_TRUE(shows("Us 5 : 5 Them"));

    // Cancel has thrown the 10 away, so the dialog must open without it.
    press("#SUBMIT");
    EXPECT_FALSE(shows("Opponent’s Score: 10")) << "it was not confirmed";
    setOpponent(1);
    // The later choice of winner replaces the earlier one.
    press({"You Lose", "You Win", "OK"});
    EXPECT_EQ(resultOf(6), R"({"isCloser":true,"opponentScore":10})");
    EXPECT_TRUE(shows("Us 6 : 5 Them\nWin"));
    expectAgreement();
}

TEST_F(Duels, TheOpponentsScoreIsTyped) {
    struct Case {
        const char* typed;
        int points;
    };
    openAfter({26});
    int end = 2;
    // Backspace takes back one digit, so 20 becomes 2 and then 21. Typing 305 ends at 30, the
    // maximum of an end, and 0 is stored as a real result.
    for (const auto& [typed, points] : {Case{"28\n", 28}, {"20\b1\n", 21}, {"305\n", 30}, {"0\n", 0}}) {
        placeAll(3);
        press("#ARROW_RIGHT");
        typeByHand(typed);
        EXPECT_EQ(resultOf(end++), R"({"opponentScore":)" + std::to_string(points) + '}') << typed;
        settle();
    }
}

TEST_F(Duels, TheQuestionShowsOnlyWhileTheShootOffIsLevel) {
    openAfter({27, 27, 27, 27, 27});
    press("#SCALES");
    EXPECT_FALSE(shows(tr("shootOff_whoWinsTieBreaker"))) << "it is not shot yet";
    press("Cancel");
    place(1);
    press("#SCALES");
    // Our arrow scored 10, so the question comes at 10, goes at 9 and comes back at 10.
    for (const int points : {10, 9, 10}) {
        setOpponent(points / 10.);
        EXPECT_EQ(shows(tr("shootOff_whoWinsTieBreaker")), points == 10);
    }
}

TEST_F(Duels, ASimulatedOpponentShootsOnce) {
    openAfter({27, 27, 27, 27}, recurve, BEGINNER);
    press("#SCALES");
    // Opening the dialog has already drawn and stored the opponent's score, even though it is left
    // without OK. Later visits must find the same score.
    back();
    const std::string drawn = resultOf(5);
    EXPECT_NE(drawn, "");
    for (int again = 0; again < 3; ++again) press({"#SCALES", "OK"});
    EXPECT_EQ(resultOf(5), drawn);
    EXPECT_EQ(completeEnds(), 4) << "its arrows are not shot";
}

TEST_F(Duels, ASimulatedCloserArrowIsOpenUntilItIsConfirmed) {
    // The opponent's 10 is stored without a winner, so every look at the level shoot-off draws
    // afresh who is closer. Cancel must leave the stored result without that draw, and OK must
    // keep the one on show.
    openAfter({27, 27, 27, 27, 27}, recurve, BEGINNER)->endNumbered(6)->setMatchMetrics({10});
    place(1);
    std::set<bool> shown;
    for (int look = 0; look < 8; ++look) {
        press("#SCALES");
        shown.insert(shows(tr("shootOff_usCloser")));
        press("Cancel");
        EXPECT_EQ(resultOf(6), R"({"opponentScore":10})");
    }
    EXPECT_EQ(shown.size(), 2);
    press("#SCALES");
    const bool isOurs = shows(tr("shootOff_usCloser"));
    press("OK");
    EXPECT_TRUE(shows(isOurs ? "Us 6 : 5 Them\nWin" : "Us 5 : 6 Them\nLoss"));
}

TEST_F(Duels, SomeoneElsesMatchIsNotDrawnFor) {
    const auto match = newRound(recurve, {.matchOpponentType = ELITE});
    shootMatchEnd(*match, "9 9 9", {20});
    shoot(*match, "9");
    giveAway(match);
    open(XLogicRound::fetchRoundIfExists(match->uuid));
    press("#SCALES");
    EXPECT_FALSE(shows("OK"));
    EXPECT_EQ(resultOf(2), "");
}

TEST_F(Duels, AnEndIsNotLeftWithoutItsResult) {
    openAfter({28});
    placeAll(3);
    // The presses lead back to the first end, forward again to the second, and then try to leave
    // it.
    press({"#ARROW_LEFT", "#ARROW_RIGHT", "#ARROW_RIGHT"});
    EXPECT_TRUE(shows(tr("xdTeamMatch_endResults")))
        << "going back has completed the end, but it still has no result";
    press("OK");
    EXPECT_TRUE(shows("End: 3"));
    expectAgreement();
}

TEST_F(Duels, TheSmallCheckMarkFinishesNoEndWithoutArrowsOrResult) {
    openAfter({});
    press("#checkmarkEmpty");
    EXPECT_EQ(where().toast, tr("sceneEditEndNotMarkedYet"));
    EXPECT_EQ(number("sum(isComplete) FROM \"end\""), 0);
    placeAll(3);
    press("#checkmarkEmpty");
    EXPECT_TRUE(shows("#opponentScore"));
}

TEST_F(Duels, AnEndThatWasPassedOverIsFinishedBeforeTheShootOff) {
    const auto match = newRound(recurve, {.matchOpponentType = MANUAL});
    // Our 27 loses, wins and loses, which makes 2 : 4. No side has six points, so the fourth end
    // still matters.
    for (const int opponent : {28, 20, 28}) shootMatchEnd(*match, "10 9 8", {opponent});
    shoot(*openEnd(*match), "10 9 8");  // completed by the check mark, so it has no result
    open(match);
    EXPECT_TRUE(shows("End: 5"));
    placeAll(3);
    press({"#ARROW_RIGHT", "OK"});
    EXPECT_TRUE(shows("End: 4"));
    EXPECT_TRUE(shows(tr("completeEndFirst")));
    press({"#ARROW_RIGHT", "OK"});
    EXPECT_TRUE(shows("End: 5"));
    expectAgreement();
}

TEST_F(Duels, AnOpenQuestionOutlivesASuspend) {
    openAfter({28});
    placeAll(3);
    press("#ARROW_RIGHT");
    setOpponent(.5);
    pause();
    press("OK");
    // Half of the slider is 15 of 30; the value set before the pause must be the one that OK
    // stores.
    EXPECT_EQ(resultOf(2), R"({"opponentScore":15})");
    EXPECT_TRUE(shows("End: 3"));
}

TEST_F(Duels, ADoubleTapDoesNotAskForTheNextEndToo) {
    openAfter({28}, recurve, ELITE);
    placeAll(3);
    press({"#SCALES", "OK"});
    // The second end already has its result, so the first tap moves on. The second tap lands on
    // the third end and must neither ask nor draw there.
    press("#ARROW_RIGHT", 2);
    EXPECT_TRUE(shows("End: 3"));
    EXPECT_FALSE(shows("OK"));
    EXPECT_EQ(resultOf(3), "");
}

// After four ends the match stands 2 : 6. Then the opponent's third score is corrected, and that end is lost,
// too.
TEST_F(Duels, ACorrectedResultEndsTheMatchWhereItWasDecided) {
    openAfter({28, 28, 20, 28});
    press("#ARROW_LEFT");
    press("#SCALES");
    setOpponent(1);
    press("Cancel");
    EXPECT_EQ(arrows(), 12);
    expectAgreement();
    press("#SCALES");
    setOpponent(1);
    // With 30 for the opponent the third end is lost and the match is over at 0 : 6. The fourth
    // end keeps its arrows but no longer counts.
    press("OK");
    EXPECT_EQ(arrows(), 12) << "the later end stays";
    EXPECT_TRUE(shows("Us 0 : 6 Them\n27 : 30  Loss"));
    expectAgreement();

    press("#checkmarkFilled");
    press("#SCALES");
    // At 27 : 15 the third end is won again, which makes 2 : 4, and the fourth end brings back 2 :
    // 6.
    setOpponent(.5);
    press("OK");
    EXPECT_TRUE(shows("Us 2 : 6 Them\n27 : 15  Loss")) << "and counts again";
    press("#ARROW_RIGHT");
    EXPECT_TRUE(shows("End: 4"));
    expectAgreement();
}

}  // namespace
