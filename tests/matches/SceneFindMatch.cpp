#include "app/Navigation.h"
#include "app/routes/matches.h"
#include "support/Journey.h"
#include "support/samples/matchInvitation.h"

namespace {

struct FindMatch : Connected<Journey> {
    FindMatch() {
        restart();
        // She is an optional because she can only be made after the restart.
        zoe.emplace(friends::befriend(*this, "zoe"));
        advance(63'000);
        settle();
    }
    void openScene() {
        nav().go(route::SceneFindMatch{.archerUUID = db().currentUserUUID});
        settle();
    }
    std::optional<standIn::Phone> zoe;
};

TEST_F(FindMatch, ListsWhatTheServiceHasAndKeepsItWhenThatFails) {
    openScene();
    EXPECT_TRUE(shows("There is no match for you to join right now."));
    friends::invite(*zoe, "Sunday Vegas");
    press("#CLOUDRESYNC");
    EXPECT_TRUE(shows("League"));
    press({"League", "League"});
    EXPECT_TRUE(find("Sunday Vegas"));
    for (const standIn::Trouble& trouble :
         {standIn::Trouble{standIn::Trouble::Refused}, {standIn::Trouble::Empty}}) {
        // Whatever the trouble, the match fetched before has to stay in the list.
        service.troubles["findMatches"] = {trouble};
        press("#CLOUDRESYNC");
        EXPECT_TRUE(shows("League"));
        advance(10'000);  // the toasts
    }
    press("#REORDER");
    EXPECT_TRUE(shows("League"));
}

TEST_F(FindMatch, MakesAWholeMatchOfFriends) {
    openScene();
    press({"#PLUS", "#NEW_TARGET", "#SUBMIT"});
    EXPECT_TRUE(shows("Invite friends")) << "nobody is chosen yet";
    press({"zoe", "#SUBMIT", "FITA 18 Meter", "OK"});
    EXPECT_TRUE(find("#timer"));
    EXPECT_FALSE(find("#numbered")) << "the others have quivers of their own";
    press("#SUBMIT");
    // More than a minute, so that the new match has been sent before the service is asked about
    // it.
    advance(61'000);
    ASSERT_EQ(service.participants.size(), 1u);
    const auto& archers = service.participants.begin()->second;
    EXPECT_EQ(archers.at(friends::myself()), "JOINED");
    EXPECT_EQ(archers.at(zoe->user), "INVITED");
    press("#CLOUDRESYNC");
    EXPECT_TRUE(shows("Friends #1"));
}

}  // namespace
