#include "app/routes/matches.h"
#include "app/routes/social.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/shots/XLogicShot.h"
#include "support/OnScreen.h"
#include "support/samples/matchRounds.h"

using matchRounds::text;

namespace {

struct ShootingAlong : testing::Test, Connected<OnScreen> {
    void waitForTheCloud() {  // which is asked every minute
        advance(61'000);
        settle();
    }
    // Empties the page first, so that the panel is built anew from the current data and the texts
    // of an earlier one cannot satisfy a check.
    void open(auto route) {
        page->purgeContainedItems();
        page->appendItem(nav().panel(route, {304, 430}), {.y = 48});
        settle();
    }
};

// Pushes a copy of a record of this device, as if it had been made on the phone.
void push(standIn::Phone& phone, const char* table, const Uuid& uuid, const Uuid& match) {
    Json row = db().row(table, uuid);
    // Owner and row number belong to this device's database; the copy is to be zoe's.
    row.erase("ownerUUID");
    row.erase("rowid");
    // The round was shot here outside the match, so the copy has to be tied to it.
    if (std::string_view(table) == "round") row["matchUUID"] = text(match);
    // The copies get other identifiers. Records that both databases have from the start keep theirs.
    for (const char* key : {"uuid", "eventUUID", "roundUUID", "setUUID", "endUUID"})
        if (row.contains(key)) row[key] = "F" + row[key].get<std::string>().substr(1);
    phone.push(table, row);
}

TEST_F(ShootingAlong, TwoArchersSeeEachOtherAsFarAsTheyHaveShotAndChat) {
    const auto match = matchRounds::newMatch("Vegas 300");
    match->announceParticipants({});
    const auto own = matchRounds::ownRoundIn(*match);
    shooting::shoot(*own, "X 10 9  9 9 M");
    // The match has to reach the service before zoe can join it.
    waitForTheCloud();

    standIn::Phone zoe = phone("zoe");
    zoe.get("joinMatch/" + text(match->uuid));
    const auto theirs = shooting::newRound("Vegas 300");
    shooting::shoot(*theirs, "X X X  8 8 8  7 7 7");
    // Goes from the event down to the shots, so that each record follows the one it refers to.
    push(zoe, "event", theirs->eventUUID, match->uuid);
    push(zoe, "round", theirs->uuid, match->uuid);
    for (const auto& set : theirs->endSets()) {
        push(zoe, "endSet", set->uuid, match->uuid);
        for (const auto& end : set->ends()) {
            push(zoe, "end", end->uuid, match->uuid);
            for (const auto& shot : end->shots()) push(zoe, "shot", shot->uuid, match->uuid);
        }
    }
    open(route::XDWidgetMatchStandings{.matchUUID = match->uuid, .currentArcherUUID = db().currentUserUUID});
    EXPECT_TRUE(shows("Total: 47 / 300 :: 1X"));
    EXPECT_TRUE(shows("zoe"));
    // Zoe has shot 30 + 24 + 21 = 75, but the archer has finished only two ends, so 54 is shown.
    EXPECT_TRUE(shows("Total: 54 / 300 :: 3X"));

    zoe.push("message", {{"uuid", standIn::rowId(1)},
                         {"fromUUID", zoe.user},
                         {"toUUID", text(match->uuid)},
                         {"messageType", "TO_MATCH"},
                         {"content", "Three in the X!"}});
    waitForTheCloud();
    open(route::XDWidgetMessages{.toUUID = match->uuid, .messageType = XEnumMessageType::TO_MATCH});
    EXPECT_TRUE(shows("Three in the X!"));
}

}  // namespace
