#include "data/migrations/schema.h"

#include "base/Error.h"
#include "base/log.h"
#include "data/XLogicDatabase.h"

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

void createTable(std::string_view table, const std::vector<TableColumn>& columns, DateColumns dates) {
    const string name = quotedName(table), now = "strftime('%s', 'now')";
    string list, trigger;
    for (const TableColumn& column : columns)
        list += (list.empty() ? "" : ", ") + quotedName(column.name) + " " + column.type;
    if (dates == DateColumns::With) {
        list += ", created_at INTEGER DEFAULT (" + now + "), updated_at INTEGER DEFAULT (" + now + ")";
        trigger = " CREATE TRIGGER " + quotedName(string(table) + "_update_trigger") + " AFTER UPDATE ON " +
                  name + " BEGIN UPDATE " + name + " SET updated_at=" + now + " WHERE uuid=new.uuid; END;";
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
