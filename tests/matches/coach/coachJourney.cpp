/*
 * Plays the edition for coaches, in which one user scores the rounds of several archers. The
 * fixture makes Ann and Bob archers of that coach; tests then either tap their way to a new event,
 * or create tournament, event and round through the models, hand an end-set to sendToScoring and
 * open the archer's card. Arrows placed by thumb are read back from the database, so that one
 * credited to the wrong archer shows. Several tests turn on which end-set is remembered for an
 * archer, and when that choice lapses.
 */
#include <gmock/gmock.h>

#include "app/routes/social.h"
#include "base/tr.h"
#include "data/signals.h"
#include "model/matches/XLogicTournament.h"
#include "model/people/XLogicLocation.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "rounds/cards/ArcherScoringState.h"
#include "support/Journey.h"
#include "support/Scoring.h"
#include "support/samples/people.h"

using testing::ElementsAre;

namespace {

// In milliseconds, the measure of advance, and a double, so that day / 6 gives four hours.
constexpr double day = 24 * 3600 * 1000.;

struct CoachAtTheRange : Journey {
    CoachAtTheRange() : Journey({.edition = "coach"}) {}

    // The archer is the one who asks for the relation, so the requester's id is the archer's. It
    // is called to initialise ann and bob, by which time the Journey base has been constructed.
    static Uuid coach(const std::string& archer) {
        return people::relate({archer}, XEnumRelationStatus::ESTABLISHED)->requesterUUID;
    }
    // Goes to the list by its route, so a test need not return to the menu first, and makes this
    // archer the one being scored.
    void openCardOf(const std::string& archer) {
        nav().go(route::SceneManageRelationships{.userUUID = db().currentUserUUID,
                                                 .userType = XEnumUserType::ARCHER});
        settle();
        press({archer, "#TRAY", "#SHOOT"});
    }
    // Pressing by name would be ambiguous here, hence the tap at a fixed place on the screen.
    void chooseSecondAgain() {  // of the strip, whose name the header has, too
        press("#ARCHERS");
        tapAt({95, 100});
        settle();
    }
    // The event is found through coach, archer and tournament together, so two archers at one
    // tournament get an event each. Tests call this for a tournament just made and still get an
    // event to put the round in.
    static Ptr<XLogicRound> roundAt(const XLogicTournament& tournament, const Uuid& archer,
                                    const char* type) {
        return shooting::newRound(
            type, {},
            XLogicEvent::findCategoryEventForArcherAtTournament(db().currentUserUUID, archer, tournament.uuid,
                                                                XEnumCategoryType::TARGET));
    }
    // Arrows not yet shot have no score and are left out. group_concat over no rows is null, which
    // ifnull turns into an empty string, so there is a value to dereference.
    static std::string scoresOf(const Uuid& archer) {
        return *db().first<std::string>(
            "SELECT ifnull(group_concat(scoreString, ' '), '') FROM shot WHERE archerUUID=:archer AND score "
            "IS NOT NULL",
            {{"archer", archer}});
    }

