#include "data/queries.h"

#include "base/time/utilsDate.h"
#include "data/XLogicDatabase.h"
#include "data/constants/databaseConstants.h"
#include "data/enums.h"
#include "data/migrations/schema.h"

// An arrow has the date at which it was entered, which may be long after its end was shot, so the end's time
// counts. Ends from the service have only the date of their end-set. The week has a query of its own, so that
// the index of scored shots spares it the other years.
ShotCounts getShotCounts() {
    Query sums(R"(SELECT count(*),
                         (SELECT count(*) FROM shot WHERE score IS NOT NULL AND date>:start AND ifnull(
                             (SELECT ifnull(firstPlacementTime, endSet.date)
                              FROM "end" JOIN endSet ON endSet.uuid=setUUID WHERE "end".uuid=endUUID),
                             date)>:start)
                  FROM shot WHERE score IS NOT NULL
                  UNION ALL
                  SELECT sum(CAST(intValue AS INTEGER)),
                         sum(CAST(intValue AS INTEGER)) FILTER (WHERE date>:start) FROM logEntry
                  WHERE logEntryType=:shots)",
               {{"start", utilsDate::localMoment({.days = 7})}, {"shots", XEnumLogEntryType::SHOTS}});
    ShotCounts counts;
    for (std::int64_t total = 0, lastSevenDays = 0; sums.next(total, lastSevenDays);) {
        counts.total += total;
        counts.lastSevenDays += lastSevenDays;
    }
    return counts;
}

int getScoredShotCount() {
    return *db().first<int>("SELECT count(*) FROM shot WHERE score IS NOT NULL");
}

bool hasScoredShots() {
    return db().first<int>("SELECT 1 FROM shot WHERE score IS NOT NULL LIMIT 1").has_value();
}

int countOfSetClusters() {
    return *db().first<int>("SELECT count(setUUID) FROM setClusterEnabled");
}

int countOfRoundClusters() {
    return *db().first<int>("SELECT count(roundUUID) FROM roundClusterEnabled");
}

int countOfEventClusters() {
    return *db().first<int>("SELECT count(eventUUID) FROM eventClusterEnabled");
}

bool hasSampleData() {
    return doesQueryHaveResult("SELECT 1 FROM event WHERE isSample=1");
}

Uuid mostRecentLocationUUID() {
    const auto location = db().first<Uuid>(R"(
        SELECT location.uuid FROM event JOIN location ON location.uuid=event.locationUUID
        WHERE location.isDeleted IS NOT 1 ORDER BY event.date DESC LIMIT 1)");
    return location.value_or(databaseConstants::locationUnspecifiedUUID);
}
