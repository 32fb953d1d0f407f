#include "data/sync/uploadRow.h"

#include <nlohmann/json.hpp>

#include "data/XLogicDatabase.h"
#include "data/sync/TableRules.h"

namespace data {

namespace {

constexpr const char* localEverywhere[] = {"rowid", "created_at", "updated_at", "serverUpdateSeconds",
                                           "syncState"};

struct LocalColumn {
    std::string_view table;
    const char* name;
};
// clang-format off
constexpr LocalColumn localColumns[] = {
    {"location",  "isOutdoor"},
    {"message",   "isRead"},
    {"note",      "noteTypeUUID"},
    {"report",    "serverCounts"},
    {"report",    "serverConstraintSpace"},
    {"report",    "serverGraphData"},
    {"roundType", "useCount"},
    {"shot",      "arrowNumber"},
};
// clang-format on

}  // namespace

Json uploadRow(std::string_view table, const Uuid& uuid, WithFiles withFiles) {
    Json row = db().row(table, uuid);
    if (row.is_null()) return row;
    const auto& addFiles = tableRules(table).addFiles;
    if (addFiles && (withFiles == WithFiles::Always || !row.contains("serverUpdateSeconds"))) addFiles(row);
    for (const char* name : localEverywhere) row.erase(name);
    for (const LocalColumn& column : localColumns)
        if (column.table == table) row.erase(column.name);
    return row;
}

}  // namespace data
