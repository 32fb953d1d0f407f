/*
 * Reads and writes the values in the key table that need more than a plain `Key`: a number that
 * must exist, JSON for each table's progress, defaults that depend on the day, and writes that
 * happen under a condition. Most go through `keyText` and `setKeyText`, with numbers and JSON
 * converted to text on the way.
 */
#include "data/settings/keys.h"

#include <nlohmann/json.hpp>

#include "base/Error.h"
#include "base/text/numbers.h"
#include "base/time/utilsDate.h"
#include "data/XLogicDatabase.h"

using data::keyText;
using data::setKeyText;

namespace keys {

namespace {

constexpr Key<Uuid> lastLocationUUID{"lastLocationUUID", locationUnspecifiedUUID};
constexpr char lastScopeStartDate[] = "lastScopeStartDate", lastScopeEndDate[] = "lastScopeEndDate";

constexpr std::string_view syncStatusOf = "masterSyncTableStatus_";

std::string syncStatusKey(const std::string& table) {
    return std::string(syncStatusOf) + table;
}

}  // namespace

double getDatabaseVersion() {
    const auto version = numberIn(keyText("dbVersion").value_or(""));
    if (!version) throw Error("The dbVersion should never be null");
    return *version;
}

void setDatabaseVersion(double version) {
    setKeyText("dbVersion", textOf(version));
}

void setLatestPullTimeIfGreater(double time) {
    // The stored time only moves forward: with 50 stored, 40 changes nothing and 60 is written.
    if (time > latestPullTime.get()) latestPullTime.set(time);
}

Json getCloudMasterTableSyncStatus(const std::string& table) {
    Json status = SqlValue(keyText(syncStatusKey(table))).as<Json>();
    // A missing entry, or text that is no JSON object, counts as a table of which nothing has been
    // sent yet.
    return status.is_object() ? status : Json{{"syncState", "PENDING"}, {"lastRowIdSent", 0}};
}

void setCloudMasterTableSyncStatus(const std::string& table, const Json& status) {
    setKeyText(syncStatusKey(table), SqlValue(status).as<std::string>());
}

void forgetCloudMasterTableSyncStatus() {
    // Compares the start of the key literally. With LIKE, the underscore in the prefix would match
    // any character.
    db().run("DELETE FROM keyvalue WHERE substr(\"key\", 1, length(:of))=:of", {{"of", syncStatusOf}});
}

std::int64_t getLastScopeStartDate() {
    // Worked out at each call, so an unset date moves along with the calendar.
    const auto unset = utilsDate::localMoment({.months = 1, .hour = 0, .minute = 0, .second = 0});
    return Key<std::int64_t>{lastScopeStartDate, unset}.get();
}

std::int64_t getLastScopeEndDate() {
    const auto unset = utilsDate::localMoment({.hour = 23, .minute = 59, .second = 59});
    return Key<std::int64_t>{lastScopeEndDate, unset}.get();
}

// Always written, since the default is another one every day.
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
    if (location != locationVirtualUUID) lastLocationUUID.set(location);
}

}  // namespace keys
