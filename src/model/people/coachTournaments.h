#pragma once

#include <string_view>
#include <vector>

#include "base/Uuid.h"
#include "base/json.h"

// The tournaments at which a coach has scored rounds of an archer, not counting team rounds. Each has the
// columns of the table `tournament`, and `roundCount` and `logEntryCount`. Newest first if `sortOrder` is
// "decreasing", otherwise in the order of storing.
std::vector<Json> fetchCoachTournamentsForArcher(const Uuid& ownerUUID, const Uuid& archerUUID,
                                                 std::string_view sortOrder);

// The rounds of an archer at one of them, in all categories, for each of which the coach has an event.
std::vector<Uuid> fetchCoachedRounds(const Uuid& archerUUID, const Uuid& tournamentUUID);
