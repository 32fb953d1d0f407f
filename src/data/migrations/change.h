#pragma once

#include <initializer_list>
#include <string_view>

#include "data/migrations/schema.h"
#include "data/sql/Query.h"

// The kinds of change that a migration step lists. Those with a guard do nothing the second time. `error` is
// the sentence of a failure, as for a `Query`.

// ---- Rows ----

namespace data {

// insertRows("bowType", "uuid, name", {{bowTypeRecurveUUID, "Recurve"}, {bowTypeCompoundUUID, "Compound"}});
using RowList = std::initializer_list<std::initializer_list<SqlValue>>;
void insertRows(std::string_view table, std::string_view columns, RowList,
                std::string_view error = plainFailure);

// Passes over a row whose `uuid`, the first column, is there; without a `uuid`, over one that is there whole.
void rowsIfMissing(std::string_view table, std::string_view columns, RowList,
                   std::string_view error = plainFailure);

// Deletes the rows that `rowsIfMissing` would leave alone, and then inserts all.
struct ReplaceErrors {
    std::string_view deleting = plainFailure, inserting = plainFailure;
};
void replaceRows(std::string_view table, std::string_view columns, RowList, const ReplaceErrors& = {});

// The first column finds the rows, the others are set: setByKey("face", "uuid, langKey", {{face, "db_…"}});
void setByKey(std::string_view table, std::string_view columns, RowList,
              std::string_view error = plainFailure);

// Sets `column` to 1, 2, 3 in the order of the rows, anew for each value of the column `within`.
struct RowNumbering {
    std::string_view within, where = "TRUE";
};
void numberRows(std::string_view table, std::string_view column, const RowNumbering&,
                std::string_view error = plainFailure);

// ---- Tables ----

// Adds the column when it is missing, and only then runs `fill`.
void column(std::string_view table, std::string_view name, std::string_view type, std::string_view fill = {},
            Params = {}, std::string_view error = plainFailure);

struct NewColumn {
    std::string_view name, type;  // a foreign key is a REFERENCES in the type
    std::string_view source{};    // SQL on the old row; none: the old column of this name, else the default
};
using NewColumns = std::initializer_list<NewColumn>;

struct ColumnGuard {
    bool holdsFor(std::string_view table) const;

    std::string_view column;
    bool isThere;
};
inline constexpr ColumnGuard always{};
constexpr ColumnGuard whileColumn(std::string_view old) {
    return {old, true};
}
constexpr ColumnGuard unlessColumn(std::string_view added) {
    return {added, false};
}

struct TableOptions {
    struct Index {
        std::string_view name, column;
    };

    std::initializer_list<Index> indexes{};
    DateColumns dates = DateColumns::With;
    std::string_view oldName{};  // of a table that is renamed too; the guard looks at that one
    Params params{};             // for the sources
    bool laterRowWins = false;   // of two with one key
    std::string_view word{};     // for the table in the sentence of a failure, if not its name
};

// Gives the table these columns and keeps its rows, in their order. An empty value that its new column
// refuses takes the column's default.
void rebuild(std::string_view table, ColumnGuard, NewColumns, const TableOptions& = {});

// The same without its rows.
void recreate(std::string_view table, ColumnGuard, NewColumns, const TableOptions& = {});

void createIfMissing(std::string_view table, NewColumns, const TableOptions& = {});
void drop(std::initializer_list<std::string_view> tables);  // those that are there

}  // namespace data
