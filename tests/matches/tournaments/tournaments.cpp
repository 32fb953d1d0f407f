/*
 * Drives the tournament browser on a simulated screen and checks what it shows, stores and
 * reports. The fixture saves tournaments, opens the browser on them and keeps what its two
 * callbacks deliver in `scored` and `addedTo`, which the tests then compare with real uuids. Since
 * pop-ups and lists take time to appear, a test lets the screen settle before it looks anything
 * up. One test goes without the mouse, and the last uses a tournament that was built from JSON
 * instead of being saved.
 */
#include "app/routes/matches.h"
#include "data/settings/keys.h"
#include "matches/tournaments/XDPickerBrowserTournament.h"
#include "model/journal/XLogicLogEntry.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "support/OnScreen.h"
#include "support/samples/matchRounds.h"

namespace {

const Setting<SortOrder> tournamentOrder{"tournaments_sortOrder", SortOrder::Decreasing};

struct Tournaments : testing::Test, OnScreen {
    Ptr<XLogicTournament> held(const std::string& name, std::int64_t start,
                               XEnumTournamentType type = XEnumTournamentType::COACH_EVENT) {
        const auto tournament = XLogicTournament::createTournament({.type = type});
        tournament->name = name;
        tournament->startDate = start;
        tournament->save();
        return tournament;
    }
    // The round hangs on the archer's TARGET event at that tournament, which is how the browser
    // comes to count it under the tournament's row.
    Ptr<XLogicRound> roundAt(const XLogicTournament& tournament) const {
        const auto event = XLogicEvent::findCategoryEventForArcherAtTournament(me, me, tournament.uuid,
                                                                               XEnumCategoryType::TARGET);
        return shooting::newRound("Vegas 300", {}, event);
    }
    Ptr<XDPickerBrowserTournament> open(const std::vector<Ptr<XLogicTournament>>& tournaments) {
        const auto dispatch = [this](const Uuid& endSet, const std::optional<Uuid>&) { scored = endSet; };
        return show<XDPickerBrowserTournament>(
            {.maxWidth = 300,
             .maxHeight = 400,
             .tournaments = tournaments,
             .sortOrder = tournamentOrder,
             .currentArcherUUID = me,
             .addRoundCallback = [this](const Uuid& tournament) { addedTo = tournament; },
             .onDispatchToEndSetCallback = dispatch,
             .whenEmpty = "None"},
            {.y = 48});
    }

    const Uuid me = db().currentUserUUID;
    // Empty until a callback fires, so a press that reaches neither callback makes the comparison
    // fail.
    std::optional<Uuid> scored, addedTo;
};

TEST_F(Tournaments, OfACoachOpenIntoRounds) {
    const auto spring = held("Spring", 1'000'000), summer = held("Summer", 2'000'000);
    const auto round = roundAt(*spring);
    const auto browser = open({spring, summer});
    settle();
    // Decreasing order puts the later start on top: Summer with 2'000'000 has the smaller y,
    // Spring with 1'000'000 the larger.
    EXPECT_LT(find("Summer")->y, find("Spring")->y);
    browser->switchSortOrder();
    settle();
    EXPECT_LT(find("Spring")->y, find("Summer")->y);

    press("Spring", 2);
    EXPECT_TRUE(shows("Rounds: 1"));
    press("#SCORE_TARGET");
    // Pressing the target must hand over the round's first end set, not the round or the
    // tournament.
    EXPECT_EQ(scored, round->endSets().front()->uuid);
    press("#PLUS");
    EXPECT_EQ(addedTo, spring->uuid);

    const auto later = roundAt(*summer);
    // The browser is already open, so it has to be told of a round that was created behind its
    // back.
    browser->insertNewRound(*later);
    settle();
    EXPECT_TRUE(shows("Vegas 300"));
    browser->tournamentDeleted(summer->uuid);
    // A uuid that is not in the list must pass without effect, as a deletion may concern a
    // tournament that the browser doesn't hold.
    browser->tournamentDeleted(utilsUUID::getUUID());
    settle();
    EXPECT_FALSE(shows("Summer"));
}

TEST_F(Tournaments, AreRenamed) {
    const auto tournament = held("Spring", 1'000'000);
    open({tournament});
    settle();
    press({"Spring", "#TRAY", "#EDIT"});
    // What is typed follows the old name, giving "Spring Cup " with a blank at its end; the screen
    // and the stored row both have it trimmed.
    type(" Cup ");
    press("OK");
    EXPECT_TRUE(shows("Spring Cup"));
    EXPECT_EQ(XLogicTournament::fetchTournamentIfExists(tournament->uuid)->name, "Spring Cup");

    // "Spring Cup" needs no second press here, since its row is still open after the renaming.
    press({"#TRAY", "#CONFIGURE", "#NAME"});
    type(" 2");
    press("OK");
    back();
    EXPECT_TRUE(shows("Spring Cup 2"));
}

TEST_F(Tournaments, AreDescribedByKeysAlone) {
    const auto tournament = held("Spring", 1'000'000);
    open({tournament});
    settle();
    press({"Spring", "#TRAY", "#CONFIGURE"});
    const auto keys = [this](std::initializer_list<const char*> pressed) {
        // Settling after each key lets the focus or a new window arrive before the next key is
        // sent to it.
        for (const char* each : pressed) key(each), settle();
    };
    keys({"tab", "tab", "return"});
    type(" Cup");
    keys({"return", "down", "return"});
    type("On the lawn");
    keys({"return", "down", "return", "tab", "tab", "tab", "tab", "return", "return"});
    EXPECT_TRUE(shows("Archery Range"));
    keys({"escape"});
    EXPECT_TRUE(shows("Spring Cup"));
    // Read from the object that the test holds, so the window must have changed this very record
    // and not merely its row.
    EXPECT_EQ(tournament->description, "On the lawn");
}

TEST_F(Tournaments, OfTheServiceOpenIntoMatches) {
    const std::string type = matchRounds::text(XLogicRoundType::findRoundTypeGivenName("Vegas 300")->uuid);
    const auto matchNamed = [&](const std::string& name) {
        return Json{{"uuid", matchRounds::text(utilsUUID::getUUID())},
                    {"name", name},
                    {"roundTypeUUID", type},
                    {"isPublished", true}};
    };
    Json counted = matchNamed("Gold");
    // Gold alone carries counts. Its zero has to be shown as a number, while a match without
    // counts reads "Unavailable".
    counted["participationCounts"] = {{"invitedCount", 0}, {"joinedCount", 2}};
    const auto found =
        XLogicTournament::populateFauxTournament({{"uuid", matchRounds::text(utilsUUID::getUUID())},
                                                  {"name", "Open"},
                                                  {"tournamentType", "VIRTUAL"},
                                                  {"participationPolicy", "OPEN"},
                                                  {"matches", {counted, matchNamed("Silver")}}});
    // Stops here on a null result, because the browser would otherwise be opened on it.
    ASSERT_TRUE(found);
    open({found});
    settle();
    EXPECT_TRUE(shows("Matches: 2"));
    press("Open", 2);
    EXPECT_TRUE(shows("Invited: 0  Joined: 2"));
    EXPECT_TRUE(shows("Unavailable"));
    press("Gold", 2);
    press({"Open", "#TRAY", "#EDIT"});  // it is not on this device
    EXPECT_FALSE(shows("OK"));
}

}  // namespace