    const Uuid ann = coach("Ann"), bob = coach("Bob");
};

TEST_F(CoachAtTheRange, ScoresAnEndForEachOfTwoArchersInTurn) {
    press("#SHOOT");  // from now on there is a list of events
    openCardOf("Ann");
    EXPECT_TRUE(shows("Ann"));
    press({"#PLUS", "#NEW_EVENT"});
    EXPECT_TRUE(shows("Event #1"));
    type("Club night");
    press({"OK", "#SUBMIT", "#NEW_FAVORITE", "#NEW_TARGET", "Round types", "Australian Indoor 1", "OK",
           "#SUBMIT"});
    press("#SCORE_TARGET");
    // One, two and three rings from the centre score 8, 7 and 6 here; the centre itself gives 9,
    // and one ring the other way an X.
    for (int slot = 1; slot <= 3; ++slot) thumb::place(*this, slot, {0, slot * thumb::ring});
    press("#ARROW_RIGHT");
    EXPECT_TRUE(shows("2 of 10"));

    back();
    openCardOf("Bob");  // who has no end-set to score yet
    press({"#PLUS", "Club night", "#SUBMIT", "#NEW_FAVORITE", "#NEW_TARGET", "Round types",
           "Australian Indoor 1", "OK", "#SUBMIT", "#SCORE_TARGET"});
    thumb::place(*this, 1, {0, 5 * thumb::ring});

    press({"#ARCHERS", "Ann"});
    EXPECT_TRUE(shows("2 of 10")) << "where she was left";
    thumb::place(*this, 1, {0, 3 * thumb::ring});
    press({"#ARCHERS", "Bob"});
    EXPECT_TRUE(shows("1 of 10"));
    thumb::place(*this, 2, {0, -thumb::ring});

    // Three from her first end and the 6 placed after coming back from Bob: switching neither lost
    // her place nor mixed the two.
    EXPECT_EQ(scoresOf(ann), "8 7 6 6");
    EXPECT_EQ(scoresOf(bob), "3 X");
    // Bob joined the competition that was made for Ann, with an event of his own.
    EXPECT_EQ(db().first<int>("SELECT count(*) FROM tournament"), 1);
    EXPECT_EQ(db().first<int>("SELECT count(DISTINCT archerUUID) FROM event"), 2);

    press({"#HOME", "#SHOOT"});
    EXPECT_TRUE(shows("Ann: Club night") && shows("Bob: Club night")) << "told apart in the coach's own list";
    press({"Ann: Club night", "Ann: Club night"});
    EXPECT_TRUE(shows("#ADD_ROUND")) << "rounds are added to the archer's event";
}

TEST_F(CoachAtTheRange, FilesTheNotesOfTheEveningUnderTheArcherWhoIsScored) {
    openCardOf("Ann");
    for (const auto& [name, archer] : {std::pair{"Ann", ann}, {"Bob", bob}}) {
        if (archer == bob) openCardOf(name);
        press("#JOURNAL_TAB");
        EXPECT_TRUE(shows("My notes"));
        press("#PLUS");
        type("Elbow higher");
        press("OK");
        back();
        // The newest note is filed under the archer, although its owner is the coach, as the count
        // below confirms.
        EXPECT_EQ(db().first<Uuid>("SELECT recordUUID FROM logEntry ORDER BY rowid DESC"), archer);
    }
    EXPECT_EQ(
        db().first<int>("SELECT count(*) FROM logEntry WHERE ownerUUID=:coach AND logEntryType='ARCHER'",
                        {{"coach", db().currentUserUUID}}),
        2);
    press({"#HOME", "#JOURNAL_TAB"});
    EXPECT_TRUE(shows("Journal") && !shows("My notes")) << "the coach's own";
}

TEST_F(CoachAtTheRange, ReadsForWhomAnEndIsScoredFromTheListOfEvents) {
    const auto night = XLogicTournament::createTournament({.type = XEnumTournamentType::COACH_EVENT});
    const auto roundOf = [&night](const Uuid& archer) {
        return shooting::newRound("Vegas 300", {},
                                  XLogicEvent::findCategoryEventForArcherAtTournament(
                                      db().currentUserUUID, archer, night->uuid, XEnumCategoryType::TARGET));
    };
    for (const auto& [name, archer] : {std::pair{"Ann", ann}, {"Bob", bob}}) {
        // No card is opened first, so the archer has to be read from the round itself.
        thumb::openScoring(*this, roundOf(archer));
        EXPECT_TRUE(shows(name));
        press("#ENDSETSUMMARY");
        EXPECT_EQ(std::ranges::count(texts(), name), 2) << "also on the summary";
        press("#EMAIL");
        EXPECT_THAT(logged("mail").back().dump(), testing::HasSubstr("Archer:</b> " + std::string(name)));
        back();
        press({"#ENDSETCONFIG", "#SWITCH_TARGET_TO_SCORECARD"});
        back();
        EXPECT_TRUE(shows(name));
        press("#JOURNAL_TAB");
        EXPECT_TRUE(shows("My notes"));
        back();
    }
    goHome();
    settle();
    press({"#SHOOT", "Bob: " + night->name, "Bob: " + night->name, "Vegas 300", "#TRAY", "#ANALYSIS"});
    EXPECT_EQ(where().scene, "sceneAnalysis");
    EXPECT_TRUE(shows("Bob")) << "whose round was chosen";
}

TEST_F(CoachAtTheRange, ArrowsOfAQuiverThatIsNotHereKeepTheirSlotsInPlaceOfNumbers) {
    openCardOf("Ann");
    press({"Rounds", "#PLUS", "#NEW_EVENT"});
    type("Club night");
    press({"OK", "#SUBMIT", "#NEW_FAVORITE", "#NEW_TARGET", "Advanced", "No numbers", "OK"});
    EXPECT_EQ(where().toast, tr("coach_withoutNumbers"));
    press("#SCORE_TARGET");
    thumb::place(*this, 3, {0, 3 * thumb::ring});
    thumb::place(*this, 1, {0, -3 * thumb::ring});
    // Slots 3 and 1 were filled, in that order. Numbered by the order of shooting they would add
    // up to 1 + 2 = 3 instead of 4.
    EXPECT_EQ(db().first<int>("SELECT sum(shotInEnd) FROM shot WHERE score IS NOT NULL"), 1 + 3);
}

TEST_F(CoachAtTheRange, TheChosenOpponentShoots) {
    openCardOf("Ann");
    press({"Rounds", "#PLUS", "#NEW_EVENT"});
    type("Club night");
    // The list shows a round type under its display text, so that text is looked up from the
    // stored name.
    press({"OK", "#SUBMIT", "#NEW_FAVORITE", "#NEW_TARGET", "Round types",
           tr("overlaySelectRoundType_waElimination"),
           XLogicRoundType::findRoundTypeGivenName("WA Recurve Elimination @70M")->getDisplayString(), "OK",
           "#VERSUS", getDisplayString(XEnumMatchOpponentType::ELITE), "OK", "#SUBMIT"});
    EXPECT_EQ(db().first<std::string>("SELECT matchOpponentType FROM round"), "ELITE");
}

TEST_F(CoachAtTheRange, AnArcherWhoLeavesTheCoachIsScoredNoLonger) {
    const auto tournament = XLogicTournament::createTournament({.type = XEnumTournamentType::COACH_EVENT});
    const auto event = XLogicEvent::findCategoryEventForArcherAtTournament(
        db().currentUserUUID, ann, tournament->uuid, XEnumCategoryType::TARGET);
    const auto round = shooting::newRound("Australian Indoor 1", {}, event);
    sendToScoring(*round->endSets().front(), ann);
    openCardOf("Ann");
    press("Scoring");
    thumb::place(*this, 1, {});

    // The archer, as requester, ends the relation, and then the user goes too. Each change to a
    // row is followed by recordChanged, by which the running app is told of it.
    const auto relation =
        XLogicRelation::fetchRelation(*XLogicRelation::uuidOfRelationship(db().currentUserUUID, ann));
    relation->statusEnum = XEnumRelationStatus::REQUESTER_DECLINED;
    relation->save();
    recordChanged({RowAction::Update, "relation", relation->uuid});
    fetch<XLogicUser>(ann)->erase();
    recordChanged({RowAction::Delete, "user", ann});
    advance(3000);
    // Three rings off would score 6 and make it "9 6"; the arrow has to be ignored.
    thumb::place(*this, 2, {0, 3 * thumb::ring});
    EXPECT_EQ(scoresOf(ann), "9");

    back();
    openCardOf("Bob");
    press("#ARCHERS");
    EXPECT_TRUE(shows("Bob"));
    EXPECT_FALSE(shows("Ann"));
}

TEST_F(CoachAtTheRange, WhoHasChosenNoStationIsAskedAgain) {
    const auto tournament = XLogicTournament::createTournament({.type = XEnumTournamentType::COACH_EVENT});
    const auto event = XLogicEvent::findCategoryEventForArcherAtTournament(
        db().currentUserUUID, ann, tournament->uuid, XEnumCategoryType::FIELD);
    const auto round = shooting::newRound("NFAA Animal 280", {}, event);
    sendToScoring(*round->endSets().front(), ann);
    openCardOf("Ann");
    // Backing out of the question is no answer, so the second visit has to ask again instead of
    // opening an end.
    for (int visit = 0; visit < 2; ++visit) {
        press("Scoring");
        EXPECT_EQ(where().overlay, "overlayEditableChoice");
        back();
        EXPECT_TRUE(shows(tournament->name)) << "the rounds are there";
    }
}

TEST_F(CoachAtTheRange, ChoosesOnANewDayWhereItsArrowsGo) {
    const auto tuesday = XLogicTournament::createTournament({.type = XEnumTournamentType::COACH_EVENT});
    for (const Uuid& archer : {ann, bob})
        sendToScoring(*roundAt(*tuesday, archer, "Australian Indoor 1")->endSets().front(), archer);
    // Ann is opened last and is therefore the one scored at first.
    for (const char* name : {"Bob", "Ann"}) openCardOf(name);
    press("Scoring");
    thumb::place(*this, 1, {});
    press({"#ARCHERS", "Bob"});
    thumb::place(*this, 1, {0, thumb::ring});
    press({"#ARCHERS", "Ann"});
    // Choosing the archer who is already being scored must not disturb her end: the next arrow
    // joins the 9 in slot 2.
    chooseSecondAgain();
    thumb::place(*this, 2, {0, 2 * thumb::ring});
    ASSERT_EQ(scoresOf(ann), "9 7");

    // After five days the choice made on Tuesday no longer holds, so Scoring asks for an end-set
    // until a new one is chosen, for each archer separately.
    advance(5 * day);  // the app stays open
    EXPECT_TRUE(shows(tuesday->name)) << "the rounds are there";
    openCardOf("Ann");
    EXPECT_TRUE(shows(tuesday->name));
    press("Scoring");
    EXPECT_TRUE(find("You have not selected an End-Set"));
    press({"Rounds", "#PLUS", "#NEW_EVENT"});
    type("Sunday cup");
    press({"OK", "#SUBMIT", "#NEW_FAVORITE", "#NEW_TARGET", "Round types", "Australian Indoor 1", "OK",
           "#SUBMIT", "Scoring"});
    thumb::place(*this, 1, {});
    press({"#ARCHERS", "Bob"});
    EXPECT_TRUE(shows(tuesday->name) && !shows("Sunday cup")) << "his rounds";
    press({"#PLUS", "Sunday cup", "#SUBMIT", "#NEW_FAVORITE", "#NEW_TARGET", "Round types",
           "Australian Indoor 1", "OK", "#SUBMIT", "#ARCHERS", "Ann", "Scoring", "#ARCHERS", "Bob"});
    thumb::place(*this, 1, {});
    // Tuesday has two arrows of Ann's and one of Bob's, the cup one of each. Descending by name
    // puts Tuesday's event before "Sunday cup".
    EXPECT_EQ(db().all<int>("SELECT sum(shotsTaken) FROM event GROUP BY name ORDER BY name DESC"),
              (std::vector{3, 2}))
        << "on Tuesday, and in the cup";
}

TEST_F(CoachAtTheRange, GoesOnAtOnceWithWhatIsOfTheSameEvening) {
    struct Case {
        const char *because,
            *story;  // of Ann's round, and Bob's, the other one; a point stands for four hours
        bool goesOn;
    };
    // In the cases that go on, the last choice or arrow is at most 16 hours back; in the others it
    // is 24 hours or more. Bob's arrows count too, as the case in which others have begun shows.
    for (const Case& c : {Case{"a break, past midnight", "send shoot .", true},
                          {"a long day", "send shoot . shoot . shoot .", true},
                          {"the next evening", "send shoot ......", false},
                          {"chosen again on the next evening", "send shoot ...... send .", true},
                          {"prepared the evening before", "send ....", true},
                          {"prepared, and others have begun", "send ...... other .", true},
                          {"made for a day that came to nothing", "send ..........", false},
                          {"left out the evening before", "send other ......", false}}) {
        SCOPED_TRACE(c.because);
        // A tournament for each case keeps the arrows of earlier cases out of the answer.
        const auto night = XLogicTournament::createTournament({.type = XEnumTournamentType::COACH_EVENT});
        const auto anns = roundAt(*night, ann, "FITA Combined"), bobs = roundAt(*night, bob, "FITA Combined");
        std::istringstream story(c.story);
        // A run of dots is one step: "......" advances 6 * day / 6, a full day. In "shoot . shoot
        // . shoot ." twelve hours pass, but only four since the last arrow.
        for (std::string step; story >> step;) {
            if (step == "send")
                sendToScoring(*anns->endSets().back(), ann);  // the second distance
            else if (step[0] == '.')
                advance(double(step.size()) * day / 6);
            else
                shooting::shoot(*(step == "shoot" ? anns : bobs), "9 9 9");
        }
        EXPECT_EQ(isScoringOfEarlierEvening(ann), !c.goesOn);
    }
}

TEST_F(CoachAtTheRange, IsAskedForAStationOnlyWhereSheScores) {
    const auto night = XLogicTournament::createTournament({.type = XEnumTournamentType::COACH_EVENT});
    sendToScoring(*roundAt(*night, ann, "NFAA Animal 280")->endSets().front(), ann);
    openCardOf("Bob");
    // Switching to Ann under the rounds must not raise the question; it comes with Scoring.
    press({"Scoring", "Rounds", "#ARCHERS", "#PLUS", "Ann", "Ann", "Ann"});
    EXPECT_EQ(where().overlay, "");
    press("Scoring");
    EXPECT_EQ(where().overlay, "overlayEditableChoice");
}

TEST_F(CoachAtTheRange, TheLastEndOfASetLeadsToTheNextSetAndThenBackToTheRounds) {
    const auto tournament = XLogicTournament::createTournament({.type = XEnumTournamentType::COACH_EVENT});
    const auto event = XLogicEvent::findCategoryEventForArcherAtTournament(
        db().currentUserUUID, ann, tournament->uuid, XEnumCategoryType::TARGET);
    const auto round = shooting::newRound("FITA Combined", {}, event);
    // Leaves one end open in each set, so that the three arrows placed below finish a set at once.
    for (const auto& set : round->endSets())
        for (const auto& end : set->ends())
            if (!end->isFinalEnd()) shooting::shoot(*end, "9 9 9");
    sendToScoring(*round->endSets().front(), ann);
    openCardOf("Ann");
    press("Scoring");
    // The first set is followed by the second, whose open end is number 20 as well; after that no
    // set is left and the way leads back.
    for (const char* next : {"Shoot the next set", "Back to the rounds"}) {
        EXPECT_TRUE(shows("20 of 20"));
        for (const int slot : {1, 2, 3}) thumb::place(*this, slot, {0, slot * thumb::ring});
        press("#SUBMIT");
        EXPECT_TRUE(find("last end of this set")) << "before " << next;
        press(next);
    }
    EXPECT_TRUE(shows(tournament->name) && !shows("20 of 20"));
    EXPECT_TRUE(XLogicRound::fetchRound(round->uuid)->isComplete());
}

TEST_F(CoachAtTheRange, ARoundIsScoredOnTheFaceOrOnTheCard) {
    const auto tournament = XLogicTournament::createTournament({.type = XEnumTournamentType::COACH_EVENT});
    const auto event = XLogicEvent::findCategoryEventForArcherAtTournament(
        db().currentUserUUID, ann, tournament->uuid, XEnumCategoryType::TARGET);
    const auto round = shooting::newRound("Vegas 300", {}, event);
    sendToScoring(*round->endSets().front(), ann);
    openCardOf("Ann");
    press({"Scoring", "#ENDSETCONFIG", "#SWITCH_TARGET_TO_SCORECARD"});
    back();
    EXPECT_FALSE(find("#faceImage"));
    press({"#ENDSETCONFIG", "#SWITCH_SCORECARD_TO_TARGET"});
    back();
    EXPECT_TRUE(find("#faceImage"));
    press("Rounds");
    EXPECT_FALSE(find("#ENDSETCONFIG"));
}

TEST_F(CoachAtTheRange, RoundsOfAllCategoriesAreListedAndADeletedOneIsForgotten) {
    const auto tournament = XLogicTournament::createTournament({.type = XEnumTournamentType::COACH_EVENT});
    for (const auto& [category, type] :
         {std::pair{XEnumCategoryType::TARGET, "Vegas 300"}, {XEnumCategoryType::FIELD, "NFAA Animal 280"}}) {
        const auto event = XLogicEvent::findCategoryEventForArcherAtTournament(db().currentUserUUID, ann,
                                                                               tournament->uuid, category);
        const auto round = shooting::newRound(type, {}, event);
        // The field round comes second and so takes the place of the target round as the one being
        // scored.
        sendToScoring(*round->endSets().front(), ann);
    }
    openCardOf("Ann");
    press({"Rounds", tournament->name, tournament->name});
    EXPECT_TRUE(shows("Vegas 300") && shows("NFAA Animal 280"));
    press({"NFAA Animal 280", "#TRAY", "#DELETE"});
    answer("Yes");
    settle();
    EXPECT_FALSE(shows("NFAA Animal 280"));
    // Deleting the round that was being scored leaves the state of an archer without a choice; it
    // does not fall back to the other round.
    EXPECT_EQ(scoringStateOf(ann).get(), ArcherScoringState{});
}

TEST_F(CoachAtTheRange, ADeletedEventTakesWhatWasScoredThere) {
    const auto tournament = XLogicTournament::createTournament({.type = XEnumTournamentType::COACH_EVENT});
    const auto event = XLogicEvent::findCategoryEventForArcherAtTournament(
        db().currentUserUUID, ann, tournament->uuid, XEnumCategoryType::TARGET);
    const auto round = shooting::newRound("Vegas 300", {}, event);
    sendToScoring(*round->endSets().front(), ann);
    press("#SHOOT");
    EXPECT_TRUE(find(tournament->name));
    openCardOf("Ann");
    press("Scoring");
    EXPECT_TRUE(shows("1 of 10"));

    press({"Rounds", "#PLUS", tournament->name, "#TRAY", "#DELETE"});
    // After a No the event is still there, so the tray is opened a second time to delete it.
    answer("No");
    press({"#TRAY", "#DELETE"});
    answer("Yes");
    settle();
    back();
    // The remembered end-set went with the event, so Scoring has to ask instead of showing the
    // first end again.
    press("Scoring");
    EXPECT_FALSE(find("1 of 10"));
    EXPECT_TRUE(find("You have not selected an End-Set"));
    EXPECT_EQ(db().first<int>("SELECT count(*) FROM event"), 0);
    press({"#HOME", "#SHOOT"});
    EXPECT_FALSE(find(tournament->name));
}

TEST_F(CoachAtTheRange, ACompetitionGivesItsNewNameAndPlaceToTheEventsOfItsArchers) {
    const auto night = XLogicTournament::createTournament({.type = XEnumTournamentType::COACH_EVENT});
    night->setName("Club");
    // Only the id is kept: the event is fetched by it after the restart, to see what was stored
    // and not an object changed in memory.
    const Uuid event = XLogicEvent::findCategoryEventForArcherAtTournament(
                           db().currentUserUUID, ann, night->uuid, XEnumCategoryType::TARGET)
                           ->uuid;
    openCardOf("Ann");
    press({"Rounds", "#PLUS", "Club", "#TRAY", "#EDIT"});
    // Added to the name already in the field, which makes "Club night".
    type(" night");
    press({"OK", "#TRAY", "#CONFIGURE", "#EDIT"});
    type("Bring a torch");
    press({"OK", "#LOCATION", "#PLUS", "#SUBMIT"});
    EXPECT_TRUE(shows("Club night") && shows("Bring a torch") && shows("New Location"));
    back();
    EXPECT_TRUE(shows("New Location")) << "on the card";

    restart();
    const auto stored = XLogicEvent::fetchEvent(event);
    EXPECT_EQ(stored->name, "Club night");
    EXPECT_EQ(stored->location()->name, "New Location");
}

}  // namespace
