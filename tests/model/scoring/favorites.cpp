/*
 * Checks that a round's options survive being stored as a favorite and can start an equal round
 * later. A favorite is made either from a round or from a round type with options; both ways end
 * in a row whose options column holds a JSON document. The tests then read that document directly,
 * or empty the cache and build a new event and round from the last favorite. Other tests write
 * rows themselves, to see how unusable documents, duplicates and the limit of ten are handled.
 */
#include "model/rounds/XLogicRoundSet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/RoundOptions.h"
#include "model/scoring/events/XLogicFavorite.h"

#include "model/people/XLogicLocation.h"
#include "model/scoring/ScoringTest.h"

using testing::Each, testing::Pointee, testing::SizeIs;

namespace {

struct Favorites : ScoringTest {
    void make(const Ptr<XLogicRound>& round) { XLogicFavorite::createFavorite(scope, *round, archer); }
    std::vector<Ptr<XLogicFavorite>> all() const { return XLogicFavorite::fetchArchersFavorites(archer); }
    // Reads the table itself, so it shows what was written and not what a cached object holds.
    // There must be at least one favorite, as the result is dereferenced unchecked.
    static Json document() {  // the stored options of the last one
        return Json::parse(*db().first<std::string>("SELECT options FROM favorite ORDER BY rowid DESC"));
    }
    // Emptying the cache first forces the favorite to be read from its row. The event is created
    // before the round because the round is built into it, and the round is then reloaded too, so
    // the comparisons see stored values only. It relies on the newest favorite coming last.
    Ptr<XLogicRound> startedAgain() {  // as after a restart
        db().uncacheAll();
        const auto favorite = all().back();
        return reloaded(favorite->createRound(*favorite->createEvent(archer)));
    }
    // Goes past the model, so a row can hold options that it would not write, and no question or
    // limit gets in the way.
    void insert(const Uuid& roundType, const std::string& options) {
        db().run(
            "INSERT INTO favorite (uuid, ownerUUID, archerUUID, roundTypeUUID, options) "
            "VALUES (:uuid, :archer, :archer, :type, :options)",
            {{"uuid", utilsUUID::getUUID()}, {"archer", archer}, {"type", roundType}, {"options", options}});
    }
};

TEST_F(Favorites, GiveTheSameRoundAgain) {
    const auto club = create<XLogicLocation>();
    club->name = "Club";
    club->save();
    const auto event = XLogicEvent::createEvent({.categoryTypeEnum = XEnumCategoryType::FIELD,
                                                 .archerUUID = archer,
                                                 .eventType = XEnumEventType::COMPETITION,
                                                 .locationUUID = club->uuid});
    const auto type = XLogicRoundType::findRoundTypeGivenName("Vegas 300");
    // The first round departs from its type in nearly everything: five arrows in six ends are the
    // same thirty as three in ten, which changes the end count but not the round's length. The
    // others take the defaults of types with different layouts, and the last is a practice
    // session, whose face and seconds are given for the whole round.
    for (const auto& round :
         {newRound(
              "Vegas 300",
              {.scoringStyleUUID = scoreStyleZeroToInner10UUID,
              .useInsideOut = true,
              .useTimer = true,
              .numberedArrows = true,
              .endSetOptions =
                   {{type->roundSets.front()->uuid,
                     {.faceUUID = faceFita40_UUID, .secondsPerEnd = 90, .shotsPerEnd = 5, .endsInSet = 6}}}},
              event),
          newRound("FITA Combined", {}, event), newRound("NFAA/IFAA Field/Field 280", {}, event),
          newPractice({.useTimer = true, .faceUUID = faceNfaaIndoor5Spot_UUID, .secondsPerEnd = 60},
                      event)}) {
        SCOPED_TRACE(round->getDisplayString());
        make(round);
        const auto again = startedAgain();
        EXPECT_EQ(again->extractOptionList(), round->extractOptionList());
        EXPECT_EQ(again->fetchEndCount(), round->fetchEndCount());
        // Place, event type and category belong to the event, not to the round's options, so they
        // need a check of their own.
        EXPECT_EQ(again->event()->locationUUID, club->uuid);
        EXPECT_EQ(again->event()->eventTypeEnum, XEnumEventType::COMPETITION);
        EXPECT_EQ(again->event()->categoryTypeEnum, XEnumCategoryType::FIELD);
    }
    EXPECT_THAT(said(), Each("toast: " + tr("xlFavorite_favoriteCreated")));
}

TEST_F(Favorites, KeepTheDocumentThatOtherDevicesRead) {
    make(newRound("WA Recurve Elimination @70M", {.matchOpponentType = XEnumMatchOpponentType::ELITE}));
    // The opponent is stored by its name, not as a number.
    EXPECT_EQ(document()["matchOpponentType"], "ELITE");
    const auto round = newRound("Vegas 300");
    make(round);
    const auto set = round->endSets().front();
    // Compares the whole document, so a renamed, added or lost key fails here. A Vegas round has
    // no opponent, and its key is absent rather than null.
    EXPECT_EQ(document(), (Json{{"categoryType", "TARGET"},
                                {"locationUUID", text(round->event()->locationUUID)},
                                {"eventType", "PRACTICE"},
                                {"scoringStyleUUID", text(*round->scoringStyleUUID)},
                                {"useInsideOut", false},
                                {"faceGroupUUID", text(round->faceGroupUUID)},
                                {"setOptions",
                                 {{text(set->roundSet->uuid),
                                   {{"numberedArrows", false},
                                    {"entryType", "TARGET"},
                                    {"shotsPerEnd", *set->shotsPerEnd},
                                    {"endsInSet", *set->endsInSet},
                                    {"secondsPerEnd", *set->secondsPerEnd},
                                    {"timerEnabled", false},
                                    {"shotMetrics", false},
                                    {"faceUUID", text(*set->faceUUID)}}}}}}));

    // Adds a key that the model does not know. The cache must be emptied afterwards, or the save
    // below would start from an object read before the change.
    db().run(R"(UPDATE favorite SET options=json_set(options, '$.flight', 'B'))");
    db().uncacheAll();
    all().back()->name = "  Finals  ";
    all().back()->save();
    EXPECT_EQ(document()["flight"], "B") << "another version knows more";
    EXPECT_EQ(all().back()->getDisplayString(), "Finals");
}

TEST_F(Favorites, AreAskedForTwiceAndRefusedBeyondTen) {
    const auto round = newRound("Vegas 300");
    make(round);
    // Drops the messages so far; the check for exactly one message further down depends on this.
    said();
    make(round);
    EXPECT_THAT(all(), SizeIs(1)) << "the question waits";
    // Together with the first one these make ten. They are inserted directly because making an
    // equal favorite only raises the question again.
    for (int i = 0; i < 9; ++i) insert(round->roundTypeUUID, "{}");
    said();
    make(newRound("FITA Combined"));
    EXPECT_THAT(said(), ElementsAre(HasSubstr("You already have 10 favorites")));
    EXPECT_THAT(all(), SizeIs(10));
}

TEST_F(Favorites, ThatCannotBeShotAreLeftOutAlone) {
    const auto vegas = XLogicRoundType::findRoundTypeGivenName("Vegas 300")->uuid;
    // Six unusable rows follow: two documents that are not JSON objects, an unknown scoring style,
    // set options of the wrong shape, an unknown round type and a type without sets. None of them
    // may keep the usable seventh from being listed.
    insert(vegas, "{");
    insert(vegas, "[1]");
    insert(vegas, R"({"scoringStyleUUID": ")" + newId() + "\"}");
    insert(genericRoundTypeUUID, R"({"setOptions": {"faceUUID": "here"}})");
    insert(id(newId()), "{}");
    const auto bare = create<XLogicRoundType>();
    bare->name = "Its sets are still with the service";
    bare->roundCategoryUUID = roundCategoryCustomTarget;
    bare->faceGroupUUID = faceGroupFitaUUID;
    bare->saveAsNewRoundType();
    insert(bare->uuid, "{}");
    // Wrong values inside a readable document do less harm: the 7 is ignored, the 1 counts as true
    // and the null leaves the style to its default.
    insert(vegas, R"({"setOptions": 7, "useInsideOut": 1, "scoringStyleUUID": null})");
    ASSERT_THAT(all(), SizeIs(1));
    // Gives pending work its turn before the log is read. The count comes before startedAgain,
    // which lists the favorites once more. Six rows are left out, yet five entries are expected.
    run.advance(0);
    EXPECT_EQ(count("SELECT 1 FROM syslog WHERE message LIKE '%is left out%'", {}), 5);

