/*
 * Describes in one constant list how each table takes part in the exchange with the service, and
 * answers questions from it. Parents stand before their parts, so going through the list forwards
 * meets a whole before what belongs to it. Lookups compare names exactly and return pointers into
 * the list, which stay valid as long as the program runs. The position in the list also serves as
 * a number, so the order of the entries is data and not just layout.
 */
#include "data/sync/syncedTables.h"

#include <algorithm>

#include "data/sync/utilsCloudState.h"

using data::SyncedTable;

namespace data {

namespace {

using enum SpecialColumn::Rule;
using enum Parent::Orphans;

// The order in which records are sent. The change log stores the place of a table in this list.
// clang-format off
const SyncedTable tables[] = {
    {.tableName = "media"},
    {.tableName = "note",       .columns = {{"noteTypeUUID", Unread}}},
    {.tableName = "user",       .columns = {{"syncState", Unread}}},
    {.tableName = "relation",   .hasOwnerUUID = false, .where = "(requesterUUID=:user OR receiverUUID=:user)"},
    {.tableName = "userGroup"},
    {.tableName = "userGroupMap"},
    {.tableName = "team"},
    {.tableName = "teamMap"},

    {.tableName = "bow"},
    {.tableName = "quiver"},
    {.tableName = "equipConfig"},
    {.tableName = "arrow",      .partOf = {"quiver", "quiverUUID", Kept}},
    {.tableName = "location",   .columns = {{"isOutdoor", Local}}, .hasBuiltInRows = true},
    {.tableName = "sighting",   .columns = {{"syncState", Unread}}},
    {.tableName = "mark",       .partOf = {"sighting", "sightingUUID"}},

    {.tableName = "roundType",  .columns = {{"useCount", Local}}, .hasBuiltInRows = true},
    {.tableName = "roundSet",   .partOf = {"roundType", "roundTypeUUID", KeptWhenFound}, .hasBuiltInRows = true},
    {.tableName = "roundEnd",   .partOf = {"roundSet", "roundSetUUID", KeptWhenFound}, .hasBuiltInRows = true},
    {.tableName = "roundArrow", .partOf = {"roundEnd", "roundEndUUID", KeptWhenFound}, .hasBuiltInRows = true},

    {.tableName = "tournament"},
    {.tableName = "match"},
    {.tableName = "event",      .columns = {{"lockedToDeviceUUID", Cleared}}},
    {.tableName = "round",      .partOf = {"event", "eventUUID"}, .uses = {"roundType", "roundTypeUUID"}},
    {.tableName = "endSet",     .partOf = {"round", "roundUUID"}},
    {.tableName = "end",        .partOf = {"endSet", "setUUID"},
     .columns = {{"matchMetrics", Cleared}, {"roundEndUUID", Cleared}, {"firstPlacementTime", Cleared}}},
    {.tableName = "shot",       .partOf = {"end", "endUUID"},
     .columns = {{"angle", Cleared}, {"distance", Cleared}, {"score", Cleared}, {"scoreString", Cleared},
                 {"scoringSpot", Cleared}, {"date", Cleared}, {"arrowUUID", Cleared},
                 {"equipConfigUUID", Cleared}, {"clusterShotNumber", Cleared}, {"arrowNumber", Local}}},
    {.tableName = "shotMetric", .partOf = {"shot", "shotUUID"}},

    {.tableName = "message",    .columns = {{"isRead", Local}}},
    {.tableName = "logEntry"},
    {.tableName = "syslog"},
    {.tableName = "favorite"},
    {.tableName = "report",
     .columns = {{"serverCounts", Answer}, {"serverConstraintSpace", Answer}, {"serverGraphData", Answer}}},
    {.tableName = "notification"},

    {.tableName = "matchToArcherMap", .partOf = {"match", "matchUUID"}, .way = SyncedTable::Sent},
    {.tableName = "analysis",   .partOf = {"shot", "uuid"},
     .columns = {{"angle", Cleared}, {"distance", Cleared}, {"arrowNumber", Cleared}}, .way = SyncedTable::Received},
};
// clang-format on

}  // namespace

std::span<const SyncedTable> tablesOfService() {
    return tables;
}

// Searches the list from the start and matches upper and lower case exactly, so "endset" does not
// find `endSet`.
const SyncedTable* tableOfService(std::string_view name) {
    const auto table = std::ranges::find(tables, name, &SyncedTable::tableName);
    return table == std::end(tables) ? nullptr : &*table;
}

// Climbs one parent per call: "shot", "end", "endSet", "round", "event". This ends because no
// table in the list is above itself. An unknown name comes back unchanged, and then, as for a
// table without a parent, the result is a view of the caller's text.
std::string_view topOf(std::string_view table) {
    const SyncedTable* const known = tableOfService(table);
    return known && !known->partOf.table.empty() ? topOf(known->partOf.table) : table;
}

bool isSent(std::string_view table, std::string_view column) {
    // Columns that stay here whatever the table, so they need no entry of their own in the list.
    constexpr std::string_view ofThisDevice[] = {"rowid", "created_at", "updated_at", "serverUpdateSeconds",
                                                 "syncState"};
    const SyncedTable* const known = tableOfService(table);
    // A column without a rule counts as sent, even if the table has no such column. `Cleared`
    // concerns incoming updates alone, so those columns are sent too: for "shot" the result is
    // true for "score" and false for "arrowNumber", which is `Local`. The `way` of the table is
    // not considered here.
    return known && std::ranges::count(ofThisDevice, column) == 0 &&
           std::ranges::none_of(known->columns, [&](const SpecialColumn& special) {
               return special.name == column && special.rule != Cleared;
           });
}

}  // namespace data

std::vector<SyncedTable> tablesToSync() {
    std::vector<SyncedTable> synced;
    // Works on copies, so that `forcePull` can be set for this call while the constant list keeps
    // false.
    for (SyncedTable table : data::tablesOfService()) {
        // Leaves out `matchToArcherMap`, which is only sent, and `analysis`, which is only
        // received.
        if (table.way != SyncedTable::Both) continue;
        // The state of the account is asked for the `user` table alone; the others keep false.
        table.forcePull = table.tableName == "user" && utilsCloudState::isReturningToAccount();
        synced.push_back(table);
    }
    return synced;
}

// An unknown table gives nullptr as well, so the result does not tell it from one without a
// parent.
const char* parentColumn(std::string_view table) {
    const SyncedTable* const known = data::tableOfService(table);
    return known ? known->partOf.column : nullptr;
}

std::optional<int> tablenameToPrecidence(std::string_view table) {
    const SyncedTable* const known = data::tableOfService(table);
    // A table that is only received has no number, as its rows are not sent.
    if (!known || known->way == SyncedTable::Received) return {};
    // The distance from the start of the list, plus 1: `media` is 1, `quiver` 10 and `arrow` 12,
    // so a quiver goes before its arrows. Since the change log stores these numbers, a table
    // inserted in the middle would shift the meaning of entries already stored for those after it.
    return int(known - data::tablesOfService().data()) + 1;
}
