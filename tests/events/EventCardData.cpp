/*
 * Builds two events directly in the database and checks the numbers that their cards show. The cup
 * has several rounds, log entries and messages at once, so a query that joined these tables
 * without care would count some of them repeatedly. The other event has a single log entry and
 * shows that missing rounds and messages count as zero.
 */
#include "model/scoring/events/EventCardData.h"
#include "model/scoring/XLogicRound.h"

#include <gtest/gtest.h>

#include "model/scoring/events/XLogicEvent.h"
#include "support/DatabaseRun.h"
#include "support/shooting.h"

using namespace shooting;

TEST(EventCardData, CountsEachThingOnce) {
    const DatabaseRun run;
    const auto plain = newEvent(), cup = newEvent();
    const Uuid match = utilsUUID::getUUID(), tournament = utilsUUID::getUUID(), me = db().currentUserUUID;
    const Uuid endedMatch = utilsUUID::getUUID();  // its chat cannot be opened any more
    shoot(*newRound("Vegas 300", {}, cup), "X 9 M");
    newRound("Vegas 300", {}, cup);
    // Without a WHERE this reaches both rounds made so far; the third is created in the next
    // statement and gets the ended match. Two rounds thus share one match, and counting its three
    // messages per round would give 6.
    db().run("UPDATE round SET matchUUID=:match", {{"match", match}});
    db().run("UPDATE round SET matchUUID=:match WHERE uuid=:round",
             {{"match", endedMatch}, {"round", newRound("Vegas 300", {}, cup)->uuid}});
    db().run(R"(INSERT INTO "match" (uuid, ownerUUID, tournamentUUID, startDate, endDate)
                VALUES (:uuid, :me, :tournament, 0, 0))",
             {{"uuid", match}, {"me", me}, {"tournament", tournament}});
    db().run("UPDATE event SET tournamentUUID=:tournament WHERE uuid=:cup",
             {{"tournament", tournament}, {"cup", cup->uuid}});
    db().run(
        "INSERT INTO tournament (uuid, ownerUUID, participationPolicy, tournamentType, name, startDate, "
        "endDate, maxArchers) VALUES (:uuid, :me, 'OPEN', 'VIRTUAL', 'Cup', 0, 0, 0)",
        {{"uuid", tournament}, {"me", me}});
    // Three of the five messages go to the match, one of them unread, which gives the 3 and 1
    // expected below. Those to the archer and to the ended match must not count.
    for (const auto& [to, isRead] : {std::pair{match, 0}, {match, 1}, {match, 1}, {me, 0}, {endedMatch, 0}})
        db().run(
            "INSERT INTO message (uuid, ownerUUID, fromUUID, toUUID, content, isRead) "
            "VALUES (:uuid, :me, :me, :to, 'Hi', :isRead)",
            {{"uuid", utilsUUID::getUUID()}, {"me", me}, {"to", to}, {"isRead", isRead}});
    for (const Uuid& event : {plain->uuid, cup->uuid, cup->uuid})
        db().run(
            "INSERT INTO logEntry (uuid, ownerUUID, logEntryType, recordUUID, date) "
            "VALUES (:uuid, :me, 'EVENT', :event, 0)",
            {{"uuid", utilsUUID::getUUID()}, {"me", me}, {"event", event}});
    // The statements above went past the objects already loaded, so these are dropped before the
    // cards are fetched.
    db().uncacheAll();

    const auto all = ListedEvent::fetchAll(SortOrder::Increasing);
    ASSERT_EQ(all.size(), 2);
    const auto counts = [](const EventCardData& data) {
        return std::tuple(data.roundCount, data.logEntryCount, data.messageCount, data.unreadMessageCount);
    };
    EXPECT_EQ(counts(EventCardData::fetch(all[0].uuid).value()), std::tuple(0, 1, 0, 0));
    const auto card = EventCardData::fetch(all[1].uuid).value();
    EXPECT_EQ(counts(card), std::tuple(3, 2, 3, 1));
    EXPECT_EQ(card.tournament.value().name, "Cup");
    EXPECT_EQ(card.totals, cup->totals);
    // The uuid of a match belongs to no event, so there is no card.
    EXPECT_FALSE(EventCardData::fetch(match));
}
