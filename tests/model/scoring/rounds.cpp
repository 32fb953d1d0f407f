/*
 * Builds rounds from round types, practice sessions, favourites, a saved course and a service
 * record, and checks what comes out in memory and in the database. Most tests follow one path:
 * options go in through newRound or utilsEvent, arrows are shot into the ends, and the totals or
 * the stored rows are compared with worked-out values. Settings such as the last entry type and
 * scoring style outlive a single round, so the order in which a test builds its rounds matters.
 * Where plain SQL changes rows, cached objects are dropped or reloaded before the test looks
 * again.
 */
#include "ScoringTest.h"
#include "base/storage/Store.h"
#include "base/tr.h"
#include "data/settings/keys.h"
#include "data/settings/sharedSettings.h"
#include "model/matches/matchRules.h"
#include "model/people/XLogicUser.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/RoundOptions.h"
#include "model/scoring/events/utilsEvent.h"
#include "model/scoring/shots/PlottedShot.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicScoringStyle.h"

namespace {

struct Rounds : ScoringTest {
    // Gives the key under which the options of one set are passed; the type must be known and have
    // at least one set.
    static Uuid firstSetOf(std::string_view type) {
        return XLogicRoundType::findRoundTypeGivenName(type)->roundSets.front()->uuid;
    }
};

// The parameter is a share from 0 to 3 that picks every fourth type from that index on: share 1
// takes types 1, 5, 9 and so on. Together the shares cover each of the 252 types once, 63 apiece.
struct AllRoundTypes : ScoringTest, testing::WithParamInterface<int> {
    static constexpr int shares = 4;
};

}  // namespace

TEST_P(AllRoundTypes, CanBeShotToTheirMaximum) {
    const auto types = db().all<Uuid>("SELECT uuid FROM roundType ORDER BY rowid");
    ASSERT_EQ(types.size(), 252);
    // The whole share is written in one transaction, since SQLite would spend far more time on a
    // commit for each arrow. It is committed before the log is checked.
    Transaction quickly;
    for (std::size_t i = GetParam(); i < types.size(); i += shares) {
        const auto type = XLogicRoundType::fetchRoundType(types[i]);
        // A practice session has no fixed layout to fill, and buildNewRound throws for its type.
        if (type->isPracticeSession()) continue;
        SCOPED_TRACE(type->name);
        const auto round = utilsEvent::buildNewRound(*newEvent(), type);
        const int best = round->scoringStyle->fetchMaxPerArrow(), announced = round->totals.maxScore;
        int arrows = 0;
        // Each end is filled until it is complete or holds its number of arrows. An end that asks
        // for 0 arrows still gets one through std::max, and the counter records what was really
        // shot for the query below.
        for (const auto& set : round->endSets())
            for (const auto& end : set->ends())
                for (; !end->isComplete && end->shotsTakenCount() < std::max(1, end->getShotsPerEnd());
                     ++arrows)
                    shoot(*end, std::to_string(best));

        // With a match summary, the maximum of the type lies one best arrow above the score stored
        // for the event: at 10 an arrow, 300 in the event would go with 310 for the type.
        const int shootOff = round->fetchMatchSummary() ? best : 0;
        EXPECT_EQ(rowOf(*round->event())["score"], type->getMaxRoundScore(*round->scoringStyle) - shootOff);
        EXPECT_EQ(round->totals.score, announced);
        // Expects one analysis row for each arrow among the newest rows. With 30 arrows and a
        // highest rowid of 130, rows 101 to 130 must all name this round.
        EXPECT_EQ(count("SELECT 1 FROM analysis WHERE rowid>(SELECT max(rowid) FROM analysis)-:arrows AND "
                        "roundUUID=:round",
                        {{"arrows", arrows}, {"round", round->uuid}}),
                  arrows);
    }
    EXPECT_EQ(strayAnalysisRows(), 0);
    quickly.commit();
    run.advance(0);
    EXPECT_THAT(systemLog(), IsEmpty());
}
INSTANTIATE_TEST_SUITE_P(InShares, AllRoundTypes, testing::Range(0, AllRoundTypes::shares));

