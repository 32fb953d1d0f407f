#include "base/time/Clock.h"
#include "base/tr.h"
#include "data/XLogicDatabase.h"
#include "model/matches/XLogicTournament.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "support/Cloud.h"
#include "support/Journey.h"
#include "support/Scoring.h"

namespace {

struct Range : Cloud {
    bool hasSignal = true;

    test::Server reached() {
        // The lambda reads hasSignal through this at every request, so a test can cut the line or
        // restore it at any moment. It must not outlive the Range. Without a signal the request
        // fails as a network error and the service hears nothing of it.
        return [this, service = server()](const sys::Request& request) {
            return hasSignal ? service(request) : test::Answer(sys::Reply{.networkError = true});
        };
    }
};

// A coach with three archers, who have phones of their own.
struct CoachOfThree : Range, Journey {
    // Range is constructed before Journey, so the server handed over here already exists.
    CoachOfThree() : Journey({.edition = "coach", .services = allServices}, reached()) {
        connect(*this);
        restart();
        advance(2000);  // it has heard that the service is there
        for (standIn::Phone* archer : {&ann, &bob, &cyn}) archer->get("frindUserRequest/" + me);
        waitForTheCloud();
    }
    void waitForTheCloud() {  // which is asked every minute
        // One second more than the minute between requests, so at least one falls within it.
        advance(61'000);
        settle();
    }
    void addIndoor() {
        press({"#NEW_FAVORITE", "#NEW_TARGET", "Round types", "Australian Indoor 1", "OK", "#SUBMIT"});
    }
    static void shootAllButTheLastEnd() {
        // Takes the round inserted last, and needs one to be there, since the result of the query
        // is read unchecked. The final end stays open for the test to score by hand.
        const auto round =
            XLogicRound::fetchRound(*db().first<Uuid>("SELECT uuid FROM round ORDER BY rowid DESC"));
        for (const auto& end : round->endSets().front()->ends())
            if (!end->isFinalEnd()) shooting::shoot(*end, "9 9 9");
    }

    // Journey, a base, has opened the database by now, so the user can be read. The phones follow
    // and exist before the constructor's body sends their requests.
    const std::string me{db().currentUserUUID.text()};
    standIn::Phone ann = phone("ann"), bob = phone("bob"), cyn = phone("cyn");
};

TEST_F(CoachOfThree, MeetsThemLooksAtTheirResultsAndScoresForThem) {
    EXPECT_TRUE(shows("#FRIEND_REQUESTS"));
    EXPECT_FALSE(shows("#COACH")) << "it would open the same list";
    EXPECT_TRUE(shows("With your archers: 0 shots, 0 in the last 7 days"));
    press("#ARCHERS");
    for (const char* name : {"ann", "bob", "cyn"}) press({name, "#SUBMIT"});
    press("#HOME");
    EXPECT_FALSE(shows("#FRIEND_REQUESTS"));

    // Put straight into the service's table and not into the coach's database. The archer's card
    // shows it, but the menu's later count of 30 leaves it out.
    service.tables["shot"]["a"] = {
        .columns = {{"archerUUID", ann.user}, {"date", Clock::epoch()}, {"score", 9}}};
    press({"#ARCHERS", "ann"});
    EXPECT_TRUE(shows("Shots: 1")) << "of this minute";
    for (const char* results : {"#ANALYSIS", "#GALLERY"}) {
        press({"#TRAY", results});
        EXPECT_TRUE(shows("ann")) << results;
        back();
    }
    press({"#TRAY", "#JOURNAL"});
    EXPECT_TRUE(shows("My notes"));
    back();

    press({"#TRAY", "#SHOOT", "#PLUS", "#NEW_EVENT"});
    type("Club night");
    press({"OK", "#SUBMIT"});
    addIndoor();
    press(tr("sceneListRoundsAddRound"));
    addIndoor();
    EXPECT_EQ(db().first<int>("SELECT count(*) FROM round"), 2);
    // The same round type was added twice, and the second round shares the favorite of the first.
    EXPECT_EQ(db().first<int>("SELECT count(*) FROM favorite"), 1);

    // All the scoring that follows is done offline, and must reach Ann once the signal is back.
    hasSignal = false;
    shootAllButTheLastEnd();
    press("#SCORE_TARGET");
    // The three arrows land one, two and three rings below the centre and complete the last end.
    for (const int slot : {1, 2, 3}) thumb::place(*this, slot, {0, slot * thumb::ring});
    press("#SUBMIT");
    EXPECT_TRUE(find("last end of this set"));
    press("Back to the rounds");

    press({"#ARCHERS", "#PLUS", "bob", "bob", "bob", "#PLUS", "Club night", "#SUBMIT"});
    addIndoor();
    press({"#SCORE_TARGET", "#ENDSETCONFIG", "#SWITCH_TARGET_TO_SCORECARD"});
    back();
    EXPECT_FALSE(find("#faceImage"));
    press("#HOME");
    // Nine ends of three shot in code make 27, and the three placed by thumb make 30. Bob's new
    // round has no shots yet.
    EXPECT_TRUE(shows("With your archers: 30 shots, 30 in the last 7 days"));

    hasSignal = true;
    waitForTheCloud();
    const std::string news = ann.changes().dump();
    EXPECT_THAT(news, testing::HasSubstr("Club night"));
    EXPECT_THAT(news, testing::HasSubstr("\"score\":9")) << "she has what was scored for her";

    press({"#SHOOT", "#NEW_EVENT", "#NEW_MATCH", "#NEW_TARGET"});
    EXPECT_TRUE(find("A match of archers"));
    press("OK");
    EXPECT_TRUE(find("Archers #"));
    press("#ADD_MATCH");
    EXPECT_TRUE(shows("Invite archers"));
}

// She has begun a round for Ann, and stands before her list of events.
struct CoachWithAResult : CoachOfThree {
    CoachWithAResult() {
        press({"#ARCHERS", "ann", "#SUBMIT", "#HOME"});
        const auto night = XLogicTournament::createTournament({.type = XEnumTournamentType::COACH_EVENT});
        night->setName("Club night");
        // The event belongs to Ann but is entered under the coach's user, which is what makes it a
        // coach's result.
        const auto made = XLogicEvent::findCategoryEventForArcherAtTournament(
            db().currentUserUUID, *Uuid::parse(ann.user), night->uuid, XEnumCategoryType::TARGET);
        shooting::newRound("Vegas 300", {}, made);
        event = made->uuid;
        press({"#SHOOT", "ann: Club night", "ann: Club night"});
    }
    void erase() {
        press("#TRAY");
        tap("#DELETE");
        settle();
    }
    // Only shots with a score count, so rows that stand for arrows not yet shot are left out.
    int shots() const { return *db().first<int>("SELECT count(*) FROM shot WHERE score IS NOT NULL"); }