    const auto round = startedAgain();
    EXPECT_TRUE(round->useInsideOut);
    EXPECT_EQ(storedTotals(*round), "0/300 0/30 X0 H0") << "a missing entry takes the round set's own values";
}

TEST_F(Favorites, FromARoundTypeTakeItsOptions) {
    const auto type = XLogicRoundType::findRoundTypeGivenName("FITA Combined");
    // Only the last round set gets options of its own, so the first must keep what its type says.
    const RoundOptions options{
        .scoringStyleUUID = scoreStyleZeroToInner10UUID,
        .useInsideOut = true,
        .numberedArrows = true,
        .endSetOptions = {{type->roundSets.back()->uuid, {.secondsPerEnd = 50, .shotsPerEnd = 5}}}};
    XLogicFavorite::createFavoriteFromRoundType(*type, options, archer, XEnumCategoryType::TARGET);
    const auto round = startedAgain();
    EXPECT_EQ(round->scoringStyleUUID, scoreStyleZeroToInner10UUID);
    EXPECT_TRUE(round->isNumberedArrows());
    EXPECT_EQ(round->endSets().front()->secondsPerEnd, type->roundSets.front()->secondsPerEnd);
    EXPECT_EQ(round->endSets().back()->secondsPerEnd, 50);
    // The 50 seconds are taken over, but five shots per end without a matching number of ends are
    // not: the round set's own value stays.
    EXPECT_EQ(round->endSets().back()->shotsPerEnd, type->roundSets.back()->shotsPerEnd);

    const auto practice = XLogicRoundType::fetchRoundType(genericRoundTypeUUID);
    const RoundOptions session{.scoringStyleUUID = scoreStyle123456_UUID,
                               .useTimer = true,
                               .faceUUID = faceNfaaIndoor5Spot_UUID,
                               .distanceUUID = distance18M_UUID,
                               .secondsPerEnd = 60};
    XLogicFavorite::createFavoriteFromRoundType(*practice, session, archer, XEnumCategoryType::TARGET);
    // The session names a face but no group; the stored group is that of the face.
    EXPECT_EQ(document()["faceGroupUUID"], text(faceGroupNfaaIndoorUUID));
    EXPECT_EQ(startedAgain()->extractOptionList(), session);
}

TEST_F(Favorites, FromARoundTypeAreMadeOnceForEachSetOfOptions) {
    // Returns the identity of the favorite, whether it was just made or already there, so that
    // equal results prove reuse.
    const auto ofVegas = [&](const RoundOptions& options) {
        return XLogicFavorite::createFavoriteFromRoundType(
                   *XLogicRoundType::findRoundTypeGivenName("Vegas 300"), options, archer,
                   XEnumCategoryType::TARGET)
            ->uuid;
    };
    make(newRound("Vegas 300"));
    // The order matters: starred must be read before the second favorite exists, because back()
    // would then give that one.
    const Uuid starred = all().back()->uuid, numbered = ofVegas({.numberedArrows = true});
    // Empty options stand for the defaults of the type, which are also those of the plain round,
    // so the existing favorite is found and, unlike with make, nothing is asked.
    EXPECT_EQ(ofVegas({}), starred) << "the archer's own star";
    EXPECT_EQ(ofVegas({.numberedArrows = true}), numbered);
    EXPECT_THAT(all(), SizeIs(2));
}

}  // namespace
