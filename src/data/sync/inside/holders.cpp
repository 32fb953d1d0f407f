/*
 * Finds the shared records that contain a given row and removes them from the cache, so that they
 * are loaded again. The SQL for this is built once per table: it climbs from the row to its
 * topmost parent through nested subqueries, and adds the records that use that parent. It is then
 * run with the row's identifier as ":uuid". A row that has a parent must therefore still be in the
 * database when its holders are looked up.
 */
#include "data/sync/inside/holders.h"

#include <string>
#include <vector>

#include "data/XLogicDatabase.h"
#include "data/inside/Sync.h"
#include "data/sync/syncedTables.h"

namespace data {

namespace {

// The shared records of `table` that hold some row; `find` is SQL for their identifiers, given the row's
// ":uuid".
struct Holders {
    std::string_view table;
    std::string find;
};

// The topmost parent of a row of `table`; `row` is SQL for the row's identifier.
Holders topAbove(const SyncedTable& table, const std::string& row) {
    // For `mark` this gives the table `sighting` and, quotes aside, "(SELECT sightingUUID FROM
    // mark WHERE uuid=:uuid)". Each further level wraps the SQL so far in another subquery.
    const Parent& parent = table.partOf;
    if (parent.table.empty()) return {table.tableName, row};
    return topAbove(*tableOfService(parent.table), "(SELECT " + quotedName(parent.column) + " FROM " +
                                                       quotedName(table.tableName) + " WHERE uuid=" + row +
                                                       ")");
}

std::vector<Holders> holdersOf(const SyncedTable& table) {
    const Holders top = topAbove(table, ":uuid");
    std::vector<Holders> all{{top.table, "SELECT " + top.find}};
    // Rounds use a round type, so a change to a `roundEnd` concerns its `roundType` and also the
    // events of all rounds with that type.
    for (const SyncedTable& user : tablesOfService())
        if (user.uses.table == top.table)
            all.push_back({user.partOf.table, "SELECT " + quotedName(user.partOf.column) + " FROM " +
                                                  quotedName(user.tableName) + " WHERE " +
                                                  quotedName(user.uses.column) + "=" + top.find});
    return all;
}

// The topmost parent comes first.
const std::vector<Holders>& holdersOf(std::string_view table) {
    static const auto holders = [] {
        TextMap<std::vector<Holders>> byTable;
        for (const SyncedTable& each : tablesOfService()) byTable.emplace(each.tableName, holdersOf(each));
        return byTable;
    }();
    // `table` must be one of `tablesOfService`, since a match is taken for granted.
    return holders.find(table)->second;
}

}  // namespace

// For an event the query is just "SELECT :uuid", which gives the identifier back without looking
// whether the row exists.
std::optional<Uuid> eventAbove(std::string_view table, const Uuid& uuid) {
    const Holders& top = holdersOf(table).front();
    return top.table == "event" ? db().first<Uuid>(top.find, {{"uuid", uuid}}) : std::nullopt;
}

// A row whose `column` is NULL equals nothing and so meets the condition too. The alias keeps the
// two sides apart even if both are the same table.
std::string lacks(std::string_view table, std::string_view column, std::string_view other,
                  std::string_view otherColumn) {
    return "NOT EXISTS (SELECT 1 FROM " + quotedName(other) + " AS other WHERE other." +
           quotedName(otherColumn) + '=' + quotedName(table) + '.' + quotedName(column) + ')';
}

void uncacheHoldersOf(std::string_view table, const Uuid& uuid) {
    for (const Holders& of : holdersOf(table)) {
        // Set while the result of `noteEvents` is held. Events must then be looked up even if none
        // is cached.
        std::set<Uuid>* const touched = of.table == "event" ? db().sync().touchedEvents : nullptr;
        if (!touched && !db().hasCached(of.table)) continue;  // the first synchronisation writes 50,000 rows
        for (const Uuid& holder : db().all<Uuid>(of.find, {{"uuid", uuid}})) {
            db().uncache(of.table, holder);
            if (!touched) continue;
            // An empty holder means that the climb broke off, as for a shot whose end is not here:
            // a subquery without a row yields NULL.
            holder.isEmpty() ? mayHoldOrphans.set(true) : void(touched->insert(holder));
        }
    }
}

}  // namespace data
