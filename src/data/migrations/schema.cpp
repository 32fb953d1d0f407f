#include "data/migrations/schema.h"

#include "base/Error.h"
#include "base/log.h"
#include "data/XLogicDatabase.h"
#include "data/sql/Transaction.h"

using data::DateColumns;
using data::TableColumn;
using std::string;

bool doesTableExist(std::string_view table) {
    return doesQueryHaveResult("SELECT 1 FROM sqlite_master WHERE type='table' AND name=:table",
                               {{"table", table}});
}

bool doesTableHaveColumn(std::string_view table, std::string_view column) {
    return doesQueryHaveResult("SELECT 1 FROM pragma_table_info(:table) WHERE name=:column",
                               {{"table", table}, {"column", column}});
}

bool isRowNotNull(std::string_view table, std::string_view column) {
    // Without this check a missing table would look like a column that allows NULL.
    if (!doesTableExist(table))
        throw Error("calling XLogicDatabase:isRowNotNull on table that does not exist: " + string(table));
    return doesQueryHaveResult("SELECT 1 FROM pragma_table_info(:table) WHERE name=:column AND \"notnull\"",
                               {{"table", table}, {"column", column}});
}

bool doesQueryHaveResult(std::string_view query, Params params) {
    return Query(query, params).next();
}

bool doesRowExist(std::string_view table, const Uuid& uuid) {
    return doesQueryHaveResult("SELECT 1 FROM " + quotedName(table) + " WHERE uuid=:uuid", {{"uuid", uuid}});
}

bool doesScoringMapExist(const Uuid& faceGroupUUID, const Uuid& scoringStyleUUID) {
    return doesQueryHaveResult(
        "SELECT 1 FROM faceGroupToScoreStyle WHERE faceGroupUUID=:group AND scoringStyleUUID=:style",
        {{"group", faceGroupUUID}, {"style", scoringStyleUUID}});
}

namespace {

const string secondsNow = "strftime('%s', 'now')";

string updateTrigger(std::string_view table) {
    // Runs after the update and so also replaces an updated_at that the statement set itself. Its
    // own UPDATE does not fire it again unless recursive triggers are switched on; SQLite has them
    // off by default.
    return "CREATE TRIGGER " + quotedName(string(table) + "_update_trigger") + " AFTER UPDATE ON " +
           quotedName(table) + " BEGIN UPDATE " + quotedName(table) + " SET updated_at=" + secondsNow +
           " WHERE uuid=new.uuid; END;";
}

}  // namespace

void createTable(std::string_view table, const std::vector<TableColumn>& columns, DateColumns dates) {
    const string name = quotedName(table);
    string list, trigger;
    for (const TableColumn& column : columns)
        list += (list.empty() ? "" : ", ") + quotedName(column.name) + " " + column.type;
    if (dates == DateColumns::With) {
        // SQLite wants an expression as a default in parentheses.
        list += ", created_at INTEGER DEFAULT (" + secondsNow + "), updated_at INTEGER DEFAULT (" +
                secondsNow + ")";
        trigger = ' ' + updateTrigger(table);
    }
    const string sql = "CREATE TABLE " + name + " (" + list + ");" + trigger;
    logit(sql);
    db().run(sql, {}, "Unable to create table: " + string(table));
}

void addColumnToTable(std::string_view table, std::string_view column, std::string_view type,
                      std::string_view error) {
    if (doesTableHaveColumn(table, column)) return;
    const string usual = "unable to add " + string(column) + " column to the table (" + string(table) +
                         ") ... result: {code}  Reason: {message}";
    // SQLite refuses a NOT NULL column here without a default other than NULL, so the type must
    // bring one.
    db().run("ALTER TABLE " + quotedName(table) + " ADD COLUMN " + quotedName(column) + " " + string(type),
             {}, error.empty() ? usual : error);
}

void renameTable(std::string_view from, std::string_view to) {
    if (!doesTableExist(from)) return;
    db().run("ALTER TABLE " + quotedName(from) + " RENAME TO " + quotedName(to), {},
             "unable to rename table " + string(from) + " to " + string(to) + " DB: {code}");
}

void dropTable(std::string_view table) {
    if (!doesTableExist(table)) return;
    db().run("DROP TABLE " + quotedName(table), {},
             "unable to drop table " + string(table) + " from DB: {code}  Reason: {message}");
}

void takeOnlyOwnTriggers() {
    Transaction transaction;
    std::vector<std::pair<string, string>> triggers;
    string name, table;
    // Collected first, so that no trigger is dropped while the query still reads sqlite_master.
    for (Query row("SELECT name, tbl_name FROM sqlite_master WHERE type='trigger'"); row.next(name, table);)
        triggers.emplace_back(name, table);
    for (const auto& [trigger, of] : triggers) {
        db().run("DROP TRIGGER " + quotedName(trigger));
        // Written anew from updateTrigger, whatever its old body did. Triggers with other names
        // are not created again, and a table that had none gets none.
        if (trigger == of + "_update_trigger") db().run(updateTrigger(of));
    }
    transaction.commit();
}
