#include "data/sync/inside/holders.h"

#include <string>
#include <vector>

#include "data/XLogicDatabase.h"
#include "data/inside/Sync.h"
#include "data/sync/syncedTables.h"

namespace data {

namespace {

// Shared records of a table, by a statement that finds their identifiers for the row ":uuid" of another.
struct Holders {
    std::string_view table;
    std::string find;
};

// The row at the top above the row of `table` that `row` gives in SQL.
Holders topAbove(const SyncedTable& table, const std::string& row) {
    const Whole& whole = table.partOf;
    if (whole.table.empty()) return {table.tableName, row};
    return topAbove(*tableOfService(whole.table), "(SELECT " + quotedName(whole.column) + " FROM " +
                                                      quotedName(table.tableName) + " WHERE uuid=" + row +
                                                      ")");
}

std::vector<Holders> holdersOf(const SyncedTable& table) {
    const Holders top = topAbove(table, ":uuid");
    std::vector<Holders> all{{top.table, "SELECT " + top.find}};
    for (const SyncedTable& user : tablesOfService())
        if (user.uses.table == top.table)
            all.push_back({user.partOf.table, "SELECT " + quotedName(user.partOf.column) + " FROM " +
                                                  quotedName(user.tableName) + " WHERE " +
                                                  quotedName(user.uses.column) + "=" + top.find});
    return all;
}

// Of a table of the service. The one at the top comes first.
const std::vector<Holders>& holdersOf(std::string_view table) {
    static const auto holders = [] {
        TextMap<std::vector<Holders>> byTable;
        for (const SyncedTable& each : tablesOfService()) byTable.emplace(each.tableName, holdersOf(each));
        return byTable;
    }();
    return holders.find(table)->second;
}

}  // namespace

std::optional<Uuid> eventAbove(std::string_view table, const Uuid& uuid) {
    const Holders& top = holdersOf(table).front();
    return top.table == "event" ? db().first<Uuid>(top.find, {{"uuid", uuid}}) : std::nullopt;
}

std::string lacks(std::string_view table, std::string_view column, std::string_view other,
                  std::string_view otherColumn) {
    return "NOT EXISTS (SELECT 1 FROM " + quotedName(other) + " AS other WHERE other." +
           quotedName(otherColumn) + '=' + quotedName(table) + '.' + quotedName(column) + ')';
}

void outdateHoldersOf(std::string_view table, const Uuid& uuid) {
    for (const Holders& of : holdersOf(table)) {
        std::set<Uuid>* const touched = of.table == "event" ? db().sync().touchedEvents : nullptr;
        if (!touched && !db().hasCached(of.table)) continue;  // a first synchronisation writes 50,000 rows
        for (const Uuid& holder : db().all<Uuid>(of.find, {{"uuid", uuid}})) {
            db().uncache(of.table, holder);
            if (!touched) continue;
            holder.isEmpty() ? mayHoldOrphans.set(true) : void(touched->insert(holder));
        }
    }
}

}  // namespace data
