/*
 * Makes rows for tests out of the table's own column definitions, so that a test states just the
 * values it cares about. The filled JSON object goes on to an INSERT with bound values, which
 * gives back the row's key.
 */
#pragma once

#include <nlohmann/json.hpp>
#include <string>

#include "data/sql/Query.h"

// These values, with a new identifier, this owner, and something in every other column that needs it.
inline Json madeUpRow(std::string_view table, Json values, const std::string& owner) {
    Query column(R"(SELECT name, type, "notnull" AND dflt_value IS NULL FROM pragma_table_info(:table))",
                 {{"table", table}});
    while (column.next()) {
        const auto name = column[0].as<std::string>();
        if (name == "ownerUUID") values.emplace(name, owner);
        if (name == "rowid" || !column[2].as<bool>()) continue;
        // emplace keeps a value that is already there, so what the caller gave wins, and the
        // `ownerUUID` set above is not replaced by a new identifier.
        values.emplace(name, name == "uuid" || name.ends_with("UUID") ? Json(utilsUUID::getUUID().text())
                             : column[1].text == "TEXT"               ? Json("x")
                                                                      : Json(0));
    }
    return values;
}

inline std::string storeRow(std::string_view table, const Json& row) {  // gives its `uuid`
    std::string names, marks;
    // Every name and mark brings its comma along, and substr(1) drops the first one, so the row
    // needs at least one member.
    for (const auto& [name, value] : row.items()) names += ',' + quotedName(name), marks += ",?";
    Query insert("INSERT INTO " + quotedName(table) + " (" + names.substr(1) + ") VALUES (" +
                 marks.substr(1) + ")");
    int position = 0;
    for (const Json& value : row) insert.bind(++position, SqlValue::ofMember(value));
    insert.next();
    return row.value("uuid", "");
}
