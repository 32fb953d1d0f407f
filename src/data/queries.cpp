#include "data/queries.h"

#include <ctime>

#include "base/Clock.h"
#include "data/XLogicDatabase.h"
#include "data/constants/databaseConstants.h"
#include "data/enums.h"
#include "data/migrations/schema.h"

namespace {

std::int64_t aWeekAgo() {
    const std::time_t now = Clock::epoch();
    std::tm local{};
    localtime_r(&now, &local);
    local.tm_mday -= 7;
    local.tm_isdst = -1;  // summer time may have come or gone since
    return mktime(&local);
}

}  // namespace

ShotCounts getShotCounts() {
    Query sums(R"(SELECT count(*), count(*) FILTER (WHERE date>:start) FROM shot WHERE score IS NOT NULL
                  UNION ALL
                  SELECT sum(intValue), sum(intValue) FILTER (WHERE date>:start) FROM logEntry
                  WHERE logEntryType=:shots)",
               {{"start", aWeekAgo()}, {"shots", XEnumLogEntryType::SHOTS}});
    ShotCounts counts;
    while (sums.next()) {
        counts.total += sums[0].as<std::int64_t>();
        counts.thisWeek += sums[1].as<std::int64_t>();
    }
    return counts;
}

int getScoredShotCount() {
    return *db().first<int>("SELECT count(score) FROM shot");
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
