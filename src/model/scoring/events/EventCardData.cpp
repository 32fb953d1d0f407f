/*
 * Reads what a list of events needs in two steps: fetchAll() gets only ids and dates, and fetch()
 * gets the details of one event with a single query. Most values come straight from the event's
 * row, and the counts of rounds, log entries and messages from subqueries. Only completeness may
 * need more, since an event with a match is loaded with its rounds to find out.
 */
#include "model/scoring/events/EventCardData.h"

#include <algorithm>

#include "data/sql/Query.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/events/XLogicEvent.h"

namespace {

// Only counts messages of matches that still exist, since others cannot be opened.
constexpr char eventRow[] = R"(
    SELECT event.uuid, event.ownerUUID, event.locationUUID, archerUUID, lockedToDeviceUUID, categoryType,
           ifnull(event.name, ''), ifnull(date, 0), score, maxScore, shotsTaken, maxShots, hitCount, xCount,
           eventType, hasPicts, isHistorical,
           (SELECT count(*) FROM round WHERE eventUUID=:event),
           (SELECT count(*) FROM logEntry WHERE recordUUID=:event),
           chat.count, ifnull(chat.unread, 0),
           ifnull(tournament.name, ''), tournament.ownerUUID, tournamentType,
           EXISTS (SELECT 1 FROM round JOIN roundType ON roundType.uuid=roundTypeUUID
                   WHERE eventUUID=:event AND matchType<>:none)
    FROM event
    JOIN (SELECT count(*) AS count, sum(isRead=0) AS unread FROM message
          WHERE toUUID IN (SELECT "match".uuid FROM round JOIN "match" ON "match".uuid=matchUUID
                           WHERE eventUUID=:event)) AS chat
    LEFT JOIN tournament ON tournament.uuid=tournamentUUID
    WHERE event.uuid=:event)";

// A match may be decided before its last end, so only the rounds themselves know.
bool areRoundsComplete(const Uuid& event) {
    const auto whole = XLogicEvent::fetchEventIfExists(event);
    return whole && std::ranges::all_of(whole->rounds(), &XLogicRound::isComplete);
}

}  // namespace

std::vector<ListedEvent> ListedEvent::fetchAll(SortOrder byDate, std::optional<int> newest) {
    std::vector<ListedEvent> all;
    // A negative LIMIT means no limit in SQLite.
    Query row("SELECT uuid, ifnull(date, 0) FROM event ORDER BY date DESC, rowid DESC LIMIT :newest",
              {{"newest", newest.value_or(-1)}});
    for (ListedEvent event; row.next(event.uuid, event.date);) all.push_back(event);
    // Reversed only after the limit was applied: of days 1 to 5, the newest 3 in increasing order
    // are 3, 4, 5, not 1, 2, 3.
    if (byDate == SortOrder::Increasing) std::ranges::reverse(all);
    return all;
}

std::optional<EventCardData> EventCardData::fetch(const Uuid& event) {
    // The message subquery aggregates without GROUP BY, so it yields a row even without messages
    // and the JOIN does not lose the event. Its sum is then NULL, which ifnull turns into 0.
    Query row(eventRow, {{"event", event}, {"none", XEnumMatchType::VOID}});
    EventCardData data;
    Totals& totals = data.totals;
    std::string category, type, tournamentName, tournamentType;
    std::optional<Uuid> tournamentOwner;
    bool hasMatch = false;
    // The arguments must stand in the order of the selected columns, so a change to one list needs
    // the same change in the other.
    if (!row.next(data.uuid, data.ownerUUID, data.locationUUID, data.archerUUID, data.lockedToDeviceUUID,
                  category, data.name, data.date,  //
                  totals.score, totals.maxScore, totals.shotsTaken, totals.maxShots, totals.hitCount,
                  totals.xCount,  //
                  type, data.hasPicts, data.isHistorical, data.roundCount, data.logEntryCount,
                  data.messageCount, data.unreadMessageCount,  //
                  tournamentName, tournamentOwner, tournamentType, hasMatch))
        return {};
    data.categoryType = findEnum<XEnumCategoryType>(category);
    data.isComplete =
        hasMatch ? areRoundsComplete(event) : totals.maxShots > 0 && totals.shotsTaken == totals.maxShots;
    data.isCompetition = type == stored(XEnumEventType::COMPETITION);
    // The LEFT JOIN leaves the owner empty if there is no tournament.
    if (tournamentOwner)
        data.tournament = {tournamentName, *tournamentOwner,
                           tournamentType == stored(XEnumTournamentType::COACH_EVENT)};
    return data;
}
