/*
 * Plays matches end by end and checks who wins, when a match is over, and which arrows count
 * towards the stored totals. The archer's arrows and the opponent's score of each end give a
 * verdict, and the verdict decides which ends are visible and summed. A later correction can
 * therefore change the totals of ends that it does not touch. Further tests cover shoot-offs,
 * recomputing event totals when the database is opened or restored, locked events, and match data
 * that is broken or incomplete.
 */
#include "ScoringTest.h"
#include "data/signals.h"
#include "model/matches/matchRules.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/events/EventCardData.h"
#include "model/scoring/events/utilsEvent.h"
#include "model/scoring/shots/PlottedShot.h"

using enum XEnumMatchStatus;

namespace {

struct Matches : ScoringTest {
    // The default opponent is manual, so its scores and the closer arrow come from the test
    // itself. With a simulated opponent, settleMatch has to decide an equal shoot-off.
    static Ptr<XLogicRound> newMatch(const Uuid& type = roundTypeUUID_WA18EliminationRound,
                                     XEnumMatchOpponentType opponent = XEnumMatchOpponentType::MANUAL) {
        return utilsEvent::buildNewRound(
            *newEvent(), XLogicRoundType::fetchRoundType(type),
            {.scoringStyleUUID = scoreStyleZeroToTenXUUID, .matchOpponentType = opponent});
    }
    static void shootAgainst(const Ptr<XLogicRound>& match,
                             std::initializer_list<int> opponent) {  // the archer scores 27 in each end
        for (const int score : opponent) shootMatchEnd(*match, "X 9 8", {score});
    }
    // Looks only at the first set of ends; end is counted from 1.
    static std::string lineOf(const Ptr<XLogicRound>& match, int end) {
        return match->endSets().front()->fetchMatchSummaryEndString(*endOf(match, end));
    }
};

}  // namespace

TEST_F(Matches, ATieIsDecidedByTheCloserArrow) {
    auto match = newMatch();
    shootAgainst(match, {26});
    EXPECT_TRUE(endOf(match, 2)->isVisible());
    EXPECT_FALSE(endOf(match, 3)->isVisible());
    // With 26 from before, the set points run 2:0, 2:2, 3:3, 5:3 and 5:5, so five ends leave a tie
    // and a sixth is needed.
    shootAgainst(match, {28, 27, 20, 30});
    EXPECT_EQ(storedTotals(*match), "135/150 15/15 X5 H15");
    EXPECT_EQ(lineOf(match, 2), "Score: 27 / 28   End: 0 / 2 Total: 2 / 2");
    EXPECT_EQ(lineOf(match, 6), "");

    // Equal arrows decide nothing; the match stays open until one of them is marked as closer.
    shootMatchEnd(*match, "10", {10});
    EXPECT_FALSE(match->isComplete());
    endOf(match, 6)->setMatchMetrics({.opponentScore = 10, .isCloser = true});

    match = reloaded(match);
    const Verdict verdict = *match->fetchMatchSummary();
    EXPECT_EQ(std::tie(verdict.state, verdict.forUs, verdict.against, verdict.victoryEnd),
              std::tuple(WIN, 6, 5, 6));
    EXPECT_TRUE(match->isComplete());
    // The shoot-off arrow gives the sixth set point but is not added: the totals are still those
    // of five ends of 27.
    expectStored(*match, "135/150 15/15 X5 H15");
    EXPECT_EQ(rowOf(*endOf(match, 6))["matchMetrics"], R"({"isCloser":true,"opponentScore":10})");
}

TEST_F(Matches, ASimulatedOpponentsArrowIsMeasuredOnce) {
    const auto match = newMatch(roundTypeUUID_WA18CompoundEliminationRound, XEnumMatchOpponentType::ELITE);
    // This type compares sums instead of set points: 26 + 28 + 27 + 27 + 27 is 135, the same as
    // five times 27.
    shootAgainst(match, {26, 28, 27, 27, 27});
    shootMatchEnd(*match, "9", {9});
    EXPECT_EQ(match->fetchMatchSummary()->state, IN_PROGRESS);
    match->endSets().front()->settleMatch();
    // Either side may win the draw, so the test keeps the outcome and compares with it instead of
    // expecting a certain one.
    const XEnumMatchStatus drawn = match->fetchMatchSummary()->state;
    EXPECT_NE(drawn, IN_PROGRESS);
    const int changes = changesSoFar();
    // Settling again must write nothing; a second draw could turn a decided match around.
    match->endSets().front()->settleMatch();
    EXPECT_EQ(changesSoFar(), changes);
    EXPECT_EQ(endOf(reloaded(match), 6)->matchMetrics->isCloser, drawn == WIN);
    EXPECT_EQ(lineOf(match, 6), "End score: 9 / 9   Total: 135 / 135  Shoot-Off: " + getDisplayString(drawn));
}

