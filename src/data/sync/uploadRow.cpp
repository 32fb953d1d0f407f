/*
 * Builds the JSON text of database rows for the service. One row goes through a `Json` object that
 * is filled, filtered and returned. Many rows are written as text straight from one query, unless
 * the table has an `addFiles` rule: then each identifier takes the single-row path. `isSent`
 * decides in both paths which columns leave.
 */
#include "data/sync/uploadRow.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "data/XLogicDatabase.h"
#include "data/sync/TableRules.h"
#include "data/sync/syncedTables.h"

namespace data {

namespace {

// Only printable ASCII without quotes and backslashes is quoted directly. Other text goes through
// `jsonText` to be escaped.
std::string textOf(const SqlValue& value) {  // never for NULL
    const auto isPlain = [](unsigned char c) { return c >= ' ' && c < 0x7F && c != '"' && c != '\\'; };
    if (value.kind == SqlValue::Integer) return std::to_string(value.integer);
    if (value.kind == SqlValue::Real) return jsonText(Json(value.real));
    if (!std::ranges::all_of(value.text, isPlain)) return jsonText(Json(value.text));
    return '"' + std::string(value.text) + '"';
}

}  // namespace

Json uploadRow(std::string_view table, const Uuid& uuid, WithFiles withFiles) {
    Json row = db().row(table, uuid);
    if (row.is_null()) return row;
    const auto& addFiles = tableRules(table).addFiles;
    // A row without `serverUpdateSeconds` counts as new to the service. This is tested before the
    // loop below, which may remove that member.
    if (addFiles && (withFiles == WithFiles::Always || !row.contains("serverUpdateSeconds"))) addFiles(row);
    for (auto member = row.begin(); member != row.end();)
        member = isSent(table, member.key()) ? std::next(member) : row.erase(member);
    return row;
}

// The first synchronisation spends much of its time here. It is twice as fast without a `Json` for each row.
std::string uploadRows(std::string_view table, std::set<Uuid>& uuids) {
    std::string rows;
    if (tableRules(table).addFiles) {
        // An identifier without a row stays in the set, which tells the caller what was missing.
        std::erase_if(uuids, [&](const Uuid& uuid) {
            const Json row = uploadRow(table, uuid, WithFiles::Always);
            if (!row.is_null()) rows += ',' + jsonText(row);
            return !row.is_null();
        });
        return rows.empty() ? rows : rows.substr(1);
    }

    // `uuid` comes first so that `row[0]` identifies the row; `names[i]` therefore belongs to
    // `row[i + 1]`.
    std::string columns = "uuid";
    std::vector<std::string> names;
    for (const auto& name :
         db().all<std::string>("SELECT name FROM pragma_table_info(:table)", {{"table", table}})) {
        if (!isSent(table, name)) continue;
        columns += ',' + quotedName(name);
        names.push_back(quotedName(name) + ':');
    }
    // All identifiers travel as one JSON parameter, so the statement is the same for any number of
    // them.
    Json list = Json::array();
    for (const Uuid& uuid : uuids) list.push_back(uuid.text());
    Query row("SELECT " + columns + " FROM " + quotedName(table) +
                  " WHERE uuid IN (SELECT value FROM json_each(:uuids))",
              {{"uuids", list}});
    while (row.next()) {
        uuids.erase(row[0].as<Uuid>());
        rows += rows.empty() ? "{" : ",{";
        for (int column = 0; column < std::ssize(names); ++column)
            if (const SqlValue value = row[column + 1]; value.kind != SqlValue::Null)
                rows += names[column] + textOf(value) + ',';
        // Overwrites the last comma: `{"a":1,"b":2,` becomes `{"a":1,"b":2}`.
        rows.back() = '}';
    }
    return rows;
}

}  // namespace data
