#pragma once

#include <initializer_list>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

namespace data {

// A column with a rule of its own. All others are sent, and keep their value if an update from the service
// does not name them.
struct SpecialColumn {
    enum Rule : char {
        Cleared,  // emptied by an update that does not name it
        Local,    // never sent
        Answer,   // never sent: computed from the row, so every update empties it
        Unread,   // never sent, not used any more, but NOT NULL
    };
    const char* name;
    Rule rule;
};

// The table of the parents of some rows, and the column by which a row names its parent.
struct Parent {
    enum Orphans : char {
        Deleted,        // a row is deleted with its parent, and whenever it is found without one
        KeptWhenFound,  // it is deleted with its parent, but stays if found without: scores may refer to it
        Kept,           // it stays when its parent is deleted
    };
    std::string_view table;
    const char* column;
    Orphans orphans = Deleted;
};

// Everything that the exchange with the service must know about a table. It decides what is sent, received,
// deleted and purged, in which order, and which shared records must be loaded again.
struct SyncedTable {
    enum Way : char {
        Both,
        Sent,      // only sent: a row is deleted here when the service has it
        Received,  // never sent
    };

    std::string_view tableName;
    Parent partOf{};  // no table: the rows have no parent
    Parent uses{};    // a second record that the rows need, and that is loaded with them
    std::initializer_list<SpecialColumn> columns{};
    bool hasBuiltInRows = false;
    Way way = Both;

    bool hasOwnerUUID = true;
    std::string_view where = "ownerUUID=:user";  // finds the rows of a user
    bool forcePull = false;  // the first synchronisation fetches the service's rows without sending ours
};

std::span<const SyncedTable> tablesOfService();             // parents first
const SyncedTable* tableOfService(std::string_view table);  // nullptr: it is none
std::string_view topOf(std::string_view table);  // "event" for "shot"; the table itself if it has no parent
bool isSent(std::string_view table, std::string_view column);

}  // namespace data

std::vector<data::SyncedTable> tablesToSync();  // those with `Way::Both`

// The column that names the parent of a record; nullptr: these have none.
const char* parentColumn(std::string_view table);

// The precedence of a table, which the change log spells so: its place in `tablesOfService`, from 1. Records
// are sent in this order.
std::optional<int> tablenameToPrecidence(std::string_view table);
