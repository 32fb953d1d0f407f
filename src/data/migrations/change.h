#pragma once

#include <initializer_list>
#include <string_view>

#include "data/migrations/schema.h"
#include "data/sql/Query.h"

// The kinds of change that a migration step lists. A guard prevents that a change is made twice. `error` is
// the text of a failure, as for a `Query`.

// ---- Rows ----

namespace data {

// insertRows("bowType", "uuid, name", {{bowTypeRecurveUUID, "Recurve"}, {bowTypeCompoundUUID, "Compound"}});
using RowList = std::initializer_list<std::initializer_list<SqlValue>>;
void insertRows(std::string_view table, std::string_view columns, RowList,
                std::string_view error = plainFailure);

// Skips rows that exist: those with the same `uuid`, if that is the first column, else those with equal
// values.
void rowsIfMissing(std::string_view table, std::string_view columns, RowList,
                   std::string_view error = plainFailure);

// Inserts all rows, in place of those that exist.
struct ReplaceErrors {
    std::string_view deleting = plainFailure, inserting = plainFailure;
};
void replaceRows(std::string_view table, std::string_view columns, RowList, const ReplaceErrors& = {});

// Finds each row by the first column and sets the others:
//
//     setByKey("face", "uuid, langKey", {{face, "db_…"}});
void setByKey(std::string_view table, std::string_view columns, RowList,
              std::string_view error = plainFailure);

// Numbers the rows in `column` from 1, separately for each value of the column `within`.
struct RowNumbering {
    std::string_view within, where = "TRUE";
};
void numberRows(std::string_view table, std::string_view column, const RowNumbering&,
                std::string_view error = plainFailure);

// ---- Tables ----

// If the column is missing, adds it and runs `fill`.
void column(std::string_view table, std::string_view name, std::string_view type, std::string_view fill = {},
            Params = {}, std::string_view error = plainFailure);

struct NewColumn {
    std::string_view name, type;  // a foreign key is a REFERENCES in the type
    std::string_view source{};    // SQL on the old row; none: the value of the same name, else the default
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
    std::string_view oldName{};  // if the table is also renamed; the guard checks the old one
    Params params{};             // for the sources
    bool laterRowWins = false;   // if two rows have the same key
    std::string_view word{};     // for the table in the text of a failure; none: its name
};

// Gives the table these columns and keeps its rows and their order. Where the new column allows no NULL, its
// default replaces one.
void rebuild(std::string_view table, ColumnGuard, NewColumns, const TableOptions& = {});

// The same without its rows.
void recreate(std::string_view table, ColumnGuard, NewColumns, const TableOptions& = {});

void createIfMissing(std::string_view table, NewColumns, const TableOptions& = {});
void drop(std::initializer_list<std::string_view> tables);  // those that exist

}  // namespace data
