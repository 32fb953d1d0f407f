#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/Uuid.h"
#include "data/sql/SqlValue.h"

// Questions about the tables, and changes to them that do nothing the second time. Names are case-sensitive.

bool doesTableExist(std::string_view table);
bool doesTableHaveColumn(std::string_view table, std::string_view column);
bool isRowNotNull(std::string_view table, std::string_view column);  // it is declared NOT NULL

bool doesQueryHaveResult(std::string_view query, Params = {});
bool doesRowExist(std::string_view table, const Uuid&);
bool doesScoringMapExist(const Uuid& faceGroupUUID, const Uuid& scoringStyleUUID);

namespace data {

struct TableColumn {
    std::string name, type;  // "uuid", "TEXT NOT NULL PRIMARY KEY"
};
// `created_at`, and `updated_at` with a trigger that needs a `uuid`.
enum class DateColumns { Without, With };

}  // namespace data

void createTable(std::string_view table, const std::vector<data::TableColumn>&, data::DateColumns);

// If it is missing. `error` replaces the usual text of a failure.
void addColumnToTable(std::string_view table, std::string_view column, std::string_view type,
                      std::string_view error = {});
void renameTable(std::string_view from, std::string_view to);  // if present
void dropTable(std::string_view table);                        // if present

void takeOnlyOwnTriggers();  // replaces all triggers of a foreign file by those of `createTable`
