#include "data/sync/syncedTables.h"

#include <algorithm>

#include "data/sync/utilsCloudState.h"

using data::invitationTable;
using data::SyncedTable;

namespace {

// The change log stores these places.
// clang-format off
constexpr std::string_view precedence[] = {
    "media", "note",
    "user", "relation", "userGroup", "userGroupMap", "team", "teamMap",
    "bow", "quiver", "equipConfig", "arrow", "location", "sighting", "mark",
    "roundType", "roundSet", "roundEnd", "roundArrow",
    "tournament", "match",
    "event", "round", "endSet", "end", "shot", "shotMetric",
    "message", "logEntry", "syslog", "favorite", "report", "notification",
    invitationTable,
};

struct Parent {
    std::string_view table;
    const char* column;
};
constexpr Parent parents[] = {
    {"shotMetric", "shotUUID"},
    {"shot",       "endUUID"},
    {"end",        "setUUID"},
    {"endSet",     "roundUUID"},
    {"round",      "eventUUID"},
    {"mark",       "sightingUUID"},
    {"roundSet",   "roundTypeUUID"},
    {"roundEnd",   "roundSetUUID"},
    {"roundArrow", "roundEndUUID"},
    {"arrow",      "quiverUUID"},
};
// clang-format on

}  // namespace

std::vector<SyncedTable> tablesToSync() {
    std::vector<SyncedTable> tables;
    for (const std::string_view name : precedence) {
        if (name == "relation")
            tables.push_back({name, false, "(requesterUUID=:user OR receiverUUID=:user)"});
        else if (name != invitationTable)
            tables.push_back(
                {.tableName = name, .forcePull = name == "user" && utilsCloudState::getForceUserPull()});
    }
    return tables;
}

const char* parentColumn(std::string_view table) {
    const auto parent = std::ranges::find(parents, table, &Parent::table);
    return parent == std::end(parents) ? nullptr : parent->column;
}

std::optional<int> tablenameToPrecidence(std::string_view table) {
    const auto place = std::ranges::find(precedence, table);
    if (place == std::end(precedence)) return {};
    return int(place - precedence) + 1;
}

bool data::isWrittenByService(std::string_view table) {
    return tablenameToPrecidence(table) || table == "analysis";
}