// At 2 : 6 after four ends, the third of which was worth more.
TEST_F(Matches, ACorrectionThatEndsItSoonerKeepsTheLaterEndsUntilTheyCountAgain) {
    auto match = newMatch();
    shootAgainst(match, {20, 20, 28, 20});
    // Replaces a 9 by a 9, so the score stays the same and only the position is new. The round
    // then lists this one arrow, although twelve have been shot.
    endOf(match, 4)->shots()[1]->place({.score = 9, .scoreString = "9", .distance = 1.5, .angle = 90});
    EXPECT_EQ(match->getShotArrows().size(), 1);
    const auto totals = [&] { return storedTotals(*match->endSets().front()); };
    const auto analysed = [] { return *db().first<int>("SELECT count(*) FROM analysis"); };
    EXPECT_EQ(totals(), "108/150 12/15 X4 H12");

    // The 8 becomes a 10, so end three goes from 27:28 to 29:28. The archer then has 6:0 after
    // three ends, and the fourth no longer counts: 27 + 27 + 29 is 83.
    endOf(match, 3)->shots()[2]->enter("10");
    // The object in memory and the one read back must agree, so the effect of the correction
    // cannot live in the cache alone.
    for (const auto& shown : {match, reloaded(match)}) {
        EXPECT_EQ(shown->fetchMatchSummary()->victoryEnd, 3);
        EXPECT_EQ(lineOf(shown, 4), "The match was over before this end.");
        EXPECT_FALSE(endOf(shown, 4)->isVisible());
        EXPECT_THAT(shown->getShotArrows(), IsEmpty());
        EXPECT_EQ(shown->endSets().front()->getShotArrows().size(), 9);
        EXPECT_EQ(shown->endSets().front()->fetchStatistics().shotCount, 9);
        // With nothing left to shoot, the next end is the same end.
        EXPECT_EQ(shown->endSets().front()->nextEnd(*endOf(shown, 3)), endOf(shown, 3));
    }
    EXPECT_EQ(totals(), "83/150 9/15 X3 H9");
    EXPECT_EQ(analysed(), 9);

    match = reloaded(match);
    // Back at 4:2 after three ends, the match needs its fourth end again. Its arrows were kept, so
    // totals and analysis return to twelve without entering anything.
    endOf(match, 3)->shots()[2]->enter("8");
    EXPECT_EQ(totals(), "108/150 12/15 X4 H12");
    EXPECT_EQ(analysed(), 12);

    // The same happens from the other side: 27:20 wins end three as well, this time with the
    // archer's own 27 unchanged.
    endOf(match, 3)->setMatchMetrics({.opponentScore = 20});
    EXPECT_EQ(totals(), "81/150 9/15 X3 H9");
    EXPECT_EQ(analysed(), 9);
}

TEST_F(Matches, AnEventHasAllTheirArrowsAndIsCompleteOnceTheyAreDecided) {
    struct Case {
        Uuid type;
        const char* end;
        std::vector<int> opponent;
        const char* shots;
        bool isComplete;
    };
    // The first match stands at 4:0 and goes on; the second is won at 6:0 with six arrows unshot.
    // The third has all fifteen arrows but is level at 5:5, so it still waits for a shoot-off. The
    // team's maximum is 18 because four ends of four and two shoot-off arrows count.
    const Case cases[] = {
        {roundTypeUUID_WA18EliminationRound, "9 9 9", {20, 20}, "6/15", false},
        {roundTypeUUID_WA18EliminationRound, "9 9 9", {20, 20, 20}, "9/15", true},
        {roundTypeUUID_WA18EliminationRound, "9 9 9", {27, 27, 27, 27, 27}, "15/15", false},
        {roundTypeUUID_WA18MixedTeamRecurveEliminationRound, "9 9 9 9", {20, 20, 20}, "12/18", true},
    };
    // Newest first, so front() is the match just shot; the limit equals the number of cases.
    const auto shots = [] {
        return db().all<std::string>(
            "SELECT shotsTaken||'/'||maxShots FROM event ORDER BY rowid DESC LIMIT 4");
    };
    for (const Case& c : cases) {
        const auto match = newMatch(c.type);
        for (const int score : c.opponent) shootMatchEnd(*match, c.end, {score});
        EXPECT_EQ(shots().front(), c.shots);
        EXPECT_EQ(EventCardData::fetch(match->eventUUID)->isComplete, c.isComplete) << c.shots;
    }

    const auto expected = shots();
    // Spoils the maximum and gives the events to someone else. Opening the database must restore
    // the numbers without logging a change.
    db().run("UPDATE event SET maxShots=shotsTaken, ownerUUID=:other", {{"other", newId()}});
    const int logged = count("SELECT 1 FROM changeLog", {});
    db().uncacheAll();
    databaseOpened();
    EXPECT_EQ(shots(), expected) << "those of an earlier version and of other archers, too";
    EXPECT_EQ(count("SELECT 1 FROM changeLog", {}), logged) << "which are no changes of this archer";
}