// The options make two trips, to JSON and back before the round is built and then through the
// database. Five arrows in six ends are again 30, so the maximum stays at 300.
TEST_F(Rounds, TakeTheirOptionsAndGiveThemBack) {
    const RoundOptions options{
        .scoringStyleUUID = scoreStyleZeroToInner10UUID,
        .useInsideOut = true,
        .useTimer = true,
        .numberedArrows = true,
        .endSetOptions = {
            {firstSetOf("Vegas 300"),
             {.faceUUID = faceFita40_UUID, .secondsPerEnd = 90, .shotsPerEnd = 5, .endsInSet = 6}}}};
    const auto round = reloaded(newRound("Vegas 300", RoundOptions::fromJson(options.toJson())));
    EXPECT_EQ(round->extractOptionList(), options);
    EXPECT_EQ(round->fetchEndCount(), 6);
    expectStored(*round, "0/300 0/30 H0");
    EXPECT_EQ(settings().get("lastSelectedRoundUUID"), text(round->uuid));
    EXPECT_EQ(keys::lastFitaTargetScoringStyleUUID.get(), scoreStyleZeroToInner10UUID);
}

// Numbers can be asked for the whole round or for one set, and either way need a quiver in the
// current setup. Without one the round is still built, and each refusal gives its own toast.
TEST_F(Rounds, WithoutAQuiverTheirArrowsGoWithoutNumbers) {
    const RoundOptions forAll{.numberedArrows = true},
        forOneSet{.endSetOptions = {{firstSetOf("Vegas 300"), {.numberedArrows = true}}}};
    EXPECT_TRUE(newRound("Vegas 300", forOneSet)->isNumberedArrows());
    EXPECT_THAT(said(), IsEmpty());

    fetchCurrentUser()->currentEquipConfigUUID.reset();
    EXPECT_FALSE(newRound("Vegas 300", forAll)->isNumberedArrows());
    EXPECT_FALSE(newRound("Vegas 300", forOneSet)->isNumberedArrows());
    EXPECT_FALSE(newPractice(forAll)->isNumberedArrows());
    EXPECT_EQ(said(), Lines(3, "toast: " + tr("xdScoreCard_needsQuiver")));

    // The three toasts from above must not turn up again here, so said() hands out only what has
    // come since its last call.
    newRound("Vegas 300", {.endSetOptions = {{firstSetOf("Vegas 300"), {.numberedArrows = false}}}});
    EXPECT_THAT(said(), IsEmpty()) << "none were asked for";
}

// Over 30 arrows, 270 means a style with at most 9 an arrow and 300 one with 10. A style given
// with York leaves the next Vegas 300 alone, but one given with Vegas 300 itself carries over to
// the next round of that type.
TEST_F(Rounds, DoNotInheritTheStyleThatCameWithAnotherType) {
    const auto imperial = XLogicRoundType::findRoundTypeGivenName("Imperial: York")->defaultScoringStyle();
    newRound("Imperial: York", {.scoringStyleUUID = imperial->uuid});
    EXPECT_EQ(newRound("Vegas 300")->totals.maxScore, 300);

    newRound("Vegas 300", {.scoringStyleUUID = imperial->uuid});  // the archer's own choice
    EXPECT_EQ(newRound("Vegas 300")->totals.maxScore, 270);
}

TEST_F(Rounds, KeepTheLayoutOfTheirTypeWhereOptionsMakeNoSense) {
    // Five arrows are accepted with six ends, as that makes 30 again, but on the ten ends of the
    // type they would make 50. The others have an absurd number of ends, a negative number of
    // arrows, an unknown face and a face of another group. The style passed along must not take
    // hold either: X still counts 10 of 300.
    for (const SetOptions& chosen : {SetOptions{.shotsPerEnd = 5},
                                     {.shotsPerEnd = 5, .endsInSet = 1'000'000},
                                     {.shotsPerEnd = -1, .endsInSet = 6},
                                     {.faceUUID = id(newId())},
                                     {.faceUUID = face3DIBO_LARGE_UUID}}) {
        const auto round = newRound("Vegas 300", {.scoringStyleUUID = scoringStyleNFAS_UUID,
                                                  .endSetOptions = {{firstSetOf("Vegas 300"), chosen}}});
        shoot(*round, "X");
        expectStored(*round, "10/300 1/30 X1 H1");
        EXPECT_EQ(endOf(round, 1)->getFace()->faceGroup, round->faceGroup);
    }
}

