/*
 * Shows the standings of a match on a page and checks whose scores appear, how far and in which
 * order. The service's answer is made up in `scores`, which tests change between presses of
 * #CLOUDRESYNC to imitate new or broken replies. The archer's own round is also in the local
 * database, while Marian's is known only from the answer. What is shown of her depends on how many
 * arrows the archer has shot here.
 */
#include "app/routes/events.h"
#include "app/routes/matches.h"
#include "base/storage/Store.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "support/OnScreen.h"
#include "support/samples/conversation.h"
#include "support/samples/matchRounds.h"

using matchRounds::sent;

namespace {

struct StandingsOfAMatch : testing::Test, Cloud, OnScreen {
    StandingsOfAMatch() : OnScreen({.services = allServices}, scores.before(server())) {
        connect(*this);
        match = matchRounds::newMatch("Vegas 300");
        own = matchRounds::ownRoundIn(*match);
        // Six arrows: 10 + 10 + 9 + 9 + 9 + 0 = 47 with one X.
        shooting::shoot(*own, "X 10 9  9 9 M");
        const auto other = shooting::newRound("Vegas 300");
        // Twelve arrows, so Marian is ahead of the archer: 54 after two ends, 75 after three and
        // 93 after four, with three X.
        shooting::shoot(*other, "X X X  8 8 8  7 7 7  6 6 6");
        // The archer's round comes first in the answer and Marian's second. Tests rely on these
        // positions when they erase or change an entry.
        scores.rounds = {sent(*own, db().currentUserUUID, "Robin"), sent(*other, marian, "Marian")};
    }
    void open() {
        page->appendItem(nav().panel(route::XDWidgetMatchStandings{.matchUUID = match->uuid,
                                                                   .currentArcherUUID = db().currentUserUUID},
                                     {304, 430}),
                         {.y = 48});
        settle();
    }

