#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/Uuid.h"
#include "data/sql/SqlValue.h"

// For looking at the tables and changing them, so that a migration step can run a second time. Names count
// with their letter case.

bool doesTableExist(std::string_view table);
bool doesTableHaveColumn(std::string_view table, std::string_view column);
bool isRowNotNull(std::string_view table, std::string_view column);  // the column is declared NOT NULL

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

// If it is missing. `error` takes the place of the usual sentence of a failure.
void addColumnToTable(std::string_view table, std::string_view column, std::string_view type,
                      std::string_view error = {});
void renameTable(std::string_view from, std::string_view to);  // if present
void dropTable(std::string_view table);                        // if present

void takeOnlyOwnTriggers();  // those of `createTable`, in place of whatever a foreign file has brought along