// The restore tells by the dates of all rows whether the archer has changed the copy.
TEST_F(Matches, ACopyWhoseEventsAreSummedIsReplacedLikeAnyOther) {
    const auto match = newMatch();
    shootMatchEnd(*match, "9 9 9", {20});
    const File copy{"copy.db", Folder::Documents};
    // The restore reports through a callback, so time is advanced until it has been called.
    const auto restore = [this](const File& from) {
        bool isOpen = false;
        db().setupDB([&](bool success, const std::string&) { isOpen = success; }, {.restored = {{from}}});
        while (!isOpen) run.advance(100);
    };
    // Makes the events look unsummed, and removing the key lets the summing run again when the
    // copy is opened. The 3 stored here must become 15.
    db().run("UPDATE event SET maxShots=shotsTaken, xCount=NULL");
    db().run("DELETE FROM keyvalue WHERE \"key\" LIKE '%OldEventsSummed'");
    db().copyTo(copy);
    // Changed after copying, so this name tells the archer's own database from the copy.
    db().run("UPDATE user SET name='own'");
    for (int turn = 0; turn < 2; ++turn) {
        run.advance(5000);
        restore(copy);
        EXPECT_EQ(db().first<int>("SELECT maxShots FROM event"), 15);
    }
    // Even after two restores the replaced database is the archer's own: the second turn did not
    // put the merely summed copy in its place.
    restore(db().replaced);
    EXPECT_EQ(db().first<std::string>("SELECT name FROM user ORDER BY rowid LIMIT 1"), "own");
}

TEST_F(Matches, ALockedOneIsNotSettled) {
    // One match has an end beyond its decision at 6:0, the other an equal shoot-off against a
    // simulated opponent. Settling would have work to do in both if they were not locked.
    const auto overshot = newMatch(),
               level = newMatch(roundTypeUUID_WA18EliminationRound, XEnumMatchOpponentType::ELITE);
    shootAgainst(overshot, {20, 20, 20, 20});
    shootAgainst(level, {27, 27, 27, 27, 27});
    shootMatchEnd(*level, "9", {9});
    db().run("UPDATE event SET ownerUUID=:other", {{"other", newId()}});

    const int changes = changesSoFar();
    for (const auto& match : {overshot, level}) reloaded(match)->endSets().front()->settleMatch();
    EXPECT_EQ(reloaded(overshot)->fetchMatchSummary()->state, WIN);
    EXPECT_EQ(reloaded(level)->fetchMatchSummary()->state, IN_PROGRESS);
    EXPECT_EQ(changesSoFar(), changes);
}

TEST_F(Matches, AnEndWithBrokenMatchDataDoesNotCount) {
    const auto match = newMatch();
    shootAgainst(match, {20, 20});
    for (const char* broken :
         {"{oops", "[1]", "{}", R"({"opponentScore":"many"})", R"({"opponentScore":1e300})"}) {
        // Both ends were won, for four points; without a readable opponent's score the first gives
        // none, and two remain.
        db().run(R"(UPDATE "end" SET matchMetrics=:text WHERE endOfSet=1)", {{"text", broken}});
        EXPECT_EQ(reloaded(match)->fetchMatchSummary()->forUs, 2) << broken;
    }
}

TEST_F(Matches, ATeamCountsItsShootOff) {
    const auto match = newMatch(roundTypeUUID_WA18MixedTeamRecurveEliminationRound);
    // Four shared ends make 4:4 and 144 points. The shoot-off adds 10 + 9, giving 163, but loses
    // to 20. The verdict comes from the set, while the round itself has none.
    for (int end = 0; end < 4; ++end) shootMatchEnd(*match, "9 9 9 9", {36});
    shootMatchEnd(*match, "X 9", {20});
    expectStored(*match, "163/180 18/18 X1 H18");
    EXPECT_EQ(match->endSets().front()->fetchMatchSummary().state, LOSS);
    EXPECT_FALSE(match->fetchMatchSummary());
}

TEST_F(Matches, OneOfTheServiceWithoutItsRuleHasThatOfTheCatalogue) {
    // Built from plain JSON, as a round received from elsewhere would be, with the type's match
    // rule taken out.
    Json type = db().row("roundType", roundTypeUUID_WA18EliminationRound);
    type.erase("matchType");
    const Json end{{"matchMetrics", {{"opponentScore", 8}}}, {"shots", {{{"score", 9}}}}};
    const Json set{{"shotsPerEnd", 1}, {"ends", {end}}};
    const auto match = XLogicRound::populateFauxRound({{"roundType", type}, {"endSets", {set}}});
    // The 2:0 shows that set points are used; comparing sums would give 9:8.
    EXPECT_EQ(lineOf(match, 1), "Score: 9 / 8   End: 2 / 0 Total: 2 / 0");
}
