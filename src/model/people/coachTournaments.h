#pragma once

#include <string_view>
#include <vector>

#include "base/Uuid.h"
#include "base/json.h"

// The tournaments at which a coach has scored rounds of an archer; team rounds do not count. Each is its row
// of the table `tournament`, with `roundCount` and `logEntryCount`. The newest comes first when `sortOrder`
// is "decreasing"; else they come as they were stored.
std::vector<Json> fetchCoachTournamentsForArcher(const Uuid& ownerUUID, const Uuid& archerUUID,
                                                 std::string_view sortOrder);

// What an archer has shot at one of them, of every category: a coach has an event for each.
std::vector<Uuid> fetchCoachedRounds(const Uuid& archerUUID, const Uuid& tournamentUUID);
