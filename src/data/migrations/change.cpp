/*
 * Turns the short calls of a migration step into SQL and runs it. The row functions share one
 * path: the column list is split and quoted, a statement with numbered placeholders is built from
 * it, and each row is bound by position and run on its own. The table functions use schema.h for
 * single changes and add the order between them, above all in rebuild, which moves the old table
 * aside, copies its rows and then drops it. Nothing here opens a transaction.
 */
#include "data/migrations/change.h"

#include <algorithm>
#include <span>

#include "base/Error.h"
#include "data/XLogicDatabase.h"

namespace data {

using std::string, std::string_view;

namespace {

using Names = std::vector<string>;

// Commas, spaces and newlines all separate, and a run of them counts as one, so "uuid, name" gives
// two names and no empty one. After the last name end is npos, which also ends the loop.
Names quotedNames(string_view list) {
    Names names;
    for (std::size_t start = 0; (start = list.find_first_not_of(", \n", start)) != list.npos;) {
        const std::size_t end = list.find_first_of(", \n", start);
        names.push_back(quotedName(list.substr(start, end - start)));
        start = end;
    }
    return names;
}

string joined(const Names& parts, string_view between = ", ") {
    string text;
    for (const string& part : parts) (text += text.empty() ? "" : between) += part;
    return text;
}

// `"name" = ?2` for each column; with no `sign`, only `?2`.
Names numbered(const Names& columns, string_view sign = {}) {
    Names parts;
    for (const string& name : columns)
        parts.push_back((sign.empty() ? "" : name + string(sign)) + "?" + std::to_string(parts.size() + 1));
    return parts;
}

// SELECT instead of VALUES, because a WHERE can follow it: rowsIfMissing appends one.
string insertInto(string_view table, const Names& columns) {
    return "INSERT INTO " + quotedName(table) + " (" + joined(columns) + ") SELECT " +
           joined(numbered(columns));
}

// The columns by which an existing row is found.
Names keyOf(const Names& columns) {
    // The names are quoted already, so the comparison needs the quoted form too. At least one
    // column must be given.
    return columns.front() == quotedName("uuid") ? Names{columns.front()} : columns;
}

string whereKeyFits(const Names& columns) {
    // IS also matches NULL with NULL, where = would find no row and rowsIfMissing would insert a
    // second copy.
    return " WHERE " + joined(numbered(keyOf(columns), " IS "), " AND ");
}

void runWith(const string& sql, std::span<const SqlValue> values, string_view error) {
    Query query(sql, {}, error);
    int position = 0;
    for (const SqlValue& value : values) query.bind(++position, value, Query::Borrowed);
    query.next();
}

void runForEach(const string& sql, std::size_t columnCount, RowList rows, string_view error) {
    for (const auto& row : rows) {
        if (row.size() != columnCount)
            throw Error("A row of " + std::to_string(row.size()) + " values does not fit: " + sql);
        runWith(sql, row, error);
    }
}

void createEmpty(string_view table, NewColumns columns, DateColumns dates) {
    std::vector<TableColumn> declared;
    for (const NewColumn& each : columns) declared.push_back({string(each.name), string(each.type)});
    createTable(table, declared, dates);
}

void createIndexes(string_view table, const TableOptions& options) {
    for (const auto& index : options.indexes)
        db().run("CREATE INDEX IF NOT EXISTS " + quotedName(index.name) + " ON " + quotedName(table) + " (" +
                 quotedName(index.column) + ")");
}

// The SQL that fills a column of the rebuilt table; empty: its default.
string sourceOf(const string& name, NewColumns columns, string_view oldTable) {
    for (const NewColumn& each : columns)
        if (each.name == name && !each.source.empty()) return string(each.source);
    return name == "rowid" || doesTableHaveColumn(oldTable, name) ? quotedName(name) : "";
}

void copyRows(string_view from, string_view to, NewColumns columns, const TableOptions& options) {
    Names targets, sources;
    // Reads the columns from the new table itself, so the date columns added by createTable are
    // copied as well. The default is SQL text and fits into the COALESCE: a column "score"
    // declared INTEGER NOT NULL DEFAULT 0 is read as COALESCE("score", 0).
    for (Query column("SELECT name, iif(\"notnull\", dflt_value, NULL) FROM pragma_table_info(:table)",
                      {{"table", to}});
         column.next();) {
        const auto name = column[0].as<string>(), otherwise = column[1].as<string>();
        const string source = sourceOf(name, columns, from);
        if (source.empty()) continue;
        targets.push_back(quotedName(name));
        sources.push_back(otherwise.empty() ? source : "COALESCE(" + source + ", " + otherwise + ")");
    }
    // Reading by _rowid_ keeps the order of the rows. With REPLACE it also decides that the later
    // of two rows with the same key stays.
    db().run(string(options.laterRowWins ? "REPLACE" : "INSERT") + " INTO " + quotedName(to) + " (" +
                 joined(targets) + ") SELECT " + joined(sources) + " FROM " + quotedName(from) +
                 " ORDER BY _rowid_",
             options.params,
             "unable to ALTER " + string(options.word.empty() ? to : options.word) +
                 " TABLE: {code}  Reason: {message}");
}

}  // namespace

void insertRows(string_view table, string_view columns, RowList rows, string_view error) {
    const Names names = quotedNames(columns);
    runForEach(insertInto(table, names), names.size(), rows, error);
}

void rowsIfMissing(string_view table, string_view columns, RowList rows, string_view error) {
    const Names names = quotedNames(columns);
    runForEach(insertInto(table, names) + " WHERE NOT EXISTS (SELECT 1 FROM " + quotedName(table) +
                   whereKeyFits(names) + ")",
               names.size(), rows, error);
}

void replaceRows(string_view table, string_view columns, RowList rows, const ReplaceErrors& errors) {
    const Names names = quotedNames(columns);
    const string deletion = "DELETE FROM " + quotedName(table) + whereKeyFits(names);
    // All deletions come before the first insertion. The DELETE has placeholders for the key
    // alone, so only the key values are bound. The minimum keeps first() in range for a short row,
    // which insertRows then rejects.
    for (const auto& row : rows)
        runWith(deletion, std::span(row).first(std::min(row.size(), keyOf(names).size())), errors.deleting);
    insertRows(table, columns, rows, errors.inserting);
}

void setByKey(string_view table, string_view columns, RowList rows, string_view error) {
    const Names pairs = numbered(quotedNames(columns), " = ");
    // The key is ?1 but stands last in the text; the explicit numbers let the values keep the
    // order of the column list. At least two columns are needed, since SET must have one besides
    // the key.
    runForEach("UPDATE " + quotedName(table) + " SET " + joined({pairs.begin() + 1, pairs.end()}) +
                   " WHERE " + pairs.front(),
               pairs.size(), rows, error);
}

void numberRows(string_view table, string_view column, const RowNumbering& rows, string_view error) {
    const string name = quotedName(table);
    // SQLite allows window functions only in a SELECT, hence the joined subquery. Rows whose
    // within column holds A, A, B get 1, 2, 1; rows that the condition excludes are not joined and
    // keep their value.
    db().run("UPDATE " + name + " SET " + quotedName(column) +
                 " = counted.place FROM (SELECT _rowid_ AS id, row_number() OVER (PARTITION BY " +
                 quotedName(rows.within) + " ORDER BY _rowid_) AS place FROM " + name + " WHERE " +
                 string(rows.where) + ") AS counted WHERE " + name + "._rowid_ = counted.id",
             {}, error);
}

void column(string_view table, string_view name, string_view type, string_view fill, Params params,
            string_view error) {
    if (doesTableHaveColumn(table, name)) return;
    addColumnToTable(table, name, type);
    if (!fill.empty()) db().run(fill, params, error);
}

bool ColumnGuard::holdsFor(string_view table) const {
    // For a missing table no column is found, so unlessColumn holds and whileColumn does not.
    return column.empty() || doesTableHaveColumn(table, column) == isThere;
}

void rebuild(string_view table, ColumnGuard guard, NewColumns columns, const TableOptions& options) {
    const string oldName(options.oldName.empty() ? table : options.oldName), aside = "tmp_" + oldName;
    if (!guard.holdsFor(oldName)) return;
    db().run("DROP TRIGGER IF EXISTS " + quotedName(oldName + "_update_trigger"));  // the new one needs its name
    renameTable(oldName, aside);
    createEmpty(table, columns, options.dates);
    copyRows(aside, table, columns, options);
    dropTable(aside);
    // Index names are unique in the whole database. Before the old table is gone, IF NOT EXISTS
    // would find its index of the same name and create none.
    createIndexes(table, options);
}

void recreate(string_view table, ColumnGuard guard, NewColumns columns, const TableOptions& options) {
    if (!guard.holdsFor(table)) return;
    dropTable(table);
    createIfMissing(table, columns, options);
}

void createIfMissing(string_view table, NewColumns columns, const TableOptions& options) {
    // An existing table stays as it is, even if its columns differ, and gets no indexes.
    if (doesTableExist(table)) return;
    createEmpty(table, columns, options.dates);
    createIndexes(table, options);
}

void drop(std::initializer_list<string_view> tables) {
    for (const string_view table : tables) dropTable(table);
}

}  // namespace data