    matchRounds::Scores scores;
    Ptr<XLogicMatch> match;
    Ptr<XLogicRound> own;
    const Uuid marian = utilsUUID::getUUID();  // not on this device
};

TEST_F(StandingsOfAMatch, ShowOthersAsFarAsTheArcherHasShot) {
    // Makes sure that something is waiting to be sent, as the check for 0 unsent records below
    // would otherwise prove nothing.
    EXPECT_GT(changeLog().getPendingRecordCount(), 0);
    open();
    EXPECT_EQ(scores.unsent, 0) << "friends see it, too";
    EXPECT_TRUE(shows("Vegas 300"));
    EXPECT_TRUE(shows("Total: 47 / 300 :: 1X"));
    EXPECT_TRUE(shows("Total: 54 / 300 :: 3X"));
    EXPECT_TRUE(shows("6/30"));

    press("Marian", 2);
    EXPECT_TRUE(shows("Round summary"));
    EXPECT_FALSE(find("78"));
    back();

    // Nine arrows are now on the device, but the answer still holds six. The third end must count:
    // 47 + 27 = 74 for the archer, and Marian's becomes visible, 54 + 21 = 75.
    shooting::shoot(*own, "9 9 9");  // not sent to the service yet
    press("#CLOUDRESYNC");
    EXPECT_TRUE(shows("Total: 74 / 300 :: 1X"));
    EXPECT_TRUE(shows("Total: 75 / 300 :: 3X"));
    scores.rounds.erase(0);  // the service does not know the round at all
    press("#CLOUDRESYNC");
    EXPECT_TRUE(shows("Total: 74 / 300 :: 1X"));
    EXPECT_TRUE(shows("Total: 75 / 300 :: 3X"));

    // The fourth end adds 30 to 74 and reveals Marian's last 18, which makes 93. A "10" is no X,
    // so the archer's count stays at 1X.
    const auto end = own->endSets().front()->endNumbered(4);
    for (int arrow = 0; arrow < 3; ++arrow) end->shoot("10");
    press("#CLOUDRESYNC");  // without leaving it first
    EXPECT_TRUE(shows("Total: 104 / 300 :: 1X"));
    EXPECT_TRUE(shows("Total: 93 / 300 :: 3X"));
}

TEST_F(StandingsOfAMatch, SayWhyThereAreNone) {
    scores.status = 502;
    open();
    EXPECT_TRUE(shows(tr("matchStandings_noAnswer")));
    scores.status = 200;
    press("#CLOUDRESYNC");
    EXPECT_TRUE(shows("Marian"));
    EXPECT_FALSE(shows(tr("matchStandings_noAnswer")));
}

TEST_F(StandingsOfAMatch, BeginWithTheHighestScoreAndKeepTheOrderThatWasChosen) {
    open();
    // A smaller y is higher up. Marian leads with 54 to 47 although the answer lists her second,
    // so the order comes from the scores.
    EXPECT_LT(find("Marian")->y, find("Robin")->y);
    press("#REORDER", 2);
    EXPECT_EQ(where().toast, "Sorted: Names from A to Z");
    EXPECT_EQ(settings().get("matchStandingsSortOrder")["id"], "nameIncreasing");
    press("#REORDER");
    // The new answer must not bring back the order by score.
    press("#CLOUDRESYNC");
    EXPECT_LT(find("Robin")->y, find("Marian")->y);  // names from Z to A
}

TEST_F(StandingsOfAMatch, TellOfAnArcherWithoutAName) {
    scores.rounds[1]["event"]["archer"]["name"] = nullptr;
    open();
    EXPECT_TRUE(shows("Name Not Specified Yet"));
}

TEST_F(StandingsOfAMatch, LeadToAFriendsMessagesOnly) {
    settings().set("cardEvent", "open");  // the tray of its cards
    open();
    // The archer's own card has a summary but no chat, as there is nobody to write to.
    press("Robin");
    EXPECT_TRUE(shows("#SUMMARY"));
    EXPECT_FALSE(shows("#CHAT"));
    press({"Marian", "#CHAT"});
    ASSERT_TRUE(alert());
    answer("OK");

    const std::string me = talk::text(db().currentUserUUID);
    // Until now Marian was not on the device. Her user record and a relation that is only
    // REQUESTED are still not enough for a chat; it takes ESTABLISHED.
    storeRow("user", madeUpRow("user", {{"name", "Marian"}}, talk::text(marian)));
    storeRow("relation",
             madeUpRow("relation",
                       {{"requesterUUID", talk::text(marian)}, {"receiverUUID", me}, {"status", "REQUESTED"}},
                       me));
    press({"#TRAY", "#CHAT"});
    ASSERT_TRUE(alert()) << "who has only asked";
    answer("OK");
    db().run("UPDATE relation SET status='ESTABLISHED'");
    press({"#TRAY", "#CHAT"});
    EXPECT_TRUE(shows("With Marian"));
}

TEST_F(StandingsOfAMatch, StayWhenAnAnswerFails) {
    open();
    // A string where a list is expected. The archer's own round can still be shown from the
    // device, while Marian's was only in the answer and goes.
    scores.rounds = "nonsense";
    press("#CLOUDRESYNC");
    EXPECT_TRUE(shows("Total: 47 / 300 :: 1X"));
    EXPECT_FALSE(shows("Marian"));
}

TEST_F(StandingsOfAMatch, AndItsChatOpenFromTheRoundAndWhileItIsShot) {
    settings().set("roundTray", "open");
    nav().go(route::SceneBrowserEvent{.archer = db().currentUserUUID,
                                      .once = {.event = own->eventUUID, .round = own->uuid}});
    settle();
    press("#STANDINGS");
    EXPECT_TRUE(shows("Marian"));
    back();
    press({"#TRAY", "#CHAT"});
    EXPECT_TRUE(shows("Match chat"));
    EXPECT_TRUE(shows(match->name));
    back();

    press("#SCORE_TARGET");
    EXPECT_EQ(where().scene, "sceneEditEnd");
    press({"#MATCHSTANDINGS", "Marian", "Marian"});
    // The app goes to the background with the summary open above the standings. Both must be there
    // afterwards, and each back() closes one of them.
    suspend();
    resume();
    EXPECT_TRUE(shows("Round summary"));
    back();
    EXPECT_TRUE(shows("Total: 54 / 300 :: 3X"));
    back();
    // Arrives while the end is being shot. It is addressed to the match and not to the archer, so
    // it belongs in the match chat.
    talk::arrive({.from = talk::person("Marian"),
                  .to = match->uuid,
                  .words = "Nice end!",
                  .type = XEnumMessageType::TO_MATCH});
    settle();
    press("#MATCHMESSAGES");
    EXPECT_TRUE(shows("Nice end!"));
    back();
    back();
    EXPECT_FALSE(shows("#MATCHSTANDINGS"));
}

}  // namespace
