/*
 * Checks that the options of a new round are the same whichever way it is begun, and that they
 * stay within what its round type allows. The fixture turns an earlier round into a new one in
 * four ways: from remembered options, from a favorite, from a favorite made of a type and options,
 * and by joining a tournament match. Each way passes through its own stored or JSON form, and the
 * options of the result are compared as JSON. The remaining tests call roundOptionsFor directly
 * with values that do not fit.
 */
#include "model/scoring/roundOptionsFor.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/RoundOptions.h"
#include "model/scoring/events/utilsEvent.h"

#include "data/settings/keys.h"
#include "model/matches/XLogicMatch.h"
#include "model/matches/XLogicTournament.h"
#include "model/matches/utilsMatch.h"
#include "model/scoring/ScoringTest.h"
#include "model/scoring/events/XLogicFavorite.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicFaceGroup.h"
#include "model/targets/XLogicScoringStyle.h"

namespace {

struct OptionsOfANewRound : ScoringTest {
    static Json optionsOf(const Ptr<XLogicRound>& round) { return round->extractOptionList().toJson(); }

    // Empties the cache so that the favorite comes from its row. It is erased once the round is
    // built, because an equal one left behind would be found again by the next way instead of a
    // new one being made.
    Ptr<XLogicRound> fromLastFavorite() {
        db().uncacheAll();
        const auto favorite = XLogicFavorite::fetchArchersFavorites(archer).back();
        const auto round = favorite->createRound(*newEvent());
        favorite->erase();
        return round;
    }
    // Sends the options through JSON and back, so a field missing from either direction shows up
    // as a difference.
    Ptr<XLogicRound> recent(const XLogicRound& earlier) {
        const RoundOptions shown = roundOptionsFor(*earlier.roundType, earlier.extractOptionList());
        const Json remembered = shown.toJson();
        return utilsEvent::buildNewRound(*newEvent(), earlier.roundType, RoundOptions::fromJson(remembered));
    }
    Ptr<XLogicRound> favorite(const XLogicRound& earlier) {
        XLogicFavorite::createFavorite(scope, earlier, archer);
        return fromLastFavorite();
    }
    Ptr<XLogicRound> coached(const XLogicRound& earlier) {
        XLogicFavorite::createFavoriteFromRoundType(*earlier.roundType, earlier.extractOptionList(), archer,
                                                    XEnumCategoryType::TARGET);
        return fromLastFavorite();
    }
    // Reads the match as a database row, so only what was stored with it can reach the new round.
    // The tournament is published before the match is created in it.
    static Ptr<XLogicRound> joined(const XLogicRound& earlier) {
        const auto tournament = XLogicTournament::createTournament({});
        tournament->publish();
        const auto match = XLogicMatch::createMatch(*tournament, *earlier.roundType,
                                                    earlier.extractOptionList(), XEnumCategoryType::TARGET);
        return utilsMatch::buildEventAndRound(tournament->uuid, db().row("match", match->uuid),
                                              db().currentUserUUID);
    }
};

TEST_F(OptionsOfANewRound, AreThoseOfTheEarlierRoundHoweverTheNewOneBegins) {
    const std::string plain = "FITA Combined", duel = "WA Recurve Elimination @70M";
    const auto sets = XLogicRoundType::findRoundTypeGivenName(plain)->roundSets;
    // Options of the first set alone; the second set of the type keeps its own values, which shows
    // whether options end up at the right set.
    const auto inFirstSet = [&](const SetOptions& options) {
        return RoundOptions{.endSetOptions = {{sets.front()->uuid, options}}};
    };
    // Each row changes one thing, so a failure names the option that got lost. Shots and ends per
    // set go together, since a number of shots alone would not be taken over.
    const struct {
        const char* what;
        RoundOptions chosen;
        std::string type;
        bool isUpToEach = false;  // true: whoever joins a match has the usual one
    } rows[] = {
        {"style", {.scoringStyleUUID = scoreStyleZeroToInner10UUID}, plain},
        {"inside-out", {.useInsideOut = true}, plain},
        {"timer", {.useTimer = true}, plain, true},
        {"numbers", {.numberedArrows = true}, plain, true},
        {"metrics", {.useShotMetrics = true}, plain, true},
        {"opponent", {.matchOpponentType = XEnumMatchOpponentType::ELITE}, duel},
        {"face", inFirstSet({.faceUUID = faceFita40_UUID}), plain},
        {"seconds", inFirstSet({.secondsPerEnd = 70}), plain, true},
        {"ends", inFirstSet({.shotsPerEnd = 5, .endsInSet = 6}), plain},
        {"timer of a set", inFirstSet({.timerEnabled = true}), plain, true},
        {"numbers of a set", inFirstSet({.numberedArrows = true}), plain, true},
        {"metrics of a set", inFirstSet({.shotMetrics = true}), plain, true},
    };
    for (const auto& row : rows) {
        // Serves twice: it proves that the chosen option makes a difference at all, and it is what
        // somebody joining a match gets where the choice is up to each.
        const Json usual = optionsOf(newRound(row.type));
        const auto earlier = newRound(row.type, row.chosen);
        const Json options = optionsOf(earlier);
        EXPECT_NE(options, usual) << row.what;
        // Sets another preferred style after the earlier round was built. A way that fell back on
        // the preference instead of the given options would then differ, most plainly in the row
        // for the style.
        keys::lastFitaTargetScoringStyleUUID.set(scoreStyleZeroToTenXUUID);  // must not matter

        EXPECT_EQ(optionsOf(recent(*earlier)), options) << row.what;
        EXPECT_EQ(optionsOf(favorite(*earlier)), options) << row.what;
        EXPECT_EQ(optionsOf(coached(*earlier)), options) << row.what;
        // A match fixes what affects the score, such as style, face and number of arrows. Timer,
        // numbers and metrics are left to each archer, so the usual options are expected for those
        // rows.
        Json agreed = row.isUpToEach ? usual : options;
        agreed.erase("matchOpponentType");  // friends shoot against each other
        EXPECT_EQ(optionsOf(joined(*earlier)), agreed) << row.what;
    }
}

TEST_F(OptionsOfANewRound, AreLimitedToWhatTheTypeAllows) {
    const auto type = XLogicRoundType::fetchRoundType(roundTypeUUID_T2S900);
    const Uuid first = type->roundSets[0]->uuid, second = type->roundSets[1]->uuid,
               third = type->roundSets[2]->uuid;
    // The usual options are the measure: whatever is refused must come back as the type's own
    // value, not as an empty one.
    const RoundOptions usual = roundOptionsFor(*type),
                       options = roundOptionsFor(
                           *type,
                           {.scoringStyleUUID = scoringStyle3DIBO_UUID,
                            .useInsideOut = true,
                            .numberedArrows = true,
                            .useShotMetrics = true,
                            .matchOpponentType = XEnumMatchOpponentType::ELITE,
                            .endSetOptions =
                                {{first, {.faceUUID = faceFita40_UUID, .numberedArrows = true}},
                                 {second,
                                  {.faceUUID = face3DIBO_LARGE_UUID, .secondsPerEnd = -5, .shotsPerEnd = 7}},
                                 {genericRoundTypeUUID, {}}}},
                           {false, false});
    // A style that does not belong to the type is replaced, while inside-out, which the type
    // allows, is kept.
    EXPECT_EQ(options.scoringStyleUUID, usual.scoringStyleUUID);
    EXPECT_TRUE(options.useInsideOut);
    // With false for both flags of the last argument, numbers and metrics are off even though they
    // were asked for. The opponent goes as well, as this type is not a match.
    EXPECT_FALSE(options.numberedArrows || options.useShotMetrics || options.matchOpponentType);
    EXPECT_EQ(options.endSetOptions.at(first).faceUUID, faceFita40_UUID);
    // The request for the whole round is not the only one refused; the set's own request for
    // numbers is turned off too, while its face is kept.
    EXPECT_EQ(options.endSetOptions.at(first).numberedArrows, false);
    // Nothing asked for the second set holds: the face does not suit the type, the seconds are
    // negative, and seven shots come without a number of ends. It must equal the usual one in all
    // fields.
    EXPECT_EQ(options.endSetOptions.at(second), usual.endSetOptions.at(second));
    // The third set was not mentioned and is filled in from the type.
    EXPECT_EQ(options.endSetOptions.at(third).endsInSet, type->roundSets[2]->endsInSet);
    // The entry under an identity that is no round set of this type is dropped, so there is
    // exactly one for each set.
    EXPECT_EQ(options.endSetOptions.size(), type->roundSets.size());
}

TEST_F(OptionsOfANewRound, HaveNoInsideOutInAStyleWithoutIt) {
    const auto type = XLogicRoundType::fetchRoundType(roundTypeUUID_nfaaIndoor420Round);
    // The same request is made with both styles, so the difference in the result comes from the
    // style alone.
    for (const auto& [style, isAllowed] :
         {std::pair(scoreStyleZeroToFiveXUUID, true), {scoreStyleZero1234567_UUID, false}})
        EXPECT_EQ(roundOptionsFor(*type, {.scoringStyleUUID = style, .useInsideOut = true}).useInsideOut,
                  isAllowed);
}

TEST_F(OptionsOfANewRound, APracticeSessionGetsTheLastFaceForOneThatThisDeviceDoesNotKnow) {
    // The remembered face is the fallback; the test sets it so that the result does not depend on
    // what was used before.
    keys::lastPracticeSessionFaceUUID.set(faceWorcester16_UUID);
    // The identity of a round type stands in for face and distance: it is well formed but names
    // neither.
    const RoundOptions options = roundOptionsFor(*XLogicRoundType::fetchRoundType(genericRoundTypeUUID),
                                                 {.scoringStyleUUID = scoreStyleZeroToTenXUUID,
                                                  .useTimer = true,
                                                  .faceUUID = genericRoundTypeUUID,
                                                  .distanceUUID = genericRoundTypeUUID});
    // The style is looked up through the group of the face that was put in, because the one asked
    // for was chosen for another face.
    const auto style = XLogicFace::fetchFace(faceWorcester16_UUID)->faceGroup->getDefaultScoringStyle();
    // Comparing the whole structure also shows that the timer is kept and that no set options
    // appear. The unknown distance becomes 18 metres.
    EXPECT_EQ(options, (RoundOptions{.scoringStyleUUID = style->uuid,
                                     .useTimer = true,
                                     .faceUUID = faceWorcester16_UUID,
                                     .distanceUUID = distance18M_UUID}));
}

}  // namespace
