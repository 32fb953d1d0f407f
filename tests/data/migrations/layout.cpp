/*
 * Compares the open database with a written layout by turning both into sets of short lines of
 * text. One side is read from the file and the other is asked from SQLite, and what is in just one
 * of the sets is a difference. Facts match only if they are worded identically, so the order of
 * words such as NOT NULL and PRIMARY KEY in the query must be that of the file. Row counts join in
 * on request and depend on the edition.
 */
#include "data/migrations/layout.h"

#include <algorithm>
#include <fstream>
#include <set>
#include <sstream>

#include "base/Error.h"
#include "base/edition.h"
#include "data/XLogicDatabase.h"

namespace {

// A relative path, so the tests must be run from the directory that holds `src`.
constexpr char layoutFile[] = "src/data/migrations/layout.txt";

using Facts = std::set<std::string>;  // "shot: INTEGER score"

Facts statedFacts(RowCounts rowCounts) {
    Facts facts;
    std::ifstream layout(layoutFile);
    std::string table;
    for (std::string line; std::getline(layout, line);) {
        if (line.empty() || line.starts_with('#')) continue;
        // A line that is not indented begins a table, and the indented lines after it belong to
        // that table. A plus at its end stands for both date columns and the usual update trigger.
        if (!line.starts_with(' ')) {
            table = line.substr(0, line.find(' '));
            if (line.ends_with('+'))
                for (const char* part :
                     {"INTEGER DEFAULT now created_at", "INTEGER DEFAULT now updated_at", "TRIGGER"})
                    facts.insert(table + ": " + part);
            continue;
        }
        // Under `shot`, "  INTEGER: score arrows" has the kind "INTEGER" and gives two facts,
        // "shot: INTEGER score" and "shot: INTEGER arrows".
        const std::size_t start = line.find_first_not_of(' '), colon = line.find(':');
        const std::string kind = line.substr(start, colon - start);
        std::istringstream rest(line.substr(colon + 1));
        const std::vector<std::string> words{std::istream_iterator<std::string>(rest), {}};
        // A ROWS line has one number for both editions, or the archer's first and the coach's
        // last: "ROWS: 3 0" states 3 rows for an archer and nothing for a coach. It needs at least
        // one number.
        if (kind != "ROWS") {
            for (const std::string& word : words) facts.insert(table + ": " + kind + " " + word);
        } else if (const auto& count = edition() == Edition::Coach ? words.back() : words.front();
                   rowCounts == RowCounts::Compared && count != "0") {
            facts.insert(table + ": ROWS " + count);
        }
    }
    return facts;
}

// Collation and AUTOINCREMENT can only be found in the text of the CREATE statement.
constexpr char declarations[] = R"(
    SELECT tab.name || ': ' || col.type
        || iif(col."notnull", ' NOT NULL', '')
        || iif(col.pk, ' PRIMARY KEY' || iif(tab.sql LIKE '%AUTOINCREMENT%', ' AUTOINCREMENT', ''), '')
        || iif(EXISTS (SELECT 1 FROM pragma_index_list(tab.name) AS key, pragma_index_info(key.name) AS part
                       WHERE key.origin = 'u' AND part.name = col.name), ' UNIQUE', '')
        || iif(replace(tab.sql, '"', '') LIKE '%' || col.name || ' TEXT' || iif(col."notnull", ' NOT NULL', '')
                                              || ' COLLATE NOCASE%', ' COLLATE NOCASE', '')
        || CASE WHEN col.dflt_value LIKE '%strftime%' THEN ' DEFAULT now'
                WHEN col.dflt_value <> 'NULL' THEN ' DEFAULT ' || col.dflt_value ELSE '' END
        || ' ' || col.name
    FROM sqlite_master AS tab, pragma_table_info(tab.name) AS col
    WHERE tab.type = 'table' AND tab.name NOT LIKE 'sqlite%'
    UNION SELECT tbl_name || ': TRIGGER' || iif(name = tbl_name || '_update_trigger', '', ' ' || name)
    FROM sqlite_master WHERE type = 'trigger'
    UNION SELECT tbl_name || ': INDEX ' || list.name || ' ' || part.name
    FROM sqlite_master AS list, pragma_index_info(list.name) AS part WHERE type = 'index' AND sql IS NOT NULL)";

Facts foundFacts(RowCounts rowCounts) {
    Facts facts;
    // Indexes that SQLite makes by itself for a UNIQUE column have no SQL text. The query leaves
    // them out as indexes and marks the column UNIQUE instead.
    for (const auto& fact : db().all<std::string>(declarations)) facts.insert(fact);
    if (rowCounts == RowCounts::Ignored) return facts;
    // An empty table gives no fact, just as a stated count of 0 gives none. count(*) yields a row
    // even then, so the result can be dereferenced.
    for (const auto& table : db().all<std::string>(
             "SELECT name FROM sqlite_master WHERE type='table' AND name NOT LIKE 'sqlite%'"))
        if (const int rows = *db().first<int>("SELECT count(*) FROM " + quotedName(table)))
            facts.insert(table + ": ROWS " + std::to_string(rows));
    return facts;
}

}  // namespace

double currentVersion() {
    const std::string words = "# The database at schema version ";
    std::ifstream layout(layoutFile);
    std::string line;
    std::getline(layout, line);
    // A file that cannot be opened leaves the line empty and ends here too. Otherwise the number
    // follows the words directly, and stod ignores any text behind it.
    if (!line.starts_with(words)) throw Error(std::string(layoutFile) + " does not begin with its version");
    return std::stod(line.substr(words.size()));
}

int seededRows(const std::string& table) {
    // The colon keeps `round` from finding the rows of `roundSet`.
    const std::string start = table + ": ROWS ";
    for (const std::string& fact : statedFacts(RowCounts::Compared))
        if (fact.starts_with(start)) return std::stoi(fact.substr(start.size()));
    // A table without rows and a table that the layout does not know both give 0.
    return 0;
}

std::vector<std::string> differencesFromLayout(RowCounts rowCounts) {
    const Facts stated = statedFacts(rowCounts), found = foundFacts(rowCounts);
    // Missing facts come first, then surplus ones, each group in alphabetical order because the
    // sets are sorted.
    std::vector<std::string> differences;
    for (const std::string& fact : stated)
        if (!found.contains(fact)) differences.push_back("missing " + fact);
    for (const std::string& fact : found)
        if (!stated.contains(fact)) differences.push_back("surplus " + fact);
    return differences;
}