// Favourites are loosely typed: flags come as 1 or true, while a style that is a number and a key
// that is no identifier are passed over without spoiling the rest. Options are keyed by set, so
// only York's first set gets the timer and the metrics.
TEST_F(Rounds, AreBuiltFromTheOptionsOfAFavourite) {
    const Json favourite{{"useInsideOut", 1},
                         {"matchOpponentType", "ROBOT"},
                         {"scoringStyleUUID", 7},
                         {"setOptions",
                          {{text(firstSetOf("Imperial: York")), {{"timerEnabled", 1}, {"shotMetrics", true}}},
                           {"no identifier", 5}}}};
    // Sets take over the last entry type unless they record shot metrics, so the first comes out
    // as TARGET and the other two as CARD.
    sharedSettings::lastEntryType.set(XEnumEntryType::CARD);
    const auto type = XLogicRoundType::findRoundTypeGivenName("Imperial: York");
    const int uses = type->useCount;
    const auto round =
        utilsEvent::populateRoundTypeSets(*newEvent(), type, RoundOptions::fromJson(favourite));
    EXPECT_TRUE(round->useInsideOut);
    EXPECT_THAT(
        db().all<std::string>("SELECT name||' '||timerEnabled||shotMetrics||' '||entryType FROM endSet"),
        ElementsAre("End-Set #1 11 TARGET", "End-Set #2 00 CARD", "End-Set #3 00 CARD"));
    EXPECT_EQ(rowOf(*type)["useCount"], uses + 1);
    EXPECT_TRUE(settings().get("lastSelectedRoundUUID").is_null());
}

// Here setOptions is one flat object instead of a map by set, and its values come back as options
// of the whole round, timerEnabled as useTimer.
TEST_F(Rounds, APracticeSessionIsBuiltFromTheOptionsOfAFavourite) {
    const Json favourite{{"scoringStyleUUID", text(scoreStyle123456_UUID)},
                         {"setOptions",
                          {{"faceUUID", text(faceNfaaIndoor5Spot_UUID)},
                           {"distanceUUID", text(distance18M_UUID)},
                           {"secondsPerEnd", 90},
                           {"timerEnabled", 1},
                           {"numberedArrows", true}}}};
    const auto round =
        utilsEvent::populateRoundTypeSets(*newEvent(), XLogicRoundType::fetchRoundType(genericRoundTypeUUID),
                                          RoundOptions::fromJson(favourite));
    EXPECT_EQ(reloaded(round)->extractOptionList(), (RoundOptions{.scoringStyleUUID = scoreStyle123456_UUID,
                                                                  .useTimer = true,
                                                                  .numberedArrows = true,
                                                                  .faceUUID = faceNfaaIndoor5Spot_UUID,
                                                                  .distanceUUID = distance18M_UUID,
                                                                  .secondsPerEnd = 90}));
}

TEST_F(Rounds, ThatAreMeasuredAreShotOnTheFace) {
    // CARD is set first so that TARGET can only come from the metrics.
    sharedSettings::lastEntryType.set(XEnumEntryType::CARD);
    for (const auto& round :
         {newPractice({.useShotMetrics = true}), newRound("Vegas 300", {.useShotMetrics = true})})
        EXPECT_EQ(round->endSets().front()->entryTypeEnum, XEnumEntryType::TARGET);
}

