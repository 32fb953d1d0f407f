/*
 * Opens the details of a tournament that the device knows only by name and goes on from there to
 * its match and its standings. The constructor does the common part: zoe invites the archer, the
 * scene opens, and #CLOUDRESYNC fetches what the service has.
 */
#include "app/Navigation.h"
#include "app/routes/matches.h"
#include "model/matches/XLogicTournament.h"
#include "support/Journey.h"
#include "support/samples/matchInvitation.h"

namespace {

struct TournamentDetails : Connected<Journey> {
    TournamentDetails() {
        restart();
        standIn::Phone zoe = friends::befriend(*this, "zoe");
        friends::invite(zoe, "Sunday Vegas");
        // Has an identifier, a name and an empty description but no matches, so the match pressed
        // in the test must have come with the resync.
        const auto known = XLogicTournament::populateFauxTournament(
            {{"uuid", standIn::rowId(1000)}, {"name", "League"}, {"description", ""}});
        nav().go(route::SceneTournamentDetails{.tournament = known});
        settle();
        EXPECT_TRUE(shows("No Description Given Yet"));
        press("#CLOUDRESYNC");
    }
};

TEST_F(TournamentDetails, LeadToAMatchThatIsJoinedAndShot) {
    press("Sunday Vegas");
    EXPECT_EQ(where().scene, "sceneMatchDetails");
    service.troubles["joinMatch"] = {{standIn::Trouble::Refused}};
    press("#join");
    EXPECT_TRUE(shows("#join")) << "it can be tried again";
    // Keeps the second press from being taken for a double tap with the first.
    advance(1000);
    press("#join");
    EXPECT_FALSE(shows("#join"));
    press("#shoot");
    EXPECT_EQ(where().scene, "sceneBrowserEvent");
    EXPECT_TRUE(find("Sunday Vegas"));
}

TEST_F(TournamentDetails, LeadToTheStandings) {
    press("#STANDINGS");
    EXPECT_EQ(where().scene, "sceneMatchSummary");
    EXPECT_TRUE(shows("Nobody has shot in this match yet."));
    tap("#REORDER");
    advance(100);
    EXPECT_TRUE(find("Lowest score first"));
}

}  // namespace
