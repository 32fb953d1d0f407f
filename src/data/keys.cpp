/*
 * Reads and writes single values under string keys: the schema version, the progress of the
 * synchronisation, the last scope dates and the last location. The getters fall back to a default
 * while nothing usable is stored, except the one for the version, which throws. Two setters keep
 * the stored value when the new one must not replace it.
 */
#include "data/keys.h"

#include <ctime>
#include <nlohmann/json.hpp>

#include "base/Clock.h"
#include "base/Error.h"
#include "base/numbers.h"

namespace keys {

namespace {

constexpr Key<Uuid> lastLocationUUID{"lastLocationUUID", locationUnspecifiedUUID};
constexpr char lastScopeStartDate[] = "lastScopeStartDate", lastScopeEndDate[] = "lastScopeEndDate";

std::string syncStatusKey(const std::string& table) {
    return "masterSyncTableStatus_" + table;
}

std::int64_t thisDayAt(int monthsAgo, int hour, int minute, int second) {
    const std::time_t now = Clock::epoch();
    std::tm day{};
    localtime_r(&now, &day);
    // mktime carries fields that are out of range: in January the month becomes -1, December of
    // the year before, and one month before 31 March is 31 February, so 3 March, or 2 March in a
    // leap year.
    day.tm_mon -= monthsAgo;
    day.tm_hour = hour;
    day.tm_min = minute;
    day.tm_sec = second;
    // Lets mktime find out whether summer time applies on the new day, which may differ from
    // today.
    day.tm_isdst = -1;
    return std::mktime(&day);
}

}  // namespace

double getDatabaseVersion() {
    const auto version = numberIn(keyText("dbVersion").value_or(""));
    if (!version) throw Error("The dbVersion should never be null");
    return *version;
}

void setDatabaseVersion(double version) {
    // The text must give back exactly the same double, because stepsFrom compares versions with
    // ==.
    setKeyText("dbVersion", textOf(version));
}

void setLatestPullTimeIfGreater(double time) {
    if (time > latestPullTime.get()) latestPullTime.set(time);
}

Json getCloudMasterTableSyncStatus(const std::string& table) {
    Json status = Value(keyText(syncStatusKey(table))).as<Json>();
    // Anything but a JSON object counts as a table of which nothing has been sent yet.
    return status.is_object() ? status : Json{{"syncState", "PENDING"}, {"lastRowIdSent", 0}};
}

void setCloudMasterTableSyncStatus(const std::string& table, const Json& status) {
    setKeyText(syncStatusKey(table), Value(status).as<std::string>());
}

std::int64_t getLastScopeStartDate() {
    // The key is built on each call because its default depends on today: on 15 May the scope runs
    // from 15 April 0:00:00 to 15 May 23:59:59, local time.
    return Key<std::int64_t>{lastScopeStartDate, thisDayAt(1, 0, 0, 0)}.get();
}

std::int64_t getLastScopeEndDate() {
    return Key<std::int64_t>{lastScopeEndDate, thisDayAt(0, 23, 59, 59)}.get();
}

// Always written: what they read as while unset moves on with the days.
void setLastScopeStartDate(std::int64_t date) {
    setKeyText(lastScopeStartDate, std::to_string(date));
}

void setLastScopeEndDate(std::int64_t date) {
    setKeyText(lastScopeEndDate, std::to_string(date));
}

Uuid getLastLocationUUID() {
    return lastLocationUUID.get();
}

void setLastLocationUUID(const Uuid& location) {
    // The virtual location is ignored, so the one before it stays the last.
    if (location != locationVirtualUUID) lastLocationUUID.set(location);
}

}  // namespace keys