TEST_F(Rounds, APracticeSessionTakesTheGroupOfItsFace) {
    const auto round = newPractice({.faceUUID = faceNfaaIndoor5Spot_UUID});
    EXPECT_EQ(round->faceGroupUUID, faceGroupNfaaIndoorUUID);
    EXPECT_EQ(round->scoringStyle->fetchMaxPerArrow(), 5);
    EXPECT_EQ(round->fetchEndCount(), 1);
    EXPECT_EQ(keys::lastPracticeSessionFaceUUID.get(), faceNfaaIndoor5Spot_UUID);
    // The type of a practice session is refused by this builder, whereas populateRoundTypeSets
    // accepts it.
    EXPECT_THAT([&] { utilsEvent::buildNewRound(*round->event(), round->roundType); }, Throws<Error>());
}

TEST_F(Rounds, AreNeverHalfBuilt) {
    const auto event = newEvent();
    // The trigger waits until York's third set exists, so the failure comes when rows of the round
    // have already been written and must be undone. Only the event, stored beforehand, may remain.
    refuse(R"(INSERT ON "end" WHEN (SELECT count(*) FROM endSet)=3)");
    EXPECT_THAT([&] { newRound("Imperial: York", {}, event); }, Throws<Error>());
    EXPECT_THAT(countsOfTrees(), ElementsAre(1, 0, 0, 0, 0, 0, 0));
    EXPECT_EQ(storedTotals(*event), "0/0 0/0 H0");
    EXPECT_THAT(event->rounds(), IsEmpty());
}

TEST_F(Rounds, NumberTheStationsOfA3DCourseButStoreThatOnlyForItsOwner) {
    saveCourse(3);
    db().run("UPDATE roundEnd SET ownerUUID=:friend WHERE rowid=(SELECT max(rowid) FROM roundEnd)",
             {{"friend", newId()}});
    db().uncacheAll();
    const auto round = newRound("Woods");
    // Newest row first: the station handed to the friend keeps NULL, read as 0, while the archer's
    // own two have been given 2 and 1.
    EXPECT_THAT(db().all<int>("SELECT ifnull(stationNumber, 0) FROM roundEnd ORDER BY rowid DESC LIMIT 3"),
                ElementsAre(0, 2, 1));
    shoot(*endOf(round, 3), "11");
    expectStored(*round, "11/33 1/3 H1");
    EXPECT_EQ(round->endSets().front()->sortEnds(SortOrder::Decreasing).front()->endOfSet, 1);
}

TEST_F(Rounds, TheRecentOnesAreTheNewestOfEachType) {
    std::vector<Ptr<XLogicRound>> shot;
    // With a limit of 2, the second Vegas 300 comes first and FITA 18 Meter next, and the older
    // York drops out. The field round is the newest of all but belongs to another category.
    for (const char* type : {"Vegas 300", "Imperial: York", "FITA 18 Meter", "Vegas 300"}) {
        shot.push_back(newRound(type));
        run.advance(5000);
    }
    newRound("NFAA/IFAA Field 280: Cub", {}, newEvent(XEnumCategoryType::FIELD));
    std::vector<Uuid> recent;
    for (const auto& round :
         XLogicRound::fetchMostRecentInstancesOfRoundTypes(archer, 2, XEnumCategoryType::TARGET))
        recent.push_back(round->uuid);
    EXPECT_THAT(recent, ElementsAre(shot[3]->uuid, shot[2]->uuid));
}

