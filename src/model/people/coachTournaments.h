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

// What the coach has for an archer at one of them: an event for each category, and the rounds of them all.
std::vector<Uuid> fetchCoachedEvents(const Uuid& archerUUID, const Uuid& tournamentUUID);
std::vector<Uuid> fetchCoachedRounds(const Uuid& archerUUID, const Uuid& tournamentUUID);
