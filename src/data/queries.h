#pragma once

#include <cstdint>

#include "base/Uuid.h"

// Counts over the whole database, for screens.

// Scored shots, and unscored ones that were entered as a number in the journal.
struct ShotCounts {
    std::int64_t total = 0;
    std::int64_t lastSevenDays = 0;  // since this time of day seven days ago
};
ShotCounts getShotCounts();
int getScoredShotCount();
bool hasScoredShots();

int countOfSetClusters();
int countOfRoundClusters();
int countOfEventClusters();

bool hasSampleData();
Uuid mostRecentLocationUUID();  // of the latest event; else "unspecified"
