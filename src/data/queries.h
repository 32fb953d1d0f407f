#pragma once

#include <cstdint>

#include "base/Uuid.h"

// What screens ask of the database as a whole.

// Scored shots, and those that the journal only counts.
struct ShotCounts {
    std::int64_t total = 0;
    std::int64_t thisWeek = 0;  // since this time of day seven days ago
};
ShotCounts getShotCounts();
int getScoredShotCount();
bool hasScoredShots();

bool hasSampleData();
Uuid mostRecentLocationUUID();  // of the latest event whose location still exists; else the unspecified one