    Uuid event;
};

TEST_F(CoachWithAResult, ReadsWhoseResultGoesFromWhoseDevices) {
    waitForTheCloud();
    // Ann fetches the event before it is erased, so that there is something on her phone to
    // delete.
    ann.changes();
    erase();
    ASSERT_TRUE(alert());
    EXPECT_THAT(alert()->text, testing::HasSubstr("belongs to ann, and disappears from their devices"));
    answer("Yes");
    waitForTheCloud();
    EXPECT_THAT(ann.changes().dump(), testing::HasSubstr("DELETE_FROM_DEVICE"));
}

TEST_F(CoachWithAResult, ChangesNothingOfAnArcherWhoHasLeft) {
    press("#SCORE_TARGET");
    thumb::place(*this, 1, {});
    ann.get("unfriendUser/" + me);
    // The coach's app learns only from its next request that Ann has gone.
    waitForTheCloud();
    thumb::place(*this, 2, {});
    EXPECT_EQ(where().toast, tr("xdCardEvent_archerHasLeft"));
    back();
    erase();
    EXPECT_FALSE(alert());
    EXPECT_EQ(where().toast, tr("xdCardEvent_archerHasLeft"));
    // The arrow placed before she left is kept; the second was refused and the event was not
    // erased.
    EXPECT_EQ(shots(), 1);

    ann.get("frindUserRequest/" + me);
    waitForTheCloud();
    erase();
    EXPECT_FALSE(alert()) << "she has not answered yet";
    // Accepting the new request makes the event writable again. Until then a delete does not even
    // ask.
    press({"#HOME", "#ARCHERS", "#SUBMIT", "#HOME", "#SHOOT", "#SCORE_TARGET"});
    thumb::place(*this, 2, {});
    EXPECT_EQ(shots(), 2);
}

TEST_F(CoachWithAResult, TakesAnEventOverFromHerOtherTabletWhereSheScores) {
    // Locks the event to another device, so the first arrow below is refused with a toast.
    XLogicEvent::fetchEvent(event)->setDeviceLock("tablet-VRT");
    press({"#HOME", "#ARCHERS", "ann", "#TRAY", "#SHOOT"});
    EXPECT_TRUE(shows("#CLOUD_STATE")) << "on the card of the event, to which rounds are added";
    press({"Club night", "Club night", "#SCORE_TARGET"});
    thumb::place(*this, 1, {});
    EXPECT_EQ(where().toast, tr("xdCardEvent_lockedToAnotherDevice"));
    // Takes the lock over to this device, after which the same arrow is accepted. A count of one
    // shows that the refused attempt stored nothing.
    press("#CLOUD_STATE", 2);
    press("OK");
    thumb::place(*this, 1, {});
    EXPECT_EQ(shots(), 1);
    EXPECT_FALSE(shows("#CLOUD_STATE"));
    press("Rounds");
    EXPECT_FALSE(shows("#CLOUD_STATE"));
}

TEST_F(CoachWithAResult, SeesAmongTheRoundsThatHerOtherTabletTakesTheEventOver) {
    press({"#HOME", "#ARCHERS", "ann", "#TRAY", "#SHOOT"});
    waitForTheCloud();
    ASSERT_FALSE(shows("#CLOUD_STATE"));
    // A second device of the same coach, as it is given her user. The clock is multiplied by 1000
    // because epoch counts seconds.
    standIn::Phone tablet{service, [] { return Clock::epoch() * 1000; }, "tablet-VRT", me};
    tablet.logIn("robin");
    tablet.startSync();
    // Starts from the row as the service holds it and changes only the lock, so that the push
    // alters nothing else of the event.
    Json row = service.tables["event"][std::string(event.text())].columns;
    row["lockedToDeviceUUID"] = "tablet-VRT";
    tablet.push("event", row);
    waitForTheCloud();
    EXPECT_TRUE(shows("#CLOUD_STATE"));
}

}  // namespace
