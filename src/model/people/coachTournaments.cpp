/*
 * Answers from the local database what a coach has scored for an archer, starting with the
 * tournaments and going on to the events and rounds at one of them. The tournaments come back as
 * plain JSON rows with two counts added, the rest as ids in the order of storing.
 */
#include "model/people/coachTournaments.h"

#include <nlohmann/json.hpp>

#include "data/XLogicDatabase.h"
#include "data/constants/databaseConstants.h"

std::vector<Json> fetchCoachTournamentsForArcher(const Uuid& ownerUUID, const Uuid& archerUUID,
                                                 std::string_view sortOrder) {
    const std::string newestFirst = sortOrder == "decreasing" ? "startDate DESC, " : "";
    // The joins leave one row per round, so count(*) is the number of rounds: an event with 2 and
    // another with 1 give a roundCount of 3. Tournaments without a matching round drop out. LEFT
    // JOIN together with IS NOT keeps rounds whose type is missing here, because NULL IS NOT a
    // value is true, whereas != would lose them.
    Query row(
        R"(SELECT tournament.*, count(*) AS roundCount,
                        (SELECT count(*) FROM logEntry WHERE recordUUID=tournament.uuid) AS logEntryCount
                 FROM tournament
                 JOIN event ON event.tournamentUUID=tournament.uuid
                 JOIN round ON round.eventUUID=event.uuid
                 LEFT JOIN roundType ON roundType.uuid=round.roundTypeUUID
                 WHERE round.ownerUUID=:owner AND roundType.roundCategoryUUID IS NOT :team
                 AND event.archerUUID=:archer
                 GROUP BY tournament.uuid ORDER BY )" +
            newestFirst + "tournament.rowid",
        {{"owner", ownerUUID}, {"team", databaseConstants::roundCategoryFitaTeam}, {"archer", archerUUID}});
    std::vector<Json> rows;
    while (row.next()) rows.push_back(row.row());
    return rows;
}

std::vector<Uuid> fetchCoachedEvents(const Uuid& archerUUID, const Uuid& tournamentUUID) {
    return db().all<Uuid>(
        "SELECT uuid FROM event WHERE archerUUID=:archer AND tournamentUUID=:tournament ORDER BY rowid",
        {{"archer", archerUUID}, {"tournament", tournamentUUID}});
}

// Team rounds are included, unlike in roundCount above.
std::vector<Uuid> fetchCoachedRounds(const Uuid& archerUUID, const Uuid& tournamentUUID) {
    return db().all<Uuid>(R"(SELECT round.uuid FROM round JOIN event ON event.uuid=round.eventUUID
                             WHERE event.archerUUID=:archer AND event.tournamentUUID=:tournament
                             ORDER BY round.rowid)",
                          {{"archer", archerUUID}, {"tournament", tournamentUUID}});
}