TEST_F(Rounds, OneOfTheServiceCanBeLookedAtButIsNeverWritten) {
    // X and 7 make 17 points. Two ends of three arrows allow 6 arrows and 60 points although the
    // second end is empty, and only the first shot has a position, so getShotArrows gives just
    // one.
    const Json shots{{{"score", 10}, {"scoreString", "X"}, {"distance", 0.1}, {"angle", 5}}, {{"score", 7}}};
    const Json set{{"shotsPerEnd", 3},
                   {"faceUUID", text(faceFita40_UUID)},
                   {"ends", {{{"shots", shots}}, Json::object()}}};
    Json record{{"uuid", newId()},
                {"roundTypeUUID", text(roundTypeFitaIndoor18m40cm)},
                {"scoringStyleUUID", text(scoreStyleZeroToTenXUUID)},
                {"endSets", {set}}};
    // Counted before the round is built, so that building it, beginScoring and both saves are
    // covered by the comparison further down.
    const int changes = changesSoFar();
    const auto end = endOf(XLogicRound::populateFauxRound(record), 1);
    const auto round = end->set()->round();
    EXPECT_EQ(round->fetchScore(), (Totals{17, 60, 2, 6, 2, 1}));
    EXPECT_EQ(round->getShotArrows().size(), 1);
    EXPECT_EQ(endOf(round, 2)->endOfSet, 2);
    EXPECT_EQ(end->quiver(), nullptr);
    end->beginScoring();
    end->shots()[0]->save();
    round->save();
    EXPECT_THAT([&] { end->shots()[0]->enter("9"); }, Throws<Mishap>());
    EXPECT_EQ(changesSoFar(), changes);

    // An unknown entry type makes the whole record unusable and gives null, whereas a stored row
    // with the same value can still be read, as the next test shows.
    record["endSets"][0]["entryType"] = "VOICE";
    EXPECT_EQ(XLogicRound::populateFauxRound(record), nullptr);
    EXPECT_THAT(systemLog(), ElementsAre(HasSubstr("refused")));
}

TEST_F(Rounds, StayReadableWhenTheirRowsNameWhatIsNotKnownHere) {
    const std::string unknown = "'" + newId() + "'";
    // Each string is the tail of an UPDATE without a WHERE, so it also hits the rounds of earlier
    // passes; only the newest is examined. The arrow shot after the damage brings the total to 10
    // + 9 + 8 = 27.
    for (const std::string& damage :
         {"round SET roundTypeUUID=" + unknown, "round SET faceGroupUUID=" + unknown,
          "endSet SET roundSetUUID=NULL, distanceUUID=" + unknown, "endSet SET faceUUID=" + unknown,
          "shot SET shaftUUID=" + unknown + ", archerUUID=" + unknown, "event SET locationUUID=" + unknown,
          R"("end" SET roundEndUUID=)" + unknown, std::string("round SET matchOpponentType='ROBOT'"),
          std::string("endSet SET entryType='VOICE'"), std::string("shot SET roundArrowUUID='NULL'"),
          std::string(R"("end" SET timerState='SNOOZING', faceAspect='UPSIDE_DOWN')")}) {
        SCOPED_TRACE(damage);
        auto round = newRound("Vegas 300");
        shoot(*round, "X 9");
        db().run("UPDATE " + damage);
        round = reloaded(round);
        shoot(*round, "8");
        EXPECT_EQ(storedTotals(*round->event()), "27/300 3/30 X1 H3");
        for (const auto& words : {round->getDisplayString(), round->endSets()[0]->getDisplayString(),
                                  endOf(round, 1)->getDescription()})
            EXPECT_NE(words, "");
        EXPECT_THAT(said(), IsEmpty());
    }
}

TEST_F(Rounds, OneInAnUnknownStyleKeepsItsTotalsAndCanOnlyBeDeleted) {
    auto strange = newRound("Vegas 300");
    shoot(*strange, "X 9");
    // The update runs before the second round exists, so only the first one loses its style.
    db().run("UPDATE round SET scoringStyleUUID=:style", {{"style", newId()}});
    strange = reloaded(strange);
    const auto event = strange->event();
    EXPECT_THAT([&] { shoot(*strange, "9"); }, ThrowsMessage<Mishap>(HasSubstr("does not know")));
    shoot(*newRound("Vegas 300", {}, event), "7");
    // The strange round still adds the 19 points it had stored: 19 + 7 = 26 of 600. Once it is
    // deleted, 7 of 300 are left.
    EXPECT_EQ(storedTotals(*event), "26/600 3/60 X1 H3");
    event->deleteRound(appScope(), *strange, noteOutcome());
    EXPECT_EQ(storedTotals(*event), "7/300 1/30 X0 H1");
}
