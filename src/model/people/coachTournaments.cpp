#include "model/people/coachTournaments.h"

#include <nlohmann/json.hpp>

#include "data/XLogicDatabase.h"
#include "data/constants/databaseConstants.h"

namespace {

// `which` names `:chosen`.
std::vector<Json> tournaments(const Uuid& owner, const std::string& which, const Uuid& chosen,
                              const std::string& order) {
    Query row(R"(SELECT tournament.*, count(*) AS roundCount,
                        (SELECT count(*) FROM logEntry WHERE recordUUID=tournament.uuid) AS logEntryCount
                 FROM tournament
                 JOIN event ON event.tournamentUUID=tournament.uuid
                 JOIN round ON round.eventUUID=event.uuid
                 LEFT JOIN roundType ON roundType.uuid=round.roundTypeUUID
                 WHERE round.ownerUUID=:owner AND roundType.roundCategoryUUID IS NOT :team AND )" +
                  which + " GROUP BY tournament.uuid ORDER BY " + order,
              {{"owner", owner}, {"team", databaseConstants::roundCategoryFitaTeam}, {"chosen", chosen}});
    std::vector<Json> rows;
    while (row.next()) rows.push_back(row.row());
    return rows;
}

}  // namespace

std::vector<Json> fetchCoachTournamentsForArcher(const Uuid& ownerUUID, const Uuid& archerUUID,
                                                 std::string_view sortOrder) {
    return tournaments(ownerUUID, "event.archerUUID=:chosen", archerUUID,
                       sortOrder == "decreasing" ? "startDate DESC, tournament.rowid" : "tournament.rowid");
}

std::vector<Uuid> fetchCoachedRounds(const Uuid& archerUUID, const Uuid& tournamentUUID) {
    return db().all<Uuid>(R"(SELECT round.uuid FROM round JOIN event ON event.uuid=round.eventUUID
                             WHERE event.archerUUID=:archer AND event.tournamentUUID=:tournament
                             ORDER BY round.rowid)",
                          {{"archer", archerUUID}, {"tournament", tournamentUUID}});
}

Json fetchCoachTournamentsForUUID(const Uuid& tournamentUUID) {
    const auto rows = tournaments(db().currentUserUUID, "tournament.uuid=:chosen", tournamentUUID, "1");
    return rows.empty() ? Json() : rows.front();
}
