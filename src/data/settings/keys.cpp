#include "data/settings/keys.h"

#include <nlohmann/json.hpp>

#include "base/Error.h"
#include "base/text/numbers.h"

using data::keyText;
using data::setKeyText;

namespace keys {

namespace {

constexpr Key<Uuid> lastLocationUUID{"lastLocationUUID", locationUnspecifiedUUID};

std::string syncStatusKey(const std::string& table) {
    return "masterSyncTableStatus_" + table;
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

Json getCloudMasterTableSyncStatus(const std::string& table) {
    Json status = SqlValue(keyText(syncStatusKey(table))).as<Json>();
    return status.is_object() ? status : Json{{"syncState", "PENDING"}, {"lastRowIdSent", 0}};
}

void setCloudMasterTableSyncStatus(const std::string& table, const Json& status) {
    setKeyText(syncStatusKey(table), SqlValue(status).as<std::string>());
}

Uuid getLastLocationUUID() {
    return lastLocationUUID.get();
}

void setLastLocationUUID(const Uuid& location) {
    if (location != locationVirtualUUID) lastLocationUUID.set(location);
}

}  // namespace keys
