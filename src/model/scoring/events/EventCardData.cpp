#include "model/scoring/events/EventCardData.h"

#include <algorithm>
#include <set>

#include "data/conversations.h"
#include "data/sql/Query.h"
#include "model/matches/XLogicMatch.h"
#include "model/scoring/events/XLogicEvent.h"

namespace {

// Each table is counted once, in groups: thousands of events are told faster so than by a count for each.
constexpr char eventRows[] = R"(
    SELECT event.uuid, event.ownerUUID, event.locationUUID, archerUUID, lockedToDeviceUUID, categoryType,
           ifnull(event.name, ''), ifnull(date, 0), score, maxScore, shotsTaken, maxShots, hitCount, xCount,
           eventType, hasPicts, isHistorical,
           ifnull(rounds.count, 0), ifnull(entries.count, 0), ifnull(chat.count, 0), ifnull(chat.unread, 0),
           ifnull(tournament.name, ''), tournament.ownerUUID, tournamentType
    FROM event
    LEFT JOIN tournament ON tournament.uuid=tournamentUUID
    LEFT JOIN (SELECT eventUUID, count(*) AS count FROM round GROUP BY 1) AS rounds
           ON rounds.eventUUID=event.uuid
    LEFT JOIN (SELECT recordUUID, count(*) AS count FROM logEntry GROUP BY 1) AS entries
           ON entries.recordUUID=event.uuid
    LEFT JOIN (SELECT eventUUID, count(*) AS count, sum(isRead=0) AS unread
               FROM (SELECT DISTINCT eventUUID, matchUUID FROM round
                     WHERE matchUUID IN (SELECT uuid FROM "match"))
               JOIN message ON toUUID=matchUUID GROUP BY 1) AS chat
           ON chat.eventUUID=event.uuid
    ORDER BY date DESC, event.rowid DESC LIMIT :newest)";

struct TournamentRow {
    std::string name, type;
    std::optional<Uuid> owner;

    std::optional<EventCardData::Tournament> told() const {
        if (!owner) return {};
        return {{name, *owner, type == stored(XEnumTournamentType::COACH_EVENT)}};
    }
};

}  // namespace

std::vector<EventCardData> EventCardData::fetchAll(SortOrder byDate, std::optional<int> newest) {
    std::vector<EventCardData> all;
    Query row(eventRows, {{"newest", newest.value_or(-1)}});
    EventCardData data;
    Totals& totals = data.totals;
    std::string category, type;
    TournamentRow tournament;
    while (row.next(data.uuid, data.ownerUUID, data.locationUUID, data.archerUUID, data.lockedToDeviceUUID,
                    category, data.name, data.date,  //
                    totals.score, totals.maxScore, totals.shotsTaken, totals.maxShots, totals.hitCount,
                    totals.xCount,  //
                    type, data.hasPicts, data.isHistorical, data.roundCount, data.logEntryCount,
                    data.messageCount, data.unreadMessageCount,  //
                    tournament.name, tournament.owner, tournament.type)) {
        data.categoryType = findEnum<XEnumCategoryType>(category);
        data.isCompetition = type == stored(XEnumEventType::COMPETITION);
        data.tournament = tournament.told();
        all.push_back(data);
    }
    if (byDate == SortOrder::Increasing) std::ranges::reverse(all);
    return all;
}

EventCardData EventCardData::fromEvent(const XLogicEvent& event) {
    EventCardData data{.uuid = event.uuid,
                       .ownerUUID = event.ownerUUID,
                       .locationUUID = event.locationUUID,
                       .archerUUID = event.archerUUID,
                       .lockedToDeviceUUID = event.lockedToDeviceUUID,
                       .categoryType = event.categoryTypeEnum,
                       .name = event.name,
                       .date = event.date,
                       .totals = event.totals,
                       .isCompetition = event.eventTypeEnum == XEnumEventType::COMPETITION,
                       .hasPicts = event.hasPicts,
                       .isHistorical = event.isHistorical,
                       .roundCount = int(event.rounds().size()),
                       .logEntryCount = event.logEntryCount()};
    std::set<Uuid> matches;
    for (const auto& round : event.rounds())
        if (XLogicMatch::fetchMatchIfExists(round->matchUUID)) matches.insert(*round->matchUUID);
    for (const Uuid& match : matches) {
        data.messageCount += countMatchMessages(match);
        data.unreadMessageCount += countUnreadMatchMessages(match);
    }
    Query row("SELECT ifnull(name, ''), ownerUUID, tournamentType FROM tournament WHERE uuid=:uuid",
              {{"uuid", event.tournamentUUID}});
    if (TournamentRow tournament; row.next(tournament.name, tournament.owner, tournament.type))
        data.tournament = tournament.told();
    return data;
}
