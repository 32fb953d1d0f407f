#include "data/queries.h"

#include "base/time/utilsDate.h"
#include "data/XLogicDatabase.h"
#include "data/constants/databaseConstants.h"
#include "data/enums.h"
#include "data/migrations/schema.h"

ShotCounts getShotCounts() {
    Query sums(R"(SELECT count(*), count(*) FILTER (WHERE date>:start) FROM shot WHERE score IS NOT NULL
                  UNION ALL
                  SELECT sum(intValue), sum(intValue) FILTER (WHERE date>:start) FROM logEntry
                  WHERE logEntryType=:shots)",
               {{"start", utilsDate::localMoment({.days = 7})}, {"shots", XEnumLogEntryType::SHOTS}});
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

bool hasScoredShots() {
    return db().first<int>("SELECT 1 FROM shot WHERE score IS NOT NULL LIMIT 1").has_value();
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
